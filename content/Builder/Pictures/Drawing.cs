/*
 * Loads an SVG, takes its size and slice from attributes of the root, and keeps it as a picture
 * that Render can draw at different scales. Read is the way in: it wraps the private constructor,
 * so that whatever fails there is reported with the path of the file.
 */
using System.Globalization;
using System.Xml.Linq;
using Brindlemor.Engine.Bundles;
using SkiaSharp;
using Svg.Skia;

namespace Brindlemor.Content.Pictures;

/// <summary>A vector picture, its size in canvas units and the borders that keep their size when it is stretched.</summary>
public sealed class Drawing
{
    private readonly SKPicture _picture;

    private Drawing(string path, float? outline)
    {
        var root = XElement.Load(path);
        // Needs four numbers separated by spaces, the first two 0, because Render draws from the
        // origin and takes the rest as the size.
        if (Numbers(root, "viewBox") is not [0, 0, var width, var height]) throw new InvalidDataException("it has no view box that begins at 0 0");
        (Width, Height) = (width, height);
        // Without exactly four numbers the slice keeps its default, which AtlasBuilder takes as no
        // borders.
        if (Numbers(root, "data-slice") is [var left, var top, var right, var bottom]) Slice = new(left, top, right, bottom);

        if (outline is { } wanted)
        {
            // Matches the text "5" exactly; strokes of other widths keep theirs.
            foreach (var stroke in root.DescendantsAndSelf().Attributes("stroke-width").Where(stroke => stroke.Value == "5"))
                stroke.Value = wanted.ToString(CultureInfo.InvariantCulture);
        }
        _picture = new SKSvg().FromSvg(root.ToString(SaveOptions.DisableFormatting)) ?? throw new InvalidDataException("it can't be drawn");
    }

    public float Width { get; }
    public float Height { get; }
    public SpriteSlice Slice { get; }

    /// <param name="outline">Replaces the width of the dark outline, which is made for small pictures.</param>
    public static Drawing Read(string path, float? outline = null) => ContentSources.Read(path, path => new Drawing(path, outline));

    /// <summary>
    /// Sizes are rounded up so that a fraction of a pixel isn't cut off: 33 units at 2.5 make 83
    /// pixels. The caller owns the bitmap.
    /// </summary>
    public SKBitmap Render(float pixelsPerUnit)
    {
        var bitmap = new SKBitmap(
            new SKImageInfo((int)MathF.Ceiling(Width * pixelsPerUnit), (int)MathF.Ceiling(Height * pixelsPerUnit), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(pixelsPerUnit);
        canvas.DrawPicture(_picture);
        canvas.Flush();
        return bitmap;
    }

    /// <summary>
    /// A missing attribute gives an empty array, while a word that is no number throws.
    /// </summary>
    private static float[] Numbers(XElement element, string attribute) =>
        [.. ((string?)element.Attribute(attribute) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
}
