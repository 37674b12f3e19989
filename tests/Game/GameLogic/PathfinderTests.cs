/*
 * Draws small lands from text and checks which way the pathfinder takes through them. Draw builds
 * a new world with rules, cells and armies and hands it to the shared finder; the tests then ask
 * GetPath. Fixed cases spell out the expected way, and random lands are compared with
 * SearchPlainly, a slow search that asks the rules for each cell. The world lives in a field, so a
 * test that draws again must dispose the old one first.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameLogic.Paths;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon;
using Brindlemor.Tests.GameCommon.Rules;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>
/// Lands are drawn row by row: . free, ~ water, m mine, f a foe's, a an ally's, n a bandits' camp, c a chest, A a foe's army,
/// h my altar with a hero on its way, s the army, t the target.
/// </summary>
[Collection(nameof(ProcessWide))]
public sealed class PathfinderTests : IDisposable
{
    private const int Me = 1, Foe = 2, Ally = 3;

    private readonly GamePathfinder _finder = new();
    private GameInfo _world = null!;

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The target is the t in the first row, or the given x if the land has none. Foes, camps,
    /// chests and armies are gone around when a detour exists: sfft goes through the second row,
    /// but straight through the foe's land when that row is water. An x of 9 lies off the map, and
    /// an x of 0 is the army's own cell; neither gives a path.
    /// </summary>
    [Theory]
    [InlineData("s..t/....", "(0,0) (1,0) (2,0) (3,0)")]
    [InlineData("st/..", "(0,0) (1,0)")]
    [InlineData("sfft/....", "(0,0) (0,1) (1,1) (2,1) (3,0)")]
    [InlineData("snnt/....", "(0,0) (0,1) (1,1) (2,1) (3,0)")]
    [InlineData("sc.t/....", "(0,0) (0,1) (1,1) (2,0) (3,0)")]
    [InlineData("sA.t/....", "(0,0) (0,1) (1,1) (2,0) (3,0)")]
    [InlineData("sh.t/....", "(0,0) (0,1) (1,1) (2,0) (3,0)")]
    [InlineData("s~.t/....", "(0,0) (0,1) (1,1) (2,0) (3,0)")]
    [InlineData("saat/....", "(0,0) (1,0) (2,0) (3,0)")]
    [InlineData("smmt/....", "(0,0) (1,0) (2,0) (3,0)")]
    [InlineData("sfft/~~~~", "(0,0) (1,0) (2,0) (3,0)")]
    [InlineData("s.~t/..~~", null)]
    [InlineData("s.At/..AA", null)]
    [InlineData("s..A", null, 3)]
    [InlineData("s..~", null, 3)]
    [InlineData("s..h", null, 3)]
    [InlineData("s...", null, 9)]
    [InlineData("s...", null, 0)]
    public void An_army_goes_where_it_loses_least_time(string land, string? path, int targetX = -1)
    {
        var army = Draw(land);
        var found = _finder.GetPath(army, new TileId(targetX < 0 ? land.IndexOf('t', StringComparison.Ordinal) : targetX, 0), PathfinderFlags.None);
        Assert.Equal(path, found == null ? null : string.Join(' ', found));
    }

    [Fact]
    public void The_shortcuts_change_no_path()
    {
        // The fixed seed gives the same 60 lands in each run, so a failure can be repeated.
        var random = new Random(5);
        var found = 0;
        for (var i = 0; i < 60; i++)
        {
            // The land grows denser with i: i percent of the cells carry a sign, from none at all
            // up to 59 in 100.
            var cells = Enumerable.Range(0, 900).Select(_ => random.Next(100) < i ? "~~fffaAncm"[random.Next(10)] : '.').ToArray();
            cells[random.Next(900)] = 's';
            var army = Draw(string.Join('/', cells.Chunk(30).Select(row => new string(row))));
            for (var j = 0; j < 10; j++)
            {
                var target = new TileId(random.Next(30), random.Next(30));
                var path = _finder.GetPath(army, target, PathfinderFlags.None);
                Assert.Equal(SearchPlainly(army, target), path);
                found += path == null ? 0 : 1;
            }
            _world.Dispose();
        }
        // Of 600 searches at least 100 must find a way and at least 10 must fail; otherwise the
        // comparison would say little about one of the two outcomes.
        Assert.InRange(found, 100, 590);
    }

    [Fact]
    public void The_way_follows_the_land_as_it_changes()
    {
        var army = Draw("s~.t/~~..");
        Assert.Null(_finder.GetPath(army, new TileId(3, 0), PathfinderFlags.None));
        // Cell (1,0) has id 2 in this drawing, so the water itself turns into hills. The finder is
        // not initialized again and must notice the change by itself.
        _world.Map.AddOrUpdate(new TileInfoData { Id = 2, Position = new TileId(1, 0), Type = TileTypeId.Hills }, 5);
        Assert.Equal(4, _finder.GetPath(army, new TileId(3, 0), PathfinderFlags.None)!.Length);
    }

    /// <summary>As simple as can be: cell by cell, with the rules asked for each.</summary>
    private TileId[]? SearchPlainly(UnitGroup army, TileId target)
    {
        if (!GameRules.IsTilePassable(_world, _world.Map.GetValue(target))) return null;
        // A neighbor is reached directly, whatever passing it would cost.
        if (TileHelpers.IsNeighborTiles(army.Position, target)) return [army.Position, target];
        var unit = _world.Rules.GetSlowestUnitInGroup(army);
        // The army's cell is its own parent, which closes it for the search and tells Walk where
        // to stop.
        Dictionary<TileId, TileId> parents = new() { [army.Position] = army.Position };
        PriorityQueue<(TileId Cell, int Cost), (int Cost, int Order)> open = new([((army.Position, 0), (0, 0))]);
        while (open.TryDequeue(out var next, out _))
        {
            for (var side = 0; side < TileInfo.SidesCount; side++)
            {
                // A cell keeps the parent that reaches it first, even if a cheaper way turns up
                // later. The finder must keep the same rule, or the paths differ.
                if (_world.Map.GetNeighbor(next.Cell, side) is not { } tile || parents.ContainsKey(tile.Position) || !GameRules.IsTilePassable(_world, tile))
                    continue;
                parents[tile.Position] = next.Cell;
                // The search ends as soon as the target is seen, so the target's own cost plays no
                // part.
                if (tile.Position == target) return Walk(parents, target);
                var isDangerous = GameRules.CanTileBeAttacked(_world.Users, tile) || tile.BonusChest != null;
                // Danger makes a cell a hundred times as dear: one that takes 10 counts as 1000,
                // so long detours are still preferred.
                var cost = next.Cost + (_world.Rules.GetTimeToPassTile(_world.Player.Realm, unit, army.Hero, tile) * (isDangerous ? 100 : 1));
                // Among equal costs the count of known cells decides, so the cell found earlier is
                // opened first and ties always fall the same way.
                open.Enqueue((tile.Position, cost), (cost, parents.Count));
            }
        }
        return null;
    }

    private static TileId[] Walk(Dictionary<TileId, TileId> parents, TileId target)
    {
        // Goes back from the target through the parents until a cell is its own parent, then turns
        // the list round.
        List<TileId> path = [target];
        while (parents[path[^1]] != path[^1]) path.Add(parents[path[^1]]);
        path.Reverse();
        return [.. path];
    }

    private UnitGroup Draw(string land)
    {
        var rows = land.Split('/');
        // The corners of the map are inclusive, so 4 columns and 2 rows reach from (0,0) to (3,1).
        _world = new GameInfo(
            new UserInfoData { Id = Me, Relation = UserRelationTypeId.Player, RealmInfo = new() { UserId = Me } },
            new WorldInfo { Size = new(0, 0, rows[0].Length - 1, rows.Length - 1) },
            1,
            new TestClock());
        _world.Users.AddOrUpdate(
            [new UserInfoData { Id = Foe, Relation = UserRelationTypeId.Enemy }, new UserInfoData { Id = Ally, Relation = UserRelationTypeId.Ally }], 1);
        _world.Rules.Sync(SampleRules.Data());
        // The finder gets the world before any cell exists, so it has to take in the cells as they
        // are added below.
        _finder.Initialize(_world);

        UnitGroup? army = null;
        foreach (var position in _world.Map.MaxRect)
        {
            var sign = rows[position.Y][position.X];
            // Ids count from 1, row by row: in a land 30 wide, cell (2,1) has 1 + 2 + 30 = 33.
            var id = 1 + position.X + (position.Y * rows[0].Length);
            // Hills and roads appear only in lands of more than two rows, so the small drawings
            // have even ground and their ways can be worked out by hand.
            _world.Map.AddOrUpdate(new TileInfoData
            {
                Id = id,
                Position = position,
                Type = sign == '~' ? TileTypeId.Water : (id % 7) == 0 && rows.Length > 2 ? TileTypeId.Hills : TileTypeId.FarmingLand,
                RoadLevel = rows.Length > 2 ? id % 3 : 0,
                UserId = sign switch { 'm' or 'h' => Me, 'f' => Foe, 'a' => Ally, _ => UserIds.Nobody },
            }, 1);
            if (sign is 'n' or 'h')
            {
                var type = sign == 'n' ? TileBuildingId.NeutralCamp : TileBuildingId.Altar;
                _world.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = id, TileId = id, Type = type, Level = 1 }, 1);
            }
            // The hero still being hired is what blocks the altar for the army.
            if (sign == 'h')
            {
                var hire = new HeroSpawnData { Id = id, BuildingId = id, Status = TaskStatusId.InProgress, TotalTime = 9, TimeLeft = 9 };
                _world.TaskManager.HeroSpawns.AddOrUpdate(hire, 1);
            }
            if (sign == 'c') _world.Map.BonusChests.AddOrUpdate(new BonusChestData { Id = id, TileId = id }, 1);
            // A foe's army comes back as null, so it never takes the place of the player's army
            // found earlier.
            if (sign is 's' or 'A') army = AddArmy(id, position, sign == 's' ? Me : Foe) ?? army;
        }
        // The hero needs the army's id, so it comes last; a land without an s fails here.
        _world.UnitManager.Heroes.AddOrUpdate(new HeroInfoData { Id = 1, GroupId = army!.Id, Type = HeroTypeId.General, Level = new LevelInfo(1, 0, 0) }, 1);
        return army;
    }

    private UnitGroup? AddArmy(int id, TileId position, int owner)
    {
        var army = _world.UnitManager.Groups.AddOrUpdate(
            new UnitGroupData { Id = id, Position = position, UserId = owner, Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5)) }, 1);
        return owner == Me ? army : null;
    }
}
