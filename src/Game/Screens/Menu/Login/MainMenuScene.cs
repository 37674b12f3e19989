/*
 * Builds the main menu with all its substates in one scene. Build makes the login, start and pause
 * parts first, because the common MainMenuBehaviour needs the login's root and its handlers go to
 * buttons of the other two. The remaining views are made after that, and all but the login are
 * switched off. Each helper gets a part of its own and returns a view with its controls filled in.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The land behind the menu, and one part for each of its substates.</summary>
internal static class MainMenuScene
{
    /// <summary>
    /// Used again by the parts that cover the logo, so that the cover looks like the land behind
    /// it.
    /// </summary>
    private const string Background = "backgrounds/menu";
    /// <summary>
    /// The left edge shared by the hint, the download plate, the progress plate and the maintenance
    /// lines.
    /// </summary>
    private const float Left = 120;

    private static readonly TextStyle LineStyle = new(28, FontWeight.Medium, Theme.Cream);

    public static SceneObject Build()
    {
        var ui = new Kit();
        ui.Backdrop(Background);
        ui.Pinned(Alignment.UpperLeft).Part(104, 92, 860, 116).Add(new Picture { Sprite = ui.Sprites["large/logo"] });

        var login = Login(ui.Part("login"));
        var start = Start(ui.Part("start"));
        var pause = Pause(ui.Part("pause"));
        var menu = new MainMenuBehaviour
        {
            LoadingPanel = login.RootGo,
            SelectServer = ui.Pinned(Alignment.UpperRight).Hex(1820, 90, "settings"),
        };
        menu.SelectServer.Clicked += menu.OnSelectServerButtonClicked;
        // Both views have these two buttons through their base class, and the same handlers serve
        // them.
        foreach (var buttons in (MainMenuSubstateBehaviourBase[])[start, pause])
        {
            buttons.Settings.Clicked += menu.OnSettingsButtonClicked;
            buttons.Rating.Clicked += menu.OnOpenRatingDialogClicked;
        }
        // The pause menu has two reset buttons, and both lead to the same handler.
        pause.Reset.Clicked += menu.OnResetButtonClicked;
        pause.ResetOnly.Clicked += menu.OnResetButtonClicked;

        var scene = ui.Scene(menu);
        scene.Tag = "MainCamera";
        // Added apart from the loop below, which switches views off: the login must stay visible
        // from the start.
        scene.Add(login);
        QuiltarSubstateBehaviour[] others = [Worlds(ui.Part("worlds")), Maintenance(ui.Part("maintenance")), Agreement(ui.Part("agreement"))];
        foreach (var view in (QuiltarSubstateBehaviour[])[start, pause, .. others])
        {
            // Switched off before it joins the scene, so that it does not show together with the
            // login.
            view.RootGo.Active = false;
            scene.Add(view);
        }
        return scene;
    }

    private static QuiltarLoginBehaviour Login(Kit ui)
    {
        var area = ui.Pinned(Alignment.LowerLeft);
        var hint = Line(area, 896);

        var download = area.Part(0, 0, 0, 76);
        download.Rect.Pin(Alignment.UpperLeft).AnchoredPosition = new Vector2(Left, -858);
        // Hidden until there is a download to tell of.
        download.Host.Active = false;
        download.Add(new Picture { Sprite = ui.Sprites["frames/plate"] });
        // The plate was made with a width of 0; it gets its real one here, from the steps and the
        // bar that the layout below sets side by side, with 40 of padding at both ends and 28
        // between them.
        download.Add(new ContentFitter { FitsWidth = true });
        download.Add(new HorizontalLayout { Padding = new Padding(40, 0, 40, 0), Spacing = 28, ChildAlignment = Alignment.MiddleLeft });
        var steps = download.Part(0, 0, 0, 76).Add(Area.LabelOf(LineStyle with { KeepsDigitsStill = true }, Alignment.MiddleLeft));

        var line = area.Frame("plate", Left, 954, 1680, 84);
        var caption = line.Text(new TextStyle(28, FontWeight.Bold, Theme.Cream) { IsCapitals = true }, 40, 42, 200);
        // The fade's group sits on the area that holds the hint, the download plate and the
        // progress plate, so all of them go together, from 1 to 0 in 0.2 seconds. The backdrop
        // lies outside it and stays.
        return new QuiltarLoginBehaviour
        {
            RootGo = ui.Screen,
            Fade = area.Add(new FadeUiAnimation { CanvasGroup = area.Add(new AlphaGroup()), StartAlpha = 1, FinishAlpha = 0, Duration = 0.2f }),
            Caption = caption,
            Progress = line.Bar(70, 24, 1580, 36, Theme.Gold),
            Hint = hint.Host.Add(new GameHintBehaviour { HintText = hint }),
            DownloadSteps = download,
            DownloadStepsText = steps,
            DownloadProgress = download.Bar(0, 0, 420, 30, Theme.Gold),
        };
    }

    private static QuiltarStartBehaviour Start(Kit ui)
    {
        var column = ui.MenuColumn();
        // The initializer's order is the order in which the buttons are added to the column, so
        // moving a line moves its button.
        return new QuiltarStartBehaviour
        {
            RootGo = ui.Screen,
            ButtonsLayout = column.Host.Get<LayoutGroup>()!,
            World = ui.MenuButton(column, "world_map", isMain: true),
            Rating = ui.MenuButton(column, "rating"),
            Settings = ui.MenuButton(column, "settings"),
            Player = Player(ui),
        };
    }

    private static QuiltarPauseBehaviour Pause(Kit ui)
    {
        var column = ui.MenuColumn();
        // Here too the lines set the order of the column. Continue and ResetOnly both have the
        // look of a main button, while Reset is an ordinary one further down.
        return new QuiltarPauseBehaviour
        {
            RootGo = ui.Screen,
            ButtonsLayout = column.Host.Get<LayoutGroup>()!,
            Continue = ui.MenuButton(column, "play", isMain: true),
            ResetOnly = ui.MenuButton(column, "reset", isMain: true),
            Rating = ui.MenuButton(column, "rating"),
            Settings = ui.MenuButton(column, "settings"),
            Reset = ui.MenuButton(column, "reset"),
            Exit = ui.MenuButton(column, "exit"),
            Player = Player(ui),
        };
    }

    private static QuiltarWorldSelectionBehaviour Worlds(Kit ui)
    {
        // The game's name would look out behind the window.
        ui.Backdrop(Background);
        return WorldSelectionScene.Build(ui);
    }

    private static QuiltarMaintenanceBehaviour Maintenance(Kit ui)
    {
        var area = ui.Pinned(Alignment.LowerLeft);
        // The two lines are 96 apart and 76 high, which leaves a gap of 20.
        return new QuiltarMaintenanceBehaviour { RootGo = ui.Screen, Message = Line(area, 896), BottomMessage = Line(area, 992) };
    }

    private static QuiltarUserAgreementBehaviour Agreement(Kit ui)
    {
        // Hides the logo here as well, since Build puts it behind all the parts.
        ui.Backdrop(Background);
        var window = ui.Window(1520, 900);
        var well = window.Frame("well", Window.Side, Window.Top, window.Inside, 564);
        var list = well.List(36, 8, 1329, 548, 20);
        (list.Layout.Stretches, list.Layout.Padding) = (true, new Padding(0, 20, 33, 20));
        return new QuiltarUserAgreementBehaviour
        {
            RootGo = ui.Screen,
            Caption = window.Header(),
            List = list,
            Paragraph = () =>
            {
                // Each call adds one more label to the list, so the view can make as many
                // paragraphs as the agreement has. The label starts with no size of its own; the
                // list's layout, set to stretch above, gives it its width.
                var label = ui.Child(list.Content, 0, 0).Add(Area.LabelOf(LineStyle, Alignment.UpperLeft));
                (label.Wraps, label.MinFontSize) = (true, 0);
                return label;
            },
            Accept = window.Footer.Button(ButtonStyle.Primary),
        };
    }

    /// <summary>One line of text on a plate that is as wide as it.</summary>
    private static Label Line(Area area, float cy) => area.Plate("plate", Left, cy, 76, LineStyle, TextAlign.Left, 80);

    /// <summary>
    /// Start and pause each get a panel of their own in the same place, as each view is shown and
    /// hidden with its own root.
    /// </summary>
    private static PlayerPanel Player(Kit ui) => PlayerPanel.Build(ui.Pinned(Alignment.UpperRight), 1496, 28);
}
