/*
 * Binds the paths of army, hero and upgrade orders to the parts of the game world that carry them
 * out. AddTo runs once per table and only registers; each lambda runs when its request comes,
 * reads its arguments from the JSON and passes them on. The format given beside a path describes
 * the answer. No rule of the game is checked here: that is left to the called parts, and a new
 * order needs just another entry.
 */
using Brindlemor.LocalServer.World;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>Orders that concern soldiers and heroes.</summary>
internal static class ArmyRequests
{
    public static void AddTo(RequestTable table, GameWorld world)
    {
        // The type is read by name with Undefined as the fallback, so Training.Start may be handed
        // that value.
        table.Add("/game/unit/create", TaskFormats.UnitSpawn, arguments => world.Training.Start(
            arguments.Read("buildingId", Int), arguments.Read("type", NameOr(UnitTypeId.Undefined)), arguments.Read("count", Int)));
        table.Add("/game/unit/cancel", AnswerFormats.Training, arguments => world.Training.Cancel(arguments.Read("id", Int)));
        table.Add("/game/unit/boost-many", AnswerFormats.Training, arguments => world.Training.Boost(ReadIds(arguments, "taskIds")));
        // The first pair of units and heroes is read apart from the garrison pair, and their order
        // in the call decides which is which. The tile comes as a plain number here, whereas a
        // split reads its target as a Cell.
        table.Add("/game/unit/set-garrison", AnswerFormats.Army, arguments => world.Garrisons.Change(
            arguments.Read("tileId", Int),
            arguments.Read("unitTypes", Units),
            ReadIds(arguments, "heroes"),
            arguments.Read("garrisonUnitTypes", Units),
            ReadIds(arguments, "garrisonHeroes")));

        table.Add("/game/user-realm/upgrade-unit", TaskFormats.UnitUpgrade, arguments =>
            world.Smithy.Start(arguments.Read("buildingId", Int), arguments.Read("unitType", NameOr(UnitTypeId.Undefined))));
        table.Add("/game/user-realm/cancel-unit-upgrade", TaskFormats.UnitUpgrade, arguments => world.Smithy.Cancel(arguments.Read("taskId", Int)));
        table.Add("/game/user-realm/boost-unit-upgrade", TaskFormats.UnitUpgrade, arguments => world.Smithy.Boost(arguments.Read("taskId", Int)));

        // Needs no arguments; the offers are wrapped in an object under "heroes".
        table.Add("/game/hero/list-available", ArmyFormats.HeroStoreItem.List().In("heroes"), _ => world.Altar.GetOffers());
        table.Add("/game/hero/create", TaskFormats.HeroSpawn, arguments => world.Altar.Hire(arguments.Read("id", Int), arguments.Read("buildingId", Int)));
        table.Add("/game/hero/respawn", TaskFormats.HeroSpawn, arguments => world.Altar.Heal(arguments.Read("id", Int), arguments.Read("buildingId", Int)));
        // Cancelling reads "id" but boosting "taskId": the names belong to the protocol and must
        // match what the client sends.
        table.Add("/game/hero/task-cancel", AnswerFormats.Hiring, arguments => world.Altar.Cancel(arguments.Read("id", Int)));
        table.Add("/game/hero/boost", AnswerFormats.Hiring, arguments => world.Altar.Boost(arguments.Read("taskId", Int)));

        // GetIdle turns the group id into the army before the cells are read, as arguments are
        // evaluated from left to right. A missing route or target list becomes an empty one.
        table.Add("/game/route/create", TaskFormats.Route, arguments => world.Marches.Start(
            world.Armies.GetIdle(arguments.Read("groupId", Int)),
            arguments.Read("route", Cell.Array()) ?? [],
            arguments.Read("attackTargets", Cell.Array()) ?? []));
        table.Add("/game/merge/create", TaskFormats.Merge, arguments =>
            world.Merges.Start(arguments.Read("groupId", Int), arguments.Read("targetGroupId", Int)));
        table.Add("/game/unmerge/create", TaskFormats.Unmerge, arguments => world.Merges.Split(
            arguments.Read("groupId", Int), arguments.Read("targetUnits", Units), ReadIds(arguments, "targetHeroes"), arguments.Read("targetTileId", Cell)));
        table.Add("/game/capture-tile/create", TaskFormats.Capture, arguments => world.Captures.Start(arguments.Read("groupId", Int)));
        table.Add("/game/battle/create", TaskFormats.Battle, arguments =>
            world.Battles.Start(world.Armies.GetIdle(arguments.Read("groupId", Int)), arguments.Read("targetPosition", Cell)));

        // These orders to stop take several ids at once and are registered without an answer
        // format.
        table.Add("/game/route/remove", arguments => world.Marches.Stop(ReadIds(arguments, "ids")));
        table.Add("/game/merge/remove", arguments => world.Merges.Stop(ReadIds(arguments, "ids")));
        table.Add("/game/capture-tile/remove", arguments => world.Captures.Stop(ReadIds(arguments, "ids")));
        table.Add("/game/battle/remove", arguments => world.Battles.Stop(ReadIds(arguments, "ids")));
    }

    /// <summary>
    /// A list left out of the request becomes empty, so the called parts get no null.
    /// </summary>
    private static int[] ReadIds(JsonData arguments, string name) => arguments.Read(name, Int.Array()) ?? [];
}
