/*
 * Hooks the orders of a lesson up to the staging of its world. AddTo only fills the table; the
 * arguments are read and the world is changed later, when RequestTable.Answer runs a handler under
 * the gate of the clock.
 */
using Brindlemor.LocalServer.World;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>How a lesson moves its story on.</summary>
internal static class LessonRequests
{
    public static void AddTo(RequestTable table, GameWorld world)
    {
        // Here tileId is read as a Cell, while the building and road orders read theirs as an Int.
        table.Add("/game/tutorial/create-units", ArmyFormats.Group, arguments => world.Staging.Recruit(
            arguments.Read("userId", Int), arguments.Read("tileId", Cell), arguments.Read("units", Units)));
        table.Add("/game/tutorial/create-route", TaskFormats.Route, arguments => world.Staging.March(
            arguments.Read("groupId", Int), arguments.Read("route", Cell.Array()) ?? []));
        table.Add("/game/tutorial/create-battle", TaskFormats.Battle, arguments => Attack(arguments, isPaused: false));
        table.Add("/game/tutorial/create-paused-battle", TaskFormats.Battle, arguments => Attack(arguments, isPaused: true));
        table.Add("/game/tutorial/resume-paused-battle", TaskFormats.Battle, arguments => world.Staging.Resume(arguments.Read("taskId", Int)));
        table.Add("/game/tutorial/finish", _ => world.Ending.Finish());

        // Both battle addresses read the same two arguments here, so only isPaused tells them
        // apart.
        UnitBattleData Attack(JsonData arguments, bool isPaused) =>
            world.Staging.Attack(arguments.Read("groupId", Int), arguments.Read("targetPosition", Cell), isPaused);
    }
}
