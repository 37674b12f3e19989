using System.Numerics;
using Brindlemor.Content.Models.Props;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Figures;

/// <summary>What people hold. It lies round the hand: up is up, +z is away from the body. All of it is larger than life, or nobody would see it.</summary>
internal static class Arms
{
    public static Shape Sword(float length) => new Shape()
        .Bar(SteelLight, new(0, 0.04f, 0.03f), new(0, length, length * 0.45f), 0.075f, 0.5f)
        .Bar(Gold, new(-0.1f, 0.05f, 0.03f), new(0.1f, 0.05f, 0.03f), 0.05f);

    public static Shape Dagger() => new Shape().Bar(SteelLight, Vector3.Zero, new(0, 0.1f, 0.3f), 0.07f, 0.2f);

    /// <summary>An axe with two blades, so that it shows from the front and from the side.</summary>
    public static Shape Axe(float length, Tone blade) => new Shape().Bar(WoodShade, new(0, -length * 0.35f, -0.04f), new(0, length * 0.75f, 0.06f), 0.05f)
        .Sheet(blade, new(0, length * 0.42f, 0), new(0, length * 0.3f, length * 0.4f), new(0, length * 0.85f, length * 0.42f), new(0, length * 0.7f, 0))
        .Sheet(blade, new(0, length * 0.42f, 0.04f), new(-length * 0.36f, length * 0.3f, 0), new(-length * 0.38f, length * 0.85f, 0),
            new(0, length * 0.7f, 0.04f));

    public static Shape Hammer(float length) => new Shape()
        .Bar(WoodShade, new(0, -length * 0.2f, -0.03f), new(0, length, 0.05f), 0.055f).Box(SteelShade, 0, length * 0.85f, 0.05f, 0.16f, 0.17f, 0.3f, 1, Steel);

    public static Shape Staff(Tone orb, float size = 1) => new Shape().Bar(WoodShade, new(0, -0.34f, 0), new(0, 0.5f, 0), 0.05f)
        .Lathe(orb, 0, 0.48f, 0, 5, (0, 0), (0.1f * size, 0.1f * size), (0, 0.25f * size));

    public static Shape Lance() => new Shape().Bar(Wood, new(0, -0.1f, -0.35f), new(0, 0.3f, 0.95f), 0.06f, 0.7f)
        .Bar(SteelLight, new(0, 0.29f, 0.93f), new(0, 0.35f, 1.12f), 0.09f, 0);

    /// <summary>The banner of a general, in the owner's colour.</summary>
    public static Shape Standard() => new Shape().Bar(WoodShade, new(0, -0.3f, 0), new(0, 0.98f, 0), 0.05f).Add(Gear.Flag(Team, 1, 0.52f), turn: 200);

    public static Shape Bow(float height)
    {
        float half = height / 2;
        Vector3 grip = new(0, 0, 0.14f);
        var bow = new Shape().Sheet(Cream, new(0, half, -0.1f), new(0, -half, -0.1f), new(0, 0, -0.13f));
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
            bow.Bar(Wood, grip, new(0, side * half * 0.7f, 0.06f), 0.055f)
                .Bar(Wood, new(0, side * half * 0.7f, 0.06f), new(0, side * half, -0.1f), 0.05f, 0.6f);
        return new Shape().Add(bow, 0.08f, 0.08f, 0.04f, 85);
    }

    public static Shape RoundShield(Tone boss) => new Shape().Add(Gear.Shield(Team, boss, 0.23f), 0.06f, 0.08f, 0.06f, 25);

    /// <summary>A shield as large as a door.</summary>
    public static Shape TowerShield() => new Shape().Box(Team, 0.02f, -0.3f, 0.1f, 0.44f, 0.72f, 0.06f).Box(Gold, 0.02f, -0.02f, 0.14f, 0.2f, 0.2f, 0.05f);

    public static Shape Potion() => new Shape().Lathe(Ember, 0, 0, 0.04f, 5, (0.06f, 0), (0.12f, 0.1f), (0.04f, 0.2f), (0.04f, 0.28f), (0, 0.28f));
}
