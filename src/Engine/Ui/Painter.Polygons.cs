/*
 * Turns polygons into quads for the painter's batches, cut to the clip rectangle. The public
 * method moves the corners to the screen and builds two rings, an inner one in full colour and an
 * outer one without alpha. It sends the inner polygon, then a strip for each side, to the private
 * overload, which also serves turned quads. That one passes the corners through Cut four times and
 * writes what is left into vertices reserved by Take.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Engine.Ui;

public sealed partial class Painter
{
    /// <summary>A polygon without inward corners, in a colour, with smooth edges.</summary>
    /// <param name="corners">In canvas units from the lower left corner of the rectangle, in turn.</param>
    /// <param name="sprite">Covers the whole rectangle, and shows inside the polygon.</param>
    public void Polygon(in PaintState state, ReadOnlySpan<Vector2> corners, Color color, Sprite? sprite = null, bool isGrey = false)
    {
        color = Mix(state, color);
        if (color.A == 0 || corners.Length < 3) return;
        PictureFile? file = null;
        // Measures what the clip leaves of the rectangle, not of the polygon. Without a sprite,
        // 200 by 100 pixels become Plain; 100 by 100 are just 10,000 and stay Picture.
        var covered = Bounds.Around(state.Size, state.ToScreen).Within(state.Clip).Size;
        var kind = sprite == null && covered.X * covered.Y > PlainArea ? PaintKind.Plain : PaintKind.Picture;
        var texels = new Bounds(White, White);
        byte level = 0;
        if (sprite != null)
        {
            (file, texels) = Locate(sprite);
            // 400 texels over 100 pixels are 4 for each, which gives level 2.
            level = LevelFor(texels.Size.X / (state.Size.X * new Vector2(state.ToScreen.M11, state.ToScreen.M12).Length()));
        }

        Span<PaintVertex> inner = stackalloc PaintVertex[corners.Length], outer = stackalloc PaintVertex[corners.Length], side = stackalloc PaintVertex[4];
        // Outward points to the right of a side, which is outside only for anticlockwise corners.
        var turns = IsAntiClockwise(corners, state.ToScreen) ? 1 : -1;
        for (var i = 0; i < corners.Length; i++)
        {
            Vector2 before = At(i + corners.Length - 1, corners, state), here = At(i, corners, state), after = At(i + 1, corners, state);
            // At a right angle the dot product is 0 and reach is half the sum of both; the floor
            // of -0.5 keeps it within one pixel at sharp corners. A repeated corner gives a zero
            // normal, so only the other side counts.
            Vector2 one = Outward(before, here) * turns, other = Outward(here, after) * turns;
            // Half a pixel from both sides that meet here.
            var reach = (one + other) / (1 + MathF.Max(Vector2.Dot(one, other), -0.5f)) / 2;
            var across = corners[i] / state.Size;
            var vertex = new PaintVertex
            {
                Position = here - reach,
                Texel = new Vector2(float.Lerp(texels.Min.X, texels.Max.X, across.X), float.Lerp(texels.Max.Y, texels.Min.Y, across.Y)),
                Color = color,
                Level = level,
                IsGrey = isGrey ? (byte)1 : (byte)0,
            };
            inner[i] = vertex;
            vertex.Position = here + reach;
            vertex.Color = color with { A = 0 };
            outer[i] = vertex;
        }

        Polygon(inner, kind, file, state.Clip);
        for (var i = 0; i < corners.Length; i++)
        {
            var next = (i + 1) % corners.Length;
            (side[0], side[1], side[2], side[3]) = (inner[i], outer[i], outer[next], inner[next]);
            Polygon(side, kind, file, state.Clip);
        }

        static Vector2 At(int index, ReadOnlySpan<Vector2> corners, in PaintState state) => Vector2.Transform(corners[index % corners.Length], state.ToScreen);

        static Vector2 Outward(Vector2 from, Vector2 to)
        {
            var along = to - from;
            return along == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(along.Y, -along.X));
        }
    }

    private static bool IsAntiClockwise(ReadOnlySpan<Vector2> corners, in Matrix3x2 place)
    {
        var area = 0f;
        for (var i = 0; i < corners.Length; i++)
        {
            Vector2 a = corners[i], b = corners[(i + 1) % corners.Length];
            area += a.X * b.Y - b.X * a.Y;
        }
        // The sum is positive for anticlockwise corners; a mirroring matrix has a negative
        // determinant and swaps the answer.
        return area * place.GetDeterminant() > 0;
    }

    /// <summary>Cuts off what lies outside, and splits the rest into quads.</summary>
    private void Polygon(ReadOnlySpan<PaintVertex> corners, PaintKind kind, PictureFile? file, in Bounds clip)
    {
        // Each of the four cuts adds one corner at most.
        Span<PaintVertex> one = stackalloc PaintVertex[corners.Length + 4], other = stackalloc PaintVertex[corners.Length + 4];
        corners.CopyTo(one);
        // Keeps points where x - Min.X is at least 0. Each cut reads one buffer and writes the
        // other, so after four the result is back in the first.
        var count = Cut(one[..corners.Length], other, new Vector3(1, 0, -clip.Min.X));
        count = Cut(other[..count], one, new Vector3(-1, 0, clip.Max.X));
        count = Cut(one[..count], other, new Vector3(0, 1, -clip.Min.Y));
        count = Cut(other[..count], one, new Vector3(0, -1, clip.Max.Y));
        if (count < 3) return;

        // A fan from corner 0, two triangles to a quad: 5 corners take 2 quads, 0 1 2 3 and 0 3 4
        // 4.
        var quads = Take(kind, file, (count - 1) / 2);
        for (var i = 0; i < quads.Length; i += 4)
        {
            var first = i / 2 + 1;
            (quads[i], quads[i + 1], quads[i + 2], quads[i + 3]) = (one[0], one[first], one[first + 1], one[Math.Min(first + 2, count - 1)]);
        }
    }

    /// <summary>Keeps the part of the polygon on the one side of a line; returns the number of its corners.</summary>
    private static int Cut(ReadOnlySpan<PaintVertex> corners, Span<PaintVertex> kept, Vector3 line)
    {
        var count = 0;
        for (var i = 0; i < corners.Length; i++)
        {
            ref readonly var here = ref corners[i];
            ref readonly var next = ref corners[(i + 1) % corners.Length];
            float inside = Side(here, line), nextInside = Side(next, line);
            if (inside >= 0) kept[count++] = here;
            if (inside >= 0 == nextInside >= 0) continue;
            // The signs differ here, so the divisor isn't 0: from 3 to -1 the cut lies at 3/4 of
            // the way.
            var part = inside / (inside - nextInside);
            // Level, IsGrey and the colour come with the copy; of these only alpha differs between
            // the rings, so only alpha is blended.
            kept[count] = here;
            kept[count].Position = Vector2.Lerp(here.Position, next.Position, part);
            kept[count].Texel = Vector2.Lerp(here.Texel, next.Texel, part);
            kept[count].Color = here.Color with { A = (byte)float.Lerp(here.Color.A, next.Color.A, part) };
            count++;
        }
        return count;

        static float Side(in PaintVertex corner, Vector3 line) => corner.Position.X * line.X + corner.Position.Y * line.Y + line.Z;
    }
}
