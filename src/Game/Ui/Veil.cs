using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>
/// Darkens what is behind a dialog and takes its clicks. Several together are as dark as one: each only adds what those in front of it
/// leave, so that nothing lights up while one dialog comes or goes over another.
/// </summary>
public sealed class Veil : Component, ILateSteps
{
    private float _strength;
    private bool _isLeaving;

    public required AlphaGroup Alpha { get; init; }

    /// <summary>Another screen takes the place of its window: it stays as it is until that one is there.</summary>
    public bool IsFollowed { get; set; }

    /// <summary>Fades with its window.</summary>
    public void Leave() => _isLeaving = !IsFollowed;

    public void LateStep(float seconds)
    {
        _strength = Math.Clamp(_strength + (_isLeaving ? -seconds : seconds) / Window.PopOutTime, 0, 1);
        Alpha.Rect.Canvas?.DarkensRest = _strength == 1;
        // All of them, for the others may have changed after their own step.
        var light = 1f;
        for (var i = Stage.Ui.Canvases.Count - 1; i >= 0; i--) Share(Stage.Ui.Canvases[i].Host, 2, ref light);
    }

    protected override void OnEnabled()
    {
        _isLeaving = false;
        _strength = Stage.Ui.Canvases.Any(canvas => canvas.Host.GetAllInChildren<Veil>().Any(veil => veil.IsFollowed)) ? 1 : 0;
    }

    protected override void OnDisabled() => Alpha.Rect.Canvas?.DarkensRest = false;

    /// <summary>Goes from front to back, and gives each what is left to darken.</summary>
    /// <param name="depth">Dialogs lie on a canvas, or on a part of one that is shown and hidden as a whole.</param>
    /// <param name="light">What those in front let through.</param>
    private static void Share(SceneObject host, int depth, ref float light)
    {
        if (!host.Active) return;
        if (host.Get<Veil>() is { IsActive: true } veil)
        {
            veil.Alpha.Alpha = veil._strength * Math.Clamp((1 - (1 - Theme.VeilAlpha) / light) / Theme.VeilAlpha, 0, 1);
            light *= 1 - Theme.VeilAlpha * veil.Alpha.Alpha;
            return;
        }
        for (var i = depth == 0 ? -1 : host.Children.Count - 1; i >= 0; i--) Share(host.Children[i], depth - 1, ref light);
    }
}
