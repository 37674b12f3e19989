using System.Diagnostics;
using System.Globalization;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Map;

namespace Brindlemor.Game.App;

/// <summary>Ends the game with the third picture of the map, in which everything is there, and tells the seconds since the process began.</summary>
public sealed class StartTimer : Component, ISteps
{
    private const int Pictures = 3;

    private int _seen;

    public void Step(float seconds)
    {
        // The gift of the day may lie over it.
        var screens = (TavroAppRoot.AppTools?.StateManager as TavroAppStateManager)?.States ?? [];
        if (!screens.Any(screen => screen is GameMapState { ActiveSubstate: GameMapController }) || _seen++ < Pictures) return;
        var started = Process.GetCurrentProcess().StartTime;
        System.Console.WriteLine((TimeProvider.System.GetLocalNow() - started).TotalSeconds.ToString("0.000", CultureInfo.InvariantCulture));
        Stage.Window?.Close();
    }
}
