using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Rules;

/// <summary>Where everything stands when a lesson begins.</summary>
internal sealed class Scene
{
    private static readonly RecordFormat<ScenePlace> Place = new()
    {
        { "at", Cell },
        { "user", Int },
        { "building", NameOr(TileBuildingId.None) },
        { "level", IntOr(1) },
    };

    private static readonly RecordFormat<SceneArmy> Army = new()
    {
        { "at", Cell },
        { "user", Int },
        { "units", Units },
        { "hero", NameOr(HeroTypeId.Undefined) },
        { "level", IntOr(1) },
        { "isInside", Flag },
    };

    public static readonly RecordFormat<Scene> Format = new()
    {
        { "land", PlainText.Array() },
        { "capital", Cell },
        { "state", NameOr(UserStateId.WorldDefault) },
        { "walls", Int },
        { "haltsBeforeFights", Flag },
        { "places", Place.List() },
        { "armies", Army.List() },
    };

    /// <summary>Row by row, a letter for each cell.</summary>
    public string[]? Land { get; set; }

    public TileId Capital { get; set; }
    public UserStateId State { get; set; }

    /// <summary>The level of the player's walls.</summary>
    public int Walls { get; set; }

    /// <summary>Whether armies that were sent to attack wait before their foe until the lesson says how to go on.</summary>
    public bool HaltsBeforeFights { get; set; }

    public ScenePlace[]? Places { get; set; }
    public SceneArmy[]? Armies { get; set; }

    public TileIdRect Bounds => new(0, 0, Land![0].Length - 1, Land.Length - 1);

    public TileTypeId GetType(TileId cell) => !Bounds.Contains(cell) ? TileTypeId.Water : Land![cell.Y][cell.X] switch
    {
        '.' => TileTypeId.FarmingLand,
        'f' => TileTypeId.Forest,
        'h' => TileTypeId.Hills,
        'm' => TileTypeId.Mountains,
        '~' => TileTypeId.Water,
        var letter => throw new InvalidDataException($"No land is written {letter}"),
    };
}

/// <summary>A cell that belongs to somebody, with what stands there.</summary>
internal sealed class ScenePlace
{
    public TileId At { get; set; }
    public int User { get; set; }
    public TileBuildingId Building { get; set; }
    public int Level { get; set; }
}

internal sealed class SceneArmy
{
    public TileId At { get; set; }
    public int User { get; set; }
    public UnitArray Units { get; set; }
    public HeroTypeId Hero { get; set; }
    public int Level { get; set; }

    /// <summary>Whether it lies in garrison.</summary>
    public bool IsInside { get; set; }
}
