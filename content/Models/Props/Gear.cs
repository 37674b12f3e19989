/*
 * Builds props out of the simple solids and sheets of Shape. Every public method returns a new
 * shape around its own origin, which the caller places, and no state is kept between calls.
 * Standing props rise from y = 0, a banner hangs down from it, and saw, wheel and sails are
 * centred on their hubs. Rim gives the points for Saw and Wheel, and Awning makes the roof of
 * Stall.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Props;

/// <summary>Flags, fences, arms and machines.</summary>
public static class Gear
{
    /// <summary>A swallow-tailed flag on a pole. Its cloth is bent, so that it shows from every side.</summary>
    public static Shape Flag(Tone tone, float height, float size = 0.2f)
    {
        // Takes shares of size, with down counted from the top of the pole, so the cloth keeps its
        // form at any size.
        Vector3 At(float x, float z, float down) => new(x * size, height - down * size, z * size);
        // The two sheets meet at x 0.4, z 0.42, where the cloth bends; change that edge in both or
        // a gap opens. The point at x 0.76 is the notch between the tails.
        var cloth = new Shape().Sheet(tone, At(0, 0, 0), At(0, 0, 0.75f), At(0.4f, 0.42f, 0.72f), At(0.4f, 0.42f, 0.04f))
            .Sheet(tone, At(0.4f, 0.42f, 0.04f), At(0.4f, 0.42f, 0.72f), At(1, 0.22f, 0.8f), At(0.76f, 0.3f, 0.44f), At(1, 0.22f, 0.12f));
        // Only the cloth is given Flutter, before it is added to the pole.
        return new Shape().Post(WoodShade, 0, 0, 0, height, 0.032f).Lathe(Gold, 0, height, 0, 3, (0.026f, 0), (0, 0.06f)).Add(cloth.Flutter());
    }

    /// <summary>A long banner that hangs in front of a wall.</summary>
    public static Shape Banner(Tone tone, float width, float length) => new Shape()
        .Sheet(tone, new(-width / 2, 0, 0), new(-width / 2, -length, 0), new(0, -length * 0.8f, 0), new(width / 2, -length, 0), new(width / 2, 0, 0))
        .Panel(Gold, 0, -0.012f, 0.004f, width * 1.2f, 0.024f);

    /// <summary>Spears and swords that lean on a rail.</summary>
    public static Shape Rack()
    {
        var shape = new Shape().Box(WoodShade, 0, 0.13f, 0, 0.32f, 0.025f, 0.025f);
        for (int i = 0; i < 4; i++)
        {
            // Centres the four arms on the rail, from -0.135 to 0.135. The odd ones are steel and
            // 0.04 taller.
            float x = i * 0.09f - 0.135f, high = 0.2f + 0.04f * (i % 2);
            shape.Post(i % 2 == 0 ? WoodShade : Steel, x, 0, 0.03f, high, 0.026f).Lathe(SteelLight, x, high, 0.03f, 3, (0.032f, 0), (0, 0.09f));
        }
        return shape;
    }

    public static Shape Shield(Tone field, Tone boss, float radius = 0.075f) => new Shape()
        .Roll(field, field, 0, 0, 0, radius, 0.02f, 6, 90).Panel(boss, 0, -radius * 0.4f, 0.016f, radius * 0.8f, radius * 0.8f);

    /// <summary>A straw man for recruits.</summary>
    public static Shape Dummy() => new Shape().Post(WoodShade, 0, 0, 0, 0.24f)
        .Box(Gold, 0, 0.1f, 0, 0.09f, 0.12f, 0.07f).Box(WoodShade, 0, 0.165f, 0, 0.22f, 0.025f, 0.025f).Box(Gold, 0, 0.23f, 0, 0.06f, 0.06f, 0.06f);

    /// <summary>A fence along x: posts with two rails.</summary>
    public static Shape Fence(float length, int posts, Tone tone)
    {
        var shape = new Shape().Rail(tone, 0, 0.045f, 0, length, 0.022f).Rail(tone, 0, 0.085f, 0, length, 0.022f);
        // Dividing by posts - 1 puts a post at each end: four on a length of 0.5 stand at -0.25,
        // -0.083, 0.083 and 0.25. It takes at least two posts, since one would give 0 / 0, which
        // is NaN.
        for (int i = 0; i < posts; i++) shape.Post(tone, length * (i / (posts - 1f) - 0.5f), 0, 0, 0.12f);
        return shape;
    }

    /// <summary>A palisade along x: pointed stakes side by side.</summary>
    public static Shape Palisade(float length, int stakes, float height = 0.22f, Tone? tone = null)
    {
        var shape = new Shape();
        // A little over half the spacing, at which round stakes would just touch: ten on a length
        // of 1 get 0.056.
        float radius = length / stakes * 0.56f;
        for (int i = 0; i < stakes; i++)
        {
            float high = height * (0.9f + 0.2f * Shape.Noise(i + stakes));
            // Each stake stands in the middle of its share of the length. Its shoulder is one
            // radius below high and its point 0.6 of a radius above.
            shape.Lathe(tone ?? Wood, (i + 0.5f) / stakes * length - length / 2, 0, 0, 4, (radius, 0), (radius * 0.9f, high - radius),
                (0, high + radius * 0.6f));
        }
        return shape;
    }

    /// <summary>A round tent with a band and a door.</summary>
    public static Shape Tent(Tone cloth, Tone trim, float radius, float height) => new Shape()
        .Lathe(cloth, 0, 0, 0, 6, (radius, 0), (radius * 0.8f, height * 0.35f), (0, height))
        .Lathe(trim, 0, height * 0.33f, 0, 6, (radius * 0.86f, 0), (radius * 0.68f, height * 0.14f))
        .Panel(Plum, 0, 0, radius * 0.87f + 0.01f, radius * 0.5f, height * 0.34f).Post(WoodShade, 0, height * 0.9f, 0, height * 0.3f, 0.03f);

    /// <summary>A round saw blade, upright, facing the front.</summary>
    public static Shape Saw(float radius, Tone tone, int teeth = 9)
    {
        var shape = new Shape().Roll(Red, Red, 0, 0, 0, radius * 0.2f, 0.05f, 5, 90);
        // A tooth runs from the hub to two roots at 0.78 of the radius. Its tip is only 0.15 of a
        // step past the first root, so all teeth lean the same way.
        for (int i = 0; i < teeth; i++)
            shape.Sheet(tone, Vector3.Zero, Rim(i + 1, teeth, radius * 0.78f), Rim(i + 0.15f, teeth, radius), Rim(i, teeth, radius * 0.78f));
        return shape;
    }

    /// <summary>An upright wheel with four spokes, facing the front.</summary>
    public static Shape Wheel(Tone tone, float radius, float width)
    {
        const int sides = 8;
        float half = width / 2, inner = radius * 0.75f;
        var shape = new Shape();
        // Each side has a tread, a front face and a back face; the back one runs its corners the
        // other way round to face backwards.
        for (int i = 0; i < sides; i++)
            shape.Quad(tone, Rim(i + 1, sides, radius, half), Rim(i + 1, sides, radius, -half), Rim(i, sides, radius, -half), Rim(i, sides, radius, half))
                .Quad(tone, Rim(i + 1, sides, inner, half), Rim(i + 1, sides, radius, half), Rim(i, sides, radius, half), Rim(i, sides, inner, half))
                .Quad(tone, Rim(i, sides, inner, -half), Rim(i, sides, radius, -half), Rim(i + 1, sides, radius, -half), Rim(i + 1, sides, inner, -half));
        // A sheet crosses the whole wheel, from i to the opposite i + 4, so two make four spokes.
        // They reach 0.8 of the radius, past the rim's inner edge at 0.75, which leaves no gap.
        foreach (int i in (ReadOnlySpan<int>)[0, 2])
            shape.Sheet(tone, Rim(i - 0.2f, sides, radius * 0.8f), Rim(i + 0.2f, sides, radius * 0.8f), Rim(i + 3.8f, sides, radius * 0.8f),
                Rim(i + 4.2f, sides, radius * 0.8f));
        return shape;
    }

    /// <summary>A point on the rim of an upright wheel, clockwise from its top.</summary>
    private static Vector3 Rim(float i, int sides, float radius, float z = 0)
    {
        // Sine for x and cosine for y put 0 at the top: with eight sides, 2 is the point at the
        // right. Fractions fall between the corners.
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
        return new(sin * radius, cos * radius, z);
    }

    /// <summary>The four sails of a windmill, facing the front.</summary>
    public static Shape Sails(float length)
    {
        var shape = new Shape();
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i * 90 + 20) * MathF.PI / 180);
            // Turns a distance along the sail and one at right angles to it, clockwise, into x and
            // y.
            Vector3 At(float along, float side) => new(sin * along + cos * side, cos * along - sin * side, 0);
            shape.Sheet(PaperLight, At(0.08f, 0), At(length, 0), At(length, 0.13f), At(0.08f, 0.08f)).Bar(WoodShade, At(0, 0), At(length + 0.02f, 0), 0.025f);
        }
        return shape;
    }

    /// <summary>A market stall under a striped awning.</summary>
    public static Shape Stall(Tone stripe, Tone goods)
    {
        // The awning's eaves are at 0.26, the height of the posts, which stand at x 0.18 on either
        // side, within its half width of 0.23.
        var shape = new Shape().Box(Wood, 0, 0, 0, 0.36f, 0.1f, 0.2f, 1, WoodLight).Add(Awning(stripe, 0.46f, 0.36f, 0.12f, 4), 0, 0.26f);
        foreach (float x in (ReadOnlySpan<float>)[-0.1f, 0.1f])
            shape.Lathe(goods, x, 0.1f, 0.02f, 4, (0.08f, 0), (0, 0.08f)).Post(WoodShade, x * 1.8f, 0, 0.13f, 0.26f)
                .Post(WoodShade, x * 1.8f, 0, -0.13f, 0.26f);
        return shape;
    }

    /// <summary>A gable roof of cloth in stripes, its ridge along x.</summary>
    private static Shape Awning(Tone stripe, float width, float depth, float height, int stripes)
    {
        var shape = new Shape();
        float wide = width / stripes, deep = depth / 2;
        for (int i = 0; i < stripes; i++)
        {
            Tone tone = i % 2 == 0 ? stripe : Cream;
            float x = -width / 2 + i * wide;
            foreach (int side in (ReadOnlySpan<int>)[1, -1])
            {
                Vector3 At(float px, float y, float z) => new(side * px, y, side * z);
                // At turns the back slope by half a turn, which keeps its corner order, so the
                // strip is mirrored first to lie behind its front one. With width 0.46 and four
                // stripes, the first starts at -0.23; behind, 0.115 to 0.23 becomes -0.115 to
                // -0.23.
                float from = side > 0 ? x : -x - wide, to = from + wide;
                shape.Quad(tone, At(from, 0, deep), At(to, 0, deep), At(to, height, 0), At(from, height, 0))
                    .Triangle(tone, At(from, 0, deep), At((from + to) / 2, -0.05f, deep), At(to, 0, deep));
            }
        }
        // The gable ends take the tones of the outermost stripes, which holds for an even number
        // of them, as in Stall.
        return shape.Triangle(Cream, new(width / 2, 0, deep), new(width / 2, 0, -deep), new(width / 2, height, 0))
            .Triangle(stripe, new(-width / 2, 0, -deep), new(-width / 2, 0, deep), new(-width / 2, height, 0));
    }
}
