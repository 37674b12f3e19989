using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Figures;

/// <summary>What people are made of and wear. Every part lies round the joint about which it turns.</summary>
internal static class Outfit
{
    public static readonly Tone Skin = "#F2B58A", Fur = "#8A5B3C";

    public static Shape Leg(Tone tone) => new Shape().Box(tone, 0, -0.3f, 0.02f, 0.15f, 0.3f, 0.19f, 0.85f);

    /// <summary>A leg that bends at its knee, for those who are seen from near by.</summary>
    public static Shape Leg(Tone tone, string shin) => new Shape().Box(tone, 0, -0.17f, 0.01f, 0.15f, 0.17f, 0.17f, 0.85f)
        .Hang(shin, new Shape().Box(tone, 0, -0.15f, 0.02f, 0.14f, 0.18f, 0.18f, 0.9f), 0, -0.15f);

    public static Shape Torso(Tone tone, Tone belt) => new Shape().Box(tone, 0, 0, 0, 0.36f, 0.38f, 0.26f, 1.12f).Box(belt, 0, 0.05f, 0, 0.39f, 0.09f, 0.29f);

    /// <summary>A torso with thighs at both sides of a horse.</summary>
    public static Shape Rider(Tone tone, Tone belt)
    {
        var shape = Torso(tone, belt);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) shape.Bar(tone, new(side * 0.14f, 0.03f, 0.02f), new(side * 0.24f, -0.2f, 0.14f), 0.12f);
        return shape;
    }

    /// <summary>A robe that reaches the ground.</summary>
    public static Shape Robe(Tone tone, Tone trim) => new Shape()
        .Lathe(tone, 0, -0.26f, 0, 6, (0.3f, 0), (0.17f, 0.42f), (0.21f, 0.62f), (0, 0.66f)).Lathe(trim, 0, -0.26f, 0, 6, (0.315f, 0), (0.285f, 0.09f));

    /// <summary>A head a little too large, with two dark eyes: even at the size of a thumb it looks back.</summary>
    public static Shape Head(Shape hat, Tone? eyes = null) => new Shape().Box(Skin, 0, 0, 0, 0.24f, 0.22f, 0.22f)
        .Pair(new Shape().Panel(eyes ?? Ink, 0, 0.05f, 0.118f, 0.038f, 0.05f), 0.055f).Add(hat, 0, 0.14f, 0, 0, 1.08f);

    /// <summary>An arm with its hand and what that holds; side is 1 for the left, -1 for the right.</summary>
    public static Shape Arm(int side, Tone sleeve, Shape? held = null) => new Shape()
        .Bar(sleeve, new(0, 0.02f, 0), new(side * 0.052f, -0.24f, 0.08f), 0.13f)
        .Hang(side > 0 ? "hand_left" : "hand_right", held ?? new Shape(), side * 0.065f, -0.24f, 0.12f);

    /// <summary>A comb of feathers shows better than anything else which way a helmet looks.</summary>
    public static Shape Helmet(Tone metal, Tone? plume = null, float high = 0.18f)
    {
        var shape = new Shape().Lathe(metal, 0, 0, 0, 6, (0.18f, 0), (0.17f, 0.1f), (0, 0.22f));
        return plume is { } tone ? shape.Box(tone, 0, 0.14f, -0.03f, 0.06f, high, 0.24f, 0.7f) : shape;
    }

    /// <summary>A hood from which the face looks out; a mask leaves nothing but the eyes.</summary>
    public static Shape Hood(Tone cloth, Tone? mask = null)
    {
        var shape = new Shape().Lathe(cloth, 0, -0.14f, -0.075f, 6, (0.19f, 0), (0.185f, 0.2f), (0, 0.36f))
            .Bar(cloth, new(-0.13f, 0.04f, 0.08f), new(0.13f, 0.04f, 0.08f), 0.09f);
        return mask is { } tone ? shape.Box(tone, 0, -0.135f, 0.04f, 0.235f, 0.05f, 0.14f) : shape;
    }

    public static Shape PointedHat(Tone cloth, Tone band) => new Shape()
        .Lathe(cloth, 0, 0.04f, 0, 6, (0.29f, 0), (0.15f, 0.05f), (0.09f, 0.26f), (0, 0.48f)).Lathe(band, 0, 0.08f, 0, 6, (0.165f, 0), (0.15f, 0.06f));

    public static Shape WideHat(Tone cloth, Tone band) => new Shape()
        .Lathe(cloth, 0, 0.06f, 0, 6, (0.33f, 0), (0.17f, 0.05f), (0.14f, 0.2f), (0, 0.22f)).Lathe(band, 0, 0.11f, 0, 6, (0.18f, 0), (0.17f, 0.05f));

    /// <summary>A scarf round the head and a dark band over the eyes.</summary>
    public static Shape Scarf(Tone cloth) => new Shape().Box(cloth, 0, 0.03f, 0, 0.28f, 0.1f, 0.27f, 0.8f)
        .Sheet(cloth, new(0, 0.08f, -0.12f), new(0.1f, -0.06f, -0.28f), new(-0.06f, -0.1f, -0.26f)).Panel(Ink, 0, -0.1f, 0.106f, 0.225f, 0.08f);

    public static Shape Beard(Tone tone) => new Shape().Bar(tone, new(0, -0.09f, 0.07f), new(0, -0.32f, 0.2f), 0.17f, 0.3f);

    public static Shape Horns()
    {
        var shape = new Shape().Lathe(SteelShade, 0, 0, 0, 6, (0.18f, 0), (0.16f, 0.1f), (0, 0.18f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            shape.Bar(Cream, new(side * 0.14f, 0.06f, 0), new(side * 0.29f, 0.12f, 0), 0.08f, 0.8f)
                .Bar(Cream, new(side * 0.28f, 0.11f, 0), new(side * 0.33f, 0.3f, 0), 0.07f, 0);
        return shape;
    }

    /// <summary>A leather cap with round glasses.</summary>
    public static Shape Goggles() => new Shape().Lathe(GoldShade, 0, 0, 0, 6, (0.18f, 0), (0.16f, 0.12f), (0, 0.17f))
        .Pair(new Shape().Roll(Gold, Crystal, 0, -0.05f, 0.125f, 0.058f, 0.06f, 6, 90), 0.062f);

    /// <summary>What is worn on a torso begins at its shoulders.</summary>
    public static Shape Worn(this Shape torso, params ReadOnlySpan<Shape> things)
    {
        foreach (var thing in things) torso.Add(thing, 0, 0.38f, -0.02f);
        return torso;
    }

    public static Shape Cape(Tone cloth, float length) => new Shape()
        .Sheet(cloth, new(-0.19f, 0, -0.12f), new(-0.3f, -length, -0.32f), new(0, -length * 1.02f, -0.4f), new(0, 0, -0.15f))
        .Sheet(cloth, new(0, 0, -0.15f), new(0, -length * 1.02f, -0.4f), new(0.3f, -length, -0.32f), new(0.19f, 0, -0.12f));

    /// <summary>Plates of steel or pads of fur.</summary>
    public static Shape Shoulders(Tone tone) => new Shape().Pair(new Shape().Box(tone, 0, -0.09f, 0.02f, 0.22f, 0.14f, 0.27f, 0.7f), 0.26f);

    public static Shape Quiver() => new Shape().Bar(Wood, new(0.14f, -0.32f, -0.18f), new(-0.1f, 0.06f, -0.2f), 0.11f)
        .Bar(Cream, new(-0.1f, 0.06f, -0.2f), new(-0.15f, 0.14f, -0.2f), 0.1f);

    /// <summary>A boiler with its stack.</summary>
    public static Shape Boiler() => new Shape().Lathe(GoldShade, 0, -0.34f, -0.24f, 6, (0.16f, 0), (0.16f, 0.3f), (0, 0.36f))
        .Post(SteelShade, 0.08f, -0.1f, -0.26f, 0.5f, 0.09f);

    /// <summary>A large flask on the back.</summary>
    public static Shape Flask() => new Shape()
        .Lathe(Crystal, 0.12f, -0.42f, -0.3f, 6, (0.14f, 0), (0.27f, 0.2f), (0.09f, 0.46f), (0.09f, 0.58f))
        .Lathe(Wood, 0.12f, 0.16f, -0.3f, 5, (0.11f, 0), (0.09f, 0.08f), (0, 0.08f));
}
