/*
 * Runs the form for an e-mail address and a password: it sets the texts, leads the focus from one
 * field to the next and hands both entries to RegisterEmailState, which does the request and the
 * closing.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class RegisterEmailBehaviour : QuiltarBehaviour<RegisterEmailState>
{
    public required Label Caption { get; init; }
    public required Label EmailCaption { get; init; }
    public required TextField Email { get; init; }
    public required Label PasswordCaption { get; init; }
    public required TextField Password { get; init; }
    public required Button Register { get; init; }

    protected internal override void OnStart()
    {
        Caption.Text = "user_profile.login_email".Localized();
        EmailCaption.Text = "game.email".Localized();
        PasswordCaption.Text = "game.password".Localized();
        Register.Text = "buttons.login".Localized();
        Register.Clicked += OnButtonClick;
        Register.Clicked += OnRegister;
        Email.Entered += Password.Focus;
        // Enter in the password field registers just as the button does, but without
        // OnButtonClick.
        Password.Entered += OnRegister;
        Email.Focus();
    }

    private void OnRegister()
    {
        // With either field empty nothing is sent and no message appears. Length is all that is
        // tested here.
        if (Email.Text.Length > 0 && Password.Text.Length > 0) ParentState!.Register(Email.Text, Password.Text);
    }
}
