/*
 * Builds the settings window: four rows for sound and graphics, a row for map rotation under its
 * heading, and language and feedback side by side at the bottom. Row makes the frame with picture
 * and caption, and the local Slider puts a control into it. The ranges and the order of toggles
 * set here are what SettingsBehaviour and SettingsState count on.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Menu;

internal static class SettingsScene
{
    private const float RowHeight = 84;
    private const float ControlLeft = 420;
    private const float ChoiceGap = 8;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1140, 868);
        var caption = window.Header();
        var close = window.Close();
        var home = window.HeaderButton("home");

        var sound = Row(window, 0, "sound");
        var music = Row(window, 92, "music");
        var graphics = Row(window, 184, "graphics");
        var shadows = Row(window, 276, "shadows");
        // Rows follow each other in steps of 92, which leaves 8 between them. The fourth ends at
        // 276 + 84 = 360; the heading stands 32 below that and this row 24 below the heading. The
        // wider caption fits because a switch needs far less room than a slider.
        var rotation = Row(window, 416, "rotate", captionWidth: 720);
        // Leaves 40 free at the right end of the row.
        var controlWidth = window.Inside - ControlLeft - 40;

        // Made ahead of the view, because its range from 1 to 3 in whole steps has to be set
        // before a value is shown.
        var quality = Slider(graphics);
        (quality.Max, quality.Min, quality.WholeNumbers) = (3, 1, true);

        var choices = shadows.Row.Part(ControlLeft, 10, controlWidth, 64);
        var shadowsQuality = choices.Add(new ToggleTab());
        // Four toggles and three gaps fill the width: 600 would give (600 - 24) / 4 = 144, with
        // toggles at 0, 152, 304 and 456.
        var choice = (controlWidth - 3 * ChoiceGap) / 4;
        // Made before the other three, as the first toggle is the one for no shadows; it has a
        // picture and no text.
        choices.Choice(0, 0, choice, 64, shadowsQuality, picture: "close");
        // ToList is needed: Select alone would create no toggle until the list was read, and would
        // create them anew at each reading.
        var texts = Enumerable.Range(1, 3)
            .Select(i => choices.Choice(i * (choice + ChoiceGap), 0, choice, 64, shadowsQuality).Host.GetInChildren<Label>()!).ToList();

        // Two halves with 20 between them: an inside of 1000 gives 490 each, and the right one
        // starts at 510.
        var half = window.Inside / 2 - 10;
        return ui.Scene(new SettingsBehaviour
        {
            Caption = caption,
            Close = close,
            Home = home,
            SoundCaption = sound.Caption,
            SoundVolume = Slider(sound),
            MusicCaption = music.Caption,
            MusicVolume = Slider(music),
            GraphicsCaption = graphics.Caption,
            GraphicsQuality = quality,
            ShadowsCaption = shadows.Caption,
            ShadowsQuality = shadowsQuality,
            ShadowsTexts = texts,
            ControlsCaption = Heading(window, 392),
            MapRotationCaption = rotation.Caption,
            MapRotation = rotation.Row.Switch(ControlLeft + controlWidth - 100, RowHeight / 2),
            LanguageCaption = Heading(window, 532),
            Language = window.Dropdown(Window.Side, Window.Top + 556, half),
            Languages = [new("English", ui.Sprites["flag_en"]), new("Русский", ui.Sprites["flag_ru"])],
            Feedback = window.Button(Window.Side + window.Inside - half, Window.Top + 556, half, RowHeight, picture: "feedback"),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        });

        Slider Slider((Area Row, Label) row) => row.Row.Slider(ControlLeft, RowHeight / 2, controlWidth);
    }

    /// <summary>
    /// The usual caption width ends at 94 + 310 = 404, just short of the controls at 420.
    /// </summary>
    private static (Area Row, Label Caption) Row(Window window, float y, string picture, float captionWidth = 310)
    {
        var row = window.Frame("row", Window.Side, Window.Top + y, window.Inside, RowHeight);
        row.Picture(50, RowHeight / 2, 54, picture);
        return (row, row.Text(new TextStyle(28, FontWeight.SemiBold, Theme.Cream), 94, RowHeight / 2, captionWidth));
    }

    private static Label Heading(Window window, float cy) => window.Text(Theme.Label with { IsCapitals = true }, Window.Side + 4, Window.Top + cy, 600);
}
