namespace Brindlemor.GameCommon.Map;

/// <summary>Who may see a map sign.</summary>
public enum UserGroupId
{
    Undefined,
    Allies,
    Enemies,
    All,
}

public class MapSignData : RemoteObjectData
{
    public long CreateTimestamp { get; set; }
    public string Text { get; set; } = "";
    public int OwnerUserId { get; set; }
    public UserGroupId Recipient { get; set; }

    /// <summary>The record id of the sign's cell.</summary>
    public int TileId { get; set; }
}
