using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>Known by its blue roofs, of which there are more with each level, and by the great flag in the owner's colour.</summary>
internal static class Palace
{
    public static Shape Of(Level level)
    {
        Tone wall = level.Wall;
        float width = level.Grow(0.44f, 0.68f), height = level.Grow(0.2f, 0.46f), tower = level.Grow(0.26f, 0.6f), keep = height + 0.34f + 0.1f * (level - 8);
        float side = width / 2;

        // Seen from the front, the roof of a lone house is one flat blue square.
        float turn = level < 3 ? -35 : 0;
        var shape = Yard(level, level.Grow(0.76f, 1.36f), level.Grow(0.72f, 1.2f))
            .Add(House(wall, Blue, width, height, 0.42f, 0.32f, Gold), 0, 0, -0.06f, turn)
            .Add(Flag(Team, level < 8 ? height + 0.64f : keep + 0.74f, 0.3f), 0, 0, -0.06f);
        if (level >= 2) shape.Add(Tower(wall, Blue, 0.1f, tower, 0.28f), -side - 0.04f, 0, 0.2f);
        if (level >= 3) shape.Add(Tower(wall, Blue, 0.1f, tower, 0.28f), side + 0.04f, 0, 0.2f);
        if (level >= 4) shape.Add(House(wall, Blue, 0.26f, 0.2f, 0.24f, 0.18f, Gold, false), 0, 0, 0.22f, 90).Panel(Gold, 0, 0, 0.4f, 0.13f, 0.18f);
        if (level >= 5) shape.Add(Tower(wall, Blue, 0.12f, tower + 0.2f, 0.32f), side + 0.02f, 0, -0.34f);
        if (level >= 6) shape.Add(Tower(wall, Blue, 0.12f, tower + 0.2f, 0.32f), -side - 0.02f, 0, -0.34f);
        if (level >= 7) shape.Pair(Rampart(0.42f, 0.17f, 3), 0.36f, 0, 0.54f);
        if (level >= 8) shape.Add(Tower(wall, level.Crown(Blue), 0.17f, keep, 0.48f), 0, 0, -0.08f);
        if (level >= 9) shape.Pair(Tower(wall, Blue, 0.08f, 0.28f, 0.2f), 0.56f, 0, 0.52f);
        if (level >= 10) shape.Pair(Banner(Team, 0.12f, 0.28f), 0.22f, height * 0.92f, 0.165f);
        return shape;
    }
}
