/*
 * Builds a square fort round the origin, with radius as half the length of a wall, so that walls,
 * gate, corners and banners keep together as it grows. The keep changes from a roofed house to a
 * flat turret at level 6, and the walls and corner towers change kind at levels 3 and 8.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known as a square fort: a keep inside four walls.</summary>
internal static class Garrison
{
    public static Shape Of(Level level)
    {
        float radius = level.Grow(0.34f, 0.46f), height = level.Grow(0.18f, 0.3f), keep = level.Grow(0.2f, 0.62f);
        var shape = Yard(level, radius * 2.5f, radius * 2.3f).Ring(level < 3 ? Palisade(radius * 2, 8, height) : Rampart(radius * 2, height, 5), 4, radius)
            .Panel(Plum, 0, 0, radius + 0.06f, 0.18f, height * 0.8f);
        if (level < 6) shape.Add(House(level.Wall, SteelShade, 0.3f, keep, 0.28f, 0.2f), 0, 0, -0.05f);
        else shape.Add(Turret(StoneLight, 0.24f, keep), 0, 0, -0.05f).Add(Teeth(StoneLight, 0.4f, 3, 0.08f), 0, keep, 0.1f);
        // Below level 6 the flag starts 0.18 above the walls of the house to clear most of its
        // roof; the turret is flat, so there it starts at the top.
        if (level >= 2) shape.Add(Flag(SteelShade, 0.34f, 0.26f), 0, level < 6 ? keep + 0.18f : keep, -0.05f);
        var corner = level < 8 ? Turret(Stone, 0.12f, height + level.Grow(0.04f, 0.25f)) : Tower(Stone, level.Crown(SteelShade), 0.11f, height + 0.18f, 0.26f);
        // A corner of the square is the square root of 2 times as far out as the middle of a wall,
        // and 45 degrees round from it: a radius of 0.46 gives about 0.65.
        if (level >= 4) shape.Ring(corner, 4, radius * 1.414f, 0, 45);
        if (level >= 5) shape.Add(Banner(Gold, 0.12f, 0.16f), -radius * 0.55f, height, radius + 0.06f);
        if (level >= 7) shape.Add(Banner(Gold, 0.12f, 0.16f), radius * 0.55f, height, radius + 0.06f);
        return shape;
    }
}
