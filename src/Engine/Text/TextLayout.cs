using System.Buffers;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Text;

/// <summary>How a text is laid out. All lengths are canvas units.</summary>
/// <param name="Room">Lines that are longer go on in the next one.</param>
/// <param name="MostLines">The last of them ends with three dots when there is more; 0: as many as it takes.</param>
internal readonly record struct TextShape(float Size, FontWeight Weight, float Room, bool HasTags, bool IsCapitals, bool KeepsDigitsStill, int MostLines = 0);

/// <summary>A glyph and where it begins in its line.</summary>
/// <param name="Index">The place of its character in the text.</param>
/// <param name="IsLeftward">What follows it in the text stands left of it.</param>
internal readonly record struct TextGlyph(int Index, int Glyph, Font Font, Color? Color, float X, float Advance, bool IsLeftward = false)
{
    // Where the caret stands before its character, and behind it.
    public float Start => IsLeftward ? X + Advance : X;
    public float End => IsLeftward ? X : X + Advance;
}

/// <summary>A line: its glyphs in the order of the text, and its width without the blanks at its end.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);

/// <summary>Breaks a text into lines and gives each glyph its place. The lists are used again for the next text.</summary>
internal sealed class TextLayout
{
    private const char Dots = '…';

    private bool _isWaiting;
    private bool _hasLeftward;
    private bool? _isLeftward;

    public List<TextGlyph> Glyphs { get; } = [];
    public List<TextLine> Lines { get; } = [];

    /// <summary>Of the widest line.</summary>
    public float Width { get; private set; }

    /// <summary>A word is longer than a line.</summary>
    public bool BreaksWords { get; private set; }

    /// <summary>A character is still looked for in the fonts of the system.</summary>
    public bool IsWaiting => _isWaiting;

    public void Lay(string text, in TextShape shape)
    {
        Glyphs.Clear();
        Lines.Clear();
        Width = 0;
        BreaksWords = _isWaiting = _hasLeftward = false;
        _isLeftward = null;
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
                if (Lines.Count + 1 == shape.MostLines)
                {
                    Shorten(lineStart, i, shape, tags);
                    break;
                }
                EndLine(text, lineStart, Glyphs.Count);
                lineStart = wordStart = Glyphs.Count;
                _isLeftward = null;
                x = 0;
                i++;
                continue;
            }

            // Half a character is left where a text was cut in the middle of an emoji.
            var isWhole = Rune.DecodeFromUtf16(text.AsSpan(i), out var character, out var used) == OperationStatus.Done;
            var isLeftward = RightToLeft.IsLeftward(character);
            _isLeftward ??= isLeftward;
            if (!isWhole || IsUnseen(character))
            {
                i += used;
                continue;
            }
            var glyph = Glyph(RightToLeft.Shape(text, i, character, ref used), shape, tags, i, x);
            i += used;
            if (x + glyph.Advance > shape.Room && !Rune.IsWhiteSpace(character) && Glyphs.Count > lineStart)
            {
                if (Lines.Count + 1 == shape.MostLines)
                {
                    Shorten(lineStart, i - used, shape, tags);
                    break;
                }
                // A word without room goes on in the next line, and one that fills a whole line is broken.
                var from = wordStart > lineStart ? wordStart : Glyphs.Count;
                BreaksWords |= from == Glyphs.Count && wordStart == lineStart;
                EndLine(text, lineStart, from);
                x = MoveToNextLine(from);
                lineStart = wordStart = from;
                glyph = glyph with { X = x };
            }
            Glyphs.Add(glyph);
            x += glyph.Advance;
            _hasLeftward |= isLeftward == true;
            if (character.Value == ' ') wordStart = Glyphs.Count;
        }
        EndLine(text, lineStart, Glyphs.Count);
    }

    /// <summary>Marks that only programs read, and those that choose among pictures of a font which isn't ours. They take no room.</summary>
    private static bool IsUnseen(Rune character) => character.Value switch
    {
        < ' ' => character.Value != '\t',
        < 0x7F => false,
        (>= 0xFE00 and <= 0xFE0F) or (>= 0x1F3FB and <= 0x1F3FF) => true,
        _ => Rune.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.Control,
    };

    private TextGlyph Glyph(Rune character, in TextShape shape, in TextTags tags, int index, float x)
    {
        if (character.Value == '\t') character = new Rune(' ');
        if (shape.IsCapitals) character = Rune.ToUpperInvariant(character);
        var font = Font.Of(tags.Weight);
        var glyph = font.GlyphOf(character.Value);
        if (glyph == 0 && SystemFonts.Find(character.Value, ref _isWaiting) is { } other) (font, glyph) = (other, other.GlyphOf(character.Value));
        var advance = font.AdvanceOf(glyph) * shape.Size;
        if (!shape.KeepsDigitsStill || character.Value is < '0' or > '9') return new TextGlyph(index, glyph, font, tags.Color, x, advance);
        var room = font.AdvanceOf(font.GlyphOf('0')) * shape.Size;
        return new TextGlyph(index, glyph, font, tags.Color, x + (room - advance) / 2, room);
    }

    /// <summary>Ends a line with three dots for all that follows.</summary>
    private void Shorten(int lineStart, int index, in TextShape shape, in TextTags tags)
    {
        var dots = Glyph(new Rune(Dots), shape, tags, index, 0);
        while (Glyphs.Count > lineStart && (EndOfLast() + dots.Advance > shape.Room || IsBlank(Glyphs[^1]))) Glyphs.RemoveAt(Glyphs.Count - 1);
        Glyphs.Add(dots with { X = Glyphs.Count > lineStart ? EndOfLast() : 0 });

        float EndOfLast() => Glyphs[^1].X + Glyphs[^1].Advance;
    }

    private static bool IsBlank(in TextGlyph glyph) => glyph.Glyph == glyph.Font.GlyphOf(' ');

    private void EndLine(string text, int start, int end)
    {
        var last = end - 1;
        while (last >= start && IsBlank(Glyphs[last])) last--;
        var width = last >= start ? Glyphs[last].X + Glyphs[last].Advance : 0;
        if (_hasLeftward) RightToLeft.Order(CollectionsMarshal.AsSpan(Glyphs)[start..(last + 1)], text, _isLeftward == true);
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
