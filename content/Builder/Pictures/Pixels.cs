using System.Numerics;
using Brindlemor.Engine.Drawing;
using SkiaSharp;

namespace Brindlemor.Content.Pictures;

/// <summary>A picture as the game reads it: straight alpha, so that colours keep their strength where they fade out.</summary>
public sealed class Pixels(int width, int height)
{
    /// <summary>Below it a pixel is too faint to have kept its colour.</summary>
    private const uint FaintAlpha = 32;

    private readonly uint[] _colours = new uint[width * height];

    public int Width => width;
    public int Height => height;

    /// <summary>Row by row from the upper left corner, red in the lowest byte.</summary>
    public Span<uint> Colours => _colours;

    public static uint Pack(Color color) => color.R | (uint)color.G << 8 | (uint)color.B << 16 | (uint)color.A << 24;

    public static Pixels Of(SKBitmap bitmap)
    {
        var pixels = new Pixels(bitmap.Width, bitmap.Height);
        pixels.Draw(bitmap, 0, 0);
        return pixels;
    }

    public void Draw(SKBitmap bitmap, int x, int y)
    {
        using var pixmap = bitmap.PeekPixels();
        unsafe
        {
            fixed (uint* start = &_colours[y * width + x])
                pixmap.ReadPixels(new SKImageInfo(bitmap.Width, bitmap.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)start, width * sizeof(uint));
        }
    }

    /// <summary>
    /// Gives each see-through pixel the colour of a seen one nearby. Linear filters and smaller copies mix neighbours without asking for
    /// their alpha, and would else draw dark rims.
    /// </summary>
    public void Bleed()
    {
        var distances = new ushort[_colours.Length];
        for (int i = 0; i < _colours.Length; i++) distances[i] = _colours[i] >> 24 < FaintAlpha ? ushort.MaxValue : (ushort)0;
        Sweep(distances, 1, [-1, -width]);
        Sweep(distances, -1, [1, width]);
    }

    /// <summary>The same picture in a frame of this width, with a line as wide round all that it shows.</summary>
    public Pixels WithOutline(int line, Color color)
    {
        var larger = new Pixels(width + 2 * line, height + 2 * line);
        for (int y = 0; y < larger.Height; y++)
        {
            for (int x = 0; x < larger.Width; x++)
            {
                var (there, cover) = (AlphaAt(x - line, y - line), 0f);
                for (int down = -line; down <= line; down++)
                {
                    for (int right = -line; right <= line; right++)
                        cover = MathF.Max(
                            cover, AlphaAt(x - line + right, y - line + down) * Math.Clamp(line + 0.5f - MathF.Sqrt(right * right + down * down), 0, 1));
                }
                var inner = there > 0 ? Unpack(_colours[(y - line) * width + x - line]) : color.ToVector();
                larger._colours[y * larger.Width + x] = Pack(
                    Color.FromVector(Vector4.Lerp(color.ToVector(), inner, there) with { W = MathF.Max(cover, there) }));
            }
        }
        return larger;
    }

    public byte[] ToPng()
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        unsafe
        {
            fixed (uint* start = _colours)
            {
                using var pixmap = new SKPixmap(info, (nint)start);
                using var png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 6))
                    ?? throw new InvalidOperationException("The picture can't be written as PNG");
                return png.ToArray();
            }
        }
    }

    private float AlphaAt(int x, int y) => (uint)x < (uint)width && (uint)y < (uint)height ? (_colours[y * width + x] >> 24) / 255f : 0;

    private static Vector4 Unpack(uint colour) => new Vector4(colour & 255, (colour >> 8) & 255, (colour >> 16) & 255, colour >> 24) / 255;

    private void Sweep(ushort[] distances, int step, ReadOnlySpan<int> neighbours)
    {
        for (int i = step > 0 ? 0 : _colours.Length - 1; (uint)i < (uint)_colours.Length; i += step)
        {
            foreach (int neighbour in neighbours)
            {
                int from = i + neighbour;
                if ((uint)from >= (uint)_colours.Length || distances[from] + 1 >= distances[i]) continue;
                distances[i] = (ushort)(distances[from] + 1);
                _colours[i] = _colours[from] & 0x00FFFFFF | _colours[i] & 0xFF000000;
            }
        }
    }
}
