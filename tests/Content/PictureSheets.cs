/*
 * Draws the interface icons and the portraits onto labelled PNG sheets for a person to judge; the
 * code here asserts only that the encoding succeeded. Each test collects its pictures and labels
 * in one order and hands Draw a callback that paints the picture of a given index. Draw lays out
 * the grid, moves the origin to the cell before each call and writes the file, so callbacks work
 * in coordinates of a single cell.
 */
using Brindlemor.Engine.Bundles;
using SkiaSharp;
using Xunit;

namespace Brindlemor.Tests.Content;

/// <summary>Sheets to look at: everything side by side, at the sizes it has in the game.</summary>
[Trait("Kind", Pictures.Kind)]
public sealed class PictureSheets
{
    private const int Columns = 16, Cell = 118;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>
    /// xUnit makes a new instance for each test, so this runs before either of them draws anything.
    /// </summary>
    public PictureSheets() => Pictures.SkipUnlessWanted();

    [Fact]
    public void Icons_are_drawn_large_and_small()
    {
        var folder = Path.Combine(BuiltContent.Resources, "pictures");
        var atlas = AtlasFile.Read("ui.json", File.ReadAllBytes(Path.Combine(folder, "ui.json")));
        var pages = atlas.Pages.Select(page => SKImage.FromEncodedData(Path.Combine(folder, page))).ToList();
        // The labels are made from this same list, so index i means the same icon in the label and
        // in the callback.
        var icons = atlas.Sprites.Where(sprite => !sprite.Name.StartsWith("frames/", StringComparison.Ordinal)).ToList();

        Draw("icons", icons.ConvertAll(icon => icon.Name), (canvas, i) =>
        {
            // The sprite's rectangle on its page is the source, drawn once at 68 pixels and once
            // at 22 on a green strip.
            var (page, from) = (pages[icons[i].Page], SKRect.Create(icons[i].X, icons[i].Y, icons[i].Width, icons[i].Height));
            canvas.DrawImage(page, from, SKRect.Create(8, 8, 68, 68), Smooth);
            canvas.DrawRect(82, 8, 30, 68, new SKPaint { Color = SKColor.Parse("#86A95A") });
            canvas.DrawImage(page, from, SKRect.Create(86, 12, 22, 22), Smooth);
        });
    }

    [Fact]
    public void Portraits_stand_side_by_side()
    {
        using var bundle = BuiltContent.OpenBundle();
        // Ordinal order does not depend on the machine's culture, so the portraits keep their
        // places from run to run.
        var names = bundle.Files.Where(file => file.StartsWith("portraits/", StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToList();
        Draw("portraits", names.ConvertAll(name => Path.GetFileNameWithoutExtension(name)), (canvas, i) =>
            canvas.DrawImage(SKImage.FromEncodedData(bundle.Read(names[i])), SKRect.Create(12, 2, 92, 92), Smooth));
    }

    private static void Draw(string name, List<string> labels, Action<SKCanvas, int> draw)
    {
        // The number of rows is rounded up: 17 labels give (17 + 15) / 16 = 2.
        using var sheet = new SKBitmap(Columns * Cell, (labels.Count + Columns - 1) / Columns * Cell);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.FromFile(Path.Combine(BuiltContent.Resources, "fonts", "Inter-Medium.ttf")), 11);
        using var cream = new SKPaint { Color = SKColor.Parse("#FFF3DA"), IsAntialias = true };
        canvas.Clear(SKColor.Parse("#3D2A33"));
        for (int i = 0; i < labels.Count; i++)
        {
            // Save and Restore undo the shift of each cell; without them the shifts would add up.
            // Index 17 lands at column 1, row 1, which is (118, 118).
            canvas.Save();
            canvas.Translate(i % Columns * Cell, i / Columns * Cell);
            draw(canvas, i);
            canvas.DrawText(labels[i], 8, 106, SKTextAlign.Left, font, cream);
            canvas.Restore();
        }
        canvas.Flush();

        using var file = File.Create(Pictures.FileFor(name));
        Assert.True(sheet.Encode(file, SKEncodedImageFormat.Png, 100));
    }
}
