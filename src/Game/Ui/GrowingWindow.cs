using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>Makes its window higher when a text needs more lines than it has room for.</summary>
public sealed class GrowingWindow : Component, ILateSteps
{
    private float _height;

    public required Label Text { get; init; }
    public required int Lines { get; init; }

    public void LateStep(float seconds)
    {
        var rect = Host.Get<UiRect>()!;
        if (_height == 0) _height = rect.Height;
        rect.Height = _height + MathF.Max(0, Text.PreferredHeight - Lines * Text.LineHeight * Text.FontSize);
    }
}
