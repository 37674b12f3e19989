/*
 * Lets one random event befall the running game at each call of Strike and returns a line for the
 * diary that tells what it was. The events act on the local server's world, on the clock or on the
 * stage, and the direct changes to the world are made under its Gate. An event that the present
 * world doesn't allow falls through to "Nothing". The Random comes from the caller, so each draw
 * here also shifts the choices of whoever shares it.
 */
using Brindlemor.GameCommon.Serialization;
using Brindlemor.Tests.Game.Screens.Battle;
using Brindlemor.Tests.LocalServer;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>What happens to a player without his doing, more of it than in any real world.</summary>
internal sealed class Fate(TestGame game, Random random)
{
    /// <returns>What it was.</returns>
    public string Strike()
    {
        var world = game.Servers.World;
        var isOpen = !world.Plan.IsLesson && world.State.IsVisited && !world.State.IsFinished;
        // Of 14 numbers, 0 to 3 are battles, and 12 and 13 have no case, so at least one call in
        // seven does nothing.
        var fate = random.Next(14);
        switch (fate)
        {
            case < 4 when isOpen:
                var (name, begin) = LocalWar.Battles.ElementAt(random.Next(LocalWar.Battles.Count));
                // Not each battle finds its place in each world; a failed start becomes a note and
                // doesn't end the game.
                try
                {
                    begin(new LocalWar(game));
                }
                catch (Exception)
                {
                    return $"No place for a battle: {name}";
                }
                return $"A battle: {name}";
            // An open world gets 0 or 20,000 with even odds, so the player may also become poor.
            case 4:
                // A lesson relies on what it has given.
                game.Servers.MakeRich(isOpen ? random.Next(2) * 20_000 : 20_000);
                return "Another fortune";
            case 5 when isOpen:
                lock (world.Gate) world.Fame.Earn(random.Next(2000), random.Next(50));
                return "Fame";
            case 6 when isOpen:
                game.Servers.FinishQuests();
                return "All quests are done";
            case 7 when isOpen:
                lock (world.Gate) world.State.GiftDay = world.Today - 1;
                return "A gift waits";
            case 8 when world.Plan.Minutes > 0:
                lock (world.Gate) world.Ending.Finish();
                return "The world ends";
            case 9:
                lock (world.Gate) world.Push("Disconnect", new JsonBody().Add("reason", "disconnect.inactivity"));
                return "The server says goodbye";
            case 10:
                // The leap comes before the pause and the return, so the game meets the lost time
                // when it wakes.
                game.Clock.Leap(random.Next(1800));
                game.Stage.Pause(true);
                game.Stage.Pause(false);
                // The click that wakes it does nothing else.
                game.Step();
                return "The computer slept";
            // The second draw makes this rare: 1/14 × 1/3, or one call in 42.
            case 11 when isOpen && random.Next(3) == 0:
                lock (world.Gate) world.Founding.GiveUp();
                return "The realm is lost";
            default:
                return "Nothing";
        }
    }
}
