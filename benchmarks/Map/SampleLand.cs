/*
 * Builds a small world in memory from fixed data, with two users, bandit camps, buildings and
 * armies. Create makes the GameInfo, adds the enemy, merges what Payload returns and sets the
 * stored goods last. Payload first lays a tile on each cell of Size; Own, Build and the loops
 * after them then change those tiles in place, so the tiles have to come first. CellId ties a
 * position to its tile, and At finds the tile again by that id.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks.Map;

/// <summary>
/// A world with something of everything: the player's realm by the sea, a neighbour at war with it, camps, and wild land of every kind.
/// It is the one in the pictures that the map was designed with.
/// </summary>
public static class SampleLand
{
    public const int Player = 1, Enemy = 2;

    /// <summary>
    /// Payload builds the player's Palace on Capital and a camp of level 7 on FarOff. It spells
    /// both cells out as numbers, so they have to be changed in both places.
    /// </summary>
    public static readonly TileId Capital = new(9, 11), FarOff = new(16, 7);

    // One letter a cell; the far end comes first, odd rows are shifted to the right.
    private static readonly string[] Land =
    [
        "mmmmmhhwwwwwhmmhjjjjjjjw",
        "mmmmhhwwwwffhmmhhjjjjjjw",
        "hmmhhwwwffffhmmmhjjjjfww",
        "hhmmhwwffffwhhmmhhjjjffw",
        "whhmmhhwffffwhmmmhhjffhh",
        "wwhmmmhffffwwwhmmmhhffdd",
        "wwwhmmmhhffwwwhmhhssddd.",
        "sswhmmmmhfffff..hwsdddd.",
        "sswhmmmwwfff...d.wddddd.",
        "sswwhmwwwfhf.....wdddd..",
        "sssswwwwfffh.....wddd...",
        "wssswwfffff.............",
        "wwswwfffffff...........",
        "wwwwwwffffffw...........",
        "wwwwwffffffww...........",
        "wwwhhwffffwwww..........",
    ];

    /// <summary>
    /// Both corners belong to the land, which makes 24 by 16 cells. Land has rows 0 to 15, so a
    /// larger y would make LandAt throw, and the 24 in CellId has to follow the width.
    /// </summary>
    private static readonly TileIdRect Size = new(0, 0, 23, 15);

    public static GameInfo Create(TimeProvider clock)
    {
        var world = new GameInfo(
            new UserInfoData
            {
                Id = Player,
                Name = "Alvarin",
                Relation = UserRelationTypeId.Player,
                RealmInfo = new UserRealmInfo { Capital = Capital, Upgrades = [7] },
            },
            // In this lesson anything that waits in a building is worth a box over it.
            new WorldInfo { Id = 1, Size = Size, Type = WorldTypeId.Tutorial2 }, 1, clock);
        // His capital is the cell where Payload puts the Palace of level 4, and his id is the one
        // it gives to his tiles and to army 3.
        world.Users.AddOrUpdate(new UserInfoData
        {
            Id = Enemy,
            Name = "Morwen",
            Relation = UserRelationTypeId.Enemy,
            RealmInfo = new UserRealmInfo { Capital = new(11, 6), Upgrades = [3] },
        }, 1);
        world.Sync(Payload(), 1);
        // The bread lies at (11, 12), where Payload has built the farm of level 9.
        world.RealmStats.Sync(new RealmStatisticsData
        {
            Limits = new RealmLimits { StorageLimits = new LimitedValue { MaxValue = 5000 } },
            Storage = [new(new(11, 12), new ResourceArray(new ResourceValue(ResourceTypeId.Bread, 300)))],
        });
        return world;
    }

    /// <summary>
    /// Counts row by row from 1, so (9, 11) gives 1 + 9 + 264 = 274. Ids are unique only for x from
    /// 0 to 23: (24, 0) would get 25, the id of (0, 1).
    /// </summary>
    public static int CellId(TileId position) => 1 + position.X + (position.Y * 24);

    /// <summary>Everything there is; a test may add to it what it needs.</summary>
    public static SyncData Payload()
    {
        var payload = new SyncData { ViewRect = Size };
        foreach (var position in Size)
        {
            payload.TileData.AddTile(new TileInfoData { Id = CellId(position), Position = position, Type = LandAt(position), Seed = SeedOf(position) });
        }
        var tiles = payload.TileData;
        Own(tiles, Player, (8, 9), (9, 9), (10, 9), (11, 9), (8, 10), (9, 10), (10, 10), (11, 10), (7, 11), (8, 11), (9, 11), (10, 11),
            (7, 12), (8, 12), (9, 12), (10, 12), (11, 12), (12, 12), (7, 13), (8, 13));
        Own(tiles, Enemy, (10, 7), (11, 7), (12, 7), (10, 8), (11, 8), (10, 6), (11, 6), (9, 7), (12, 6));
        Own(tiles, UserIds.Bandits, (16, 7), (15, 8), (18, 8), (16, 5), (19, 4));

        // Each building stands on a cell that the calls above have given to an owner of the same
        // side.
        Build(tiles, (9, 11), TileBuildingId.Palace, 8);
        Build(tiles, (9, 12), TileBuildingId.Market, 5);
        Build(tiles, (10, 11), TileBuildingId.Barracks, 6);
        Build(tiles, (8, 11), TileBuildingId.Blacksmith, 4);
        Build(tiles, (11, 12), TileBuildingId.Farm, 9);
        Build(tiles, (8, 9), TileBuildingId.Sawmill, 5);
        Build(tiles, (11, 10), TileBuildingId.Mine, 6);
        Build(tiles, (9, 10), TileBuildingId.Storage, 3);
        Build(tiles, (8, 13), TileBuildingId.Altar, 6);
        Build(tiles, (10, 9), TileBuildingId.Watchtower, 4);
        Build(tiles, (7, 12), TileBuildingId.Farm, 2);
        Build(tiles, (10, 7), TileBuildingId.Garrison, 5);
        Build(tiles, (11, 6), TileBuildingId.Palace, 4);
        Build(tiles, (11, 8), TileBuildingId.Farm, 3);
        Build(tiles, (16, 7), TileBuildingId.NeutralCamp, 7);
        Build(tiles, (15, 8), TileBuildingId.NeutralCamp, 6);
        Build(tiles, (18, 8), TileBuildingId.NeutralCamp, 3);
        Build(tiles, (16, 5), TileBuildingId.NeutralCamp, 10);
        Build(tiles, (19, 4), TileBuildingId.NeutralCamp, 9);

        // These nine cells all carry buildings of the player. Of his buildings, only the
        // watchtower at (10, 9) and the farm at (7, 12) stay without a road.
        foreach (var (x, y) in new[] { (9, 11), (10, 11), (9, 12), (8, 11), (9, 10), (8, 9), (11, 12), (11, 10), (8, 13) }) At(tiles, x, y).RoadLevel = 5;
        foreach (var (x, y) in new[] { (20, 5), (21, 5), (21, 6), (22, 6) }) (At(tiles, x, y).RidgeId, At(tiles, x, y).RidgePivot) = (8, new TileId(20, 5));
        (At(tiles, 10, 11).Seed, At(tiles, 10, 12).Seed) = (22, 33);

        // The first two armies stand on the player's own land, and so does the enemy's, on (8,
        // 10).
        AddArmy(payload.UnitData, 1, Player, (10, 12), UnitTypeId.Warrior, HeroTypeId.General);
        AddArmy(payload.UnitData, 2, Player, (8, 12), UnitTypeId.Archer);
        AddArmy(payload.UnitData, 3, Enemy, (8, 10), UnitTypeId.Warrior, HeroTypeId.Barbarian);
        return payload;
    }

    /// <summary>
    /// Overwrites the owner, so for a cell named twice the last call would win.
    /// </summary>
    private static void Own(TileMapData tiles, int userId, params ReadOnlySpan<(int X, int Y)> cells)
    {
        foreach (var (x, y) in cells) At(tiles, x, y).UserId = userId;
    }

    private static void Build(TileMapData tiles, (int X, int Y) cell, TileBuildingId type, int level)
    {
        var tile = At(tiles, cell.X, cell.Y);
        // Set for any type, so a second building on the cell of a Palace would take the mark away
        // again.
        tile.IsCapital = type == TileBuildingId.Palace;
        // The building borrows the id of its tile, which leaves room for one building a cell.
        tiles.AddBuilding(new TileBuildingInfoData { Id = tile.Id, TileId = tile.Id, Type = type, Level = level });
    }

    private static void AddArmy(UnitManagerData units, int id, int userId, (int X, int Y) cell, UnitTypeId type, HeroTypeId hero = HeroTypeId.Undefined)
    {
        units.AddGroup(new UnitGroupData { Id = id, UserId = userId, Position = new(cell.X, cell.Y), Units = new UnitArray(new UnitTypeCountPair(type, 12)) });
        if (hero != HeroTypeId.Undefined) units.AddHero(new HeroInfoData { Id = id, GroupId = id, Type = hero, Level = new LevelInfo(1, 0, 0) });
    }

    /// <summary>
    /// Callers write to the object they get and rely on that reaching the payload, so this has to
    /// hand out the stored tile itself.
    /// </summary>
    private static TileInfoData At(TileMapData tiles, int x, int y) => tiles.Tiles[CellId(new(x, y))];

    /// <summary>
    /// A dot means water, and so does a place beyond the end of a short row, where
    /// ElementAtOrDefault gives the null character instead of throwing.
    /// </summary>
    private static TileTypeId LandAt(TileId position) => Land[position.Y].ElementAtOrDefault(position.X) switch
    {
        'f' => TileTypeId.FarmingLand,
        'w' => TileTypeId.Forest,
        'j' => TileTypeId.Jungle,
        'h' => TileTypeId.Hills,
        'm' => TileTypeId.Mountains,
        's' => TileTypeId.Swamp,
        'd' => TileTypeId.Desert,
        _ => TileTypeId.Water,
    };

    /// <summary>
    /// Mixes the position into a number from 0 to 100 that is the same in every run, while
    /// neighbours still differ widely. Cell (0, 0) stays 0 through all the steps; 100 comes out
    /// only if the low 16 bits are all set.
    /// </summary>
    private static int SeedOf(TileId position)
    {
        var hash = unchecked((uint)(position.X * 7919 + position.Y * 104729) * 2654435761u);
        // The shifts bring high bits down, because only the low 16 bits count in the end.
        hash = unchecked((hash ^ (hash >> 15)) * 2246822519u);
        hash ^= hash >> 13;
        return (int)(100 * ((hash & 0xFFFF) / 65535f));
    }
}
