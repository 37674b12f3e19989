/*
 * Appends roofs to a shape through Triangle and Quad, which need corners counter-clockwise seen
 * from outside. Both roofs are centred on x and z and rise from y; neither has an underside.
 */
using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

public sealed partial class Shape
{
    /// <summary>
    /// A gable roof with its ridge along x: steep above, flatter at the eaves, with boards along its edges;
    /// the gables are filled with the wall's colour.
    /// </summary>
    public Shape Gable(Tone roof, Tone edge, Tone wall, float x, float y, float z, float width, float height, float depth, float over = 0.06f,
        float thick = 0.035f)
    {
        // The roof reaches over / 2 past each gable but the full over past the eaves. With the
        // default 0.06 the gable lies 0.03 outside the wall, which is why House sets its gable
        // windows 0.04 out.
        float w = width / 2 + over / 2, middle = depth * 0.27f, foot = depth / 2 + over;
        float bend = y + height * 0.36f, eave = y - over * 0.35f;
        var lift = new Vector3(0, thick, 0);
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            // Side -1 flips x and z together, a half turn and not a mirror image, so the corners
            // keep their order and the faces still look outwards.
            Vector3 At(float px, float py, float pz) => new(x + px * side, py, z + pz * side);
            (Vector3 Left, Vector3 Right) low = (At(-w, eave, foot), At(w, eave, foot)), mid = (At(-w, bend, middle), At(w, bend, middle)),
                ridge = (At(-w, y + height, 0), At(w, y + height, 0));
            Quad(edge, low.Left, low.Right, low.Right + lift, low.Left + lift);
            foreach (var (from, to) in (ReadOnlySpan<((Vector3 Left, Vector3 Right), (Vector3 Left, Vector3 Right))>)[(low, mid), (mid, ridge)])
                Quad(roof, from.Left + lift, from.Right + lift, to.Right + lift, to.Left + lift)
                    .Quad(edge, from.Right, to.Right, to.Right + lift, from.Right + lift)
                    .Quad(edge, to.Left, from.Left, from.Left + lift, to.Left + lift);
            // Each pass fills only the gable at its own +w; the half turn makes the second pass
            // fill the other.
            Quad(wall, At(w, eave, foot), At(w, eave, -foot), At(w, bend, -middle), At(w, bend, middle));
            Triangle(wall, At(w, bend, middle), At(w, bend, -middle), At(w, y + height, 0));
        }
        return this;
    }

    /// <summary>A roof with four slopes; ridge is its length along x (0 makes a pyramid).</summary>
    public Shape Hip(Tone roof, float x, float y, float z, float width, float height, float depth, float ridge = 0)
    {
        float w = width / 2, d = depth / 2;
        Vector3 a = new(x - w, y, z + d), b = new(x + w, y, z + d), c = new(x + w, y, z - d), e = new(x - w, y, z - d);
        Vector3 left = new(x - ridge / 2, y + height, z), right = new(x + ridge / 2, y + height, z);
        Triangle(roof, b, c, right).Triangle(roof, e, a, left);
        // Without a ridge, left and right coincide and a Quad would add a triangle of no area, so
        // each slope is a single Triangle.
        return ridge == 0 ? Triangle(roof, a, b, left).Triangle(roof, c, e, left) : Quad(roof, a, b, right, left).Quad(roof, c, e, left, right);
    }
}
