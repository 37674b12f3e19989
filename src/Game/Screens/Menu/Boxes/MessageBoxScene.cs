/*
 * Builds both faces of the message box, a dialog and a wait window, as separate parts of one
 * scene, so that MessageBoxBehaviour can show either.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class MessageBoxScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var dialog = ui.Part("dialog");
        var notice = dialog.Notice();
        var wait = ui.Part("wait");
        // Has to start hidden: MessageBoxBehaviour.Step counts only while both windows are off,
        // and would never hide a wait window that was already on.
        wait.Screen.Host.Active = false;
        return ui.Scene(new MessageBoxBehaviour
        {
            DialogWindow = dialog.Screen,
            Title = notice.Window.Header(),
            Message = notice.Message,
            Icon = notice.Icon,
            Cancel = notice.Footer.Button(),
            Ok = notice.Footer.Button(ButtonStyle.Primary),
            RedOk = notice.Footer.Button(ButtonStyle.Danger),
            ShowAnimation = notice.Window.PopIn(),
            HideAnimation = notice.Window.PopOut(),
            WaitWindow = wait.Screen,
            WaitMessage = wait.WaitBox().Message,
        });
    }
}
