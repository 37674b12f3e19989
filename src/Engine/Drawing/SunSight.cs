using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>Looks along the sunlight at just the part of the land that a camera sees: whatever it doesn't see from there lies in shadow.</summary>
internal sealed class SunSight(Camera camera) : ISight
{
    /// <summary>How far it looks, and how much of that lies before the picture: there stands what throws shadows into it.</summary>
    private const float Depth = 20, Before = 6;

    /// <summary>The part grows and shrinks in such steps, and edges of shadows don't crawl while the camera turns.</summary>
    private const float Step = 0.5f;

    public Scenery Scenery => camera.Stage.Scenery;
    public int Layers => camera.Layers & ~(1 << (int)Layer.TransparentFX);
    public Vector3 Eye { get; private set; }
    public float Farthest => 1e9f;
    public Matrix4x4 ToPicture { get; private set; }

    /// <summary>Turns to where the camera looks now.</summary>
    public void Follow(Light sun)
    {
        var ground = sun.Host.Parent?.WorldPosition.Y + sun.Ground ?? sun.Ground;
        Matrix4x4.Invert(Matrix4x4.CreateFromQuaternion(sun.Host.WorldRotation), out var turn);
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = camera.ViewportRay(corner & 1, corner >> 1);
            if (!ray.MeetsHeight(ground, out var point) || Vector3.Distance(ray.Origin, point) > sun.ShadowReach) point = ray.At(sun.ShadowReach);
            // What is high comes into the picture before the ground below it does.
            foreach (var seen in (ReadOnlySpan<Vector3>)[point, Vector3.Lerp(ray.Origin, point, 0.75f)])
            {
                var place = Vector3.Transform(seen, turn);
                (min, max) = (Vector3.Min(min, place), Vector3.Max(max, place));
            }
        }
        var size = MathF.Ceiling(MathF.Max(max.X - min.X, max.Y - min.Y) / Step) * Step;
        // And they stay on the same pixels of its picture while the camera moves.
        var pixel = size / 1024;
        Vector3 middle = new(MathF.Round((min.X + max.X) / 2 / pixel) * pixel, MathF.Round((min.Y + max.Y) / 2 / pixel) * pixel, 0);
        Eye = Vector3.Transform(middle with { Z = min.Z - Before }, sun.Host.WorldRotation);
        ToPicture = turn * Matrix4x4.CreateTranslation(-middle.X, -middle.Y, Before - min.Z) * Matrix4x4.CreateOrthographicLeftHanded(size, size, 0, Depth);
    }
}
