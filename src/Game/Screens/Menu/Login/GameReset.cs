using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Gives up the player's realm and begins anew in the same world.</summary>
internal static class GameReset
{
    /// <summary>Asks before there is something to lose.</summary>
    public static void Ask(Action agreed) => TavroAppRoot.AppTools!.AskBeforeLoss(
        GameInfo.Instance is { World.IsLesson: true } ? "reset.lesson_text" : "reset.text", "reset.title", agreed);

    /// <param name="server">Its current world is meant.</param>
    /// <param name="events">Where it is told of, if at all.</param>
    public static IEnumerator Run(IServerApi server, IGameSettings settings, IGameEvents? events = null)
    {
        var tools = TavroAppRoot.AppTools!;
        var request = server.ResetGame();
        settings.IsWorldLoadedAfterReset = true;
        // The box goes also when the screen does, or the connection, whose loss brings a dialog of its own: it would hold the player for ever.
        using (tools.WaitBox(null)) yield return request;
        if (request.IsRefused)
        {
            tools.MessageBox(request.Explain(), null, PopupMessageTypeId.Error);
            yield break;
        }
        // Where no answer came, or none that can be read, the next login shows what the server has done.
        events?.RealmResetClicked();
        tools.StateManager.PopAll();
        tools.StateManager.PushState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = true, ServerId = server.ServerId });
    }
}
