/*
 * Gives the local servers orders that must be refused and checks the answers. The first two tests
 * play through a ServerClient: FindThingsAsync reads the map once for the ids that a new world
 * gave to the player's things, these ids go into the JSON arguments, and AssertRefusedAsync
 * compares the message with an expected fragment. The last two tests post with an HttpClient of
 * their own, because they are about requests that carry no valid token or come from a foreign
 * device. Each test starts fresh servers, so nothing carries over from one to another.
 */
using System.Net;
using System.Text.Json.Nodes;
using Brindlemor.LocalServer;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class RefusalTests
{
    /// <summary>What the rules forbid at the start of a new world. Names in brackets stand for the player's own things.</summary>
    private static readonly (string Path, string Arguments, string Reason)[] Forbidden =
    [
        ("/game/nonsense", "{}", "Unknown request"),
        ("/game/building/create", """{"tileId":[capital],"type":"Storage"}""", "Nothing can be built here"),
        ("/game/building/create", """{"tileId":1,"type":"Storage"}""", "Nothing can be built here"),
        ("/game/building/create", """{"tileId":[free],"type":"Palace"}""", "The palace allows 1"),
        ("/game/building/create", """{"tileId":[free],"type":"Altar"}""", "The palace allows 0"),
        ("/game/building/create", """{"tileId":[free],"type":"Dragon"}""", "The palace allows 0"),
        ("/game/building/create", """{"tileId":[mountains],"type":"Farm"}""", "yields nothing"),
        ("/game/building/upgrade", """{"buildingId":[farm]}""", "outgrow the palace"),
        ("/game/building/upgrade", """{"buildingId":[foreign]}""", "You have no building"),
        ("/game/building/remove", """{"buildingId":[palace]}""", "A realm without a palace"),
        ("/game/building/cancel", """{"buildingId":[farm]}""", "Nobody works here"),
        ("/game/building/boost", """{"taskId":99999}""", "any more"),
        ("/game/building/set-income-schema", """{"buildingId":[farm],"schemaIndex":1}""", "can't make that"),
        ("/game/building/set-income-schema", """{"buildingId":[farm],"schemaIndex":-1}""", "can't make that"),
        ("/game/road/create", """{"tileId":1}""", "isn't yours"),
        ("/game/road/remove", """{"tileId":[free]}""", "no road"),
        ("/game/realm/upgrade", """{"buildingId":[farm],"type":"Walls"}""", "This needs a Palace"),
        ("/game/realm/upgrade", """{"buildingId":[palace],"type":"Engineering"}""", "This needs a Palace of level"),
        ("/game/unit/create", """{"buildingId":[palace],"type":"Warrior","count":1}""", "This needs a Barracks"),
        ("/game/hero/create", """{"id":2,"buildingId":[palace]}""", "This needs a Altar"),
        ("/game/route/create", """{"groupId":[army],"route":[{"x":0,"y":0},{"x":1,"y":0}],"attackTargets":[]}""", "no such way"),
        ("/game/route/create", """{"groupId":[bandits],"route":[],"attackTargets":[]}""", "You have no army"),
        ("/game/capture-tile/create", """{"groupId":[army]}""", "border"),
        ("/game/battle/create", """{"groupId":[army],"targetPosition":{"x":0,"y":0}}""", "nobody to fight"),
        ("/game/merge/create", """{"groupId":[army],"targetGroupId":[army]}""", "side by side"),
        ("/game/realm/create", """{"position":{"x":50,"y":50}}""", "No realm can be founded"),
        ("/game/market/trade", """{"sellResource":"Wood","sellResourceAmount":50,"purchaseResource":"Stone"}""", "This needs a market"),
        ("/game/war-peace/offer-diplomacy-status", """{"userId":4,"status":"Ally"}""", "Without an embassy"),
        ("/game/war-peace/offer-diplomacy-status", """{"userId":3,"status":"Enemy"}""", "already"),
        ("/game/internal-store/buy", """{"productId":3}""", "This costs"),
        ("/game/user/save-user-info", """{"name":" ","avatarId":1,"emblemId":1}""", "Nobody can be called that"),
        ("/game/building/create", """{"tileId":""", "JSON"),
    ];

    /// <summary>
    /// All rows run against one world, so a row must not count on a state that an earlier one left
    /// behind. The first order that is accepted, or refused for another reason, ends the test, and
    /// the rows after it are not tried.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task The_rules_hold_and_a_refused_order_costs_nothing()
    {
        await using var client = await ServerClient.StartAsync();
        var names = await FindThingsAsync(client);
        // The stock is kept as JSON text, so the comparison at the end covers all resources at
        // once. The test doesn't turn the clock between the two readings, so a difference points
        // to an order that took something.
        var stock = (await client.OrderAsync("/game/realm/get-statistics"))["resources"]!.ToJsonString();
        foreach (var (path, pattern, reason) in Forbidden)
        {
            // Only a bracket round a known name is replaced: if the farm has id 12,
            // {"buildingId":[farm]} becomes {"buildingId":12}. Real JSON arrays such as "route":[]
            // stay as they are, and so does the last row, whose JSON must arrive cut off.
            var arguments = names.Aggregate(pattern, (text, thing) => text.Replace($"[{thing.Key}]", $"{thing.Value}", StringComparison.Ordinal));
            await AssertRefusedAsync(client, reason, path, arguments);
        }
        Assert.Equal(stock, (await client.OrderAsync("/game/realm/get-statistics"))["resources"]!.ToJsonString());
    }

    /// <summary>
    /// The steps build on each other: the first upgrade occupies the palace and spends resources,
    /// which the refusals after it need.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task Builders_and_prices_set_limits()
    {
        await using var client = await ServerClient.StartAsync();
        var names = await FindThingsAsync(client);
        var palace = $$"""{"buildingId":{{names["palace"]}}}""";
        var storage = $$"""{"tileId":{{names["free"]}},"type":"Storage"}""";
        // OrderAsync fails the test unless the order is accepted, so from here on one work is
        // surely under way.
        await client.OrderAsync("/game/building/upgrade", palace);
        await AssertRefusedAsync(client, "busy", "/game/building/upgrade", palace);
        // This refusal is about the price alone: the same order goes through below as soon as
        // there is enough in stock, though the palace is still being upgraded.
        await AssertRefusedAsync(client, "This costs", "/game/building/create", storage);

        client.Servers.MakeRich(5000);
        await client.OrderAsync("/game/building/create", storage);
        // With the palace and the storage under way, a third work finds no builder. It goes to the
        // mountain tile because the storage has taken the free one; the two ids can't be the same,
        // as FindThingsAsync picks them by opposite conditions.
        await AssertRefusedAsync(client, "All builders", "/game/building/create", $$"""{"tileId":{{names["mountains"]}},"type":"Mine"}""");
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_has_not_logged_in_hears_and_changes_nothing()
    {
        await using var client = await ServerClient.StartAsync();
        using var http = new HttpClient();
        // One path leads to the world and the other to the main server, as GetAddress sends only
        // paths under /game/ to the world. Both must ask for a login.
        foreach (var path in new[] { "/game/realm/sync", "/main/world/get-bank" })
        {
            // An empty body has neither a token nor arguments. The refusal is still expected as
            // JSON with a success member, not merely as an HTTP status.
            using var nothing = new StringContent("");
            var answer = await http.PostAsync(client.GetAddress(path), nothing);
            Assert.False((bool)JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["success"]!);
        }

        using var socket = new System.Net.WebSockets.ClientWebSocket();
        var address = new Uri($"ws://{client.Login["wsInfo"]!["wsAddress"]}/?wrong");
        // The word after the question mark stands where the token belongs. The servers have to
        // turn the connection down during the handshake, which the client socket reports as a
        // WebSocketException; ThrowsAsync accepts no other type.
        await Assert.ThrowsAsync<System.Net.WebSockets.WebSocketException>(() => socket.ConnectAsync(address, TestContext.Current.CancellationToken));
        // Uri resolves the dots before anything is sent, so the request asks for /player.json, and
        // the answer must be 404 instead of a file.
        Assert.Equal(HttpStatusCode.NotFound, (await http.GetAsync(new Uri(client.Servers.Address, "/../player.json"))).StatusCode);
    }

    [Fact]
    public async System.Threading.Tasks.Task Other_accounts_of_the_computer_are_not_the_player()
    {
        // Declared before the servers, the folder is disposed of after them, so they have stopped
        // by the time it goes.
        using var folder = new TemporaryFolder();
        using var servers = LocalServers.Start(new() { ContentFolder = folder.Path, WorldFolder = folder.Path, IsPlayer = id => id == "mine" });
        using var http = new HttpClient();
        // The accepted id comes last, so both refusals happen before anybody has logged in to
        // these servers.
        foreach (var (id, isPlayer) in new[] { ("", false), ("yours", false), ("mine", true) })
        {
            using var form = new FormUrlEncodedContent([new("jsonData", $$"""{"deviceId":"{{id}}"}""")]);
            var answer = await http.PostAsync(new Uri(servers.Address, "/main/main/login"), form);
            Assert.Equal(isPlayer, (bool)JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["success"]!);
        }
    }

    /// <summary>
    /// GetRefusalAsync already fails the test if the order is accepted. The reason need only be a
    /// part of the message, but upper and lower case count.
    /// </summary>
    private static async System.Threading.Tasks.Task AssertRefusedAsync(ServerClient client, string reason, string path, string arguments) =>
        Assert.Contains(reason, await client.GetRefusalAsync(path, arguments), StringComparison.Ordinal);

    /// <summary>
    /// Throws if one of the things is not in view, so a changed starting world shows up here and
    /// not as a puzzling refusal later.
    /// </summary>
    private static async ValueTask<Dictionary<string, int>> FindThingsAsync(ServerClient client)
    {
        // Reaches 25 tiles from the capital in each direction, far enough to need a foreign
        // building and a group of bandits in view as well.
        var view = await client.LookAsync(25);
        JsonNode[] cells = [.. view["tiles"]!.AsArray()!];
        JsonNode[] buildings = [.. view["buildings"]!.AsArray()!];
        // The player is user 1. The tiles are keyed by id because buildings are matched to their
        // owner through the tile they stand on.
        var own = cells.Where(cell => (int)cell["userId"]! == 1).ToDictionary(cell => (int)cell["id"]!);
        // A tile of the player's is free if no building in view names it as its tile.
        JsonNode[] free = [.. own.Values.Where(cell => !buildings.Any(building => (int)building["tileId"]! == (int)cell["id"]!))];
        return new()
        {
            ["capital"] = (int)own.Values.Single(cell => (bool)cell["isCapital"]!)["id"]!,
            ["free"] = (int)free.First(cell => (string?)cell["type"] != "Mountains")["id"]!,
            ["mountains"] = (int)free.First(cell => (string?)cell["type"] == "Mountains")["id"]!,
            ["palace"] = FindBuilding("Palace"),
            ["farm"] = FindBuilding("Farm"),
            ["foreign"] = (int)buildings.First(building => !own.ContainsKey((int)building["tileId"]!))["id"]!,
            ["army"] = FindArmy(1),
            ["bandits"] = FindArmy(-1),
        };

        // Others may have a building of the same type, so the tile must be among the player's own.
        int FindBuilding(string type) =>
            (int)buildings.First(building => (string?)building["type"] == type && own.ContainsKey((int)building["tileId"]!))["id"]!;

        int FindArmy(int userId) => (int)view["groups"]!.AsArray().First(group => (int)group!["userId"]! == userId)!["id"]!;
    }
}
