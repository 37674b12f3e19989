using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A gain that flies to the counter it adds to. The counter jumps when it arrives.</summary>
public sealed class GameLootFrame : GameMapLootFrame
{
    public const float FlightTime = 0.8f;

    /// <summary>Counters that are longer than high have their picture at the left; that is where it lands.</summary>
    private const float LongerThanHigh = 50;

    private LootCounter? _target;
    private int _amount;
    private float _delay;
    private float _delayTimer;

    public required BezierCurveMoveUiAnimation MoveAnimation { get; init; }

    public override float Duration => MoveAnimation.Duration;

    public static GameLootFrame Build(Kit ui, SceneObject layer)
    {
        var (plate, value) = BuildPlate(ui, layer);
        plate.Hang();
        plate.Add(new AlphaGroup());
        return plate.Add(new GameLootFrame
        {
            LootedResource = value,
            MoveAnimation = plate.Add(new BezierCurveMoveUiAnimation { Duration = FlightTime, Curve = Curve.EaseInOut }),
        });
    }

    /// <param name="delay">Seconds until it sets out; so long it isn't seen.</param>
    public void Initialize(
        TavroUiController uiManager, SceneObject parent, SceneObject anchor, LootCounter target, Sprite? resourceImage, int resourceCount, float delay)
    {
        Place(uiManager, parent, anchor);
        Show(resourceImage, resourceCount);
        var rect = Host.Get<UiRect>()!;
        // The width follows from the text, and the end of the flight from the width.
        Host.Get<ContentFitter>()!.LayoutNow();
        TavroUiHelper.GetViewportCoordinates(target.Place, out var center, out _);
        var aside = MathF.Abs(target.Place.Width - target.Place.Height) > LongerThanHigh ? 0.5f * rect.Width : 0;
        var start = rect.AnchoredPosition;
        var end = center * rect.Canvas!.Size - new Vector2(aside, 0.5f * rect.Height);
        MoveAnimation.Initialize(start, new Vector2(end.X, float.Lerp(start.Y, end.Y, 0.125f)), end);
        target.Expect();
        (_target, _amount, _delay) = (target, resourceCount, delay);
        Host.Get<AlphaGroup>()!.Alpha = delay == 0 ? 1 : 0;
    }

    protected override void OnUpdate(float seconds)
    {
        if (MoveAnimation.IsFinished)
        {
            Dispose();
        }
        else if (!MoveAnimation.IsStarted && _delayTimer >= _delay)
        {
            Host.Get<AlphaGroup>()!.Alpha = 1;
            MoveAnimation.Play();
        }
        else
        {
            _delayTimer += seconds;
        }
    }

    protected override void Dispose(bool disposing)
    {
        // Also when the flight is cut short.
        _target?.Arrive(_amount);
        base.Dispose(disposing);
    }
}
