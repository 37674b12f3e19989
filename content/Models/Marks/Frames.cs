using System.Numerics;
using Brindlemor.Content.Models.Props;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Land.Ground;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Marks;

/// <summary>
/// What lies over the map while the player chooses. Places and stones of a route are one model each, coloured by the game's materials.
/// Those that the game puts above the ground are made lower by as much.
/// </summary>
public static class Frames
{
    /// <summary>How high above the ground the game puts places, stones and the target of an instant move; and the small stones.</summary>
    private const float Up = 0.05f, SmallUp = 0.08f;

    /// <summary>The shaded side of what is coloured.</summary>
    private static readonly Tone TeamShade = new(205, 172, 150, 255, true);

    /// <summary>A six-sided frame that stands on the ground, light on its upper side.</summary>
    public static Shape Frame(Tone top, Tone side, float from, float to, float height)
    {
        var shape = new Shape();
        for (int k = 0; k < 6; k++)
            shape.Quad(top, Corner(k, to, height), Corner(k + 1, to, height), Corner(k + 1, from, height), Corner(k, from, height))
                .Quad(side, Corner(k, to), Corner(k + 1, to), Corner(k + 1, to, height), Corner(k, to, height))
                .Quad(side, Corner(k + 1, from), Corner(k, from), Corner(k, from, height), Corner(k + 1, from, height));
        return shape;
    }

    /// <summary>The chosen cell.</summary>
    public static Shape Cell() => Frame(Gold, GoldShade, 0.88f, 0.98f, 0.035f);

    /// <summary>The ring below a chosen army; a mounted one has a wider ring.</summary>
    public static Shape Army(bool mounted) => mounted ? Frame(Gold, GoldShade, 0.33f, 0.40f, 0.025f) : Frame(Gold, GoldShade, 0.25f, 0.31f, 0.025f);

    /// <summary>A stone of a route: large on a cell, small between cells.</summary>
    public static Shape RouteStone(bool node)
    {
        float radius = node ? 0.19f : 0.10f;
        return Lowered(new Shape().Spot(0.02f, 0.02f, radius * 1.7f, 120).Prism(Plum, 0, 0, 0, radius + 0.012f, 0.012f, turn: 30)
            .Prism(TeamShade, 0, 0.015f, 0, radius, 0.06f, 6, 0.9f, Team, 30), node ? Up : SmallUp);
    }

    /// <summary>A cell of a realm to be founded. Only where it can't be, the game shows the stripes.</summary>
    public static Shape RealmPlace()
    {
        var stripes = new Shape();
        for (float x = -0.62f; x < 0.7f; x += 0.31f)
        {
            float z = 0.745f * MathF.Min(1, (0.86f - MathF.Abs(x)) / 0.43f);
            stripes.Quad(new(130, 20, 20, 120), new(x - 0.06f, 0.055f, z), new(x + 0.06f, 0.055f, z), new(x + 0.06f, 0.055f, -z), new(x - 0.06f, 0.055f, -z));
        }
        var shape = Frame(Team, TeamShade, 0.86f, 0.94f, 0.05f).Hang("stripes", stripes);
        for (int k = 0; k < 6; k++) shape.Triangle(Team with { A = 90 }, new(0, 0.05f, 0), Corner(k, 0.86f, 0.05f), Corner(k + 1, 0.86f, 0.05f));
        return Lowered(shape, Up).Set(30);
    }

    /// <summary>The target of an instant move: a ring with a gem that turns above it.</summary>
    public static Shape MovePoint()
    {
        var arrow = new Shape().Sheet(CrystalLight, new(-0.12f, 0.05f, 0.34f), new(0, 0.05f, 0.24f), new(0.12f, 0.05f, 0.34f), new(0, 0.05f, 0.30f));
        var ring = Frame(Crystal, CrystalShade, 0.44f, 0.52f, 0.05f).Ring(arrow, 3, 0).Hang("gem", Goods.Gem(CrystalLight, 0.09f, 0.26f), 0, 0.06f);
        return Lowered(ring, Up).Set(30)
            .Move(new Clip("idle", 4) { Steady = true }.Turn("gem", (0, Vector3.Zero), (1, new(0, 360, 0))));
    }

    /// <summary>
    /// An edge of a building's range: a golden rail round it, for red ones are enemies' borders, and a faint line between the cells inside.
    /// The game takes it as lying at -30 degrees from the front, and 0.55 below its own height.
    /// </summary>
    public static Shape RangeEdge(bool outer)
    {
        var faint = Gold with { A = 110 };
        var line = new Shape().Quad(faint, new(-0.48f, 0.02f, 0.88f), new(0.48f, 0.02f, 0.88f), new(0.48f, 0.02f, 0.84f), new(-0.48f, 0.02f, 0.84f));
        var rail = new Shape().Box(GoldShade, 0, 0, 0.85f, 0.97f, 0.035f, 0.05f, 1, Gold);
        foreach (float x in (ReadOnlySpan<float>)[-0.3f, 0, 0.3f]) rail.Lathe(GoldLight, x, 0.035f, 0.85f, 4, (0.045f, 0), (0, 0.09f));
        return Lowered(outer ? rail : line, 0.55f).Set(-30);
    }

    private static Shape Lowered(Shape shape, float by) => new Shape().Add(shape, 0, -by);
}
