using Brindlemor.LocalServer.World.Map;

namespace Brindlemor.LocalServer.World;

/// <summary>All that is kept of the world while nobody plays.</summary>
internal sealed class WorldState
{
    /// <summary>When the world began, in Unix seconds.</summary>
    public long StartTime { get; set; }

    /// <summary>The last second that has been played.</summary>
    public long Now { get; set; }

    /// <summary>The time of the last answer or event, in milliseconds.</summary>
    public long Stamp { get; set; }

    public int LastId { get; set; }

    /// <summary>The terrain of all cells, a digit each. What changed since stands among the tiles of <see cref="Map"/>.</summary>
    public string Terrain { get; set; } = "";

    public TileMapData Map { get; } = new();

    public UnitManagerData Armies { get; } = new();

    public TaskManagerData Tasks { get; } = new();

    /// <summary>The player first, then the computer's realms.</summary>
    public List<UserInfoData> Users { get; } = [];

    public ResourceArray Stock { get; set; }

    /// <summary>By building: what it has yielded since somebody collected last.</summary>
    public Dictionary<int, BuildingYield> Yields { get; } = [];
}

/// <summary>What waits in a building, by resource, in parts of 3,600: an hourly income adds up without rounding.</summary>
internal sealed class BuildingYield
{
    public int BuildingId { get; set; }

    public long[] Amounts { get; set; } = [];
}
