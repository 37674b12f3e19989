/*
 * Checks how mouse, finger and wheel input becomes taps, pans and pinches. The constructor puts a
 * screen on the stack and asks its input manager for the three recognizers, whose delegates write
 * to Told or, for the pinch, to _scales. Mouse and Fingers feed one step of input and run a frame,
 * so a gesture is a series of calls, and the test then compares what was told.
 */
using System.Globalization;
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Game.Foundation.Gestures;
using Xunit;

namespace Brindlemor.Tests.Game.Foundation;

/// <summary>A pan waits for the tap to fail, as on the map; a pinch stands beside them.</summary>
public sealed class GestureTests : FrameworkFixture
{
    private readonly List<float> _scales = [];

    public GestureTests()
    {
        Stack.PushState<A>();
        Frames();
        // Drops what the screen told while it arrived, so that the tests see gestures alone.
        Taken();
        var input = ((A)Stack.TopState!).Input;
        var pan = input.CreatePanRecognizer(1, 1);
        var tap = input.CreateTapRecognizer(1);
        pan.RequireGestureRecognizerToFail(tap);
        tap.Delegate = g => Tell("tap", g);
        pan.Delegate = g => Tell("pan", g);
        input.CreatePinchRecognizer().Delegate = g => _scales.Add(((IPinchGestureRecognizer)g).Scale);
    }

    [Fact]
    public void A_click_is_a_tap_and_no_drag()
    {
        Mouse(100, 100, down: true);
        // A hand that slips by 4 and 3, a distance of 5, still makes a tap, reported where the
        // button went down.
        Mouse(104, 97);
        Mouse(104, 97, up: true);
        Frames();
        Assert.Equal("tap Ended 100 100", Taken());

        Mouse(100, 100, down: true);
        // Thirty frames hold the button for 0.6 seconds, too long for a tap.
        Frames(30);
        Mouse(100, 100, up: true);
        Frames();
        Assert.DoesNotContain("tap", Taken());

        // On a computer that needs long for each frame.
        Mouse(100, 100, down: true);
        Stage.Input.Release(MouseButton.Left);
        // This single frame lasts longer than the hold above, yet the release was already waiting
        // in it, so the click must still count.
        Stage.Frame(0.7f);
        Assert.Equal("tap Ended 100 100", Taken());
    }

    [Theory]
    // The last picture before the button goes up shows where the hand was by then, if there is one at all.
    [InlineData(96, 10, 1, "tap Ended 100 100")]
    [InlineData(96, 10, 20, "tap Ended 100 100")]
    [InlineData(192, 20, 5, "tap Ended 100 100")]
    [InlineData(192, 60, 1, "pan Began 100 100, pan Ended 160 100 by 60 0")]
    [InlineData(96, 60, 2, "pan Began 100 100, pan Updated 130 100 by 30 0, pan Ended 160 100 by 30 0")]
    public void Who_lets_go_on_the_way_to_the_next_place_has_clicked_and_a_flick_is_a_drag(float dpi, int way, int pictures, string told)
    {
        // 20 pixels at 192 dots per inch are as far on the screen as 10 at 96, and both must end
        // as taps.
        Stage.Screen.Dpi = dpi;
        Mouse(100, 100, down: true);
        // The way is cut into equal steps, and the button goes up in the last one. 60 in 2
        // pictures gives 130 and 160; the cast keeps the division from dropping fractions.
        for (var i = 1; i <= pictures; i++) Mouse(100 + (float)way * i / pictures, 100, up: i == pictures);
        Frames();
        Assert.Equal(told, Taken());
    }

    [Fact]
    public void A_drag_begins_where_the_button_went_down_and_loses_nothing()
    {
        Mouse(100, 100, down: true);
        Mouse(103, 100);
        Mouse(120, 110);
        Mouse(125, 110);
        Mouse(130, 110, up: true);
        Frames();
        // The step to 103 is too small to tell. The pan then begins at 100 and its first update
        // covers the whole 20 and 10, so the parts add up to the full way of 30 and 10.
        Assert.Equal("pan Began 100 100, pan Updated 120 110 by 20 10, pan Updated 125 110 by 5 0, pan Ended 130 110 by 5 0", Taken());
    }

    [Fact]
    public void Fingers_tap_pan_and_pinch()
    {
        Fingers((1, 50, 50, TouchPhase.Began));
        Fingers((1, 50, 50, TouchPhase.Ended));
        Assert.Equal("tap Ended 50 50", Taken());
        Frames(1);

        Fingers((1, 50, 50, TouchPhase.Began));
        Fingers((1, 70, 50, TouchPhase.Moved));
        Fingers((1, 70, 50, TouchPhase.Stationary), (2, 90, 50, TouchPhase.Began));
        Fingers((1, 60, 50, TouchPhase.Moved), (2, 100, 50, TouchPhase.Moved));
        Fingers((1, 60, 50, TouchPhase.Ended), (2, 100, 50, TouchPhase.Stationary));
        Assert.StartsWith("pan Began 50 50", Taken());
        // The fingers are 20 apart when the second comes down, at 70 and 90, and 40 apart at 60
        // and 100, which makes a scale of 2.
        Assert.Equal(2, _scales[1], 3);
    }

    /// <summary>
    /// One turn gives 1.0816 and a turn back its inverse, 0.924556. Three turns end at 1.0816
    /// squared, about 1.169859, whether they come in three frames or in one.
    /// </summary>
    [Theory]
    [InlineData("1", 1.0816f)]
    [InlineData("-1", 0.924556f)]
    [InlineData("1 1 1", 1.169859f)]
    [InlineData("3", 1.169859f)]
    [InlineData("0.3 0.3 0.3 0.1", 1.0816f)]
    [InlineData("0.3 0.3", 1)]
    public void A_notch_of_the_wheel_is_one_step_and_small_turns_add_up(string turns, float scale)
    {
        foreach (var turn in turns.Split(' '))
        {
            Stage.Input.TurnWheel(float.Parse(turn, CultureInfo.InvariantCulture));
            Frames(1);
        }
        Frames();
        // Falls back to 1 when no pinch was reported, as for 0.3 and 0.3, which stay below a full
        // turn.
        Assert.Equal(scale, _scales.LastOrDefault(1), 4);
    }

    private void Tell(string what, IGestureRecognizer gesture)
    {
        var at = gesture.TouchInfo.CenterPoint;
        // The movement since the previous report. It is left out of the text for taps and where it
        // is zero, as at the beginning of a pan.
        var by = (X: at.X - at.LastX, Y: at.Y - at.LastY);
        Told.Add($"{what} {gesture.TouchInfo.Phase} {at.X} {at.Y}" + (what == "tap" || by == (0, 0) ? "" : $" by {by.X} {by.Y}"));
    }

    private void Mouse(float x, float y, bool down = false, bool up = false)
    {
        // Moves before pressing, so that the press happens at the new place.
        Stage.Input.MovePointer(new Vector2(x, y));
        if (down) Stage.Input.Press(MouseButton.Left);
        if (up) Stage.Input.Release(MouseButton.Left);
        Frames(1);
    }

    private void Fingers(params (int Id, float X, float Y, TouchPhase Phase)[] touches)
    {
        Stage.Input.HasMouse = false;
        foreach (var touch in touches) Stage.Input.Touch(new Touch(touch.Id, new Vector2(touch.X, touch.Y), touch.Phase));
        Frames(1);
    }
}
