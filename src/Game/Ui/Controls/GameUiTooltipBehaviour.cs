/*
 * Sizes a speech bubble to its text and places it beside an anchor. Setting Text drives it all:
 * the label is measured, the bubble sized from it, then PlaceAt asks FindRoom for a side and turns
 * pivot and picture to suit. Set Anchor before Text, as setting Anchor alone moves nothing.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>The speech bubble of a canvas. It is as large as its text and stands at the first side of its anchor where it finds room.</summary>
public sealed class GameUiTooltipBehaviour : TavroGameViewBehaviour, IUiTooltip
{
    private const float LeftChildTextMargin = 30;
    private const float InnerMarginLeftRight = 200;
    private const float InnerMarginTopBottom = 150;

    /// <summary>Which part of the canvas's width a line may take.</summary>
    private const float WidestLine = 0.25f;

    private enum TooltipAlign
    {
        TopSideLeftDirection = 0,
        TopSideRightDirection = 1,
        LeftSideTopDirection = 2,
        LeftSideBottomDirection = 3,
        RightSideTopDirection = 4,
        RightSideBottomDirection = 5,
    }

    public required Label Label { get; init; }

    /// <summary>The picture, with its tail at the lower left. It is mirrored, its text isn't.</summary>
    public required UiRect Bubble { get; init; }

    public UiRect? Anchor { get; set; }

    public string Text
    {
        get => Label.Text;
        set
        {
            // Without a canvas there is no width to measure against, so the new text is dropped
            // and the old one stays.
            if (Rect.Canvas is not { } canvas) return;
            Label.Text = value;
            Label.Rect.Width = MathF.Min(Label.PreferredWidth, canvas.Size.X * WidestLine);
            // Asked for after the width is set, so it belongs to the width the label really gets.
            // A label of 300 by 40 makes a bubble of 500 by 190.
            Label.Rect.Height = Label.PreferredHeight;
            Rect.SizeDelta = Label.Rect.Size + new Vector2(InnerMarginLeftRight, InnerMarginTopBottom);
            if (Anchor is { } anchor) PlaceAt(anchor, canvas.Size);
        }
    }

    private UiRect Rect => field ??= Host.Get<UiRect>()!;

    // It belongs to its canvas, not to those that let it speak.
    protected override void Dispose(bool disposing)
    {
    }

    private void PlaceAt(UiRect anchor, Vector2 canvas)
    {
        var bounds = Bounds.Around(anchor.Size, anchor.ToCanvas);
        // Bounds count upward from the canvas's lower edge; top and center become distances from
        // its upper edge, the room there is above.
        float left = bounds.Min.X, right = bounds.Max.X, top = canvas.Y - bounds.Max.Y;
        float middle = bounds.Center.X, center = canvas.Y - bounds.Center.Y;
        var align = FindRoom(left, right, top, middle, center, canvas);

        var goesLeft = align is TooltipAlign.TopSideLeftDirection or TooltipAlign.LeftSideTopDirection or TooltipAlign.LeftSideBottomDirection;
        var goesDown = align is TooltipAlign.LeftSideBottomDirection or TooltipAlign.RightSideBottomDirection;
        Rect.AnchorMin = Rect.AnchorMax = Vector2.UnitY;
        // The pivot is the corner that touches the anchor: 1 across makes the bubble reach left, 1
        // upward makes it hang down.
        Rect.Pivot = new Vector2(goesLeft ? 1 : 0, goesDown ? 1 : 0);
        Rect.AnchoredPosition = align switch
        {
            TooltipAlign.TopSideLeftDirection or TooltipAlign.TopSideRightDirection => new Vector2(middle, -top),
            TooltipAlign.LeftSideTopDirection or TooltipAlign.LeftSideBottomDirection => new Vector2(left, -center),
            _ => new Vector2(right, -center),
        };
        Bubble.Scale = new Vector2(goesLeft ? -1 : 1, goesDown ? -1 : 1);
        Label.Rect.AnchoredPosition = new Vector2(goesLeft ? -LeftChildTextMargin : LeftChildTextMargin, 0);
    }

    /// <summary>
    /// The first side that fits wins. On a canvas of 1920 by 1080, with a bubble of 500 by 190,
    /// left 100, middle 150 and top 600, both leftward tests before it fail, and 150 + 500 &lt;
    /// 1920 gives TopSideRightDirection.
    /// </summary>
    private TooltipAlign FindRoom(float left, float right, float top, float middle, float center, Vector2 canvas)
    {
        var size = Rect.SizeDelta;
        if (top > size.Y && middle > size.X) return TooltipAlign.TopSideLeftDirection;
        if (center > size.Y && left > size.X) return TooltipAlign.LeftSideTopDirection;
        if (top > size.Y && middle + size.X < canvas.X) return TooltipAlign.TopSideRightDirection;
        if (center + size.Y < canvas.Y && left > size.X) return TooltipAlign.LeftSideBottomDirection;
        if (center > size.Y && right + size.X < canvas.X) return TooltipAlign.RightSideTopDirection;
        if (center + size.Y < canvas.Y && right + size.X < canvas.X) return TooltipAlign.RightSideBottomDirection;
        // Nothing fits, so the bubble reaches beyond the canvas.
        return TooltipAlign.TopSideLeftDirection;
    }
}
