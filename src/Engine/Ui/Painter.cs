using System.Numerics;
using System.Runtime.InteropServices;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Text;

namespace Brindlemor.Engine.Ui;

/// <summary>A corner on its way to the graphics card: a pixel of the window and one of the texture.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct PaintVertex
{
    public Vector2 Position;
    public Vector2 Texel;
    public Color Color;

    /// <summary>Which of the texture's smaller copies is read: each has half the size of the one before.</summary>
    public byte Level;
    public byte IsGrey;
    private readonly short _unused;
}

internal enum PaintKind
{
    Picture,

    /// <summary>A colour without a picture: several times as fast where pixels are drawn by the processor.</summary>
    Plain,

    /// <summary>The same where nothing shines through, so that what lies behind need not be drawn at all.</summary>
    Solid,
}

/// <summary>Quads, four corners each, that are drawn the same way; pictures without a file are on the sheet.</summary>
internal readonly record struct PaintBatch(PaintKind Kind, PictureFile? File, int Start, int Count);

/// <summary>
/// Collects what canvases show as quads, in few batches: text, plain colours and the pages of one atlas share a texture, the sheet,
/// and what masks cut off is cut off here.
/// </summary>
public sealed partial class Painter
{
    /// <summary>Smaller areas of one colour, in pixels, don't pay for a batch of their own.</summary>
    private const float PlainArea = 10_000;

    private static readonly Vector2 White = new(GlyphSheet.WhiteSize / 2f);

    private readonly List<PaintBatch> _batches = [];
    private PaintVertex[] _vertices = new PaintVertex[4096];
    private PaintKind _kind;
    private PictureFile? _file;
    private int _count;
    private int _start;
    private float _pageScale = 1;

    internal GlyphSheet Glyphs { get; } = new();

    internal ReadOnlySpan<PaintVertex> Vertices => _vertices.AsSpan(0, _count);

    internal IReadOnlyList<PaintBatch> Batches
    {
        get
        {
            EndBatch();
            return _batches;
        }
    }

    internal void Clear()
    {
        _batches.Clear();
        (_kind, _file) = (PaintKind.Picture, null);
        _count = _start = 0;
    }

    /// <summary>From now on the sheet is this wide, and its page drawn on this scale.</summary>
    internal void TakeSheet(int width, float pageScale)
    {
        Glyphs.Reset(width);
        _pageScale = pageScale;
    }

    /// <summary>Fills a part of the rectangle with a colour.</summary>
    public void Fill(in PaintState state, in Bounds area, Color color) => Quad(state, area, null, new Bounds(White, White), color, 0);

    /// <summary>Draws a sprite over the whole rectangle; its borders keep their size.</summary>
    public void Draw(in PaintState state, Sprite sprite, Color color) => Draw(state, new Bounds(Vector2.Zero, state.Size), sprite, color);

    public void Draw(in PaintState state, in Bounds area, Sprite sprite, Color color)
    {
        if (color.A == 0 || state.Alpha <= 0) return;
        var (file, texels) = Locate(sprite);
        var slice = sprite.Slice;
        var unit = new Vector2(state.ToScreen.M11, state.ToScreen.M12).Length();
        if (slice == default)
        {
            Quad(state, area, file, texels, color, LevelFor(texels.Size.X / (area.Size.X * unit)));
            return;
        }

        var texelsPerUnit = texels.Size / sprite.Size;
        var level = LevelFor(texelsPerUnit.X / unit);
        var shrink = Vector2.Min(Vector2.One, area.Size / new Vector2(MathF.Max(slice.Left + slice.Right, 1e-3f), MathF.Max(slice.Top + slice.Bottom, 1e-3f)));
        Span<float> x = [area.Min.X, area.Min.X + slice.Left * shrink.X, area.Max.X - slice.Right * shrink.X, area.Max.X];
        Span<float> y = [area.Max.Y, area.Max.Y - slice.Top * shrink.Y, area.Min.Y + slice.Bottom * shrink.Y, area.Min.Y];
        Span<float> u = [texels.Min.X, texels.Min.X + slice.Left * texelsPerUnit.X, texels.Max.X - slice.Right * texelsPerUnit.X, texels.Max.X];
        Span<float> v = [texels.Min.Y, texels.Min.Y + slice.Top * texelsPerUnit.Y, texels.Max.Y - slice.Bottom * texelsPerUnit.Y, texels.Max.Y];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var piece = new Bounds(new Vector2(x[column], y[row + 1]), new Vector2(x[column + 1], y[row]));
                if (piece.IsEmpty) continue;
                if (row == 1 && column == 1 && sprite.Center is { } center)
                {
                    if (center.A > 0) Fill(state, piece, center * color);
                    continue;
                }
                Quad(state, piece, file, new Bounds(new Vector2(u[column], v[row]), new Vector2(u[column + 1], v[row + 1])), color, level);
            }
        }
    }

    /// <summary>The smallest copy that still has a texel for each pixel, or nearly.</summary>
    private static byte LevelFor(float texelsPerPixel) => (byte)Math.Clamp((int)(MathF.Log2(MathF.Max(texelsPerPixel, 1)) + 0.25f), 0, 6);

    private (PictureFile? File, Bounds Texels) Locate(Sprite sprite)
    {
        var part = sprite.Part ?? new Bounds(Vector2.Zero, sprite.File.Size);
        if (!sprite.File.IsOnSheet) return (sprite.File, part);
        var below = new Vector2(0, GlyphSheet.Height);
        return (null, new Bounds(part.Min * _pageScale + below, part.Max * _pageScale + below));
    }

    /// <param name="texels">From the upper left to the lower right, y downward.</param>
    private void Quad(in PaintState state, in Bounds area, PictureFile? file, in Bounds texels, Color color, byte level)
    {
        ref readonly var place = ref state.ToScreen;
        color = Mix(state, color);
        if (color.A == 0) return;
        if (place.M12 != 0 || place.M21 != 0)
        {
            Turned(state, area, file, texels, color, level);
            return;
        }

        // Upright ones begin and end at whole pixels, so their outlines are sharp.
        Vector2 from = Whole(Vector2.Transform(area.Min, place)), to = Whole(Vector2.Transform(area.Max, place));
        float left = texels.Min.X, right = texels.Max.X, bottom = texels.Max.Y, top = texels.Min.Y;
        if (from.X > to.X) (from.X, to.X, left, right) = (to.X, from.X, right, left);
        if (from.Y > to.Y) (from.Y, to.Y, bottom, top) = (to.Y, from.Y, top, bottom);
        Upright(from, to, new Vector2(left, bottom), new Vector2(right, top), file, color, level, state.Clip);

        static Vector2 Whole(Vector2 point) => new(MathF.Floor(point.X + 0.5f), MathF.Floor(point.Y + 0.5f));
    }

    private void Turned(in PaintState state, in Bounds area, PictureFile? file, in Bounds texels, Color color, byte level)
    {
        var corner = new PaintVertex { Color = color, Level = level };
        Span<PaintVertex> corners = [corner, corner, corner, corner];
        corners[0].Position = Vector2.Transform(area.Min, state.ToScreen);
        corners[0].Texel = new Vector2(texels.Min.X, texels.Max.Y);
        corners[1].Position = Vector2.Transform(new Vector2(area.Max.X, area.Min.Y), state.ToScreen);
        corners[1].Texel = texels.Max;
        corners[2].Position = Vector2.Transform(area.Max, state.ToScreen);
        corners[2].Texel = new Vector2(texels.Max.X, texels.Min.Y);
        corners[3].Position = Vector2.Transform(new Vector2(area.Min.X, area.Max.Y), state.ToScreen);
        corners[3].Texel = texels.Min;
        Polygon(corners, PaintKind.Picture, file, state.Clip);
    }

    /// <param name="texelFrom">The texel at the lower left corner.</param>
    private void Upright(Vector2 from, Vector2 to, Vector2 texelFrom, Vector2 texelTo, PictureFile? file, Color color, byte level, in Bounds clip)
    {
        Vector2 seenFrom = Vector2.Max(from, clip.Min), seenTo = Vector2.Min(to, clip.Max);
        if (seenFrom.X >= seenTo.X || seenFrom.Y >= seenTo.Y) return;
        if (seenFrom != from || seenTo != to)
        {
            var texelsPerPixel = (texelTo - texelFrom) / (to - from);
            (texelFrom, texelTo) = (texelFrom + (seenFrom - from) * texelsPerPixel, texelTo + (seenTo - to) * texelsPerPixel);
        }

        var isPlain = texelFrom == White && texelTo == White && (seenTo.X - seenFrom.X) * (seenTo.Y - seenFrom.Y) > PlainArea;
        var corners = Take(!isPlain ? PaintKind.Picture : color.A < 255 ? PaintKind.Plain : PaintKind.Solid, file, 1);
        var corner = new PaintVertex { Color = color, Level = level };
        (corner.Position, corner.Texel) = (seenFrom, texelFrom);
        corners[0] = corner;
        (corner.Position, corner.Texel) = (new Vector2(seenTo.X, seenFrom.Y), new Vector2(texelTo.X, texelFrom.Y));
        corners[1] = corner;
        (corner.Position, corner.Texel) = (seenTo, texelTo);
        corners[2] = corner;
        (corner.Position, corner.Texel) = (new Vector2(seenFrom.X, seenTo.Y), new Vector2(texelFrom.X, texelTo.Y));
        corners[3] = corner;
    }

    private static Color Mix(in PaintState state, Color color)
    {
        if (state.Tint != Color.White) color *= state.Tint;
        return state.Alpha < 1 ? color with { A = (byte)(color.A * MathF.Max(state.Alpha, 0)) } : color;
    }

    /// <summary>Room for more quads.</summary>
    private Span<PaintVertex> Take(PaintKind kind, PictureFile? file, int quads)
    {
        if (kind != _kind || file != _file)
        {
            EndBatch();
            (_kind, _file) = (kind, file);
        }
        var start = _count;
        _count += 4 * quads;
        if (_count > _vertices.Length) Array.Resize(ref _vertices, Math.Max(_count, 2 * _vertices.Length));
        return _vertices.AsSpan(start, 4 * quads);
    }

    private void EndBatch()
    {
        if (_count > _start) _batches.Add(new PaintBatch(_kind, _file, _start, _count - _start));
        _start = _count;
    }
}
