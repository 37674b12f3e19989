/*
 * Turns each action on buildings, resources, map signs, roads and boosts into a question for
 * AskWorld. A method gives the path, the format that reads the answer, and a JSON body whose field
 * names are part of the agreement with the server. Nothing is checked or changed here beforehand;
 * the caller learns the outcome from the request it gets back. Tile, building, sign and task ids
 * are mostly plain ints, so the compiler does not notice when they are mixed up.
 */
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.ServerApi;

// Buildings, resources, map signs, roads and boosts.
public sealed partial class WwwServerApi
{
    /// <summary>
    /// Takes a tile, as the building has no id yet; the calls that change a building take its own
    /// id.
    /// </summary>
    public IServerRequest<TileBuildingState> CreateBuilding(int tileId, TileBuildingId type) =>
        AskWorld("/game/building/create", AnswerFormats.Building, new JsonBody().Add("tileId", tileId).Add("type", type));

    public IServerRequest<TileBuildingState> UpgradeBuilding(int buildingId) =>
        AskWorld("/game/building/upgrade", AnswerFormats.Building, new JsonBody().Add("buildingId", buildingId));

    public IServerRequest<TileBuildingState> CancelBuilding(int buildingId) =>
        AskWorld("/game/building/cancel", AnswerFormats.Building, new JsonBody().Add("buildingId", buildingId));

    public IServerRequest<TileBuildingState> RemoveBuilding(int buildingId) =>
        AskWorld("/game/building/remove", AnswerFormats.Building, new JsonBody().Add("buildingId", buildingId));

    public IServerRequest<TileBuildingState> SetBuildingIncomeSchema(int buildingId, int schemaIndex) =>
        AskWorld("/game/building/set-income-schema", AnswerFormats.Building, new JsonBody().Add("buildingId", buildingId).Add("schemaIndex", schemaIndex));

    /// <summary>
    /// Shares the field name "buildings" and the answer's "storage" with CollectResources, but
    /// sends BuildingResources instead of tile ids, to another path. The two can't stand in for
    /// each other.
    /// </summary>
    public IServerRequest<DataArray<TileBuildingStorageInfo>> CollectResourcesEx(BuildingResources[]? buildings) =>
        AskWorld("/game/user-balance/collect-resources", List("storage", EconomyFormats.BuildingStorage), new JsonBody().Add("buildings", buildings));

    public IServerRequest<DataArray<TileBuildingStorageInfo>> CollectResources(TileId[]? buildings) =>
        AskWorld("/game/user-balance/collect-resource-storage", List("storage", EconomyFormats.BuildingStorage), new JsonBody().Add("buildings", buildings));

    public IServerRequest<MapSignData> CreateMapSign(TileId position, UserGroupId recipient, string text) =>
        AskWorld("/game/map-sign/create", MapFormats.MapSign, new JsonBody().Add("position", position).Add("recipient", recipient).Add("text", text));

    /// <summary>
    /// Wants the sign's own id, not the position that CreateMapSign took.
    /// </summary>
    public IServerRequest<NoData> RemoveMapSign(int signId) => AskWorld("/game/map-sign/remove", Nothing, new JsonBody().Add("signId", signId));

    /// <summary>
    /// Roads have no id of their own here: creating, upgrading, cancelling and removing all name
    /// the tile.
    /// </summary>
    public IServerRequest<TileRoadsConstructionData> CreateRoads(int tileId) =>
        AskWorld("/game/road/create", TaskFormats.Roads, new JsonBody().Add("tileId", tileId));

    public IServerRequest<TileRoadsConstructionData> UpgradeRoads(int tileId) =>
        AskWorld("/game/road/upgrade", TaskFormats.Roads, new JsonBody().Add("tileId", tileId));

    public IServerRequest<NoData> CancelRoads(int tileId) => AskWorld("/game/road/cancel", Nothing, new JsonBody().Add("tileId", tileId));

    public IServerRequest<NoData> RemoveRoads(int tileId) => AskWorld("/game/road/remove", Nothing, new JsonBody().Add("tileId", tileId));

    /// <summary>
    /// Boosts name the running task, not what it works on: a building upgraded by its buildingId is
    /// boosted by a taskId. The answer has the same format as that of the upgrade.
    /// </summary>
    public IServerRequest<TileBuildingState> BoostBuilding(int taskId) =>
        AskWorld("/game/building/boost", AnswerFormats.Building, new JsonBody().Add("taskId", taskId));

    public IServerRequest<TileRoadsConstructionData> BoostRoads(int taskId) =>
        AskWorld("/game/road/boost", TaskFormats.Roads, new JsonBody().Add("taskId", taskId));

    public IServerRequest<RealmUpgradeData> BoostRealmUpgrade(int taskId) =>
        AskWorld("/game/realm/boost-upgrade", TaskFormats.RealmUpgrade, new JsonBody().Add("taskId", taskId));

    public IServerRequest<UnitUpgradeData> BoostUnitUpgrade(int taskId) =>
        AskWorld("/game/user-realm/boost-unit-upgrade", TaskFormats.UnitUpgrade, new JsonBody().Add("taskId", taskId));

    /// <summary>
    /// Several tasks in one question, with "taskIds" in place of "taskId" and a path of its own;
    /// the answer is read like that for a single task.
    /// </summary>
    public IServerRequest<UnitSpawnState> BoostCreateUnitsEx(int[] taskIds) =>
        AskWorld("/game/unit/boost-many", AnswerFormats.Training, new JsonBody().Add("taskIds", taskIds));

    public IServerRequest<UnitSpawnState> BoostCreateUnits(int taskId) =>
        AskWorld("/game/unit/boost", AnswerFormats.Training, new JsonBody().Add("taskId", taskId));

    public IServerRequest<HeroSpawnState> BoostHero(int taskId) =>
        AskWorld("/game/hero/boost", AnswerFormats.Hiring, new JsonBody().Add("taskId", taskId));
}
