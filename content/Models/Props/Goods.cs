/*
 * Builds small props out of a few basic bodies. Each method starts a new Shape, chains calls that
 * append faces to it and hands it back, so the methods share no state and a caller may place or
 * alter the result. Crates and Logs take their irregularities from Noise by index, which keeps a
 * pile the same in every build.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Props;

/// <summary>What stands about on yards and in camps, and tells what is done there.</summary>
public static class Goods
{
    /// <summary>
    /// Lathe leaves its ends open, so a second one running inwards at a single height makes the
    /// lid.
    /// </summary>
    public static Shape Barrel(Tone tone) => new Shape()
        .Lathe(tone, 0, 0, 0, 6, (0.05f, 0), (0.065f, 0.06f), (0.05f, 0.12f)).Lathe(WoodShade, 0, 0.12f, 0, 6, (0.05f, 0), (0, 0));

    /// <summary>
    /// The bands stand 0.004 clear of the front and the +x side, so that they do not flicker
    /// against the wood.
    /// </summary>
    public static Shape Crate(float size = 0.13f, bool gold = false) => new Shape()
        .Box(gold ? Gold : Wood, 0, 0, 0, size, size, size, 1, gold ? GoldLight : WoodLight)
        .Panel(WoodLight, 0, size * 0.38f, size / 2 + 0.004f, size, size * 0.24f).Panel(WoodLight, size / 2 + 0.004f, size * 0.38f, 0, size, size * 0.24f, 90);

    /// <summary>Large crates piled up, so many; the tenth is of gold.</summary>
    public static Shape Crates(int count)
    {
        const float size = 0.17f;
        // Measured in crate sizes. The order matters: each raised crate comes after those that
        // carry it, so a smaller count leaves none floating. A count above ten throws; zero gives
        // an empty shape.
        ReadOnlySpan<(float X, int Y, float Z)> places =
        [
            (0, 0, 0), (1.1f, 0, 0.1f), (0.5f, 0, 1.1f), (0.55f, 1, 0.45f), (-1.1f, 0, 0.15f), (-0.55f, 0, 1.15f), (-0.5f, 1, 0.5f), (0, 0, -1.1f),
                (0, 1, -0.5f), (0, 2, 0.2f),
        ];
        var shape = new Shape();
        for (int i = 0; i < count; i++) shape.Add(Crate(size, i == 9), places[i].X * size, places[i].Y * size, places[i].Z * size, 16 * Shape.Noise(i) - 8);
        return shape;
    }

    public static Shape Sack(Tone tone, int seed = 0) => new Shape().Rock(tone, 0, 0, 0, 0.055f, 0.11f, seed, 5, 0.6f);

    public static Shape Hay(float size = 0.16f) => new Shape()
        .Lathe(Gold, 0, 0, 0, 7, (size * 0.85f, 0), (size, size * 0.6f), (size * 0.6f, size * 1.25f), (0, size * 1.75f));

    /// <summary>Lying logs in rows of 3, 2 and 1.</summary>
    public static Shape Logs(int count = 6, float length = 0.42f)
    {
        const float radius = 0.052f;
        var shape = new Shape();
        for (int i = 0; i < count; i++)
        {
            // Index 4 gives row 1, place 1; index 5 gives row 2, place 0, whose offset 0 - 1 + 2 *
            // 0.5 = 0 puts it over the middle.
            var (row, place) = i < 3 ? (0, i) : i < 5 ? (1, i - 3) : (2, i - 5);
            // Roll wants the height of the axis, so the rows lie at 0.052, 0.143 and 0.234. A step
            // of 1.75 radii instead of 2 sinks each row into the gaps below.
            shape.Roll(Wood, PaperLight, (Shape.Noise(i) - 0.5f) * 0.05f, radius + row * radius * 1.75f, (place - 1 + row * 0.5f) * radius * 2.05f, radius,
                length);
        }
        return shape;
    }

    /// <summary>Sawn boards, each layer across the one below.</summary>
    public static Shape Boards(int layers = 3)
    {
        var shape = new Shape();
        for (int i = 0; i < layers; i++)
            if (i % 2 == 0) shape.Box(WoodLight, 0, i * 0.05f, 0, 0.3f, 0.042f, 0.16f);
            else shape.Box(Paper, 0, i * 0.05f, 0, 0.26f, 0.042f, 0.19f);
        return shape;
    }

    /// <summary>
    /// One roll across the cart makes both wheels: its length of 0.23 sticks out of the body at
    /// either side.
    /// </summary>
    public static Shape Cart(Tone load) => new Shape()
        .Box(Wood, 0, 0.07f, 0, 0.26f, 0.09f, 0.17f, 1.1f, WoodShade).Lathe(load, 0, 0.14f, 0, 5, (0.11f, 0), (0.07f, 0.07f), (0, 0.11f))
        .Roll(WoodShade, WoodLight, -0.02f, 0.075f, 0, 0.075f, 0.23f, 6, 90).Rail(WoodShade, 0.2f, 0.06f, 0, 0.16f, 0.025f, 0.06f);

    /// <summary>The frame of a crane with a log on its rope.</summary>
    public static Shape Crane(float height) => new Shape()
        .Bar(Wood, new(0, 0, 0), new(0, height, 0), 0.05f).Bar(Wood, new(-0.12f, height * 0.8f, 0), new(0.4f, height * 1.05f, 0), 0.04f)
        .Post(Ink, 0.37f, height * 0.55f, 0, height * 0.5f, 0.016f).Roll(Wood, PaperLight, 0.37f, height * 0.52f, 0, 0.05f, 0.3f, 6, 60);

    /// <summary>A stone that grows out of the ground or floats.</summary>
    public static Shape Gem(Tone tone, float radius, float height) => new Shape()
        .Lathe(tone, 0, 0, 0, 5, (0, 0), (radius, height * 0.35f), (radius * 0.75f, height * 0.7f), (0, height));

    public static Shape Fire(float size = 0.1f) => new Shape()
        .Lathe(StoneShade, 0, 0, 0, 6, (size * 1.3f, 0), (size, size * 0.35f), (0, size * 0.35f))
        .Lathe(Ember, 0, size * 0.3f, 0, 5, (size * 0.6f, 0), (size * 0.75f, size * 0.5f), (0, size * 2))
        .Lathe(GoldLight, 0, size * 0.3f, size * 0.3f, 4, (size * 0.4f, 0), (size * 0.42f, size * 0.3f), (0, size * 1.3f));
}
