/*
 * Sends the orders for units, heroes and armies, each as one HTTP request to the current game
 * server through AskWorld. An order that starts something usually answers with the data of what
 * was started, read with one of the TaskFormats, while the Delete and Dismiss orders tell only
 * success or failure. Nothing is checked or changed on this side: arguments go into the JsonBody
 * as given, and the caller has to apply the answer. The tutorial's orders work the same way under
 * paths of their own.
 */
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.ServerApi;

// Units, heroes, what armies do, and the tutorial's own orders.
public sealed partial class WwwServerApi
{
    public IServerRequest<UnitSpawnData> CreateUnits(int buildingId, UnitTypeId type, int count) =>
        AskWorld("/game/unit/create", TaskFormats.UnitSpawn, new JsonBody().Add("buildingId", buildingId).Add("type", type).Add("count", count));

    /// <summary>
    /// The key is "id" here but "taskId" in CancelUnitUpgrade, so the two bodies are not
    /// interchangeable. The answer also differs from that of CreateUnits: a UnitSpawnState, not the
    /// spawn itself.
    /// </summary>
    public IServerRequest<UnitSpawnState> CancelUnit(int id) => AskWorld("/game/unit/cancel", AnswerFormats.Training, new JsonBody().Add("id", id));

    /// <summary>
    /// Two pairs of lists, units with heroes, the second pair for the garrison. Both hero lists are
    /// int[], so swapping them compiles and sends the wrong split. The tile is given by an int, not
    /// a TileId.
    /// </summary>
    public IServerRequest<UnitHeroState> SetGarrisonStatus(
        int tileId, UnitArray unitTypes, int[] heroes, UnitArray garrisonUnitTypes, int[] garrisonHeroes) =>
        AskWorld("/game/unit/set-garrison", AnswerFormats.Army, new JsonBody()
            .Add("tileId", tileId)
            .Add("unitTypes", unitTypes)
            .Add("heroes", heroes)
            .Add("garrisonUnitTypes", garrisonUnitTypes)
            .Add("garrisonHeroes", garrisonHeroes));

    public IServerRequest<UnitUpgradeData> UpgradeUnit(int buildingId, UnitTypeId unitType) =>
        AskWorld("/game/user-realm/upgrade-unit", TaskFormats.UnitUpgrade, new JsonBody().Add("buildingId", buildingId).Add("unitType", unitType));

    /// <summary>
    /// Answers in the same format as UpgradeUnit, unlike the cancelling of units and heroes, which
    /// answer with a state.
    /// </summary>
    public IServerRequest<UnitUpgradeData> CancelUnitUpgrade(int taskId) =>
        AskWorld("/game/user-realm/cancel-unit-upgrade", TaskFormats.UnitUpgrade, new JsonBody().Add("taskId", taskId));

    /// <summary>
    /// One group for each call, while DismissHeroes takes a list.
    /// </summary>
    public IServerRequest<NoData> DismissUnits(int groupId) => AskWorld("/game/unit/remove", Nothing, new JsonBody().Add("groupId", groupId));

    /// <summary>
    /// Both arguments are int, so their order matters: the hero's id first, then the building.
    /// RespawnHero has the same body and answer and differs only in its path.
    /// </summary>
    public IServerRequest<HeroSpawnData> CreateHero(int id, int buildingId) =>
        AskWorld("/game/hero/create", TaskFormats.HeroSpawn, new JsonBody().Add("id", id).Add("buildingId", buildingId));

    public IServerRequest<HeroSpawnData> RespawnHero(int id, int buildingId) =>
        AskWorld("/game/hero/respawn", TaskFormats.HeroSpawn, new JsonBody().Add("id", id).Add("buildingId", buildingId));

    /// <summary>
    /// Answers with a HeroSpawnState, where CreateHero and RespawnHero answer with HeroSpawnData.
    /// </summary>
    public IServerRequest<HeroSpawnState> CancelHero(int id) => AskWorld("/game/hero/task-cancel", AnswerFormats.Hiring, new JsonBody().Add("id", id));

    public IServerRequest<NoData> DismissHeroes(int[] heroes) => AskWorld("/game/hero/kill", Nothing, new JsonBody().Add("heroes", heroes));

    public IServerRequest<DataArray<HeroStoreItemData>> GetAltarHeroes() =>
        AskWorld("/game/hero/list-available", List("heroes", ArmyFormats.HeroStoreItem));

    /// <summary>
    /// Route and targets may each be null and are handed to JsonBody as they are, under their keys.
    /// </summary>
    public IServerRequest<UnitRouteData> CreateRoute(int groupId, TileId[]? route, TileId[]? attackTargets) =>
        AskWorld("/game/route/create", TaskFormats.Route, new JsonBody().Add("groupId", groupId).Add("route", route).Add("attackTargets", attackTargets));

    /// <summary>
    /// Takes several ids at once, as do the other Delete orders, so one request can remove many.
    /// </summary>
    public IServerRequest<NoData> DeleteRoutes(int[] ids) => AskWorld("/game/route/remove", Nothing, new JsonBody().Add("ids", ids));

    /// <summary>
    /// The first group is the one ordered and the second its target; swapped, the call still
    /// compiles but asks for the opposite merge.
    /// </summary>
    public IServerRequest<UnitMergeData> CreateMerge(int groupId, int targetGroupId) =>
        AskWorld("/game/merge/create", TaskFormats.Merge, new JsonBody().Add("groupId", groupId).Add("targetGroupId", targetGroupId));

    public IServerRequest<NoData> DeleteMerges(int[] ids) => AskWorld("/game/merge/remove", Nothing, new JsonBody().Add("ids", ids));

    /// <summary>
    /// Names what goes to the target tile, units and heroes apart, and leaves the rest of the group
    /// unmentioned.
    /// </summary>
    public IServerRequest<UnitUnmergeData> CreateUnmerge(int groupId, UnitArray targetUnits, int[] targetHeroes, TileId targetTileId) =>
        AskWorld("/game/unmerge/create", TaskFormats.Unmerge, new JsonBody()
            .Add("groupId", groupId)
            .Add("targetUnits", targetUnits)
            .Add("targetHeroes", targetHeroes)
            .Add("targetTileId", targetTileId));

    public IServerRequest<NoData> DeleteUnmerges(int[] ids) => AskWorld("/game/unmerge/remove", Nothing, new JsonBody().Add("ids", ids));

    public IServerRequest<UnitCaptureData> CreateCapture(int groupId) =>
        AskWorld("/game/capture-tile/create", TaskFormats.Capture, new JsonBody().Add("groupId", groupId));

    public IServerRequest<NoData> DeleteCaptures(int[] ids) => AskWorld("/game/capture-tile/remove", Nothing, new JsonBody().Add("ids", ids));

    /// <summary>
    /// The target is a cell, not a group or a battle id.
    /// </summary>
    public IServerRequest<UnitBattleData> CreateBattle(int groupId, TileId targetPosition) =>
        AskWorld("/game/battle/create", TaskFormats.Battle, new JsonBody().Add("groupId", groupId).Add("targetPosition", targetPosition));

    public IServerRequest<NoData> DeleteBattles(int[] ids) => AskWorld("/game/battle/remove", Nothing, new JsonBody().Add("ids", ids));

    /// <param name="tileId">The cell itself, unlike everywhere else.</param>
    public IServerRequest<UnitGroupData> TutorialCreateGroup(int userId, TileId tileId, UnitArray units) =>
        AskWorld("/game/tutorial/create-units", ArmyFormats.Group, new JsonBody().Add("userId", userId).Add("tileId", tileId).Add("units", units));

    /// <summary>
    /// Has no attack targets, unlike CreateRoute, but reads the answer with the same format.
    /// </summary>
    public IServerRequest<UnitRouteData> TutorialCreateRoute(int groupId, TileId[]? route) =>
        AskWorld("/game/tutorial/create-route", TaskFormats.Route, new JsonBody().Add("groupId", groupId).Add("route", route));

    public IServerRequest<UnitBattleData> TutorialCreateBattle(int groupId, TileId targetPosition) =>
        AskWorld("/game/tutorial/create-battle", TaskFormats.Battle, new JsonBody().Add("groupId", groupId).Add("targetPosition", targetPosition));

    /// <summary>
    /// Same body and answer as TutorialCreateBattle; only the path asks for the pause.
    /// TutorialResumePausedBattle later names the battle by a task id, not by group and target.
    /// </summary>
    public IServerRequest<UnitBattleData> TutorialCreatePausedBattle(int groupId, TileId targetPosition) =>
        AskWorld("/game/tutorial/create-paused-battle", TaskFormats.Battle, new JsonBody().Add("groupId", groupId).Add("targetPosition", targetPosition));

    public IServerRequest<UnitBattleData> TutorialResumePausedBattle(int taskId) =>
        AskWorld("/game/tutorial/resume-paused-battle", TaskFormats.Battle, new JsonBody().Add("taskId", taskId));

    public IServerRequest<NoData> TutorialFinishWorld() => AskWorld("/game/tutorial/finish", Nothing);
}
