using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>
/// Opens the popup on its object: the background grows from nothing, then the controls on it pop up one after the other. It does so by
/// itself when the popup appears.
/// </summary>
public sealed class UiPopupAnimation : Component, ISteps
{
    private const float ChildDelay = 0.01f;
    private const float WidthDelay = 0.05f;
    private const float SwellTime = 0.1f;
    private const float Swell = 0.2f;
    private const float HiddenScale = 0.2f;

    private readonly List<(UiRect Rect, Vector2 Scale)> _children = [];
    private UiRect? _backgroundRect;
    private float _elapsed;
    private bool _isOpening;
    private bool _isMoving;

    /// <summary>Seconds until the background has grown or shrunk.</summary>
    public float BackgroundAppearTime { get; init; } = 0.25f;

    /// <summary>What pops up, in this order: everything on the popup that can be pressed, unless the scene says otherwise.</summary>
    public IReadOnlyList<SceneObject>? Children { get; init; }

    private float PopTime => (_children.Count + 1) * ChildDelay + WidthDelay + 2 * SwellTime;

    public void Show()
    {
        Host.Active = true;
        // One that is new opens in its first frame.
        if (_backgroundRect != null) Begin(isOpening: true);
    }

    /// <summary>Shrinks the popup and switches it off.</summary>
    public void Hide()
    {
        if (_backgroundRect != null) Begin(isOpening: false);
        else Host.Active = false;
    }

    public void Step(float seconds)
    {
        if (!_isMoving) return;
        _elapsed += seconds;
        ShowBackground();
        if (_elapsed < BackgroundAppearTime) return;
        if (_isOpening) ShowChildren(_elapsed - BackgroundAppearTime);
        else Host.Active = false;
        _isMoving = _isOpening && _elapsed - BackgroundAppearTime < PopTime;
    }

    protected override void OnCreated() => Host.Get<UiRect>()?.Scale = Vector2.Zero;

    protected override void OnFirstFrame()
    {
        _backgroundRect = Host.Get<UiRect>() ?? throw new InvalidOperationException($"'{Host.Name}' has no rectangle component");
        foreach (var child in Children ?? [.. Host.GetAllInChildren<Control>(true).Select(control => control.Host)])
        {
            if (child != Host && child.Get<UiRect>() is { } rect) _children.Add((rect, rect.Scale));
        }
        Begin(isOpening: true);
    }

    private void Begin(bool isOpening)
    {
        _elapsed = 0;
        _isOpening = isOpening;
        _isMoving = true;
        ShowBackground();
        if (isOpening) ShowChildren(0);
    }

    private void ShowBackground()
    {
        var part = Math.Clamp(_elapsed / BackgroundAppearTime, 0, 1);
        _backgroundRect!.Scale = new Vector2(_isOpening ? part : float.Lerp(1, HiddenScale, part));
    }

    // They wait without a size, not switched off: whether a button is there is the screen's business.
    private void ShowChildren(float time)
    {
        for (var i = 0; i < _children.Count; i++)
        {
            var own = time - (i + 1) * ChildDelay;
            _children[i].Rect.Scale = own < 0 ? Vector2.Zero : _children[i].Scale * new Vector2(SwellAt(own - WidthDelay), SwellAt(own));
        }
    }

    private static float SwellAt(float time) => 1 + Swell * MathF.Max(0, 1 - MathF.Abs(time - SwellTime) / SwellTime);
}
