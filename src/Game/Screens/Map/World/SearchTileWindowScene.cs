/*
 * Builds the window of the coordinate search: two number fields side by side, a line for the error
 * below them, and the button in the footer. The parts are handed to a SearchTileWindowBehaviour,
 * which gives them their texts and reactions.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

internal static class SearchTileWindowScene
{
    /// <summary>The longest number of a cell, with its sign.</summary>
    private const int Digits = 6;

    public static SceneObject Build()
    {
        var ui = new Kit();
        // Without a veil: the player sees where the search goes.
        var window = ui.Window(900, 528, hasVeil: false);
        // Two halves and a gap of 28 fill the inside: with 800 inside each half is 386, and the
        // second begins 414 after the first.
        var half = (window.Inside - 28) / 2;
        var error = window.Part(Window.Side, 282, window.Inside, 44);
        error.Picture(22, 22, 40, "error");
        window.Text(Theme.Label, Window.Side, 156, half).Text = "X";
        window.Text(Theme.Label, Window.Side + half + 28, 156, half).Text = "Y";
        var view = new SearchTileWindowBehaviour
        {
            RootGo = window,
            LabelText = window.Header(),
            XInput = window.TextField(Window.Side, 180, half, kind: TextKind.Number, limit: Digits),
            YInput = window.TextField(Window.Side + half + 28, 180, half, kind: TextKind.Number, limit: Digits),
            Error = error,
            ErrorText = error.Text(Theme.Text.In(Theme.Bad), 56, 22, window.Inside - 56),
            SearchButton = window.Footer.Button(ButtonStyle.Primary),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // Wired after the view is made, since the handler belongs to it.
        window.Close().Clicked += view.OnCloseClicked;
        // The window starts hidden and waits to be shown.
        window.Host.Active = false;
        return ui.Scene(view);
    }
}
