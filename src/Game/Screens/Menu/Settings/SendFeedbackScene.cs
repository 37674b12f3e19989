/*
 * Builds the feedback form: address, letter with a counter, and the send button in the footer. The
 * limit of 1000 set here is what the counter shows.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class SendFeedbackScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Form(810);
        // Email and OwnComputer lie on the same spot, and the view shows one of them. The letter
        // runs from 92 to 452 below Window.Top, so the counter at 422 falls within its lower end.
        var view = new SendFeedbackBehaviour
        {
            Caption = window.Header(),
            Email = window.TextField(Window.Side, Window.Top, window.Inside, kind: TextKind.Email),
            OwnComputer = window.Paragraph(Theme.Text.Of(28), Window.Side, Window.Top, window.Inside, 76),
            Feedback = window.TextField(Window.Side, Window.Top + 92, window.Inside, 360, limit: 1000),
            SymbolsCounter = window.Text(Theme.Small.In(Theme.Muted), Window.Side + window.Inside - 24, Window.Top + 422, 200, TextAlign.Right),
            Send = window.Footer.Button(ButtonStyle.Primary),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // Connected last, because the handler belongs to the view, which has to exist first.
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }
}
