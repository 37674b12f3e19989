using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Battle;

/// <summary>
/// What stands, flies and bursts on the battlefield. Its plane is upright as a picture on a wall: x to the right, y away from the viewer,
/// and what is high comes out towards -z. Shots fly to the right until the game turns them.
/// </summary>
public static class BattleEffects
{
    /// <summary>The plate of a group, 1 by 1: the game stretches it to the group's rectangle.</summary>
    public static Shape Plate(Tone colour) =>
        Laid(new Shape().Slab(colour, 0, 0.004f, 0, 1, 0.012f, 1, 0.12f).Slab("#B9A06C", 0, 0.006f, 0, 0.92f, 0.014f, 0.92f, 0.1f));

    public static Shape Arrow() => Shot(new Shape()
        .Bar(WoodShade, new(0, 0, -0.11f), new(0, 0, 0.1f), 0.014f).Bar(SteelLight, new(0, 0, 0.1f), new(0, 0, 0.155f), 0.034f, 0)
        .Bar(Cream, new(0, 0, -0.13f), new(0, 0, -0.07f), 0.036f, 0.5f));

    public static Shape Fireball() => Shot(new Shape().Rock("#FFD65A", 0, -0.04f, 0, 0.052f, 0.085f, 3, 6, 0.5f, 0.05f)
        .Bar(Ember, new(0, 0, -0.02f), new(0, 0, -0.2f), 0.085f, 0).Bar(Red, new(0, 0.01f, -0.02f), new(0, 0, -0.28f), 0.05f, 0));

    /// <summary>Sparks where a shot hits: they burst out and are gone.</summary>
    public static Shape Strike(Tone core, Tone near, Tone far, float seconds)
    {
        const int sparks = 9;
        var burst = new Shape().Rock(core, 0, -0.05f, 0, 0.07f, 0.12f, 1, 6, 0.5f, 0.1f);
        for (int i = 0; i < sparks; i++)
            burst.Bar(i % 3 == 0 ? core : i % 3 == 1 ? near : far, Vector3.Zero,
                Vector3.Normalize(Shape.Round((float)i / sparks, 0.8f, 0.35f + 0.2f * (i % 2))) * (0.2f + 0.06f * (i * 5 % 3)), 0.08f, 0);
        return new Shape().Hang("burst", Laid(burst)).Move(new Clip("strike", seconds).Size("burst", (0, 0.2f), (0.35f, 1.1f), (0.7f, 0.9f), (1, 0.02f)));
    }

    /// <summary>Larger than life, or nobody would see them fly.</summary>
    private static Shape Shot(Shape ahead) => Laid(ahead.Set(-90, 1.4f));

    /// <summary>From the ground into the plane of the battlefield.</summary>
    private static Shape Laid(Shape shape) => new Shape().Add(shape, Matrix4x4.CreateRotationX(-MathF.PI / 2));
}
