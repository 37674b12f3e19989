/*
 * Builds stones, hills, peaks, dunes, pools and skerries from flat faces. A seed and a number go
 * into Noise wherever a form should vary, so a seed must give the same values each time, or
 * neighbouring faces would not meet. Hill, Peak and Skerry share a pattern: a local At gives
 * corner i of a ring, and a loop joins corners i and i + 1, with the corner after the last falling
 * on the first. WithinBorders is the exception: it bends hills that already stand in their cell.
 */
using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Land;

/// <summary>What gives the land its height.</summary>
public static class Rocks
{
    /// <summary>
    /// Both stones start 0.02 below the ground, so that no gap shows under them. The small one
    /// takes seed + 3 to get another form than the large one.
    /// </summary>
    public static Shape Stones(int seed) => new Shape().Spot(0.03f, 0.02f, 0.18f, 90)
        .Rock("#BDB2A8", 0, -0.02f, 0, 0.10f, 0.12f + 0.05f * Noise(seed, 1), seed, 5)
        .Rock("#C6BCB1", 0.12f, -0.02f, 0.05f, 0.055f, 0.07f, seed + 3, 4);

    /// <summary>A rolling hill. Its foot has the ground's tone, so that it grows out of it.</summary>
    public static Shape Hill(int seed, float radius, float height)
    {
        const int sides = 7;
        Vector3 lean = new(0.25f * radius * (Noise(seed, 50) - 0.5f), 0, 0.25f * radius * (Noise(seed, 51) - 0.5f)), top = lean + new Vector3(0, height, 0);
        // At noise 0.5 the factor is 1 and the corner lies at radius * share. The salt picks other
        // noise for each ring and also turns it: 10 * 0.05 is half a step, so the upper corners
        // stand between those of the foot. The foot has share 1 and does not lean; at 0.55 the
        // ring takes 0.45 of the lean, and the top all of it.
        Vector3 At(int i, float share, float y, int salt) =>
            Round((i + salt * 0.05f) / sides, radius * share * (0.82f + 0.36f * Noise(seed, i % sides + salt)), height * y) + lean * (1 - share);
        var shape = new Shape();
        for (int i = 0; i < sides; i++)
        {
            Vector3 a = At(i, 1, -0.08f, 0), b = At(i + 1, 1, -0.08f, 0), c = At(i, 0.55f, 0.72f, 10), d = At(i + 1, 0.55f, 0.72f, 10);
            shape.Triangle("#BAC86D", a, b, c).Triangle("#BECB71", b, d, c).Triangle("#C5D079", c, d, top);
        }
        return shape;
    }

    /// <summary>Lets hills end before the edges of their cell: borders, walls and the ring of a selected cell run there.</summary>
    public static Shape WithinBorders(this Shape hills) => hills.Bend(static corner =>
    {
        var inside = Ground.MoveInside(corner, 0.765f);
        // A corner that did not have to move keeps its height. One that was pulled in goes down to
        // -0.01 or stays lower, so that the hill ends under the ground and not in a wall: 0.1
        // becomes -0.01, but -0.017 stays.
        return inside == corner ? corner : inside with { Y = MathF.Min(corner.Y, -0.01f) };
    });

    /// <summary>A mountain: a broad foot, steep flanks and, on high ones, a cap of snow.</summary>
    public static Shape Peak(int seed, float radius, float height)
    {
        const int sides = 6;
        Vector3 Lean(float share) => new(0.12f * radius * share * (Noise(seed, 60) - 0.5f), 0, 0.2f * radius * share * (Noise(seed, 61) - 0.5f));
        Vector3 At(int i, float share, float y, int salt)
        {
            // Wraps i before the angle is taken, because the angle has noise of its own; corner 6
            // must be corner 0 exactly, or the last flank would leave a gap.
            i %= sides;
            return Round((i + 0.35f * Noise(seed, i)) / sides, radius * share * (0.78f + 0.44f * Noise(seed, i + salt)),
                y * (0.85f + 0.3f * Noise(seed, i + salt + 7))) + Lean(1 - share);
        }
        var shape = new Shape().Spot(0, 0, radius * 1.5f, 90);
        var top = new Vector3(0, height, 0) + Lean(1);
        for (int i = 0; i < sides; i++)
        {
            // The salts 0, 20 and 40 keep the rings' noise apart, with room for the heights, which
            // read 7 further on.
            Vector3 a = At(i, 1, -0.02f, 0), b = At(i + 1, 1, -0.02f, 0), c = At(i, 0.62f, height * 0.42f, 20), d = At(i + 1, 0.62f, height * 0.42f, 20);
            Vector3 e = At(i, 0.27f, height * 0.74f, 40), f = At(i + 1, 0.27f, height * 0.74f, 40);
            // The top faces are snow only above 0.7: a peak of 0.96 has it, one of 0.60 stays
            // bare.
            shape.Quad("#A99C93", a, b, d, c).Quad("#B7ABA1", c, d, f, e).Triangle(height > 0.7f ? "#FBF6EC" : "#C3B8AD", e, f, top);
        }
        return shape;
    }

    /// <summary>A dune: a long back, steep on one side.</summary>
    public static Shape Dune(int seed)
    {
        const float foot = -0.005f;
        float wide = 0.42f + 0.12f * Noise(seed, 1), high = 0.07f + 0.04f * Noise(seed, 2);
        // The ridge lies behind the middle, so the front runs out over about 0.25 and the back
        // over only 0.11, which makes the back steep.
        Vector3 left = new(-wide, foot, 0.05f), right = new(wide, foot, 0), top1 = new(-wide * 0.3f, high, -0.03f),
            top2 = new(wide * 0.35f, high * 0.8f, -0.05f);
        Vector3 front1 = new(-wide * 0.35f, foot, 0.22f), front2 = new(wide * 0.3f, foot, 0.2f), back1 = new(-wide * 0.3f, foot, -0.14f),
            back2 = new(wide * 0.4f, foot, -0.15f);
        Tone tone = "#F0D296", shade = "#E9C783";
        // Goes once round the foot: three faces in the light tone in front, three in the shade
        // behind.
        return new Shape().Triangle(tone, left, front1, top1).Quad(tone, front1, front2, top2, top1).Triangle(tone, front2, right, top2)
            .Triangle(shade, right, back2, top2).Quad(shade, back2, back1, top1, top2).Triangle(shade, back1, left, top1);
    }

    /// <summary>A still pool in the swamp, with lilies.</summary>
    public static Shape Pool(int seed)
    {
        var shape = new Shape();
        float size = 0.7f + 0.5f * Noise(seed, 60);
        void Disc(Tone tone, float x, float y, float z, float radius, int sides, int salt)
        {
            var ring = new Vector3[sides];
            for (int i = 0; i < sides; i++)
                ring[i] = new Vector3(x, y, z) + Round((float)i / sides, radius * (0.8f + 0.4f * Noise(seed, salt + i))) * new Vector3(1.25f, 1, 1);
            shape.Plate(tone, ring);
        }
        // Each layer lies a little higher than the one before, or they would shine through each
        // other in stripes. Mud and water share salt 0 and eight sides, so the rim of mud follows
        // the water's outline.
        Disc("#7F8558", 0, 0.005f, 0, 0.27f * size, 8, 0);
        Disc("#5E8F80", 0, 0.007f, 0, 0.22f * size, 8, 0);
        Disc("#7BAA8E", -0.05f, 0.009f, -0.03f, 0.10f * size, 5, 20);
        Disc("#A3C765", 0.11f * size, 0.012f, 0.05f, 0.045f, 5, 30);
        Disc("#94BB5C", 0.04f * size, 0.012f, 0.10f * size, 0.03f, 5, 40);
        return shape;
    }

    /// <summary>Rocks in the shallow water, with a ring of foam above that of every coast.</summary>
    public static Shape Skerry(int seed)
    {
        const int sides = 8;
        // The outer band lies 0.001 lower than the white foam, which still leaves it 0.002 above
        // that of the coast.
        const float foam = Coast.Foam + 0.003f;
        var water = new Shape();
        Vector3 At(int i, float radius, float y) =>
            new Vector3(0.07f, y, 0.02f) + Round((float)i / sides, radius * (0.9f + 0.2f * Noise(seed, i % sides))) * new Vector3(1.35f, 1, 1);
        for (int i = 0; i < sides; i++)
            water.Triangle("#E9F5E3", new(0.07f, foam, 0.02f), At(i, 0.17f, foam), At(i + 1, 0.17f, foam))
                .Quad("#9AD6CB", At(i, 0.17f, foam - 0.001f), At(i, 0.25f, foam - 0.001f), At(i + 1, 0.25f, foam - 0.001f), At(i + 1, 0.17f, foam - 0.001f));
        // Only the water goes through Float; the rocks are added directly and start at -0.16, well
        // below the surface.
        return new Shape().Rock("#B7ABA1", 0, -0.16f, 0, 0.13f, 0.24f, seed, 6).Rock("#A99C93", 0.17f, -0.16f, 0.05f, 0.08f, 0.17f, seed + 2, 5).Float(water);
    }
}
