using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Foundation.Services;

public static class TavroUtility
{
    public static TavroAsyncQueue CreateAsyncQueue(Component parentBehaviour) => new("", parentBehaviour);

    /// <summary>Starts a routine and gives what completes with it.</summary>
    public static TavroWaitHandle CreateWaitObject(Component parentBehaviour, IEnumerator method)
    {
        ArgumentNullException.ThrowIfNull(parentBehaviour);
        ArgumentNullException.ThrowIfNull(method);
        return new TavroWaitHandle(parentBehaviour.StartRoutine(method));
    }

    /// <summary>Gives what completes with a routine that runs already.</summary>
    public static TavroWaitHandle CreateWaitObject(Component parentBehaviour, Routine method)
    {
        ArgumentNullException.ThrowIfNull(parentBehaviour);
        ArgumentNullException.ThrowIfNull(method);
        return new TavroWaitHandle(method);
    }

    /// <summary>Runs the action in the next frame of the main thread; callable from any thread.</summary>
    public static void RunOnMainThread(Action action) => TavroAppRoot.AppTools?.ThreadManager.RunOnMainThread(action);

    /// <summary>Switches every canvas on the object and below it on or off for the pointer.</summary>
    public static void EnableUiInput(SceneObject root, bool enabled)
    {
        foreach (var raycaster in root.GetAllInChildren<CanvasRaycaster>(true)) raycaster.IsEnabled = enabled;
    }
}
