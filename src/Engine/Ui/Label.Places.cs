using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>Where characters are, for links and for the caret of text fields.</summary>
public sealed partial class Label
{
    /// <summary>Which character of the text is at a point of the rectangle.</summary>
    internal int? CharacterAt(Vector2 point)
    {
        LayForRect();
        var line = _layout.Lines[LineNear(point.Y)];
        var origin = OriginOf(LineNear(point.Y), Rect.Size);
        if (MathF.Abs(origin.Y + HalfCapital * _shape.Size - point.Y) > LineHeight * _shape.Size / 2) return null;
        for (var i = line.Start; i < line.End; i++)
        {
            var glyph = _layout.Glyphs[i];
            if (point.X >= origin.X + glyph.X && point.X < origin.X + glyph.X + glyph.Advance) return glyph.Index;
        }
        return null;
    }

    /// <summary>The place between two characters that is nearest to a point of the rectangle.</summary>
    internal int PlaceNear(Vector2 point)
    {
        LayForRect();
        var line = LineNear(point.Y);
        var x = point.X - OriginOf(line, Rect.Size).X;
        var (start, end, _) = _layout.Lines[line];
        var place = EndOf(line);
        var distance = MathF.Abs(x - XOf(line, place));
        for (var i = start; i < end; i++)
        {
            var other = MathF.Abs(x - _layout.Glyphs[i].Start);
            if (other < distance) (place, distance) = (_layout.Glyphs[i].Index, other);
        }
        return place;
    }

    /// <summary>The lower end of the caret before this character, and its height.</summary>
    internal (Vector2 Place, float Height) CaretAt(int place)
    {
        LayForRect();
        var line = LineOf(place);
        var origin = OriginOf(line, Rect.Size);
        var height = 1.2f * _shape.Size;
        return (new Vector2(origin.X + XOf(line, place), origin.Y + HalfCapital * _shape.Size - height / 2), height);
    }

    /// <summary>The place above (-1) or below (1) this one.</summary>
    internal int PlaceInLine(int place, int direction)
    {
        var (caret, height) = CaretAt(place);
        var line = LineOf(place) + direction;
        if (line < 0) return 0;
        if (line >= _layout.Lines.Count) return Text.Length;
        return PlaceNear(caret + new Vector2(0, height / 2 - direction * LineHeight * _shape.Size));
    }

    internal int StartOfLine(int place)
    {
        LayForRect();
        return StartOf(LineOf(place));
    }

    internal int EndOfLine(int place)
    {
        LayForRect();
        return EndOf(LineOf(place));
    }

    /// <summary>The ground behind a part of the text, line by line.</summary>
    internal IEnumerable<Bounds> LinesBetween(int from, int to)
    {
        if (from == to) yield break;
        LayForRect();
        for (var line = LineOf(from); line <= LineOf(to); line++)
        {
            var origin = OriginOf(line, Rect.Size);
            var middle = origin.Y + HalfCapital * _shape.Size;
            var half = LineHeight * _shape.Size / 2;
            float start = XOf(line, Math.Max(from, StartOf(line))), end = XOf(line, Math.Min(to, EndOf(line)));
            yield return new Bounds(new Vector2(origin.X + MathF.Min(start, end), middle - half), new Vector2(origin.X + MathF.Max(start, end), middle + half));
        }
    }

    private void LayForRect() => Lay(Rect.Size);

    private int LineNear(float y)
    {
        var top = OriginOf(0, Rect.Size).Y + HalfCapital * _shape.Size + LineHeight * _shape.Size / 2;
        return Math.Clamp((int)((top - y) / (LineHeight * _shape.Size)), 0, _layout.Lines.Count - 1);
    }

    private int LineOf(int place)
    {
        var line = _layout.Lines.Count - 1;
        while (line > 0 && place < StartOf(line)) line--;
        return line;
    }

    /// <summary>The first character of a line; an empty one begins behind the line before it.</summary>
    private int StartOf(int line)
    {
        var (start, end, _) = _layout.Lines[line];
        if (start < end) return _layout.Glyphs[start].Index;
        return line == 0 ? 0 : EndOf(line - 1) + 1;
    }

    private int EndOf(int line)
    {
        if (line == _layout.Lines.Count - 1) return Text.Length;
        var (start, end, _) = _layout.Lines[line];
        // Before the blank or the break that the line ends with.
        if (start == end) return StartOf(line);
        var last = _layout.Glyphs[end - 1].Index;
        return Text[last] == ' ' ? last : last + (char.IsHighSurrogate(Text[last]) ? 2 : 1);
    }

    private float XOf(int line, int place)
    {
        var (start, end, _) = _layout.Lines[line];
        for (var i = start; i < end; i++)
        {
            if (_layout.Glyphs[i].Index >= place) return _layout.Glyphs[i].Start;
        }
        return start < end ? _layout.Glyphs[end - 1].End : 0;
    }
}
