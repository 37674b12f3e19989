namespace Brindlemor.Engine.Text;

public enum FontWeight
{
    Medium,
    SemiBold,
    Bold,
}

/// <summary>Which glyph shows a character, how wide it is and how it looks. Fonts never change, so all games of a process share them.</summary>
public abstract class Font
{
    private static readonly Lazy<Font>[] Weights = [.. Enum.GetValues<FontWeight>().Select(weight => new Lazy<Font>(() => Read(weight)))];

    // Filled when a character is first needed. Two threads that fill the same place write the same number.
    private readonly int[] _glyphs = new int[char.MaxValue + 1];
    private readonly float[] _advances;

    private protected Font(string name, int glyphs) => (Name, _advances) = (name, new float[glyphs]);

    public string Name { get; }

    /// <summary>Its glyphs are coloured pictures, which no text colour changes.</summary>
    internal virtual bool IsColored => false;

    public static Font Of(FontWeight weight) => Weights[(int)weight].Value;

    /// <summary>0: the font doesn't know the character.</summary>
    public int GlyphOf(int character)
    {
        if (character >= _glyphs.Length) return FindGlyph(character);
        ref var glyph = ref _glyphs[character];
        if (glyph == 0) glyph = FindGlyph(character) + 1;
        return glyph - 1;
    }

    /// <summary>How far the next glyph stands from this one, in a text of size 1.</summary>
    public float AdvanceOf(int glyph)
    {
        ref var advance = ref _advances[glyph];
        return advance != 0 ? advance : advance = Measure(glyph);
    }

    /// <summary>The pixels that a glyph covers, from its place on the baseline, y downward.</summary>
    /// <param name="shift">How far right of a whole pixel it begins.</param>
    internal abstract (int X, int Y, int Width, int Height) BoxOf(int glyph, float size, float shift);

    /// <summary>Writes the pixels of a glyph, each with its strength in the highest byte.</summary>
    internal abstract void Draw(int glyph, float size, float shift, Span<uint> pixels, int width, int height, int stride);

    private protected abstract int FindGlyph(int character);

    private protected abstract float Measure(int glyph);

    private static OutlineFont Read(FontWeight weight)
    {
        var path = Path.Combine(AppContext.BaseDirectory, "resources", "fonts", $"Inter-{weight}.ttf");
        return new OutlineFont(path, File.ReadAllBytes(path));
    }
}
