using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Darkens what is behind a dialog and takes its clicks. Of several dialogs only the frontmost has one, so nothing is dark twice.</summary>
public sealed class Veil : Component, ILateSteps
{
    private const float FadeTime = 0.15f;

    public required AlphaGroup Alpha { get; init; }

    public void LateStep(float seconds)
    {
        var wanted = IsFrontmost() ? 1 : 0;
        if (Alpha.Alpha != wanted) Alpha.Alpha = Math.Clamp(Alpha.Alpha + (wanted > Alpha.Alpha ? seconds : -seconds) / FadeTime, 0, 1);
    }

    private bool IsFrontmost()
    {
        var canvases = Stage.Ui.Canvases;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            // Dialogs lie on a canvas, or on a part of one that is shown and hidden as a whole.
            if (FindLast(canvases[i].Host, 2) is { } veil) return veil == this;
        }
        return false;
    }

    private static Veil? FindLast(SceneObject host, int depth)
    {
        if (!host.Active) return null;
        if (host.Get<Veil>() is { IsActive: true } veil) return veil;
        for (var i = depth == 0 ? -1 : host.Children.Count - 1; i >= 0; i--)
        {
            if (FindLast(host.Children[i], depth - 1) is { } found) return found;
        }
        return null;
    }
}
