using static StbTrueTypeSharp.StbTrueType;

namespace Brindlemor.Engine.Text;

public enum FontWeight
{
    Medium,
    SemiBold,
    Bold,
}

/// <summary>A font file. Fonts lie beside the program and never change, so all games of a process share them.</summary>
public sealed unsafe class Font
{
    private static readonly Lazy<Font>[] Weights = [.. Enum.GetValues<FontWeight>().Select(weight => new Lazy<Font>(() => Read(weight)))];

    private readonly stbtt_fontinfo _font;
    private readonly float _unit;

    // Filled when a character is first needed. Two threads that fill the same place write the same number.
    private readonly int[] _glyphs = new int[char.MaxValue + 1];
    private readonly float[] _advances;

    /// <exception cref="InvalidDataException">The file is no TrueType font.</exception>
    public Font(string name, byte[] file)
    {
        Name = name;
        _font = CreateFont(file, 0) ?? throw new InvalidDataException($"'{name}' is no TrueType font");
        _unit = stbtt_ScaleForMappingEmToPixels(_font, 1);
        _advances = new float[_font.numGlyphs];
    }

    public string Name { get; }

    public static Font Of(FontWeight weight) => Weights[(int)weight].Value;

    public int GlyphOf(int character)
    {
        if (character >= _glyphs.Length) return stbtt_FindGlyphIndex(_font, character);
        ref var glyph = ref _glyphs[character];
        if (glyph == 0) glyph = stbtt_FindGlyphIndex(_font, character) + 1;
        return glyph - 1;
    }

    /// <summary>How far the next glyph stands from this one, in a text of size 1.</summary>
    public float AdvanceOf(int glyph)
    {
        ref var advance = ref _advances[glyph];
        if (advance != 0) return advance;
        int width, bearing;
        stbtt_GetGlyphHMetrics(_font, glyph, &width, &bearing);
        return advance = width * _unit;
    }

    /// <summary>The pixels that a glyph covers, from its place on the baseline, y downward.</summary>
    /// <param name="shift">How far right of a whole pixel it begins.</param>
    internal (int X, int Y, int Width, int Height) BoxOf(int glyph, float size, float shift)
    {
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(_font, glyph, size * _unit, size * _unit, shift, 0, &left, &top, &right, &bottom);
        return (left, top, right - left, bottom - top);
    }

    /// <summary>Writes how much of each pixel a glyph covers, from 0 to 255.</summary>
    internal void Draw(int glyph, float size, float shift, Span<byte> pixels, int width, int height, int stride)
    {
        fixed (byte* target = pixels) stbtt_MakeGlyphBitmapSubpixel(_font, target, width, height, stride, size * _unit, size * _unit, shift, 0, glyph);
    }

    private static Font Read(FontWeight weight)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "resources", "fonts", $"Inter-{weight}.ttf");
        return new Font(path, File.ReadAllBytes(path));
    }
}
