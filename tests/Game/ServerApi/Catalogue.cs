/*
 * Holds one row for each server request: how to ask it through WwwServerApi, the path and JSON
 * body it must send, a canned answer, and a reader that turns the parsed result into a short
 * string of numbers. ToMain, ToWorld and ToChat choose the route and pass through Make, which
 * hides the result type so that rows of different types fit in one array. CatalogueTests walks the
 * rows, serves Row.Answer, and expects each reader to give the beginning of "7 8 9 10". A value
 * read from the wrong member therefore shows up as a wrong number or a wrong order.
 */
using Brindlemor.Game.ServerApi;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Replication;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Tests.Game.ServerApi;

/// <summary>
/// What each request sends and what its answer means, written down without the help of the game's own code. Everything that an
/// answer brings has the ids 7, 8 and so on, in the order in which the test reads them.
/// </summary>
internal static class Catalogue
{
    /// <summary>
    /// Sent as {"x":7,"y":5}. The two numbers differ, so a body with x and y swapped would not
    /// match.
    /// </summary>
    private static readonly TileId Cell = new(7, 5);
    /// <summary>
    /// The count of zero is deliberate input: the bodies built from this array hold {"Archer":5}
    /// alone, so a unit type with no units must be left out of what is sent.
    /// </summary>
    private static readonly UnitArray Army = new([new(UnitTypeId.Archer, 5), new(UnitTypeId.Warrior, 0)]);

    /// <summary>
    /// For requests whose answer carries nothing to read. The data still has a member, which must
    /// not upset the parsing, and the reader ignores the result, so such rows check the question
    /// and the success of the request but no values.
    /// </summary>
    private static readonly Answer<NoData> Nothing = new("""{"anything":[1]}""", _ => "");
    /// <summary>
    /// The JSON names the task first with 8 and the building second with 7, while the reader takes
    /// the building first. The right mapping gives "7 8"; the two ids exchanged would give "8 7"
    /// and fail.
    /// </summary>
    private static readonly Answer<TileBuildingState> Building = new("""{"task":{"id":8},"building":{"id":7}}""", b => $"{b.Building!.Id} {b.Task!.Id}");
    /// <summary>
    /// Heroes come first in the JSON but are read last, so groups and heroes cannot be exchanged
    /// unnoticed. Each list must have at least one entry, or the index throws.
    /// </summary>
    private static readonly Answer<UnitHeroState> Armies = new("""{"heroes":[{"id":8}],"groups":[{"id":7}]}""", a => $"{a.Groups![0].Id} {a.Heroes![0].Id}");
    /// <summary>
    /// The ids stand in quotes here, unlike in the other lists, so this also checks that they are
    /// read from JSON strings.
    /// </summary>
    private static readonly Answer<WorkerStoreInfo> Workers = new("""{"items":[{"id":"7"},{"id":"8"}]}""", w => $"{w.Items![0].Id} {w.Items[1].Id}");
    /// <summary>
    /// The data is a bare array, whereas the lists made by Many sit inside a named member. Both
    /// must end up in DataArray.Objects, in the order sent, which gives "7 8".
    /// </summary>
    private static readonly Answer<DataArray<UserRankInfo>> Ranks = new(
        """[{"userId":7},{"userId":8}]""", r => $"{r.Objects![0].UserId} {r.Objects[1].UserId}");
    /// <summary>
    /// The server sends plain arrays, but the result holds tiles and buildings keyed by id, so the
    /// reader looks at the keys. Single also throws if an entry is missing or if there is more than
    /// one.
    /// </summary>
    private static readonly Answer<TileMapData> Map = new(
        """{"buildings":[{"id":8}],"tiles":[{"id":7}]}""", m => $"{m.Tiles.Keys.Single()} {m.Buildings.Keys.Single()}");
    /// <summary>
    /// Uses all four numbers. Tiles, groups and routes arrive side by side but are read from
    /// separate parts of SyncData, giving 7, 8 and 9. The 10 is the y of leftTopCorner, which must
    /// become ViewRect.Min; taking the other corner would give 12, and taking x would give 1.
    /// </summary>
    private static readonly Answer<SyncData> Sync = new(
        """{"tiles":[{"id":7}],"groups":[{"id":8}],"routes":[{"id":9}],"viewRect":{"leftTopCorner":{"x":1,"y":10},"rightBottomCorner":{"x":3,"y":12}}}""",
        s => $"{s.TileData.Tiles.Keys.Single()} {s.UnitData.Groups.Keys.Single()} {s.TaskData.Routes.Keys.Single()} {s.ViewRect.Min.Y}");
    /// <summary>
    /// Reads a position and an amount instead of ids: x is 7, y is 8 and the wood is 9. The
    /// resource is looked up by its enum value, so the name "Wood" in the JSON must have become the
    /// right key.
    /// </summary>
    private static readonly Answer<DataArray<TileBuildingStorageInfo>> Storage = new(
        """{"storage":[{"position":{"x":7,"y":8},"resources":{"Wood":9}}]}""",
        s => $"{s.Objects![0].Position.X} {s.Objects[0].Position.Y} {s.Objects[0].Resources[ResourceTypeId.Wood]}");
    /// <summary>
    /// Checks that the list of running tasks and the single nextTask stay apart: the first task is
    /// 7, the next one 8 and the group 9.
    /// </summary>
    private static readonly Answer<UnitSpawnState> Training = new(
        """{"tasks":[{"id":7}],"nextTask":{"id":8},"groups":[{"id":9}]}""", t => $"{t.Tasks![0].Id} {t.NextTask!.Id} {t.Groups![0].Id}");
    /// <summary>
    /// Differs from Training in that the task is a single object and heroes come along with the
    /// groups; read in that order it gives "7 8 9".
    /// </summary>
    private static readonly Answer<HeroSpawnState> Hiring = new(
        """{"task":{"id":7},"heroes":[{"id":8}],"groups":[{"id":9}]}""", h => $"{h.Task!.Id} {h.Heroes![0].Id} {h.Groups![0].Id}");

    /// <summary>
    /// Must stay below the answers above: static fields are set in textual order, and Make reads
    /// answer.Data at once, so an answer declared later would still be null. A row's name must
    /// equal the method's name on WwwServerApi and appear once. Bodies are compared as exact text,
    /// so member order, enum names and escapes count, as in "Ada \/ Ada"; null means that no body
    /// is sent. No path may be the ending of another, because the fake server picks the first row
    /// whose path ends the one asked. Under one member name the form can differ: tileId is 1207 in
    /// CreateBuilding but a position in TutorialCreateGroup.
    /// </summary>
    public static readonly Row[] Rows =
    [
        ToMain("InitializePushNotifications", "/main/main/save-push-notification-token", """{"deviceType":"windowsDesktop","pushNotificationToken":"p"}""",
            a => a.InitializePushNotifications("p"), Nothing),
        ToMain("ClearUserNotifications", "/main/main/clear-user-notifications", null, a => a.ClearUserNotifications(), Nothing),
        ToMain("GetWorlds", "/main/world/get-worlds", null,
            a => a.GetWorlds(), new("""{"worlds":[{"id":7},{"id":8}]}""", w => $"{w.Objects![0].Id} {w.Objects[1].Id}")),
        ToMain("GetUserBank", "/main/world/get-bank", null,
            a => a.GetUserBank(), new("""{"resources":{"Iron":7},"heroes":[{"id":8}]}""", b => $"{b.Resources[ResourceTypeId.Iron]} {b.Heroes![0].Id}")),
        ToMain("GetWorldFinishInfo", "/main/world/get-finish-info", null,
            a => a.GetWorldFinishInfo(), new("""{"rewards":{"xp":8},"player":{"id":7}}""", f => $"{f.Player!.Id} {f.Rewards!.Xp}")),
        ToMain("GetGlobalRatingInfo", "/main/main/get-global-rating-info", """{"startIndex":0,"count":50}""", a => a.GetGlobalRatingInfo(0, 50), Ranks),
        ToMain("RegisterEmailMain", "/main/auth/auth-by-email", """{"email":"a@b.c","password":"x\"y"}""",
            a => a.RegisterEmailMain("a@b.c", "x\"y"), One<UserInfoData>()),
        ToMain("RegisterFacebookMain", "/main/auth/auth-by-fb", """{"facebookId":"12"}""", a => a.RegisterFacebookMain("12"), One<UserInfoData>()),
        ToMain("GetGlobalGameRules", "/main/main/get-global-game-rules", null,
            a => a.GetGlobalGameRules(), new("""{"fbLoginBonus":{"Quilnite":7}}""", r => $"{r.FbLoginBonus[ResourceTypeId.Quilnite]}")),

        ToWorld("GetWorldInfo", "/game/world/get-info", null, a => a.GetWorldInfo(), new("""{"id":7}""", w => $"{w.Id}")),
        ToWorld("GetGameRules", "/game/realm/get-game-rules", null,
            a => a.GetGameRules(), new("""{"ratingEstimations":{}}""", r => r.RatingEstimations != null ? "7" : "")),
        ToWorld("Sync", "/game/realm/sync", null, a => a.Sync(), Sync),
        ToWorld("SetViewRect", "/game/map/set-tile-view-rect", """{"viewRect":{"leftTopCorner":{"x":3,"y":4},"rightBottomCorner":{"x":12,"y":20}}}""",
            a => a.SetViewRect(new TileIdRect(new TileId(3, 4), new TileId(12, 20))), Sync),
        ToWorld("ExitWorld", "/game/world/exit", null, a => a.ExitWorld(), One<UserInfoData>()),
        ToWorld("ResetGame", "/game/user/game-reset", null, a => a.ResetGame(), Nothing),
        ToWorld("RegisterEmail", "/game/auth/auth-by-email", """{"email":"a@b.c","password":"x"}""", a => a.RegisterEmail("a@b.c", "x"), One<UserInfoData>()),
        ToWorld("RegisterFacebook", "/game/auth/auth-by-fb", """{"facebookId":"12"}""", a => a.RegisterFacebook("12"), One<UserInfoData>()),
        ToWorld("SavePlayerInfo", "/game/user/save-user-info", """{"name":"Ada \/ Ада","avatarId":3,"emblemId":4}""",
            a => a.SavePlayerInfo("Ada / Ада", 3, 4), Nothing),
        ToWorld("GetContacts", "/game/user/contacts", null, a => a.GetContacts(), Many<UserInfoData>("users")),
        ToWorld("GetPlayerInfo", "/game/user/has-identity", null, a => a.GetPlayerInfo(), One<UserInfoData>()),
        ToWorld("CreateRealm", "/game/realm/create", """{"position":{"x":-7,"y":5}}""",
            a => a.CreateRealm(new TileId(-7, 5)),
            new("""{"user":{"id":7},"tiles":[{"id":8}],"buildings":[{"id":9}]}""", r => $"{r.User!.Id} {r.Tiles![0].Id} {r.Buildings![0].Id}")),
        ToWorld("MoveGroupInstantly", "/game/realm/move-realm-creator-group", """{"groupId":8,"targetPosition":{"x":7,"y":5}}""",
            a => a.MoveGroupInstantly(8, Cell), Armies),
        ToWorld("GetRealmStatistics", "/game/realm/get-statistics", null,
            a => a.GetRealmStatistics(),
            new("""{"resources":{"Wood":7},"limits":{"unitLimits":{"value":8}}}""", s => $"{s.Resources[ResourceTypeId.Wood]} {s.Limits!.UnitLimits.Value}")),
        ToWorld("GetRealmRatingInfo", "/game/realm/get-rating-info", """{"startIndex":32,"count":32}""", a => a.GetRealmRatingInfo(32, 32), Ranks),
        ToWorld("CollectDailyBonus", "/game/realm/collect-daily-bonus", null, a => a.CollectDailyBonus(), One<UserInfoData>()),
        ToWorld("StartRealmUpgrade", "/game/realm/upgrade", """{"buildingId":17,"type":"Farming"}""",
            a => a.StartRealmUpgrade(17, RealmUpgradeId.Farming), One<RealmUpgradeData>()),
        ToWorld("CancelRealmUpgrade", "/game/realm/cancel", """{"taskId":17}""", a => a.CancelRealmUpgrade(17), One<RealmUpgradeData>()),
        ToWorld("GetRealmInfo", "/game/realm/get-info", null, a => a.GetRealmInfo(), new("""{"id":7}""", _ => "")),
        ToWorld("GetTiles", "/game/map/get-tile", """{"tiles":[]}""", a => a.GetTiles(null), Map),
        ToWorld("GetTilesRect", "/game/map/get-tile-rect", """{"tiles":[{"leftTopCorner":{"x":7,"y":5},"rightBottomCorner":{"x":7,"y":5}}]}""",
            a => a.GetTilesRect([new TileIdRect(Cell, Cell)]), Map),

        ToWorld("CreateBuilding", "/game/building/create", """{"tileId":1207,"type":"Barracks"}""",
            a => a.CreateBuilding(1207, TileBuildingId.Barracks), Building),
        ToWorld("UpgradeBuilding", "/game/building/upgrade", """{"buildingId":17}""", a => a.UpgradeBuilding(17), Building),
        ToWorld("CancelBuilding", "/game/building/cancel", """{"buildingId":17}""", a => a.CancelBuilding(17), Building),
        ToWorld("RemoveBuilding", "/game/building/remove", """{"buildingId":17}""", a => a.RemoveBuilding(17), Building),
        ToWorld("SetBuildingIncomeSchema", "/game/building/set-income-schema", """{"buildingId":17,"schemaIndex":2}""",
            a => a.SetBuildingIncomeSchema(17, 2), Building),
        ToWorld("CollectResourcesEx", "/game/user-balance/collect-resources", """{"buildings":[{"position":{"x":4,"y":6},"resources":{"Stone":30}}]}""",
            a => a.CollectResourcesEx([new BuildingResources { Position = new TileId(4, 6), Resources = new([new(ResourceTypeId.Stone, 30)]) }]), Storage),
        ToWorld("CollectResources", "/game/user-balance/collect-resource-storage", """{"buildings":[{"x":7,"y":5}]}""",
            a => a.CollectResources([Cell]), Storage),
        ToWorld("CreateMapSign", "/game/map-sign/create", """{"position":{"x":7,"y":5},"recipient":"Allies","text":"Halt\n"}""",
            a => a.CreateMapSign(Cell, UserGroupId.Allies, "Halt\n"), One<MapSignData>()),
        ToWorld("RemoveMapSign", "/game/map-sign/remove", """{"signId":17}""", a => a.RemoveMapSign(17), Nothing),
        ToWorld("CreateRoads", "/game/road/create", """{"tileId":17}""", a => a.CreateRoads(17), One<TileRoadsConstructionData>()),
        ToWorld("UpgradeRoads", "/game/road/upgrade", """{"tileId":17}""", a => a.UpgradeRoads(17), One<TileRoadsConstructionData>()),
        ToWorld("CancelRoads", "/game/road/cancel", """{"tileId":17}""", a => a.CancelRoads(17), Nothing),
        ToWorld("RemoveRoads", "/game/road/remove", """{"tileId":17}""", a => a.RemoveRoads(17), Nothing),
        ToWorld("BoostBuilding", "/game/building/boost", """{"taskId":17}""", a => a.BoostBuilding(17), Building),
        ToWorld("BoostRoads", "/game/road/boost", """{"taskId":17}""", a => a.BoostRoads(17), One<TileRoadsConstructionData>()),
        ToWorld("BoostRealmUpgrade", "/game/realm/boost-upgrade", """{"taskId":17}""", a => a.BoostRealmUpgrade(17), One<RealmUpgradeData>()),
        ToWorld("BoostUnitUpgrade", "/game/user-realm/boost-unit-upgrade", """{"taskId":17}""", a => a.BoostUnitUpgrade(17), One<UnitUpgradeData>()),
        ToWorld("BoostCreateUnitsEx", "/game/unit/boost-many", """{"taskIds":[5,9,12]}""", a => a.BoostCreateUnitsEx([5, 9, 12]), Training),
        ToWorld("BoostCreateUnits", "/game/unit/boost", """{"taskId":17}""", a => a.BoostCreateUnits(17), Training),
        ToWorld("BoostHero", "/game/hero/boost", """{"taskId":17}""", a => a.BoostHero(17), Hiring),

        ToWorld("CreateUnits", "/game/unit/create", """{"buildingId":17,"type":"Archer","count":5}""",
            a => a.CreateUnits(17, UnitTypeId.Archer, 5), One<UnitSpawnData>()),
        ToWorld("CancelUnit", "/game/unit/cancel", """{"id":17}""", a => a.CancelUnit(17), Training),
        ToWorld("SetGarrisonStatus", "/game/unit/set-garrison",
            """{"tileId":17,"unitTypes":{},"heroes":[],"garrisonUnitTypes":{"Archer":5},"garrisonHeroes":[3]}""",
            a => a.SetGarrisonStatus(17, default, [], Army, [3]), Armies),
        ToWorld("UpgradeUnit", "/game/user-realm/upgrade-unit", """{"buildingId":17,"unitType":"Archer"}""",
            a => a.UpgradeUnit(17, UnitTypeId.Archer), One<UnitUpgradeData>()),
        ToWorld("CancelUnitUpgrade", "/game/user-realm/cancel-unit-upgrade", """{"taskId":17}""", a => a.CancelUnitUpgrade(17), One<UnitUpgradeData>()),
        ToWorld("DismissUnits", "/game/unit/remove", """{"groupId":17}""", a => a.DismissUnits(17), Nothing),
        ToWorld("CreateHero", "/game/hero/create", """{"id":3,"buildingId":17}""", a => a.CreateHero(3, 17), One<HeroSpawnData>()),
        ToWorld("RespawnHero", "/game/hero/respawn", """{"id":3,"buildingId":17}""", a => a.RespawnHero(3, 17), One<HeroSpawnData>()),
        ToWorld("CancelHero", "/game/hero/task-cancel", """{"id":3}""", a => a.CancelHero(3), Hiring),
        ToWorld("DismissHeroes", "/game/hero/kill", """{"heroes":[3]}""", a => a.DismissHeroes([3]), Nothing),
        ToWorld("GetAltarHeroes", "/game/hero/list-available", null, a => a.GetAltarHeroes(), Many<HeroStoreItemData>("heroes")),
        ToWorld("CreateRoute", "/game/route/create", """{"groupId":8,"route":[{"x":2,"y":3},{"x":3,"y":3}],"attackTargets":[]}""",
            a => a.CreateRoute(8, [new TileId(2, 3), new TileId(3, 3)], []), One<UnitRouteData>()),
        ToWorld("DeleteRoutes", "/game/route/remove", """{"ids":[42]}""", a => a.DeleteRoutes([42]), Nothing),
        ToWorld("CreateMerge", "/game/merge/create", """{"groupId":8,"targetGroupId":9}""", a => a.CreateMerge(8, 9), One<UnitMergeData>()),
        ToWorld("DeleteMerges", "/game/merge/remove", """{"ids":[42]}""", a => a.DeleteMerges([42]), Nothing),
        ToWorld("CreateUnmerge", "/game/unmerge/create", """{"groupId":8,"targetUnits":{"Archer":5},"targetHeroes":[3],"targetTileId":{"x":7,"y":5}}""",
            a => a.CreateUnmerge(8, Army, [3], Cell), One<UnitUnmergeData>()),
        ToWorld("DeleteUnmerges", "/game/unmerge/remove", """{"ids":[42]}""", a => a.DeleteUnmerges([42]), Nothing),
        ToWorld("CreateCapture", "/game/capture-tile/create", """{"groupId":8}""", a => a.CreateCapture(8), One<UnitCaptureData>()),
        ToWorld("DeleteCaptures", "/game/capture-tile/remove", """{"ids":[42]}""", a => a.DeleteCaptures([42]), Nothing),
        ToWorld("CreateBattle", "/game/battle/create", """{"groupId":8,"targetPosition":{"x":7,"y":5}}""", a => a.CreateBattle(8, Cell), One<UnitBattleData>()),
        ToWorld("DeleteBattles", "/game/battle/remove", """{"ids":[42]}""", a => a.DeleteBattles([42]), Nothing),
        ToWorld("TutorialCreateGroup", "/game/tutorial/create-units", """{"userId":3,"tileId":{"x":7,"y":5},"units":{"Archer":5}}""",
            a => a.TutorialCreateGroup(3, Cell, Army), One<UnitGroupData>()),
        ToWorld("TutorialCreateRoute", "/game/tutorial/create-route", """{"groupId":8,"route":[{"x":7,"y":5}]}""",
            a => a.TutorialCreateRoute(8, [Cell]), One<UnitRouteData>()),
        ToWorld("TutorialCreateBattle", "/game/tutorial/create-battle", """{"groupId":8,"targetPosition":{"x":7,"y":5}}""",
            a => a.TutorialCreateBattle(8, Cell), One<UnitBattleData>()),
        ToWorld("TutorialCreatePausedBattle", "/game/tutorial/create-paused-battle", """{"groupId":8,"targetPosition":{"x":7,"y":5}}""",
            a => a.TutorialCreatePausedBattle(8, Cell), One<UnitBattleData>()),
        ToWorld("TutorialResumePausedBattle", "/game/tutorial/resume-paused-battle", """{"taskId":17}""",
            a => a.TutorialResumePausedBattle(17), One<UnitBattleData>()),
        ToWorld("TutorialFinishWorld", "/game/tutorial/finish", null, a => a.TutorialFinishWorld(), Nothing),

        ToChat("SendMessage", "/game/chat/send", """{"userId":5,"text":"Hail"}""", a => a.SendMessage(5, "Hail"), Nothing),
        ToChat("GetChatOnlineStatus", "/game/chat/online", null,
            a => a.GetChatOnlineStatus(), new("""{"users":[{"userId":7},{"userId":8}]}""", u => $"{u.Objects![0].UserId} {u.Objects[1].UserId}")),
        ToChat("MuteUsers", "/game/chat/set-mute", """{"userId":12,"muteState":true}""",
            a => a.MuteUsers(12, true), new("""{"userId":7,"muteState":true}""", u => $"{u.UserId}")),

        ToWorld("CreateMessage", "/game/message/send", """{"userId":5,"subject":"","text":"Hail"}""",
            a => a.CreateMessage(5, "", "Hail"), One<MessageInfoData>()),
        ToWorld("RemoveMessages", "/game/message/remove", """{"messages":[]}""", a => a.RemoveMessages([]), Nothing),
        ToWorld("CancelMessages", "/game/message/cancel", """{"messages":[4,5]}""", a => a.CancelMessages([4, 5]), Nothing),
        ToWorld("GetMessages", "/game/message/get", null, a => a.GetMessages(), Many<MessageInfoData>("messages")),
        ToWorld("GetBattleResults", "/game/battle-result/get", null, a => a.GetBattleResults(), Many<BattleResultInfoData>("battles")),
        ToWorld("RemoveBattleResults", "/game/battle-result/remove", """{"battles":[4]}""", a => a.RemoveBattleResults([4]), Nothing),
        ToWorld("CreateDiplomacyOffer", "/game/war-peace/offer-diplomacy-status", """{"userId":5,"status":"Ally"}""",
            a => a.CreateDiplomacyOffer(5, UserRelationTypeId.Ally), One<DiplomacyOfferData>()),
        ToWorld("ConfirmDiplomacyStatus", "/game/war-peace/confirm-diplomacy-status", """{"id":31,"status":false}""",
            a => a.ConfirmDiplomacyStatus(31, false), Nothing),
        ToWorld("RemoveDiplomacyOffers", "/game/war-peace/remove-diplomacy-offers", """{"offers":[4]}""", a => a.RemoveDiplomacyOffers([4]), Nothing),
        ToWorld("CancelDiplomacyOffers", "/game/war-peace/cancel-diplomacy-offer", """{"offers":[4]}""", a => a.CancelDiplomacyOffers([4]), Nothing),
        ToWorld("GetDiplomacyOffers", "/game/war-peace/get-diplomacy-offers", null, a => a.GetDiplomacyOffers(), Many<DiplomacyOfferData>("diplomacyOffers")),
        ToWorld("Trade", "/game/market/trade", """{"sellResource":"Stone","sellResourceAmount":100,"purchaseResource":"Wood"}""",
            a => a.Trade(ResourceTypeId.Stone, 100, ResourceTypeId.Wood), Nothing),
        ToWorld("UseMarketOffer", "/game/market/use-offer", """{"offerId":17}""", a => a.UseMarketOffer(17), One<MarketOfferData>()),
        ToWorld("GetMarketOffers", "/game/market/offers", null, a => a.GetMarketOffers(), Many<MarketOfferData>("offers")),
        ToWorld("ResetMarketOffers", "/game/market/reset", null, a => a.ResetMarketOffers(), Many<MarketOfferData>("offers")),
        ToWorld("GetWorkers", "/game/internal-store/products", null, a => a.GetWorkers(), Workers),
        ToWorld("BuyWorker", "/game/internal-store/buy", """{"productId":2}""", a => a.BuyWorker(2), Workers),
        ToWorld("DisableSales", "/game/internal-store/sale-disable", """{"type":"worker"}""", a => a.DisableSales("worker"), Nothing),
        ToWorld("GetStoreOrderId", "/game/store/get-order", """{"store":"GooglePlay","productId":"ad"}""",
            a => a.GetStoreOrderId(StoreId.GooglePlay, "ad"), new("""{"result":"7"}""", o => o.Result)),
        ToWorld("ValidatePurchase", "/game/store/purchase", """{"store":"AppleAppStore","productId":"ad","transactionId":"t","receipt":"r=="}""",
            a => a.ValidatePurchase(StoreId.AppleAppStore, "ad", "t", "r=="),
            new("""{"result":"ValidationFailed"}""", r => r.Result == StoreErrorId.ValidationFailed ? "7" : "")),
        ToWorld("GetDailyQuests", "/game/daily-quests/get", null,
            a => a.GetDailyQuests(), new("""{"quests":[{"id":7}],"reward":{"Ale":8}}""", q => $"{q.Quests![0].Id} {q.Reward[ResourceTypeId.Ale]}")),
        ToWorld("CollectDailyQuestReward", "/game/daily-quests/collect-reward", """{"questId":17}""",
            a => a.CollectDailyQuestReward(17), One<DailyQuestInstanceData>()),
        ToWorld("CollectDailyQuestGlobalReward", "/game/daily-quests/collect-global-reward", null, a => a.CollectDailyQuestGlobalReward(), Nothing),
    ];

    /// <summary>
    /// Tells Make which route a row takes. It does not reach the row itself, where it becomes the
    /// two flags IsMain and IsChat.
    /// </summary>
    private enum Line
    {
        /// <summary>
        /// Sets IsMain; the test then expects the versioned /api/v prefix in front of the path.
        /// </summary>
        Main,
        /// <summary>
        /// Leaves both flags false, so the question is expected at the path exactly as written in
        /// the row.
        /// </summary>
        World,
        /// <summary>
        /// Sets IsChat; the question is then expected as a JSON frame on a socket, not as a POST,
        /// and the test must answer it by hand.
        /// </summary>
        Chat,
    }

    /// <summary>
    /// T ties the request to its answer at compile time. Where the answer is written as new(...), T
    /// comes from what the ask lambda returns: a.GetWorlds() fixes it, and only then does the
    /// reader's parameter get its type. A reader that uses a member the result lacks does not
    /// compile.
    /// </summary>
    private static Row ToMain<T>(string name, string path, string? body, Func<WwwServerApi, IServerRequest<T>> ask, Answer<T> answer) =>
        Make(Line.Main, name, path, body, ask, answer);

    /// <summary>
    /// Also serves the rows for messages, diplomacy, the market and the store, since the route and
    /// not the subject decides which helper fits.
    /// </summary>
    private static Row ToWorld<T>(string name, string path, string? body, Func<WwwServerApi, IServerRequest<T>> ask, Answer<T> answer) =>
        Make(Line.World, name, path, body, ask, answer);

    /// <summary>
    /// The path is written without a host, as in the other helpers; the test puts the server's
    /// address in front when it compares the frame's url.
    /// </summary>
    private static Row ToChat<T>(string name, string path, string? body, Func<WwwServerApi, IServerRequest<T>> ask, Answer<T> answer) =>
        Make(Line.Chat, name, path, body, ask, answer);

    /// <summary>
    /// Drops T so that the row can be stored beside others. The ask delegate converts to one
    /// returning plain IServerRequest, and the reader is wrapped in a lambda that casts the request
    /// back to IServerRequest&lt;T&gt; before taking its Result. Read must therefore be given a
    /// request that came from the same row's Ask, and a finished one: the tests expect an
    /// InvalidOperationException while the request is pending or after it failed.
    /// </summary>
    private static Row Make<T>(Line line, string name, string path, string? body, Func<WwwServerApi, IServerRequest<T>> ask, Answer<T> answer) =>
        new(line == Line.Main, line == Line.Chat, name, path, body, answer.Data, ask, request => answer.Read(((IServerRequest<T>)request).Result));

    /// <summary>
    /// For answers that are a single record: {"id":7} is read as "7". The constraint supplies the
    /// Id that the reader needs, so results without that base type write out their own answer.
    /// </summary>
    private static Answer<T> One<T>()
        where T : RemoteObjectData => new("""{"id":7}""", record => $"{record.Id}");

    /// <summary>
    /// The member name differs between requests while the result type does not. With two dollar
    /// signs only double braces are filled in, so Many&lt;UserInfoData&gt;("users") yields
    /// {"users":[{"id":7},{"id":8}]}, read as "7 8". Two entries are sent so that the order and the
    /// second element are checked too.
    /// </summary>
    private static Answer<DataArray<T>> Many<T>(string member)
        where T : RemoteObjectData => new($$"""{"{{member}}":[{"id":7},{"id":8}]}""", list => $"{list.Objects![0].Id} {list.Objects[1].Id}");

    /// <summary>
    /// One request with its expected question and its answer. IsMain and IsChat are never both true
    /// in rows built by Make, and both false means the world route. Body is the exact JSON
    /// expected, or null if the field must be absent altogether. Data is only the inner part of the
    /// reply. Ask starts a new request on each call, and Read may be called repeatedly on a
    /// finished one.
    /// </summary>
    public sealed record Row(
        bool IsMain, bool IsChat, string Name, string Path, string? Body, string Data,
        Func<WwwServerApi, IServerRequest> Ask, Func<IServerRequest, string> Read)
    {
        /// <summary>
        /// Wraps Data in the envelope of a successful reply, so for {"id":7} the text ends in
        /// "data":{"id":7}}. The timestamp is repeated as a literal in CatalogueTests and must
        /// change in both places; it is too large for a 32-bit integer, so it also shows that the
        /// value is kept whole. Chat replies need a requestId besides, which the test adds.
        /// </summary>
        public string Answer => $$"""{"success":true,"timestamp":1700000000123,"data":{{Data}}}""";
    }

    /// <param name="Read">Picks the ids from a result.</param>
    private sealed record Answer<T>(string Data, Func<T, string> Read);
}
