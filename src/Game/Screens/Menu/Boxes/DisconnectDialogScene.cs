/*
 * Builds the disconnect dialog from a notice with a heading, and hands its parts to
 * DisconnectDialogBehaviour.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class DisconnectDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var notice = ui.Notice(hasHeading: true);
        // The initializer runs from top to bottom, so its lines also set the order in which the
        // footer's buttons are made: Menu, Reset, Reload, Ok.
        return ui.Scene(new DisconnectDialogBehaviour
        {
            Header = notice.Window.Header(),
            Icon = notice.Icon,
            MessageCaption = notice.Heading,
            MessageDescription = notice.Message,
            Menu = notice.Footer.Button(),
            Reset = notice.Footer.Button(ButtonStyle.Primary),
            Reload = notice.Footer.Button(ButtonStyle.Primary),
            Ok = notice.Footer.Button(ButtonStyle.Primary),
            ShowAnimation = notice.Window.PopIn(),
            HideAnimation = notice.Window.PopOut(),
        });
    }
}
