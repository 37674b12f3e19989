namespace Brindlemor.GameCommon.World;

/// <summary>How a world ended: the player's reward and the final records of the player and the winner.</summary>
public sealed class WorldFinishInfo
{
    public RewardInfo? Rewards { get; set; }
    public UserInfoData? Player { get; set; }
    public UserInfoData? Winner { get; set; }
}
