using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A short text that stays over something on the map.</summary>
public sealed class GameSimpleTextFrame : TavroUiFrame, IUiSimpleTextFrame
{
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

    public void SetText(string text)
    {
        Text.Text = text;
        // At the edge of the window its place depends on its width.
        TextFrame.Get<ContentFitter>()!.LayoutNow();
    }

    public void SetColor(Color color) => Text.Color = color;

    protected override void OnUpdateFrame(SceneObject anchor) => SetAnchorPosition(TextFrame, anchor.WorldPosition + Offset);
}
