/*
 * Checks what the game makes of events that the server pushes. The constructor enters the full
 * sample world and writes three kinds of events into _heard, so tests can tell both that something
 * was announced and that nothing else was. Tests call the server's event handler directly through
 * Pushed, then read the model, _heard or the requests the game sent. Where an order is under way,
 * Answer and Refuse play the server's reply to it, which allows news and replies to arrive in a
 * chosen order.
 */
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

public sealed class ServerEventTests : LogicFixture
{
    /// <summary>
    /// Gets one line for each announcement, in the order in which they come. Comparing the whole
    /// list therefore also catches an event that is raised twice.
    /// </summary>
    private readonly List<string> _heard = [];

    public ServerEventTests()
    {
        EnterLoadedWorld(cellsOnly: false);
        Commands.ServerEvents!.WorldFinishedReceived += (_, e) => _heard.Add($"{e.Player.Id} wins {e.RewardsForPlayer.Xp}");
        Commands.ServerEvents!.DisconnectReceived += (_, e) => _heard.Add(e.Reason);
        // The chest is looked up in the map while the event is being raised, not afterwards. If it
        // had been taken away first, the position would be missing from the line.
        Commands.ServerEvents!.BonusChestCollected += (_, e) => _heard.Add($"{e.Rewards?.Xp} at {World.Map.BonusChests.GetValue(e.BonusChest.Id)?.Position}");
    }

    private IServerEventHandler Pushed => Server.EventHandler!;

    [Fact]
    public void Events_without_records_change_nothing()
    {
        // Walks through the interface by reflection, so a method added to it later is tried as
        // well. ChatMessageReceived is left out, as it brings one line of chat and no records.
        foreach (var method in typeof(IServerEventHandler).GetMethods().Where(m => m.Name != nameof(IServerEventHandler.ChatMessageReceived)))
        {
            // Each parameter gets an empty value of its type: null for lists and records, zero for
            // numbers, and "bye" for text so that it can be recognised later.
            method.Invoke(Pushed, [.. method.GetParameters().Select(p => Nothing(p.ParameterType))]);
        }
        // Just the reason of the disconnect is heard. A finished world without data and a chest
        // list that is null announce nothing.
        Assert.Equal(["bye"], _heard);
        Assert.Equal((6, 7, 1), (World.Map.Buildings.Count, World.UnitManager.Groups.Count, World.TaskManager.Routes.Count));
        // Whoever begins to hear asks whether the world still goes on.
        Assert.Equal("GetWorldInfo()", Server.Asked);
        Assert.Empty(Logged);

        static object? Nothing(Type type) => type == typeof(string) ? "bye" : type.IsValueType ? Activator.CreateInstance(type) : null;
    }

    [Fact]
    public void What_the_server_tells_of_arrives_in_the_model()
    {
        // The army comes with a higher version and a new place, and its route as complete in the
        // same call. Both have to arrive: the army stands at (1,1) and has no task any more.
        UnitGroupData moved = new() { Id = 1, Version = 2, UserId = 1, Position = new(1, 1), Units = new(new UnitTypeCountPair(UnitTypeId.Archer, 3)) };
        Pushed.RoutesAddedOrUpdated([new() { Id = 1, Version = 2, GroupId = 1, Status = TaskStatusId.Complete }], [moved], 100);
        Assert.Equal((new TileId(1, 1), false), (World.UnitManager.Groups[1].Position, World.UnitManager.Groups[1].IsTaskAssigned));

        // Army and hero come in separate lists and are joined by GroupId: hero 4 names group 9, so
        // group 9 must have that hero.
        Pushed.UnmergesAddedOrUpdated([new()], [new() { Id = 9, Position = new(2, 2), UserId = 1 }], [new() { Id = 4, GroupId = 9 }], 100);
        Assert.Equal(4, World.UnitManager.Groups[9].Hero?.Id);

        var redrawn = 0;
        // Counts only changes announced when the cell already has road level 5. A listener that
        // redraws at such a moment sees the new roads and not the old ones.
        World.Map.ObjectChanged += (_, e) => redrawn += e.Object.RoadsLevel == 5 ? 1 : 0;
        TileInfoData cell = new() { Id = SampleWorld.CellId(4, 4), Version = 2, Position = new(4, 4), Type = TileTypeId.Hills, RoadLevel = 5, UserId = 1 };
        Pushed.TileRoadsAddedOrUpdated([new() { Id = cell.Id, Version = 2, Position = cell.Position, Status = TaskStatusId.Complete }], [cell], 100);
        Assert.Equal((5, false, 2), (World.Map[cell.Position].RoadsLevel, World.Map[cell.Position].IsTaskAssigned, redrawn));

        Pushed.TileBuildingsRemoved([1, 77], 100);
        Assert.False(World.Map.Buildings.ContainsKey(1));
    }

    /// <summary>Its own record comes later: with the regular news, or to a player who has hurried the work or given it up.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(100)]
    public void An_upgrade_ends_once_with_the_level_that_it_leads_to(long time)
    {
        var (tasks, told, news) = (World.TaskManager, new List<string>(), SampleWorld.Payload());
        // The upgrade is placed on the cell of the smithy, so that the building at (2,3) has it as
        // its task.
        news.TaskData.UnitUpgrades[1].Position = new(2, 3);
        World.Sync(news, 60);
        tasks.UnitUpgrades.ObjectChanged += (_, e) => told.Add($"{e.Object.UnitType} {e.Object.Status}");
        tasks.RealmUpgrades.ObjectChanged += (_, e) => told.Add($"{e.Object.Type} {e.Object.Status}");
        var (academy, smithy) = (World.Map[new TileId(1, 3)], World.Map[new TileId(2, 3)]);
        // Both orders are sent here but answered only near the end. Meanwhile the levels arrive by
        // another way, so the late replies meet upgrades that are already over.
        Commands.Realm!.CancelUpgrade(academy, tasks.RealmUpgrades[1]);
        Commands.Boost!.BoostTask(smithy, tasks.UnitUpgrades[1]);
        // Levels of 9 would be enough for both upgrades, but they are another user's. The player's
        // own levels in the next line are still below what the upgrades lead to, so neither call
        // may end anything.
        Tell(SampleWorld.Enemy, armor: 9, farming: 9);
        Tell(SampleWorld.Player, armor: 1, farming: 0);
        Assert.Empty(told);

        Tell(SampleWorld.Player, armor: 2, farming: 1);
        // The same news once more, which still lists both upgrades. With time 60 it is as old as
        // the first sync, with 100 it is newer; in both cases it must not bring them back or
        // announce them again.
        World.Sync(news, time);
        Refuse("CancelRealmUpgrade");
        // The refused cancel and the accepted boost both come too late to matter: each upgrade
        // stays told once, and both buildings are free.
        Answer("BoostUnitUpgrade", new UnitUpgradeData { Id = 1, BuildingId = 3, Type = UnitTypeId.Archer, Level = 2, Status = TaskStatusId.Complete }, time + 1);
        Assert.Equal(["Archer Complete", "Farming Complete"], told);
        Assert.Equal((null, null), (academy.Building!.Task, smithy.Building!.Task));

        // The next one can begin at once, and another reason for the same news leaves it alone.
        _ = Server.Asked;
        // This upgrade leads to level 3. The level 2 told again below is what the last one
        // reached, so task 2 has to stay.
        Commands.Units!.UpgradeUnit(smithy, UnitTypeId.Archer);
        Answer("UpgradeUnit", new UnitUpgradeData { Id = 2, BuildingId = 3, Type = UnitTypeId.Archer, Level = 3, Status = TaskStatusId.InProgress }, time + 2);
        Tell(SampleWorld.Player, armor: 2, farming: 1);
        Assert.Equal(2, smithy.Building.Task?.Id);

        void Tell(int user, int armor, int farming)
        {
            // The arrays are indexed by the number of the type and end right after the one wanted,
            // so [^1] is its entry. The other entries stay 0.
            var (levels, upgrades) = (new int[(int)UnitTypeId.Archer + 1], new int[(int)RealmUpgradeId.Farming + 1]);
            (levels[^1], upgrades[^1]) = (armor, farming);
            Pushed.UsersRealmUpdated([new() { UserId = user, UnitLevels = levels, Upgrades = upgrades }], time);
        }
    }

    [Fact]
    public void The_players_new_level_ends_nobody_elses_upgrade()
    {
        var news = SampleWorld.Payload();
        // The cell of the smithy goes to the enemy, and with it the upgrade that runs there. The
        // player's level for the same unit must then leave it in progress.
        news.TileData.Tiles[SampleWorld.CellId(2, 3)].UserId = SampleWorld.Enemy;
        World.Sync(news, 60);
        Pushed.UsersRealmUpdated([new() { UserId = SampleWorld.Player, UnitLevels = [1, 1, 2] }], 60);
        Assert.Equal(TaskStatusId.InProgress, World.TaskManager.UnitUpgrades[1].Status);
    }

    [Fact]
    public void A_finished_world_is_told_once_and_only_with_a_reward()
    {
        Pushed.WorldFinished(new() { Player = new() { Id = 1, Version = 2, Relation = UserRelationTypeId.Player, Name = "Ann" } }, 100);
        // Without a reward the player's data is still taken over, but nothing is asked of the
        // server and nothing is announced: the single line expected below comes from the second
        // call.
        Assert.Equal(("Ann", ""), (World.Player.Name, Server.Asked));
        Pushed.WorldFinished(new() { Rewards = new() { Xp = 9 } }, 100);
        Assert.Equal(["1 wins 9"], _heard);

        // Once the world is finished, statistics that still arrive are ignored. Empty ones would
        // otherwise take the place of the stock.
        World.World.IsFinished = true;
        var stock = World.RealmStats.Resources;
        Pushed.RealmStatisticsUpdated(new RealmStatisticsData(), 100);
        Assert.Equal(stock, World.RealmStats.Resources);
    }

    [Fact]
    public void A_collected_chest_is_still_there_while_its_reward_is_shown()
    {
        // Chest 66 is not on the map and gives no line. Chest 1 is announced while it can still be
        // found at (1,8), and is removed only after that.
        Pushed.BonusChestsCollected([new() { Id = 66 }, new() { Id = 1, Reward = new() { Xp = 5 } }], 100);
        Assert.Equal(["5 at (1,8)"], _heard);
        Assert.Empty(World.Map.BonusChests);
    }

    [Fact]
    public void No_message_of_the_system_hides_another()
    {
        // Messages of the system come without an id, so all would share 0 and replace each other.
        // They get -1, -2 and so on instead, and the count goes on in the next call: "d" becomes
        // -3. Message 5 keeps its own id.
        Pushed.MessagesAddedOrUpdated([new() { Text = "a" }, new() { Id = 5, SenderUserId = 2, Text = "b" }, new() { Text = "c" }], 100);
        Pushed.MessagesAddedOrUpdated([new() { Text = "d" }], 100);
        Assert.Equal([(-1, "a"), (5, "b"), (-2, "c"), (-3, "d")], World.NotificationManager.Messages.Select(m => (m.Id, m.Text)));
    }

    [Theory]
    [InlineData(OfferStatusId.Accepted, 1, 2, UserRelationTypeId.Ally)]
    [InlineData(OfferStatusId.Accepted, 2, 1, UserRelationTypeId.Ally)]
    [InlineData(OfferStatusId.Rejected, 1, 2, UserRelationTypeId.Enemy)]
    [InlineData(OfferStatusId.Pending, 2, 1, UserRelationTypeId.Enemy)]
    public void An_accepted_offer_changes_how_two_stand_to_each_other(OfferStatusId status, int sender, int recipient, UserRelationTypeId relation)
    {
        // The start is an enemy, so both outcomes can be told apart. An accepted offer changes the
        // other side of it, whether user 2 sent or received it; a rejected or pending one is only
        // stored.
        Pushed.UsersAddedOrUpdated([new() { Id = 2, Relation = UserRelationTypeId.Enemy }], 100);
        Pushed.DiplomacyOffersAddedOrUpdated(
            [new() { Id = 8, SenderUserId = sender, RecipientUserId = recipient, Status = status, Type = UserRelationTypeId.Ally }], 101);
        Assert.Equal(relation, World.Users[2].Relation);
        Assert.Single(World.NotificationManager.DiplomacyOffers);
    }

    [Fact]
    public void A_chat_line_has_the_time_at_which_the_server_sent_it()
    {
        Pushed.ChatMessageReceived(2, 0, 5, "hello", 1_700_000_000_000);
        var line = Assert.Single(World.Chat);
        // 1,700,000,000,000 milliseconds after the start of 1970 is 22:13:20 UTC on 14 November
        // 2023. The line shows that moment in local time, not the time at which the test runs.
        var time = new DateTime(2023, 11, 14, 22, 13, 20, DateTimeKind.Utc).ToLocalTime();
        Assert.Equal((1_700_000_000_000, time, "hello"), (line.CreateTimestamp, line.ReceiveTime, line.Text));
    }
}
