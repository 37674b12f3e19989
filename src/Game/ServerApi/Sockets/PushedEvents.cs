/*
 * Translates events that a server sends unasked into calls on an IServerEventHandler. Tell looks
 * up the event's name in a table and runs the entry it finds; the entry reads its fields from the
 * event's JSON and passes them on with the event's timestamp. The table and the shared list kinds
 * are built once and not changed afterwards. A new event needs an entry here and a method on the
 * handler.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.Game.ServerApi.Sockets;

/// <summary>What servers tell by themselves: the name of each event, what it carries, and who hears it.</summary>
internal static class PushedEvents
{
    /// <summary>
    /// List kinds that several entries use are made once, here; the other entries call List()
    /// whenever they run. This one serves removals, which carry bare ids: "users" and "buildings"
    /// hold numbers there but records in the events that add or update, so a field's name alone
    /// does not tell its kind.
    /// </summary>
    private static readonly JsonKind<int[]?> Ids = Int.Array();
    /// <summary>
    /// The type allows null, here as in the lists below, so a handler has to reckon with no list at
    /// all.
    /// </summary>
    private static readonly JsonKind<TileInfoData[]?> Tiles = MapFormats.Tile.List();
    /// <summary>
    /// Read under "buildings" when buildings change and again when battles do, so a change of this
    /// format touches both events.
    /// </summary>
    private static readonly JsonKind<TileBuildingInfoData[]?> Buildings = MapFormats.Building.List();
    /// <summary>
    /// Updated and collected chests have the same form; only the handler's method tells them apart.
    /// </summary>
    private static readonly JsonKind<BonusChestData[]?> Chests = MapFormats.BonusChest.List();
    /// <summary>
    /// Wherever groups are read, "tasks" is read from the same event, with a task format that
    /// differs from event to event.
    /// </summary>
    private static readonly JsonKind<UnitGroupData[]?> Groups = ArmyFormats.Group.List();
    /// <summary>
    /// Heroes come together with groups in each entry that reads them.
    /// </summary>
    private static readonly JsonKind<HeroInfoData[]?> Heroes = ArmyFormats.Hero.List();

    /// <summary>
    /// Names must match exactly, case included. A name entered twice would not throw: the later
    /// entry would replace the earlier one. For example, "TilesUpdated" reads "tiles" and calls
    /// TilesUpdated with that list and the time. "RealmStatisticsUpdated" names no field, because
    /// the event's data as a whole is the record. A chat message has its own "createTime" besides
    /// the event's time, and both are passed on.
    /// </summary>
    private static readonly Dictionary<string, Action<IServerEventHandler, JsonData, long>> Events = new()
    {
        ["Disconnect"] = (to, data, time) => to.Disconnect(data.Read("reason", Text), time),
        ["WorldUpdated"] = (to, data, time) => to.WorldUpdated(data.Read("data", WorldFormats.World), time),
        ["WorldFinished"] = (to, data, time) => to.WorldFinished(data.Read("data", WorldFormats.Finish), time),
        ["RealmStatisticsUpdated"] = (to, data, time) => to.RealmStatisticsUpdated(data.Read(EconomyFormats.Statistics), time),

        ["UsersAddedOrUpdated"] = (to, data, time) => to.UsersAddedOrUpdated(data.Read("users", UserFormats.User.List()), time),
        ["UsersRemoved"] = (to, data, time) => to.UsersRemoved(data.Read("users", Ids), time),
        ["UsersRealmUpdated"] = (to, data, time) => to.UsersRealmUpdated(data.Read("users", UserFormats.Realm.List()), time),

        ["ChatMessageReceived"] = (to, data, time) =>
            to.ChatMessageReceived(data.Read("senderUserId", Int), data.Read("recipientUserId", Int),
                data.Read("createTime", Long), data.Read("text", Text), time),
        ["ChatOnlineStatusUpdated"] = (to, data, time) => to.ChatOnlineStatusUpdated(data.Read("users", UserFormats.OnlineStatus.List()), time),
        ["MessagesAddedOrUpdated"] = (to, data, time) => to.MessagesAddedOrUpdated(data.Read("messages", SocialFormats.Message.List()), time),
        ["BattleResultsAddedOrUpdated"] = (to, data, time) => to.BattleResultsAddedOrUpdated(data.Read("battles", SocialFormats.BattleReport.List()), time),
        ["DiplomacyOffersAddedOrUpdated"] = (to, data, time) =>
            to.DiplomacyOffersAddedOrUpdated(data.Read("diplomacyOffers", SocialFormats.DiplomacyOffer.List()), time),

        ["UnitsAddedOrUpdated"] = (to, data, time) =>
            to.UnitsAddedOrUpdated(data.Read("groups", Groups), data.Read("tasks", TaskFormats.UnitSpawn.List()), time),
        ["HeroesAddedOrUpdated"] = (to, data, time) =>
            to.HeroesAddedOrUpdated(data.Read("heroes", Heroes), data.Read("groups", Groups), data.Read("tasks", TaskFormats.HeroSpawn.List()), time),

        ["TilesUpdated"] = (to, data, time) => to.TilesUpdated(data.Read("tiles", Tiles), time),
        ["TileBuildingsAddedOrUpdated"] = (to, data, time) =>
            to.TileBuildingsAddedOrUpdated(data.Read("tasks", TaskFormats.Construction.List()), data.Read("buildings", Buildings), time),
        ["TileBuildingsRemoved"] = (to, data, time) => to.TileBuildingsRemoved(data.Read("buildings", Ids), time),
        ["MapSignsAddedOrUpdated"] = (to, data, time) => to.MapSignsAddedOrUpdated(data.Read("mapSigns", MapFormats.MapSign.List()), time),
        ["BonusChestsAddedOrUpdated"] = (to, data, time) => to.BonusChestsAddedOrUpdated(data.Read("bonusChests", Chests), time),
        ["BonusChestsCollected"] = (to, data, time) => to.BonusChestsCollected(data.Read("bonusChests", Chests), time),
        ["DailyQuestsAddedOrUpdated"] = (to, data, time) => to.DailyQuestsAddedOrUpdated(data.Read("quests", EconomyFormats.Quests), time),
        ["TileRoadsAddedOrUpdated"] = (to, data, time) =>
            to.TileRoadsAddedOrUpdated(data.Read("roads", TaskFormats.Roads.List()), data.Read("tiles", Tiles), time),

        ["RoutesAddedOrUpdated"] = (to, data, time) => to.RoutesAddedOrUpdated(data.Read("tasks", TaskFormats.Route.List()), data.Read("groups", Groups), time),
        ["NpcRoutesAddedOrUpdated"] = (to, data, time) =>
            to.NpcRoutesAddedOrUpdated(data.Read("tasks", TaskFormats.NpcRoute.List()), data.Read("groups", Groups), time),
        ["MergesAddedOrUpdated"] = (to, data, time) =>
            to.MergesAddedOrUpdated(data.Read("tasks", TaskFormats.Merge.List()), data.Read("groups", Groups), data.Read("heroes", Heroes), time),
        ["UnmergesAddedOrUpdated"] = (to, data, time) =>
            to.UnmergesAddedOrUpdated(data.Read("tasks", TaskFormats.Unmerge.List()), data.Read("groups", Groups), data.Read("heroes", Heroes), time),
        ["CapturesAddedOrUpdated"] = (to, data, time) =>
            to.CapturesAddedOrUpdated(data.Read("tasks", TaskFormats.Capture.List()), data.Read("groups", Groups), data.Read("tiles", Tiles), time),
        ["BattlesAddedOrUpdated"] = (to, data, time) => to.BattlesAddedOrUpdated(
            data.Read("tasks", TaskFormats.Battle.List()),
            data.Read("groups", Groups),
            data.Read("heroes", Heroes),
            data.Read("tiles", Tiles),
            data.Read("buildings", Buildings),
            time),
    };

    /// <summary>Events that this game does not know are passed over: servers may be newer.</summary>
    public static void Tell(IServerEventHandler handler, ServerEvent told)
    {
        // An entry reads all its fields before it calls the handler, so when reading throws, the
        // handler has not been called. Nothing is caught here: the exception goes to the caller.
        if (Events.TryGetValue(told.Name, out var tell)) tell(handler, told.Data, told.Timestamp);
    }
}
