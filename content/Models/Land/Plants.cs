using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Land;

/// <summary>What grows on the land. Leaves take the tint of the region, so that woods drift from warm to cool over the map.</summary>
public static class Plants
{
    /// <summary>A tone that takes the tint.</summary>
    public static Tone Leaf(string hex) => (Tone)hex with { Team = true };

    /// <summary>The higher, the more the wind moves it. All that is loose to such a small degree sways slowly, in gusts that go through a wood.</summary>
    private static Shape Sway(Shape plant) => plant.Loosen(static corner => 0.2f * Math.Clamp(corner.Y / 0.6f, 0, 1));

    /// <summary>A trunk of three sides; its tip hides in the crown.</summary>
    private static Shape Trunk(Tone tone, float thick, float height) => new Shape().Prism(tone, 0, -0.05f, 0, thick, height, 3, 0);

    /// <summary>A round crown: narrow below, broadest at its middle, flat on top.</summary>
    private static Shape Crown(Tone tone, float radius, float height, int seed, int sides = 6)
    {
        Vector3 At(int i, float share, float y, int salt) =>
            Round((i % sides + 0.4f * Noise(seed, salt)) / sides, radius * share * (0.88f + 0.24f * Noise(seed, i % sides + salt)), height * y);
        var shape = new Shape();
        var top = new Vector3[sides];
        for (int i = 0; i < sides; i++)
        {
            top[i] = At(i, 0.52f, 0.9f, 40);
            shape.Quad(tone, At(i, 0.72f, 0, 0), At(i + 1, 0.72f, 0, 0), At(i + 1, 1, 0.42f, 20), At(i, 1, 0.42f, 20))
                .Quad(tone, At(i, 1, 0.42f, 20), At(i + 1, 1, 0.42f, 20), At(i + 1, 0.52f, 0.9f, 40), top[i]);
        }
        return shape.Plate(tone, top);
    }

    public static Shape Fir(int seed)
    {
        float high = 0.50f + 0.14f * Noise(seed, 1), radius = 0.15f + 0.02f * Noise(seed, 2), turn = 60 * Noise(seed, 3);
        return Sway(Trunk("#7A4A2E", 0.035f, 0.25f)
            .Prism(Leaf("#5E9E57"), 0, 0.08f, 0, radius, high * 0.72f, 6, 0, turn: turn)
            .Prism(Leaf("#72B060"), 0, 0.08f + high * 0.36f, 0, radius * 0.74f, high * 0.64f, 5, 0, turn: turn + 30));
    }

    public static Shape Oak(int seed) =>
        Sway(Trunk("#8A5736", 0.055f, 0.35f).Add(Crown(Leaf("#93C65E"), 0.18f + 0.04f * Noise(seed, 2), 0.29f + 0.08f * Noise(seed, 1), seed, 5), 0, 0.1f));

    /// <summary>An old tree that stands by itself: a crown of two parts.</summary>
    public static Shape Linden(int seed)
    {
        float radius = 0.20f + 0.03f * Noise(seed, 1);
        return Sway(Trunk("#8A5736", 0.05f, 0.26f).Spot(0, 0, 0.36f)
            .Add(Crown(Leaf("#93C45E"), radius, 0.33f, seed), 0, 0.17f)
            .Add(Crown(Leaf("#86BA57"), radius * 0.68f, 0.2f, seed + 3, 5), Round(Noise(seed, 2), 0.15f, 0.13f)));
    }

    public static Shape Poplar(int seed)
    {
        float high = 0.46f + 0.1f * Noise(seed, 1);
        return Sway(Trunk("#8A5736", 0.035f, 0.3f).Lathe(Leaf("#A6CE66"), 0, 0.08f, 0, 5, (0.055f, 0), (0.095f, high * 0.38f), (0, high)));
    }

    /// <summary>A jungle giant: a broad flat crown on two levels.</summary>
    public static Shape Giant(int seed)
    {
        float high = 0.40f + 0.14f * Noise(seed, 1);
        return Sway(Trunk("#8B6A4B", 0.06f, high + 0.15f)
            .Lathe(Leaf("#3F9C6B"), 0, high - 0.08f, 0, 6, (0.25f, 0), (0.19f, 0.10f), (0, 0.17f))
            .Lathe(Leaf("#5CB87B"), 0.05f, high + 0.04f, -0.03f, 5, (0.16f, 0), (0.10f, 0.08f), (0, 0.13f)));
    }

    public static Shape Palm(int seed)
    {
        const int leaves = 6;
        var top = new Vector3(0.10f + 0.06f * Noise(seed, 2), 0.36f + 0.12f * Noise(seed, 1), 0);
        var shape = new Shape().Bar("#B08A5C", new(0, -0.05f, 0), top + new Vector3(0.02f, 0.05f, 0), 0.055f, 0);
        for (int i = 0; i < leaves; i++)
        {
            var along = Round((i + 0.4f * Noise(seed, i + 5)) / leaves, 1);
            Vector3 side = new Vector3(along.Z, 0, -along.X) * 0.06f, bend = top + along * 0.12f + new Vector3(0, 0.05f, 0),
                tip = top + along * 0.26f - new Vector3(0, 0.06f, 0);
            shape.Plate(Leaf(i % 2 == 0 ? "#6CC274" : "#52AA69"), top, bend - side, tip, bend + side);
        }
        return Sway(shape);
    }

    public static Shape DeadTree(int seed)
    {
        float high = 0.34f + 0.1f * Noise(seed, 1), lean = 0.1f * (Noise(seed, 2) - 0.5f);
        Vector3 fork = new(lean, high * 0.55f, 0);
        return new Shape().Spot(0, 0, 0.14f, 80)
            .Bar("#8A7766", new(0, -0.05f, 0), fork, 0.05f, 0.7f)
            .Bar("#9B8875", fork, new(lean + 0.12f, high, 0.05f), 0.034f, 0)
            .Bar("#8A7766", fork, new(lean - 0.10f, high * 1.08f, -0.05f), 0.034f, 0)
            .Bar("#9B8875", new(lean * 0.5f, high * 0.35f, 0), new(0.02f, high * 0.6f, 0.13f), 0.024f, 0);
    }

    public static Shape Bush(int seed) => new Shape().Spot(0.02f, 0, 0.14f, 90).Rock(Leaf("#86B958"), 0, -0.01f, 0, 0.085f, 0.11f, seed, 5);

    /// <summary>A clipped tree of a park: a cone on a short trunk, in a bed of stone.</summary>
    public static Shape Clipped() => new Shape().Spot(0, 0, 0.14f, 90)
        .Prism("#D8CEC2", 0, 0, 0, 0.085f, 0.03f, 6, 0.95f, "#8F7A52").Lathe(Leaf("#6FAA5A"), 0, 0.05f, 0, 6, (0.075f, 0), (0.06f, 0.1f), (0, 0.27f));

    public static Shape Stump(int seed) => new Shape().Spot(0, 0, 0.11f, 80)
        .Prism("#8A5736", 0, -0.01f, 0, 0.05f, 0.07f, 5, 0.85f, "#E2B47C", 40 * seed);

    public static Shape Reeds(int seed)
    {
        var shape = new Shape().Spot(0, 0, 0.12f, 70);
        for (int i = 0; i < 6; i++)
        {
            Vector3 foot = Round(Noise(seed, i), 0.07f * Noise(seed, i + 10)), tip = foot * 1.7f + new Vector3(0, 0.13f + 0.11f * Noise(seed, i + 20), 0);
            shape.Bar(i % 3 == 0 ? "#C9B66A" : "#A3AC5C", foot, tip, 0.02f, 0);
            if (i % 3 == 0) shape.Lathe("#8B5A38", tip.X, tip.Y - 0.05f, tip.Z, 3, (0.016f, 0), (0.016f, 0.07f));
        }
        return Sway(shape);
    }

    public static Shape Cactus(int seed)
    {
        float high = 0.22f + 0.09f * Noise(seed, 1);
        return new Shape().Spot(0, 0, 0.12f, 90).Lathe("#6BA35C", 0, -0.01f, 0, 5, (0.042f, 0), (0.04f, high), (0, high + 0.03f))
            .Bar("#6BA35C", new(0.02f, high * 0.4f, 0), new(0.105f, high * 0.42f, 0), 0.045f)
            .Bar("#79B166", new(0.10f, high * 0.36f, 0), new(0.10f, high * 0.8f, 0), 0.045f, 0)
            .Bar("#79B166", new(-0.03f, high * 0.5f, 0), new(-0.10f, high * 0.9f, 0), 0.045f, 0);
    }

    /// <summary>Blossoms, each a small flat square above the grass: upright ones would show their shaded sides.</summary>
    public static Shape Flowers(Tone tone, int seed = 0)
    {
        var shape = new Shape();
        for (int i = 0; i < 8; i++)
        {
            float turn = Noise(seed, i + 20), size = 0.017f + 0.008f * turn;
            var at = Round(Noise(seed, i), 0.19f * MathF.Sqrt(Noise(seed, i + 10)), 0.022f);
            Vector3 Corner(int k) => at + Round((k + turn) / 4, size);
            shape.Quad(tone, Corner(0), Corner(1), Corner(2), Corner(3));
        }
        return shape;
    }

    /// <summary>A stretch of meadow in another green.</summary>
    /// <param name="above">Those that may overlap on a cell need a height each, or both shine through in stripes.</param>
    public static Shape Clover(int seed, float above = 0)
    {
        float y = LandKind.On + above;
        var shape = new Shape();
        Vector3 At(int i) => Round(i / 7f, 0.34f * (0.6f + 0.7f * Noise(seed, i % 7)), y) * new Vector3(1.3f, 1, 1);
        for (int i = 0; i < 7; i++) shape.Triangle(i % 3 == 0 ? "#AAC860" : "#B0CC64", new(0, y, 0), At(i), At(i + 1));
        return shape;
    }
}
