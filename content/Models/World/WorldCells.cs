using Brindlemor.Content.Models.Borders;
using Brindlemor.Content.Models.Buildings;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Land.Ground;
using static Brindlemor.Content.Models.Land.Plants;
using static Brindlemor.Content.Models.Land.Rocks;
using static Brindlemor.Content.Models.Shapes.Palette;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.World;

/// <summary>
/// The world map has one model a cell, hundreds of them at once, seen from straight above: ground and a few large things that stay
/// inside its edges. Land brings its own beach and shallows on all sides; the ground of neighbours hides them, water does not.
/// </summary>
public static class WorldCells
{
    private const float Sea = -0.06f;

    public static Shape Of(LandKind land, int variant) => Soil(land.Ground, variant).Add(Things(land.Name, variant));

    /// <summary>A capital, its flag in the colour of the relation.</summary>
    public static Shape Capital() => Soil("#C9C27A", 0).Add(Palace.Of(new(5)), 0, 0, 0.1f, -150, 1.2f);

    public static Shape Camp() => Soil("#B0A56B", 1).Add(Camps.Of(new(1)), 0, 0, 0.05f, -150, 1.1f);

    public static Shape Water(int variant) => Facets("#52A7B2", Sea, variant + 5);

    private static Shape Soil(Tone tone, int seed)
    {
        var shape = Facets(tone, 0, seed).Add(Disc("#79C6C2", 1.40f, Sea + 0.006f, seed)).Add(Disc("#E9F5E3", 1.24f, Sea + 0.012f, seed))
            .Add(Disc("#EFDAA3", 1.17f, Sea + 0.03f, seed));
        for (int k = 0; k < 3; k++)
            shape.Quad(tone.Shade(0.84f), Corner(k, 1, 0.004f), Corner(k + 1, 1, 0.004f), Corner(k + 1, 0.965f, 0.004f), Corner(k, 0.965f, 0.004f));
        return shape;
    }

    private static Shape Disc(Tone tone, float radius, float y, int seed) =>
        new Shape().Plate(tone, [.. Enumerable.Range(0, 12).Select(i => Round((i + 0.5f) / 12, radius * (0.94f + 0.04f * Noise(seed, i)), y))]);

    private static Shape Facets(Tone tone, float y, int seed)
    {
        var shape = new Shape();
        var middle = Round(Noise(seed, 1), 0.3f, y);
        for (int k = 0; k < 6; k++) shape.Triangle(tone.Shade(1 - 0.045f * Noise(seed, k + 2)), middle, Corner(k, 1, y), Corner(k + 1, 1, y));
        return shape;
    }

    private static Shape Things(string land, int seed)
    {
        Shape Several(Func<int, Shape> make, float scale, params ReadOnlySpan<(float X, float Z)> places)
        {
            var shape = new Shape();
            for (int i = 0; i < places.Length; i++)
                shape.Add(make((seed + i) % 3), places[i].X, 0, places[i].Z, 70 * i + seed * 40, scale * (0.92f + 0.16f * Noise(seed, i + 20)));
            return shape;
        }
        return land switch
        {
            "forest" when seed == 2 => Several(_ =>
                FirTop, 1, (-0.45f, -0.3f), (0.1f, -0.5f), (0.5f, -0.1f), (-0.1f, 0.05f), (-0.5f, 0.3f), (0.35f, 0.45f), (-0.05f, 0.55f)),
            "forest" => Several(_ => OakTop, 1, (-0.4f, -0.4f), (0.3f, -0.45f), (-0.05f, 0), (0.55f, 0.1f), (-0.5f, 0.25f), (0.15f, 0.5f)),
            "jungle" => Several(Palm, 1.2f, (0.1f, -0.5f), (0.5f, 0.35f), (-0.55f, 0.15f))
                .Add(Several(_ => GiantTop, 1, (-0.3f, -0.3f), (0.4f, -0.1f), (-0.1f, 0.4f))),
            "hills" => Hill(seed, 0.62f, 0.22f).Set(seed * 70).Add(Hill(seed + 1, 0.38f, 0.14f), 0.38f, 0, 0.36f),
            "mountains" => new Shape().Add(Peak(seed, 0.6f, 0.85f), -0.08f, 0, 0.04f, seed * 90).Add(Peak(seed + 1, 0.34f, 0.4f), 0.42f, 0, 0.38f, seed * 50),
            "swamp" => Several(Pool, 1.5f, (-0.3f, 0.1f), (0.4f, -0.3f)).Add(Several(DeadTree, 1.3f, (0.05f, -0.45f), (0.3f, 0.4f))),
            "desert" when seed == 1 => Dune(seed).Set(10).Add(Cactus(1), 0.4f, 0, 0.25f, 0, 1.7f),
            "desert" => Dune(seed).Set(10),
            "farming_land" when seed == 0 => new Shape().Add(OakTop, 0.42f, 0, -0.25f, 0, 0.85f),
            "ridge" => Ridges.Cliff(seed, 0.62f, 0.74f, 0.7f),
            _ => new(),
        };
    }

    // Trees without a trunk, for that can't be seen from above.
    private static Shape OakTop => new Shape().Spot(0, 0, 0.34f).Lathe(Leaf("#93C65E"), 0, 0.05f, 0, 5, (0.24f, 0), (0.33f, 0.18f), (0, 0.36f));
    private static Shape FirTop => new Shape().Spot(0, 0, 0.28f).Lathe(Leaf("#62A35A"), 0, 0.03f, 0, 6, (0.2f, 0), (0, 0.66f));
    private static Shape GiantTop => new Shape().Spot(0, 0, 0.34f).Lathe(Leaf("#4DAA74"), 0, 0.3f, 0, 6, (0.27f, 0), (0.19f, 0.1f), (0, 0.17f));

    /// <summary>The border strip, in the colour of the relation, with a light rim. The game takes it as lying at 60 degrees from the front.</summary>
    public static Shape Border() => Walls.Strip(0.012f, 0.05f, 0.2f).Set(60);
}
