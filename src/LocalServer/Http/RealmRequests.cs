/*
 * Maps the addresses for founding a realm, building, roads, research and signs to the parts of the
 * world that carry them out. AddTo must run only once for a table, because its dictionary throws
 * on a path that is there already. Handlers run one at a time under the gate of the clock. After
 * each that succeeds, RequestTable pushes the changes of the treasury if the table wakes a world,
 * so no handler here does that itself.
 */
using Brindlemor.LocalServer.World;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>Orders that concern the player's land, its buildings and what is made in them.</summary>
internal static class RealmRequests
{
    public static void AddTo(RequestTable table, GameWorld world)
    {
        table.Add("/game/realm/create", AnswerFormats.Founding, arguments => world.Founding.Found(arguments.Read("position", Cell)));
        table.Add("/game/realm/move-realm-creator-group", AnswerFormats.Army, arguments =>
            world.Founding.Move(arguments.Read("groupId", Int), arguments.Read("targetPosition", Cell)));

        // A building is created by tile, but upgraded, cancelled and removed by its own id.
        table.Add("/game/building/create", AnswerFormats.Building, arguments =>
            world.Construction.Create(arguments.Read("tileId", Int), arguments.Read("type", NameOr(TileBuildingId.None))));
        table.Add("/game/building/upgrade", AnswerFormats.Building, arguments => world.Construction.Upgrade(arguments.Read("buildingId", Int)));
        table.Add("/game/building/cancel", AnswerFormats.Building, arguments => world.Construction.Cancel(arguments.Read("buildingId", Int)));
        table.Add("/game/building/remove", AnswerFormats.Building, arguments => world.Construction.Remove(arguments.Read("buildingId", Int)));
        // Boost names the running task, not the building: an id of the one kind must not be passed
        // for the other.
        table.Add("/game/building/boost", AnswerFormats.Building, arguments => world.Construction.Boost(arguments.Read("taskId", Int)));
        table.Add("/game/building/set-income-schema", AnswerFormats.Building, arguments =>
            world.Production.Choose(arguments.Read("buildingId", Int), arguments.Read("schemaIndex", Int)));
        // A missing list of buildings is read as null and becomes an empty array, so Collect gets
        // an array in either case.
        table.Add("/game/user-balance/collect-resources", EconomyFormats.BuildingStorage.Array().In("storage"), arguments =>
            world.Production.Collect(arguments.Read("buildings", EconomyFormats.Collection.Array()) ?? []));

        // Creating and upgrading a road are the same order, told apart by nothing but the path. A
        // change to Roads.Upgrade therefore affects both.
        table.Add("/game/road/create", TaskFormats.Roads, arguments => world.Roads.Upgrade(arguments.Read("tileId", Int)));
        table.Add("/game/road/upgrade", TaskFormats.Roads, arguments => world.Roads.Upgrade(arguments.Read("tileId", Int)));
        // Without a format the answer tells only that it was done, so the game learns nothing
        // about the road from it.
        table.Add("/game/road/cancel", arguments => world.Roads.Cancel(arguments.Read("tileId", Int)));
        table.Add("/game/road/remove", arguments => world.Roads.Remove(arguments.Read("tileId", Int)));
        table.Add("/game/road/boost", TaskFormats.Roads, arguments => world.Roads.Boost(arguments.Read("taskId", Int)));

        // The fallback is the number -1, cast because C# lets an enum hold a value it does not
        // name. Start has to be ready for it.
        table.Add("/game/realm/upgrade", TaskFormats.RealmUpgrade, arguments =>
            world.Research.Start(arguments.Read("buildingId", Int), arguments.Read("type", NameOr((RealmUpgradeId)(-1)))));
        table.Add("/game/realm/cancel", TaskFormats.RealmUpgrade, arguments => world.Research.Cancel(arguments.Read("taskId", Int)));
        table.Add("/game/realm/boost-upgrade", TaskFormats.RealmUpgrade, arguments => world.Research.Boost(arguments.Read("taskId", Int)));

        table.Add("/game/map-sign/create", MapFormats.MapSign, arguments => world.Wilds.WriteSign(
            arguments.Read("position", Cell), arguments.Read("recipient", NameOr(UserGroupId.All)), arguments.Read("text", PlainText)));
    }
}
