using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Props;

/// <summary>The large parts of which buildings are put together. Their front is +z, their foot y = 0.</summary>
public static class Masonry
{
    /// <summary>A house with its ridge along x, a door in the middle of the front, windows at both sides and in the gables.</summary>
    public static Shape House(Tone wall, Tone roof, float width, float height, float depth, float pitch, Tone? edge = null, bool door = true)
    {
        float front = depth / 2 + 0.006f, gable = width / 2 + 0.04f, sill = height * 0.42f;
        var shape = new Shape().Box(wall, 0, 0, 0, width, height, depth).Gable(roof, edge ?? WoodShade, wall, 0, height, 0, width, pitch, depth)
            .Panel(Plum, gable, height + pitch * 0.1f, 0, 0.07f, 0.1f, 90).Panel(Plum, -gable, height + pitch * 0.1f, 0, 0.07f, 0.1f, -90);
        if (door) shape.Panel(Plum, 0, 0, front, 0.12f, MathF.Min(0.18f, height * 0.8f));
        for (float x = width / 2 - 0.08f; x > 0.1f; x -= 0.15f)
            foreach (float at in (ReadOnlySpan<float>)[x, -x])
                shape.Panel(Plum, at, sill, front, 0.06f, 0.08f).Panel(Plum, at, sill, -front, 0.06f, 0.08f, 180);
        return shape;
    }

    /// <summary>A six-sided tower with a pointed roof that ends in gold.</summary>
    public static Shape Tower(Tone wall, Tone roof, float radius, float height, float cone) => new Shape()
        .Lathe(wall, 0, 0, 0, 6, (radius * 1.12f, 0), (radius * 0.92f, height * 0.75f), (radius * 1.12f, height))
        .Lathe(roof, 0, height, 0, 6, (radius * 1.42f, -0.01f), (radius * 0.62f, cone * 0.45f), (0, cone))
        .Lathe(Gold, 0, height + cone * 0.88f, 0, 3, (0.03f, 0), (0, cone * 0.12f + 0.1f))
        .Panel(Plum, 0, height * 0.5f, radius * 0.9f, radius * 0.42f, height * 0.22f);

    /// <summary>A squat round tower with a flat top that juts out.</summary>
    public static Shape Turret(Tone wall, float radius, float height) => new Shape()
        .Lathe(wall, 0, 0, 0, 6, (radius, 0), (radius * 0.9f, height - 0.12f), (radius * 1.15f, height - 0.06f), (radius * 1.15f, height), (0, height));

    public static Shape Rampart(float length, float height, int teeth) => new Shape().Box(Stone, 0, 0, 0, length, height, 0.09f)
        .Add(Teeth(Stone, length, teeth), 0, height);

    /// <summary>Battlements along x.</summary>
    public static Shape Teeth(Tone tone, float length, int count, float size = 0.06f)
    {
        var shape = new Shape();
        for (int i = 0; i < count; i++) shape.Box(tone, (i + 0.5f) / count * length - length / 2, 0, 0, size, size, size);
        return shape;
    }

    /// <summary>The yard below a building. What it is made of shows the level: earth, cobbles, flagstones, gilded flagstones.</summary>
    public static Shape Yard(int level, float width, float depth)
    {
        var (tone, height) = level switch { < 3 => ("#BF9860", 0.016f), < 6 => ("#B39C80", 0.025f), _ => ("#CBBDA4", 0.04f) };
        var shape = new Shape().Shadow(0, 0, width * 0.84f, depth * 0.84f, width * 0.16f, 80).Slab(tone, 0, 0, 0, width, height, depth, 0.2f);
        return level < 9 ? shape : shape.Slab(Gold, 0, 0, 0, width + 0.04f, 0.02f, depth + 0.04f, 0.21f);
    }

    public static Shape Chimney(Tone tone, float height) => new Shape()
        .Box(tone, 0, 0, 0, 0.1f, height, 0.1f, 0.85f).Box(StoneLight, 0, height, 0, 0.105f, 0.03f, 0.105f, 1, Ink);

    public static Shape Column(float height) => new Shape()
        .Lathe(Cream, 0, 0, 0, 5, (0.063f, 0), (0.045f, 0.03f), (0.045f, height - 0.03f), (0.063f, height));

    public static Shape Dome(Tone tone, float radius, float height, int sides = 8) => new Shape()
        .Lathe(tone, 0, 0, 0, sides, (radius, 0), (radius * 0.88f, height * 0.42f), (radius * 0.5f, height * 0.8f), (0, height));

    /// <summary>Four legs that lean towards each other.</summary>
    public static Shape Trestle(float low, float high, float height, float thick)
    {
        var shape = new Shape();
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
            shape.Bar(Wood, new(x * low, 0, z * low), new(x * high, height, z * high), thick);
        return shape;
    }
}
