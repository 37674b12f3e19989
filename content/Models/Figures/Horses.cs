/*
 * Builds mounts as three shapes, a body, a head and one leg, with z growing to the front. Of makes
 * the horse; Stag calls it and adds antlers to the head it got back. The methods of Shape change
 * the shape they are called on, so their results may be dropped.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Figures;

/// <summary>What people ride on.</summary>
internal static class Horses
{
    /// <summary>A horse below a cloth. Plate, if any, covers its forehead and chest.</summary>
    public static Horse Of(Tone coat, Tone cloth, Tone mane, Tone? plate = null)
    {
        var body = new Shape().Box(coat, 0, 0, 0, 0.27f, 0.25f, 0.8f, 0.86f).Box(cloth, 0, -0.08f, -0.06f, 0.34f, 0.36f, 0.4f, 0.88f)
            .Bar(mane, new(0, 0.2f, -0.36f), new(0, -0.2f, -0.5f), 0.12f, 0);
        var head = new Shape().Bar(coat, new(0, -0.1f, -0.06f), new(0, 0.3f, 0.13f), 0.19f, 0.72f)
            .Bar(coat, new(0, 0.36f, 0.06f), new(0, 0.16f, 0.38f), 0.155f, 0.72f)
            .Bar(mane, new(0, 0.02f, -0.13f), new(0, 0.42f, 0.02f), 0.07f)
            .Pair(new Shape().Bar(coat, new(0, 0.38f, 0.06f), new(0.015f, 0.54f, 0.05f), 0.06f, 0), 0.05f)
            .Panel(Ink, 0.076f, 0.27f, 0.15f, 0.045f, 0.045f, 90).Panel(Ink, -0.076f, 0.27f, 0.15f, 0.045f, 0.045f, -90);
        if (plate is { } metal)
        {
            head.Bar(metal, new(0, 0.43f, 0.08f), new(0, 0.23f, 0.4f), 0.09f, 0.7f);
            body.Box(metal, 0, -0.04f, 0.36f, 0.29f, 0.26f, 0.1f, 0.9f);
        }
        // The hoof reaches down to -0.36, which is HorseLeg in Motions; change one without the
        // other and the feet slide.
        return new(body, head, new Shape().Lathe(coat, 0, -0.3f, 0, 4, (0.055f, 0), (0.085f, 0.32f)).Lathe(mane, 0, -0.36f, 0, 4, (0.07f, 0), (0.055f, 0.06f)));
    }

    /// <summary>A stag: a horse to look at, but for its antlers.</summary>
    public static Horse Stag(Tone coat, Tone cloth)
    {
        var stag = Of(coat, cloth, Outfit.Fur);
        // On each side a beam runs outwards and two tines start on it: at x 0.16 the beam is about
        // 0.51 high, so the tine from 0.5 sits in it.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            stag.Head.Bar(Cream, new(side * 0.04f, 0.36f, 0.1f), new(side * 0.3f, 0.68f, 0.04f), 0.06f, 0.6f)
                .Bar(Cream, new(side * 0.27f, 0.62f, 0.04f), new(side * 0.22f, 0.9f, 0.08f), 0.05f, 0)
                .Bar(Cream, new(side * 0.16f, 0.5f, 0.06f), new(side * 0.08f, 0.74f, 0.16f), 0.05f, 0);
        return stag;
    }
}
