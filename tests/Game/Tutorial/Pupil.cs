/*
 * Plays the game through its input like a person who knows nothing but what the screen shows.
 * Enter opens a lesson from the start screen; PlayUntil then repeats Act until a condition holds,
 * and Act does one thing that fits the screen or reports that there is nothing to do. Dawdle does
 * something random instead. Note calls Looks and then writes the deed down, so a failure can tell
 * what was done last.
 */
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Tutorial;
using Brindlemor.Tests.Game.Screens.Menu;
using Xunit;

namespace Brindlemor.Tests.Game.Tutorial;

/// <summary>Has never seen the game. Looks at the screen and clicks what is pointed at, else the one button there is.</summary>
internal sealed class Pupil(TestGame game)
{
    private const string Name = "Alvarin";

    /// <summary>What he did, and where.</summary>
    public List<string> Deeds { get; } = [];

    /// <summary>Called before each deed.</summary>
    public Action? Looks { get; set; }

    /// <summary>
    /// Searched anew at each use and null until a loaded scene has hints; the last one found
    /// counts.
    /// </summary>
    private GameHints? Hints =>
        game.Stage.Scenes.Loaded.SelectMany(scene => scene.Roots).Select(root => root.Get<GameHints>()).LastOrDefault(hints => hints != null);

    /// <summary>Chooses a lesson from the list of worlds.</summary>
    public void Enter(string lesson)
    {
        game.Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        game.Await<QuiltarStartSubstate>();
        game.Step(0.5);
        game.Click(game.View<QuiltarStartBehaviour>().World);
        game.Click(game.FindWorld(lesson).ClickArea);
        game.Await<MessageBoxState>();
        game.Step(0.5);
        game.Click(game.View<MessageBoxBehaviour>().Ok);
        game.Await<TutorialMapState>();
    }

    /// <summary>Plays until something is true.</summary>
    public void PlayUntil(Func<bool> isTrue, string what, int seconds = 900)
    {
        // The condition is asked before each action, so callers may also act in it. The time is
        // the game's own: at 0.2 seconds for an idle round, 900 seconds are about 4500 idle rounds
        // before the failure.
        for (var start = game.Clock.UnixNow; !isTrue();)
        {
            Assert.True(
                game.Clock.UnixNow - start < seconds,
                $"The lesson stops before {what}. On the screen is {game.Screens.TopState?.Name}.\n"
                    + $"{string.Join('\n', Deeds.TakeLast(25))}\n{string.Join('\n', game.Errors)}");
            // Act moves the game on when it does something; otherwise this step has to, or the
            // time limit would never come nearer.
            if (!Act()) game.Step(0.2);
        }
    }

    /// <returns>Whether there was anything to do.</returns>
    public bool Act()
    {
        // Before the lesson there is nobody to point at anything.
        if (Hints is not { } hints) return false;
        if (hints.Character.Stat is ContainerStateId.Opened && hints.TapWaiter.Root.IsVisible)
            return Click(hints.TapWaiter.Root, $"hears \"{hints.Character.Text.Text}\"");
        // A tap is awaited, but no speech is fully open, so he waits and watches.
        if (hints.TapWaiter.Root.IsVisible) return false;
        // Comes before the click in the hole, because the slider lies in that same hole and has to
        // be dragged.
        if (hints.Arrow.IsSliderAnimationActive) return DragSlider(hints.Mask.ClickableObject.Rect);
        if (hints.Mask.ClickableObject.IsVisible) return Click(hints.Mask.ClickableObject, "clicks in the hole");
        if (hints.Arrow.IsVisible) return Follow(hints.Arrow);
        return game.Screens.TopState switch
        {
            GameAutoBattleState { IsActive: true } when game.View<GameAutoBattleBehaviour>().CloseButton is { Host.ActiveInTree: true } close =>
                Click(close, "leaves the battle"),
            UserProfileState { IsActive: true } => GiveName(game.View<UserProfileBehaviour>()),
            MessageBoxState or DisconnectDialogState or UserLevelUpDialog { IsActive: true } =>
                FindButtons().FirstOrDefault() is { } button && Click(button, $"presses '{button.Text}'"),
            _ => false,
        };
    }

    /// <summary>Does anything but what he is told: looks around, presses what he likes, goes away and comes back.</summary>
    public void Dawdle(Random random)
    {
        var screen = game.Stage.Screen;
        // Cases 5 and 6 press a button if there is one. Without one they join 7 to 11 in the
        // default, which raises clicks elsewhere from 5 in 12 to 7 in 12.
        switch (random.Next(12))
        {
            case 0:
                Note("goes away and comes back");
                game.Screens.PopAll();
                game.Screens.PushState<MainMenuState>();
                game.Step(2);
                break;
            case 1:
                Note("loses the line");
                game.CutSockets();
                game.Step(1);
                break;
            case 2:
                Note("takes another window");
                screen.Resize(900 + random.Next(1000), 600 + random.Next(500));
                game.Step();
                break;
            case 3:
                Note("turns the wheel");
                game.Stage.Input.TurnWheel(random.Next(-4, 5));
                game.Step(0.5);
                break;
            case 4:
                game.Step(random.Next(20));
                break;
            case 5 or 6 when FindButtons() is { Count: > 0 } buttons:
                var button = buttons[random.Next(buttons.Count)];
                Click(button, $"presses '{button.Text}' instead");
                break;
            default:
                Note("clicks elsewhere");
                Click(new Vector2(random.Next(screen.Width), random.Next(screen.Height)));
                break;
        }
    }

    /// <summary>What can be pressed on the foremost canvas that has anything to press.</summary>
    private List<Button> FindButtons() => game.Stage.Ui.Canvases
        .Reverse()
        .Select(canvas => canvas.Host.GetAllInChildren<Button>().Where(button => button is { IsInteractable: true, Host.ActiveInTree: true }).ToList())
        .FirstOrDefault(buttons => buttons.Count > 0, []);

    private bool Follow(HintArrow arrow)
    {
        // Canvas units become pixels here, since the pointer moves in pixels. The centre is then
        // shifted toward the target: in a window 720 high the upright shifts are 36 pixels.
        var tip = arrow.View.CenterOnCanvas * arrow.View.Canvas!.PixelsPerUnit;
        // Sideways arrows stand beside buttons and upright ones below them; the others stand on top of what is on the map.
        tip += arrow.View.Turn switch
        {
            90 => new Vector2(12, 0),
            270 => new Vector2(-12, 0),
            180 => new Vector2(0, 0.05f * game.Stage.Screen.Height),
            _ => new Vector2(0, -0.05f * game.Stage.Screen.Height),
        };
        Note("follows the arrow");
        Click(tip);
        game.Step(0.5);
        return true;
    }

    private bool GiveName(UserProfileBehaviour profile)
    {
        // One call does one thing: with an empty field the first clicks it, the next types, and a
        // later one saves once Save is enabled.
        if (profile.Save is { IsVisible: true, IsInteractable: true }) return Click(profile.Save, "saves the name");
        if (!profile.UserNameField.HasFocus) return Click(profile.UserNameField, "looks for a place to write");
        game.Stage.Input.Type(Name);
        Note("writes");
        game.Step();
        return true;
    }

    private bool DragSlider(UiRect slider)
    {
        var scale = slider.Canvas!.PixelsPerUnit;
        // Starts 8 units inside the left end and goes 40 beyond the right one: for a slider 200
        // wide, from -92 to +140 around its centre.
        var (from, to) = (slider.CenterOnCanvas - new Vector2(slider.Width / 2 - 8, 0), slider.CenterOnCanvas + new Vector2(slider.Width / 2 + 40, 0));
        Note("drags the slider");
        Drag(from * scale, to * scale);
        return true;
    }

    private void Drag(Vector2 from, Vector2 to)
    {
        game.Stage.Input.MovePointer(from);
        game.Step(0.02);
        game.Stage.Input.Press(MouseButton.Left);
        game.Step(0.02);
        // Five moves with a step after each let the game see the pointer travel while the button
        // is held.
        for (var i = 1; i <= 5; i++)
        {
            game.Stage.Input.MovePointer(Vector2.Lerp(from, to, i / 5f));
            game.Step(0.02);
        }
        game.Stage.Input.Release(MouseButton.Left);
        game.Step();
    }

    private bool Click(Component widget, string deed)
    {
        Note(deed);
        game.Click(widget);
        game.Step(0.4);
        return true;
    }

    private void Click(Vector2 pixel)
    {
        // Each change of the input gets a step of its own, so that the game meets the move, the
        // press and the release one after the other.
        game.Stage.Input.MovePointer(pixel);
        game.Step();
        game.Stage.Input.Press(MouseButton.Left);
        game.Step();
        game.Stage.Input.Release(MouseButton.Left);
        game.Step();
    }

    private void Note(string deed)
    {
        // Looks shows the screen as it is now, so a deed must be noted before it is carried out.
        Looks?.Invoke();
        deed = $"{game.Screens.TopState?.Name}: {deed}";
        // A deed repeated at once is written down a single time: the times in front differ, so the
        // ends are compared. On an empty list the comparison gives null, and the deed is added.
        if (Deeds.LastOrDefault()?.EndsWith(deed, StringComparison.Ordinal) != true) Deeds.Add($"{game.Clock.UnixNow % 10000}, {deed}");
    }
}
