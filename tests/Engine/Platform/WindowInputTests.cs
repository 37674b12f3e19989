using System.Diagnostics;
using System.Numerics;
using Brindlemor.Engine.Input;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

/// <summary>Real clicks and keys that are over before the next frame, as on a slow computer.</summary>
public sealed class WindowInputTests : WindowFixture
{
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void Clicks_within_one_frame_are_seen_one_after_another_where_they_were(int picturesPerSecond)
    {
        Window.PicturesPerSecond = picturesPerSecond;
        Do("mousemove --window %1 100 200 click --repeat 2 --delay 1 1 mousemove --window %1 300 50 click 3 mousemove --window %1 10 10");
        var seen = new List<(MouseButton Button, bool IsDown, Vector2 Place)>();
        FramesUntil(() =>
        {
            foreach (var button in Enum.GetValues<MouseButton>())
            {
                if (Stage.Input.WentDown(button)) seen.Add((button, true, Stage.Input.Pointer));
                if (Stage.Input.WentUp(button)) seen.Add((button, false, Stage.Input.Pointer));
                Assert.False(Stage.Input.WentDown(button) && Stage.Input.WentUp(button));
            }
            return Stage.Input.Pointer == new Vector2(10, 709) && seen.Count > 0;
        }, "the clicks are over");
        var (left, right) = (new Vector2(100, 519), new Vector2(300, 669));
        Assert.Equal(
            [
                (MouseButton.Left, true, left), (MouseButton.Left, false, left), (MouseButton.Left, true, left), (MouseButton.Left, false, left),
                (MouseButton.Right, true, right), (MouseButton.Right, false, right),
            ],
            seen);
    }

    [Fact]
    public void Every_notch_of_a_quick_turn_counts_and_those_to_the_side_for_themselves()
    {
        Do("mousemove --window %1 100 200 click --repeat 8 --delay 1 5 click --repeat 2 --delay 1 6 click --delay 1 7 mousemove --window %1 10 10");
        var turned = Vector2.Zero;
        FramesUntil(() =>
        {
            turned += new Vector2(Stage.Input.SidewaysWheel, Stage.Input.Wheel);
            return Stage.Input.Pointer == new Vector2(10, 709);
        }, "the wheel rests");
        Assert.Equal(new Vector2(1, -8), turned);
    }

    [Fact]
    public void A_key_counts_with_Control_though_both_are_up_before_the_next_frame()
    {
        Do("mousemove --window %1 100 200 key ctrl+v");
        FramesUntil(() => Stage.Input.WentDown(Key.V), "V is pressed");
        Assert.True(Stage.Input.IsHeld(Key.Control));
        Window.Frame(0.01f);
        Assert.False(Stage.Input.IsHeld(Key.Control) || Stage.Input.IsHeld(Key.V));
    }

    [Fact]
    public void A_login_of_any_length_arrives_whole()
    {
        const string name = "maximilian@three-rivers.example", password = "A long Password of Four Words";
        Do($"mousemove --window %1 100 200 type --delay 0 --args 1 {name} key --delay 0 Tab type --delay 0 --args 1 \"{password}\" key Return");
        var typed = "";
        FramesUntil(() =>
        {
            typed += string.Concat(Stage.Input.Strokes.Select(stroke => stroke.Key is { } key ? $"<{key}>" : stroke.Text));
            return typed.EndsWith("<Enter>", StringComparison.Ordinal);
        }, "the login is typed");
        Assert.Equal($"{name}<Tab>{password}<Enter>", typed);
    }

    [Fact]
    public void Letters_and_keys_of_one_frame_keep_their_order()
    {
        Do("mousemove --window %1 100 200 type --delay 1 --args 1 Me@B key BackSpace type --delay 1 --args 1 Pw key ctrl+a");
        FramesUntil(() => Stage.Input.Strokes.Count > 0, "something was typed");
        KeyStroke[] strokes =
            [new(null, "Me@B", false, false), new(Key.Backspace, "", false, false), new(null, "Pw", false, false), new(Key.A, "", true, false)];
        Assert.Equal(strokes, Stage.Input.Strokes);
    }

    [Fact]
    public void Control_counts_for_the_key_in_whose_frame_it_goes_up()
    {
        Do("mousemove --window %1 100 200 keydown ctrl");
        FramesUntil(() => Stage.Input.IsHeld(Key.Control), "Control is held");
        Do("key ctrl+v");
        FramesUntil(() => Stage.Input.Strokes.Count > 0, "V is pressed");
        Assert.Equal([new(Key.V, "", true, false)], Stage.Input.Strokes);
    }

    [Fact]
    public void A_window_that_loses_the_focus_lets_go_of_the_mouse_without_a_click()
    {
        Do("windowfocus --sync %1 mousemove --window %1 100 200 mousedown 1");
        FramesUntil(() => Stage.Input.IsHeld(MouseButton.Left), "the button is down");
        // To no window at all, and at the end to the one under the mouse, as it is without a desktop.
        Do("windowfocus 0");
        var wentUp = false;
        FramesUntil(() => (wentUp |= Stage.Input.WentUp(MouseButton.Left)) || !Stage.Input.IsHeld(MouseButton.Left), "the button is lost");
        Do("mouseup 1 windowfocus 1");
        Assert.False(wentUp);
    }

    [Fact]
    public void Clicks_at_a_picture_that_stood_still_for_long_are_forgotten_but_no_button_stays_down()
    {
        Do("mousemove --window %1 100 200 mousedown 1");
        FramesUntil(() => Stage.Input.IsHeld(MouseButton.Left), "the button is down");
        Do("mouseup 1 click --repeat 3 --delay 1 1 mousemove --window %1 10 10");
        Window.Frame(0.01f);
        Window.Frame(5);
        Assert.True(Stage.Input.WentUp(MouseButton.Left));
        for (var i = 0; i < 10; i++)
        {
            Window.Frame(0.01f);
            Assert.False(Stage.Input.WentDown(MouseButton.Left) || Stage.Input.IsHeld(MouseButton.Left));
        }
    }

    private void Do(string what)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The tool that clicks is Linux's");
        Window.Frame(0.01f);
        using var tool = Process.Start("xdotool", $"search --sync --name {GetType().Name} {what}");
        Assert.True(tool.WaitForExit(Patience.Longest));
        Assert.Equal(0, tool.ExitCode);
    }
}
