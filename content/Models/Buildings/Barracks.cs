/*
 * Assembles the barracks for one level. The yard, main house, straw man and flag are there from
 * the start; each later test adds to them and takes nothing away, so a high level holds the parts
 * of the lower ones.
 */
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by its red roof, straw men and a palisade.</summary>
internal static class Barracks
{
    public static Shape Of(Level level)
    {
        Tone wall = level.Wall;
        // Wings and flags are placed from side, so they move outwards as the main house widens.
        float width = level.Grow(0.48f, 0.86f), height = level.Grow(0.16f, 0.3f), side = width / 2;
        var shape = Yard(level, level.Grow(0.8f, 1.2f), level.Grow(0.76f, 1.02f))
            .Add(House(wall, Red, width, height, 0.32f, 0.26f), 0, 0, -0.24f)
            .Add(Dummy(), -0.15f, 0, 0.22f).Add(Flag(Red, level.Grow(0.55f, 0.8f), 0.24f), side + 0.08f, 0, 0.04f);
        if (level >= 2) shape.Add(Dummy(), 0.15f, 0, 0.26f);
        // This palisade and its twin of level 5 stand at x -0.32 and 0.32, which keeps the middle
        // free for the "respawn" place that BuildingKind hangs at z 0.45.
        if (level >= 3) shape.Add(Palisade(0.46f, 5), -0.32f, 0, 0.48f);
        if (level >= 4) shape.Add(House(wall, Red, 0.36f, height, 0.28f, 0.22f), -side + 0.1f, 0, 0.02f, 90);
        if (level >= 5) shape.Add(Palisade(0.46f, 5), 0.32f, 0, 0.48f).Add(Chimney(Stone, 0.3f), width * 0.25f, height, -0.32f);
        // Hangs before the end of the wing from level 4 and shares its x, so the two must move
        // together.
        if (level >= 6) shape.Add(Shield(Gold, RedShade, 0.11f), -side + 0.1f, height + 0.06f, 0.24f);
        if (level >= 7) shape.Add(House(wall, Red, 0.36f, height, 0.28f, 0.22f), side - 0.1f, 0, 0.02f, -90);
        if (level >= 8) shape.Add(Tower(wall, level.Crown(Red), level.Grow(0.12f, 0.17f), height + level.Grow(0.26f, 0.5f), 0.36f), 0, 0, -0.28f);
        if (level >= 9) shape.Add(Flag(Red, 0.8f, 0.24f), -side - 0.08f, 0, 0.04f);
        return shape;
    }
}
