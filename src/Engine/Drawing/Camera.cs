using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

public enum Clear
{
    /// <summary>Everything is painted over with <see cref="Camera.Sky"/>.</summary>
    Sky,

    /// <summary>What was drawn before stays, but as a background: it hides nothing of what comes, however near it was.</summary>
    Depth,
    Nothing,
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray meets the level ground of this height, if it does.</summary>
    public bool MeetsHeight(float height, out Vector3 point)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        point = float.IsFinite(distance) ? At(distance) : Origin;
        return float.IsFinite(distance) && distance >= 0;
    }

    /// <summary>The same ray in the space of what stands there. Its direction is not made one long again, so distances stay those of the world.</summary>
    internal Ray? SeenFrom(in Matrix4x4 place) =>
        Matrix4x4.Invert(place, out var inside) ? new Ray(Vector3.Transform(Origin, inside), Vector3.TransformNormal(Direction, inside)) : null;
}

/// <summary>Looks along the z axis of its object. Cameras draw one over the other, in the order of their depths.</summary>
public sealed class Camera : Component, ISight
{
    public float Depth { get; set; }
    public Clear Clear { get; set; }
    public Color Sky { get; set; } = Color.Black;

    /// <summary>The colour of the air halfway to the sky.</summary>
    public Color Haze { get; set; } = Color.White;

    /// <summary>How soon the air hides things; 0 when it never does.</summary>
    public float FogDensity { get; set; }

    /// <summary>How dark shadows are: 1 as they were made, 0 for none.</summary>
    public float Shadows { get; set; } = 1;

    /// <summary>What it sees: one bit a layer.</summary>
    public int Layers { get; set; } = ~0;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.3f;
    public float Far { get; set; } = 1000;

    /// <summary>Without perspective; then half the height of what it sees is <see cref="OrthographicSize"/>.</summary>
    public bool Orthographic { get; set; }

    public float OrthographicSize { get; set; } = 5;

    /// <summary>
    /// Without perspective: how far up the picture a thing is moved for each metre that it is nearer than <see cref="SlantFrom"/>. What is
    /// seen from straight above shows its front that way.
    /// </summary>
    public float Slant { get; set; }

    /// <summary>How far ahead things are that stay in their place.</summary>
    public float SlantFrom { get; set; }

    public Matrix4x4 View => Matrix4x4.Invert(Host.World, out var view) ? view : Matrix4x4.Identity;

    public Matrix4x4 Projection
    {
        get
        {
            var aspect = Stage.Screen.Aspect;
            return Orthographic
                ? (Matrix4x4.Identity with { M32 = -Slant, M42 = Slant * SlantFrom })
                    * Matrix4x4.CreateOrthographicLeftHanded(2 * OrthographicSize * aspect, 2 * OrthographicSize, Near, Far)
                : Matrix4x4.CreatePerspectiveFieldOfViewLeftHanded(FieldOfView * MathF.PI / 180, aspect, Near, Far);
        }
    }

    /// <summary>How far away the last things are that can be seen.</summary>
    internal float Farthest => MathF.Min(Far, FogEnd);

    /// <summary>The distance at which nothing is left but sky.</summary>
    internal float FogEnd => MathF.Min(2.65f / FogDensity, 1e9f);

    Scenery ISight.Scenery => Stage.Scenery;
    Vector3 ISight.Eye => Host.WorldPosition;
    float ISight.Farthest => Farthest;
    Matrix4x4 ISight.ToPicture => View * Projection;

    public bool Sees(Layer layer) => (Layers & (1 << (int)layer)) != 0;

    /// <summary>From (0, 0) at the lower left to (1, 1) at the upper right; z is the distance ahead, below 0 behind the viewer.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var ahead = Vector3.Transform(point, View);
        var clip = Vector4.Transform(new Vector4(ahead, 1), Projection);
        return new Vector3(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, ahead.Z);
    }

    public Ray ViewportRay(float x, float y)
    {
        var half = Orthographic ? OrthographicSize : MathF.Tan(FieldOfView * MathF.PI / 360);
        var across = new Vector3((2 * x - 1) * half * Stage.Screen.Aspect, (2 * y - 1) * half, 0);
        return Orthographic
            ? new Ray(
                Host.TransformPoint(across - new Vector3(0, Slant * SlantFrom, 0)),
                Vector3.Transform(Vector3.Normalize(new Vector3(0, Slant, 1)), Host.WorldRotation))
            : new Ray(Host.WorldPosition, Vector3.Transform(Vector3.Normalize(across + Vector3.UnitZ), Host.WorldRotation));
    }

    /// <summary>The ray through a pixel of the window, counted from its lower left corner. It begins where things begin to be seen.</summary>
    public Ray ScreenRay(Vector2 pixel)
    {
        var ray = ViewportRay(pixel.X / Stage.Screen.Width, pixel.Y / Stage.Screen.Height);
        return ray with { Origin = ray.At(Near / Vector3.Dot(ray.Direction, Vector3.Transform(Vector3.UnitZ, Host.WorldRotation))) };
    }

    protected override void OnEnabled() => Stage.CameraList.Add(this);

    protected override void OnDisabled() => Stage.CameraList.Remove(this);
}
