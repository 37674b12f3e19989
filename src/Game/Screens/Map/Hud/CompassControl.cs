using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Shows where north is while the view turns, and a moment longer.</summary>
public sealed class CompassControl : Component, ICompassControl, ISteps
{
    private const float SecondsToFade = 1;

    private bool _isHiding = true;
    private float _timeAccumulator;

    public required AlphaGroup Root { get; init; }
    public required UiRect Arrow { get; init; }

    public void Show()
    {
        _isHiding = false;
        Root.Alpha = 1;
    }

    public void Hide()
    {
        _isHiding = true;
        _timeAccumulator = 0;
    }

    /// <param name="degrees">With the clock, as on any compass; rectangles turn against it.</param>
    public void SetRotation(float degrees) => Arrow.Turn = -degrees;

    public bool Covers(Vector2 pixel) => IsActive && Root.Alpha > 0 && Root.Rect.Contains(pixel / Root.Rect.Canvas!.PixelsPerUnit);

    public void Step(float seconds)
    {
        if (!_isHiding || Root.Alpha <= 0) return;
        if (_timeAccumulator < SecondsToFade) _timeAccumulator += seconds;
        else Root.Alpha = MathF.Max(0, Root.Alpha - seconds);
    }
}
