using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Scenes;
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.ServerApi;

/// <summary>
/// The way to the servers: one operation for each request, which starts at once. Ids are those that a server gave: of cells, buildings,
/// tasks, armies, heroes, offers, messages.
/// </summary>
public interface IServerApi
{
    // Main server
    IServerRequest<NoData> ClearUserNotifications();
    IServerRequest<DataArray<WorldInfo>> GetWorlds();
    IServerRequest<UserBankInfo> GetUserBank();
    IServerRequest<WorldFinishInfo> GetWorldFinishInfo();
    IServerRequest<DataArray<UserRankInfo>> GetGlobalRatingInfo(int startIndex, int count);
    IServerRequest<UserInfoData> RegisterEmailMain(string email, string password);
    IServerRequest<UserInfoData> RegisterFacebookMain(string facebookId);

    // World session
    IServerRequest<WorldInfo> GetWorldInfo();
    IServerRequest<GameRulesData> GetGameRules();
    IServerRequest<SyncData> Sync();
    IServerRequest<SyncData> SetViewRect(TileIdRect viewRect);
    IServerRequest<UserInfoData> ExitWorld();
    IServerRequest<NoData> ResetGame();

    // Accounts and users
    IServerRequest<UserInfoData> RegisterEmail(string email, string password);
    IServerRequest<UserInfoData> RegisterFacebook(string facebookId);
    IServerRequest<NoData> SavePlayerInfo(string name, int avatarId, int emblemId);
    IServerRequest<DataArray<UserInfoData>> GetContacts();

    // Realm
    IServerRequest<RealmStateInfo> CreateRealm(TileId position);
    IServerRequest<UnitHeroState> MoveGroupInstantly(int groupId, TileId targetPosition);
    IServerRequest<RealmStatisticsData> GetRealmStatistics();
    IServerRequest<DataArray<UserRankInfo>> GetRealmRatingInfo(int startIndex, int count);
    IServerRequest<UserInfoData> CollectDailyBonus();
    IServerRequest<RealmUpgradeData> StartRealmUpgrade(int buildingId, RealmUpgradeId type);
    IServerRequest<RealmUpgradeData> CancelRealmUpgrade(int taskId);

    // Map
    IServerRequest<TileMapData> GetTiles(TileId[]? tiles);
    IServerRequest<TileMapData> GetTilesRect(TileIdRect[]? tiles);

    // Buildings
    IServerRequest<TileBuildingState> CreateBuilding(int tileId, TileBuildingId type);
    IServerRequest<TileBuildingState> UpgradeBuilding(int buildingId);
    IServerRequest<TileBuildingState> CancelBuilding(int buildingId);
    IServerRequest<TileBuildingState> RemoveBuilding(int buildingId);
    IServerRequest<TileBuildingState> SetBuildingIncomeSchema(int buildingId, int schemaIndex);
    IServerRequest<DataArray<TileBuildingStorageInfo>> CollectResourcesEx(BuildingResources[]? buildings);
    IServerRequest<MapSignData> CreateMapSign(TileId position, UserGroupId recipient, string text);

    // Roads
    IServerRequest<TileRoadsConstructionData> CreateRoads(int tileId);
    IServerRequest<TileRoadsConstructionData> UpgradeRoads(int tileId);
    IServerRequest<NoData> CancelRoads(int tileId);
    IServerRequest<NoData> RemoveRoads(int tileId);

    // Boosts
    IServerRequest<TileBuildingState> BoostBuilding(int taskId);
    IServerRequest<TileRoadsConstructionData> BoostRoads(int taskId);
    IServerRequest<RealmUpgradeData> BoostRealmUpgrade(int taskId);
    IServerRequest<UnitUpgradeData> BoostUnitUpgrade(int taskId);
    IServerRequest<UnitSpawnState> BoostCreateUnitsEx(int[] taskIds);
    IServerRequest<HeroSpawnState> BoostHero(int taskId);

    // Units
    IServerRequest<UnitSpawnData> CreateUnits(int buildingId, UnitTypeId type, int count);
    IServerRequest<UnitSpawnState> CancelUnit(int id);
    IServerRequest<UnitHeroState> SetGarrisonStatus(int tileId, UnitArray unitTypes, int[] heroes, UnitArray garrisonUnitTypes, int[] garrisonHeroes);
    IServerRequest<UnitUpgradeData> UpgradeUnit(int buildingId, UnitTypeId unitType);
    IServerRequest<UnitUpgradeData> CancelUnitUpgrade(int taskId);

    // Heroes
    IServerRequest<HeroSpawnData> CreateHero(int id, int buildingId);
    IServerRequest<HeroSpawnData> RespawnHero(int id, int buildingId);
    IServerRequest<HeroSpawnState> CancelHero(int id);
    IServerRequest<NoData> DismissHeroes(int[] heroes);
    IServerRequest<DataArray<HeroStoreItemData>> GetAltarHeroes();

    // Routes, merges, captures and battles
    IServerRequest<UnitRouteData> CreateRoute(int groupId, TileId[]? route, TileId[]? attackTargets);
    IServerRequest<NoData> DeleteRoutes(int[] ids);
    IServerRequest<UnitMergeData> CreateMerge(int groupId, int targetGroupId);
    IServerRequest<NoData> DeleteMerges(int[] ids);
    IServerRequest<UnitCaptureData> CreateCapture(int groupId);
    IServerRequest<NoData> DeleteCaptures(int[] ids);
    IServerRequest<UnitBattleData> CreateBattle(int groupId, TileId targetPosition);
    IServerRequest<NoData> DeleteBattles(int[] ids);

    // Tutorial worlds
    IServerRequest<UnitGroupData> TutorialCreateGroup(int userId, TileId tileId, UnitArray units);
    IServerRequest<UnitRouteData> TutorialCreateRoute(int groupId, TileId[]? route);
    IServerRequest<UnitBattleData> TutorialCreateBattle(int groupId, TileId targetPosition);
    IServerRequest<UnitBattleData> TutorialCreatePausedBattle(int groupId, TileId targetPosition);
    IServerRequest<UnitBattleData> TutorialResumePausedBattle(int taskId);
    IServerRequest<NoData> TutorialFinishWorld();

    // Chat
    IServerRequest<NoData> SendMessage(int userId, string text);
    IServerRequest<DataArray<UserOnlineStatusInfo>> GetChatOnlineStatus();
    IServerRequest<UserOnlineStatusInfo> MuteUsers(int userId, bool muteState);

    // Mail and battle reports
    IServerRequest<MessageInfoData> CreateMessage(int userId, string subject, string text);
    IServerRequest<NoData> RemoveMessages(int[] messages);
    IServerRequest<NoData> CancelMessages(int[] messages);
    IServerRequest<DataArray<MessageInfoData>> GetMessages();
    IServerRequest<DataArray<BattleResultInfoData>> GetBattleResults();
    IServerRequest<NoData> RemoveBattleResults(int[] battles);

    // Diplomacy
    IServerRequest<DiplomacyOfferData> CreateDiplomacyOffer(int userId, UserRelationTypeId status);
    IServerRequest<NoData> ConfirmDiplomacyStatus(int id, bool status);
    IServerRequest<NoData> RemoveDiplomacyOffers(int[] offers);
    IServerRequest<DataArray<DiplomacyOfferData>> GetDiplomacyOffers();

    // Market
    IServerRequest<NoData> Trade(ResourceTypeId sellResource, int sellResourceAmount, ResourceTypeId purchaseResource);
    IServerRequest<MarketOfferData> UseMarketOffer(int offerId);
    IServerRequest<DataArray<MarketOfferData>> GetMarketOffers();
    IServerRequest<DataArray<MarketOfferData>> ResetMarketOffers();

    // Worker store and rewarded adverts
    IServerRequest<WorkerStoreInfo> GetWorkers();
    IServerRequest<WorkerStoreInfo> BuyWorker(int productId);
    IServerRequest<NoData> DisableSales(string type);
    IServerRequest<StoreOrderId> GetStoreOrderId(StoreId store, string productId);
    IServerRequest<StoreResult> ValidatePurchase(StoreId store, string productId, string transactionId, string receipt);

    // Daily quests
    IServerRequest<DailyQuestsInfo> GetDailyQuests();
    IServerRequest<DailyQuestInstanceData> CollectDailyQuestReward(int questId);
    IServerRequest<NoData> CollectDailyQuestGlobalReward();

    /// <summary>The main server of the latest login.</summary>
    ServerId ServerId { get; }

    /// <summary>The socket for events is alive, and nothing was reported as lost since the login.</summary>
    bool IsConnected { get; }

    /// <summary>Writes all requests and answers to the log.</summary>
    bool LogEnabled { get; set; }

    /// <summary>Hears what the servers push. There is one at a time.</summary>
    IServerEventHandler? EventHandler { get; set; }

    /// <summary>The server's base address, without a slash at its end; empty when there is no such server.</summary>
    string GetServerUrl(ServerId serverId);

    /// <summary>Logs in to the main server that was used last.</summary>
    IServerRequest<LoginInfo> Login();
    IServerRequest<LoginInfo> Login(ServerId serverId);

    /// <summary>Enters a world; all world requests go there from now on.</summary>
    IServerRequest<LoginInfo> LoginWorld(string deviceId, string worldUrl, ResourceArray resources, int[]? heroes);

    IServerRequest<ResourceBundle> LoadAssetBundle(IAssetBundleInfo bundleInfo);
    IServerRequest<DataArray<IAssetBundleInfo>> LoadAssetsManifest();
    IServerRequest<NoData> SendFeedback(int userId, string userName, string email, string text);

    /// <summary>Opens the sockets that the latest login named. What comes back is done when each is open or has failed for the first time.</summary>
    IWaitable InitializeSocketConnections();

    IServerRequest<NoData> InitializePushNotifications(string pushNotificationToken);

    /// <summary>Closes the sockets and keeps the session.</summary>
    void DropSocketConnection();

    /// <summary>Ends the session: closes the sockets, and answers that are still to come fail.</summary>
    void Disconnect();
}
