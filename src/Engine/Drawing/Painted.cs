using System.Numerics;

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
