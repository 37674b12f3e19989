using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>Where a ray met an object.</summary>
public readonly record struct Hit(SceneObject Object, Vector3 Point, float Distance);

/// <summary>Lets the player point at an object. The box is in the object's own space.</summary>
public sealed class Hitbox(Box box) : Component
{
    public Box Box { get; set; } = box;

    /// <summary>The nearest hitbox of one layer that the ray meets within this distance.</summary>
    public static Hit? Pick(Stage stage, Ray ray, float length, Layer layer)
    {
        Hit? nearest = null;
        foreach (var hitbox in stage.Hitboxes)
        {
            if (hitbox.Host.Layer != layer || hitbox.Meet(ray) is not { } distance || distance > length) continue;
            length = distance;
            nearest = new Hit(hitbox.Host, ray.At(distance), distance);
        }
        return nearest;
    }

    protected override void OnEnabled() => Stage.Hitboxes.Add(this);

    protected override void OnDisabled() => Stage.Hitboxes.Remove(this);

    private float? Meet(Ray ray) => ray.SeenFrom(Host.World) is { } own ? Box.Meet(own) : null;
}
