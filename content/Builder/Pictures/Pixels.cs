using SkiaSharp;

namespace Brindlemor.Content.Pictures;

/// <summary>A picture as the game reads it: straight alpha, so that colours keep their strength where they fade out.</summary>
public sealed class Pixels(int width, int height)
{
    /// <summary>Below it a pixel is too faint to have kept its colour.</summary>
    private const uint FaintAlpha = 32;

    private readonly uint[] _colours = new uint[width * height];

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

    public byte[] ToPng()
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        unsafe
        {
            fixed (uint* start = _colours)
            {
                using var pixmap = new SKPixmap(info, (nint)start);
                using var png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 6)) ?? throw new InvalidOperationException("The picture can't be written as PNG");
                return png.ToArray();
            }
        }
    }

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
