/*
 * Turns the outlines of a TrueType font into white pixels whose strength tells how much of each is
 * covered; StbTrueType reads the file and fills the shapes. BoxOf gives the bounds of a glyph for
 * a size and a shift, and Draw fills an area of that width and height, so both need the same size
 * and shift. One factor, taken in the constructor, scales all lengths.
 */
using static StbTrueTypeSharp.StbTrueType;

namespace Brindlemor.Engine.Text;

/// <summary>A font of outlines, as nearly all are.</summary>
internal sealed unsafe class OutlineFont : Font
{
    /// <summary>Thin strokes are drawn a little stronger, else small text looks weak on a dark ground.</summary>
    private static readonly uint[] Strengths =
        [.. Enumerable.Range(0, 256).Select(covered => (uint)(255 * MathF.Pow(covered / 255f, 0.75f) + 0.5f) << 24 | 0xFFFFFF)];

    /// <summary>
    /// One buffer for each thread, null at first, shared by its fonts and replaced only by a larger
    /// one.
    /// </summary>
    [ThreadStatic]
    private static byte[]? _covered;

    private readonly stbtt_fontinfo _font;
    /// <summary>
    /// Pixels per font unit when an em is one pixel: 1/2048 for an em of 2048 units.
    /// </summary>
    private readonly float _unit;

    /// <exception cref="InvalidDataException">The file is no TrueType font.</exception>
    public OutlineFont(string name, byte[] file)
        : this(name, CreateFont(file, 0) ?? throw new InvalidDataException($"'{name}' is no TrueType font"))
    {
    }

    /// <param name="font">Its data stays where it is.</param>
    public OutlineFont(string name, stbtt_fontinfo font)
        : base(name, font.numGlyphs)
    {
        _font = font;
        _unit = stbtt_ScaleForMappingEmToPixels(font, 1);
    }

    internal override (int X, int Y, int Width, int Height) BoxOf(int glyph, float size, float shift)
    {
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(_font, glyph, size * _unit, size * _unit, shift, 0, &left, &top, &right, &bottom);
        // Y runs downward from the baseline, so top is negative for what stands above it.
        return (left, top, right - left, bottom - top);
    }

    internal override void Draw(int glyph, float size, float shift, Span<uint> pixels, int width, int height, int stride)
    {
        if (_covered is not { } covered || covered.Length < width * height) _covered = covered = new byte[width * height];
        // Wipes what an earlier glyph left, since one without outlines writes nothing.
        Array.Clear(covered, 0, width * height);
        fixed (byte* target = covered) stbtt_MakeGlyphBitmapSubpixel(_font, target, width, height, width, size * _unit, size * _unit, shift, 0, glyph);
        for (var y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * stride, width);
            for (var x = 0; x < width; x++) row[x] = Strengths[covered[y * width + x]];
        }
    }

    private protected override int FindGlyph(int character) => stbtt_FindGlyphIndex(_font, character);

    private protected override float Measure(int glyph)
    {
        int width, bearing;
        stbtt_GetGlyphHMetrics(_font, glyph, &width, &bearing);
        return width * _unit;
    }
}
