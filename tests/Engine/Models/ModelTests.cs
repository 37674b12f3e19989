using Brindlemor.Content.Models;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.Engine.Models;
using Xunit;
using Surface = Brindlemor.Engine.Drawing.Surface;

namespace Brindlemor.Tests.Engine.Models;

public sealed class ModelTests
{
    [Fact]
    public void A_damaged_file_is_named()
    {
        var file = new ModelRecipe("hut", () => new Shape().Box(Palette.Wood, 0, 0, 0, 1, 1, 1)).ToModel().Write();
        Assert.NotNull(Model.Read("hut", file).Root.Mesh);

        var garbled = (byte[])file.Clone();
        for (var i = 40; i < garbled.Length; i += 7) garbled[i] ^= 0x5A;
        foreach (var damaged in new[] { [], "no model"u8.ToArray(), file[..(file.Length / 2)], file[..^5], garbled })
        {
            Assert.Contains("\"hut\"", Assert.Throws<InvalidDataException>(() => Model.Read("hut", damaged)).Message);
        }
    }

    [Fact]
    public void Every_surface_reaches_its_pass_and_corners_are_shared()
    {
        var shape = new Shape().Box(Palette.Wood, 0, 0, 0, 1, 1, 1).Box(Palette.Team, 3, 0, 0, 1, 1, 1).Spot(0, 0, 1);
        var mesh = new ModelRecipe("hut", () => shape).ToModel().Root.Mesh!;
        Assert.Equal([Surface.Solid, Surface.Soft], mesh.Surfaces.ToArray().Select(surface => surface.Surface));

        var solid = mesh.Surfaces[0];
        Assert.Equal((16, 20), (solid.Corners.Length, solid.Indices.Length / 3));
        for (var i = 0; i < solid.Indices.Length; i += 3)
        {
            // The last corner decides over the whole triangle; here the box that takes the tint stands at -3.
            var last = solid.Corners[solid.Indices[i + 2]];
            Assert.Equal(last.Position.X < -1 ? 128 : 0, last.Color.A);
        }
    }
}
