using System.Numerics;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Content.Models;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Tests.Engine.Platform;
using SkiaSharp;
using Xunit;

namespace Brindlemor.Tests.Engine.Drawing;

/// <summary>What the world looks like in a real window. The pictures are kept, to be held beside those that the game was designed with.</summary>
public sealed class WorldPictureTests : WindowFixture
{
    private static readonly Color Red = new(255, 0, 0), Green = new(0, 255, 0), Blue = new(0, 0, 255);

    [Fact]
    public void A_realm_lies_in_light_and_haze_by_the_sea_and_costs_no_memory_while_it_rests()
    {
        SampleRealm.Build(Stage);
        Assert.Equal(0, Leftovers.Of(() => Window.Frame(0.1f)));

        using var picture = Save("realm");
        AssertNear("#81B7BF", Pixel(picture, 0.86f, 0.375f));
        AssertNear("#3B86A8", Pixel(picture, 0.5f, 0.305f));
    }

    [Fact]
    public void A_model_is_seen_as_it_was_made_and_never_from_inside()
    {
        // A letter on the front of a box whose back is of another colour.
        Tone red = new(255, 0, 0), blue = new(0, 0, 255);
        var letter = new Shape().Box(blue, 0, 0, 0, 3, 3, 0.2f)
            .Box(red, -0.8f, 0.2f, 0.2f, 0.4f, 2.6f, 0.2f).Box(red, 0, 2.4f, 0.2f, 2, 0.4f, 0.2f).Box(red, -0.2f, 1.3f, 0.2f, 1.4f, 0.4f, 0.2f);
        var made = new ModelRecipe("letter", () => letter).ToModel().Build();
        made.Rotation = Turn.Yaw(180);
        Show(made);
        using var picture = Save("letter");
        Assert.Equal([Red, Red, Red], new[] { At(picture, -0.8f, 0.5f), At(picture, 0.8f, 2.6f), At(picture, 0.3f, 1.5f) });
        Assert.Equal([Blue, Blue], new[] { At(picture, 0.8f, 0.5f), At(picture, 0.8f, 1.5f) });
    }

    [Fact]
    public void Figures_stand_before_houses_and_what_fades_is_seen_through_as_a_whole()
    {
        Show(Block(Red, 0, 2));
        Show(Block(Green, 0, 3, Layer.Unit, width: 1));
        // Its back would show through its front if each face were seen through for itself.
        var glass = Block(Blue, 2, 0, width: 1);
        glass.Get<MeshPart>()!.Alpha = 0.5f;
        Show(glass);
        using var picture = Save("passes");
        Assert.Equal([Red, Green, new Color(0, 0, 128)], new[] { At(picture, -0.8f, 1), At(picture, 0, 1), At(picture, 2, 1) });
    }

    private static SceneObject Block(Color color, float x, float z, Layer layer = Layer.Default, float width = 2)
    {
        var builder = new MeshBuilder();
        Vector3 low = new(-width / 2, 0, 0), high = new(width / 2, 2, 0);
        for (var depth = 0; depth < 2; depth++)
        {
            Vector3 a = low with { Z = depth }, b = new(high.X, low.Y, depth), c = high with { Z = depth }, d = new(low.X, high.Y, depth);
            builder.Add(Brindlemor.Engine.Drawing.Surface.Solid, a, b, c, color).Add(Brindlemor.Engine.Drawing.Surface.Solid, a, c, d, color);
        }
        var block = new SceneObject("block") { Position = new Vector3(x, 0, z), Layer = layer };
        block.Add(new MeshPart(builder.Build()));
        return block;
    }

    /// <summary>Seen straight from the front, the picture is 12.8 units wide and 7.2 high, and the ground lies one unit above its lower edge.</summary>
    private void Show(SceneObject made)
    {
        if (Stage.Cameras.Count == 0)
        {
            var eye = Stage.Scenes.Active.Add("eye");
            eye.Position = new Vector3(0, 2.6f, -10);
            eye.Add(new Camera { Orthographic = true, OrthographicSize = 3.6f });
        }
        Stage.Scenes.Active.Add(made);
        Window.Frame(0.1f);
    }

    private static Color At(SKBitmap picture, float x, float y)
    {
        var pixel = Pixel(picture, 0.5f + x / 12.8f, (6.2f - y) / 7.2f);
        return new Color(pixel.Red, pixel.Green, pixel.Blue);
    }

    /// <summary>Places are shares of the width and the height: the window is as large as the screen allows.</summary>
    private static SKColor Pixel(SKBitmap picture, float x, float y) => picture.GetPixel((int)(x * picture.Width), (int)(y * picture.Height));

    private SKBitmap Save(string name) => SKBitmap.Decode(SavePicture(name));

    private static void AssertNear(string expected, SKColor actual)
    {
        var wanted = Color.Parse(expected);
        var difference = new Vector3(wanted.R - actual.Red, wanted.G - actual.Green, wanted.B - actual.Blue).Length();
        Assert.True(difference < 40, $"{actual} is not {expected}");
    }
}
