/*
 * Plays the lessons through a client of a local server, giving orders and turning the clock by
 * hand. A fresh server is started for each test and the first world left, before EnterAsync goes
 * into a lesson. CellAt, Building, Groups and Group search _view, the last answer of LookAsync, so
 * after an order or a turn somebody has to look again before they tell the truth; EnterAsync,
 * MarchAsync and FightAsync do so themselves. Nodes that a test holds stay as they were when read,
 * which is enough for their ids. FinishAsync ends a lesson and checks what the account has gained.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Map;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Gives in each lesson the orders that its story gives, and finds the world as the next step of the story needs it.</summary>
public sealed class LessonTests : IAsyncLifetime
{
    /// <summary>
    /// The ids by which groups and cells name their owners; the one of the bandits is negative.
    /// </summary>
    private const int Player = 1;
    private const int Bandits = -1;
    private const int Neighbor = 2;

    /// <summary>
    /// Filled by InitializeAsync, which xUnit awaits before each test, as a constructor couldn't.
    /// </summary>
    private ServerClient _client = null!;
    /// <summary>
    /// Holds no lists until the first look, so a search before that fails at once instead of
    /// finding nothing.
    /// </summary>
    private JsonNode _view = new JsonObject();

    public async ValueTask InitializeAsync()
    {
        _client = await ServerClient.StartAsync();
        await _client.OrderAsync("/game/world/exit");
    }

    public ValueTask DisposeAsync() => _client.DisposeAsync();

    [Fact]
    public async System.Threading.Tasks.Task The_old_king_is_saved_and_gives_his_thanks_once()
    {
        await EnterAsync("The old king", "Tutorial1");
        var bandits = Group(Bandits, new(12, 10));
        await FightAsync("create-battle", bandits, new(11, 10), "AttackerWins");
        Assert.Null(Building(new(11, 10)));
        // The same army, known by its id, now stands where the house was; its node from before the
        // fight still has the old place.
        Assert.Equal((int)bandits["id"]!, (int)Group(Bandits, new(11, 10))["id"]!);

        // The whole number is read from the view and sent to the garrison, with none named in
        // unitTypes to stay outside.
        var wizards = Group(Player, new(9, 10))["units"]!["Wizard"];
        var garrison = await _client.OrderAsync("/game/unit/set-garrison", $$"""
            {"tileId":{{CellAt(new(9, 10))["id"]}},"unitTypes":{},"heroes":[],"garrisonUnitTypes":{"Wizard":{{wizards}}},"garrisonHeroes":[]}
            """);
        Assert.Single(garrison["groups"]!.AsArray(), group => (string?)group!["status"] == "InGarrison");
        await FightAsync("create-battle", bandits, new(10, 10), "DefenderWins");
        // The beaten bandits must have drawn back from (11, 10), right beside the palace, to at
        // least 3 cells away.
        Assert.DoesNotContain(Groups(Bandits), group => TileHelpers.GetTileDistance(Position(group), new(10, 10)) < 3);

        var riders = await _client.OrderAsync("/game/tutorial/create-units", """{"userId":1,"tileId":{"x":10,"y":10},"units":{"Cavalry":70}}""");
        var camp = new TileId(10, 6);
        // Though they are sent to attack, they wait until the player has seen where.
        await MarchAsync("/game/route/create", riders, _client.Servers.FindWay(new(10, 10), camp), camp);
        // Assigned anew, since the old node would go on telling of all 70 riders; more than 40
        // must be left.
        riders = await FightAsync("create-paused-battle", riders, camp, "AttackerWins");
        Assert.Null(Building(camp));
        Assert.True((int)riders["units"]!["Cavalry"]! > 40);

        await FinishAsync(1);
        // Once more, but nobody is thanked twice for one deed.
        await _client.OrderAsync("/game/tutorial/finish");
        // One reward is 10 crystals; a second payment would make it more.
        Assert.Equal(10, await CountCrystalsAsync());
    }

    [Fact]
    public async System.Threading.Tasks.Task Whoever_looks_round_in_a_lesson_sees_what_the_days_bring_elsewhere()
    {
        await EnterAsync("Bad neighbors", "Tutorial3");
        await _client.TurnAsync(10);
        var realm = _client.Login["user"]!["realmInfo"]!;
        // The 28 days are there to be looked at, but none can be collected: a missing flag counts
        // as false, and the order below is refused.
        Assert.Equal((28, false), (realm["dailyBonusArray"]!.AsArray().Count, (bool?)realm["dailyBonusAvailable"] ?? false));
        await _client.GetRefusalAsync("/game/realm/collect-daily-bonus");
    }

    [Fact]
    public async System.Threading.Tasks.Task An_empty_meadow_becomes_a_realm_that_pays_for_all_it_needs()
    {
        await EnterAsync("Land of your own", "Tutorial2");
        Assert.Equal("WorldInitRealmLocation", (string?)_client.Login["user"]!["state"]);
        // The record names a capital before there is a palace. The site is counted from it, one
        // cell to the right and four up.
        var record = _client.Login["user"]!["realmInfo"]!["capital"]!;
        var site = new TileId((int)record["x"]! + 1, (int)record["y"]! - 4);
        var army = Groups(Player).Single();
        await _client.OrderAsync("/game/realm/move-realm-creator-group", $$"""{"groupId":{{army["id"]}},"targetPosition":{{Text(site)}}}""");
        var realm = await _client.OrderAsync("/game/realm/create", $$"""{"position":{{Text(site)}}}""");
        Assert.Equal("Palace", (string?)Assert.Single(realm["buildings"]!.AsArray())!["type"]);

        await BuildAsync("Farm", -1, 0);
        await BuildAsync("Storage", 1, 0);
        // The prey lies two cells above the site. BuildAsync has just looked, so the army is seen
        // where the founders were sent.
        var (prey, from) = (new TileId(site.X, site.Y - 2), Position(Groups(Player).Single()));
        Assert.Equal(site, from);
        Assert.InRange(await MarchAsync("/game/route/create", army, _client.Servers.FindWay(from, prey)), 10, 60);
        await _client.OrderAsync("/game/capture-tile/create", $$"""{"groupId":{{army["id"]}}}""");
        await _client.TurnAsync(10);
        await LookAsync();
        Assert.Equal(Player, (int)CellAt(prey)["userId"]!);
        // Stands on the cell that was captured just now, (0, -2) from the site, so this can't come
        // any earlier.
        await BuildAsync("Mine", 0, -2);
        await BuildAsync("Market", 0, -1);

        var stock = (await _client.OrderAsync("/game/realm/get-statistics"))["resources"]!;
        // A resource that has run out is missing from the stock, not 0. As no wood is left after
        // the four buildings, what is found below comes from the trade.
        Assert.Null(stock["Wood"]);
        await _client.OrderAsync("/game/market/trade", """{"sellResource":"Quilcoins","sellResourceAmount":50,"purchaseResource":"Wood"}""");
        var figures = await _client.OrderAsync("/game/realm/get-statistics");
        Assert.True((int)figures["resources"]!["Wood"]! > 0);
        Assert.NotEmpty(figures["storage"]!.AsArray());
        await FinishAsync(2, "Engineer");

        // Places are counted from the site, with down as growing y. Five seconds have to be enough
        // for each building, which must then be seen finished at level 1.
        async System.Threading.Tasks.Task BuildAsync(string type, int right, int down)
        {
            var cell = new TileId(site.X + right, site.Y + down);
            await _client.OrderAsync("/game/building/create", $$"""{"tileId":{{CellAt(cell)["id"]}},"type":"{{type}}"}""");
            await _client.TurnAsync(5);
            await LookAsync();
            Assert.Equal($"{type} 1", $"{Building(cell)!["type"]} {Building(cell)!["level"]}");
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task A_loud_neighbor_is_held_up_and_then_beaten()
    {
        await EnterAsync("Bad neighbors", "Tutorial3");
        foreach (var place in new TileId[] { new(10, 10), new(9, 10), new(12, 10) })
        {
            Assert.Equal(5, (int)Building(place)!["level"]!);
            var work = await _client.OrderAsync("/game/building/upgrade", $$"""{"buildingId":{{Building(place)!["id"]}}}""");
            // The boost ends the work at once, so its answer has level 6 already and the clock
            // needs no turn.
            var done = await _client.OrderAsync("/game/building/boost", $$"""{"taskId":{{work["task"]!["id"]}}}""");
            Assert.Equal(6, (int)done["building"]!["level"]!);
        }
        await _client.OrderAsync("/game/building/set-income-schema", $$"""{"buildingId":{{Building(new(9, 10))!["id"]}},"schemaIndex":1}""");
        var walls = await _client.OrderAsync("/game/realm/upgrade", $$"""{"buildingId":{{Building(new(10, 10))!["id"]}},"type":"Walls"}""");
        // The task names the level that is being built, before it is reached.
        Assert.Equal(2, (int)walls["level"]!);
        await _client.OrderAsync("/game/realm/boost-upgrade", $$"""{"taskId":{{walls["id"]}}}""");
        // The answer comes when the realm's new record has been heard.
        Assert.Equal(2, (int)_client.Events("UsersRealmUpdated").Last()["users"]![0]!["upgrades"]!["Walls"]!);

        var enemies = await _client.OrderAsync("/game/tutorial/create-units", """{"userId":2,"tileId":{"x":16,"y":10},"units":{"Warrior":10,"Archer":20}}""");
        // The way has both ends in it. Without its last cell the army stops beside the house, from
        // where it attacks next.
        Assert.InRange(await MarchAsync("/game/tutorial/create-route", enemies, _client.Servers.FindWay(new(16, 10), new(12, 10))[..^1]), 30, 90);
        await FightAsync("create-battle", enemies, new(12, 10), "DefenderWins");
        // Whoever is left of the beaten army must be on his way, not standing about.
        Assert.DoesNotContain(Groups(Neighbor), group => (string?)group["status"] == "Idle");

        var army = Group(Player, new(10, 10));
        var stronghold = new TileId(19, 10);
        var way = _client.Servers.FindWay(new(10, 10), stronghold);
        await MarchAsync("/game/route/create", army, way[..^1]);
        // An order that is open outside lessons as well, unlike those that FightAsync sends, so
        // the turn and the look are done here by hand.
        await _client.OrderAsync("/game/battle/create", $$"""{"groupId":{{army["id"]}},"targetPosition":{{Text(stronghold)}}}""");
        await _client.TurnAsync(30);
        await LookAsync();
        Assert.Null(Building(stronghold));
        await FinishAsync(3, "Alchemist");
    }

    [Fact]
    public async System.Threading.Tasks.Task A_lesson_waits_for_its_player_and_begins_anew_when_it_was_finished()
    {
        var address = await EnterAsync("The old king", "Tutorial1");
        await _client.OrderAsync(
            "/game/tutorial/create-battle", $$"""{"groupId":{{Group(Bandits, new(12, 10))["id"]}},"targetPosition":{{Text(new(11, 10))}}}""");
        await _client.TurnAsync(10);
        await _client.OrderAsync("/game/world/exit");
        await _client.TurnAsync(2 * 3600);
        await _client.EnterAsync(address);
        // On the return the battle may be still going or just over; either is fine, as long as the
        // house has fallen 30 seconds later.
        Assert.InRange(_client.Servers.World.State.Tasks.Battles.Count, 0, 1);
        await _client.TurnAsync(30);
        await LookAsync();
        Assert.Null(Building(new(11, 10)));

        await _client.OrderAsync("/game/tutorial/finish");
        await _client.TurnAsync(30);
        // Only what comes after this count is searched: in the next 150 seconds a finished lesson
        // must send no more news of its users.
        var news = _client.Frames.Length;
        for (var i = 0; i < 5; i++) await _client.TurnAsync(30);
        Assert.DoesNotContain(_client.Frames[news..], frame => (string?)frame["event"] == "UsersAddedOrUpdated");
        await _client.LogInAsync();
        await LookAsync();
        // The house that fell in the first round stands again, so the login has begun the lesson
        // anew.
        Assert.NotNull(Building(new(11, 10)));

        // Whoever begins with the last one still has the second before him.
        await EnterAsync("Bad neighbors", "Tutorial3");
        await FinishAsync(3, "Alchemist");
        var worlds = (await _client.OrderAsync("/main/world/get-worlds"))["worlds"]!.AsArray();
        Assert.Equal("Land of your own", (string?)worlds[0]!["name"]);
        // The first lesson gives 10, as the test of the old king shows, so the other 25 come from
        // the third.
        Assert.Equal(35, await CountCrystalsAsync());
    }

    [Fact]
    public async System.Threading.Tasks.Task What_a_lesson_has_taught_it_teaches_nobody_again_but_its_end_is_rewarded()
    {
        await EnterAsync("The old king", "Tutorial1");
        // So far there was nothing to learn.
        await _client.OrderAsync("/game/user/game-reset");
        var taught = await PlayAsync();
        Assert.True(taught > 0);

        await _client.OrderAsync("/game/user/game-reset");
        // Both are totals, not gains: after the reset the same fight adds nothing to what was
        // learned before.
        Assert.Equal(taught, await PlayAsync());
        await _client.OrderAsync("/game/tutorial/finish");
        // The end gives 30 on top, and the round after it must leave the total there.
        Assert.Equal(taught + 30, Xp);

        // The next round begins by itself.
        Assert.Equal(taught + 30, await PlayAsync());

        // Plays until the first house has fallen and gives the total experience. The restart in
        // between makes sure that what was taught is known from the files, not just from memory.
        async ValueTask<int> PlayAsync()
        {
            await _client.LogInAsync();
            await _client.TurnAsync(10);
            await _client.RestartAsync(secondsLater: 1);
            await LookAsync();
            await FightAsync("create-battle", Group(Bandits, new(12, 10)), new(11, 10), "AttackerWins");
            return Xp;
        }
    }

    [Fact]
    public async System.Threading.Tasks.Task Who_is_in_the_middle_of_a_lesson_when_a_new_version_comes_learns_the_rest()
    {
        await EnterAsync("The old king", "Tutorial1");
        await FightAsync("create-battle", Group(Bandits, new(12, 10)), new(11, 10), "AttackerWins");
        var taught = Xp;
        await _client.TurnAsync(10);
        // Arguments are worked out before the call, so both files are read and changed while the
        // first servers still run.
        await _client.RestartAsync(secondsLater: 1, Age("player.json", "schooling"), Age("oldking.json", "taughtXp", "taughtRating"));
        Assert.Equal(taught, Xp);
        var world = _client.Servers.World;
        lock (world.Gate) world.Fame.Earn(10, 0);
        // What is earned from now on must count in full: 10 more are 10 more.
        Assert.Equal(taught + 10, Xp);

        // What earlier versions didn't write down.
        (string File, string Text) Age(string file, params string[] unknown)
        {
            var text = JsonNode.Parse(File.ReadAllText(Assert.Single(_client.Files(file))))!.AsObject();
            // Remove is true only if the name was there. If a member is renamed, this fails, where
            // otherwise nothing would be taken out and the test would prove nothing.
            foreach (var name in unknown) Assert.True(text.Remove(name));
            text["isRepeated"] = true;
            return (file, text.ToJsonString());
        }
    }

    /// <summary>
    /// The total so far, asked of the server's own record, so it needs no look before.
    /// </summary>
    private int Xp => _client.Servers.World.Player.Level.Xp;

    /// <summary>
    /// A cell as JSON, such as {"x":11,"y":10}, to be set into a larger order without quotes around
    /// it.
    /// </summary>
    private static string Text(TileId cell) => $$"""{"x":{{cell.X}},"y":{{cell.Y}}}""";

    private static TileId Position(JsonNode thing) => new((int)thing["position"]!["x"]!, (int)thing["position"]!["y"]!);

    /// <summary>
    /// Gives the address back, so that a test can leave the lesson and return to the same one.
    /// </summary>
    private async ValueTask<string> EnterAsync(string name, string type)
    {
        var address = await _client.GetWorldAsync(name);
        await _client.EnterAsync(address);
        var world = await _client.OrderAsync("/game/world/get-info");
        Assert.Equal(type, (string?)world["type"]);
        Assert.Null(_client.Login["worldMap"]);
        await LookAsync();
        return address;
    }

    private async System.Threading.Tasks.Task LookAsync() => _view = await _client.LookAsync();

    /// <summary>
    /// Fails when the view doesn't have the cell, so a wrong place can't pass for an empty one.
    /// </summary>
    private JsonNode CellAt(TileId position) => _view["tiles"]!.AsArray().Single(cell => Position(cell!) == position)!;

    /// <summary>
    /// Buildings name their cell by its id, so the position is looked up among the cells first.
    /// Null means that nothing stands there; two buildings on one cell would throw.
    /// </summary>
    private JsonNode? Building(TileId position) =>
        _view["buildings"]!.AsArray().SingleOrDefault(building => (int)building!["tileId"]! == (int)CellAt(position)["id"]!);

    private IEnumerable<JsonNode> Groups(int userId) => _view["groups"]!.AsArray().Where(group => (int)group!["userId"]! == userId)!;

    /// <summary>
    /// Takes the first group if several share the cell, and throws if there is none.
    /// </summary>
    private JsonNode Group(int userId, TileId position) => Groups(userId).First(group => Position(group) == position);

    /// <summary>Sends an army on its way, and tells how long it took.</summary>
    private async ValueTask<int> MarchAsync(string path, JsonNode group, TileId[] way, TileId? foe = null)
    {
        var route = string.Join(',', way.Select(Text));
        var march = await _client.OrderAsync(
            path, $$"""{"groupId":{{group["id"]}},"route":[{{route}}],"attackTargets":[{{(foe is { } cell ? Text(cell) : "")}}]}""");
        // Gives up after 20 turns of ten seconds, so an army that never arrives fails at the check
        // of its place instead of turning the clock for ever.
        for (var i = 0; i < 20 && !_client.Events("RoutesAddedOrUpdated").Any(IsOver); i++) await _client.TurnAsync(10);
        await LookAsync();
        // With a foe the last cell of the way is his, so the army must wait one before it: on a
        // way over A, B and C it ends at B, and without a foe at C.
        Assert.Equal(foe == null ? way[^1] : way[^2], Position(_view["groups"]!.AsArray().Single(other => (int)other!["id"]! == (int)group["id"]!)!));
        // The time that the answer to the order named, since the turns above are too coarse to
        // measure it.
        return (int)march["totalTime"]!;

        // Compared by id, because the news of earlier marches is still among the events.
        bool IsOver(JsonNode news) => news["tasks"]!.AsArray().Any(task => (int)task!["id"]! == (int)march["id"]! && (string?)task["status"] == "Complete");
    }

    /// <summary>Lets an army attack, and gives what is left of it.</summary>
    private async ValueTask<JsonNode> FightAsync(string kind, JsonNode group, TileId target, string result)
    {
        var battle = await _client.OrderAsync($"/game/tutorial/{kind}", $$"""{"groupId":{{group["id"]}},"targetPosition":{{Text(target)}}}""");
        if (kind == "create-paused-battle")
        {
            await _client.TurnAsync(40);
            Assert.Equal("Paused", (string?)battle["status"]);
            // Only the preparation lies behind a paused battle, so the whole time less what is
            // left must be just that.
            Assert.Equal((int)battle["preparationTime"]!, (int)battle["totalTime"]! - (int)battle["timeLeft"]!);
            // Assigned anew, because the turn below needs the time left after the pause, and the
            // status must have changed.
            battle = await _client.OrderAsync("/game/tutorial/resume-paused-battle", $$"""{"taskId":{{battle["id"]}}}""");
            Assert.Equal("InProgress", (string?)battle["status"]);
        }
        await _client.TurnAsync((int)battle["timeLeft"]!);
        await LookAsync();
        // Takes the latest news of battles, so no other battle may report during this turn.
        var end = _client.Events("BattlesAddedOrUpdated").Last();
        Assert.Equal(result, (string?)end["tasks"]![0]!["result"]!["status"]);
        return end["groups"]!.AsArray().First(other => (int)other!["id"]! == (int)group["id"]!)!;
    }

    /// <summary>
    /// The login to the main server comes first, as it shows that the player is in no world any
    /// more and how far he has come; the heroes are then looked for in the bank there.
    /// </summary>
    private async System.Threading.Tasks.Task FinishAsync(int progress, string? hero = null)
    {
        await _client.OrderAsync("/game/tutorial/finish");
        var main = await _client.LogInToMainAsync();
        Assert.Equal("", (string?)main["user"]!["realmInfo"]!["worldUrl"]);
        Assert.Equal(progress, (int)main["user"]!["tutorialProgress"]!);
        if (hero != null) Assert.Contains((await _client.OrderAsync("/main/world/get-bank"))["heroes"]!.AsArray(), other => (string?)other!["type"] == hero);
    }

    /// <summary>
    /// Counts what lies in the bank of the account, which outlasts a lesson, and not the stock of a
    /// realm.
    /// </summary>
    private async ValueTask<int> CountCrystalsAsync() => (int)(await _client.OrderAsync("/main/world/get-bank"))["resources"]!["Quilnite"]!;
}
