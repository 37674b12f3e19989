/*
 * Builds the dialog out of the kit's notice window, with its own icon, and hands the parts to
 * WelcomeDialogBehaviour.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class WelcomeDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var notice = ui.Notice();
        notice.Icon.Sprite = ui.Sprites["broken_shield"];
        // The initialisers run from top to bottom, so Menu is put into the footer before Restart.
        return ui.Scene(new WelcomeDialogBehaviour
        {
            Header = notice.Window.Header(),
            Message = notice.Message,
            Menu = notice.Footer.Button(),
            Restart = notice.Footer.Button(ButtonStyle.Primary),
            ShowAnimation = notice.Window.PopIn(),
            HideAnimation = notice.Window.PopOut(),
        });
    }
}
