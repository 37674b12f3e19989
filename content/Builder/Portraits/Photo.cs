using System.Numerics;
using Brindlemor.Content.Pictures;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Content.Portraits;

/// <summary>
/// A picture of models that needs neither window nor graphics card: seen as on the map, without perspective, in the light of the map and
/// with the shadows that things throw in the near view. What is around them stays see-through.
/// </summary>
internal sealed class Photo
{
    /// <summary>Of each pixel, along both sides.</summary>
    private const int Samples = 4;

    // Pixels of the picture that the sun has, and how many of them soften the edge of a shadow.
    private const int SunSize = 2048;
    private const float Blur = 2;

    private static readonly Vector3 Sun = Vector3.Normalize(new(-0.62f, 0.74f, -0.36f));

    private readonly List<Triangle> _triangles = [];
    private readonly Matrix4x4 _toViewer;

    /// <param name="down">Degrees that the viewer looks down.</param>
    public Photo(SceneObject thing, float down)
    {
        _toViewer = Matrix4x4.CreateRotationX(-down * MathF.PI / 180);
        foreach (var part in thing.GetAllInChildren<MeshPart>(true).Where(IsShown)) Add(part.Mesh, part.Host.World, part.Tint.ToVector());
        Bounds = BoundsFrom(_toViewer);
    }

    /// <summary>What there is to see: x to the right, y up, z away from the viewer.</summary>
    public Box Bounds { get; }

    /// <summary>Takes the picture of a square, given by its middle and the length of its side, in so many pixels.</summary>
    public Pixels Take(Vector2 middle, float side, int size)
    {
        int samples = size * Samples;
        var (toPicture, toSun) = (Square(_toViewer, middle, side, samples), ToSun());
        var (seen, lit) = (new NearestFaces(samples), new NearestFaces(SunSize));
        for (int i = 0; i < _triangles.Count; i++)
        {
            _triangles[i].Draw(seen, i, toPicture);
            _triangles[i].Draw(lit, i, toSun);
        }
        Matrix4x4.Invert(toPicture, out var fromPicture);
        var pictureToSun = fromPicture * toSun;
        var pixels = new Pixels(size, size);
        for (int i = 0; i < size * size; i++) pixels.Colours[i] = Mix(i % size * Samples, samples - 1 - i / size * Samples);
        return pixels;

        uint Mix(int left, int top)
        {
            var (sum, count) = (Vector3.Zero, 0);
            for (int sample = 0; sample < Samples * Samples; sample++)
            {
                int across = sample % Samples, down = sample / Samples;
                var (face, depth) = seen[left + across, top - down];
                if (face < 0) continue;
                var triangle = _triangles[face];
                // Each sample asks for the sun a little beside itself: together they see soft edges.
                var place = Vector3.Transform(new Vector3(left + across + 0.5f, top - down + 0.5f, depth), pictureToSun);
                const float half = (Samples - 1) / 2f;
                var (blocker, near) = lit[(int)(place.X + (across - half) * Blur), (int)(place.Y + (down - half) * Blur)];
                sum += blocker < 0 || near > place.Z - triangle.Tolerance ? triangle.Shade + triangle.Shine : triangle.Shade;
                count++;
            }
            var color = sum / Math.Max(count, 1);
            return Pixels.Pack(Color.FromVector(new(color, count / (float)(Samples * Samples))));
        }
    }

    private static bool IsShown(MeshPart part)
    {
        for (var each = part.Host; each != null; each = each.Parent)
        {
            if (!each.Active) return false;
        }
        return true;
    }

    private void Add(Mesh mesh, in Matrix4x4 world, Vector4 tint)
    {
        foreach (var surface in mesh.Surfaces)
        {
            // Glows, and shadows that models bring along.
            if (surface.Surface == Surface.Soft) continue;
            for (int i = 0; i < surface.Indices.Length; i += 3)
            {
                // A triangle looks as its last corner does.
                var look = surface.Corners[surface.Indices[i + 2]];
                var color = look.Color.ToVector() * (look.Color.A >= 128 ? tint : Vector4.One);
                _triangles.Add(new(
                    Corner(surface, i, world), Corner(surface, i + 1, world), Corner(surface, i + 2, world),
                    new(color.X, color.Y, color.Z), Vector3.Normalize(Vector3.TransformNormal(look.Normal, world))));
            }
        }
    }

    private static Vector3 Corner(MeshSurface surface, int index, in Matrix4x4 world) =>
        Vector3.Transform(surface.Corners[surface.Indices[index]].Position, world);

    /// <summary>All that there is, as the sun sees it.</summary>
    private Matrix4x4 ToSun()
    {
        var turn = Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Turn.Look(-Sun)));
        var all = BoundsFrom(turn);
        return Square(turn, new(all.Center.X, all.Center.Y), MathF.Max(all.Size.X, all.Size.Y) * 1.02f, SunSize);
    }

    /// <summary>Pixels are as deep as they are wide, whatever the size of the picture.</summary>
    private static Matrix4x4 Square(in Matrix4x4 turn, Vector2 middle, float side, int pixels) =>
        turn * Matrix4x4.CreateTranslation(side / 2 - middle.X, side / 2 - middle.Y, 0) * Matrix4x4.CreateScale(pixels / side);

    private Box BoundsFrom(in Matrix4x4 turn)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var (a, b, c, _, _) in _triangles)
        {
            foreach (var corner in (ReadOnlySpan<Vector3>)[a, b, c])
            {
                var place = Vector3.Transform(corner, turn);
                (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
            }
        }
        return new Box(min, max);
    }

    private readonly record struct Triangle(Vector3 A, Vector3 B, Vector3 C, Vector3 Color, Vector3 Up)
    {
        private float TowardSun => MathF.Max(Vector3.Dot(Up, Sun), 0);

        // Its colour in the light of the sky, and what the sun adds: as on the map.
        public Vector3 Shade { get; } = Color * (new Vector3(0.50f, 0.50f, 0.66f) + new Vector3(0.12f, 0.10f, 0.06f) * Up.Y);
        public Vector3 Shine { get; } = Color * new Vector3(0.60f, 0.56f, 0.39f) * MathF.Max(Vector3.Dot(Up, Sun), 0);

        /// <summary>How much nearer to the sun something has to be to throw a shadow here. The sun sees little of what is nearly turned away.</summary>
        public float Tolerance => 2 + 2 * Blur * MathF.Min(MathF.Sqrt(1 - TowardSun * TowardSun) / MathF.Max(TowardSun, 0.01f), 8);

        public void Draw(NearestFaces on, int number, in Matrix4x4 place) =>
            on.Draw(number, Vector3.Transform(A, place), Vector3.Transform(B, place), Vector3.Transform(C, place));
    }
}
