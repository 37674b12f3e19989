/*
 * Builds the window in which an e-mail address and a password are entered, and wires its closing
 * button to the RegisterEmailBehaviour that runs it.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class RegisterEmailScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Form(592);
        var view = new RegisterEmailBehaviour
        {
            Caption = window.Header(),
            EmailCaption = Caption(160),
            Email = window.TextField(Window.Side, 184, window.Inside, kind: TextKind.Email),
            PasswordCaption = Caption(290),
            Password = window.TextField(Window.Side, 314, window.Inside, kind: TextKind.Password),
            Register = window.Footer.Button(ButtonStyle.Primary),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // Wired here because the behaviour has no property for this button.
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);

        // Captions stand 24 above the top of their fields: 160 and 184, then 290 and 314. Move
        // both together.
        Label Caption(float cy) => window.Text(Theme.Label, Window.Side + 4, cy, window.Inside);
    }
}
