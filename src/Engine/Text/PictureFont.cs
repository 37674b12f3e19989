/*
 * Finds the coloured pictures of a font, stored in it as image files, and scales them to the size
 * of a text. Open makes a font only when a table of pictures is there; the constructor then
 * settles on one strike, a set of pictures of one size, from which later lookups start. BoxOf,
 * Draw and Measure get their picture through Find, which reads either kind of table into the same
 * Picture, an empty one when the glyph has none.
 */
using System.Buffers.Binary;
using Brindlemor.Engine.Platform;

namespace Brindlemor.Engine.Text;

/// <summary>A font of coloured pictures, as emoji have it on Linux (in the tables CBLC and CBDT) and on macOS (in sbix).</summary>
internal sealed class PictureFont : Font
{
    private readonly FontFile _file;

    /// <summary>Where the pictures that are used, all of one size, begin in their table.</summary>
    private readonly int _strike;

    /// <summary>How large a text is that they fit.</summary>
    private readonly float _size;

    /// <summary>
    /// When a file has both kinds of tables, sbix wins.
    /// </summary>
    private readonly bool _isSbix;

    private PictureFont(string name, FontFile file, int glyphs)
        : base(name, glyphs)
    {
        _file = file;
        _isSbix = !file.Table("sbix").IsEmpty;
        // The smallest pictures that are still larger than any text, or the last ones.
        var table = file.Table(_isSbix ? "sbix" : "CBLC");
        // Goes through the strikes in the order of the file and stops at the first of 64 or more:
        // of 32, 64 and 96 it keeps 64, of 20 and 40 it keeps 40.
        for (var i = 0; i < Number(table, 4) && _size < 64; i++)
        {
            // An sbix table lists where its strikes begin; CBLC has records of 48 bytes in a row,
            // after a head of 8.
            _strike = _isSbix ? Number(table, 8 + 4 * i) : 8 + 48 * i;
            _size = _isSbix ? Short(table, _strike) : table[_strike + 45];
        }
    }

    internal override bool IsColored => true;

    /// <summary>None when there are no pictures in the file.</summary>
    public static PictureFont? Open(string name, FontFile file)
    {
        var hasPictures = !file.Table("sbix").IsEmpty || !file.Table("CBLC").IsEmpty;
        // The number of glyphs takes bytes 4 and 5 of maxp.
        return hasPictures && file.Table("maxp") is { Length: > 5 } sizes ? new PictureFont(name, file, Short(sizes, 4)) : null;
    }

    internal override (int X, int Y, int Width, int Height) BoxOf(int glyph, float size, float shift)
    {
        var picture = Find(glyph);
        var scale = size / _size;
        // Top is counted upward and Y downward, hence the minus. At size 24, a strike of 96 gives
        // a scale of 0.25, so a picture 128 wide with its top at 96 gets a width of 32 and Y -24.
        return (Scaled(picture.Left), -Scaled(picture.Top), Scaled(picture.Width), Scaled(picture.Height));

        int Scaled(int length) => (int)MathF.Round(length * scale);
    }

    internal override void Draw(int glyph, float size, float shift, Span<uint> pixels, int width, int height, int stride)
    {
        var source = TextureImage.ReadPixels(Find(glyph).File, out var sourceWidth, out var sourceHeight);
        for (var y = 0; y < height; y++)
        {
            int top = y * sourceHeight / height, bottom = (y + 1) * sourceHeight / height;
            for (var x = 0; x < width; x++)
            {
                // Each pixel covers the source from its own edge to that of the next: from 128 to
                // 32 columns, x = 1 takes 4 to 7. When a picture grows, the two edges may be
                // equal, and Mix then takes one pixel.
                int left = x * sourceWidth / width, right = (x + 1) * sourceWidth / width;
                pixels[y * stride + x] = Mix(source, sourceWidth, left, right, top, bottom);
            }
        }
    }

    private protected override int FindGlyph(int character)
    {
        var table = _file.Table("cmap");
        for (var i = 0; i < Short(table, 2); i++)
        {
            var map = table[Number(table, 8 + 8 * i)..];
            // The only one that goes beyond 16 bits, as emoji do.
            if (Short(map, 0) != 12) continue;
            for (var group = 16; group < 16 + 12 * Number(map, 12); group += 12)
            {
                // A group maps a run of characters to a run of glyphs: if it begins at 0x1F600
                // with glyph 100, 0x1F603 is glyph 103.
                if (character >= Number(map, group) && character <= Number(map, group + 4)) return Number(map, group + 8) + character - Number(map, group);
            }
        }
        return 0;
    }

    private protected override float Measure(int glyph) => Find(glyph).Advance / _size;

    /// <summary>The colour of an area, in which see-through pixels don't count.</summary>
    private static uint Mix(uint[] source, int width, int left, int right, int top, int bottom)
    {
        // An int would overflow after some 33,000 opaque pixels, as each adds up to 255 * 255.
        long red = 0, green = 0, blue = 0, strength = 0, count = 0;
        for (var y = top; y < Math.Max(bottom, top + 1); y++)
        {
            for (var x = left; x < Math.Max(right, left + 1); x++, count++)
            {
                var pixel = source[y * width + x];
                var own = pixel >> 24;
                (red, green, blue, strength) = (red + own * (pixel & 255), green + own * (pixel >> 8 & 255), blue + own * (pixel >> 16 & 255), strength + own);
            }
        }
        // Colours are divided by the strength, but the strength by the count: one opaque red pixel
        // beside a clear one stays full red, at strength 127.
        return strength == 0 ? 0x00FFFFFF : (uint)(red / strength | green / strength << 8 | blue / strength << 16 | strength / count << 24);
    }

    private Picture Find(int glyph) => _isSbix ? FindInSbix(glyph) : FindInBitmaps(glyph);

    private Picture FindInSbix(int glyph)
    {
        var strike = _file.Table("sbix")[_strike..];
        // There is one offset more than glyphs, so the next one ends this picture.
        int from = Number(strike, 4 + 4 * glyph), to = Number(strike, 8 + 4 * glyph);
        // Covers equal offsets, which mean no picture, and data too short for the 8 bytes of the
        // record and the PNG up to its height.
        if (to - from < 32) return default;
        var picture = strike[from..to];
        int width = Number(picture, 24), height = Number(picture, 28);
        // The record places the lower side, so the height is added: 160 with an offset of -20
        // gives a top of 140. The width serves as advance.
        return new Picture(picture[8..], (short)Short(picture, 0), height + (short)Short(picture, 2), width, height, width);
    }

    private Picture FindInBitmaps(int glyph)
    {
        var places = _file.Table("CBLC");
        // Places in these parts count from here, not from the beginning of the table.
        var parts = Number(places, _strike);
        for (var i = 0; i < Number(places, _strike + 8); i++)
        {
            var part = parts + 8 * i;
            if (glyph < Short(places, part) || glyph > Short(places, part + 2)) continue;
            var (at, place) = (parts + Number(places, part + 4), glyph - Short(places, part));
            int from, to;
            switch (Short(places, at))
            {
                // Offsets of 4 bytes here, of 2 in case 3: the third glyph of a part has its own
                // at 16 or at 12.
                case 1:
                    (from, to) = (Number(places, at + 8 + 4 * place), Number(places, at + 12 + 4 * place));
                    break;
                case 3:
                    (from, to) = (Short(places, at + 8 + 2 * place), Short(places, at + 10 + 2 * place));
                    break;
                default:
                    return default;
            }
            // Short measures have 5 bytes, long ones 8; then comes the length of the picture.
            var head = Short(places, at + 2) switch { 17 => 9, 18 => 12, _ => 0 };
            if (head == 0 || to - from <= head) return default;
            var picture = _file.Table("CBDT").Slice(Number(places, at + 4) + from, to - from);
            // Both kinds of measures begin with the same five bytes: height, width, left, top,
            // advance.
            return new Picture(picture[head..], (sbyte)picture[2], (sbyte)picture[3], picture[1], picture[0], picture[4]);
        }
        return default;
    }

    /// <summary>
    /// Slice throws for a place outside the table, so a damaged offset can't read beyond it.
    /// </summary>
    private static int Number(ReadOnlySpan<byte> table, int place) => BinaryPrimitives.ReadInt32BigEndian(table.Slice(place, 4));

    /// <summary>
    /// Without a sign; callers cast to short where a value may be negative.
    /// </summary>
    private static int Short(ReadOnlySpan<byte> table, int place) => BinaryPrimitives.ReadUInt16BigEndian(table.Slice(place, 2));

    /// <param name="Left">From the glyph's place on the baseline to the left side.</param>
    /// <param name="Top">From there to the upper side.</param>
    private readonly ref struct Picture(ReadOnlySpan<byte> file, int left, int top, int width, int height, int advance)
    {
        public readonly ReadOnlySpan<byte> File = file;
        public readonly int Left = left;
        public readonly int Top = top;
        public readonly int Width = width;
        public readonly int Height = height;
        public readonly int Advance = advance;
    }
}
