/*
 * Checks the built sprite atlas, the builder that packs such atlases and the portraits kept among
 * the sources. The first test works on the shipped description and page sizes, the second packs a
 * single disc and looks at its pixels, and the third renders portraits anew and compares them with
 * the kept files. Place gives a sprite's rectangle with a margin, and IsOutdated decides when two
 * pictures differ too much.
 */
using Brindlemor.Content.Pictures;
using Brindlemor.Content.Portraits;
using Brindlemor.Engine.Bundles;
using SkiaSharp;
using Xunit;

namespace Brindlemor.Tests.Content;

public class PictureTests
{
    [Fact]
    public void Sprites_lie_apart_on_their_pages()
    {
        var atlas = AtlasFile.Read("ui.json", File.ReadAllBytes(Path.Combine(BuiltContent.Resources, "pictures", "ui.json")));
        var pages = atlas.Pages.Select(page => SKBitmap.DecodeBounds(Path.Combine(BuiltContent.Resources, "pictures", page)).Size).ToList();

        Assert.Equal(atlas.Sprites.Count, atlas.Sprites.DistinctBy(sprite => sprite.Name).Count());
        // Each sprite has to keep 6 pixels to the edge of its page.
        Assert.All(atlas.Sprites,
            sprite => Assert.True(new SKRectI(0, 0, pages[sprite.Page].Width, pages[sprite.Page].Height).Contains(Place(sprite, 6)), sprite.Name));
        // Both rectangles are grown by 6, so neighbours need 12 pixels between them: a sprite from
        // 6 to 16 reaches 22, and the next may start at 28.
        Assert.All(atlas.Sprites, sprite => Assert.DoesNotContain(
            atlas.Sprites, other => other != sprite && other.Page == sprite.Page && Place(other, 6).IntersectsWith(Place(sprite, 6))));

        var window = atlas.Sprites.Single(sprite => sprite.Name == "frames/window");
        // The window is 320 pixels wide but 160 wide on the canvas, so it holds two pixels to a
        // unit.
        Assert.Equal((320, 160f, new SpriteSlice(56, 56, 56, 56)), (window.Width, window.CanvasWidth, window.Slice));
    }

    [Fact]
    public void See_through_pixels_have_the_colour_of_what_is_next_to_them()
    {
        using var disc = new SKBitmap(40, 40);
        using (var canvas = new SKCanvas(disc))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawCircle(20, 20, 12, new SKPaint { Color = SKColors.Orange, IsAntialias = true });
        }
        var atlas = new AtlasBuilder();
        atlas.Add("disc", disc, 20, 20);

        // Unpremul is needed because premultiplied pixels lose their colour where alpha is 0. The
        // 52 pixels are the disc's 40 and a margin of 6 on either side.
        using var page = SKBitmap.Decode(
            atlas.Build("test").Single(file => file.File == "test-0.png").Content, new SKImageInfo(2048, 52, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (int y = 0; y < 52; y++)
            for (int x = 0; x < 52; x++)
            {
                // Orange is (255, 165, 0). The margin is checked too, since smooth scaling mixes
                // neighbouring pixels and another colour would show as a rim.
                var colour = page.GetPixel(x, y);
                Assert.True(colour.Red > 245 && Math.Abs(colour.Green - 165) < 12 && colour.Blue < 12, $"{colour} at {x}, {y}");
            }
        // This pixel is (2, 2) of the disc's picture, outside the circle, and has to stay
        // invisible although it has a colour.
        Assert.Equal(0, page.GetPixel(8, 8).Alpha);
    }

    /// <summary>If this fails after a model has changed, its portraits have to be taken anew: content/README.md tells how.</summary>
    [Fact]
    public void Portraits_show_the_models_as_they_are()
    {
        var render = new ResourceRender(BuiltContent.Sources);
        // Of what has levels, one stands for all.
        var kinds = render.Find("Portraits/").DistinctBy(picture => Path.ChangeExtension(picture.File, null).Replace("icon-", "").TrimEnd([.. "0123456789"]));
        // The query is lazy, so the pictures are taken, several at once, when Assert.Empty walks
        // through it.
        var outdated = kinds.Concat(render.Find("Heads/general-foe")).AsParallel().Where(picture => IsOutdated(picture.File, picture.Take()));
        Assert.Empty(outdated.Select(picture => picture.File));
    }

    /// <summary>
    /// Sizes are compared first because Zip would silently stop at the shorter picture. After that
    /// the mean difference per byte has to stay below 0.5, so slight differences in rendering pass.
    /// </summary>
    private static bool IsOutdated(string file, byte[] picture)
    {
        using SKBitmap kept = SKBitmap.Decode(BuiltContent.Sources.File(file)), taken = SKBitmap.Decode(picture);
        return (kept.Width, kept.Height) != (taken.Width, taken.Height) || kept.Bytes.Zip(taken.Bytes).Average(pair => Math.Abs(pair.First - pair.Second)) >= 0.5;
    }

    private static SKRectI Place(AtlasSprite sprite, int around) =>
        SKRectI.Create(sprite.X - around, sprite.Y - around, sprite.Width + 2 * around, sprite.Height + 2 * around);
}
