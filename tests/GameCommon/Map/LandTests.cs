/*
 * Loads land as the map file gives it, then syncs payloads that number the same cells in another
 * way, and checks that everything lands by position. File numbers the cells by rows, while each
 * test picks the numbering of its Payload. Buildings and chests name their cell only by number, so
 * a number may be followed only when it is known to mean the right cell.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Map;

/// <summary>The land of the map file, and what servers tell of the same cells. They count and stamp as they like.</summary>
public sealed class LandTests : IDisposable
{
    private const int Width = 4, Height = 3, Player = 7, Building = 5, Chest = 6;

    private static readonly TileId Capital = new(2, 1), Meadow = new(3, 0);
    private static readonly TileIdRect World = new(0, 0, Width - 1, Height - 1);

    /// <summary>
    /// xUnit creates the class anew for each test case, so no land or numbering carries over from
    /// one to the next.
    /// </summary>
    private readonly GameInfo _game = new(
        new UserInfoData { Id = Player, RealmInfo = new UserRealmInfo { Capital = Capital } }, new WorldInfo { Size = World }, 1, TimeProvider.System);

    private TileMap Map => _game.Map;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Stamp 0 and version 0 are included because even such news has to prevail over the land of
    /// the file.
    /// </summary>
    [Theory]
    [InlineData("rows", 0, 0)]
    [InlineData("rows", 1_700_000_000_000, 1)]
    [InlineData("columns", 0, 0)]
    [InlineData("columns", 3, 0)]
    [InlineData("columns", 1_700_000_000, 1)]
    [InlineData("thousands", 3, 1)]
    public void What_servers_tell_comes_to_its_place_and_the_other_land_stays(string order, long timestamp, int version)
    {
        Map.AddLand(File());
        List<string> told = [];
        // Subscribed after AddLand, so the list holds only what the sync raises. A '+' would mean
        // that a told cell was added instead of merged into the one from the file.
        Map.ObjectAdded += (_, args) => told.Add($"+{args.Object.Position}");
        Map.ObjectChanged += (_, args) => told.Add($"~{args.Object.Position}");
        Tell();
        Assert.Contains($"~{Capital}", told);
        Assert.DoesNotContain(told, line => line[0] == '+');
        Check();

        // Doubling turns 1 into 2 but leaves 0 at 0, so servers that do not count versions are
        // covered in the second round too.
        version += version;
        timestamp++;
        Tell();
        Check();

        void Tell() => _game.Sync(Payload(Number, version, cells: [Capital, new(0, 0), new(1, 2)], chestOn: Capital), timestamp);

        // Counting by columns collides with the file: cell (1,2) gets 6, which the file gave to
        // (1,1). Numbers above 1000 meet none of the file's 1 to 12.
        int Number(TileId cell) => order switch
        {
            "rows" => ByRows(cell),
            "columns" => ByColumns(cell),
            _ => 1000 + ByRows(cell),
        };

        void Check()
        {
            foreach (var position in World)
            {
                // Only the three told cells turn to Hills; the others must keep the Forest of the
                // file.
                var isTold = position == Capital || position == new TileId(0, 0) || position == new TileId(1, 2);
                Assert.Equal((position, isTold ? TileTypeId.Hills : TileTypeId.Forest, position == Capital ? Player : 0),
                    (position, Map[position].Type, Map[position].UserId));
                Assert.Equal((position == Capital, position == Capital), (Map[position].HasBuilding, Map[position].BonusChest != null));
            }
            Assert.Equal((1, Width * Height), (_game.RealmStats.RealmSize, Map.Count));
        }
    }

    [Fact]
    public void Servers_that_count_like_the_file_need_not_tell_of_plain_land()
    {
        Map.AddLand(File());
        // No cell is told, so the chest's number 4 can only be resolved through the file's
        // numbering.
        _game.Sync(Payload(ByRows, 0, cells: [], chestOn: Meadow), 1);
        Assert.NotNull(Map[Meadow].BonusChest);
    }

    [Fact]
    public void A_number_that_means_another_cell_leads_nothing_to_a_wrong_place()
    {
        Map.AddLand(File());
        // By columns Meadow is 10, which the file gave to (1,2). The chest must stay out of sight
        // rather than appear there.
        _game.Sync(Payload(ByColumns, 0, cells: [Capital], chestOn: Meadow), 1);
        Assert.Empty(Map.BonusChests);
        // Now Meadow itself is told with number 10, and the chest can be placed.
        _game.Sync(Payload(ByColumns, 0, cells: [Capital, Meadow], chestOn: Meadow), 2);
        Assert.Equal(Meadow, Assert.Single(Map.BonusChests).Position);
    }

    /// <summary>
    /// With 1, the first payload leaves out the capital, although its building refers to it; with
    /// Height, every cell already has a number that must change.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(Height)]
    public void Servers_may_count_all_cells_anew(int knownRows)
    {
        TileId[] cells = [.. World];
        _game.Sync(Payload(ByRows, 0, [.. cells.Where(cell => cell.Y < knownRows)], chestOn: Meadow), 1);
        // New numbers are partly still held by other cells: (1,0) goes from 2 to 4, which (3,0)
        // had until now.
        _game.Sync(Payload(ByColumns, 0, cells, chestOn: Meadow), 2);
        Assert.Equal(cells.Select(cell => (cell, ByColumns(cell))), cells.Select(cell => (Map[cell].Position, Map[cell].Id)));
        // Looking up by number must give the very object found by position, or an old number has
        // survived.
        Assert.All(Map, cell => Assert.Same(cell, Map.GetValue(cell.Id)));
        Assert.Equal((cells.Length, Capital), (Map.Count, Assert.Single(Map, cell => cell.UserId == Player).Position));
    }

    /// <summary>
    /// Both numberings run from 1 to 12 over the same cells, which is what makes them collide.
    /// </summary>
    private static int ByRows(TileId cell) => cell.Y * Width + cell.X + 1;

    private static int ByColumns(TileId cell) => cell.X * Height + cell.Y + 1;

    private static IEnumerable<TileInfoData> File() =>
        World.Select(cell => new TileInfoData { Id = ByRows(cell), Position = cell, Type = TileTypeId.Forest });

    private static SyncData Payload(Func<TileId, int> numberOf, int version, TileId[] cells, TileId chestOn)
    {
        var payload = new SyncData { ViewRect = World };
        foreach (var cell in cells)
        {
            payload.TileData.AddTile(new TileInfoData
            {
                Id = numberOf(cell), Version = version, Position = cell, Type = TileTypeId.Hills, UserId = cell == Capital ? Player : 0,
            });
        }
        // Building and chest are sent in every payload, whether or not their cells are among the
        // told ones.
        payload.TileData.AddBuilding(new TileBuildingInfoData { Id = Building, Version = version, TileId = numberOf(Capital), Type = TileBuildingId.Palace, Level = 1 });
        payload.TileData.Add(new BonusChestData { Id = Chest, Version = version, TileId = numberOf(chestOn) });
        return payload;
    }
}
