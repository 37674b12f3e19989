/*
 * Builds the small things that stand on worked land, as shapes put together from coloured faces
 * and ready-made solids. Bed lays a low strip of soil and sets the rows of crops into it, both
 * through Strip. Flock hangs one sheep twice and moves the two along paths from Walk, whose times
 * must fit the turns written beside them. Nothing is kept between calls, and lengths are in units
 * of the cell, whose hexagon has radius 1.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Palette;

namespace Brindlemor.Content.Models.Land;

/// <summary>What farms, sawmills and mines make of the land round them.</summary>
public static class Fields
{
    /// <summary>A row of crops: its sides, its top, its height.</summary>
    public readonly record struct Row(Tone Side, Tone Top, float High);

    public static readonly Row
        Furrow = new("#B98A55", "#D9B27A", 0.03f), YoungCorn = new("#8BBE5C", "#B9DB7E", 0.05f), GreenCorn = new("#7DB554", "#ACD673", 0.06f),
        Corn = new("#E3AA3C", "#FFD873", 0.10f), RipeCorn = new("#EDB844", "#F9CF66", 0.09f),
        YoungVine = new("#7DB554", "#ACD673", 0.05f), Vine = new("#5F9448", "#93C05A", 0.11f), Grapes = new("#6C7F46", "#A775C9", 0.12f),
        Herbs = new("#5F8F58", "#86B46C", 0.06f), CutReeds = new("#8F9A50", "#C2B868", 0.08f), Berries = new("#6E8F52", "#D8604E", 0.09f);

    public static readonly Tone Soil = "#D3AE70", Terrace = "#C9B27A", Peat = "#6F6A4A";

    /// <summary>A bed on one side of the road (1 right, -1 left), following the cell's shape.</summary>
    public static Shape Bed(int side, Tone soil, params ReadOnlySpan<Row> rows)
    {
        // Measured from the middle of the cell towards its edge at z = 0.866.
        const float from = 0.59f, to = 0.78f;
        var shape = new Shape();
        // The soil is a strip like the rows, 0.014 high. Rows start at the ground too, so a row
        // must be higher than that to show.
        Strip(shape, side, new(soil, soil, 0.014f), from, to, 0, 0);
        // Three rows get 0.063 each; the gaps leave 0.043 at the foot and the slopes 0.019 at the
        // top. Four rows just fit, with five the top would turn inside out. Without rows the loop
        // does not run, and bare soil remains.
        float deep = (to - from) / rows.Length;
        for (int i = 0; i < rows.Length; i++) Strip(shape, side, rows[i], from + i * deep + 0.010f, from + (i + 1) * deep - 0.010f, 0.012f, 0.012f);
        return shape;
    }

    private static void Strip(Shape shape, int side, Row row, float near, float far, float inset, float narrow)
    {
        // The inner side keeps 0.15 from the middle line, clear of the road. The outer one follows
        // the line from the middle to the hexagon's corner (0.5 / 0.866 = 0.577), 0.035 inside it:
        // at z = 0.78 that is x = 0.415.
        Vector3 At(float z, bool outer, float y) => new(side * (outer ? z * 0.577f - 0.035f - inset : 0.15f + inset), y, z);
        Vector3[] low = [At(near, false, 0), At(far, false, 0), At(far, true, 0), At(near, true, 0)];
        Vector3[] high = [At(near + narrow, false, row.High), At(far - narrow, false, row.High), At(far - narrow, true, row.High),
            At(near + narrow, true, row.High)];
        // On the left x changes its sign, which turns the corners the other way round. Reversing
        // both lists alike makes the faces look outwards again.
        if (side < 0)
        {
            Array.Reverse(low);
            Array.Reverse(high);
        }
        // Both lists hold the corners in the same order, so side i joins corners i and i + 1, and
        // % 4 closes the ring. The underside gets no face.
        for (int i = 0; i < 4; i++) shape.Quad(row.Side, low[i], low[(i + 1) % 4], high[(i + 1) % 4], high[i]);
        shape.Plate(row.Top, high);
    }

    /// <summary>Felled trees in rows of three.</summary>
    public static Shape Logs(Tone bark, int count)
    {
        var shape = new Shape().Shadow(0, 0, 0.26f, 0.14f, 0.06f, 70);
        for (int i = 0; i < count; i++)
        {
            // Each layer lies 0.07 higher and half a log further on: log 4 (row 1, place 1) comes
            // to 0.5 * 0.086 = 0.043, over the gap between logs 1 and 2.
            int row = i / 3, place = i % 3;
            shape.Roll(bark, PaperLight, 0.03f * (i % 2), 0.045f + row * 0.07f, (place - 1 + row * 0.5f) * 0.086f, 0.046f, 0.28f, 5);
        }
        return shape;
    }

    /// <summary>A rock with bright ore in it.</summary>
    public static Shape Vein(Tone rock, Tone ore, int seed, float size) => new Shape().Spot(0, 0, size * 1.9f, 90)
        .Rock(rock, 0, -0.02f, 0, size, size * 1.25f, seed, 5)
        .Rock(ore, size * 0.55f, 0, size * 0.4f, size * 0.42f, size * 0.62f, seed + 1, 4)
        .Rock(ore, -size * 0.6f, 0, size * 0.35f, size * 0.3f, size * 0.42f, seed + 2, 4);

    /// <summary>A cart full of ore.</summary>
    public static Shape Load(Tone ore) => new Shape().Spot(0, 0, 0.2f, 90)
        .Box(WoodShade, 0, 0.03f, 0, 0.2f, 0.09f, 0.14f, 1.15f, Plum).Lathe(ore, 0, 0.10f, 0, 5, (0.085f, 0), (0.05f, 0.06f), (0, 0.08f));

    /// <summary>Two sheep that graze. Now and then one goes a few steps and turns to other grass.</summary>
    public static Shape Flock()
    {
        // One object for both: GlbMeshes tells shapes apart by reference, so two calls of Sheep
        // would not share a mesh.
        var sheep = Sheep();
        // Each sheep ends its turn at the very time its walk begins: the first at 0.12 and 0.55,
        // the second at 0.3 and 0.7. A change to one list needs the same in the other, or the
        // sheep walks while still turning. GlbWriter throws when a clip names a part that does not
        // exist.
        return new Shape().Hang("sheep_1", sheep, 0.26f, 0, 0.62f, 100).Hang("sheep_2", sheep, 0.38f, 0, 0.74f, 200).Move(new Clip("idle", 24)
            .Shift("sheep_1", Walk(0.12f, new(-0.07f, 0, 0.1f), 0.55f))
            .Turn("sheep_1", (0, Vector3.Zero), (0.08f, Vector3.Zero), (0.12f, new(0, -135, 0)), (0.49f, new(0, -135, 0)), (0.55f, new(0, 45, 0)),
                (0.82f, new(0, 45, 0)), (0.88f, Vector3.Zero), (1, Vector3.Zero))
            .Shift("sheep_2", Walk(0.3f, new(0.05f, 0, -0.1f), 0.7f))
            .Turn("sheep_2", (0, Vector3.Zero), (0.24f, Vector3.Zero), (0.3f, new(0, -45, 0)), (0.64f, new(0, -45, 0)), (0.7f, new(0, 135, 0)),
                (0.92f, new(0, 135, 0)), (1, Vector3.Zero)));
    }

    /// <summary>There in five hops, and back again.</summary>
    private static Key<Vector3>[] Walk(float start, Vector3 way, float back)
    {
        // One way takes 5 * 0.018 = 0.09 of the clip, so back must come at least that long after
        // start, and end before 1.
        const int hops = 5;
        const float hop = 0.018f;
        List<Key<Vector3>> keys = [(0, Vector3.Zero)];
        foreach (var (begin, from, to) in new[] { (start, Vector3.Zero, way), (back, way, Vector3.Zero) })
        {
            // Repeats the last place, so that the sheep stands still until it sets off.
            keys.Add((begin, from));
            for (int i = 0; i < hops; i++)
            {
                // The top of a hop, then its landing: the first is 0.014 high at a tenth of the
                // way, and down again at a fifth.
                keys.Add((begin + (i + 0.5f) * hop, Vector3.Lerp(from, to, (i + 0.5f) / hops) + new Vector3(0, 0.014f, 0)));
                keys.Add((begin + (i + 1) * hop, Vector3.Lerp(from, to, (i + 1f) / hops)));
            }
        }
        return [.. keys, (1, Vector3.Zero)];
    }

    /// <summary>
    /// The head is a shape of its own, so that the looseness of 0.35 stays off the body. GlbMeshes
    /// stores it as alpha 165.
    /// </summary>
    private static Shape Sheep() => new Shape().Spot(0, 0, 0.07f, 90)
        .Box("#F6EBD8", 0, 0.022f, 0, 0.062f, 0.055f, 0.095f, 0.75f, "#FFF8EA")
        .Add(new Shape().Box("#5B4340", 0, 0.045f, 0.055f, 0.03f, 0.034f, 0.035f).Loosen(static corner => 0.35f));
}
