/*
 * Checks the tweens frame by frame on a bare stage that holds one canvas. Add puts each tween on a
 * widget of its own, Frames moves the stage on in steps of 0.1 s, and Watch notes where the widget
 * is after each step. With linear curves and durations of 0.2 or 0.4 s, every frame is a half or a
 * quarter of the way, so the expected numbers can be worked out by hand.
 */
using System.Globalization;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;
using Xunit;

namespace Brindlemor.Tests.Game.Ui.Tweens;

public sealed class TweenTests : IDisposable
{
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly SceneObject _canvas;

    public TweenTests()
    {
        _canvas = _stage.Scenes.Active.Add("canvas");
        _canvas.Add<UiRect>();
        _canvas.Add<Canvas>();
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_tween_ends_a_frame_after_it_has_arrived_and_plays_again_when_told_to()
    {
        var move = Add(new MoveUIAnimation { Duration = 0.4f, Curve = Curve.Linear, Cycle = true });
        move.Initialize(new Vector2(100, 0), Vector2.Zero);
        // Without a Mode the tween doesn't start by itself: three frames pass and the widget still
        // rests at 100.
        Frames(3);
        Assert.Equal(100, X(move));

        move.Play();
        // A frame is a quarter of the 0.4 s, so the widget goes from 0 to 100 in steps of 25. The
        // fifth frame moves nothing; the tween counts as finished after it.
        Assert.Equal([25, 50, 75, 100, 100], Watch(move, 5));
        Assert.True(move.IsFinished);

        move.Play();
        // With Cycle set, the second play runs the other way, from 100 back towards 0.
        Assert.Equal([75, 50], Watch(move, 2));
        Assert.False(move.IsFinished);
        move.Stop();
        // Stopping halfway doesn't leave the widget at 50: it jumps to the end of the running
        // play, which is 0 here.
        Assert.Equal((0, true), (X(move), move.IsFinished));
        move.ResetToStartPosition();
        Assert.Equal([100, 100], Watch(move, 2));
    }

    [Fact]
    public void Tweens_start_by_themselves_with_another_one_or_after_it()
    {
        var first = Add(new MoveUIAnimation { Duration = 0.4f, Curve = Curve.Linear, Mode = UiAnimationStartId.Imidiatly, FinishPosition = new(40, 0) });
        // The delay of 0.15 s ends within the second frame, and that frame then counts as a whole
        // step: 10, not 5.
        var with = Add(new MoveUIAnimation
        {
            Duration = 0.4f,
            Curve = Curve.Linear,
            Mode = UiAnimationStartId.WithAnimation,
            TargetAnimation = first,
            StartDelay = 0.15f,
            FinishPosition = new(40, 0),
        });
        // The first tween arrives in frame 4. This one takes its first step in frame 7, since the
        // other has to end before the delay of two frames begins.
        var after = Add(new MoveUIAnimation
        {
            Duration = 0.4f,
            Curve = Curve.Linear,
            Mode = UiAnimationStartId.AfterAnimation,
            TargetAnimation = first,
            StartDelay = 0.15f,
            FinishPosition = new(40, 0),
        });
        var places = new List<string>();
        for (var i = 0; i < 12; i++)
        {
            Frames(1);
            places.Add($"{X(first):0}/{X(with):0}/{X(after):0}");
        }
        Assert.Equal("10/0/0 20/10/0 30/20/0 40/30/0 40/40/0 40/40/0 40/40/10 40/40/20 40/40/30 40/40/40 40/40/40 40/40/40", string.Join(' ', places));
    }

    [Fact]
    public void Each_kind_changes_one_thing_about_its_widget()
    {
        // Reaches 1.5 at half time, to show who follows a curve beyond its end. The scale does, 1
        // + 1.5 × (2 - 1) = 2.5, while the move stays at its finish, 10 and not 15.
        var overshooting = new Curve(new CurveKey(0, 0), new CurveKey(0.5f, 1.5f), new CurveKey(1, 1));
        var scale = Add(new ScaleUiAnimation { Duration = 0.2f, Curve = overshooting, StartScale = 1, FinishScale = 2 });
        var move = Add(new MoveUIAnimation { Duration = 0.2f, Curve = overshooting, FinishPosition = new(10, 0) });
        // Equal angles with ClockWise make a full turn: half of it is 90 - 180 = -90, read as 270,
        // and the end is 90 again.
        var turn = Add(new RotateAxisUiAnimation { Duration = 0.2f, Curve = Curve.Linear, StartRotate = 90, FinishRotate = 90, ClockWise = true });
        var size = Add(new SizeUiAnimation { Duration = 0.2f, Curve = Curve.Linear });
        size.Initialize(new Vector2(100), new Vector2(200));

        var picture = NewWidget();
        picture.Add(new Picture { Color = Color.White });
        var tint = picture.Add(new ColorUiAnimation { Duration = 0.2f, Curve = Curve.Linear, StartColor = Color.Black });
        // The group is added while the argument is being built, so it is on the widget before the
        // tween that fades it.
        var fade = picture.Add(new FadeUiAnimation { Duration = 0.2f, Curve = Curve.Linear, CanvasGroup = picture.Add<AlphaGroup>() });

        var text = NewWidget();
        var label = text.Add(new Label { Text = "3" });
        var count = text.Add(new IntTextUiAnimation { Duration = 0.2f, Curve = Curve.Linear });
        // Counts from the number already in the label: halfway from 3 to 8 is 5.5, shown as 5.
        count.Initialize(8);

        // The start colour is there before the first frame and before Play.
        Assert.Equal(Color.Black, picture.Get<Picture>()!.Color);
        foreach (var tween in new UiAnimation[] { scale, move, turn, size, tint, fade, count }) tween.Play();
        Frames(1);
        Assert.Equal("2.5 10 270 150 128 0.5 5", Looks());
        Frames(1);
        Assert.Equal("2 10 90 200 255 1 8", Looks());

        // The invariant culture keeps the point in 2.5 on computers that would write a comma.
        string Looks() => string.Create(CultureInfo.InvariantCulture,
            $"{scale.Host.Get<UiRect>()!.Scale.X} {X(move)} {turn.Host.Get<UiRect>()!.Turn} {size.Host.Get<UiRect>()!.SizeDelta.X} "
                + $"{picture.Get<Picture>()!.Color.R} {picture.Get<AlphaGroup>()!.Alpha} {label.Text}");
    }

    private static float X(Component tween) => tween.Host.Get<UiRect>()!.AnchoredPosition.X;

    private T Add<T>(T tween)
        where T : UiAnimation => NewWidget().Add(tween);

    private SceneObject NewWidget()
    {
        var widget = _canvas.AddChild();
        widget.Add<UiRect>();
        return widget;
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) _stage.Frame(0.1f);
    }

    private List<float> Watch(Component tween, int frames)
    {
        var places = new List<float>();
        for (var i = 0; i < frames; i++)
        {
            Frames(1);
            // Rounded so that the small errors of adding up float frame times don't break an exact
            // comparison.
            places.Add(MathF.Round(X(tween)));
        }
        return places;
    }
}
