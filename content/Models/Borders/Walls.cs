using System.Numerics;
using Brindlemor.Content.Models.Land;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Borders;

/// <summary>
/// Walls stand along the whole border of a realm, one piece a side, just inside its own cell: so two realms have two walls side by side.
/// Roads and armies cross a border in the middle of a side; there every piece is open. What has the colour of the relation is a part of
/// its own, for the game colours the parts of a wall and leaves its root as it is.
/// </summary>
public static class Walls
{
    /// <summary>Where a wall stands, as a distance from the cell's middle; the middle and the length of its two halves.</summary>
    private const float Line = 0.79f, Middle = 0.305f, Length = 0.33f;

    // Stone becomes lighter with the level.
    private static Tone Wall(int level) => level switch { 5 => "#B59F88", < 8 => "#B9B0AA", 8 => "#CBC1B6", _ => "#E3DACD" };
    private static Tone Top(int level) => level switch { 5 => "#CDBBA2", < 8 => "#D6CDC2", _ => "#F4EEE4" };

    public static Shape Of(int level)
    {
        var shape = Strip(hasTowers: level >= 3);
        if (level > 0) shape.Shadow(0, Line, 0.94f, 0.06f, 0.08f, 75);
        if (level < 3) shape.Add(Stone(), 0.476f, 0, 0.81f);
        return Placed(level == 0 ? shape : Both(shape, level switch { 1 => Fence(), < 5 => Palisade(level), _ => Masonry(level) }));
    }

    /// <summary>Both halves, with their inner ends towards the opening.</summary>
    private static Shape Both(Shape shape, Shape half) => shape.Add(half, Middle, 0, Line).Add(half, -Middle, 0, Line, 180);

    /// <summary>The game takes the piece as lying at 60 degrees from the front.</summary>
    private static Shape Placed(Shape shape) => new Shape().Add(shape, turn: 60).Apart("colour", Surface.Team);

    private static Shape Strip(bool hasTowers = false) => Strip(LandKind.On + 0.008f, 0.02f, 0.08f, hasTowers);

    /// <summary>
    /// A strip along the edge in the colour of the relation, with a light line outside it. It is cut to meet the one on the next side of its
    /// cell. Where the border bends inward, the next one is another cell's: a longer strip below meets that, unless a tower hides the corner.
    /// </summary>
    public static Shape Strip(float y, float line, float inner, bool hasTowers = false)
    {
        var strip = Cut(y, -1);
        return hasTowers ? strip : strip.Add(Cut(y - 0.001f, 1));

        Shape Cut(float height, int widening)
        {
            Vector3 At(float x, float inside) => new(x * (1 + widening * inside / 0.866f), height, 0.866f - inside);
            Shape Band(Tone tone, float from, float to) => new Shape().Quad(tone, At(-0.5f, from), At(0.5f, from), At(0.5f, to), At(-0.5f, to));
            // The upper one reaches a little farther out: seen at a slant, the colour of the lower one came out from under its light line.
            return Band(Cream, widening < 0 ? -0.002f : 0, line).Add(Band(Team, line, inner));
        }
    }

    /// <summary>The stone on a corner of a border without towers.</summary>
    private static Shape Stone() => new Shape().Spot(0, 0, 0.14f, 90)
        .Lathe(Team, 0, 0, 0, 5, (0.07f, 0), (0.055f, 0.08f)).Lathe(Cream, 0, 0.08f, 0, 5, (0.055f, 0), (0, 0.035f));

    private static Shape Fence()
    {
        var shape = new Shape().Rail(WoodLight, 0, 0.03f, 0, Length, 0.026f, 0.024f).Rail(WoodLight, 0, 0.07f, 0, Length, 0.026f, 0.024f);
        foreach (float x in (ReadOnlySpan<float>)[-0.145f, 0.085f]) shape.Lathe(WoodShade, x, 0, 0, 4, (0.028f, 0), (0, 0.14f));
        return shape;
    }

    /// <summary>2 low, 3 high, 4 on a foot of stone.</summary>
    private static Shape Palisade(int level)
    {
        const int stakes = 4;
        const float wide = Length / stakes;
        float foot = level == 4 ? 0.06f : 0, high = level switch { 2 => 0.09f, 3 => 0.13f, _ => 0.15f };
        var shape = new Shape();
        if (foot > 0) shape.Box("#A79C92", 0, 0, 0, Length + 0.02f, foot, 0.11f, 0.94f, "#CBC1B6");
        for (int i = 0; i < stakes; i++)
            shape.Add(Stake(i % 2 == 0 ? "#BC7D4A" : "#A5683A", high - foot + 0.012f * (i % 2), wide * 0.47f), (i + 0.5f) * wide - Length / 2, foot);
        return level == 2 ? shape : shape.Rail("#8A5736", 0, high * 0.5f, 0, Length, 0.03f, 0.064f);
    }

    /// <summary>A flat stake with a light, freshly cut point.</summary>
    private static Shape Stake(Tone tone, float high, float half)
    {
        const float deep = 0.028f;
        Vector3 tip = new(0, high + half * 1.1f, 0);
        var side = new Shape().Quad(tone, new(-half, 0, deep), new(half, 0, deep), new(half, high, deep), new(-half, high, deep))
            .Triangle(tone, new(-half, high, deep), new(half, high, deep), tip).Triangle("#E2B47C", new(half, high, deep), new(half, high, -deep), tip);
        return new Shape().Add(side).Add(side, turn: 180);
    }

    /// <summary>5 field stones, 6 cut stone, 7 with battlements, 8 higher with pillars, 9 white with cloth in the colour, 10 with gilded battlements.</summary>
    private static Shape Masonry(int level)
    {
        float high = level switch { 5 => 0.16f, 6 => 0.19f, 7 => 0.17f, _ => 0.19f };
        Tone wall = Wall(level), top = Top(level), crown = level == 10 ? GoldLight : top;
        var shape = new Shape().Box(wall, 0, 0, 0, Length, high, 0.085f, 1, top);
        if (level == 5) shape.Rock("#A08D78", 0.055f, high - 0.03f, 0, 0.06f, 0.07f, 3, 5).Rock("#C6B297", -0.085f, high - 0.03f, 0, 0.05f, 0.05f, 5, 4);
        if (level >= 7)
            foreach (float x in (ReadOnlySpan<float>)[-0.075f, 0.075f]) shape.Box(level == 10 ? Gold : wall, x, high, 0, 0.085f, 0.045f, 0.085f, 1, crown);
        if (level >= 8) shape.Box(wall, -0.15f, 0, 0, 0.07f, high + 0.09f, 0.13f, 1, crown);
        if (level >= 9) shape.Rail(Team, 0.025f, high * 0.15f, 0, 0.1f, high * 0.8f, 0.094f);
        return shape;
    }

    /// <summary>A tower for a corner, from level 3 on: 3 and 4 of wood, then of stone; the roof has the colour of the relation.</summary>
    public static Shape Tower(int level)
    {
        bool wood = level < 5;
        float high = 0.20f + 0.022f * level, radius = wood ? 0.065f : 0.075f + 0.003f * level;
        var shape = new Shape().Spot(0, 0, 0.24f, 110).Lathe(wood ? "#B87A48" : Wall(level), 0, 0, 0, 6, (radius * 1.08f, 0), (radius, high));
        if (level >= 7) shape.Lathe(level == 10 ? Gold : "#F0E9DE", 0, high - 0.045f, 0, 6, (radius, 0), (radius * 1.3f, 0.045f));
        if (level == 10) shape.Lathe(GoldLight, 0, high + 0.18f, 0, 4, (0.022f, 0), (0, 0.08f));
        return shape.Lathe(Team, 0, high, 0, 6, (radius * 1.42f, 0), (0, 0.12f + 0.008f * level)).Apart("colour", Surface.Team);
    }

    /// <summary>Round a cell that is being captured: crossed poles with a rope in the colour of the relation.</summary>
    public static Shape Capture()
    {
        var half = new Shape().Box(Team, 0, 0.10f, 0, 0.34f, 0.03f, 0.02f);
        foreach (float x in (ReadOnlySpan<float>)[-0.1f, 0.1f])
            half.Bar(WoodLight, new(x - 0.06f, 0, -0.005f), new(x + 0.05f, 0.17f, -0.005f), 0.026f)
                .Bar(Wood, new(x + 0.06f, 0, 0.005f), new(x - 0.05f, 0.17f, 0.005f), 0.026f);
        return Placed(Both(Strip(), half));
    }

    /// <summary>Poles and planks inside a wall that is being raised.</summary>
    public static Shape Scaffold()
    {
        var half = new Shape().Box(Wood, 0, 0.13f, 0.03f, 0.32f, 0.02f, 0.09f, 1, PaperShade)
            .Bar(WoodShade, new(-0.125f, 0.01f, -0.015f), new(0.125f, 0.25f, -0.015f), 0.02f);
        foreach (float x in (ReadOnlySpan<float>)[-0.125f, 0.125f]) half.Box(WoodLight, x, 0, 0, 0.026f, 0.27f, 0.026f);
        return Placed(new Shape().Add(half, 0.295f, 0, 0.68f).Add(half, -0.295f, 0, 0.68f));
    }
}
