/*
 * Packs one surface of a mesh and the places of its instances into a vertex array on the graphics
 * card, so that drawing takes one bind and one instanced call. Load lays out the attribute slots 0
 * to 6, which have to match the inputs of the shader in use, and Draw expects that shader to be
 * enabled already.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Benchmarks.Drawing;

/// <summary>A mesh with all its places, sent to the graphics card once.</summary>
internal readonly unsafe record struct BareBatch(uint Array, int Indices, int Places)
{
    public static BareBatch Load(MeshSurface surface, Matrix4x4[] places)
    {
        var array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        fixed (MeshCorner* corners = surface.Corners) _ = Rlgl.LoadVertexBuffer(corners, surface.Corners.Length * sizeof(MeshCorner), false);
        Attribute(0, 3, Rlgl.FLOAT, sizeof(MeshCorner), 0, 0);
        Attribute(1, 3, Rlgl.FLOAT, sizeof(MeshCorner), 12, 0);
        Attribute(2, 4, Rlgl.UNSIGNED_BYTE, sizeof(MeshCorner), 24, 0);
        fixed (ushort* indices = surface.Indices) _ = Rlgl.LoadVertexBufferElement(indices, surface.Indices.Length * sizeof(ushort), false);
        fixed (Matrix4x4* first = places) _ = Rlgl.LoadVertexBuffer(first, places.Length * sizeof(Matrix4x4), false);
        // An attribute holds at most four floats, so the 64 bytes of a matrix take slots 3 to 6,
        // at offsets 0, 16, 32 and 48. Divisor 1 moves on once an instance instead of once a
        // corner. Attributes read from the buffer bound last, so this has to follow the upload of
        // the places.
        for (uint row = 0; row < 4; row++) Attribute(3 + row, 4, Rlgl.FLOAT, sizeof(Matrix4x4), (int)row * 16, 1);
        Rlgl.DisableVertexArray();
        return new(array, surface.Indices.Length, places.Length);

        static void Attribute(uint index, int count, int type, int stride, int offset, int divisor)
        {
            Rlgl.SetVertexAttribute(index, count, type, type == Rlgl.UNSIGNED_BYTE, stride, offset);
            Rlgl.SetVertexAttributeDivisor(index, divisor);
            Rlgl.EnableVertexAttribute(index);
        }
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(Array);
        Rlgl.DrawVertexArrayElementsInstanced(0, Indices, null, Places);
    }
}
