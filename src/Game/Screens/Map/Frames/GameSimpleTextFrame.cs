using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A short text that stays over something on the map.</summary>
public sealed class GameSimpleTextFrame : TavroUiFrame, IUiSimpleTextFrame
{
    // Of the dock of an army, with its name.
    private const float DockHeight = 268;
    private const float DockWidth = 380;

    public required SceneObject TextFrame { get; init; }
    public required Label Text { get; init; }

    /// <summary>From the anchor, in world units.</summary>
    public required Vector3 Offset { get; init; }

    public static GameSimpleTextFrame Build(Kit ui, SceneObject layer, Vector3 offset)
    {
        var frame = ui.NewFrame(layer);
        var text = frame.Plate(0, 0);
        text.KeepsDigitsStill = true;
        return frame.Add(new GameSimpleTextFrame { Text = text, TextFrame = ui.In(text).Hang(0.5f), Offset = offset });
    }

    public void SetText(string text) => Text.Text = text;

    public void SetColor(Color color) => Text.Color = color;

    /// <summary>What leads under the dock is told above it.</summary>
    protected override void OnUpdateFrame(SceneObject anchor)
    {
        SetAnchorPosition(TextFrame, anchor.WorldPosition + Offset);
        if (TextFrame.Get<UiRect>() is not { Canvas: { } canvas } rect) return;
        var place = rect.AnchoredPosition;
        if (place.Y is > 0 and < DockHeight && MathF.Abs(place.X - canvas.Size.X / 2) < (DockWidth + rect.Width) / 2) rect.AnchoredPosition = place with { Y = DockHeight };
    }
}
