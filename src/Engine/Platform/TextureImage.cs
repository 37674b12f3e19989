using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Ui;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>
/// A picture as the graphics card wants it, with all its smaller copies: each is half as large as the one before. It is made on any
/// thread, for the card itself would take long for it where there is none.
/// </summary>
internal sealed unsafe class TextureImage : IDisposable
{
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;
    private const uint SeeThroughWhite = 0x00FFFFFF;

    private readonly uint* _pixels;
    private readonly int _copies = 1;

    private TextureImage(int width, int height)
    {
        (Width, Height) = (width, height);
        var size = (nuint)width * (nuint)height;
        for (int w = width, h = height; w > 1 || h > 1; _copies++)
        {
            (w, h) = (Math.Max(1, w / 2), Math.Max(1, h / 2));
            size += (nuint)w * (nuint)h;
        }
        _pixels = (uint*)NativeMemory.Alloc(size, sizeof(uint));
    }

    public int Width { get; }
    public int Height { get; }

    /// <param name="isHalved">Leaves out the largest copy.</param>
    /// <param name="free">Rows above the picture that stay white and see-through.</param>
    /// <exception cref="InvalidDataException">The file is no picture.</exception>
    public static TextureImage Read(PictureFile file, bool isHalved = false, int free = 0)
    {
        var picture = Raylib.LoadImageFromMemory(".png", file.Read());
        if (!Raylib.IsImageValid(picture)) throw new InvalidDataException($"'{file.Name}' is damaged");
        try
        {
            Raylib.ImageFormat(ref picture, Format);
            var image = isHalved ? new TextureImage(picture.Width / 2, free + picture.Height / 2) : new TextureImage(picture.Width, free + picture.Height);
            var start = image._pixels + (long)free * image.Width;
            new Span<uint>(image._pixels, free * image.Width).Fill(SeeThroughWhite);
            if (isHalved) Halve((uint*)picture.Data, picture.Width, picture.Height, start);
            else Buffer.MemoryCopy(picture.Data, start, 4L * picture.Width * picture.Height, 4L * picture.Width * picture.Height);
            image.FillCopies();
            return image;
        }
        finally
        {
            Raylib.UnloadImage(picture);
        }
    }

    /// <summary>The pixels of a small picture, red in the lowest byte.</summary>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public static uint[] ReadPixels(ReadOnlySpan<byte> file, out int width, out int height)
    {
        var picture = Raylib.LoadImageFromMemory(".png", file.ToArray());
        if (!Raylib.IsImageValid(picture)) throw new InvalidDataException("A glyph's picture is damaged");
        Raylib.ImageFormat(ref picture, Format);
        (width, height) = (picture.Width, picture.Height);
        var pixels = new Span<uint>(picture.Data, width * height).ToArray();
        Raylib.UnloadImage(picture);
        return pixels;
    }

    public static TextureImage Empty(int width, int height)
    {
        var image = new TextureImage(width, height);
        new Span<uint>(image._pixels, width * height).Fill(SeeThroughWhite);
        image.FillCopies();
        return image;
    }

    /// <summary>Gives it to the graphics card.</summary>
    public uint Upload() => Rlgl.LoadTexture(_pixels, Width, Height, Format, _copies);

    public void Dispose() => NativeMemory.Free(_pixels);

    private void FillCopies()
    {
        var from = _pixels;
        for (int width = Width, height = Height; width > 1 || height > 1;)
        {
            var to = from + (long)width * height;
            Halve(from, width, height, to);
            from = to;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
    }

    // Runs once at the start, when nothing has been optimised yet.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Halve(uint* from, int width, int height, uint* to)
    {
        const uint even = 0x00FF00FF, half = 0x00020002;
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        for (var y = 0; y < Math.Max(1, height / 2); y++)
        {
            var row = from + 2L * y * width;
            for (var x = 0; x < Math.Max(1, width / 2); x++, row += 2)
            {
                uint a = row[0], b = row[right], c = row[below], d = row[below + right];
                var lower = ((a & even) + (b & even) + (c & even) + (d & even) + half) >> 2 & even;
                var upper = ((a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half) >> 2 & even;
                *to++ = lower | upper << 8;
            }
        }
    }
}
