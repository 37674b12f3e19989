using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Map;
using Brindlemor.Tests.Content;
using Brindlemor.Tests.Game.ServerApi;
using Xunit;

namespace Brindlemor.Tests.Game;

/// <summary>The page for those who write servers of their own.</summary>
public sealed partial class ServerPageTests
{
    [Fact]
    public async Task Its_answers_lead_to_the_map()
    {
        var page = File.ReadAllText(Path.Combine(BuiltContent.Repository(), "src/Game/servers.md"));
        Assert.Contains($"/api/v{ServerApiHelper.VersionCode}/", page);
        await using var server = new ScriptedServer();
        await server.Start();
        var answers = JsonNode.Parse(JsonBlock().Match(page).Groups[1].Value.Replace("http://game.example", server.Address).Replace("game.example", server.Address[7..]))!;
        server.Answer = path => answers[VersionPrefix().Replace(path, "")] is { } data
            ? $$"""{"success":true,"data":{{data.ToJsonString()}}}"""
            : """{"success":false}""";
        server.Files["/vale.csv"] = "4;3;2\n5;3;3"u8.ToArray();
        foreach (var file in new[] { "assets.json", "assetbundles/main" })
            server.Files[ServerApiHelper.GetResourcePath(file)] = File.ReadAllBytes(BuiltContent.Server(file));

        using var game = new TestGame(address: server.Address);
        game.Await<GameMapState>();
        game.Step(5);
        Assert.Equal(TileBuildingId.Palace, game.World.Map.CapitalTile!.BuildingType);
        Assert.Equal(TileTypeId.Forest, game.World.Map[new TileId(5, 3)].Type);
        Assert.Empty(game.Errors);
    }

    [GeneratedRegex("```json(.*?)```", RegexOptions.Singleline)]
    private static partial Regex JsonBlock();

    [GeneratedRegex("^(/api/v[0-9]+|/vale)(?=/)")]
    private static partial Regex VersionPrefix();
}
