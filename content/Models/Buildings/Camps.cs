/*
 * Builds the ten bandit camps. Of picks one method by the level's number, and that method returns
 * a finished shape with fixed measures, since nothing here grows with the level. Larger camps are
 * put together from shared props such as tents, fires and palisades, and from small helpers for
 * sheep, yurts and totems. Doors, eyes and glowing signs are flat panels set just before a wall,
 * so moving or resizing a wall means moving its panels too.
 */
using System.Numerics;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Props.Gear;
using static Brindlemor.Content.Models.Props.Goods;
using static Brindlemor.Content.Models.Props.Masonry;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Buildings;

/// <summary>The places of the bandits. A camp's level does not make it larger: each level is a place of its own, as its name says.</summary>
internal static class Camps
{
    private static readonly Tone Hide = "#C79B6C", Blood = "#7A3038", Night = "#4B3F50", Bone = "#E2D6BE";

    /// <summary>
    /// Number 10 has no case of its own: it falls to the last line, as would a number outside 1 to
    /// 9.
    /// </summary>
    public static Shape Of(Level level) => level.Number switch
    {
        1 => Rebels(),
        2 => Pasture(),
        3 => Nomads(),
        4 => Barbarians(),
        5 => Apostates(),
        6 => PirateShip.Beached(),
        7 => CastleRuins(),
        8 => Henchmen(),
        9 => AncientTree(),
        _ => CaveOfDeath(),
    };

    /// <summary>
    /// The "hearth" mark repeats the position of the fire, here and in the other camps that have
    /// one. Whoever moves the fire must move the mark.
    /// </summary>
    private static Shape Rebels() => new Shape().Shadow(0, 0, 0.7f, 0.6f, 0.25f, 60)
        .Add(Tent(Paper, Red, 0.22f, 0.36f), -0.2f, 0, -0.2f).Add(Tent(Hide, Red, 0.18f, 0.3f), 0.26f, 0, -0.24f, -20)
        .Add(Fire(), 0.06f, 0, 0.14f).Mark("hearth", 0.06f, 0, 0.14f).Add(Rack(), -0.3f, 0, 0.26f, 20).Add(Flag(Red, 0.7f, 0.3f), 0.02f, 0, -0.3f)
        .Add(Cart(Wood), 0.42f, 0, 0.14f, 100).Add(Palisade(0.34f, 4, 0.2f), 0.2f, 0, 0.46f, -8).Add(Barrel(Wood), -0.48f, 0, 0.06f);

    private static Shape Pasture()
    {
        // The fences follow the edge of the grass: 1.16 / 2 = 0.58 to the sides and 0.1 + 0.84 / 2
        // = 0.52 in front. The far side has no fence; the house and the hay stand there.
        var shape = new Shape().Slab("#A9C65A", 0, 0, 0.1f, 1.16f, 0.016f, 0.84f, 0.16f).Shadow(-0.1f, -0.34f, 0.4f, 0.26f)
            .Add(House(Wood, Hide, 0.36f, 0.18f, 0.28f, 0.24f, Cream), -0.16f, 0, -0.36f).Add(Hay(0.12f), 0.24f, 0, -0.34f)
            .Add(Fence(1.1f, 5, WoodLight), 0, 0, 0.52f).Add(Fence(0.8f, 5, WoodLight), 0.58f, 0, 0.1f, 90).Add(Fence(0.8f, 5, WoodLight), -0.58f, 0, 0.1f, 90);
        // Turns are in degrees. At a scale of 1.35 a sheep's head reaches about 0.14 from its
        // middle, so even the one at z 0.34 stays inside the front fence at 0.52.
        ReadOnlySpan<(float X, float Z, float Turn)> flock =
            [(-0.3f, 0.1f, 30), (0.02f, 0.28f, 200), (0.3f, 0.06f, 80), (-0.1f, -0.02f, 140), (0.34f, 0.34f, 300)];
        foreach (var (x, z, turn) in flock) shape.Add(Sheep(), x, 0, z, turn, 1.35f);
        return shape;
    }

    /// <summary>
    /// The body starts at 0.03, a little below the top of the legs at 0.04, so no gap shows. The
    /// head points to +z, which is where a sheep with turn 0 looks.
    /// </summary>
    private static Shape Sheep() => new Shape().Lathe(Plum, 0, 0, 0, 4, (0.035f, 0), (0.035f, 0.04f))
        .Lathe(Cream, 0, 0.03f, 0, 6, (0.05f, 0), (0.075f, 0.05f), (0, 0.11f)).Box(Plum, 0, 0.07f, 0.08f, 0.04f, 0.045f, 0.05f);

    /// <summary>
    /// The gold slab is 0.004 higher than the red one beneath it, so it shows as the middle of the
    /// carpet.
    /// </summary>
    private static Shape Nomads() => new Shape().Shadow(0, 0, 0.8f, 0.6f, 0.25f, 60)
        .Slab("#B5483F", 0.06f, 0, 0.26f, 0.34f, 0.016f, 0.22f, 0.01f).Slab(Gold, 0.06f, 0, 0.26f, 0.26f, 0.02f, 0.14f, 0.01f)
        .Add(Yurt(0.26f, Crystal), -0.04f, 0, -0.18f).Add(Yurt(0.18f, Red), 0.42f, 0, 0.02f, -30).Add(Yurt(0.18f, Gold), -0.46f, 0, 0.06f, 30)
        .Add(Fire(0.08f), -0.2f, 0, 0.38f).Mark("hearth", -0.2f, 0, 0.38f).Add(Flag(Crystal, 0.6f), 0.26f, 0, -0.3f).Add(Cart(Paper), 0.4f, 0, 0.36f, -20);

    /// <summary>
    /// Measures follow the radius, so one drawing serves both sizes. The roof is left open at 0.3
    /// of the radius and the cap of 0.32 closes it. With eight sides a flat wall lies at about
    /// 0.924 of the radius; the door at 0.93 plus 0.012 clears both the wall and the wider band.
    /// </summary>
    private static Shape Yurt(float radius, Tone band) => new Shape()
        .Lathe(Cream, 0, 0, 0, 8, (radius, 0), (radius, radius * 0.7f))
        .Lathe(band, 0, radius * 0.45f, 0, 8, (radius * 1.03f, 0), (radius * 1.03f, radius * 0.2f))
        .Lathe(Paper, 0, radius * 0.7f, 0, 8, (radius * 1.08f, 0), (radius * 0.3f, radius * 0.55f))
        .Lathe(WoodShade, 0, radius * 1.22f, 0, 6, (radius * 0.32f, 0), (0, radius * 0.16f))
        .Panel(Plum, 0, 0, radius * 0.93f + 0.012f, radius * 0.5f, radius * 0.6f);

    private static Shape Barbarians() => new Shape().Shadow(0, 0, 0.9f, 0.8f, 0.25f, 60)
        .Add(Tent(Hide, Blood, 0.28f, 0.54f), -0.08f, 0, -0.16f).Add(Tent(Hide, Blood, 0.18f, 0.32f), 0.36f, 0, -0.1f, -30)
        .Add(Tent(Hide, Blood, 0.18f, 0.32f), -0.5f, 0, -0.04f, 40)
        .Add(Fire(0.1f), 0.1f, 0, 0.28f).Mark("hearth", 0.1f, 0, 0.28f).Add(Totem(), -0.36f, 0, 0.3f).Add(Totem(), 0.46f, 0, 0.26f)
        .Add(Palisade(0.46f, 5, 0.26f), -0.44f, 0, -0.4f, 40).Add(Palisade(0.46f, 5, 0.26f), 0.4f, 0, -0.42f, -40);

    /// <summary>A horned skull on a pole, with a torn banner.</summary>
    private static Shape Totem()
    {
        // The pole ends at 0.46, inside the skull that begins at 0.42.
        var shape = new Shape().Post(WoodShade, 0, 0, 0, 0.46f, 0.04f).Box(Bone, 0, 0.42f, 0, 0.1f, 0.11f, 0.09f, 1.2f)
            .Add(Banner(Blood, 0.15f, 0.24f), 0, 0.4f, 0.03f);
        // The sign mirrors the horns; each starts at the skull's side, 0.05 from the middle, and
        // ends in a point.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1]) shape.Bar(Bone, new(side * 0.05f, 0.5f, 0), new(side * 0.18f, 0.62f, 0), 0.04f, 0);
        return shape;
    }

    /// <summary>A black obelisk, hooded figures and candles round it.</summary>
    private static Shape Apostates()
    {
        var shape = new Shape().Shadow(0, 0, 0.8f, 0.8f, 0.2f, 90)
            .Lathe(Night, 0, 0, 0, 7, (0.5f, 0), (0.46f, 0.05f), (0.24f, 0.05f), (0.22f, 0.11f), (0, 0.11f))
            .Lathe("#3A2F42", 0, 0.11f, -0.06f, 4, (0.13f, 0), (0.08f, 0.56f), (0, 0.68f)).Panel(VioletLight, 0, 0.24f, 0.02f, 0.05f, 0.26f)
            .Add(Gem(Violet, 0.08f, 0.22f), 0, 0.84f, -0.06f)
            .Ring(new Shape().Lathe(VioletLight, 0, 0, 0, 4, (0.035f, 0), (0.045f, 0.12f), (0, 0.22f)), 5, 0.56f, 0, 36);
        // The figures stand on the lower step, at height 0.05, for their 0.36 lies between its
        // edge at 0.46 and the next step at 0.24. The candles at 0.56 are outside the base and so
        // start at 0. Both rings are shifted by half a step, 36 degrees.
        for (int i = 0; i < 5; i++)
            shape.Add(new Shape().Lathe(i % 2 == 0 ? Blood : Night, 0, 0.05f, 0, 5, (0.08f, 0), (0.05f, 0.15f), (0, 0.26f)),
                Shape.Round((i + 0.5f) / 5, 0.36f));
        return shape;
    }

    private static Shape CastleRuins()
    {
        Tone old = "#B5AAA0", moss = "#8FA85A";
        var shape = new Shape().Shadow(0, 0, 1, 0.8f, 0.2f, 70).Add(Ruins.Tower(), -0.38f, 0, -0.24f, 20, 1.1f)
            .Add(Tent(Hide, Blood, 0.17f, 0.3f), 0.1f, 0, -0.02f)
            .Add(Fire(0.08f), -0.04f, 0, 0.28f).Mark("hearth", -0.04f, 0, 0.28f).Add(Flag(Blood, 0.5f, 0.24f), 0.34f, 0.4f, -0.42f)
            .Rock(moss, 0.16f, 0, 0.4f, 0.08f, 0.07f, 2, 5)
            .Rock(old, -0.1f, 0, 0.46f, 0.07f, 0.06f, 3, 5);
        // Turn 90 lets a wall run along z. The flag above stands on the second wall: same x and z,
        // and its foot at 0.4 is just below the wall's top at 0.44.
        ReadOnlySpan<(float X, float Z, float Wide, float High, float Turn)> walls =
        [
            (0.02f, -0.42f, 0.44f, 0.3f, 0), (0.34f, -0.42f, 0.22f, 0.44f, 0), (0.5f, -0.14f, 0.4f, 0.26f, 90), (0.5f, 0.18f, 0.2f, 0.14f, 90),
            (-0.34f, 0.42f, 0.34f, 0.18f, 0), (0.3f, 0.44f, 0.2f, 0.12f, 0),
        ];
        // The smaller block covers 0.15 to 0.45 of the width to one side of the middle, so it
        // stays on the wall at whatever width and leaves a broken outline.
        foreach (var (x, z, wide, high, turn) in walls)
            shape.Add(new Shape().Box(old, 0, 0, 0, wide, high, 0.1f, 1, moss)
                .Box(old, wide * 0.3f, high, 0, wide * 0.3f, 0.07f, 0.1f, 1, moss), x, 0, z, turn);
        return shape;
    }

    /// <summary>An iron keep with horns and a fire on its top.</summary>
    private static Shape Henchmen()
    {
        Tone iron = "#5B4E60";
        // With six sides the keep's front lies at 0.3 * 0.866 - 0.1 = 0.16 at the ground, and the
        // door is at 0.165. The horns have a shape of their own so that the whole ring can be
        // moved back by 0.1 to the middle of the keep.
        var shape = new Shape().Shadow(0, 0, 0.9f, 0.8f, 0.2f, 90)
            .Lathe(iron, 0, 0, -0.1f, 6, (0.3f, 0), (0.22f, 0.5f), (0.3f, 0.58f), (0.3f, 0.66f), (0, 0.66f)).Panel(Ink, 0, 0, 0.165f, 0.16f, 0.22f)
            .Panel(Ember, -0.06f, 0.36f, 0.128f, 0.05f, 0.08f).Panel(Ember, 0.06f, 0.36f, 0.128f, 0.05f, 0.08f).Add(Fire(0.11f), 0, 0.66f, -0.1f)
            .Add(new Shape().Ring(new Shape().Bar(Night, new(0, 0.62f, -0.16f), new(0, 0.9f, 0), 0.07f, 0), 6, 0.42f), 0, 0, -0.1f)
            .Pair(Flag(Red, 0.62f, 0.26f), 0.26f, 0, 0.42f);
        // Starts at 1 to leave the front side of the six open, before the door and between the
        // flags.
        for (int i = 1; i < 6; i++) shape.Add(Palisade(0.44f, 4, 0.26f, Night), Shape.Round(i / 6f, 0.5f) - new Vector3(0, 0, 0.04f), i * 60);
        return shape;
    }

    private static Shape AncientTree()
    {
        Tone bark = "#7A5340";
        var shape = new Shape().Shadow(0, 0, 0.8f, 0.8f, 0.3f, 110).Lathe(bark, 0, 0, 0, 7, (0.26f, 0), (0.15f, 0.2f), (0.13f, 0.5f), (0.2f, 0.7f))
            .Panel(Ink, 0, 0.04f, 0.2f, 0.13f, 0.17f).Panel(GoldLight, -0.045f, 0.3f, 0.145f, 0.04f, 0.05f).Panel(GoldLight, 0.045f, 0.3f, 0.145f, 0.04f, 0.05f)
            .Rock("#86BC55", 0, 0.84f, 0, 0.34f, 0.4f, 8, 7, 0.45f)
            .Add(Gem(Crystal, 0.05f, 0.15f), 0.36f, 0, 0.3f).Add(Gem(Crystal, 0.04f, 0.11f), 0.44f, 0, 0.22f).Add(Gem(Crystal, 0.04f, 0.12f), -0.38f, 0, 0.32f);
        for (int i = 0; i < 5; i++)
        {
            // Half a step of shift puts the directions at 36, 108, 180, 252 and 324 degrees, so no
            // root or bough grows across the hollow and the eyes in front. The boughs end at
            // height 0.76, hidden in leaves that begin at 0.62 or 0.68.
            var away = Shape.Round((i + 0.5f) / 5, 1);
            shape.Bar(bark, away * 0.12f + new Vector3(0, 0.12f, 0), away * 0.5f, 0.13f, 0)
                .Bar(bark, away * 0.06f + new Vector3(0, 0.5f, 0), away * 0.36f + new Vector3(0, 0.76f, 0), 0.09f, 0.5f)
                .Rock(i % 2 == 0 ? "#4F8A4A" : "#6BA34C", away.X * 0.36f, 0.62f + 0.06f * (i % 2), away.Z * 0.36f, 0.27f, 0.34f, i, 6, 0.5f);
        }
        return shape;
    }

    /// <summary>A skull as large as a house, its mouth the way in.</summary>
    private static Shape CaveOfDeath()
    {
        // The six-sided skull has its front at about 0.2 by the mouth and 0.286 by the eyes; hence
        // the panels at 0.215 and 0.295, with the red pupils at 0.3.
        var shape = new Shape().Shadow(0, 0, 0.9f, 0.8f, 0.2f, 120)
            .Lathe(Bone, 0, 0, -0.06f, 6, (0.3f, 0), (0.3f, 0.2f), (0.4f, 0.3f), (0.4f, 0.56f), (0.24f, 0.78f), (0, 0.84f))
            .Panel(Ink, 0, 0, 0.215f, 0.25f, 0.2f).Triangle(Ink, new(-0.035f, 0.3f, 0.297f), new(0.035f, 0.3f, 0.297f), new(0, 0.38f, 0.297f));
        // Besides mirroring x, side changes the rocks' seeds, 2 and 4 or 5 and 7, so the two
        // flanks are not exact mirror images.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            shape.Panel(Ink, side * 0.1f, 0.4f, 0.295f, 0.13f, 0.13f).Panel(Red, side * 0.1f, 0.44f, 0.3f, 0.05f, 0.05f)
                .Rock(Night, side * 0.42f, 0, -0.14f, 0.2f, 0.5f, 3 + side, 5, 0.4f).Rock("#6B5E6E", side * 0.56f, 0, 0.12f, 0.12f, 0.26f, 6 + side, 5, 0.4f)
                .Bar(Bone, new(side * 0.34f, 0, 0.34f), new(side * 0.2f, 0.24f, 0.4f), 0.05f, 0)
                .Bar(Bone, new(side * 0.44f, 0, 0.42f), new(side * 0.3f, 0.2f, 0.5f), 0.045f, 0);
        // Four teeth, each 0.06 wide, hang from 0.21, just over the mouth's upper edge at 0.2, and
        // stand before its panel. Their corners run counter-clockwise seen from the front, as the
        // nose's do; keep that order.
        for (int i = 0; i < 4; i++)
            shape.Triangle(Bone, new(-0.11f + i * 0.06f, 0.21f, 0.222f), new(-0.08f + i * 0.06f, 0.12f, 0.222f), new(-0.05f + i * 0.06f, 0.21f, 0.222f));
        return shape;
    }
}
