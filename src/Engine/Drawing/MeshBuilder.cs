using System.Numerics;
using System.Runtime.InteropServices;

namespace Brindlemor.Engine.Drawing;

/// <summary>Makes meshes of as few corners as it can: a box needs 8 instead of 36, and corners are what drawing them costs.</summary>
public sealed class MeshBuilder
{
    private readonly Triangles[] _triangles = [new(areSoft: false), new(areSoft: false), new(areSoft: true)];

    /// <summary>Adds a triangle, counter-clockwise seen from outside. A tinted one is multiplied with the tint of whatever shows the mesh.</summary>
    /// <param name="loose">How much the wind moves each corner of something solid, from 0 to 1.</param>
    public MeshBuilder Add(Surface surface, Vector3 a, Vector3 b, Vector3 c, Color color, bool tinted = false, Vector3 loose = default)
    {
        if (surface == Surface.Soft) return AddSoft((a, color), (b, color), (c, color), default, tinted);

        var normal = Vector3.Cross(c - a, b - a);
        if (normal.LengthSquared() < 1e-14f) return this;
        normal = Vector3.Normalize(normal);
        Color At(float wind) => color with { A = (byte)((tinted ? 128 : 0) + (int)(wind * 127)) };
        _triangles[(int)surface].Add(new(a, normal, At(loose.X)), new(b, normal, At(loose.Y)), new(c, normal, At(loose.Z)));
        return this;
    }

    /// <summary>Adds a soft triangle that fades from corner to corner. Feet: how far each corner is from the foot of what casts the shadow.</summary>
    public MeshBuilder AddSoft(
        (Vector3 Place, Color Color) a, (Vector3 Place, Color Color) b, (Vector3 Place, Color Color) c, (Vector3 A, Vector3 B, Vector3 C) feet,
        bool tinted = false)
    {
        var isShadow = feet != default;
        var tint = tinted ? Vector3.UnitY : isShadow ? -Vector3.UnitY : Vector3.Zero;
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
        // Corners at the same place form a chain: the place knows the last one, each one its predecessor.
        private readonly Dictionary<Place, int> _places = [];
        private readonly List<int> _lastAt = [];
        private readonly List<(MeshCorner Corner, int Before, bool HasLook)> _corners = [];
        private readonly List<ushort> _indices = [];

        public bool IsEmpty => _indices.Count == 0;

        public void Add(in MeshCorner a, in MeshCorner b, in MeshCorner c)
        {
            ReadOnlySpan<(MeshCorner Corner, int Place)> corners = [(a, PlaceOf(a)), (b, PlaceOf(b)), (c, PlaceOf(c))];
            // The last corner carries the triangle's look: best is one that has it already, then one that still has none.
            var last = Find(corners, hasLook: true, out var which);
            if (last < 0) last = Find(corners, hasLook: false, out which);
            if (last < 0) last = New(corners[which]);
            _corners[last] = (corners[which].Corner, _corners[last].Before, true);
            _indices.Add((ushort)Any(corners[(which + 1) % 3]));
            _indices.Add((ushort)Any(corners[(which + 2) % 3]));
            _indices.Add((ushort)last);
        }

        public MeshSurface Build(Surface surface)
        {
            if (_corners.Count > ushort.MaxValue)
                throw new InvalidDataException($"a part has {_corners.Count} corners, {ushort.MaxValue} at most can be drawn at once");
            return new MeshSurface(surface, [.. _corners.Select(static c => c.Corner)], [.. _indices]);
        }

        private int Find(ReadOnlySpan<(MeshCorner Corner, int Place)> corners, bool hasLook, out int which)
        {
            for (which = 2; which >= 0; which--)
            {
                var wanted = corners[which].Corner;
                for (var i = _lastAt[corners[which].Place]; i >= 0; i = _corners[i].Before)
                {
                    var there = _corners[i];
                    if (there.HasLook != hasLook) continue;
                    if (!hasLook || (there.Corner.Color == wanted.Color && Vector3.DistanceSquared(there.Corner.Normal, wanted.Normal) < 1e-5f)) return i;
                }
            }
            which = 2;
            return -1;
        }

        private int Any((MeshCorner Corner, int Place) corner) => _lastAt[corner.Place] >= 0 ? _lastAt[corner.Place] : New(corner);

        private int New((MeshCorner Corner, int Place) corner)
        {
            _corners.Add((corner.Corner, _lastAt[corner.Place], false));
            return _lastAt[corner.Place] = _corners.Count - 1;
        }

        private int PlaceOf(in MeshCorner corner)
        {
            // Soft triangles fade and lean from corner to corner, so there the alpha and the foot count too.
            var place = areSoft ? new Place(corner.Position, corner.Normal, corner.Color.A) : new Place(corner.Position, default, 0);
            ref var number = ref CollectionsMarshal.GetValueRefOrAddDefault(_places, place, out var isKnown);
            if (isKnown) return number;
            _lastAt.Add(-1);
            return number = _lastAt.Count - 1;
        }
    }

    private readonly record struct Place(Vector3 Position, Vector3 Foot, byte Alpha)
    {
        // Corners that differ only by their feet are rare.
        public override int GetHashCode() => Position.GetHashCode();
    }
}
