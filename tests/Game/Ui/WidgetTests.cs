/*
 * Drives the kit's widgets through simulated mouse, keys and touches, without a window, and checks
 * what their events report. Each test places widgets on the pinned page, subscribes handlers that
 * write into the list of told events, calls Show, and then acts through the TestScreen, whose
 * actions each run at least one frame. Where several inputs must fall into one frame, or a frame
 * must be long, the test talks to the stage directly. Widgets added later lie in front of earlier
 * ones, which several tests rely on.
 */
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Xunit;

namespace Brindlemor.Tests.Game.Ui;

/// <summary>Works the widgets with mouse and keys, as a player does.</summary>
public sealed class WidgetTests : IDisposable
{
    private readonly TestScreen _screen = new();
    /// <summary>
    /// What the handlers have reported, in order. Tests compare the whole list, so an event too
    /// many fails them as surely as a missing one.
    /// </summary>
    private readonly List<string> _told = [];
    private readonly Area _page;

    public WidgetTests() => _page = _screen.Ui.Pinned(Alignment.MiddleCenter);

    public void Dispose()
    {
        // Disposed before the check, so that errors logged while the stage closes count too. A
        // test that provokes an error has to clear the list itself.
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void Text_is_typed_selected_copied_and_pasted()
    {
        var name = _page.TextField(100, 100, 600, limit: 12);
        var note = _page.TextField(100, 200, 600, 200);
        name.Placeholder!.Text = "Your name";
        name.Changed += text => _told.Add(text);
        name.EditEnded += text => _told.Add($"ended: {text}");
        _screen.Show();
        // No field has the focus yet, so the text goes nowhere.
        _screen.Type("nobody listens");
        Assert.Equal("", name.Text);

        _screen.Click(name);
        // Focus alone doesn't hide the placeholder; the first text does.
        Assert.True(name.HasFocus && name.Placeholder.IsVisible);
        _screen.Type("Alva");
        _screen.Type("rin");
        // Changed comes once for each piece typed, not for each letter, and carries the whole
        // text.
        Assert.Equal(["Alva", "Alvarin"], _told);
        Assert.False(name.Placeholder.IsVisible);

        // Puts the cursor between "Alvari" and "n". The next keys select back to the start of the
        // word and cut it, which leaves "n".
        _screen.Press(Key.Left);
        _screen.Press(Key.Control, Key.Shift, Key.Left);
        _screen.Press(Key.Control, Key.X);
        Assert.Equal("n", name.Text);
        _screen.Press(Key.End);
        _screen.Press(Key.Control, Key.V);
        // The second paste would make 13 characters, "nAlvariAlvari". The limit is 12, so its last
        // letter is dropped and the rest is kept.
        _screen.Press(Key.Control, Key.V);
        Assert.Equal("nAlvariAlvar", name.Text);

        // Tab does two things: it ends the edit of this field, which reports its text, and gives
        // the focus to the next one.
        _screen.Press(Key.Tab);
        Assert.True(note.HasFocus);
        Assert.Equal("ended: nAlvariAlvar", _told[^1]);
        _screen.Type("one two");
        _screen.Press(Key.Enter);
        _screen.Type("three");
        // The cursor stands after the five letters of "three" and lands after the five characters
        // "one t" above, so Backspace removes the "t".
        _screen.Press(Key.Up);
        _screen.Press(Key.Backspace);
        Assert.Equal("one wo\nthree", note.Text);
        // At 0.95 of the height the pointer is on the first line, so the drag selects that line
        // alone and Delete leaves the line break.
        _screen.Drag(TestScreen.PixelOf(note.Label, 0, 0.95f), TestScreen.PixelOf(note.Label, 0.9f, 0.95f));
        _screen.LetGo();
        _screen.Press(Key.Delete);
        Assert.Equal("\nthree", note.Text);
        // This sign takes two chars in a string. Home and End must step around both, or the "!"
        // would split it.
        _screen.Type("😀");
        _screen.Press(Key.Home);
        _screen.Press(Key.End);
        _screen.Type("!");
        Assert.Equal("😀!\nthree", note.Text);
    }

    [Fact]
    public void Who_makes_sounds_hears_of_a_press_at_once_and_knows_its_click_again()
    {
        var button = _page.Button(100, 100, 300, 96);
        var off = _page.Button(100, 300, 300, 96);
        off.IsInteractable = false;
        var slider = _page.Slider(600, 300, 400);
        var pressed = _screen.Stage.Ui;
        // Writes "wrong" for any other control, so the lists below also show that neither the
        // disabled button nor the slider is reported as pressed.
        pressed.Pressed += control => _told.Add(control == button ? "pressed" : "wrong");
        button.Clicked += () => _told.Add(pressed.Clicked == button ? "clicked" : "unknown");
        slider.Released += () => _told.Add("released");
        _screen.Show();

        _screen.Point(TestScreen.PixelOf(button));
        _screen.Press();
        Assert.Equal(["pressed"], _told);
        _screen.LetGo();
        // A click called from code has no press behind it: the handler runs, but Clicked doesn't
        // name the button, hence "unknown".
        button.Click();
        _screen.Click(off);
        _screen.Drag(TestScreen.PixelOf(slider, 0.1f), TestScreen.PixelOf(slider, 0.9f));
        // The slider has been dragged but is still held, so nothing has been released yet.
        Assert.Equal(["pressed", "clicked", "unknown"], _told);
        _screen.LetGo();
        Assert.Equal("released", _told[^1]);
    }

    [Theory]
    [InlineData(TextKind.Number, "-1a2-3", "-123")]
    [InlineData(TextKind.Email, "a b@c@d.org", "ab@cd.org")]
    [InlineData(TextKind.Plain, "🐎🐎🐎🐎", "🐎🐎🐎")]
    [InlineData(TextKind.Plain, "A\r\nB\tCd ef\n", "A B Cd")]
    public void A_field_takes_what_fits_its_kind_and_its_limit(TextKind kind, string typed, string taken)
    {
        // A limit of 0 cuts nothing, as the number and email cases show. The limit of 7 counts
        // chars: a horse takes two, so three fit and the fourth is left out whole. In the last
        // case the first seven typed are A, CR, LF, B, tab, C and d, which come out as "A B Cd".
        var field = _page.TextField(100, 100, 600, kind: kind, limit: kind == TextKind.Plain ? 7 : 0);
        _screen.Show();
        _screen.Click(field);
        _screen.Type(typed);
        Assert.Equal(taken, field.Text);
    }

    [Fact]
    public void What_is_typed_within_one_frame_goes_where_it_belongs()
    {
        var name = _page.TextField(100, 100, 600, kind: TextKind.Email);
        var password = _page.TextField(100, 200, 600, kind: TextKind.Password);
        password.Entered += () => _told.Add("entered");
        _screen.Show();
        _screen.Click(name);
        // Used directly, because the screen's own Type and Press run a frame each. Here text and
        // keys must wait together and be handled in their order: the Backspace before the Tab, and
        // the Tab before "secret".
        var input = _screen.Stage.Input;
        input.Type("me@home.orgg");
        input.Press(Key.Backspace);
        input.Press(Key.Tab);
        input.Type("secret");
        input.Press(Key.Enter);
        _screen.Wait();
        Assert.Equal(("me@home.org", "secret"), (name.Text, password.Text));
        Assert.Equal(["entered"], _told);
    }

    [Fact]
    public void A_password_is_neither_shown_nor_copied()
    {
        var field = _page.TextField(100, 100, 600, kind: TextKind.Password);
        _screen.Show();
        _screen.Click(field);
        _screen.Type("secret");
        _screen.Press(Key.Control, Key.A);
        _screen.Press(Key.Control, Key.C);
        Assert.Equal("", _screen.Stage.Ui.Clipboard.Text);
        Assert.DoesNotContain('s', field.Label.Text);
        Assert.Equal("secret", field.Text);
    }

    [Fact]
    public void A_list_is_dragged_until_it_glides_and_follows_the_wheel_and_its_bar()
    {
        var list = _page.List(100, 100, 600, 500);
        // Forty rows of 90 are far more than the 500 in view, so there is a long way to scroll.
        for (var i = 0; i < 40; i++)
        {
            var row = _screen.Ui.Child(list.Content, 600, 90).Frame("card", 0, 0, 600, 90);
            row.Clickable().Clicked += () => _told.Add("row");
        }
        _screen.Show();
        var view = list.View;
        // The position is 1 at the top and 0 at the bottom.
        Assert.Equal(1, view.VerticalPosition);

        // Pulls the content upwards, so the position falls. It goes on falling after the button is
        // let go, until the glide has come to rest.
        _screen.Drag(TestScreen.PixelOf(view, 0.5f, 0.2f), TestScreen.PixelOf(view, 0.5f, 0.8f));
        var dragged = view.VerticalPosition;
        _screen.LetGo();
        _screen.Wait(0.1f);
        var gliding = view.VerticalPosition;
        _screen.Wait(4);
        var rest = view.VerticalPosition;
        Assert.True(1 > dragged && dragged > gliding && gliding > rest, $"{dragged} {gliding} {rest}");
        // The press began on a row, but a drag that scrolls is no click.
        Assert.Empty(_told);

        _screen.Stage.Input.TurnWheel(1);
        _screen.Wait(1);
        var turned = view.VerticalPosition;
        Assert.True(turned > rest);
        // This list scrolls only up and down, so a sideways turn must leave it where it is.
        _screen.Stage.Input.TurnWheel(0, sideways: -3);
        _screen.Wait(1);
        Assert.Equal(turned, view.VerticalPosition);

        // Aims below the end of the bar, to show that the position stops at exactly 0.
        _screen.Drag(TestScreen.PixelOf(view.VerticalBar!.Handle!), TestScreen.PixelOf(view.VerticalBar, 0.5f, -0.2f));
        _screen.LetGo();
        Assert.Equal(0, view.VerticalPosition);
        Assert.Equal(0, view.VerticalBar.Value);
        _screen.Click(view);
        Assert.Equal(["row"], _told);
    }

    [Fact]
    public void A_click_may_slip_in_a_list_that_has_nothing_to_scroll()
    {
        var list = _page.List(100, 100, 600, 500);
        // Five rows of 90 make 450, which fits into 500.
        for (var i = 0; i < 5; i++) _screen.Ui.Child(list.Content, 600, 90).Frame("card", 0, 0, 600, 90).Clickable().Clicked += () => _told.Add("row");
        _screen.Show();
        Slip();
        Assert.Equal(["row"], _told);

        // A sixth child brings the content to 540, so the list can scroll, and the same slip is
        // now a drag and no click.
        _screen.Ui.Child(list.Content, 600, 90);
        _screen.Wait(1);
        Slip();
        Assert.Single(_told);

        void Slip()
        {
            // Slips by 0.05 of the width, 30 units, while the button is down.
            _screen.Drag(TestScreen.PixelOf(list.View, 0.5f, 0.9f), TestScreen.PixelOf(list.View, 0.55f, 0.9f));
            _screen.LetGo();
        }
    }

    [Fact]
    public void An_option_is_picked_from_the_drop_down()
    {
        var behind = _page.Button(100, 300, 400, 84);
        behind.Clicked += () => _told.Add("behind");
        var language = _page.Dropdown(100, 100, 400);
        language.Options = [new("English"), new("русский"), new("Deutsch")];
        language.Changed += value => _told.Add($"chosen: {value}");
        // Hides the line of the option already chosen each time the list opens. Items are still
        // found by the index of their option.
        language.Opened += () => language.Items[language.Value].IsVisible = false;
        _screen.Show();

        _screen.Click(language);
        Assert.True(language.IsOpen);
        _screen.Click(language.Items[2].Button);
        Assert.Equal(["chosen: 2"], _told);
        Assert.Equal("Deutsch", language.Caption.Text);
        Assert.False(language.IsOpen);

        _screen.Click(language);
        // A corner of the button that the open list doesn't cover. The click closes the list and
        // goes no further, so the button behind stays silent.
        _screen.Click(behind, 0.95f, 0.05f);
        Assert.False(language.IsOpen);
        Assert.Single(_told);

        _screen.Click(language);
        var list = language.List;
        // Destroyed while its list is open: the list has to go too, or it would stay behind with
        // nobody to close it.
        language.Host.Destroy();
        Assert.True(list.IsDestroyed);
        _screen.Click(behind, 0.95f, 0.05f);
        Assert.Equal("behind", _told[^1]);
    }

    [Fact]
    public void A_button_is_clicked_only_by_whoever_presses_and_lets_go_on_it()
    {
        var button = _page.Button(100, 100, 300, 96);
        button.Clicked += () => _told.Add("click");
        var held = _page.Button(100, 300, 300, 96);
        held.Clicked += () => _told.Add("held");
        var trigger = held.Host.Add(new PointerTrigger());
        PointerPress? press = null;
        trigger.Pressed += pressed => press = pressed;
        trigger.Left += _ => _told.Add("left");
        _screen.Show();

        _screen.Click(button);
        // An across of 2 is a whole width beyond the right edge, so the button is let go outside.
        _screen.Drag(TestScreen.PixelOf(button), TestScreen.PixelOf(button, 2));
        _screen.LetGo();
        button.IsInteractable = false;
        _screen.Click(button);
        Assert.Equal(["click"], _told);

        // A tip that appears while it is pressed takes the click away.
        _screen.Point(TestScreen.PixelOf(held));
        _screen.Press();
        press!.CanClick = false;
        _screen.LetGo();
        // Moving away brings "left", which also shows that the press before it gave no "held".
        _screen.Point(Vector2.Zero);
        Assert.Equal(["click", "left"], _told);

        // A window that loses the mouse has not been clicked.
        _screen.Point(TestScreen.PixelOf(held));
        _screen.Press();
        _screen.Stage.Input.Lose(MouseButton.Left);
        _screen.Wait();
        Assert.Equal(["click", "left"], _told);
        _screen.Click(held);
        Assert.Equal("held", _told[^1]);
    }

    [Fact]
    public void A_double_click_is_for_one_thing_and_quick_clicks_count()
    {
        var (offer, war, more) = (_page.Button(100, 100, 300, 96), _page.Button(100, 100, 300, 96), _page.Button(100, 300, 300, 96));
        offer.Clicked += () => offer.IsVisible = false;
        war.Clicked += () =>
        {
            _told.Add("war");
            war.IsVisible = false;
        };
        more.Clicked += () => _told.Add("more");
        _screen.Show();
        // Both buttons have the same place, and the one made later would lie in front. This sends
        // it to the back, so the first click meets the offer.
        war.Host.SiblingIndex = 0;
        var ui = _screen.Stage.Ui;

        _screen.Click(offer);
        // At the same spot straight after the offer has gone, so it counts as the second half of a
        // double click and is dropped.
        _screen.Click(war);
        Assert.Empty(_told);
        _screen.Click(more);
        // Quick clicks on the same button all count, as long as it still stands for the same
        // subject.
        _screen.Click(more);
        Assert.Equal(["more", "more"], _told);
        // A row that shows somebody else by now is another one.
        _screen.Wait(0.5f);
        // Runs after the handler above, so the first click is told and changes the subject, and
        // the second one is dropped. The click on the other button counts at once, as it is in
        // another place.
        more.Clicked += () => more.Subject = "the next one";
        _screen.Click(more);
        _screen.Click(more);
        _screen.Click(war);
        Assert.Equal(["more", "more", "more", "war"], _told);

        // What lies behind a window that has closed isn't meant either, but can be dragged.
        _screen.Press();
        Assert.Equal((true, false), (ui.OnlyDrags, ui.IsPointerOverUi()));
        _screen.LetGo();
        _screen.Wait(0.5f);
        _screen.Press();
        Assert.False(ui.OnlyDrags);
    }

    /// <summary>Nobody sees that his click has worked until the answer comes.</summary>
    [Fact]
    public void What_comes_under_the_mouse_after_a_late_answer_costs_nothing_at_once()
    {
        var (offer, war) = (_page.Button(100, 100, 300, 96), _page.Button(100, 100, 300, 96));
        offer.Clicked += () => offer.IsInteractable = false;
        // Makes the button wait longer after something else was clicked in its place: one second
        // is still too short below, two are enough.
        war.IsCostly = true;
        war.Clicked += () => _told.Add("war");
        _screen.Show();
        war.Host.SiblingIndex = 0;

        _screen.Click(offer);
        _screen.Wait(3);
        // The hand doesn't lie still for so long.
        _screen.Click(offer, 0.7f);
        offer.IsVisible = false;
        _screen.Wait(1);
        _screen.Click(war, 0.7f);
        Assert.Empty(_told);
        // Whoever has moved the mouse since then means what he clicks, and so does whoever has waited.
        _screen.Click(war, 0.5f);
        Assert.Single(_told);

        offer.IsVisible = offer.IsInteractable = true;
        _screen.Click(offer, 0.2f);
        offer.IsVisible = false;
        _screen.Wait(2);
        _screen.Click(war, 0.2f);
        Assert.Equal(2, _told.Count);
    }

    [Fact]
    public void A_drag_may_begin_where_something_else_was_just_clicked()
    {
        var volume = _page.Slider(100, 348, 500);
        var heard = new List<float>();
        volume.Released += () => heard.Add(volume.Value);
        // Made after the slider and laid over it, so the first click aimed at the slider hits the
        // button and hides it.
        var offer = _page.Button(100, 300, 500, 96);
        offer.Clicked += () => offer.IsVisible = false;
        _screen.Show();

        _screen.Click(volume);
        Assert.False(offer.IsVisible);
        // Dropped as part of a double click: a click that counted would have set the slider to its
        // middle.
        _screen.Click(volume);
        Assert.Equal(0, volume.Value);
        _screen.Drag(TestScreen.PixelOf(volume), TestScreen.PixelOf(volume, 0.7f));
        _screen.LetGo();
        // One entry alone, so the dropped click hasn't raised Released either.
        Assert.Equal(0.7f, Assert.Single(heard), 0.05f);
    }

    [Fact]
    public void On_a_slow_computer_a_double_click_is_no_longer_than_elsewhere()
    {
        var (question, next) = (_page.Button(100, 100, 300, 96), _page.Button(100, 100, 300, 96));
        question.Clicked += () => question.IsVisible = false;
        next.Clicked += () => _told.Add("next");
        _screen.Show();
        next.Host.SiblingIndex = 0;
        _screen.Point(TestScreen.PixelOf(question));
        SlowClick();
        // Its press comes in the frame right after the first release. That frame lasts 0.3 s, yet
        // the click is still dropped.
        SlowClick();
        Assert.False(question.IsVisible);
        Assert.Empty(_told);
        // One frame without any input is the pause that makes the next click a new one.
        _screen.Stage.Frame(0.3f);
        SlowClick();
        Assert.Equal(["next"], _told);

        void SlowClick()
        {
            // Goes to the stage directly, because Wait would cut the time into frames of 0.02 s.
            _screen.Stage.Input.Press(MouseButton.Left);
            _screen.Stage.Frame(0.3f);
            _screen.Stage.Input.Release(MouseButton.Left);
            _screen.Stage.Frame(0.3f);
        }
    }

    [Fact]
    public void One_of_several_toggles_is_on_and_a_slider_stops_at_whole_numbers()
    {
        var group = _page.Add(new ToggleGroup());
        // The list is needed: without it each later look at the sequence would create three new
        // toggles.
        var toggles = Enumerable.Range(0, 3).Select(i => _page.Choice(100 + i * 110, 100, 100, 64, group)).ToList();
        toggles[0].IsOn = true;
        var amount = _page.Slider(100, 300, 500);
        (amount.Min, amount.Max, amount.WholeNumbers) = (1, 12, true);
        amount.Changed += value => _told.Add($"{value}");
        _screen.Show();

        _screen.Click(toggles[2]);
        // A second click on the toggle that is on must not switch it off, or none of the group
        // would be on.
        _screen.Click(toggles[2]);
        Assert.Equal([false, false, true], toggles.Select(t => t.IsOn));

        _screen.Drag(TestScreen.PixelOf(amount.Knob!), TestScreen.PixelOf(amount, 0.5f), 2);
        // Beyond the right end, where the value has to stop at Max.
        _screen.Point(TestScreen.PixelOf(amount, 1.5f));
        _screen.LetGo();
        Assert.Equal(12, amount.Value);
        // A value between whole numbers, such as 6.5, wouldn't parse as an int.
        Assert.All(_told, value => Assert.True(int.TryParse(value, out _)));
    }

    [Fact]
    public void Pointers_reach_what_lies_in_front_and_go_through_where_a_canvas_is_switched_off()
    {
        var back = _page.Button(100, 100, 300, 96);
        back.Clicked += () => _told.Add("back");
        // Covers the back button from 200 to 400. At 0.9 of its width, 370, the card takes the
        // click; at 0.1, 130, the button is free.
        var front = _page.Frame("card", 200, 100, 300, 96);
        _screen.Show();
        var ui = _screen.Stage.Ui;

        _screen.Point(TestScreen.PixelOf(front.Host.Get<Picture>()!));
        Assert.True(ui.IsPointerOverUi());
        _screen.Click(back, 0.9f);
        _screen.Click(back, 0.1f);
        Assert.Equal(["back"], _told);
        // Without the raycaster nothing on this canvas is found under the pointer, so the spot
        // that worked just before stays silent.
        _screen.Ui.Screen.Host.Get<CanvasRaycaster>()!.IsEnabled = false;
        _screen.Click(back, 0.1f);
        Assert.False(ui.IsPointerOverUi());
        Assert.Single(_told);
    }

    [Fact]
    public void A_finger_taps_and_is_forgotten_when_it_is_gone()
    {
        var button = _page.Button(100, 100, 300, 96);
        button.Clicked += () => _told.Add("click");
        _screen.Show();
        Touch(TouchPhase.Began);
        Assert.True(_screen.Stage.Ui.IsPointerOverUi(3));
        Touch(TouchPhase.Ended);
        Assert.False(_screen.Stage.Ui.IsPointerOverUi(3));
        Assert.Equal(["click"], _told);
        Touch(TouchPhase.Began);
        // A frame in which the finger isn't reported at all. It counts as gone, so the end that
        // follows makes no click.
        _screen.Wait();
        Touch(TouchPhase.Ended);
        Assert.Single(_told);

        void Touch(TouchPhase phase)
        {
            _screen.Stage.Input.Touch(new Touch(3, TestScreen.PixelOf(button), phase));
            _screen.Wait();
        }
    }

    [Fact]
    public void A_handler_that_throws_is_logged_and_the_others_are_called()
    {
        var button = _page.Button(100, 100, 300, 96);
        // Subscribed first, so the other handler is reached only if the failure is caught for each
        // handler by itself.
        button.Clicked += () => throw new InvalidOperationException("handler is broken");
        button.Clicked += () => _told.Add("click");
        _screen.Show();
        _screen.Click(button);
        Assert.Equal(["click"], _told);
        Assert.Contains("handler is broken", Assert.Single(_screen.Errors));
        // The error was expected; left in the list, it would fail the check in Dispose.
        _screen.Errors.Clear();
    }
}
