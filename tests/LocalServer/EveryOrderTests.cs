using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>One long visit in which every order is given that a player can give in a world, and none is refused.</summary>
public sealed class EveryOrderTests : IAsyncLifetime
{
    private static readonly string[] Orders =
    [
        "/main/main/login", "/game/world/login", "/game/world/get-info", "/game/world/exit", "/game/realm/get-game-rules", "/game/realm/sync",
        "/game/map/set-tile-view-rect", "/game/map/get-tile-rect", "/game/realm/get-statistics", "/game/user/contacts", "/game/user/game-reset",
        "/game/realm/create", "/game/realm/move-realm-creator-group", "/game/realm/upgrade", "/game/realm/cancel", "/game/realm/boost-upgrade",
        "/game/building/create", "/game/building/upgrade", "/game/building/cancel", "/game/building/remove", "/game/building/boost",
        "/game/building/set-income-schema", "/game/user-balance/collect-resources",
        "/game/road/create", "/game/road/upgrade", "/game/road/cancel", "/game/road/remove", "/game/road/boost",
        "/game/unit/create", "/game/unit/cancel", "/game/unit/boost-many", "/game/unit/set-garrison",
        "/game/user-realm/upgrade-unit", "/game/user-realm/cancel-unit-upgrade", "/game/user-realm/boost-unit-upgrade",
        "/game/hero/list-available", "/game/hero/create", "/game/hero/respawn", "/game/hero/task-cancel", "/game/hero/boost",
        "/game/route/create", "/game/merge/create", "/game/capture-tile/create", "/game/battle/create",
        "/game/route/remove", "/game/merge/remove", "/game/capture-tile/remove", "/game/battle/remove",
        "/game/message/get", "/game/battle-result/get", "/game/battle-result/remove", "/game/war-peace/get-diplomacy-offers",
        "/game/daily-quests/get", "/game/internal-store/products",
    ];

    private static readonly string[] Events =
    [
        "RealmStatisticsUpdated", "TileBuildingsAddedOrUpdated", "TileBuildingsRemoved", "TilesUpdated", "TileRoadsAddedOrUpdated", "UnitsAddedOrUpdated",
        "HeroesAddedOrUpdated", "RoutesAddedOrUpdated", "NpcRoutesAddedOrUpdated", "MergesAddedOrUpdated", "CapturesAddedOrUpdated", "BattlesAddedOrUpdated",
        "BattleResultsAddedOrUpdated", "UsersAddedOrUpdated", "UsersRealmUpdated", "BonusChestsAddedOrUpdated", "BonusChestsCollected",
    ];

    private ServerClient _client = null!;
    private JsonNode _view = new JsonObject();

    public async ValueTask InitializeAsync() => _client = await ServerClient.StartAsync();

    public ValueTask DisposeAsync() => _client.DisposeAsync();

    [Fact]
    public async System.Threading.Tasks.Task Every_order_of_ordinary_play_is_carried_out()
    {
        _client.Servers.MakeRich(500_000);
        await ReadListsAsync();
        await GrowAsync();
        await BuildAsync();
        await UpgradeRealmAsync();
        await BuildRoadsAsync();
        await TrainAsync();
        await HireAsync();
        await FightAsync();
        await BeginAnewAsync();

        Assert.Empty(Orders.Except(_client.Orders));
        Assert.Empty(Events.Except(_client.Frames.Select(frame => (string?)frame["event"])));
        Assert.All(_client.Frames.Where(frame => frame["event"] != null), frame => AnswerShapes.Check((string)frame["event"]!, frame["data"]!));
    }

    private static TileId Cell(JsonNode? cell) => new((int)cell!["x"]!, (int)cell["y"]!);

    private static string Text(TileId cell) => $$"""{"x":{{cell.X}},"y":{{cell.Y}}}""";

    private static string Text(IEnumerable<TileId> cells) => $"[{string.Join(',', cells.Select(Text))}]";

    private async System.Threading.Tasks.Task ReadListsAsync()
    {
        foreach (var list in new[]
        {
            "world/get-info", "realm/get-game-rules", "realm/get-statistics", "realm/sync", "user/contacts", "message/get", "battle-result/get",
            "war-peace/get-diplomacy-offers", "daily-quests/get", "internal-store/products",
        })
        {
            await _client.OrderAsync($"/game/{list}");
        }
        Assert.NotEmpty((await _client.ChatAsync("/game/chat/online", 3))["data"]!["users"]!.AsArray());
        Assert.StartsWith("0;0;", await _client.GetFileAsync((string)_client.Login["worldMap"]!["url"]!), StringComparison.Ordinal);
        var rect = """{"leftTopCorner":{"x":1,"y":1},"rightBottomCorner":{"x":3,"y":2}}""";
        Assert.Equal(6, (await _client.OrderAsync("/game/map/get-tile-rect", $$"""{"tiles":[{{rect}}]}"""))["tiles"]!.AsArray().Count);
    }

    /// <summary>A greater palace, and land to build on.</summary>
    private async System.Threading.Tasks.Task GrowAsync()
    {
        await LookAsync();
        for (var level = 1; level < 6; level++) await RaiseAsync("Palace");

        for (var i = 0; i < 9; i++)
        {
            await LookAsync();
            var hero = HeroArmy();
            var next = Cells().Where(cell => IsFrontier(Cell(cell["position"]))).Select(cell => Cell(cell["position"]))
                .MinBy(cell => TileHelpers.GetTileDistance(cell, Cell(hero["position"])));
            await MarchAsync(hero, next);
            var capture = await _client.OrderAsync("/game/capture-tile/create", $$"""{"groupId":{{hero["id"]}}}""");
            if (i == 0)
            {
                await _client.OrderAsync("/game/capture-tile/remove", $$"""{"ids":[{{capture["id"]}}]}""");
                await _client.OrderAsync("/game/capture-tile/create", $$"""{"groupId":{{hero["id"]}}}""");
            }
            await _client.TurnAsync(60);
        }
        await LookAsync();
        Assert.Equal(16, Cells().Count(cell => (int)cell["userId"]! == 1));
    }

    private async System.Threading.Tasks.Task BuildAsync()
    {
        foreach (var type in new[] { "Barracks", "Blacksmith", "Embassy", "Altar", "Garrison" })
        {
            await BuildAsync(type);
            for (var level = 1; level < 5; level++) await RaiseAsync(type);
        }

        // Work that is called off, a building that must go, and one that nobody hurries.
        var building = (await OrderBuildingAsync("Watchtower"))["building"]!;
        await _client.OrderAsync("/game/building/cancel", $$"""{"buildingId":{{building["id"]}}}""");
        await BuildAsync("Watchtower");
        await _client.OrderAsync("/game/building/remove", $$"""{"buildingId":{{Own("Watchtower")["id"]}}}""");
        await OrderBuildingAsync("Storage");
        await _client.TurnAsync(60);
        await LookAsync();
        Assert.Equal(1, (int)Own("Storage")["level"]!);

        await RaiseAsync("Sawmill");
        await _client.OrderAsync("/game/building/set-income-schema", $$"""{"buildingId":{{Own("Sawmill")["id"]}},"schemaIndex":1}""");
        _client.Servers.MakeRich(100);
        var storage = (await _client.OrderAsync("/game/realm/get-statistics"))["storage"]!.AsArray();
        await _client.OrderAsync("/game/user-balance/collect-resources", $$"""{"buildings":{{storage.ToJsonString()}}}""");
        Assert.True((int)(await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!["Wood"]! > 100);
        _client.Servers.MakeRich(500_000);
    }

    private async System.Threading.Tasks.Task UpgradeRealmAsync()
    {
        var palace = Own("Palace")["id"];
        var walls = await _client.OrderAsync("/game/realm/upgrade", $$"""{"buildingId":{{palace}},"type":"Walls"}""");
        var farming = await _client.OrderAsync("/game/realm/upgrade", $$"""{"buildingId":{{palace}},"type":"Farming"}""");
        Assert.Equal("Paused", (string?)farming["status"]);
        await _client.OrderAsync("/game/realm/cancel", $$"""{"taskId":{{farming["id"]}}}""");
        await _client.OrderAsync("/game/realm/boost-upgrade", $$"""{"taskId":{{walls["id"]}}}""");
        await _client.TurnAsync(1);
        Assert.Equal(1, (int)_client.Events("UsersRealmUpdated").Last()["users"]![0]!["upgrades"]!["Walls"]!);
    }

    private async System.Threading.Tasks.Task BuildRoadsAsync()
    {
        var cell = $$"""{"tileId":{{Own("Barracks")["tileId"]}}}""";
        await _client.OrderAsync("/game/road/create", cell);
        await _client.OrderAsync("/game/road/cancel", cell);
        await _client.OrderAsync("/game/road/create", cell);
        await _client.TurnAsync(60);
        var work = await _client.OrderAsync("/game/road/upgrade", cell);
        await _client.OrderAsync("/game/road/boost", $$"""{"taskId":{{work["id"]}}}""");
        await LookAsync();
        Assert.Equal(2, (int)Cells().Single(own => (int)own["id"]! == (int)Own("Barracks")["tileId"]!)["roadLevel"]!);
        await _client.OrderAsync("/game/road/remove", cell);
    }

    private async System.Threading.Tasks.Task TrainAsync()
    {
        var (barracks, smithy) = (Own("Barracks"), Own("Blacksmith")["id"]);
        var first = await TrainAsync("Warrior", 2);
        var second = await TrainAsync("Archer", 1);
        var next = (await _client.OrderAsync("/game/unit/cancel", $$"""{"id":{{first["id"]}}}"""))["nextTask"]!;
        Assert.Equal("InProgress", (string?)next["status"]);
        var third = await TrainAsync("Warrior", 5);
        var boost = await _client.OrderAsync("/game/unit/boost-many", $$"""{"taskIds":[{{second["id"]}},{{third["id"]}}]}""");
        Assert.Equal(5, (int)boost["groups"]![0]!["units"]!["Warrior"]!);
        await TrainAsync("Warrior", 1);
        await _client.TurnAsync(30);

        var arms = $$"""{"buildingId":{{smithy}},"unitType":"Warrior"}""";
        var better = await _client.OrderAsync("/game/user-realm/upgrade-unit", arms);
        await _client.OrderAsync("/game/user-realm/cancel-unit-upgrade", $$"""{"taskId":{{better["id"]}}}""");
        better = await _client.OrderAsync("/game/user-realm/upgrade-unit", arms);
        better = await _client.OrderAsync("/game/user-realm/boost-unit-upgrade", $$"""{"taskId":{{better["id"]}}}""");
        Assert.Equal("Complete", (string?)better["status"]);

        ValueTask<JsonNode> TrainAsync(string type, int count) =>
            _client.OrderAsync("/game/unit/create", $$"""{"buildingId":{{barracks["id"]}},"type":"{{type}}","count":{{count}}}""");
    }

    private async System.Threading.Tasks.Task HireAsync()
    {
        var altar = Own("Altar")["id"];
        var general = (await _client.OrderAsync("/game/hero/list-available"))["heroes"]!.AsArray().Single(hero => (string?)hero!["type"] == "General")!;
        var hire = $$"""{"id":{{general["id"]}},"buildingId":{{altar}}}""";
        var job = await _client.OrderAsync("/game/hero/create", hire);
        await _client.OrderAsync("/game/hero/task-cancel", $$"""{"id":{{job["id"]}}}""");
        job = await _client.OrderAsync("/game/hero/create", hire);
        var hired = await _client.OrderAsync("/game/hero/boost", $$"""{"taskId":{{job["id"]}}}""");

        // He loses against everybody, alone as he is, and comes back healed.
        await LookAsync();
        await AttackAsync(hired["groups"]![0]!, weakest: false);
        general = (await _client.OrderAsync("/game/hero/list-available"))["heroes"]!.AsArray().Single(hero => (string?)hero!["type"] == "General")!;
        Assert.Equal("Wounded", (string?)general["status"]);
        await _client.OrderAsync("/game/hero/respawn", $$"""{"id":{{general["heroId"]}},"buildingId":{{altar}}}""");
        await _client.TurnAsync(600);
    }

    private async System.Threading.Tasks.Task FightAsync()
    {
        await LookAsync();
        var garrison = Own("Garrison");
        var recruits = Groups().Single(group => Cell(group["position"]) == PositionOf(Own("Barracks")) && (int)group["userId"]! == 1);
        await MarchAsync(recruits, PositionOf(garrison));
        var inside = await _client.OrderAsync("/game/unit/set-garrison", $$"""
            {"tileId":{{garrison["tileId"]}},"unitTypes":{},"heroes":[],"garrisonUnitTypes":{"Warrior":3},"garrisonHeroes":[]}
            """);
        Assert.Equal(["Idle", "InGarrison"], inside["groups"]!.AsArray().Select(group => (string?)group!["status"]).Order());

        await LookAsync();
        var army = HeroArmy();
        var beside = Cells().Select(cell => Cell(cell["position"]))
            .First(cell => TileHelpers.IsNeighborTiles(cell, PositionOf(garrison)) && IsFree(cell));
        await MarchAsync(army, beside);
        var merge = $$"""{"groupId":{{recruits["id"]}},"targetGroupId":{{army["id"]}}}""";
        var joining = await _client.OrderAsync("/game/merge/create", merge);
        await _client.OrderAsync("/game/merge/remove", $$"""{"ids":[{{joining["id"]}}]}""");
        await _client.OrderAsync("/game/merge/create", merge);
        await _client.TurnAsync(10);

        await LookAsync();
        var result = await AttackAsync(HeroArmy(), weakest: true);
        Assert.Equal("AttackerWins", (string?)result["status"]);
        var reports = (await _client.OrderAsync("/game/battle-result/get"))["battles"]!.AsArray();
        await _client.OrderAsync("/game/battle-result/remove", $$"""{"battles":[{{reports[0]!["id"]}}]}""");

        await LookAsync(40);
        var chest = _view["bonusChests"]!.AsArray().Select(chest => PositionOf(chest!))
            .OrderBy(cell => TileHelpers.GetTileDistance(cell, Cell(HeroArmy()["position"]))).First();
        await MarchAsync(HeroArmy(), chest);
    }

    /// <summary>Gives everything up and founds another realm.</summary>
    private async System.Threading.Tasks.Task BeginAnewAsync()
    {
        await _client.TurnAsync(900);
        await _client.OrderAsync("/game/world/exit");
        await _client.OrderAsync("/game/user/game-reset");
        await _client.LogInAsync();
        Assert.Equal("WorldInitRealmLocation", (string?)_client.Login["user"]!["state"]);
        await LookAsync();
        var founders = HeroArmy();
        var (site, near) = (Cell(founders["position"]), TileHelpers.GetTileNeighborId(Cell(founders["position"]), 1));
        foreach (var place in new[] { near, site })
            await _client.OrderAsync("/game/realm/move-realm-creator-group", $$"""{"groupId":{{founders["id"]}},"targetPosition":{{Text(place)}}}""");
        var realm = await _client.OrderAsync("/game/realm/create", $$"""{"position":{{Text(site)}}}""");
        Assert.Equal("WorldDefault", (string?)realm["user"]!["state"]);
        Assert.Contains(realm["buildings"]!.AsArray(), building => (string?)building!["type"] == "Palace");
    }

    private async System.Threading.Tasks.Task LookAsync(int distance = 14) => _view = await _client.LookAsync(distance);

    private JsonNode[] Cells() => [.. _view["tiles"]!.AsArray()!];

    private JsonNode[] Groups() => [.. _view["groups"]!.AsArray()!];

    private JsonNode HeroArmy() => Groups().First(group => (int)group["userId"]! == 1
        && _view["heroes"]!.AsArray().Any(hero => (int)hero!["groupId"]! == (int)group["id"]! && (string?)hero["type"] == "Barbarian"));

    private JsonNode Own(string type) => _view["buildings"]!.AsArray().First(building => (string?)building!["type"] == type
        && Cells().Any(cell => (int)cell["id"]! == (int)building["tileId"]! && (int)cell["userId"]! == 1))!;

    private TileId PositionOf(JsonNode thing) => Cell(Cells().Single(cell => (int)cell["id"]! == (int)thing["tileId"]!)["position"]);

    private bool IsFree(TileId position) =>
        !Groups().Any(group => Cell(group["position"]) == position)
        && Cells().Any(cell => Cell(cell["position"]) == position && (string?)cell["type"] != "Water" && (int)cell["ridgeId"]! == 0);

    private bool IsFrontier(TileId position)
    {
        int[] owners =
        [
            .. Cells().Where(cell => TileHelpers.IsNeighborTiles(Cell(cell["position"]), position))
                .Select(cell => (int)cell["userId"]!).Where(owner => owner != 0).Distinct(),
        ];
        return owners is [1] && (int)Cells().Single(cell => Cell(cell["position"]) == position)["userId"]! == 0 && IsFree(position);
    }

    private async ValueTask<JsonNode> OrderBuildingAsync(string type)
    {
        await LookAsync();
        var built = _view["buildings"]!.AsArray().Select(building => (int)building!["tileId"]!).ToHashSet();
        var cell = Cells().First(cell => (int)cell["userId"]! == 1 && !built.Contains((int)cell["id"]!));
        return await _client.OrderAsync("/game/building/create", $$"""{"tileId":{{cell["id"]}},"type":"{{type}}"}""");
    }

    private async System.Threading.Tasks.Task BuildAsync(string type)
    {
        var work = await OrderBuildingAsync(type);
        await _client.OrderAsync("/game/building/boost", $$"""{"taskId":{{work["task"]!["id"]}}}""");
        await LookAsync();
    }

    private async System.Threading.Tasks.Task RaiseAsync(string type)
    {
        var work = await _client.OrderAsync("/game/building/upgrade", $$"""{"buildingId":{{Own(type)["id"]}}}""");
        var done = await _client.OrderAsync("/game/building/boost", $$"""{"taskId":{{work["task"]!["id"]}}}""");
        Assert.Equal((int)work["task"]!["level"]!, (int)done["building"]!["level"]!);
    }

    /// <summary>Goes round whoever gets in the way.</summary>
    private async System.Threading.Tasks.Task MarchAsync(JsonNode group, TileId target)
    {
        for (var attempt = 0; attempt < 5 && Cell(group["position"]) != target; attempt++)
        {
            var way = _client.Servers.FindWay(Cell(group["position"]), target);
            var order = $$"""{"groupId":{{group["id"]}},"route":{{Text(way)}},"attackTargets":[]}""";
            var march = await _client.OrderAsync("/game/route/create", order);
            if (!_client.Orders.Contains("/game/route/remove"))
            {
                await _client.OrderAsync("/game/route/remove", $$"""{"ids":[{{march["id"]}}]}""");
                march = await _client.OrderAsync("/game/route/create", order);
            }
            await _client.TurnAsync((int)march["totalTime"]!);
            await LookAsync();
            group = Groups().Single(moved => (int)moved["id"]! == (int)group["id"]!);
        }
        Assert.Equal(target, Cell(group["position"]));
    }

    /// <summary>Goes to the nearest bandits on the road, fights them, and returns the result.</summary>
    private async ValueTask<JsonNode> AttackAsync(JsonNode group, bool weakest)
    {
        var from = Cell(group["position"]);
        var bandits = Groups().Where(other => (int)other["userId"]! == -1 && (string?)other["status"] == "Idle");
        var foe = weakest
            ? bandits.OrderBy(other => TileHelpers.GetTileDistance(Cell(other["position"]), from)).First()
            : bandits.OrderByDescending(other => (int)other["level"]!).First(other => TileHelpers.GetTileDistance(Cell(other["position"]), from) < 40);
        var target = Cell(foe["position"]);
        while (!TileHelpers.IsNeighborTiles(from, target))
        {
            // They may have strolled on meanwhile.
            await MarchAsync(group, _client.Servers.FindWay(from, target)[^2]);
            await LookAsync(40);
            group = Groups().Single(moved => (int)moved["id"]! == (int)group["id"]!);
            (from, target) = (Cell(group["position"]), Cell(Groups().Single(moved => (int)moved["id"]! == (int)foe["id"]!)["position"]));
        }

        var order = $$"""{"groupId":{{group["id"]}},"targetPosition":{{Text(target)}}}""";
        var battle = await _client.OrderAsync("/game/battle/create", order);
        if (!_client.Orders.Contains("/game/battle/remove"))
        {
            await _client.OrderAsync("/game/battle/remove", $$"""{"ids":[{{battle["id"]}}]}""");
            battle = await _client.OrderAsync("/game/battle/create", order);
        }
        await _client.TurnAsync((int)battle["totalTime"]!);
        return _client.Events("BattlesAddedOrUpdated").Last()["tasks"]![0]!["result"]!;
    }
}
