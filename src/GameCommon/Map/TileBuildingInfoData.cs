namespace Brindlemor.GameCommon.Map;

public enum TileBuildingStateId
{
    Default,
    Busy,
}

public class TileBuildingInfoData : RemoteObjectData
{
    /// <summary>The record id of the building's cell.</summary>
    public int TileId { get; set; }

    public TileBuildingId Type { get; set; }

    /// <summary>0 while the building is first being built.</summary>
    public int Level { get; set; }

    public TileBuildingStateId State { get; set; }

    /// <summary>What the building produces: an index into the incomes that the rules give for its type and level.</summary>
    public int IncomeSchemaIndex { get; set; }
}

/// <summary>The answer to an order that concerns a building.</summary>
public class TileBuildingState
{
    public TileBuildingInfoData? Building { get; set; }
    public TileBuildingConstructionData? Task { get; set; }
}
