/*
 * Keeps ranges of a label's text with a colour and a handler each. Mark finds them by pattern,
 * ColorAt looks up the colour of a character, and a click passes the matched text to the handler.
 * All of them count only while the label holds the very string that was searched.
 */
using System.Text.RegularExpressions;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

/// <summary>Makes parts of the label on its object clickable. They stay until the text changes.</summary>
public sealed class TextLinks : Widget, IPointerClick
{
    private readonly List<(int Start, int End, Color Color, Action<string> Clicked)> _links = [];
    private string _text = "";

    protected internal override bool IsSolid => HasLinks;

    private Label Label => field ??= Host.Get<Label>() ?? throw new InvalidOperationException($"'{Host.Name}' has links but no label");

    /// <summary>
    /// Compares instances, so an equal but newly built string also ends the links. The count comes
    /// first, so no label is needed before the first Mark.
    /// </summary>
    private bool HasLinks => _links.Count > 0 && ReferenceEquals(_text, Label.Text);

    /// <summary>Shows every match in this colour, and tells which one was clicked.</summary>
    public void Mark(Regex pattern, Color color, Action<string> clicked)
    {
        // On unchanged text, further calls add to the earlier links; where they overlap, the
        // earliest wins.
        if (!ReferenceEquals(_text, Label.Text)) _links.Clear();
        _text = Label.Text;
        foreach (var match in pattern.EnumerateMatches(_text)) _links.Add((match.Index, match.Index + match.Length, color, clicked));
        Label.Links = this;
    }

    public void OnPointerClick(PointerPress press)
    {
        if (!HasLinks || Label.CharacterAt(Rect.FromScreen(press.Position)) is not { } character) return;
        foreach (var (start, end, _, clicked) in _links)
        {
            if (character < start || character >= end) continue;
            Tell(clicked, _text[start..end]);
            return;
        }
    }

    internal Color? ColorAt(int character)
    {
        if (!HasLinks) return null;
        foreach (var (start, end, color, _) in _links)
        {
            if (character >= start && character < end) return color;
        }
        return null;
    }
}
