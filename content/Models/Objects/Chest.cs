/*
 * Builds the bonus chest, either shut with its clips or standing open. Body, Lid and Glow are made
 * apart. Closed hangs the lid and the glow as named parts, because its clips move them by those
 * names, while Open adds the lid to the body at a fixed angle. The lid has its hinge at its own
 * origin, so both place it at the body's height and back edge.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Objects;

/// <summary>The bonus chest. The game does not turn it, so it looks to the viewer by itself.</summary>
public static class Chest
{
    /// <summary>
    /// Half is half the width, Deep the whole depth. OpenAngle is in degrees, and negative lifts
    /// the lid's front: at -109 that edge stands 0.21 above the hinge and 0.07 behind it. The clip
    /// "open" stops at 0.8 of it, -87.2, where "AlmostOpened" goes on.
    /// </summary>
    private const float Half = 0.17f, Deep = 0.22f, High = 0.14f, OpenAngle = -109;

    /// <summary>Shut, in a glow; it opens when it is taken.</summary>
    public static Shape Closed() => new Shape().Add(Body(), turn: 180).Hang("lid", Lid(), 0, High, Deep / 2, 180).Hang("volume", Glow()).Move(
        new Clip("idle", 2.4f).Size("volume", (0, 1), (0.5f, 1.12f), (1, 1)),
        new Clip("open", 0.6f).Nod("lid", (0, 0), (0.3f, 4), (1, OpenAngle * 0.8f)),
        new Clip("AlmostOpened", 0.3f).Nod("lid", (0, OpenAngle * 0.8f), (0.6f, OpenAngle * 1.08f), (1, OpenAngle)),
        new Clip("Opened", 0.5f).Nod("lid", (0, OpenAngle), (1, OpenAngle)));

    /// <summary>Standing open, its front to +z.</summary>
    public static Shape Open() => Body().Add(Lid(), Matrix4x4.CreateRotationX(OpenAngle * MathF.PI / 180) * Matrix4x4.CreateTranslation(0, High, -Deep / 2));

    private static Shape Body() => new Shape().Shadow(0, 0, 0.3f, 0.2f, 0.12f)
        .Box(Wood, 0, 0, 0, Half * 2, High, Deep, 1, GoldLight).Box(Gold, 0, 0, 0, Half * 2 + 0.02f, 0.03f, Deep + 0.02f)
        .Pair(new Shape().Box(Gold, 0, 0, 0, 0.055f, High + 0.002f, Deep + 0.015f), Half - 0.025f);

    /// <summary>A vaulted lid with golden bands; it turns about its lower back edge.</summary>
    private static Shape Lid()
    {
        const float band = Half - 0.05f;
        // The profile runs from the hinge to the front edge. Only its last point follows Deep; the
        // inner ones are fixed to suit a depth of 0.22.
        ReadOnlySpan<(float Z, float Y)> arc = [(0, 0), (0.01f, 0.08f), (0.07f, 0.13f), (0.15f, 0.13f), (0.21f, 0.08f), (Deep, 0)];
        var shape = new Shape().Quad(WoodShade, new(-Half, 0, 0), new(Half, 0, 0), new(Half, 0, Deep), new(-Half, 0, Deep))
            .Box(GoldLight, 0, -0.04f, Deep + 0.005f, 0.07f, 0.08f, 0.02f);
        for (int i = 1; i < arc.Length; i++)
        {
            var (from, to) = (arc[i - 1], arc[i]);
            void Strip(Tone tone, float left, float right) =>
                shape.Quad(tone, new(left, to.Y, to.Z), new(right, to.Y, to.Z), new(right, from.Y, from.Z), new(left, from.Y, from.Z));
            Strip(Gold, -Half, -band);
            Strip(WoodLight, -band, band);
            Strip(Gold, band, Half);
            // Fills the ends as a fan from the hinge, which works because the profile bulges
            // outward throughout. The left end swaps its last two corners to face the other way.
            shape.Triangle(Wood, new(Half, 0, 0), new(Half, to.Y, to.Z), new(Half, from.Y, from.Z))
                .Triangle(Wood, new(-Half, 0, 0), new(-Half, from.Y, from.Z), new(-Half, to.Y, to.Z));
        }
        return shape;
    }

    /// <summary>Light on the ground and rays that rise from it.</summary>
    private static Shape Glow()
    {
        const int sides = 12, rays = 6;
        Tone bright = GoldLight with { A = 210 }, faint = GoldLight with { A = 130 }, none = GoldLight with { A = 0 };
        var shape = new Shape();
        for (int i = 0; i < sides; i++)
        {
            Vector3 At(int k, float radius) => Shape.Round((float)k / sides, radius, 0.02f);
            shape.Glow((At(i, 0.12f), bright), (At(i, 0.46f), none), (At(i + 1, 0.46f), none))
                .Glow((At(i, 0.12f), bright), (At(i + 1, 0.46f), none), (At(i + 1, 0.12f), bright));
        }
        for (int i = 0; i < rays; i++)
        {
            // Each ray's foot spans 0.4 of a step, 24 degrees. Tips alternate between heights 0.34
            // and 0.42, and an even number of rays keeps that up all the way round.
            Vector3 left = Shape.Round((i - 0.2f) / rays, 0.24f, 0.02f), right = Shape.Round((i + 0.2f) / rays, 0.24f, 0.02f),
                tip = Shape.Round((float)i / rays, 0.36f, 0.34f + 0.08f * (i % 2));
            shape.Glow((left, faint), (right, faint), (tip, none));
        }
        return shape;
    }
}
