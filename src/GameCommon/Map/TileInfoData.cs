namespace Brindlemor.GameCommon.Map;

public enum TileDecorationTypeId
{
    None,
    Ruins,
}

public class TileInfoData : RemoteObjectData
{
    public TileId Position { get; set; }
    public TileTypeId Type { get; set; }
    public TileDecorationTypeId Decoration { get; set; }

    /// <summary>The owner: 0 for nobody, -1 for a bandit camp.</summary>
    public int UserId { get; set; }

    /// <summary>Chooses between the looks of one terrain.</summary>
    public int Seed { get; set; }

    public int Level { get; set; }
    public int RoadLevel { get; set; }

    /// <summary>The cell is the capital of some realm.</summary>
    public bool IsCapital { get; set; }

    /// <summary>The shape of the ridge that the cell belongs to, 0 for none.</summary>
    public int RidgeId { get; set; }

    /// <summary>The cell from which the shape of the ridge is counted.</summary>
    public TileId RidgePivot { get; set; }
}
