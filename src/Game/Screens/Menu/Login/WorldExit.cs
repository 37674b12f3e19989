using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Leaves the world for good.</summary>
internal static class WorldExit
{
    /// <param name="screen">Where the player has asked for it.</param>
    public static void Ask(Component screen, IServerApi server, IGameEvents events)
    {
        var isLesson = GameInfo.Instance is { World.IsLesson: true };
        TavroAppRoot.AppTools!.AskBeforeLoss(isLesson ? "exit.lesson_text" : "exit.text", isLesson ? "exit.lesson_title" : "exit.title", () =>
        {
            events.ExitWorld(GameInfo.Instance?.World.Name ?? "");
            screen.StartRoutine(Run(screen, server));
        });
    }

    private static IEnumerator Run(Component screen, IServerApi server)
    {
        var tools = TavroAppRoot.AppTools!;
        var request = server.ExitWorld();
        using (tools.WaitBox(null)) yield return request;
        if (request.IsCompletedSuccessfully)
        {
            GoToMenu(null);
            yield break;
        }
        // Whoever can't leave may try again, or stay.
        tools.ConfirmationBox(request.Explain(), null, PopupMessageTypeId.Error).PopupClosed += (_, e) =>
        {
            if (e.Command == PopupCommandId.Ok) screen.StartRoutine(Run(screen, server));
            // Perhaps only the answer was lost, and the player has left: the login tells where he is.
            else if (!request.IsRefused) GoToMenu(new MainMenuState.PushParams { IsLoginRequired = true, ServerId = server.ServerId });
        };

        void GoToMenu(MainMenuState.PushParams? how)
        {
            tools.StateManager.PopAll();
            tools.StateManager.PushState<MainMenuState>(how);
        }
    }
}
