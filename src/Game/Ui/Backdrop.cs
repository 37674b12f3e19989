using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Makes its rectangle as large as it must be to cover the upper one, and keeps its shape.</summary>
public sealed class Backdrop : Component, ILateSteps
{
    public void LateStep(float seconds)
    {
        var rect = Host.Get<UiRect>()!;
        var parts = rect.Parent!.Size / Canvas.ReferenceSize;
        rect.SizeDelta = Canvas.ReferenceSize * MathF.Max(parts.X, parts.Y);
    }
}
