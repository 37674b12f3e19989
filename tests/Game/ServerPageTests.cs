/*
 * Plays the game against a scripted server that answers with the JSON examples out of
 * src/Game/servers.md, so that page and game cannot drift apart unnoticed. InitializeAsync starts
 * the server and gives it two built files; each test then calls Answer, adds a map at /vale.csv
 * and starts a TestGame at the server's address. The first example alone leads straight to the
 * map, while the first two together lead through the list of worlds to the founding of a palace.
 */
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Content;
using Brindlemor.Tests.Game.Screens.Map;
using Brindlemor.Tests.Game.Screens.Menu;
using Brindlemor.Tests.Game.ServerApi;
using Xunit;

namespace Brindlemor.Tests.Game;

/// <summary>The page for those who write servers of their own.</summary>
public sealed partial class ServerPageTests : IAsyncLifetime
{
    private readonly ScriptedServer _server = new();

    public async ValueTask InitializeAsync()
    {
        await _server.Start();
        foreach (var file in new[] { "assets.json", "assetbundles/main" })
            _server.Files[ServerApiHelper.GetResourcePath(file)] = File.ReadAllBytes(BuiltContent.Server(file));
    }

    public ValueTask DisposeAsync() => _server.DisposeAsync();

    [Fact]
    public void Its_answers_lead_to_the_map()
    {
        Answer(examples: 1);
        _server.Files["/vale.csv"] = "4;3;2\n5;3;3"u8.ToArray();
        using var game = new TestGame(address: _server.Address);
        game.Await<GameMapState>();
        game.Step(5);
        Assert.Equal(TileBuildingId.Palace, game.World.Map.CapitalTile!.BuildingType);
        Assert.Equal(TileTypeId.Forest, game.World.Map[new TileId(5, 3)].Type);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Those_for_newcomers_lead_to_a_palace()
    {
        Answer(examples: 2);
        // Nine by seven cells of one type; the site (4, 3) used below is the middle one, with land
        // on all sides.
        var cells = from y in Enumerable.Range(0, 7) from x in Enumerable.Range(0, 9) select $"{x};{y};2";
        _server.Files["/vale.csv"] = Encoding.ASCII.GetBytes(string.Join('\n', cells));
        using var game = new TestGame(address: _server.Address);
        game.Await<QuiltarStartSubstate>();
        game.Step(0.5);
        game.Click(game.View<QuiltarStartBehaviour>().World);
        game.ChooseWorld("Vale");

        var player = new MapPlayer(game);
        var (founders, site) = (game.World.UnitManager.Groups.Single(), game.World.Map[new TileId(4, 3)]);
        player.GoToAndTap(site);
        Assert.Equal(site.Position, founders.Position);
        player.Press(founders, UnitGroupFrameModeId.ChoosingRealmLocation);
        game.Step(5);
        Assert.Equal((UserStateId.WorldDefault, TileBuildingId.Palace), (game.World.Player.State, site.BuildingType));
        Assert.Empty(game.Errors);
    }

    /// <summary>Lets the server answer as the first examples of the page do. Later ones replace earlier ones.</summary>
    private void Answer(int examples)
    {
        var page = File.ReadAllText(Path.Combine(BuiltContent.Repository(), "src/Game/servers.md"));
        Assert.Contains($"/api/v{ServerApiHelper.VersionCode}/", page);
        var answers = new Dictionary<string, string>();
        foreach (var example in JsonBlock().Matches(page).Take(examples))
        {
            var text = example.Groups[1].Value.Replace("http://game.example", _server.Address).Replace("game.example", _server.Address[7..]);
            foreach (var (path, data) in JsonNode.Parse(text)!.AsObject()) answers[path] = data!.ToJsonString();
        }
        // A path is looked up without its prefix: "/api/v1/x" and "/vale/x" would both find "/x".
        // Paths that the examples lack get a refusal.
        _server.Answer = path => answers.TryGetValue(VersionPrefix().Replace(path, ""), out var data)
            ? $$"""{"success":true,"data":{{data}}}"""
            : """{"success":false}""";
    }

    /// <summary>
    /// Singleline lets the dot cross line ends, and the lazy match stops at the nearest closing
    /// fence; a greedy one would swallow all examples at once.
    /// </summary>
    [GeneratedRegex("```json(.*?)```", RegexOptions.Singleline)]
    private static partial Regex JsonBlock();

    /// <summary>
    /// The lookahead asks for a slash, so "/vale.csv" stays whole.
    /// </summary>
    [GeneratedRegex("^(/api/v[0-9]+|/vale)(?=/)")]
    private static partial Regex VersionPrefix();
}
