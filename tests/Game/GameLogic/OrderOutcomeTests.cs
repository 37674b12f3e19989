/*
 * Plays orders against a server whose answers, refusals, lost replies and events come in a chosen
 * order, and checks the world that remains. Each test starts in the loaded world of LogicFixture,
 * puts a building or an army there through server events, and gives orders that show at once. It
 * then settles the requests by name and compares the world, the requests sent and the messages
 * told. Stamps and versions decide what is newer: the set-up uses 60, answers come at 100 unless
 * told otherwise, and later news at 101.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.GameCommon.Rules;
using Brindlemor.Tests.GameCommon.World;
using Xunit;
using static Brindlemor.Game.ServerApi.ServerApiData;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>What answers, refusals and events leave behind when they come in an unlucky order.</summary>
public sealed class OrderOutcomeTests : LogicFixture
{
    private const int Other = 2;

    /// <summary>
    /// The cell of building 20, the same one that FarmRecord names by its id.
    /// </summary>
    private static readonly TileId Home = new(2, 3);

    public OrderOutcomeTests() => EnterLoadedWorld();

    [Fact]
    public void Each_tap_in_the_barracks_is_a_training_of_its_own()
    {
        var cell = AddBuilding(TileBuildingId.Barracks);
        for (var i = 0; i < 3; i++) Commands.Units!.CreateUnit(cell, UnitTypeId.Warrior, 1);
        Assert.Equal("CreateUnits(20 Warrior 1), CreateUnits(20 Warrior 1), CreateUnits(20 Warrior 1)", Server.Asked);
        // One training is the building's task and two wait in the queue, hence 1 + 2; none is
        // initialized before the server has answered.
        Assert.Equal((3, false), (1 + cell.Building!.QueuedTasks.Length, cell.Building.QueuedTasks.Any(task => task.IsInitialized)));

        // What the server does not know yet can't be called off there.
        Commands.Units!.CancelUnitSpawn(cell, (UnitSpawn)cell.Building.Task!);
        Assert.Equal("", Server.Asked);

        // The answers meet the trainings in the order of the taps: the first becomes 30, the
        // second is dropped, and the third becomes 31 and stays in the queue.
        Answer("CreateUnits", Training(30, TaskStatusId.InProgress));
        Refuse("CreateUnits");
        Answer("CreateUnits", Training(31, TaskStatusId.Paused));
        Assert.Equal((30, 31), (cell.Building.Task!.Id, Assert.Single(cell.Building.QueuedTasks).Id));

        // One boost covers the running task and the queue behind it, so both ids go out in a
        // single request.
        Commands.Boost!.BoostTask(cell, cell.Building.Task);
        Assert.Equal("BoostCreateUnitsEx([30 31])", Server.Asked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_refusal_brings_back_what_was_before_unless_the_server_has_told_something_newer(bool isToldMore)
    {
        var farm = AddBuilding(TileBuildingId.Farm).Building!;
        Server.EventHandler!.UsersAddedOrUpdated([new() { Id = Other, Version = 1, Relation = UserRelationTypeId.Neutral }], 60);
        Commands.Market!.Sync();
        Answer("GetMarketOffers", new DataArray<MarketOfferData> { Objects = [new() { Id = 8, Version = 1 }] });
        SetWaiting(50);
        // These are held from before the orders, so the checks below also show that the same
        // objects are changed back in place.
        var (user, player, offer) = (World.Users[Other], World.Player, World.Market[8]);

        Commands.Tiles!.SetIncomeSchemaForBuilding(farm, 1);
        Commands.Tiles.CollectResources(farm.Tile);
        Commands.Diplomacy!.DeclareWar(user);
        Commands.Market.UseMarketOffer(offer);
        player.Name = "Ruler";
        Commands.Profile!.SaveUserInfo(player);
        // All four orders show before any answer; the 50 waiting wood has joined the 1000 in
        // stock.
        Assert.Equal((1, 1050, UserRelationTypeId.Enemy, true), (farm.IncomeSchemaIndex, World.RealmStats.Resources[Wood], user.Relation, offer.IsUsed));

        if (isToldMore)
        {
            Server.EventHandler.TileBuildingsAddedOrUpdated(null, [FarmRecord(version: 2, schema: 2)], 101);
            // This stands for newer statistics: the stock is 1000 again and 70 wood waits, so a
            // refusal must neither subtract the collected 50 nor put it back.
            SetWaiting(70);
            Server.EventHandler.UsersAddedOrUpdated(
                [
                    new() { Id = Other, Version = 2, Relation = UserRelationTypeId.Ally },
                    new() { Id = SampleWorld.Player, Version = 2, Relation = UserRelationTypeId.Player, Name = "Wanderer" },
                ], 101);
            World.Market.AddOrUpdate(new MarketOfferData { Id = 8, Version = 2, IsUsed = true }, 101);
        }
        Server.RefuseAll();
        Frame();

        // Without news the 50 returns to the farm. With news 70 stays as it is, and not 70 + 50 =
        // 120.
        Assert.Equal((1000, isToldMore ? 70 : 50), (World.RealmStats.Resources[Wood], World.RealmStats.GetStorage(Home)[Wood]));
        // What the server told in version 2 outlives the refusal; otherwise each value falls back
        // to the one before the order.
        Assert.Equal(
            isToldMore ? (2, UserRelationTypeId.Ally, "Wanderer", true) : (0, UserRelationTypeId.Neutral, "", false),
            (farm.IncomeSchemaIndex, user.Relation, player.Name, offer.IsUsed));
    }

    /// <summary>Whoever reads that nothing came of it pays once more.</summary>
    [Fact]
    public void Without_an_answer_the_player_is_asked_to_look_first_and_the_game_looks_too()
    {
        var told = new List<string>();
        Commands.OrderRefused += (_, args) => told.Add(args.Value);
        Commands.Market!.MakeTradeOffer(Stone, 9, Wood);
        Refuse("Trade");
        Commands.InternalWorkerStore!.BuyWorkerInternalStoreItem("3");
        // A lost reply leaves open whether the worker was bought, so the game asks for the workers
        // by itself. The plain refusal above needs no such look.
        Lose("BuyWorker");
        var offers = Commands.Market.ResetOffers();
        Lose("ResetMarketOffers");
        Assert.Equal("Trade(Stone 9 Wood), BuyWorker(3), GetWorkers(), ResetMarketOffers(), GetMarketOffers()", Server.Asked);
        // The operation waits for the look at the offers that follows the lost reply.
        Assert.False(offers.IsCompleted);
        Lose("GetWorkers");
        Lose("GetMarketOffers");
        // Losing that look as well still ends the operation, so nobody waits forever.
        Assert.True(offers.IsCompleted);
        // Three orders give three messages; the two lost looks add none, as the player did not ask
        // for them.
        Assert.Equal(["errors.order_refused", "errors.order_unanswered", "errors.order_unanswered"], told);
    }

    [Fact]
    public void A_line_that_stands_in_the_chat_has_arrived_though_no_answer_came()
    {
        var (told, lost) = (0, 0);
        Commands.OrderRefused += (_, _) => told++;
        // The same was said before, which tells nothing of the next time.
        Hear(1);
        Commands.Messages!.SendChatMessage(Other, "Hello", () => lost++);
        // The line turns up after it was sent, which proves its arrival, so the lost reply is
        // neither reported nor handed to the callback.
        Hear(2);
        Lose("SendMessage");
        Assert.Equal((0, 0), (told, lost));
        // Nothing is heard after this second sending, and the equal line from before does not
        // count for it, so this time the loss is told.
        Commands.Messages.SendChatMessage(Other, "Hello", () => lost++);
        Lose("SendMessage");
        Assert.Equal((1, 1), (told, lost));

        void Hear(long time) => Server.EventHandler!.ChatMessageReceived(SampleWorld.Player, Other, time, "Hello", time);
    }

    /// <summary>What the game asks by itself is no concern of the player's, and a text must fit the order.</summary>
    [Fact]
    public void A_refusal_speaks_of_what_the_player_has_ordered()
    {
        var told = new List<string>();
        Commands.OrderRefused += (_, args) => told.Add(args.Value);
        Server.EventHandler!.UsersAddedOrUpdated([new() { Id = Other, Version = 1, Relation = UserRelationTypeId.Neutral }], 60);
        ((GameCommands)Commands).Contacts!.UpdateChatOnlineStatus();
        Commands.Units!.CreateUnit(AddBuilding(TileBuildingId.Barracks), UnitTypeId.Warrior, 1);
        Commands.Diplomacy!.DeleteOffers([7]);
        Commands.Diplomacy.OfferAlliance(World.Users[Other]);
        Commands.Units.MoveImmediately(AddArmy(), new(1, 1));
        Server.RefuseAll();
        Frame();
        // Five requests are refused but only four are told: the online status stays silent. The
        // alliance and the immediate move have texts of their own, the other two share the general
        // one.
        Assert.Equal(["errors.order_refused", "errors.order_refused", "embassy.build_embassy_message", "game.order_refused"], told);
    }

    [Fact]
    public void A_different_order_about_the_same_thing_is_sent_while_the_first_is_under_way()
    {
        var farm = AddBuilding(TileBuildingId.Farm).Building!;
        Server.EventHandler!.UsersAddedOrUpdated([new() { Id = Other, Version = 1, Relation = UserRelationTypeId.Neutral }], 60);
        var user = World.Users[Other];

        // The second 1 repeats an order that is still under way and is not sent; the 2 differs and
        // goes out at once.
        foreach (var product in new[] { 1, 1, 2 }) Commands.Tiles!.SetIncomeSchemaForBuilding(farm, product);
        Assert.Equal("SetBuildingIncomeSchema(20 1), SetBuildingIncomeSchema(20 2)", Server.Asked);
        Answer("SetBuildingIncomeSchema", new TileBuildingState { Building = FarmRecord(version: 2, schema: 1) });
        // The answer to the first order carries schema 1, yet the later choice of 2 is still under
        // way and must stay visible.
        Assert.Equal(2, farm.IncomeSchemaIndex);
        Answer("SetBuildingIncomeSchema", new TileBuildingState { Building = FarmRecord(version: 3, schema: 2) });
        Assert.Equal("2 in version 3", $"{farm.IncomeSchemaIndex} in version {farm.Version}");

        // The same holds for diplomacy: user 2 is the subject of both orders, but their types
        // differ, so both are sent.
        Commands.Diplomacy!.OfferAlliance(user);
        Commands.Diplomacy.DeclareWar(user);
        Assert.Equal("CreateDiplomacyOffer(2 Ally), CreateDiplomacyOffer(2 Enemy)", Server.Asked);
    }

    [Fact]
    public void War_that_is_declared_while_an_alliance_is_accepted_stays_war()
    {
        Server.EventHandler!.UsersAddedOrUpdated([new() { Id = Other, Version = 1, Relation = UserRelationTypeId.Neutral }], 60);
        Server.EventHandler.DiplomacyOffersAddedOrUpdated(
            [new() { Id = 4, Version = 1, SenderUserId = Other, RecipientUserId = SampleWorld.Player, Type = UserRelationTypeId.Ally }], 60);
        Commands.Diplomacy!.ConfirmDiplomacyOffer(World.NotificationManager.DiplomacyOffers[4]);
        Commands.Diplomacy.DeclareWar(World.Users[Other]);
        // The agreement to the alliance comes after the declaration and must not turn the relation
        // back to Ally; it only settles the offer, which is gone.
        Answer("ConfirmDiplomacyStatus", new NoData());
        Assert.Equal((UserRelationTypeId.Enemy, 0), (World.Users[Other].Relation, World.NotificationManager.DiplomacyOffers.Count));
    }

    [Fact]
    public void What_was_built_or_has_ended_meanwhile_is_taken_as_it_is()
    {
        var field = World.Map[Home];
        Commands.Tiles!.CreateBuilding(field, TileBuildingId.Farm, 1);
        // The answer holds a building but no task, so the farm counts as finished and the task
        // shown for the order must go.
        Answer("CreateBuilding", new TileBuildingState { Building = FarmRecord(1, 0) });
        Assert.Equal((20, TileBuildingId.Farm, null), (field.Building!.Id, field.BuildingType, field.Building.Task));

        // An upgrade ends while the server refuses to call it off.
        Server.EventHandler!.TileBuildingsAddedOrUpdated([Upgrade(TaskStatusId.InProgress)], null, 61);
        Commands.Tiles.CancelBuilding(field);
        // The upgrade completes while the cancellation is still unanswered. The refusal that
        // follows must not bring the ended task back or leave the building suspended.
        Server.EventHandler.TileBuildingsAddedOrUpdated([Upgrade(TaskStatusId.Complete)], [FarmRecord(2, 0)], 62);
        Refuse("CancelBuilding");
        Assert.Equal((null, false), (field.Building.Task, field.Building.IsSuspended));

        // Both calls describe the same task 31 and differ only in status, so the second is read as
        // its end.
        static TileBuildingConstructionData Upgrade(TaskStatusId status) =>
            new() { Id = 31, BuildingId = 20, Type = TileBuildingId.Farm, Level = 3, Position = Home, Status = status, TotalTime = 9, TimeLeft = 9 };
    }

    [Fact]
    public void Armies_fight_where_the_player_sent_them_and_leave_a_note_where_they_could_not_go_on()
    {
        var group = AddArmy();
        // Cell (1,1) lies in the middle of the path and now belongs to another user, which makes
        // it a place to fight.
        World.Map.AddOrUpdate(new TileInfoData { Id = SampleWorld.CellId(1, 1), Version = 1, Position = new(1, 1), UserId = Other }, 60);
        var refused = "";
        Commands.Units!.CreateRouteStoppedByServer += (_, args) => refused += args.Value;
        TileId[] path = [new(1, 0), new(1, 1), new(1, 2)];

        Commands.Units.Move(group, path);
        // The request names the whole path first and then the cells where the army is to attack,
        // here only (1,1).
        Assert.Equal("CreateRoute(5 [(1,0) (1,1) (1,2)] [(1,1)])", Server.Asked);
        Refuse("CreateRoute");
        // A refusal reports the end of the path, (1,2), and frees the group of its task.
        Assert.Equal(("(1,2)", null), (refused, group.Task));

        // The server may also find that there is nowhere to go.
        Commands.Units.Move(group, path);
        Answer("CreateRoute", new UnitRouteData());
        // An empty route counts as no route. The texts are joined with +=, so a second report
        // would read (1,2)(1,2); the group is free without one.
        Assert.Equal(("(1,2)", false, false), (refused, group.IsTaskAssigned, group.IsSuspended));

        Commands.Units.Move(group, path);
        var route = new UnitRouteData
        {
            Id = 40,
            GroupId = 5,
            Position = path[0],
            Status = TaskStatusId.InProgress,
            Route = [.. path.Select(cell => new UnitRouteWaypoint { Position = cell })],
        };
        Answer("CreateRoute", route);
        (route.Status, route.StopReason) = (TaskStatusId.Stopped, UnitRouteStopReasonId.Obstacle);
        // The route stops while its position is still (1,0), and the note names the next cell,
        // (1,1), as the obstacle.
        Server.EventHandler!.RoutesAddedOrUpdated([route], null, 101);
        var note = Assert.Single(World.NotificationManager.StoppedRoutes);
        Assert.Equal((new TileId(1, 1), null), (note.ObstaclePosition, group.Task));
        // Drops the route requests sent since the last look, so that the check below sees only
        // what the removal asks.
        _ = Server.Asked;
        Commands.Messages!.RemoveMessage(note);
        Assert.Empty(World.NotificationManager.StoppedRoutes);
        // The note exists only on the player's side, so removing it sends nothing.
        Assert.Equal("", Server.Asked);
    }

    [Fact]
    public void Quests_are_fetched_once_the_player_has_a_realm()
    {
        Server.EventHandler!.UsersAddedOrUpdated(
            [new() { Id = SampleWorld.Player, Version = 2, Relation = UserRelationTypeId.Player, State = UserStateId.WorldInitRealmLocation }], 60);
        Commands.DailyQuests!.Sync();
        // The player is still choosing a place for the realm, so the order to sync quests sends no
        // request.
        Assert.Equal("", Server.Asked);

        var place = new TileId(4, 5);
        // Takes the owner from all sample cells, so that the land around (4,5) is free for a new
        // realm.
        World.Map.AddOrUpdate(SampleWorld.Payload(cellsOnly: true).TileData.Tiles.Values.Select(AsWild), 60);
        var founders = AddArmy(place);
        var handle = Commands.Realm!.CreateRealm(founders)!;
        Answer("CreateRealm", new RealmStateInfo { User = new() { Id = SampleWorld.Player, Version = 3, Relation = UserRelationTypeId.Player } });
        // The answered user no longer has the founding state, so statistics and quests are fetched
        // right after the realm.
        Assert.Equal("CreateRealm((4,5)), GetRealmStatistics(), GetDailyQuests()", Server.Asked);
        Server.RefuseAll();
        // The refusals of the follow-up requests may take several frames to work through; the
        // operation must complete in spite of them.
        for (var i = 0; i < 5; i++) Frame();
        Assert.True(handle.IsCompleted);

        static TileInfoData AsWild(TileInfoData cell)
        {
            (cell.Version, cell.UserId) = (1, 0);
            return cell;
        }
    }

    [Fact]
    public void Statistics_hear_what_a_trade_gave()
    {
        var rules = SampleRules.Data();
        // Each full 100 coins buys 30 wood. For 250 coins that is 2 full lots, so 2 * 30 = 60, and
        // the remaining 50 coins buy nothing.
        rules.MarketEstimations!.Resources![(int)Quilcoins] = new()
        {
            TradeValues = SampleRules.Table((Wood, new MarketResourceExchangeRate { Value1 = 100, Value2 = 30 })),
        };
        World.Rules.Sync(rules);
        Commands.Market!.MakeTradeOffer(Quilcoins, 250, Wood);
        Commands.Market.MakeTradeOffer(Stone, 9, Wood);
        Answer("Trade", new NoData());
        Answer("Trade", new NoData());
        // Buying with coins reports the goods received, while selling reports the goods given
        // away.
        Assert.Equal("MarketTradeBuyComplete Wood 60, MarketTradeSaleComplete Stone 9", Events);
        // This pair cannot be traded, which is told by an exception and not by a refusal.
        Assert.Throws<ArgumentException>(() => { Commands.Market.MakeTradeOffer(Quilnite, 1, Wood); });
    }

    /// <summary>Whoever still sees the old one trades again.</summary>
    [Theory]
    [InlineData(99, "GetRealmStatistics()")]
    [InlineData(100, "GetRealmStatistics()")]
    [InlineData(101, "")]
    public void A_trade_is_over_when_its_stock_is_known(long told, string asked)
    {
        var trade = Commands.Market!.MakeTradeOffer(Stone, 9, Wood);
        // Puts an empty stock in place of the 1000 wood, stamped just before, at or after the 100
        // of the answer.
        Server.EventHandler!.RealmStatisticsUpdated(new(), told);
        _ = Server.Asked;
        Answer("Trade", new NoData());
        // Only statistics newer than the answer surely include the trade. At 99 and at 100 the
        // game asks again and the trade stays open; at 101 it is over.
        Assert.Equal((asked, asked == ""), (Server.Asked, trade.IsCompleted));
        if (asked != "") Answer("GetRealmStatistics", new RealmStatisticsData { Resources = SampleRules.Of(Wood, 3) });
        // The 3 wood comes from the statistics asked for; without that request the stock stays at
        // the 0 that was told.
        Assert.Equal((true, asked == "" ? 0 : 3), (trade.IsCompleted, World.RealmStats.Resources[Wood]));
    }

    /// <summary>
    /// The id is always 20, so a later record updates the same building. It needs a higher version
    /// to count as news.
    /// </summary>
    private static TileBuildingInfoData FarmRecord(int version, int schema) =>
        new() { Id = 20, Version = version, TileId = SampleWorld.CellId(2, 3), Type = TileBuildingId.Farm, Level = 2, IncomeSchemaIndex = schema };

    private static UnitSpawnData Training(int id, TaskStatusId status) =>
        new() { Id = id, BuildingId = 20, Type = UnitTypeId.Warrior, Count = 1, Position = Home, Status = status, TotalTime = 9, TimeLeft = 9 };

    /// <summary>
    /// Ends the request without any reply, unlike Refuse, where the server says no.
    /// </summary>
    private void Lose(string request)
    {
        Server.Lose(request);
        Frame();
    }

    /// <summary>
    /// Uses the farm's record with another type, so the building has id 20 whatever it is, and
    /// comes through the event handler as from the server.
    /// </summary>
    private TileInfo AddBuilding(TileBuildingId type)
    {
        var record = FarmRecord(1, 0);
        record.Type = type;
        Server.EventHandler!.TileBuildingsAddedOrUpdated(null, [record], 60);
        return World.Map[Home];
    }

    /// <summary>
    /// Brings in group 5 of the player, led by hero 6, at (1,0) unless a place is given.
    /// </summary>
    private UnitGroup AddArmy(TileId? position = null)
    {
        Server.EventHandler!.HeroesAddedOrUpdated(
            [new() { Id = 6, Version = 1, GroupId = 5 }],
            [new() { Id = 5, Version = 1, UserId = SampleWorld.Player, Position = position ?? new(1, 0) }],
            null,
            60);
        return World.UnitManager.Groups[5];
    }

    /// <summary>
    /// Replaces stock, limits and storage together: 1000 wood in stock, the given amount waiting at
    /// Home, and limits of 5000 so that collecting it fits.
    /// </summary>
    private void SetWaiting(int wood) => World.RealmStats.Sync(new RealmStatisticsData
    {
        Resources = SampleRules.Of(Wood, 1000),
        Limits = new() { StorageLimits = new(0, 5000) },
        Storage = [new(Home, SampleRules.Of(Wood, wood))],
    });
}
