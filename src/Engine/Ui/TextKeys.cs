using Brindlemor.Engine.Input;

namespace Brindlemor.Engine.Ui;

/// <summary>What the keys do in a text field.</summary>
internal static class TextKeys
{
    /// <summary>Returns whether any of them did something.</summary>
    public static bool Apply(TextField field, PlayerInput input)
    {
        var editor = field.Editor;
        bool control = input.IsHeld(Key.Control), shift = input.IsHeld(Key.Shift), any = true;
        if (input.Text.Length > 0) field.Insert(input.Text);
        else if (input.WentDown(Key.Left)) editor.Step(-1, control, shift);
        else if (input.WentDown(Key.Right)) editor.Step(1, control, shift);
        else if (input.WentDown(Key.Up)) editor.MoveTo(field.Label.PlaceInLine(editor.Caret, -1), shift);
        else if (input.WentDown(Key.Down)) editor.MoveTo(field.Label.PlaceInLine(editor.Caret, 1), shift);
        else if (input.WentDown(Key.Home)) editor.MoveTo(control ? 0 : field.Label.StartOfLine(editor.Caret), shift);
        else if (input.WentDown(Key.End)) editor.MoveTo(control ? editor.Text.Length : field.Label.EndOfLine(editor.Caret), shift);
        else if (input.WentDown(Key.Backspace)) editor.Delete(-1, control);
        else if (input.WentDown(Key.Delete)) editor.Delete(1, control);
        else if (control && input.WentDown(Key.A)) editor.SelectAll();
        else if (control && input.WentDown(Key.V)) field.Insert(field.Stage.Ui.Clipboard.Text);
        else if (control && input.WentDown(Key.C)) Copy(field);
        else if (control && input.WentDown(Key.X) && Copy(field)) editor.Insert("");
        else if (input.WentDown(Key.Enter) && field.HasLines) field.Insert("\n");
        else if (input.WentDown(Key.Enter)) field.EndLine();
        else if (input.WentDown(Key.Tab)) GoOn(field, shift ? -1 : 1);
        else any = false;
        return any;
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
        var next = fields[(fields.IndexOf(field) + direction + fields.Count) % fields.Count];
        next.Focus();
        next.SelectAll();
    }
}
