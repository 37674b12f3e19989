namespace Brindlemor.GameCommon.Map;

public class BonusChestData : RemoteObjectData
{
    /// <summary>The record id of the chest's cell.</summary>
    public int TileId { get; set; }

    public RewardInfo? Reward { get; set; }
}
