/*
 * Plays with tabs, check boxes, tooltips and the speech bubble as a user would, on a simulated
 * screen. A test lays its controls out on _page, calls Show, then moves, presses or waits through
 * _screen and checks both what the controls look like and what their listeners wrote into _told.
 * The comparisons of _told are exact, so an extra call or a changed order fails them too. The test
 * framework makes a new instance for each test, so the screen and the list start fresh.
 */
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Xunit;

namespace Brindlemor.Tests.Game.Ui.Controls;

public sealed class ControlTests : IDisposable
{
    private readonly TestScreen _screen = new();
    private readonly List<string> _told = [];
    private readonly Area _page;

    public ControlTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        // The screen goes first, so that errors raised while it is torn down are checked as well.
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void A_tab_opens_its_page_and_closes_the_others()
    {
        var tabs = _page.Tabs(100, 100, 3);
        // The three pages share one place, so just one may be active at a time. Menus follows the
        // order of the tabs, which makes the index told below the index of the tab.
        var view = _page.Add(new Pages(_told) { Menus = [.. tabs.Select(tab => new MenuUI(tab, _page.Part(100, 200, 400, 400).Host))] });
        _screen.Show();
        Assert.Equal("*..", Look());
        _screen.Click(tabs[2].Button);
        // The second click on an open tab must change nothing. _told holds a single "2", and no
        // "0" either, because opening the first page at the start is not told.
        _screen.Click(tabs[2].Button);
        Assert.Equal("..*", Look());
        Assert.Equal(["2"], _told);

        // Draws each menu as one character. Page, frame picture and caption colour have to agree:
        // a menu with only some of the three switched becomes '?' and fails the comparison.
        string Look() =>
            string.Concat(view.Menus.Select(menu => (menu.MenuContent.Active, menu.MenuImage.Sprite!.Name, menu.Caption.Color == Theme.White) switch
            {
                (true, "frames/tab", true) => '*',
                (false, "frames/tab_off", false) => '.',
                _ => '?',
            }));
    }

    [Fact]
    public void A_choice_tells_of_clicks_but_not_of_what_code_changes()
    {
        var row = _page.Part(100, 100, 600, 100);
        for (var i = 0; i < 3; i++) row.Part(i * 150, 0, 100, 100).CheckBox(0, 50);
        var choice = row.Add(new ToggleTab());
        choice.SubscribeOnToggleClick((isOther, index) => _told.Add($"{index}{(isOther ? " is new" : "")}"));
        // Nothing from this listener appears in the expected list: the one subscribed first
        // remains the one that is told.
        choice.SubscribeOnToggleClick((_, _) => _told.Add("a second listener"));
        _screen.Show();

        _screen.Click(choice.Toggles[1]);
        _screen.Click(choice.Toggles[1]);
        // Set by code, so silent. It still moves the choice to 2, which is why the last click on 0
        // counts as new.
        choice.SetToggleIndex(2);
        choice.LockToggleTab(true);
        // While locked, a click neither moves the choice nor reaches the listener, so toggle 2
        // stays on.
        _screen.Click(choice.Toggles[0]);
        Assert.Equal([false, false, true], choice.Toggles.Select(toggle => toggle.IsOn));
        choice.LockToggleTab(false);
        _screen.Click(choice.Toggles[0]);
        Assert.Equal(["1 is new", "1", "0 is new"], _told);
        Assert.Equal([true, false, false], choice.Toggles.Select(toggle => toggle.IsOn));
    }

    [Fact]
    public void A_button_that_is_held_explains_itself_and_is_not_clicked()
    {
        var bubble = _screen.Ui.Tooltip();
        var button = _page.Button(300, 300, 300, 96);
        button.Clicked += () => _told.Add("clicked");
        var help = button.Host.Add(new ButtonTooltipController { LocalizeTextId = "Collects everything", DisableLocalizedTextId = "Nothing to collect" });
        _screen.Show();

        // A long frame learns only at its end that the button was pressed.
        _screen.Point(TestScreen.PixelOf(button));
        // Pressing through the input and then running one frame of 0.6 seconds must not count as
        // holding for 0.6 seconds. Letting go therefore still gives a click.
        _screen.Stage.Input.Press(MouseButton.Left);
        _screen.Stage.Frame(0.6f);
        _screen.LetGo();
        Assert.Equal(["clicked"], _told);

        // The pointer still rests on the button. This time the wait follows the press, so it is a
        // real hold: the bubble opens, and letting go closes it without a second "clicked".
        _screen.Press();
        _screen.Wait(0.6f);
        Assert.Equal(("Collects everything", true, help.Anchor), (bubble.Text, bubble.Enabled, bubble.Anchor));
        _screen.LetGo();
        Assert.False(bubble.Enabled);
        Assert.Equal(["clicked"], _told);

        // A button that can't be used explains itself with the other text, and leaving it closes
        // the bubble even while the mouse is still down.
        button.IsInteractable = false;
        _screen.Press();
        _screen.Wait(0.6f);
        Assert.Equal("Nothing to collect", bubble.Text);
        _screen.Point(Vector2.Zero);
        Assert.False(bubble.Enabled);
        _screen.LetGo();

        // On a disabled button a short click is enough: the bubble outlasts the release by a
        // second and goes when the pointer leaves.
        _screen.Click(button);
        _screen.Wait(1);
        Assert.Equal(("Nothing to collect", true), (bubble.Text, bubble.Enabled));
        _screen.Point(Vector2.Zero);
        Assert.False(bubble.Enabled);
        Assert.Equal(["clicked"], _told);
    }

    [Fact]
    public void A_mouse_that_rests_on_a_button_has_it_explained_and_can_still_click()
    {
        var bubble = _screen.Ui.Tooltip();
        var button = _page.Button(300, 300, 300, 96);
        button.Clicked += () => _told.Add("clicked");
        button.Host.Add(new TooltipController { LocalizeTextId = "Collects everything" });
        _screen.Show();

        // Moves from 0.2 to 0.59 of the width without leaving the button. The time to rest starts
        // anew with movement, so these 40 steps open nothing, and after them 0.4 seconds are too
        // short while 0.6 are enough.
        for (var i = 0; i < 40; i++) _screen.Point(TestScreen.PixelOf(button, 0.2f + i / 100f));
        Assert.False(bubble.Enabled);
        _screen.Wait(0.4f);
        Assert.False(bubble.Enabled);
        _screen.Wait(0.2f);
        Assert.Equal(("Collects everything", true), (bubble.Text, bubble.Enabled));

        _screen.Press();
        // Pressing leaves the bubble open. Only after the release is it gone, and the click
        // counts, unlike with the controller that explains on holding.
        _screen.Wait(0.3f);
        Assert.True(bubble.Enabled);
        _screen.LetGo();
        _screen.Wait(1);
        Assert.False(bubble.Enabled);
        Assert.Equal(["clicked"], _told);
    }

    [Fact]
    public void A_speech_bubble_stands_where_it_finds_room_and_never_leaves_the_screen()
    {
        var bubble = _screen.Ui.Tooltip();
        var places = new List<string>();
        (float X, float Y)[] corners = [(1000, 600), (20, 600), (1780, 20), (20, 20)];
        var anchors = corners.Select(corner => _page.Part(corner.X, corner.Y, 120, 120).Rect).ToList();
        _screen.Show();
        foreach (var anchor in anchors)
        {
            // From the second round on the bubble is already enabled with the same text, and no
            // frame runs before it is measured. The new anchor alone has to move it at once.
            bubble.Anchor = anchor;
            bubble.Text = "Whoever holds a button long enough learns what it is for, in as many lines as that takes";
            bubble.Enabled = true;
            var rect = bubble.Host.Get<UiRect>()!;
            // Pivot 1 lets the bubble reach left or down from its anchor, pivot 0 right or up, and
            // the picture is mirrored on an axis whose pivot is 1. The anchor at (1000, 600) gives
            // "10 -1/1": to the left and upwards.
            places.Add(FormattableString.Invariant($"{rect.Pivot.X}{rect.Pivot.Y} {bubble.Bubble.Scale.X}/{bubble.Bubble.Scale.Y}"));
            // Two opposite corners, carried into canvas coordinates, are enough to compare the
            // whole bubble with the 1920 by 1080 canvas.
            Vector2 low = Vector2.Transform(Vector2.Zero, rect.ToCanvas), high = Vector2.Transform(rect.Size, rect.ToCanvas);
            Assert.True(low.X >= 0 && low.Y >= 0 && high.X <= 1920 && high.Y <= 1080);
        }
        Assert.Equal(["10 -1/1", "00 1/1", "11 -1/-1", "01 1/-1"], places);

        // Notices come over all screens, but not over what is being explained.
        var notices = new SceneObject("notices");
        notices.Add(new Canvas());
        _screen.Stage.Scenes.Active.Add(notices);
        _screen.Wait();
        // Later canvases lie on top. The notices were added after the bubble and still have to
        // come just before it.
        Assert.Equal([notices, bubble.Host.Parent], _screen.Stage.Ui.Canvases.TakeLast(2).Select(canvas => canvas.Host));
    }

    /// <summary>
    /// Makes the protected hook visible by writing down each index it is called with.
    /// </summary>
    private sealed class Pages(List<string> told) : TabControlBehaviour<object>
    {
        protected override void OnTabIndexChanged(int tabIndex) => told.Add($"{tabIndex}");
    }
}
