using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>
/// Makes its window higher when a text needs more lines than it has room for, but never higher than the screen, where nobody could close
/// it: from there on the text scrolls.
/// </summary>
public sealed class GrowingWindow : Component, ILateSteps
{
    /// <summary>What is free above the highest window, and below it.</summary>
    private const float Margin = 24;

    private float _height;
    private float _room;

    public required LongText Text { get; init; }

    public void LateStep(float seconds)
    {
        var (window, text) = (Host.Get<UiRect>()!, Text.Area.Rect);
        if (_height == 0) (_height, _room) = (window.Height, text.Height);
        var most = MathF.Max(0, (window.Canvas?.Size.Y ?? 0) - 2 * Margin - _height);
        // A pixel more: else a rounding error would show the bar.
        var growth = Math.Clamp(Text.Label.PreferredHeight + 1 - _room, 0, most);
        (window.Height, text.Height) = (_height + growth, _room + growth);
    }
}
