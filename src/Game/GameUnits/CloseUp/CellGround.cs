using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Models;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <summary>
/// Where people can stand and walk on one cell, and how high its ground is there: a grid over everything solid that reaches as high as
/// they do. Whoever would walk through a house or a tree goes round it.
/// </summary>
internal sealed class CellGround
{
    private const int Width = 48;
    private const float Step = 0.04f, Edge = Width / 2 * Step;

    /// <summary>What is lower is ground, what begins above the heads is in nobody's way.</summary>
    private const float Knee = 0.04f, Head = 0.14f;

    /// <summary>People stay this far inside the edges of the cell.</summary>
    private const float EdgeRoom = 0.04f;

    private readonly bool[] _isBlocked = new bool[Width * Width];
    private readonly float[] _height = new float[Width * Width];

    // For one search at a time.
    private readonly int[] _from = new int[Width * Width];
    private readonly float[] _way = new float[Width * Width];
    private readonly PriorityQueue<int, float> _next = new();

    /// <param name="basement">In its space the ground is described.</param>
    /// <param name="scenery">All that may stand there.</param>
    public CellGround(SceneObject basement, IEnumerable<Painted> scenery)
    {
        Matrix4x4.Invert(basement.World, out var toGround);
        var solid = new bool[Width * Width];
        foreach (var thing in scenery)
        {
            if (thing is Puppet || Vector3.Distance(Nearest(thing.WorldBounds, basement.WorldPosition), basement.WorldPosition) > 1) continue;
            // Dust is no wall, nor is what sinks into the ground.
            if (thing.Host.GetInParents<GameEffectBehaviour>() != null || thing.Host.GetInParents<Sinking>() is { IsEnabled: true }) continue;
            foreach (var (mesh, world) in thing.Pieces) Mark(mesh, world * toGround, solid);
        }
        for (var i = 0; i < solid.Length; i++) _isBlocked[i] = IsNear(solid, i) || !IsInside(PlaceOf(i));
        CloseHouses();
    }

    public float HeightAt(Vector3 point) => IndexOf(point) is var index and >= 0 ? _height[index] : 0;

    /// <param name="room">How much is needed on all sides.</param>
    public bool IsFree(Vector3 point, float room = 0)
    {
        if (room == 0) return IndexOf(point) is var index and >= 0 && !_isBlocked[index];
        for (var x = -room; x <= room; x += Step)
        {
            for (var z = -room; z <= room; z += Step)
            {
                if (x * x + z * z <= room * room && !IsFree(point + new Vector3(x, 0, z))) return false;
            }
        }
        return true;
    }

    /// <summary>Something round stands here now.</summary>
    public void Block(Vector3 middle, float radius)
    {
        for (var i = 0; i < _isBlocked.Length; i++) _isBlocked[i] |= Vector3.Distance(PlaceOf(i), middle with { Y = 0 }) < radius;
    }

    /// <summary>The free place nearest to this one; the place itself when there is none.</summary>
    public Vector3 FindFree(Vector3 wanted, Predicate<Vector3>? isAllowed = null)
    {
        if (IsFree(wanted) && isAllowed?.Invoke(wanted) != false) return wanted;
        var (nearest, least) = (wanted, float.MaxValue);
        for (var i = 0; i < _isBlocked.Length; i++)
        {
            if (_isBlocked[i]) continue;
            var place = PlaceOf(i);
            var distance = Vector3.DistanceSquared(place, wanted);
            if (distance < least && isAllowed?.Invoke(place) != false) (nearest, least) = (place, distance);
        }
        return nearest;
    }

    /// <summary>The same way, but round everything that stands in it. It ends where one can stand.</summary>
    public Vector3[] GoRound(Vector3[] way)
    {
        if (way.Length == 0) return way;
        List<Vector3> round = [way[0]];
        for (var i = 1; i < way.Length; i++)
        {
            var isLast = i == way.Length - 1;
            if (!isLast && !IsFree(way[i])) continue;
            var to = isLast ? FindFree(way[i]) : way[i];
            if (IsClear(round[^1], to)) round.Add(to);
            else Search(round, to);
        }
        return [.. round];
    }

    private static Vector3 PlaceOf(int index) => new((index % Width + 0.5f - Width / 2) * Step, 0, (index / Width + 0.5f - Width / 2) * Step);

    private static int IndexOf(Vector3 point)
    {
        int x = (int)MathF.Floor(point.X / Step) + Width / 2, z = (int)MathF.Floor(point.Z / Step) + Width / 2;
        return (uint)x < Width && (uint)z < Width ? z * Width + x : -1;
    }

    private static bool IsInside(Vector3 point)
    {
        // Models have an edge of the cell at +z.
        for (var side = 0; side < TileInfo.SidesCount; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / TileInfo.SidesCount);
            if (point.X * sin + point.Z * cos > TileInfo.InnerRadius - EdgeRoom) return false;
        }
        return true;
    }

    private static Vector3 Nearest(Box box, Vector3 point) => Vector3.Clamp(point, box.Min, box.Max);

    private static bool IsNear(bool[] solid, int index)
    {
        int x = index % Width, z = index / Width;
        for (var i = Math.Max(z - 1, 0); i <= Math.Min(z + 1, Width - 1); i++)
        {
            for (var j = Math.Max(x - 1, 0); j <= Math.Min(x + 1, Width - 1); j++)
            {
                if (solid[i * Width + j]) return true;
            }
        }
        return false;
    }

    /// <summary>A house is hollow: nobody can stand where there is no way from the edge of the cell.</summary>
    private void CloseHouses()
    {
        var isOpen = new bool[_isBlocked.Length];
        Stack<int> next = [];
        for (var i = 0; i < isOpen.Length; i++)
        {
            // One step further out the cell ends.
            if (!_isBlocked[i] && !IsInside(PlaceOf(i) * (1 + 1.5f * Step))) next.Push(i);
        }
        while (next.TryPop(out var index))
        {
            if (isOpen[index] || _isBlocked[index]) continue;
            isOpen[index] = true;
            // Those at the rim of the grid lie outside the cell, so there always is a neighbor.
            next.Push(index - 1);
            next.Push(index + 1);
            next.Push(index - Width);
            next.Push(index + Width);
        }
        for (var i = 0; i < isOpen.Length; i++) _isBlocked[i] = !isOpen[i];
    }

    private void Mark(Mesh mesh, in Matrix4x4 toGround, bool[] solid)
    {
        foreach (var surface in mesh.Surfaces)
        {
            if (surface.Surface != Surface.Solid) continue;
            var corners = surface.Corners;
            var indices = surface.Indices;
            for (var i = 0; i < indices.Length; i += 3)
            {
                Vector3 a = Vector3.Transform(corners[indices[i]].Position, toGround), b = Vector3.Transform(corners[indices[i + 1]].Position, toGround),
                    c = Vector3.Transform(corners[indices[i + 2]].Position, toGround);
                var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
                // Most of what stands next door reaches over the edge with a few faces only.
                if (min.Y < Head && min.X < Edge && min.Z < Edge && max.X > -Edge && max.Z > -Edge) Mark(a, b, c, solid);
            }
        }
    }

    /// <summary>Looks at points of the triangle that are closer together than those of the grid; so upright ones count as well.</summary>
    private void Mark(Vector3 a, Vector3 b, Vector3 c, bool[] solid)
    {
        var longest = MathF.Sqrt(MathF.Max(Vector3.DistanceSquared(a, b), MathF.Max(Vector3.DistanceSquared(b, c), Vector3.DistanceSquared(c, a))));
        var pieces = (int)(longest / (0.8f * Step)) + 1;
        Vector3 alongB = (b - a) / pieces, alongC = (c - a) / pieces;
        for (var i = 0; i <= pieces; i++)
        {
            for (var j = 0; j <= pieces - i; j++)
            {
                var point = a + i * alongB + j * alongC;
                if (point.Y >= Head || IndexOf(point) is not (var index and >= 0)) continue;
                if (point.Y > Knee) solid[index] = true;
                else _height[index] = MathF.Max(_height[index], point.Y);
            }
        }
    }

    private bool IsClear(Vector3 from, Vector3 to)
    {
        var pieces = (int)(Vector3.Distance(from, to) / (0.5f * Step)) + 1;
        // Who stands in something may leave it.
        for (var i = 1; i <= pieces; i++)
        {
            if (!IsFree(Vector3.Lerp(from, to, (float)i / pieces))) return false;
        }
        return true;
    }

    /// <summary>Adds the shortest way to a place. Where there is none, the way ends.</summary>
    private void Search(List<Vector3> way, Vector3 to)
    {
        int start = IndexOf(FindFree(way[^1])), end = IndexOf(to);
        if (start < 0 || end < 0) return;
        Array.Fill(_way, float.MaxValue);
        _next.Clear();
        _next.Enqueue(start, 0);
        (_way[start], _from[start]) = (0, -1);
        while (_next.TryDequeue(out var index, out _) && index != end) Spread(index, to);
        if (_way[end] == float.MaxValue) return;

        List<Vector3> found = [to];
        for (var index = _from[end]; index >= 0; index = _from[index]) found.Add(PlaceOf(index));
        // Only the corners are left of it.
        for (var i = found.Count - 1; i >= 0;)
        {
            var next = 0;
            while (next < i && !IsClear(way[^1], found[next])) next++;
            way.Add(found[next]);
            i = next - 1;
        }
    }

    private void Spread(int index, Vector3 to)
    {
        int x = index % Width, z = index / Width;
        for (var i = -1; i <= 1; i++)
        {
            for (var j = -1; j <= 1; j++)
            {
                if ((uint)(x + j) >= Width || (uint)(z + i) >= Width) continue;
                var next = index + i * Width + j;
                var length = _way[index] + (i != 0 && j != 0 ? 1.414f : 1) * Step;
                if (_isBlocked[next] || length >= _way[next]) continue;
                (_way[next], _from[next]) = (length, index);
                _next.Enqueue(next, length + Vector3.Distance(PlaceOf(next), to));
            }
        }
    }
}
