namespace Brindlemor.GameCommon.Economy;

/// <summary>What the player receives from a bonus chest, a placing or the end of a world.</summary>
public sealed class RewardInfo
{
    public ResourceArray Resources { get; set; }
    public int Xp { get; set; }
    public int Rating { get; set; }
}
