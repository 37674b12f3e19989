/*
 * Sends a plate with icon and amount from a reward to its counter. PlayLootAnimation makes a
 * flight for each resource and staggers them; Start announces the gain to the counter and sets the
 * path; Step counts down the delay, starts the move and destroys the plate at the end. The counter
 * gets its amount in OnDestroyed, so what Expect announced is settled however the flight ends.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Something that was received flies from the dialog to its counter over the map.</summary>
public sealed class RewardFlight : Component, ISteps
{
    private const float FlightTime = 0.8f;

    /// <summary>Seconds between two things that set out.</summary>
    private const float Interval = 0.75f;

    private float _delay;
    private LootCounter? _target;
    private int _gain;

    public required Picture Icon { get; init; }
    public required Label Amount { get; init; }
    public required BezierCurveMoveUiAnimation Move { get; init; }

    public static RewardFlight Build(Kit ui)
    {
        var plate = ui.Row(ui.Screen, "plate", 150, 60);
        plate.Host.Get<Picture>()!.CatchesPointers = false;
        // Anchored to the corner of the canvas, so that AnchoredPosition can take canvas
        // coordinates as they are.
        plate.Rect.AnchorMin = plate.Rect.AnchorMax = Vector2.Zero;
        return plate.Add(new RewardFlight
        {
            Icon = plate.Picture(34, 30, 54),
            Amount = plate.Text(Theme.Number, 66, 30, 76),
            Move = plate.Add(new BezierCurveMoveUiAnimation { Duration = FlightTime, Curve = Curve.EaseInOut }),
        });
    }

    /// <param name="create">Makes a fresh one on the canvas of the dialog.</param>
    /// <param name="from">Where the reward was shown.</param>
    public static void PlayLootAnimation(Func<RewardFlight> create, UiRect from, ResourceArray reward, IHudCounters counters, IGameResources resources)
    {
        var delay = 0f;
        foreach (var (type, amount) in reward)
        {
            // Skipped before the delay grows, so an empty entry leaves no gap between flights.
            if (amount == 0) continue;
            var flight = create();
            flight.Icon.Sprite = resources.GetResourceIcon(type);
            flight.Amount.Write($"+{amount}");
            flight._delay = delay;
            delay += Interval;
            (flight._target, flight._gain) = (counters.Find(type), amount);
            // The counter's place comes as a share of the viewport and is scaled to the dialog's
            // canvas: 0.5 of a width of 1920 is 960.
            flight.Start(from.CenterOnCanvas, flight._target.Place.CenterInViewport * from.Canvas!.Size);
        }
    }

    public void Step(float seconds)
    {
        if (_delay > 0)
        {
            _delay -= seconds;
            if (_delay > 0) return;
            Host.Get<UiRect>()!.Scale = Vector2.One;
            Move.Play();
        }
        else if (Move.IsFinished)
        {
            Host.Destroy();
        }
    }

    // Also when the dialog is closed before.
    protected override void OnDestroyed() => _target?.Arrive(_gain);

    private void Start(Vector2 from, Vector2 to)
    {
        _target?.Expect();
        var rect = Host.Get<UiRect>()!;
        rect.AnchoredPosition = from;
        // The control point has the target's x but only an eighth of the way in height: from (100,
        // 800) to (500, 0) it is (500, 700).
        Move.Initialize(from, new Vector2(to.X, float.Lerp(from.Y, to.Y, 0.125f)), to);
        // A waiting plate is kept unseen by its scale; Step restores it when the delay is over.
        if (_delay > 0) rect.Scale = Vector2.Zero;
        else Move.Play();
    }
}
