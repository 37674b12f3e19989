using Brindlemor.Engine.Bundles;
using SkiaSharp;

namespace Brindlemor.Content.Pictures;

/// <summary>Lays sprites out on the pages of an atlas, in rows of falling height.</summary>
public sealed class AtlasBuilder
{
    private const int PageWidth = 2048, MaximalPageHeight = 4096;

    /// <summary>Room between sprites, so that smaller copies of a page don't mix them.</summary>
    private const int Gap = 12;

    private List<(AtlasSprite Sprite, SKBitmap Bitmap)> _sprites = [];
    private int _group;

    public void Add(string name, SKBitmap bitmap, float canvasWidth, float canvasHeight, SpriteSlice slice = default) =>
        _sprites.Add((new(name, _group, 0, 0, bitmap.Width, bitmap.Height)
        {
            CanvasWidth = canvasWidth,
            CanvasHeight = canvasHeight,
            Slice = slice,
            Center = CenterOf(bitmap, bitmap.Width / canvasWidth, slice),
        }, bitmap));

    /// <summary>Sprites added from here on share no page with those before.</summary>
    public void BeginPage() => _group++;

    /// <summary>Writes NAME.json and its pages NAME-0.png, NAME-1.png, … and gives them by file name.</summary>
    public IEnumerable<(string File, byte[] Content)> Build(string name)
    {
        var pages = Place();
        yield return ($"{name}.json", new AtlasFile(
            [.. pages.Select((_, page) => $"{name}-{page}.png")],
            [.. _sprites.Select(entry => entry.Sprite).OrderBy(sprite => sprite.Name, StringComparer.Ordinal)]).Write());

        for (int page = 0; page < pages.Count; page++)
        {
            var pixels = new Pixels(PageWidth, pages[page]);
            foreach (var (sprite, bitmap) in _sprites.Where(entry => entry.Sprite.Page == page)) pixels.Draw(bitmap, sprite.X, sprite.Y);
            pixels.Bleed();
            yield return ($"{name}-{page}.png", pixels.ToPng());
        }
    }

    /// <summary>Most frames are plain inside, and a plain colour is drawn much faster than a picture.</summary>
    private static string? CenterOf(SKBitmap bitmap, float scale, SpriteSlice slice)
    {
        if (slice == default) return null;
        int left = (int)MathF.Ceiling(slice.Left * scale), top = (int)MathF.Ceiling(slice.Top * scale);
        int right = bitmap.Width - (int)MathF.Ceiling(slice.Right * scale), bottom = bitmap.Height - (int)MathF.Ceiling(slice.Bottom * scale);
        if (left >= right || top >= bottom) return null;
        var color = bitmap.GetPixel(left, top);
        for (int y = top; y < bottom; y++)
        {
            for (int x = left; x < right; x++)
            {
                if (bitmap.GetPixel(x, y) != color) return null;
            }
        }
        return $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}";
    }

    /// <summary>Gives each sprite its place, and returns the heights of the pages.</summary>
    private List<int> Place()
    {
        var pages = new List<int>();
        int x = 0, y = 0, rowHeight = 0, group = -1;
        _sprites = [.. _sprites.OrderBy(entry => entry.Sprite.Page).ThenByDescending(entry => entry.Sprite.Height)
            .ThenBy(entry => entry.Sprite.Name, StringComparer.Ordinal)];
        for (int i = 0; i < _sprites.Count; i++)
        {
            var (sprite, bitmap) = _sprites[i];
            if (x + sprite.Width + Gap / 2 > PageWidth) (x, y, rowHeight) = (Gap / 2, y + rowHeight + Gap, 0);
            if (sprite.Page != group || y + sprite.Height + Gap / 2 > MaximalPageHeight)
            {
                pages.Add(0);
                (x, y, rowHeight, group) = (Gap / 2, Gap / 2, 0, sprite.Page);
            }
            _sprites[i] = (sprite with { Page = pages.Count - 1, X = x, Y = y }, bitmap);
            x += sprite.Width + Gap;
            rowHeight = Math.Max(rowHeight, sprite.Height);
            pages[^1] = Math.Max(pages[^1], y + sprite.Height + Gap / 2);
        }
        return pages;
    }
}
