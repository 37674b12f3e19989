/*
 * Lets MapFileLoader fetch maps from the test server and looks at the cells it reads and the file
 * it keeps in the cache. Load sets what the server has, starts a loader and runs frames until it
 * is done, so its result or status text can be read at once. Several calls in one test share the
 * folder, which is how the tests see whether a map was kept, replaced or asked for again.
 */
using System.Security.Cryptography;
using System.Text;
using Brindlemor.Game.App.Resources;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Game.ServerApi;
using Brindlemor.Tests.GameCommon;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class MapFileTests : ServerApiFixture
{
    private GameInfo World => field ??= SampleWorld.Create(new TestClock());

    private string Folder => Path.Combine(Stage.Folders.Cache, "TileMap");

    [Fact]
    public void Each_row_is_a_cell_with_the_number_of_the_row()
    {
        // Rows that give no cell still count, so the ids are 1, 3 and 6. Row 2 has too few fields,
        // and rows 4 and 5 lie at places that give no cell. The unknown type 9 becomes Undefined,
        // and the empty line ends the map, so 7;2;2 is only logged.
        var load = Load("rows", "3;2;2\n5;5\n4;2;9\n30000;2;2\n-1;-1;-1\n6;2;8\n\n7;2;2");
        Assert.Equal("", load.StatusText);
        Assert.Equal(
            [(1, new TileId(3, 2), TileTypeId.FarmingLand), (3, new TileId(4, 2), TileTypeId.Undefined), (6, new TileId(6, 2), TileTypeId.Desert)],
            load.Result!.Tiles.Values.Select(t => (t.Id, t.Position, t.Type)));
        Assert.Contains(Log, line => line.Contains("behind an empty line"));
        Assert.Null(Load("", "3;2;2").Result);
    }

    [Fact]
    public void A_thousand_rows_are_read_in_a_frame()
    {
        var rows = string.Join('\n', Enumerable.Repeat("3;2;2", 2500));
        Load("long", rows);
        // The call above has kept the map, so this loader needs no network and its frames can be
        // counted. At a thousand rows a time 2,500 take three portions, so one frame is not
        // enough.
        var again = MapFileLoader.DownloadOrGetFromCache(Server.Address + "/map", "long", World);
        again.Start(Api);
        Stage.Frame(0);
        Assert.False(again.IsCompleted);
        Stage.Frame(0);
        Assert.True(again.IsCompletedSuccessfully);
        // Cells are held by row number, so equal positions don't replace each other.
        Assert.Equal(2500, again.Result!.Tiles.Count);
    }

    [Fact]
    public void The_latest_map_is_kept_until_a_new_one_is_safe()
    {
        Load("first", "3;2;2");
        // With the list emptied, any later question would prove that the kept map was not used.
        Server.Questions.Clear();
        Assert.Single(Load("first", "not asked for").Result!.Tiles);
        Assert.Empty(Server.Questions);

        Server.Answer = _ => null;
        Assert.NotEqual("", Load("second", null).StatusText);
        Assert.Contains("Row 2", Load("second", "3;2;2\n4;2;x").StatusText);
        Assert.Contains("no cells", Load("second", "<h1>Sorry</h1>").StatusText);
        // No answer, a bad row and a page without cells have all failed by now, and none may have
        // touched the first map.
        Assert.Equal("3;2;2", File.ReadAllText(Kept()));
        Assert.Equal("", Load("second", "3;2;2\n4;2;2").StatusText);
        Assert.Equal("3;2;2\n4;2;2", File.ReadAllText(Kept()));

        // A kept file that can't be read must lead to a new download, not to an error.
        File.WriteAllText(Kept(), "3;2;x");
        Assert.Equal(2, Load("second", "3;2;2\n4;2;2").Result!.Tiles.Count);

        // A server's text never leads out of the folder.
        Assert.Equal("", Load("../../../escaped", "3;2;2").StatusText);
        Assert.Matches("^[0-9a-f]{64}.txt$", Path.GetFileName(Kept()));
    }

    [Fact]
    public void Two_servers_may_call_different_maps_alike()
    {
        Assert.Single(Load("vale-1", "3;2;2").Result!.Tiles);
        // The hash is the same but the address differs, so the single cell kept for the first must
        // not come back.
        Assert.Equal(2, Load("vale-1", "3;2;2\n4;2;2", "/elsewhere").Result!.Tiles.Count);
    }

    [Fact]
    public void Half_a_map_is_believed_once_where_its_name_tells_what_it_holds()
    {
        const string Whole = "3;2;2\n4;2;2";
        var hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(Whole)));
        // The name is the SHA-256 of the whole map, so half of it can be found out. It is used
        // this once but not kept, or the next call would find one cell again.
        Assert.Single(Load(hash, "3;2;2").Result!.Tiles);
        Assert.Equal(2, Load(hash, Whole).Result!.Tiles.Count);
        // The same check must hold for a file that already lies in the cache.
        File.WriteAllText(Path.Combine(Folder, $"{hash}.txt"), "3;2;2");
        Assert.Equal(2, Load(hash, Whole).Result!.Tiles.Count);
    }

    /// <summary>
    /// Also asserts that the folder holds a single file, so a new map has to push out the old one.
    /// </summary>
    private string Kept() => Assert.Single(Directory.GetFiles(Folder));

    private MapFileLoader Load(string hash, string? content, string path = "/map")
    {
        if (content == null) Server.Files.TryRemove(path, out _);
        else Server.Files[path] = Encoding.ASCII.GetBytes(content);
        var load = MapFileLoader.DownloadOrGetFromCache(Server.Address + path, hash, World);
        load.Start(Api);
        Until(() => load.IsCompleted, "the map is read");
        return load;
    }
}
