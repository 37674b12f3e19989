/*
 * Moves the label of a focused text field so that the caret stays inside the rectangle above it,
 * then paints selection and caret with that same shift, as the label gives places in its own
 * coordinates.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

/// <summary>The caret of a text field and the ground behind what is selected in it. Keeps the caret in sight.</summary>
internal sealed class TextCaret(TextField field) : Widget, Scenes.ILateSteps
{
    private const double Blink = 0.55;
    private static readonly Color CaretColor = new(246, 181, 58);
    private static readonly Color SelectionColor = new(109, 79, 88);

    public void LateStep(float seconds)
    {
        if (!field.HasFocus || field.Label.Rect.Parent is not { } window) return;
        var label = field.Label;
        var (place, height) = label.CaretAt(field.Editor.Caret);
        Vector2 shift = label.Rect.AnchoredPosition, seen = place + shift;
        if (!label.Wraps)
        {
            // In a window 200 wide, a caret at 250 with no shift gives -58 and is then seen at
            // 192.
            shift.X += MathF.Max(0, 4 - seen.X) - MathF.Max(0, seen.X + 8 - window.Width);
            shift.X = Math.Clamp(shift.X, MathF.Min(0, window.Width - 8 - label.PreferredWidth), 0);
        }
        else
        {
            // Here the limits are 0 and the height that doesn't fit: 100 of text in 60 allows up
            // to 40.
            shift.Y += MathF.Max(0, -seen.Y) - MathF.Max(0, seen.Y + height - window.Height);
            shift.Y = Math.Clamp(shift.Y, 0, MathF.Max(0, label.PreferredHeight - window.Height));
        }
        label.Rect.AnchoredPosition = shift;
    }

    protected internal override void Paint(Painter painter, in PaintState state)
    {
        if (!field.HasFocus) return;
        var editor = field.Editor;
        var shift = field.Label.Rect.AnchoredPosition;
        foreach (var part in field.Label.LinesBetween(editor.Start, editor.End))
            painter.Fill(state, new Bounds(part.Min + shift, part.Max + shift), SelectionColor);
        // Counted from the last edit, the caret shows for 0.55 seconds and hides as long; the
        // selection, painted before this, doesn't blink.
        if ((Stage.Time.Now - field.LastEdit) % (2 * Blink) > Blink) return;
        var (place, height) = field.Label.CaretAt(editor.Caret);
        painter.Fill(state, new Bounds(place + shift + new Vector2(1, 0), place + shift + new Vector2(4, height)), CaretColor);
    }
}
