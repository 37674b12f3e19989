using System.Text;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Text;

/// <summary>How a text is laid out. All lengths are canvas units.</summary>
/// <param name="Room">Lines that are longer go on in the next one.</param>
internal readonly record struct TextShape(float Size, FontWeight Weight, float Room, bool HasTags, bool IsCapitals, bool KeepsDigitsStill);

/// <summary>A glyph and where it begins in its line.</summary>
/// <param name="Index">The place of its character in the text.</param>
internal readonly record struct TextGlyph(int Index, int Glyph, FontWeight Weight, Color? Color, float X, float Advance);

/// <summary>A line: its glyphs, and its width without the blanks at its end.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Breaks a text into lines and gives each glyph its place. The lists are used again for the next text.</summary>
internal sealed class TextLayout
{
    public List<TextGlyph> Glyphs { get; } = [];
    public List<TextLine> Lines { get; } = [];

    /// <summary>Of the widest line.</summary>
    public float Width { get; private set; }

    /// <summary>A word is longer than a line.</summary>
    public bool BreaksWords { get; private set; }

    public void Lay(string text, in TextShape shape)
    {
        Glyphs.Clear();
        Lines.Clear();
        Width = 0;
        BreaksWords = false;
        var tags = new TextTags(shape.Weight);
        int lineStart = 0, wordStart = 0;
        var x = 0f;
        for (var i = 0; i < text.Length;)
        {
            if (shape.HasTags && text[i] == '<' && tags.Read(text.AsSpan(i)) is > 0 and var length)
            {
                i += length;
                continue;
            }
            if (text[i] == '\n')
            {
                EndLine(lineStart, Glyphs.Count);
                lineStart = wordStart = Glyphs.Count;
                x = 0;
                i++;
                continue;
            }

            Rune.DecodeFromUtf16(text.AsSpan(i), out var character, out var used);
            var glyph = Glyph(character, shape, tags, i, x);
            i += used;
            if (x + glyph.Advance > shape.Room && !Rune.IsWhiteSpace(character) && Glyphs.Count > lineStart)
            {
                // A word without room goes on in the next line, and one that fills a whole line is broken.
                var from = wordStart > lineStart ? wordStart : Glyphs.Count;
                BreaksWords |= from == Glyphs.Count && wordStart == lineStart;
                EndLine(lineStart, from);
                x = MoveToNextLine(from);
                lineStart = wordStart = from;
                glyph = glyph with { X = x };
            }
            Glyphs.Add(glyph);
            x += glyph.Advance;
            if (character.Value == ' ') wordStart = Glyphs.Count;
        }
        EndLine(lineStart, Glyphs.Count);
    }

    private static TextGlyph Glyph(Rune character, in TextShape shape, in TextTags tags, int index, float x)
    {
        if (shape.IsCapitals) character = Rune.ToUpperInvariant(character);
        // Marks a "<" that opens no tag, and takes no room.
        if (character.Value == TextTags.Guard) return new TextGlyph(index, 0, tags.Weight, tags.Color, x, 0);
        var font = Font.Of(tags.Weight);
        var glyph = font.GlyphOf(character.Value);
        var advance = font.AdvanceOf(glyph) * shape.Size;
        if (!shape.KeepsDigitsStill || character.Value is < '0' or > '9') return new TextGlyph(index, glyph, tags.Weight, tags.Color, x, advance);
        var room = font.AdvanceOf(font.GlyphOf('0')) * shape.Size;
        return new TextGlyph(index, glyph, tags.Weight, tags.Color, x + (room - advance) / 2, room);
    }

    private void EndLine(int start, int end)
    {
        var width = 0f;
        for (var i = end - 1; i >= start; i--)
        {
            if (Glyphs[i].Glyph == Font.Of(Glyphs[i].Weight).GlyphOf(' ')) continue;
            width = Glyphs[i].X + Glyphs[i].Advance;
            break;
        }
        Lines.Add(new TextLine(start, end, width));
        Width = MathF.Max(Width, width);
    }

    /// <summary>Moves the glyphs of a word to the beginning of a line; returns where the next one stands.</summary>
    private float MoveToNextLine(int from)
    {
        if (from == Glyphs.Count) return 0;
        var begin = Glyphs[from].X;
        for (var i = from; i < Glyphs.Count; i++) Glyphs[i] = Glyphs[i] with { X = Glyphs[i].X - begin };
        return Glyphs[^1].X + Glyphs[^1].Advance;
    }
}
