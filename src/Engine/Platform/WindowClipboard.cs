using Brindlemor.Engine.Ui;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>The clipboard that all programs share.</summary>
internal sealed class WindowClipboard : Clipboard
{
    public override string Text
    {
        // Null when the clipboard is empty, or holds something else than a text.
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }
}
