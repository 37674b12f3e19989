/*
 * Builds the popup for a new level: a wreath with the number in it above a window with the text,
 * and one button below. The animations are attached here but started by UserLevelUpBehaviour,
 * whose Initialize changes the number while PlayAnimation lets the wreath grow.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

internal static class UserLevelUpDialogScene
{
    private const float Width = 900;
    private const float Height = 420;

    /// <summary>The middle of the wreath, above the window.</summary>
    private const float WreathPlace = -202;

    public static SceneObject Build()
    {
        var ui = new Kit();
        ui.Reward(318);
        var window = ui.Window(Width, Height, hasVeil: false);
        // Moved down to leave room for the wreath, which reaches 422 above the window's upper
        // edge.
        window.Rect.AnchoredPosition = new Vector2(0, -190);
        // WreathPlace is a middle, so half of 440 is taken off: the part begins at 230 and -422,
        // and its own middle is 220, 220.
        var wreath = window.Part(Width / 2 - 220, WreathPlace - 220, 440, 440);
        wreath.Picture(220, 220, 440, "large/laurel");
        var level = wreath.Level(220, 220, 240);
        var text = window.Paragraph(Theme.Text.Of(30), 60, 112, Width - 120, 130, TextAlign.Center);
        // The number waits 0.3 and the wreath grows for 0.4, so the count begins just before the
        // wreath has its full size.
        var view = new UserLevelUpBehaviour
        {
            Caption = window.Banner(Width / 2, 6),
            Congratulation = text,
            Level = level,
            LevelAnimation = level.Host.Add(new IntTextUiAnimation { StartDelay = 0.3f, Duration = 0.4f }),
            NewLevelAnimation = wreath.Add(new ScaleUiAnimation { StartScale = 0.4f, Duration = 0.4f, Curve = Curve.Overshoot }),
            Share = Button(null),
            Continue = Button(ButtonStyle.Primary),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        var close = window.Close();
        // A long caption lies over the corner.
        close.Rect.AnchoredPosition -= new Vector2(0, 64);
        close.Clicked += view.OnClose;
        return ui.Scene(view);

        // Share and Continue get the same rectangle, 400 wide around the middle. That works
        // because the behaviour shows one of them at a time.
        Button Button(ButtonStyle? style) => window.Button(Width / 2 - 200, Height - 156, 400, 104, style, 30);
    }
}
