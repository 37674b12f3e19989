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

    public void Add(string name, SKBitmap bitmap, float canvasWidth, float canvasHeight, SpriteSlice slice = default) =>
        _sprites.Add((new(name, 0, 0, 0, bitmap.Width, bitmap.Height) { CanvasWidth = canvasWidth, CanvasHeight = canvasHeight, Slice = slice }, bitmap));

    /// <summary>Writes NAME.json and its pages NAME-0.png, NAME-1.png, … and gives them by file name.</summary>
    public IEnumerable<(string File, byte[] Content)> Build(string name)
    {
        var pages = Place();
        yield return ($"{name}.json", new AtlasFile([.. pages.Select((_, page) => $"{name}-{page}.png")], [.. _sprites.Select(entry => entry.Sprite).OrderBy(sprite => sprite.Name, StringComparer.Ordinal)]).Write());

        for (int page = 0; page < pages.Count; page++)
        {
            var pixels = new Pixels(PageWidth, pages[page]);
            foreach (var (sprite, bitmap) in _sprites.Where(entry => entry.Sprite.Page == page)) pixels.Draw(bitmap, sprite.X, sprite.Y);
            pixels.Bleed();
            yield return ($"{name}-{page}.png", pixels.ToPng());
        }
    }

    /// <summary>Gives each sprite its place, and returns the heights of the pages.</summary>
    private List<int> Place()
    {
        var pages = new List<int> { 0 };
        _sprites = [.. _sprites.OrderByDescending(entry => entry.Sprite.Height).ThenBy(entry => entry.Sprite.Name, StringComparer.Ordinal)];
        int x = Gap / 2, y = Gap / 2, rowHeight = 0;
        for (int i = 0; i < _sprites.Count; i++)
        {
            var (sprite, bitmap) = _sprites[i];
            if (x + sprite.Width + Gap / 2 > PageWidth) (x, y, rowHeight) = (Gap / 2, y + rowHeight + Gap, 0);
            if (y + sprite.Height + Gap / 2 > MaximalPageHeight)
            {
                pages.Add(0);
                (x, y, rowHeight) = (Gap / 2, Gap / 2, 0);
            }
            _sprites[i] = (sprite with { Page = pages.Count - 1, X = x, Y = y }, bitmap);
            x += sprite.Width + Gap;
            rowHeight = Math.Max(rowHeight, sprite.Height);
            pages[^1] = Math.Max(pages[^1], y + sprite.Height + Gap / 2);
        }
        return pages;
    }
}
