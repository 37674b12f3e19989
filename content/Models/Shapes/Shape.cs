using System.Numerics;

namespace Brindlemor.Content.Models.Shapes;

/// <summary>
/// What a model is made of: triangles with a colour each, and named parts that the game moves, switches or uses as attachment points.
/// Y is up, +z is the front, the ground is y = 0. Sizes are full widths; x and z name the middle of a thing, y its lower end.
/// </summary>
public sealed partial class Shape
{
    private readonly List<Face> _faces = [];
    private readonly List<Part> _parts = [];
    private readonly List<Clip> _clips = [];

    /// <summary>The faces that belong to this shape itself.</summary>
    public IReadOnlyList<Face> Faces => _faces;
    public IReadOnlyList<Part> Parts => _parts;
    public IReadOnlyList<Clip> Clips => _clips;

    /// <summary>Adds another shape, turned by degrees about its own middle (counter-clockwise from above).</summary>
    public Shape Add(Shape other, float x = 0, float y = 0, float z = 0, float turn = 0, float scale = 1) => Add(other, Place(x, y, z, turn, scale));

    public Shape Add(Shape other, Vector3 at, float turn = 0, float scale = 1) => Add(other, at.X, at.Y, at.Z, turn, scale);

    public Shape Add(Shape other, Matrix4x4 place)
    {
        _faces.AddRange(other._faces.Select(face => face.Moved(place)));
        _parts.AddRange(other._parts.Select(part => part with { Place = part.Place * place }));
        return this;
    }

    /// <summary>Turns and scales all that is in this shape, parts included.</summary>
    public Shape Set(float turn = 0, float scale = 1)
    {
        var place = Place(0, 0, 0, turn, scale);
        for (int i = 0; i < _faces.Count; i++) _faces[i] = _faces[i].Moved(place);
        for (int i = 0; i < _parts.Count; i++) _parts[i] = _parts[i] with { Place = _parts[i].Place * place };
        return this;
    }

    /// <summary>Adds the same shape at both sides of the middle.</summary>
    public Shape Pair(Shape other, float x, float y = 0, float z = 0) => Add(other, x, y, z).Add(other, -x, y, z);

    /// <summary>
    /// Adds the same shape several times round the middle, each looking outwards; the first one at the front, turned by <paramref
    /// name="from"/>.
    /// </summary>
    public Shape Ring(Shape other, int count, float radius, float y = 0, float from = 0)
    {
        for (int i = 0; i < count; i++)
        {
            float turn = from + 360f * i / count;
            Add(other, Round(turn / 360, radius, y), turn);
        }
        return this;
    }

    /// <summary>Hangs a shape on this one as a part of its own.</summary>
    public Shape Hang(string name, Shape part, float x = 0, float y = 0, float z = 0, float turn = 0) => Hang(name, part, Place(x, y, z, turn, 1));

    public Shape Hang(string name, Shape part, Matrix4x4 place)
    {
        _parts.Add(new(name, part, place));
        return this;
    }

    /// <summary>
    /// Adds a part that turns about its own z axis while there is work: sails, wheels, saws. It faces the front, turned by degrees, and leans
    /// back to catch the light. <see cref="Run"/> sets all of them going. Those named "sails" reach over other cells, so clicks go through them.
    /// </summary>
    public Shape Spin(Shape part, float x, float y, float z, float turn = 0, float lean = 22, string name = "spin") =>
        Hang(name, part, Matrix4x4.CreateRotationX(-lean * MathF.PI / 180) * Place(x, y, z, turn, 1));

    /// <summary>Numbers the parts that turn and gives them a clip, so many seconds a turn.</summary>
    public Shape Run(float seconds)
    {
        var clip = new Clip("idle", seconds) { Steady = true };
        for (int i = 0, number = 1; i < _parts.Count; i++)
            if (_parts[i].Name is "spin" or "sails")
            {
                _parts[i] = _parts[i] with { Name = $"{_parts[i].Name}_{number++}" };
                clip.Turn(_parts[i].Name, (0, Vector3.Zero), (1, new(0, 0, 360)));
            }
        return clip.Tracks.Count == 0 ? this : Move(clip);
    }

    /// <summary>A named point where the game puts something.</summary>
    public Shape Mark(string name, float x = 0, float y = 0, float z = 0) => Hang(name, new(), x, y, z);

    /// <summary>Lets all of it move in the wind like cloth on a pole: the more, the further it is from the y axis.</summary>
    public Shape Flutter()
    {
        // The wind moves what is quite loose by 8 degrees at this distance.
        const float far = 0.4f;
        return Loosen(static corner => MathF.Min(new Vector2(corner.X, corner.Z).Length() / far, 1));
    }

    /// <summary>Tells for each corner how far wind or water may move it, from 0 to 1.</summary>
    public Shape Loosen(Func<Vector3, float> looseness)
    {
        for (int i = 0; i < _faces.Count; i++)
            _faces[i] = _faces[i] with { Loose = new(looseness(_faces[i].A), looseness(_faces[i].B), looseness(_faces[i].C)) };
        return this;
    }

    /// <summary>Moves each corner of this shape's own faces.</summary>
    public Shape Bend(Func<Vector3, Vector3> move)
    {
        for (int i = 0; i < _faces.Count; i++) _faces[i] = _faces[i] with { A = move(_faces[i].A), B = move(_faces[i].B), C = move(_faces[i].C) };
        return this;
    }

    /// <summary>Takes all faces of one surface out of this shape and hangs them on it as a part of their own.</summary>
    public Shape Apart(string name, Surface surface)
    {
        var part = new Shape();
        part._faces.AddRange(_faces.Where(face => face.Surface == surface));
        _faces.RemoveAll(face => face.Surface == surface);
        return part._faces.Count == 0 ? this : Hang(name, part);
    }

    public Shape Move(params ReadOnlySpan<Clip> clips)
    {
        _clips.AddRange(clips);
        return this;
    }

    private static Matrix4x4 Place(float x, float y, float z, float turn, float scale) =>
        Matrix4x4.CreateScale(scale) * Matrix4x4.CreateRotationY(turn * MathF.PI / 180) * Matrix4x4.CreateTranslation(x, y, z);

    /// <summary>A point on a circle; share 0 and 1 look to the front, 0.25 to +x.</summary>
    public static Vector3 Round(float share, float radius, float y = 0)
    {
        var (sin, cos) = MathF.SinCos(share * MathF.Tau);
        return new(sin * radius, y, cos * radius);
    }

    /// <summary>The same number between 0 and 1 for the same seed and purpose: what looks accidental stays as it is from build to build.</summary>
    public static float Noise(int seed, int purpose = 0)
    {
        uint hash = (uint)(seed * 977 + purpose * 131 + 7) * 2654435761u;
        hash = (hash ^ (hash >> 15)) * 2246822519u;
        hash ^= hash >> 13;
        return (hash & 0xFFFF) / 65535f;
    }
}
