using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>Shows shapes. Tint and alpha belong to this one alone, the material is shared.</summary>
public abstract class Painted : Drawable
{
    private Material _material = Material.Plain;
    private Color _tint = Color.White;
    private float _alpha = 1;
    private bool _visible = true;
    private Gleam? _gleam;

    private protected Painted()
    {
    }

    public Material Material
    {
        get => _material;
        set => Set(ref _material, value);
    }

    /// <summary>Multiplied with those faces that take a tint.</summary>
    public Color Tint
    {
        get => _tint;
        set => Set(ref _tint, value);
    }

    public float Alpha
    {
        get => _alpha;
        set => Set(ref _alpha, value);
    }

    public bool Visible
    {
        get => _visible;
        set => Set(ref _visible, value);
    }

    /// <summary>Light that runs over it; for most things there is none.</summary>
    public Gleam? Gleam
    {
        get => _gleam;
        set => Set(ref _gleam, value);
    }

    public Box WorldBounds => Bounds.Transform(Host.World);

    /// <summary>All that it shows, and where in the world.</summary>
    public abstract IEnumerable<(Mesh Mesh, Matrix4x4 World)> Pieces { get; }

    /// <summary>The object of one layer whose solid faces the ray meets first. It goes through shadows and glows.</summary>
    public static SceneObject? Pick(Stage stage, Ray ray, Layer layer)
    {
        SceneObject? nearest = null;
        var length = float.PositiveInfinity;
        foreach (var painted in stage.Scenery.Drawables.OfType<Painted>())
        {
            if (painted.Host.Layer != layer || !painted.IsShown || painted.WorldBounds.Meet(ray) == null) continue;
            foreach (var (mesh, world) in painted.Pieces)
            {
                var distance = ray.SeenFrom(world) is { } own ? mesh.Meet(own) : float.PositiveInfinity;
                if (distance < length) (nearest, length) = (painted.Host, distance);
            }
        }
        return nearest;
    }

    internal override bool IsShown => _visible && _alpha > 0;

    /// <summary>Tint, material and alpha in one.</summary>
    private protected Vector4 Look
    {
        get
        {
            var look = _tint.ToVector() * _material.Color.ToVector();
            return look with { W = look.W * _alpha };
        }
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }
}
