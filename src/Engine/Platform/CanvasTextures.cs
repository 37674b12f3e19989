using System.Numerics;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>A picture on the graphics card.</summary>
internal readonly record struct CanvasTexture(uint Id, Vector2 Size);

/// <summary>
/// The pictures of the canvases on the graphics card: the sheet with all glyphs and one atlas page, and files of their own, which are
/// read on another thread when they are first drawn and dropped when nobody has drawn them for a while.
/// </summary>
internal sealed unsafe class CanvasTextures(Stage stage)
{
    private const double SecondsKept = 10;
    private const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;
    private const int MinFilter = 0x2801;
    private const int MagFilter = 0x2800;
    private const int Linear = 0x2601;

    /// <summary>Reads one of the smaller copies, the one that the shader names.</summary>
    private const int LinearOfOneCopy = 0x2701;
    private const int WrapS = 0x2802;
    private const int WrapT = 0x2803;
    private const int ClampToEdge = 0x812F;

    /// <summary>Thin strokes are drawn a little stronger, else small text looks weak on a dark ground.</summary>
    private static readonly byte[] Strengths = [.. Enumerable.Range(0, 256).Select(covered => (byte)(255 * MathF.Pow(covered / 255f, 0.75f) + 0.5f))];

    private readonly Dictionary<PictureFile, Entry> _files = [];
    private readonly List<PictureFile> _unused = [];
    private readonly uint[] _row = new uint[GlyphSheet.Width];
    private CanvasTexture? _sheet;
    private PictureFile? _page;

    public bool IsLoading => _files.Values.Any(entry => entry.IsLoading || entry.Image != null);

    /// <summary>None while the file is still being read, or when it can't be.</summary>
    public CanvasTexture? Find(PictureFile? file)
    {
        if (file == null) return _sheet;
        if (!_files.TryGetValue(file, out var entry)) _files[file] = entry = Load(file);
        entry.LastUse = stage.Time.Now;
        if (entry.IsLoading || entry.Image is not { } image) return entry.Texture;
        entry.Image = null;
        entry.Texture = Create(image.Width, image.Height, image, 0);
        Raylib.UnloadImage(image);
        return entry.Texture;
    }

    /// <summary>Brings the sheet up to date: glyphs come all the time, the atlas page once.</summary>
    public void Refresh(Painter painter)
    {
        var glyphs = painter.Glyphs;
        if (_sheet == null || _page != painter.Page)
        {
            if (_sheet is { } last) Rlgl.UnloadTexture(last.Id);
            _page = painter.Page;
            _sheet = CreateSheet(_page);
            glyphs.ChangeAll();
        }
        var (from, to) = glyphs.Changed;
        for (var y = from; y < to; y++)
        {
            var coverage = glyphs.Pixels.AsSpan(y * GlyphSheet.Width, GlyphSheet.Width);
            for (var x = 0; x < _row.Length; x++) _row[x] = (uint)Strengths[coverage[x]] << 24 | 0xFFFFFF;
            fixed (uint* row = _row) Rlgl.UpdateTexture(_sheet.Value.Id, 0, y, GlyphSheet.Width, 1, Format, row);
        }
        glyphs.TakeChanges();
    }

    public void LetGoOfUnused()
    {
        foreach (var (file, entry) in _files)
        {
            if (entry.Texture is { } texture && stage.Time.Now - entry.LastUse > SecondsKept)
            {
                Rlgl.UnloadTexture(texture.Id);
                _unused.Add(file);
            }
        }
        foreach (var file in _unused) _files.Remove(file);
        _unused.Clear();
    }

    private CanvasTexture CreateSheet(PictureFile? page)
    {
        if (page == null || Decode(page) is not { } image) return Create(GlyphSheet.Width, GlyphSheet.Height, null, 0);
        var sheet = Create(Math.Max(GlyphSheet.Width, image.Width), GlyphSheet.Height + image.Height, image, GlyphSheet.Height);
        Raylib.UnloadImage(image);
        return sheet;
    }

    private Entry Load(PictureFile file)
    {
        var entry = new Entry { IsLoading = true };
        ThreadPool.QueueUserWorkItem(_ =>
        {
            entry.Image = Decode(file);
            entry.IsLoading = false;
        });
        return entry;
    }

    private Image? Decode(PictureFile file)
    {
        try
        {
            var image = Raylib.LoadImageFromMemory(".png", file.Read());
            if (!Raylib.IsImageValid(image)) throw new InvalidDataException($"'{file.Name}' is damaged");
            Raylib.ImageFormat(ref image, Format);
            return image;
        }
        catch (Exception exception)
        {
            stage.Log.Fault("Picture", exception);
            return null;
        }
    }

    /// <summary>Makes a texture with all its smaller copies, and an image somewhere on it.</summary>
    private static CanvasTexture Create(int width, int height, Image? image, int top)
    {
        var id = Rlgl.LoadTexture(null, width, height, Format, 1);
        if (image is { } shown) Rlgl.UpdateTexture(id, 0, top, shown.Width, shown.Height, Format, shown.Data);
        int copies;
        Rlgl.GenTextureMipmaps(id, width, height, Format, &copies);
        Rlgl.TextureParameters(id, MinFilter, LinearOfOneCopy);
        Rlgl.TextureParameters(id, MagFilter, Linear);
        Rlgl.TextureParameters(id, WrapS, ClampToEdge);
        Rlgl.TextureParameters(id, WrapT, ClampToEdge);
        return new CanvasTexture(id, new Vector2(width, height));
    }

    private sealed class Entry
    {
        private volatile bool _isLoading;

        public Image? Image { get; set; }
        public CanvasTexture? Texture { get; set; }
        public double LastUse { get; set; }

        /// <summary>Until it is false, the image belongs to another thread.</summary>
        public bool IsLoading { get => _isLoading; set => _isLoading = value; }
    }
}
