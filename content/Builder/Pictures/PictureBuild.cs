/*
 * Has two entrances: WriteResources writes files beside the program, the atlas "ui", large
 * pictures and backgrounds, while AddToBundle puts portraits and the atlas "heads" into the
 * bundle. Vector sources are drawn through Drawing, others decoded by ReadBitmap, and both report
 * damage through ContentSources.Read. Atlases are filled in sequence, since AtlasBuilder gathers
 * its sprites in a plain list; the rest runs in parallel where files don't depend on each other.
 */
using System.Collections.Concurrent;
using Brindlemor.Engine.Bundles;
using SkiaSharp;

namespace Brindlemor.Content.Pictures;

/// <summary>Draws the pictures: those of the screens into one atlas, large ones as files of their own.</summary>
public static class PictureBuild
{
    /// <summary>
    /// Relates the pixels of an atlas to canvas units: a head 128 pixels wide takes 64 units.
    /// </summary>
    private const float PixelsPerUnit = 2;

    /// <summary>Pixels of the longer side: of icons, of the icons that some screens show large, and of drawings that are always large.</summary>
    private const int IconSize = 192, LargeIconSize = 512, LargeSize = 1200;

    /// <summary>Small icons have an outline of 5.</summary>
    private const float LargeOutline = 2.6f;

    public static void WriteResources(ContentSources sources, string folder)
    {
        Directory.CreateDirectory(folder);
        Parallel.Invoke(() => WriteAtlas(sources, folder), () => WriteLarge(sources, folder), () => WriteBackgrounds(sources, folder));
    }

    public static void AddToBundle(ContentSources sources, ConcurrentDictionary<string, byte[]> bundle)
    {
        Parallel.ForEach(sources.Files("Pictures/Portraits", ".png"), file =>
        {
            // Decoded only to find damage; the bundle gets the file as it is.
            ReadBitmap(file.Path).Dispose();
            bundle[$"{ResourceBundle.PortraitsFolder}{file.Name}.png"] = File.ReadAllBytes(file.Path);
        });

        var heads = new AtlasBuilder();
        foreach (var (name, path) in sources.Files("Pictures/Heads", ".png"))
        {
            // Not disposed here, because the builder draws it only when Build makes the pages.
            var bitmap = ReadBitmap(path);
            heads.Add($"heads/{name}", bitmap, bitmap.Width / PixelsPerUnit, bitmap.Height / PixelsPerUnit);
        }
        foreach (var (file, content) in heads.Build("heads")) bundle[ResourceBundle.PicturesFolder + file] = content;
    }

    private static SKBitmap ReadBitmap(string path) =>
        ContentSources.Read(path, static path => SKBitmap.Decode(path) ?? throw new InvalidDataException("it is no picture, or damaged"));

    private static void WriteAtlas(ContentSources sources, string folder)
    {
        var atlas = new AtlasBuilder();
        foreach (var (name, path) in sources.Files("Pictures/Frames", ".svg")) Add($"frames/{name}", Drawing.Read(path), PixelsPerUnit);
        AddIcons("Pictures/Icons");
        // Has to stand between the two calls: it keeps people off the pages that hold frames and
        // icons.
        atlas.BeginPage();
        AddIcons("Pictures/People");
        foreach (var (file, content) in atlas.Build("ui")) File.WriteAllBytes(Path.Combine(folder, file), content);

        void AddIcons(string source)
        {
            foreach (var (name, path) in sources.Files(source, ".svg"))
            {
                var drawing = Drawing.Read(path);
                // Scaled by the width: an icon 24 units wide is drawn at 8 pixels a unit, so 192
                // pixels, and takes 96 canvas units.
                Add(name, drawing, IconSize / drawing.Width);
            }
        }

        // Frames come with a scale of 2, so their canvas size equals their own units. Their slice
        // is in those units too, and AtlasBuilder turns it into pixels by the ratio of bitmap to
        // canvas.
        void Add(string name, Drawing drawing, float scale) =>
            atlas.Add(name, drawing.Render(scale), drawing.Width * scale / PixelsPerUnit, drawing.Height * scale / PixelsPerUnit, drawing.Slice);
    }

    private static void WriteLarge(ContentSources sources, string folder)
    {
        var large = Directory.CreateDirectory(Path.Combine(folder, "large")).FullName;
        // A line is the name of an icon, without extension.
        var icons = File.ReadAllLines(sources.File("Pictures/Large/icons.txt"));
        // Both loops write to the same folder, so a listed icon and a large drawing must not share
        // a name.
        Parallel.Invoke(
            () => Parallel.ForEach(icons, icon => Write(icon, Drawing.Read(sources.File($"Pictures/Icons/{icon}.svg"), LargeOutline), LargeIconSize)),
            () => Parallel.ForEach(sources.Files("Pictures/Large", ".svg"), file => Write(file.Name, Drawing.Read(file.Path), LargeSize)));

        void Write(string name, Drawing drawing, int size)
        {
            // The longer side sets the scale: a drawing of 300 by 200 units with size 1200 is
            // drawn at 4, as 1200 by 800 pixels.
            var pixels = Pixels.Of(drawing.Render(size / Math.Max(drawing.Width, drawing.Height)));
            pixels.Bleed();
            File.WriteAllBytes(Path.Combine(large, name + ".png"), pixels.ToPng());
        }
    }

    /// <summary>A background is a drawing, with the picture of the same name over it.</summary>
    private static void WriteBackgrounds(ContentSources sources, string folder)
    {
        var backgrounds = Directory.CreateDirectory(Path.Combine(folder, "backgrounds")).FullName;
        foreach (var (name, path) in sources.Files("Pictures/Backgrounds", ".svg"))
        {
            // One pixel a unit, so the view box of the drawing sets the size of the background in
            // pixels.
            using var sky = Drawing.Read(path).Render(1);
            using var land = ReadBitmap(Path.ChangeExtension(path, ".webp"));
            using var canvas = new SKCanvas(sky);
            // Drawn onto the sky's own bitmap, unscaled from the top left corner; what reaches
            // beyond the sky is cut off.
            canvas.DrawBitmap(land, 0, 0, SKSamplingOptions.Default);
            canvas.Flush();
            File.WriteAllBytes(Path.Combine(backgrounds, name + ".png"), Pixels.Of(sky).ToPng());
        }
    }
}
