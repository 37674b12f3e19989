namespace Brindlemor.GameCommon.World;

public enum WorldWinConditionId
{
    Power = 0,
    ControlPoints = 1,
    Resources = 2,
    Tiles = 3,
}

/// <summary>How a world can be won. The server judges it; players read the world's own description.</summary>
public sealed class WorldWinConditionSet
{
    public WorldWinCondition[]? Conditions { get; set; }

    /// <summary>Whether all conditions must hold, instead of one.</summary>
    public bool ConditionsAnd { get; set; }

    public bool CanWinBeforeWorldTimer { get; set; }
}

public sealed class WorldWinCondition
{
    public WorldWinConditionId Type { get; set; }
    public int PowerLimit { get; set; }
    public TileId[]? ControlPoints { get; set; }
    public int ControlPointsLimit { get; set; }
    public ResourceArray ResourcesLimit { get; set; }
    public int TilesLimit { get; set; }
}
