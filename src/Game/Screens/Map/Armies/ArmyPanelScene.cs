using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Map;

internal static class ArmyPanelScene
{
    private const float Width = 440;
    private const float Gap = 12;

    /// <summary>How far to the right of its place the panel waits, out of sight.</summary>
    private const float Away = 500;

    /// <param name="openClose">The button that opens the panel, and closes it.</param>
    public static UnitUiGroupViewManager Build(Kit ui, SceneObject layer, Button openClose)
    {
        var ground = ui.Pinned(Alignment.UpperRight, layer);
        // Wider than any screen, so that every click beside the panel is one on it.
        var background = ground.Part(-3000, -3000, 8000, 8000).Add(new ClickedRaycasterComponent());
        var panel = ground.Part(1456, 232, Width, UnitUiGroupView.Height + 2 * Gap);
        panel.Rect.Pivot = new Vector2(0.5f, 1);
        panel.Rect.Place(1456 + Away, 232, Width, UnitUiGroupView.Height + 2 * Gap);
        var frame = panel.Frame("window", 0, 0, 0, 0);
        frame.Rect.Fill().SizeDelta = new Vector2(42, 42);
        frame.Rect.AnchoredPosition = new Vector2(0, -2);

        var rows = panel.List(Gap, 2, Width - 44, panel.Height - 4, Gap);
        rows.Layout.Padding = new Padding(0, Gap - 2, 0, Gap - 2);
        rows.View.Rect.SpanHeight();
        rows.View.VerticalBar!.Rect.SpanHeight();

        var close = panel.Hex(-8, 0, "arrow_right", 76, part: 0.42f);
        close.Rect.AnchorMin = close.Rect.AnchorMax = new Vector2(0, 0.5f);
        close.Rect.AnchoredPosition = new Vector2(-8, 0);

        return panel.Add(new UnitUiGroupViewManager
        {
            Ui = ui,
            Rows = rows,
            OpenCloseButton = openClose,
            Background = background,
            ClosePanel = close,
            Sliding = panel.Add(new SlidingPanel { Way = new Vector2(-Away, 0) }),
            SizeAnimation = panel.Add(new SizeUiAnimation { Duration = 0.2f }),
        });
    }
}
