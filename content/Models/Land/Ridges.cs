using System.Numerics;
using Brindlemor.Content.Models.Shapes;
using Brindlemor.GameCommon.Map;
using static Brindlemor.Content.Models.Shapes.Shape;

namespace Brindlemor.Content.Models.Land;

/// <summary>High rock that nobody can cross. One model covers all cells of a ridge, ground included, from the middle of its pivot cell.</summary>
public static class Ridges
{
    /// <summary>From one cell's middle to the next.</summary>
    private const float Step = 1.7320508f;

    public static Shape Of(int id)
    {
        var shape = new Shape();
        List<Vector3> done = [];
        foreach (int[] way in RidgeShapes.All[id - 1])
        {
            // Sides count clockwise in the game, which is the other way round here.
            var at = way.Aggregate(Vector3.Zero, (from, side) => from + Round(-side / 6f, Step));
            shape.Add(Ground.Of(Lands.Ridge, done.Count % 2), at).Add(Cliff(done.Count, 0.62f, 0.62f, 0.58f), at)
                .Add(Plants.Fir(done.Count), at + Round(0.15f + 0.4f * done.Count, 0.2f, 0.56f), 0, 0.8f)
                .Rock("#BC9A82", at.X + 0.42f, -0.03f, at.Z + 0.5f, 0.11f, 0.13f, done.Count, 5);
            foreach (var other in done)
                if (Vector3.Distance(other, at) < 1.1f * Step)
                    shape.Add(Cliff(done.Count + 5, 0.52f, 0.42f, 0.60f, 6), (at + other) / 2, MathF.Atan2(other.X - at.X, other.Z - at.Z) * 180 / MathF.PI);
            done.Add(at);
        }
        return shape;
    }

    /// <summary>Steep sides, grass on the flat top.</summary>
    public static Shape Cliff(int seed, float height, float wide, float deep, int sides = 8)
    {
        var shape = new Shape().Shadow(0, 0, wide * 1.5f, deep * 1.5f, 0.22f, 80);
        Vector3 At(int i, float share, float y)
        {
            i %= sides;
            var round = Round((i + 0.5f * Noise(seed, i)) / sides, share * (0.82f + 0.36f * Noise(seed, i + 10)));
            return new(round.X * wide, y < 0 ? y : height * y * (0.86f + 0.28f * Noise(seed, i + 20)), round.Z * deep);
        }
        Vector3 top = new(0, height * 1.02f, 0);
        for (int i = 0; i < sides; i++)
        {
            Vector3 a = At(i, 1.08f, -0.05f), b = At(i + 1, 1.08f, -0.05f), c = At(i, 0.86f, 0.5f), d = At(i + 1, 0.86f, 0.5f), e = At(i, 0.74f, 1),
                f = At(i + 1, 0.74f, 1);
            shape.Quad("#A88672", a, b, d, c).Quad("#BC9A82", c, d, f, e).Triangle(i % 3 == 0 ? "#B7CB6A" : "#A9C05F", e, f, top);
        }
        return shape;
    }
}
