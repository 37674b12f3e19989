/*
 * Keeps one mesh surface on the graphics card and draws it many times with a single call, each
 * time with another matrix. The constructor uploads corners and indices, which stay as they are;
 * Draw enlarges the buffer of placements when the batch has outgrown it, and uploads what has
 * changed. It chooses no shader or texture, so these must be set before.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Raylib_cs;

namespace Brindlemor.Engine.Platform;

/// <summary>A batch in the memory of the graphics card: its mesh, and the placements of all instances.</summary>
internal sealed unsafe class BatchOnCard : IDisposable
{
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly uint _corners;
    private readonly uint _indices;
    private readonly int _indexCount;
    private uint _places;
    private int _capacity;

    public BatchOnCard(MeshSurface surface)
    {
        _indexCount = surface.Indices.Length;
        Rlgl.EnableVertexArray(_array);
        fixed (MeshCorner* corners = surface.Corners) _corners = Rlgl.LoadVertexBuffer(corners, surface.Corners.Length * sizeof(MeshCorner), false);
        // Position and normal-sized second attribute take three floats each, hence the offsets 12
        // and 24; the last four bytes reach the shader as 0 to 1. The offsets must match
        // MeshCorner.
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(MeshCorner), 0);
        Rlgl.SetVertexAttribute(1, 3, Rlgl.FLOAT, false, sizeof(MeshCorner), 12);
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(MeshCorner), 24);
        for (uint i = 0; i < 3; i++) Rlgl.EnableVertexAttribute(i);
        fixed (ushort* indices = surface.Indices) _indices = Rlgl.LoadVertexBufferElement(indices, surface.Indices.Length * sizeof(ushort), false);
    }

    public void Draw(Batch batch)
    {
        Rlgl.EnableVertexArray(_array);
        // The vertex array must be enabled by now, as MakeRoom records the new buffer in it.
        if (_capacity < batch.Capacity) MakeRoom(batch.Capacity);
        var changes = batch.TakeChanges(out var first);
        if (changes.Length > 0)
        {
            // Only the changed stretch is sent: a matrix has 64 bytes, so a first of 10 starts at
            // byte 640.
            fixed (Matrix4x4* places = changes) Rlgl.UpdateVertexBuffer(_places, places, changes.Length * sizeof(Matrix4x4), first * sizeof(Matrix4x4));
        }
        Rlgl.DrawVertexArrayElementsInstanced(0, _indexCount, null, batch.Count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_corners);
        Rlgl.UnloadVertexBuffer(_indices);
        // Still 0 if nothing was ever drawn, and OpenGL ignores the deletion of buffer 0.
        Rlgl.UnloadVertexBuffer(_places);
    }

    private void MakeRoom(int capacity)
    {
        if (_capacity > 0) Rlgl.UnloadVertexBuffer(_places);
        _capacity = capacity;
        _places = Rlgl.LoadVertexBuffer(null, capacity * sizeof(Matrix4x4), true);
        for (uint i = 0; i < 4; i++)
        {
            // A matrix is too wide for one attribute, so its rows take attributes 3 to 6, 16 bytes
            // apart. The divisor of 1 moves them on once for each instance instead of each corner.
            Rlgl.SetVertexAttribute(3 + i, 4, Rlgl.FLOAT, false, sizeof(Matrix4x4), (int)i * sizeof(Vector4));
            Rlgl.SetVertexAttributeDivisor(3 + i, 1);
            Rlgl.EnableVertexAttribute(3 + i);
        }
    }
}
