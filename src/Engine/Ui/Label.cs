using System.Numerics;
using Brindlemor.Engine.Text;

namespace Brindlemor.Engine.Ui;

/// <summary>A text. Setting what it already shows costs nothing, so dialogs may write all their labels in every frame.</summary>
public sealed partial class Label : Graphic
{
    /// <summary>Capital letters are centred in their line: half their height, as a part of the font size.</summary>
    private const float HalfCapital = 0.364f;

    private const float SmallestFontSize = 8;

    /// <summary>A word that fits only below this part of the least size is broken: it is no word of ours.</summary>
    private const float Readable = 0.6f;

    private readonly TextLayout _layout = new();
    private float _preferredWidth = -1;
    private TextShape _shape;
    private Vector2 _room = new(-1);
    private int? _awaited;

    public string Text { get; set => Set(ref field, value ?? ""); } = "";
    public float FontSize { get; set => Set(ref field, value); } = 26;

    /// <summary>
    /// A text that finds no room is drawn smaller, down to this size. Then it is shortened; only numbers, and words of ours that would be
    /// cut, shrink further. 0: never.
    /// </summary>
    public float MinFontSize { get; set => Set(ref field, value); }

    /// <summary>Frames that are as wide as their text end here.</summary>
    public float MaxWidth { get; set => Set(ref field, value); } = float.MaxValue;

    public FontWeight Weight { get; set => Set(ref field, value); }
    public Alignment Alignment { get; set; } = Alignment.MiddleLeft;

    /// <summary>Long lines go on in the next one.</summary>
    public bool Wraps { get; set => Set(ref field, value); }

    /// <summary>A word that is longer than a line is broken when it is as small as it may be, instead of growing ever smaller.</summary>
    public bool BreaksWords { get; set => Set(ref field, value); }

    /// <summary>From line to line, as a part of the font size.</summary>
    public float LineHeight { get; set => Set(ref field, value); } = 1.4f;

    /// <summary>Understands tags for bold and colour. What players wrote goes through <see cref="TextTags.Escape"/> first.</summary>
    public bool HasTags { get; set => Set(ref field, value); }

    /// <summary>Drawn in capitals, whatever the text says.</summary>
    public bool IsCapitals { get; set => Set(ref field, value); }

    /// <summary>Every digit takes the room of a 0, so numbers that count don't dance.</summary>
    public bool KeepsDigitsStill { get; set => Set(ref field, value); }

    /// <summary>Of the text in one line for each of its paragraphs.</summary>
    public float PreferredWidth
    {
        get
        {
            if (_preferredWidth < 0)
            {
                Lay(Shape(FontSize, float.MaxValue));
                _room = new Vector2(-1);
                // A line must not break for a rounding error.
                _preferredWidth = MathF.Min(_layout.Width + 0.1f, MaxWidth);
            }
            return _preferredWidth;
        }
    }

    /// <summary>At the present width.</summary>
    public float PreferredHeight
    {
        get
        {
            Lay(new Vector2(Rect.Width, float.MaxValue));
            return _layout.Lines.Count * LineHeight * _shape.Size;
        }
    }

    /// <summary>The size that the text is drawn at, so that it finds room.</summary>
    public float FittedSize
    {
        get
        {
            Lay(Rect.Size);
            return _shape.Size;
        }
    }

    /// <summary>How wide the text is as it is drawn.</summary>
    public float FittedWidth
    {
        get
        {
            Lay(Rect.Size);
            return _layout.Width;
        }
    }

    /// <summary>Has become smaller than it may, or shorter, or reaches over the sides of its rectangle.</summary>
    public bool IsTooLong =>
        Text.Length > 0 && (FittedSize < MinFontSize - 0.01f || _shape.MostLines > 0 || _layout.Width > Rect.Width + 1
            || _layout.Lines.Count > 1 && _layout.Lines.Count * LineHeight * _shape.Size > Rect.Height + 1);

    internal TextLinks? Links { get; set; }

    protected internal override void Paint(Painter painter, in PaintState state)
    {
        if (Text.Length == 0) return;
        Lay(state.Size);
        if (_awaited is { } search && search != SystemFonts.Searches) Outdate();
        var painted = state;
        if (state.TextColor != null) painted.Tint = Drawing.Color.White;
        for (var line = 0; line < _layout.Lines.Count; line++)
        {
            var (start, end, _) = _layout.Lines[line];
            var origin = OriginOf(line, state.Size);
            for (var i = start; i < end; i++)
            {
                var glyph = _layout.Glyphs[i];
                painter.Glyph(painted, glyph.Font, glyph.Glyph, _shape.Size, origin + new Vector2(glyph.X, 0),
                    state.TextColor ?? glyph.Color ?? Links?.ColorAt(glyph.Index) ?? Color);
            }
        }
    }

    /// <summary>Where the baseline of a line begins.</summary>
    private Vector2 OriginOf(int line, Vector2 size)
    {
        var anchor = Alignment.ToAnchor();
        var height = LineHeight * _shape.Size;
        var top = size.Y - (1 - anchor.Y) * (size.Y - _layout.Lines.Count * height);
        return new Vector2(anchor.X * (size.X - _layout.Lines[line].Width), top - (line + 0.5f) * height - HalfCapital * _shape.Size);
    }

    /// <summary>Lays the text out for a rectangle of this size, unless it already is.</summary>
    private void Lay(Vector2 room)
    {
        // What neither wraps nor shrinks needs no room.
        if (MinFontSize == 0) room = new Vector2(Wraps ? room.X : float.MaxValue, float.MaxValue);
        room.X = MathF.Min(room.X, MaxWidth);
        if (room == _room) return;
        _room = room;
        for (var size = FontSize; ; size = size > MinFontSize ? MathF.Max(size - 1, MinFontSize) : size - 1)
        {
            _shape = Shape(size, Wraps ? room.X : float.MaxValue);
            Lay(_shape);
            if (MinFontSize == 0 || size <= SmallestFontSize) return;
            var height = LineHeight * size;
            if (Fits(room, size))
            {
                if (size > MinFontSize || _layout.Lines.Count == 1 || _layout.Lines.Count * height <= room.Y + 1) return;
            }
            else if (size > MinFontSize || Wraps || !HasWords)
            {
                continue;
            }
            _shape = Shape(size, room.X) with { MostLines = Wraps ? Math.Max(1, (int)((room.Y + 1) / height)) : 1 };
            Lay(_shape);
            return;
        }
    }

    private void Lay(in TextShape shape)
    {
        var searches = SystemFonts.Searches;
        _layout.Lay(Text, shape);
        // Its width was told to others, and is another one when the letters are found.
        if (_layout.IsWaiting) _awaited ??= searches;
    }

    private bool Fits(Vector2 room, float size) =>
        _layout.Width <= room.X + 0.2f && (!_layout.BreaksWords || size <= MinFontSize * (BreaksWords ? 1 : Readable))
            && (size <= MinFontSize || _layout.Lines.Count * LineHeight * size <= room.Y + 0.2f);

    /// <summary>A number that is cut would be another one.</summary>
    private bool HasWords
    {
        get
        {
            foreach (var character in Text)
            {
                if (char.IsLetter(character)) return true;
            }
            return false;
        }
    }

    private TextShape Shape(float size, float room) => new(size, Weight, room, HasTags, IsCapitals, KeepsDigitsStill);

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Outdate();
    }

    private void Outdate()
    {
        _preferredWidth = -1;
        _room = new Vector2(-1);
        _awaited = null;
        Host?.Get<UiRect>()?.LayoutChanged();
    }
}
