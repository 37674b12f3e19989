using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>Makes meshes of as few corners as it can: a box needs 8 instead of 36, and corners are what drawing them costs.</summary>
public sealed class MeshBuilder
{
    private readonly Triangles[] _triangles = [new(areSoft: false), new(areSoft: false), new(areSoft: true)];

    public bool IsEmpty => Array.TrueForAll(_triangles, static t => t.IsEmpty);

    /// <summary>Adds a triangle, counter-clockwise seen from outside. A tinted one is multiplied with the tint of whatever shows the mesh.</summary>
    public MeshBuilder Add(Surface surface, Vector3 a, Vector3 b, Vector3 c, Color color, bool tinted = false)
    {
        if (surface == Surface.Soft) return AddSoft((a, color), (b, color), (c, color), default, tinted);

        var normal = Vector3.Cross(c - a, b - a);
        if (normal.LengthSquared() < 1e-14f) return this;
        normal = Vector3.Normalize(normal);
        color = color with { A = tinted ? (byte)255 : (byte)0 };
        _triangles[(int)surface].Add(new(a, normal, color), new(b, normal, color), new(c, normal, color));
        return this;
    }

    /// <summary>Adds a soft triangle that fades from corner to corner. Feet: how far each corner is from the foot of what casts the shadow.</summary>
    public MeshBuilder AddSoft(
        (Vector3 Place, Color Color) a, (Vector3 Place, Color Color) b, (Vector3 Place, Color Color) c, (Vector3 A, Vector3 B, Vector3 C) feet, bool tinted = false)
    {
        var tint = tinted ? Vector3.UnitY : Vector3.Zero;
        var flat = new Vector3(1, 0, 1);
        _triangles[(int)Surface.Soft].Add(
            new(a.Place, feet.A * flat + tint, a.Color), new(b.Place, feet.B * flat + tint, b.Color), new(c.Place, feet.C * flat + tint, c.Color));
        return this;
    }

    /// <exception cref="InvalidDataException">The mesh has more corners than can be drawn at once.</exception>
    public Mesh Build()
    {
        var surfaces = new List<MeshSurface>(1);
        for (var i = 0; i < _triangles.Length; i++)
        {
            if (!_triangles[i].IsEmpty) surfaces.Add(_triangles[i].Build((Surface)i));
        }
        return new Mesh([.. surfaces]);
    }

    private sealed class Triangles(bool areSoft)
    {
        // Corners at the same place form a chain: the first one is found by its place, each next one by its predecessor.
        private readonly Dictionary<(Vector3 Position, Vector3 Foot, byte Alpha), int> _first = [];
        private readonly List<(MeshCorner Corner, int Next, bool IsLast)> _corners = [];
        private readonly List<int> _indices = [];

        public bool IsEmpty => _indices.Count == 0;

        public void Add(MeshCorner a, MeshCorner b, MeshCorner c)
        {
            // Whichever corner can carry the triangle's colour without being made anew comes last.
            if (Carrier(c) < 0)
            {
                if (Carrier(a) >= 0) (a, b, c) = (b, c, a);
                else if (Carrier(b) >= 0) (a, b, c) = (c, a, b);
            }
            var last = Carrier(c);
            if (last < 0) last = New(c);
            _corners[last] = (c, _corners[last].Next, true);
            _indices.Add(Any(a));
            _indices.Add(Any(b));
            _indices.Add(last);
        }

        public MeshSurface Build(Surface surface)
        {
            if (_corners.Count > ushort.MaxValue) throw new InvalidDataException($"a part has {_corners.Count} corners, {ushort.MaxValue} at most can be drawn at once");
            return new MeshSurface(surface, [.. _corners.Select(c => c.Corner)], [.. _indices.Select(i => (ushort)i)]);
        }

        /// <summary>A corner at this place that has the same look already, or still none.</summary>
        private int Carrier(in MeshCorner corner)
        {
            var free = -1;
            for (var i = First(corner); i >= 0; i = _corners[i].Next)
            {
                var (there, _, isLast) = _corners[i];
                if (!isLast) free = i;
                else if (there.Color == corner.Color && Vector3.DistanceSquared(there.Normal, corner.Normal) < 1e-5f) return i;
            }
            return free;
        }

        private int Any(in MeshCorner corner)
        {
            var first = First(corner);
            return first >= 0 ? first : New(corner);
        }

        private int New(in MeshCorner corner)
        {
            _corners.Add((corner, First(corner), false));
            return _first[Key(corner)] = _corners.Count - 1;
        }

        private int First(in MeshCorner corner) => _first.TryGetValue(Key(corner), out var first) ? first : -1;

        // Soft triangles fade and lean from corner to corner, so there the alpha and the foot count too.
        private (Vector3, Vector3, byte) Key(in MeshCorner corner) => areSoft ? (corner.Position, corner.Normal, corner.Color.A) : (corner.Position, default, 0);
    }
}
