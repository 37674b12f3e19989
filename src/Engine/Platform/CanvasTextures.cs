using System.Numerics;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Raylib_cs;
using Font = Brindlemor.Engine.Text.Font;

namespace Brindlemor.Engine.Platform;

/// <summary>A picture on the graphics card.</summary>
internal readonly record struct CanvasTexture(uint Id, Vector2 Size);

/// <summary>
/// The pictures of the canvases on the graphics card: the sheet with all glyphs and the atlas page of the widgets, and files of their
/// own. Those are read on another thread when they are first drawn, and dropped when nobody has drawn them for a while.
/// </summary>
internal sealed class CanvasTextures
{
    /// <summary>Long enough for a player to come back to a dialog and find its faces there.</summary>
    private const double SecondsKept = 180;

    /// <summary>More would be felt as a jerk.</summary>
    private const int UploadsPerFrame = 4;

    /// <summary>Pixels in a canvas unit, from which on the page is needed in its full size.</summary>
    private const float FullSizeFrom = 0.75f;

    private const int MinFilter = 0x2801;
    private const int MagFilter = 0x2800;
    private const int Linear = 0x2601;

    /// <summary>Reads one of the smaller copies, the one that the shader names.</summary>
    private const int LinearOfOneCopy = 0x2701;
    private const int WrapS = 0x2802;
    private const int WrapT = 0x2803;
    private const int ClampToEdge = 0x812F;

    private readonly Stage _stage;
    private readonly Dictionary<PictureFile, Entry> _files = [];
    private readonly List<PictureFile> _unused = [];
    private CanvasTexture _sheet;
    private Lazy<TextureImage>? _nextSheet;
    private bool _isHalved;
    private int _uploads;

    /// <summary>Begins to read fonts and pictures at once: the window may take its time to open.</summary>
    public CanvasTextures(Stage stage, float pixelsPerUnit)
    {
        _stage = stage;
        ThreadPool.QueueUserWorkItem(static _ => WarmUp());
        BeginSheet(pixelsPerUnit);
    }

    /// <summary>Some pictures are on their way that the last frame wanted to draw.</summary>
    public bool IsLoading => _nextSheet != null || _files.Values.Any(entry => entry is { Texture: null, IsBroken: false } && entry.LastUse == _stage.Time.Now);

    /// <summary>None while the file is still being read, or when it can't be.</summary>
    public CanvasTexture? Find(PictureFile? file)
    {
        if (file == null) return _sheet;
        if (!_files.TryGetValue(file, out var entry)) _files[file] = entry = Load(file);
        entry.LastUse = _stage.Time.Now;
        if (entry.Texture == null && entry.Image is { } image && _uploads-- > 0)
        {
            entry.Texture = Upload(image);
            entry.Image = null;
        }
        return entry.Texture;
    }

    /// <summary>Between two frames: takes a new sheet when the window has become much larger or smaller, and lets go of what is no longer seen.</summary>
    public void BeginFrame(Painter painter)
    {
        _uploads = UploadsPerFrame;
        painter.Glyphs.MakeRoom();
        DropUnused();
        var pixelsPerUnit = Canvas.PixelsPerUnitOf(_stage.Screen);
        if (_nextSheet == null && _isHalved != pixelsPerUnit < FullSizeFrom) BeginSheet(pixelsPerUnit);
        // Only the first frame with a canvas waits.
        if (_nextSheet == null || _stage.Ui.Canvases.Count == 0 || _sheet.Id != 0 && !_nextSheet.IsValueCreated) return;
        if (_sheet.Id != 0) Rlgl.UnloadTexture(_sheet.Id);
        _sheet = Upload(_nextSheet.Value);
        _nextSheet = null;
        painter.TakeSheet((int)_sheet.Size.X, _isHalved ? 0.5f : 1);
    }

    /// <summary>Brings new glyphs to the sheet.</summary>
    public unsafe void Refresh(GlyphSheet glyphs)
    {
        var (from, to) = glyphs.Changed;
        if (from >= to) return;
        fixed (uint* rows = &glyphs.Pixels[from * glyphs.Width])
            Rlgl.UpdateTexture(_sheet.Id, 0, from, glyphs.Width, to - from, PixelFormat.UncompressedR8G8B8A8, rows);
        glyphs.TakeChanges();
    }

    private static void WarmUp()
    {
        try
        {
            foreach (var weight in Enum.GetValues<FontWeight>()) Font.Of(weight);
        }
        catch (Exception)
        {
            // Whoever needs the font will tell; here it would end the program.
        }
    }

    private void BeginSheet(float pixelsPerUnit)
    {
        var isHalved = _isHalved = pixelsPerUnit < FullSizeFrom;
        var next = _nextSheet = new Lazy<TextureImage>(() => ReadSheet(isHalved));
        ThreadPool.QueueUserWorkItem(_ => _ = next.Value);
    }

    private TextureImage ReadSheet(bool isHalved)
    {
        try
        {
            if (Sprites.BuiltIn.Page is { } page) return TextureImage.Read(page, isHalved, GlyphSheet.Height);
        }
        catch (Exception exception)
        {
            _stage.Log.Fault("Pictures of the widgets", exception);
        }
        return TextureImage.Empty(1024, GlyphSheet.Height);
    }

    private Entry Load(PictureFile file)
    {
        var entry = new Entry();
        ThreadPool.QueueUserWorkItem(_ =>
        {
            try
            {
                entry.Image = TextureImage.Read(file);
            }
            catch (Exception exception)
            {
                entry.IsBroken = true;
                _stage.Log.Fault("Picture", exception);
            }
        });
        return entry;
    }

    private static CanvasTexture Upload(TextureImage image)
    {
        var id = image.Upload();
        Rlgl.TextureParameters(id, MinFilter, LinearOfOneCopy);
        Rlgl.TextureParameters(id, MagFilter, Linear);
        Rlgl.TextureParameters(id, WrapS, ClampToEdge);
        Rlgl.TextureParameters(id, WrapT, ClampToEdge);
        image.Dispose();
        return new CanvasTexture(id, new Vector2(image.Width, image.Height));
    }

    private void DropUnused()
    {
        foreach (var (file, entry) in _files)
        {
            if (_stage.Time.Now - entry.LastUse <= SecondsKept) continue;
            if (entry.Texture is { } texture) Rlgl.UnloadTexture(texture.Id);
            else if (entry.Image is { } image) image.Dispose();
            else continue;
            _unused.Add(file);
        }
        foreach (var file in _unused) _files.Remove(file);
        _unused.Clear();
    }

    private sealed class Entry
    {
        private volatile TextureImage? _image;
        private volatile bool _isBroken;

        /// <summary>Read, but not on the graphics card yet. Another thread puts it here.</summary>
        public TextureImage? Image { get => _image; set => _image = value; }
        public bool IsBroken { get => _isBroken; set => _isBroken = value; }
        public CanvasTexture? Texture { get; set; }
        public double LastUse { get; set; }
    }
}
