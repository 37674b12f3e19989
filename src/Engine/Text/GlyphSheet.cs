namespace Brindlemor.Engine.Text;

/// <summary>Where a glyph lies on the sheet, and where it is drawn from its place on the baseline, y downward; all in pixels.</summary>
/// <param name="IsColored">It has colours of its own.</param>
internal readonly record struct GlyphPicture(int X, int Y, int Width, int Height, int Left, int Top, bool IsColored);

/// <summary>
/// The glyphs that are in use, each drawn at the very size in pixels that the window needs, and at a quarter of a pixel: so text is
/// sharp at every window size and its letters stand evenly.
/// </summary>
internal sealed class GlyphSheet
{
    public const int Height = 1024;

    /// <summary>The upper left corner is plain white, for colours without a picture.</summary>
    public const int WhiteSize = 4;

    private const int Shifts = 4;
    private const uint SeeThroughWhite = 0x00FFFFFF;

    private readonly Dictionary<(Font, int Glyph, int Size, int Shift), GlyphPicture> _glyphs = [];
    private int _x;
    private int _y;
    private int _rowHeight;
    private bool _isFull;

    public int Width { get; private set; }

    /// <summary>As the graphics card wants them: red in the lowest byte, the strength in the highest.</summary>
    public uint[] Pixels { get; private set; } = [];

    /// <summary>The rows that have changed since somebody took them.</summary>
    public (int From, int To) Changed { get; private set; }

    /// <param name="size">In pixels.</param>
    /// <param name="x">The place in pixels; its fraction decides which picture fits.</param>
    public GlyphPicture Get(Font font, int glyph, float size, float x)
    {
        var shift = (int)((x - MathF.Floor(x)) * Shifts);
        var key = (font, glyph, (int)(size * 8 + 0.5f), shift);
        if (!_glyphs.TryGetValue(key, out var picture)) _glyphs[key] = picture = Draw(font, glyph, key.Item3 / 8f, (float)shift / Shifts);
        return picture;
    }

    /// <summary>Begins anew, as wide as this.</summary>
    public void Reset(int width)
    {
        Width = width;
        Pixels = new uint[width * Height];
        Clear();
    }

    public void TakeChanges() => Changed = (Height, 0);

    /// <summary>Between two frames: begins anew when the last one found no room.</summary>
    public void MakeRoom()
    {
        if (_isFull) Clear();
    }

    private void Clear()
    {
        _glyphs.Clear();
        Pixels.AsSpan().Fill(SeeThroughWhite);
        (_x, _y, _rowHeight, _isFull) = (WhiteSize + 1, 0, WhiteSize + 1, false);
        for (var row = 0; row < WhiteSize; row++) Pixels.AsSpan(row * Width, WhiteSize).Fill(uint.MaxValue);
        Changed = (0, Height);
    }

    private GlyphPicture Draw(Font font, int glyph, float size, float shift)
    {
        var (left, top, width, height) = font.BoxOf(glyph, size, shift);
        if (width <= 0 || height <= 0 || width >= Width) return default;
        if (_x + width + 1 > Width) (_x, _y, _rowHeight) = (0, _y + _rowHeight, 0);
        if (_y + height + 1 > Height)
        {
            _isFull = true;
            return default;
        }

        var picture = new GlyphPicture(_x, _y, width, height, left, top, font.IsColored);
        font.Draw(glyph, size, shift, Pixels.AsSpan(_y * Width + _x), width, height, Width);
        Changed = (Math.Min(Changed.From, _y), Math.Max(Changed.To, _y + height));
        _x += width + 1;
        _rowHeight = Math.Max(_rowHeight, height + 1);
        return picture;
    }
}
