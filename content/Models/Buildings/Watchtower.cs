/*
 * Builds the lookout from the top down: platform, cabin and roof are set at height first, then a
 * trestle or, from level 4, a closed shaft is put below them. Extras follow by level. Nearly all
 * measures come from height and radius, so the parts stay joined as the tower grows.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by an orange hat on a tall shaft.</summary>
internal static class Watchtower
{
    private static readonly Tone Roof = "#F08A3C";

    public static Shape Of(Level level)
    {
        float height = level.Grow(0.38f, 0.86f), radius = level.Grow(0.13f, 0.19f);
        // The platform's outline flares out, rises to a rim and drops back to the middle, which
        // leaves a parapet. The cabin ends at height + 0.28 and the roof starts at height + 0.26,
        // so no gap shows between them.
        var shape = Yard(level, level.Grow(0.5f, 0.86f), level.Grow(0.5f, 0.86f))
            .Lathe(WoodLight, 0, height, 0, 6, (radius * 0.9f, 0), (radius * 1.5f, 0.06f), (radius * 1.5f, 0.12f), (radius * 1.3f, 0.12f), (0, 0.06f))
            .Lathe(Plum, 0, height + 0.06f, 0, 6, (radius * 0.8f, 0), (radius * 0.8f, 0.22f))
            .Lathe(level.Crown(Roof), 0, height + 0.26f, 0, 6, (radius * 1.7f, 0), (radius * 0.75f, radius), (0, radius * 2.2f));
        // The door is at 1.08 radii because a six-sided shaft with corners at 1.25 has its flat
        // sides at about 1.08. The shaft narrows upwards, so the window sits closer in.
        if (level < 4) shape.Add(Trestle(radius * 1.2f, radius * 0.8f, height, 0.045f));
        else shape.Lathe(level.Wall, 0, 0, 0, 6, (radius * 1.25f, 0), (radius * 0.9f, height)).Panel(Plum, 0, 0, radius * 1.08f, 0.1f, 0.16f)
            .Panel(Plum, 0, height * 0.55f, radius * 0.96f, 0.06f, 0.12f);
        if (level >= 2) shape.Add(Crate(0.11f), radius + 0.12f, 0, 0.1f, 20);
        // The roof's tip is at height + 0.26 + 2.2 radii, so the pole starts inside it.
        if (level >= 3) shape.Add(Flag(Roof, 0.34f, 0.22f), 0, height + 0.2f + radius * 2);
        if (level >= 5) shape.Add(Rack(), -radius - 0.08f, 0, 0.22f, 30);
        // Three props stand 120 degrees apart, and the 60 turns the ring by half a step.
        if (level >= 6) shape.Ring(new Shape().Box(Stone, 0, 0, 0, 0.1f, height * 0.45f, 0.16f, 0.4f), 3, radius * 1.2f, 0, 60);
        if (level >= 7) shape.Add(Banner(Roof, 0.13f, 0.24f), 0, height * 0.96f, radius * 1.02f);
        // Half way up the shaft is about 1.075 radii wide, so a gallery that starts at 1 radius is
        // rooted inside it.
        if (level >= 8) shape.Lathe(WoodLight, 0, height * 0.5f, 0, 6, (radius, 0), (radius * 1.45f, 0.05f), (radius * 1.45f, 0.1f), (radius, 0.1f));
        return shape;
    }
}
