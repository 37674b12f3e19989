/*
 * Asks the current game server about the session, the player, the realm and the map, one HTTP
 * request for each method. AskWorld puts _gameServerUrl before each path: Login points it at the
 * main server, and LoginWorld or an accepted login answer moves it to a world, so the same call
 * may reach another server after a login. Answers only go back to the caller; the session fields
 * are left as they are.
 */
using Brindlemor.Game.ServerApi.Requests;
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.ServerApi;

// A world as a whole: the session, the player's realm and account, and the map.
public sealed partial class WwwServerApi
{
    /// <summary>Ratings are a bare list.</summary>
    private static readonly DataArrayKind<UserRankInfo> RatingRows = new(UserFormats.Rank.List());

    public IServerRequest<WorldInfo> GetWorldInfo() => AskWorld("/game/world/get-info", WorldFormats.World);

    public IServerRequest<GameRulesData> GetGameRules() => AskWorld("/game/realm/get-game-rules", RuleFormats.Rules);

    /// <summary>
    /// Shares its answer format with SetViewRect, so one handler can take the results of both.
    /// </summary>
    public IServerRequest<SyncData> Sync() => AskWorld("/game/realm/sync", TaskFormats.Sync);

    public IServerRequest<SyncData> SetViewRect(TileIdRect viewRect) =>
        AskWorld("/game/map/set-tile-view-rect", TaskFormats.Sync, new JsonBody().Add("viewRect", viewRect));

    /// <summary>
    /// Only tells the server. The sockets and the token stay until Disconnect or another login
    /// deals with them.
    /// </summary>
    public IServerRequest<UserInfoData> ExitWorld() => AskWorld("/game/world/exit", UserFormats.User);

    public IServerRequest<NoData> ResetGame() => AskWorld("/game/user/game-reset", Nothing);

    /// <summary>
    /// The method's name is listed in SecretRequests, which keeps the email and the password out of
    /// the log.
    /// </summary>
    public IServerRequest<UserInfoData> RegisterEmail(string email, string password) =>
        AskWorld("/game/auth/auth-by-email", UserFormats.User, new JsonBody().Add("email", email).Add("password", password));

    public IServerRequest<UserInfoData> RegisterFacebook(string facebookId) =>
        AskWorld("/game/auth/auth-by-fb", UserFormats.User, new JsonBody().Add("facebookId", facebookId));

    public IServerRequest<NoData> SavePlayerInfo(string name, int avatarId, int emblemId) =>
        AskWorld("/game/user/save-user-info", Nothing, new JsonBody().Add("name", name).Add("avatarId", avatarId).Add("emblemId", emblemId));

    public IServerRequest<DataArray<UserInfoData>> GetContacts() => AskWorld("/game/user/contacts", List("users", UserFormats.User));

    public IServerRequest<UserInfoData> GetPlayerInfo() => AskWorld("/game/user/has-identity", UserFormats.User);

    /// <summary>
    /// Answers with a RealmStateInfo, not with the RealmInfoData that GetRealmInfo returns.
    /// </summary>
    public IServerRequest<RealmStateInfo> CreateRealm(TileId position) =>
        AskWorld("/game/realm/create", AnswerFormats.Founding, new JsonBody().Add("position", position));

    /// <summary>
    /// The path speaks of the group that creates a realm, so do not take this for a general way to
    /// move armies.
    /// </summary>
    public IServerRequest<UnitHeroState> MoveGroupInstantly(int groupId, TileId targetPosition) =>
        AskWorld("/game/realm/move-realm-creator-group", AnswerFormats.Army, new JsonBody().Add("groupId", groupId).Add("targetPosition", targetPosition));

    public IServerRequest<RealmStatisticsData> GetRealmStatistics() => AskWorld("/game/realm/get-statistics", EconomyFormats.Statistics);

    /// <summary>
    /// Asks for a stretch of the ratings: 20 and 10 ask for ten rows from index 20.
    /// </summary>
    public IServerRequest<DataArray<UserRankInfo>> GetRealmRatingInfo(int startIndex, int count) =>
        AskWorld("/game/realm/get-rating-info", RatingRows, new JsonBody().Add("startIndex", startIndex).Add("count", count));

    public IServerRequest<UserInfoData> CollectDailyBonus() => AskWorld("/game/realm/collect-daily-bonus", UserFormats.User);

    public IServerRequest<RealmUpgradeData> StartRealmUpgrade(int buildingId, RealmUpgradeId type) =>
        AskWorld("/game/realm/upgrade", TaskFormats.RealmUpgrade, new JsonBody().Add("buildingId", buildingId).Add("type", type));

    /// <summary>
    /// Takes the id of the task, not that of the building which StartRealmUpgrade is given.
    /// </summary>
    public IServerRequest<RealmUpgradeData> CancelRealmUpgrade(int taskId) =>
        AskWorld("/game/realm/cancel", TaskFormats.RealmUpgrade, new JsonBody().Add("taskId", taskId));

    public IServerRequest<RealmInfoData> GetRealmInfo() => AskWorld("/game/realm/get-info", UserFormats.RealmInfo);

    public IServerRequest<TileMapData> GetTiles(TileId[]? tiles) => AskWorld("/game/map/get-tile", MapFormats.TileMap, new JsonBody().Add("tiles", tiles));

    /// <summary>
    /// Sends rectangles under the same key "tiles" that GetTiles uses for single cells, so path and
    /// argument type must stay together.
    /// </summary>
    public IServerRequest<TileMapData> GetTilesRect(TileIdRect[]? tiles) =>
        AskWorld("/game/map/get-tile-rect", MapFormats.TileMap, new JsonBody().Add("tiles", tiles));
}
