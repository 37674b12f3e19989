/*
 * Turns one keystroke into a change of a text field: of its text, caret or selection, of the
 * clipboard, or of which field has the focus. Apply takes the first case that fits, and leaves
 * copying and moving on to its two helpers. Typed and pasted text goes through the field's own
 * Insert, while caret moves and deletions go straight to its editor.
 */
using Brindlemor.Engine.Input;

namespace Brindlemor.Engine.Ui;

/// <summary>What the keys do in a text field.</summary>
internal static class TextKeys
{
    /// <summary>Returns whether it did something.</summary>
    public static bool Apply(TextField field, in KeyStroke stroke)
    {
        var editor = field.Editor;
        var (key, text, control, shift) = stroke;
        switch (key)
        {
            case null:
                field.Insert(text);
                break;
            case Key.Left or Key.Right:
                editor.Step(key == Key.Left ? -1 : 1, control, shift);
                break;
            case Key.Up or Key.Down:
                editor.MoveTo(field.Label.PlaceInLine(editor.Caret, key == Key.Up ? -1 : 1), shift);
                break;
            case Key.Home:
                editor.MoveTo(control ? 0 : field.Label.StartOfLine(editor.Caret), shift);
                break;
            case Key.End:
                editor.MoveTo(control ? editor.Text.Length : field.Label.EndOfLine(editor.Caret), shift);
                break;
            case Key.Backspace or Key.Delete:
                editor.Delete(key == Key.Backspace ? -1 : 1, control);
                break;
            case Key.A when control:
                editor.SelectAll();
                break;
            case Key.V when control:
                field.Insert(field.Stage.Ui.Clipboard.Text);
                break;
            case Key.C when control:
                Copy(field);
                break;
            case Key.X when control:
                // The editor is touched only if Copy has stored the selection, so passwords and
                // empty selections stay, yet the stroke counts as handled.
                if (Copy(field)) editor.Insert("");
                break;
            // Must stand before the plain Enter case, which would otherwise take this stroke too.
            case Key.Enter when field.HasLines:
                field.Insert("\n");
                break;
            case Key.Enter:
                field.EndLine();
                break;
            case Key.Tab:
                GoOn(field, shift ? -1 : 1);
                break;
            default:
                // Also reached by A, C, V and X without control.
                return false;
        }
        return true;
    }

    /// <summary>A password stays where it is.</summary>
    private static bool Copy(TextField field)
    {
        if (field.Kind == TextKind.Password || field.Editor.Start == field.Editor.End) return false;
        field.Stage.Ui.Clipboard.Text = field.Editor.Selected;
        return true;
    }

    private static void GoOn(TextField field, int direction)
    {
        if (field.Rect.Canvas is not { } canvas) return;
        var fields = canvas.Host.GetAllInChildren<TextField>().Where(each => each.IsInteractable).ToList();
        // Adding the count keeps the remainder from going negative: of 3 fields, a step back from
        // index 0 gives (0 - 1 + 3) % 3 = 2, the last.
        var next = fields[(fields.IndexOf(field) + direction + fields.Count) % fields.Count];
        next.Focus();
        next.SelectAll();
    }
}
