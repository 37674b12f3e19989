namespace Brindlemor.Engine.Drawing;

/// <summary>Shows a mesh where its object stands. Tint and alpha belong to this part alone, the material is shared.</summary>
public sealed class MeshPart(Mesh mesh) : Drawable
{
    private Mesh _mesh = mesh;
    private Material _material = Material.Plain;
    private Color _tint = Color.White;
    private float _alpha = 1;
    private bool _visible = true;

    public Mesh Mesh
    {
        get => _mesh;
        set => Set(ref _mesh, value);
    }

    public Material Material
    {
        get => _material;
        set => Set(ref _material, value);
    }

    /// <summary>Multiplied with those faces of the mesh that take a tint.</summary>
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

    public Box WorldBounds => _mesh.Bounds.Transform(Host.World);

    internal override bool IsShown => _visible && _alpha > 0;

    private protected override Box Bounds => _mesh.Bounds;

    internal override void Show(CameraView view, Viewpoint from)
    {
        var look = _tint.ToVector() * _material.Color.ToVector();
        view.Add(from, _mesh, Host.Layer, Host.Place, look with { W = look.W * _alpha });
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }
}
