/*
 * Checks raids from the first warning to the plunder, and how neighbors grow, fall and are
 * replaced. Tests set up the world directly, by placing armies, setting levels and starting raids
 * or battles, then let time pass and read reports, letters, targets and shields. Some use the
 * world behind a running server, through _client, and hold its Gate while they change it; others
 * make a PlayedWorld with seed 1 and move its clock themselves. The player is user 1, the ally 2
 * and the enemy 3.
 */
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>What enemies do, and what is left when they have done it.</summary>
public sealed class RaidTests : IAsyncLifetime
{
    private const int Player = 1;
    private const int Ally = 2;
    private const int Enemy = 3;
    /// <summary>
    /// Seconds from the beginning of the world until the first raiders set out, which is 48
    /// minutes. The tests of warnings count back from it.
    /// </summary>
    private const int FirstRaid = 2880;

    /// <summary>
    /// Filled by InitializeAsync, which xUnit awaits before each test on a new instance, so no test
    /// sees the world of another.
    /// </summary>
    private ServerClient _client = null!;

    public async ValueTask InitializeAsync() => _client = await ServerClient.StartAsync();

    public ValueTask DisposeAsync() => _client.DisposeAsync();

    /// <summary>
    /// Two battles are wanted: one against the archers on the way, one at the house. Only the
    /// second may cost a level, bring the shield and end the raid.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task Raiders_fight_whoever_bars_their_way_and_go_on_to_plunder_once()
    {
        var world = _client.Servers.World;
        // The server works on the same world, so changes are made under its Gate. The lock must
        // end before TurnAsync, because await isn't allowed inside it.
        lock (world.Gate)
        {
            // With level 2 a house can lose one level and still stand, which is the 1 at the end
            // of the letter checked below.
            foreach (var house in world.Buildings.Of(Player)) house.Level = 2;
            world.Player.RealmInfo!.Buffs = [];
            world.Raids.Start(world.Users.Find(Enemy)!);
            var raiders = world.State.RaidOrders.Keys.Single();
            var way = world.State.Tasks.Routes.Values.Single(march => march.GroupId == raiders).Route!;
            // The units are replaced after the start, so the outcome doesn't hang on how many
            // raiders the world chose to send.
            world.State.Armies.Groups[raiders].Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 40));
            // The archers stand in the middle of the route that was really planned: of nine steps
            // it is the one with index 4. Elsewhere the raiders might pass them by.
            world.Armies.Add(Player, way[way.Length / 2].Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Archer, 5)));
        }

        // Ends as soon as both reports are there, and after 60 turns of 30 seconds at the latest.
        for (var i = 0; i < 60 && Battles().Length < 2; i++) await _client.TurnAsync(30);
        Assert.Equal(["AttackerWins", "AttackerWins"], Battles());
        // After its report comes what that doesn't name.
        var letter = _client.Frames.Last(IsTold)["data"]!["messages"]?[0]!;
        Assert.Equal("house_lost_level", (string?)letter?["text"]);
        Assert.Matches("^Gorrund the Loud game\\.[a-z]+ 1$", string.Join(' ', letter!["textArgs"]!.AsArray()));
        Assert.True(world.Users.IsShielded(Player));
        Assert.Empty(world.State.RaidOrders);
        // Four more hours show that no third battle follows.
        await _client.TurnAsync(4 * 3600);
        Assert.Equal(2, Battles().Length);

        // Both kinds of news are let through so that Last proves the order. Were the report the
        // later one, it would have no messages, the letter would be null and the check of its text
        // would fail.
        static bool IsTold(JsonNode frame) => (string?)frame["event"] is "BattleResultsAddedOrUpdated" or "MessagesAddedOrUpdated";

        // Reads the reports anew at each call and keeps those in which the enemy attacks, oldest
        // first.
        string[] Battles() =>
        [
            .. _client.Events("BattleResultsAddedOrUpdated").Select(news => news["battles"]![0]!)
                .Where(report => (int)report["attackerUserId"]! == Enemy).Select(report => (string)report["result"]!["status"]!),
        ];
    }

    /// <summary>
    /// A battle's outcome is settled some time before its report is sent. The realm has to fall in
    /// between, and the victory already settled must then be turned round.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task Raiders_whose_realm_falls_while_they_win_plunder_nothing()
    {
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            world.Player.RealmInfo!.Buffs = [];
            var farm = world.Buildings.GetPosition(world.Buildings.Of(Player).Single(building => building.Type == TileBuildingId.Farm).Id);
            // The raiders are put on a free cell beside the farm, so the battle can start at once
            // without a march.
            var place = world.Land.Neighbors(farm).First(world.Wilds.IsFree).Position;
            world.Battles.Start(world.Armies.Add(Enemy, place, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 40))), farm);
        }
        await _client.TurnAsync(7);
        // After seven seconds the outcome must already be there and in the raiders' favor. Without
        // this check the test could pass because they would have lost anyway.
        lock (world.Gate)
        {
            Assert.True(world.State.Outcomes.Values.Single().AttackerWins);
            world.Neighbors.Fall(Enemy, Player);
        }
        await _client.TurnAsync(30);
        Assert.Equal("DefenderWins", (string?)_client.Events("BattleResultsAddedOrUpdated").Single()["battles"]![0]!["result"]!["status"]);
        // The outcome must be gone too, or it would stay behind in the state after its battle has
        // ended.
        Assert.Empty(world.State.Outcomes);
    }

    /// <summary>They were announced. Who beats three recruits on the way has robbed nobody yet, and meets those who wait in the house.</summary>
    [Theory]
    [InlineData(0, BattleResultStatusId.AttackerWins)]
    [InlineData(60, BattleResultStatusId.DefenderWins)]
    public void Raiders_fight_their_way_through_idle_soldiers_to_the_house_and_its_guards(int guards, BattleResultStatusId end)
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        world.Player.RealmInfo!.Buffs = [];
        var enemy = world.Users.Find(Enemy)!;
        // Works out the expected target on its own: the house nearest to the enemy's capital,
        // leaving out the palace.
        var house = world.Buildings.Of(Player).Where(building => building.Type != TileBuildingId.Palace)
            .Select(building => world.Buildings.GetPosition(building.Id)).MinBy(place => TileHelpers.GetTileDistance(place, enemy.RealmInfo!.Capital));
        // Three warriors on every passable free cell round the house leave no way in without a
        // fight. The list is fixed by ToArray before the loop, since each new army changes which
        // cells are free.
        foreach (var cell in world.Land.Neighbors(house).Where(cell => world.Wilds.IsPassableAndFree(cell.Position)).ToArray())
        {
            cell.UserId = Player;
            world.Armies.Add(Player, cell.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 3)));
        }
        if (guards > 0) world.Armies.Add(Player, house, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, guards)));

        Assert.True(world.Raids.Start(enemy));
        // Stops at the first report, so that the state can be looked at between the two fights. If
        // none comes within half an hour, Single below fails.
        for (var second = 0; second < 1800 && world.State.Reports.Count == 0; second++) played.Play(1);
        var first = world.State.Reports.Single();
        // The fight was on the player's own land and the raiders won it, yet it brings them no
        // resources and him no shield, because no house was robbed.
        Assert.Equal((BattleResultStatusId.AttackerWins, Player), (first.Result!.Status, world.Land[first.Position].UserId));
        Assert.True(first.Result.Rewards!.Resources.IsEmpty);
        Assert.False(world.Users.IsShielded(Player));

        played.Play(300);
        // The second report must be from the house itself. With 0 guards the raiders win there and
        // the shield follows; with 60 they lose, and none is given. In both cases the raid order
        // is gone.
        var last = world.State.Reports[^1];
        Assert.Equal((2, house, end), (world.State.Reports.Count, last.Position, last.Result!.Status));
        Assert.Equal(guards == 0, world.Users.IsShielded(Player));
        Assert.Empty(world.State.RaidOrders);
    }

    /// <summary>They stay in the house for a moment, and cross his land on their way home.</summary>
    [Fact]
    public void Whoever_beats_raiders_in_his_own_house_does_not_plunder_himself()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        var house = world.Buildings.Of(Player).First(building => building.Type != TileBuildingId.Palace);
        // Level 2 leaves a level to lose, so a plunder by mistake would show as 1.
        house.Level = 2;
        var place = world.Buildings.GetPosition(house.Id);
        // The player's soldiers need a cell of his own next to the house on which no army stands
        // yet.
        var next = world.Land.Neighbors(place).First(cell => cell.UserId == Player && !world.Armies.At(cell.Position).Any()).Position;
        world.Armies.Add(Enemy, place, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 2)));
        var stock = world.State.Stock;
        // Here the player is the attacker, as the enemy already stands in the house. AttackerWins
        // below therefore means that he has won his house back.
        var battle = world.Battles.Start(world.Armies.Add(Player, next, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 60))), place);
        played.Play(30);
        Assert.Equal((BattleResultStatusId.AttackerWins, 2), (battle.Result!.Status, house.Level));
        // The stock has to grow in these thirty seconds, where a plunder would take from it.
        Assert.True(world.State.Stock.IsGreater(stock));
    }

    /// <summary>
    /// Calls Plunder directly, without any march or battle, and moves the world's time by hand
    /// between the raids.
    /// </summary>
    [Fact]
    public void Raiders_tear_down_a_level_once_in_some_days_but_not_while_builders_are_there()
    {
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            var farm = world.Buildings.Of(Player).Single(building => building.Type == TileBuildingId.Farm);
            farm.Level = 5;
            // The nine raids come at hours 0, 8 and so on up to 64, and only the first costs a
            // level: 5 becomes 4. The loop ends at hour 72, where the next raid takes another one.
            // The pause is thus longer than 64 hours and not longer than 72.
            for (var raid = 0; raid < 9; raid++)
            {
                world.Raids.Plunder(new UnitBattleData(), farm);
                world.State.Now += 8 * 3600;
            }
            Assert.Equal(4, farm.Level);
            world.Raids.Plunder(new UnitBattleData(), farm);
            Assert.Equal(3, farm.Level);
            // Takes away the pause left by the last loss, so that only the builders can be what
            // keeps the level at 3.
            world.State.NextRuin = 0;
            world.Construction.Begin(farm);
            world.Raids.Plunder(new UnitBattleData(), farm);
            Assert.Equal(3, farm.Level);
        }
    }

    /// <summary>Boards are made from level 2 on.</summary>
    [Fact]
    public void A_house_that_loses_a_level_makes_what_it_still_can()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        // The sawmill is put on free forest near the capital, and the cell is given to the player
        // before he builds there.
        var cell = world.Land.Around(world.Player.RealmInfo!.Capital, 5).First(cell => cell.Type == TileTypeId.Forest && world.Wilds.IsFree(cell));
        cell.UserId = Player;
        var sawmill = world.Buildings.Add(cell, TileBuildingId.Sawmill, level: 2);
        // Schema 1 must be chosen while the level is still 2. The plunder then leaves level 1, and
        // the choice has to fall back to schema 0, or the house would go on with something it
        // can't make.
        world.Production.Choose(sawmill.Id, schema: 1);
        world.Raids.Plunder(new UnitBattleData(), sawmill);
        played.Play(10);
        Assert.Equal((1, 0), (sawmill.Level, sawmill.IncomeSchemaIndex));
        Assert.True(world.Production.GetHarvest(sawmill)[ResourceTypeId.Wood] > 0);
    }

    /// <summary>
    /// Goes through a whole first raid on the server's own schedule: the ally's letter, soldiers
    /// placed in the time that is left, and one lost attack.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task Who_hears_of_raiders_in_time_beats_them_once()
    {
        const int Notice = 300;
        var world = _client.Servers.World;
        // Stops at second 2585, five seconds after the warning is due and 295 before the raiders
        // set out. That is why there is a letter already but no raid order.
        await _client.TurnAsync(FirstRaid - Notice + 5);
        Assert.Contains(_client.Events("MessagesAddedOrUpdated").Select(news => news["messages"]![0]!), letter =>
            (int)letter["senderUserId"]! == Ally && ((string)letter["text"]!).Contains("Gorrund the Loud", StringComparison.Ordinal));
        Assert.Empty(world.State.RaidOrders);
        lock (world.Gate)
        {
            // Every house but the palace gets the same strong guard, so the test needn't know
            // which one the raiders choose.
            foreach (var house in world.Buildings.Of(Player).Where(house => house.Type != TileBuildingId.Palace))
                world.Armies.Add(Player, world.Buildings.GetPosition(house.Id), new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 60)));
        }

        // Runs on to second 3785, about 15 minutes after the raiders set out. Single below then
        // also shows that they attacked only once.
        await _client.TurnAsync(Notice + 900);
        Assert.Equal("DefenderWins", (string?)_client.Events("BattleResultsAddedOrUpdated").Single()["battles"]![0]!["result"]!["status"]);
        Assert.Empty(world.State.RaidOrders);
        Assert.False(world.Users.IsShielded(Player));
    }

    /// <summary>Allies say that soldiers are needed in the nearest house, and there may be several.</summary>
    [Fact]
    public void Of_houses_equally_near_raiders_choose_the_one_where_most_soldiers_wait()
    {
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            world.Player.RealmInfo!.Buffs = [];
            world.Buildings.Of(Player).Single(house => house.Type == TileBuildingId.Palace).Level = 4;
            var enemy = world.Users.Find(Enemy)!;
            // Free cells near the capital are grouped by their distance to the enemy's capital,
            // and the nearest group with more than one cell is taken. Distance alone can't decide
            // between its cells.
            TileInfoData[] nearest =
            [
                .. world.Land.Around(world.Player.RealmInfo.Capital, 3).Where(world.Wilds.IsFree)
                    .GroupBy(cell => TileHelpers.GetTileDistance(cell.Position, enemy.RealmInfo!.Capital))
                    .OrderBy(cells => cells.Key).First(cells => cells.Count() > 1),
            ];
            // Each of these cells gets the same farm and the same two warriors, so that only what
            // is added later can make a difference.
            foreach (var cell in nearest)
            {
                cell.UserId = Player;
                world.Buildings.Add(cell, TileBuildingId.Farm, level: 1);
                world.Armies.Add(Player, cell.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 2)));
            }
            // Others who have just robbed a house still stand there.
            world.Armies.Add(Enemy, nearest[0].Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 50)));
            // The nine additional warriors stand in each house in turn, and the target must follow
            // them. They are removed again, so every round starts from equal houses, and a choice
            // by mere order would fail in some round.
            foreach (var cell in nearest)
            {
                var guards = world.Armies.Add(Player, cell.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 9)));
                Assert.Equal(cell.Position, FindTarget());
                world.Armies.Remove(guards);
            }
            // Whoever has a great army doesn't mean these few by it.
            world.Armies.Add(Player, world.Player.RealmInfo.Capital, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 80)));
            // The same nine that drew the raiders before no longer do so beside an army of 80, and
            // the choice falls back to the first house.
            world.Armies.Add(Player, nearest[^1].Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 9)));
            Assert.Equal(nearest[0].Position, FindTarget());
            // Good soldiers needn't be many.
            world.Armies.Add(Player, nearest[^1].Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Cavalry, 9)));
            Assert.Equal(nearest[^1].Position, FindTarget());

            // Starts a real raid only to read its target, then takes its army off the map. The
            // order has to vanish with the army, because the next call expects a single one again.
            TileId FindTarget()
            {
                Assert.True(world.Raids.Start(enemy));
                var raid = world.State.RaidOrders.Values.Single();
                world.Armies.Remove(world.State.Armies.Groups[raid.GroupId]);
                return raid.Target;
            }
        }
    }

    /// <summary>
    /// The nearest house can't be reached by land, and this must not keep the raid at home: Start
    /// still succeeds and picks the second nearest.
    /// </summary>
    [Fact]
    public void Raiders_go_to_the_next_house_when_water_lies_round_the_nearest_one()
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        var world = played.World;
        world.Player.RealmInfo!.Buffs = [];
        var enemy = world.Users.Find(Enemy)!;
        // Sorted by distance to the enemy's capital, so index 0 is the house they would choose and
        // index 1 the one after it.
        TileId[] houses =
        [
            .. world.Buildings.Of(Player).Where(house => house.Type != TileBuildingId.Palace).Select(house => world.Buildings.GetPosition(house.Id))
                .OrderBy(place => TileHelpers.GetTileDistance(place, enemy.RealmInfo!.Capital)),
        ];
        // Only cells without a building become water, so no house is left standing in it.
        foreach (var cell in world.Land.Neighbors(houses[0]).Where(cell => world.Buildings.At(cell) == null)) cell.Type = TileTypeId.Water;
        Assert.True(world.Raids.Start(enemy));
        Assert.Equal(houses[1], world.State.RaidOrders.Values.Single().Target);
    }

    /// <summary>They are heard five minutes before they set out, even while nobody plays.</summary>
    [Theory]
    [InlineData(299, 1)]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void Whoever_comes_before_raiders_set_out_finds_one_letter(int before, int letters)
    {
        var played = new PlayedWorld("brindlemor", seed: 1);
        // Passes the time in one jump. With 299 the player is back at second 2581, just after the
        // warning was due; with 0 he comes at 2880, when it is too late for one.
        played.Leave(FirstRaid - before);
        AssertLetters();
        // The second check shows that setting out brings no further letter. With 0 this is a jump
        // of no length, and the count stays at 0.
        played.Leave(before);
        AssertLetters();
        Assert.Single(played.World.State.RaidOrders);

        void AssertLetters() =>
            Assert.Equal(letters, played.World.State.Messages.Count(letter => letter.Text.Contains("Gorrund the Loud", StringComparison.Ordinal)));
    }

    /// <summary>After two days in this world they want the palace, if there is a way between the houses, even where an army stands in it.</summary>
    [Theory]
    [InlineData(40, 0, false)]
    [InlineData(40, 0, false, UserRelationTypeId.Neutral)]
    [InlineData(48, 0, true)]
    [InlineData(48, 5, true, UserRelationTypeId.Neutral)]
    [InlineData(48, 6, false)]
    public void Somebody_tells_what_raiders_are_after(int hours, int housesAround, bool isSiege, UserRelationTypeId relation = UserRelationTypeId.Ally)
    {
        var played = new PlayedWorld("saltmarch", seed: 1);
        var world = played.World;
        // Moving the start back makes the world older without playing the hours. At 40 hours the
        // raiders still want a house, at 48 the palace.
        world.State.StartTime -= hours * 3600;
        world.Player.RealmInfo!.Buffs = [];
        // Whom the player has made his enemy doesn't warn him.
        var (enemy, witness) = (world.Users.Find(Enemy)!, world.State.Users[^1]);
        (enemy.Relation, witness.Relation) = (UserRelationTypeId.Enemy, relation);
        if (housesAround > 0)
        {
            // Places are numbered before the cells with buildings are left out, so housesAround
            // counts those cells too. With 5, places 0 to 4 hold houses and the next one holds an
            // army, which doesn't close the way. With 6 no gap is left, and the raiders turn to a
            // house instead.
            foreach (var (place, cell) in world.Land.Neighbors(world.Player.RealmInfo.Capital).ToArray().Index().Where(pair => world.Buildings.At(pair.Item) == null))
            {
                if (place < housesAround) world.Buildings.Add(cell, TileBuildingId.Farm, level: 1);
                else world.Armies.Add(Player, cell.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 5)));
            }
        }
        // Waits for the world to send the raiders by itself, minute by minute for two hours at
        // most, and stops once their order exists.
        for (var minute = 0; minute < 120 && world.State.RaidOrders.Count == 0; minute++) played.Play(60);

        var letter = world.State.Messages.Last(letter => letter.SenderUserId == witness.Id);
        var isAttacked = world.State.RaidOrders.Values.Single().Target == world.Player.RealmInfo.Capital;
        // Compares letter and target together, since the witness must not announce a siege when a
        // house is attacked, or the other way round.
        Assert.Equal((isSiege ? "siege_seen" : "raiders_seen", isSiege), (letter.Text, isAttacked));
    }

    /// <summary>
    /// Recruits can't merge with an army that is on the march, so for a while there are two groups.
    /// They become one when the march is called off.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task Recruits_join_the_army_before_them_once_both_have_nothing_to_do()
    {
        var world = _client.Servers.World;
        UnitGroupData army;
        lock (world.Gate)
        {
            army = world.Armies.Of(Player).Single();
            var next = world.Land.Neighbors(army.Position).First(world.Wilds.IsFree);
            // The march must start before the recruits come. An idle army would take them in at
            // once, and there would be nothing to test.
            world.Marches.Start(army, [army.Position, next.Position], []);
            world.Armies.Reinforce(army.Position, new UnitArray(new UnitTypeCountPair(UnitTypeId.Cavalry, 7)));
            Assert.Equal(2, world.Armies.Of(Player).Count());
        }
        await _client.OrderAsync("/game/route/remove", $$"""{"ids":[{{world.State.Tasks.Routes.Keys.Single()}}]}""");
        await _client.TurnAsync(1);
        // The old army has to be the one that remains, as the same object, and the seven riders
        // are now counted in it.
        Assert.Equal((army, 7), (world.Armies.Of(Player).Single(), army.Units[UnitTypeId.Cavalry]));
    }

    /// <summary>
    /// Finish is called twice. At an unchanged level, as after a rebuilding, it brings no soldiers;
    /// once the level has risen it brings three.
    /// </summary>
    [Fact]
    public void A_house_that_stands_again_brings_its_ruler_no_recruits()
    {
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            var house = world.Buildings.Of(Enemy).First(building => building.Type == TileBuildingId.Farm);
            var soldiers = CountSoldiers();
            world.Growth.Finish(house);
            Assert.Equal(soldiers, CountSoldiers());
            // The level is raised by hand before Finish, because Finish is told only the house and
            // must find the new level there.
            house.Level++;
            world.Growth.Finish(house);
            Assert.Equal(soldiers + 3, CountSoldiers());
        }

        int CountSoldiers() => world.Armies.Of(Enemy).Sum(army => army.Units.Count);
    }

    /// <summary>
    /// With the palace at its highest level there is nothing to upgrade, and no other house stands.
    /// One round of work must then add a new house, which makes two buildings with the palace.
    /// </summary>
    [Fact]
    public void Who_has_nothing_left_but_a_palace_that_is_done_builds_houses_again()
    {
        var world = _client.Servers.World;
        lock (world.Gate)
        {
            // ToArray is needed because Remove changes the buildings while the loop runs through
            // them.
            foreach (var house in world.Buildings.Of(Enemy).ToArray())
            {
                if (house.Type == TileBuildingId.Palace) house.Level = TileInfo.MaxLevel;
                else world.Buildings.Remove(house);
            }
            world.Growth.Work(world.Neighbors.Find(Enemy)!, world.Users.Find(Enemy)!);
            Assert.Equal(2, world.Buildings.Of(Enemy).Count());
        }
    }

    /// <summary>
    /// Follows the fallen enemy out of the world: his talk is deleted, his removal is announced
    /// once, and half an hour later exactly one other enemy is there.
    /// </summary>
    [Fact]
    public async System.Threading.Tasks.Task When_the_only_enemy_has_fallen_another_one_comes()
    {
        var world = _client.Servers.World;
        // The player writes to the enemy and the enemy answers below, so there is talk in both
        // directions to be deleted.
        await _client.ChatAsync("/game/chat/send", 1, $$"""{"userId":{{Enemy}},"text":"Farewell"}""");
        lock (world.Gate)
        {
            world.Chat.Say(Enemy, "We will see");
            world.Neighbors.Fall(Enemy, Player);
        }
        await _client.TurnAsync(1800);
        Assert.DoesNotContain(world.State.Talk, line => line.SenderId == Enemy || line.RecipientId == Enemy);
        Assert.Equal(Enemy, (int)_client.Events("UsersRemoved").Single()["users"]![0]!);
        var enemy = world.State.Users.Single(user => user.Relation == UserRelationTypeId.Enemy);
        // The new enemy doesn't begin from nothing but comes with a palace of level 5.
        Assert.Equal(("Tilda Ironpan", 5), (enemy.Name, world.Buildings.GetLevel(enemy.Id, TileBuildingId.Palace)));
    }
}
