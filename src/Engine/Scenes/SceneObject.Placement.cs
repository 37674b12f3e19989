using System.Numerics;

namespace Brindlemor.Engine.Scenes;

/// <summary>
/// Space is left-handed: x to the right, y up, z away from the viewer; a positive turn about y takes +z towards +x.
/// World placements are worked out when somebody asks, so moving an object with thousands below it costs nothing.
/// </summary>
public sealed partial class SceneObject
{
    private Vector3 _position;
    private Quaternion _rotation = Quaternion.Identity;
    private Vector3 _scale = Vector3.One;
    private Matrix4x4 _local = Matrix4x4.Identity;
    private Matrix4x4 _place = Matrix4x4.Identity;
    private SceneObject? _drawingRoot;
    private bool _localIsOld;
    private bool _placeIsOld = true;
    private int _parentStamp;

    /// <summary>
    /// Everything below is drawn relative to this object: a map of thousands of things scrolls by moving its root alone,
    /// and waves, clouds and fog stay with the land.
    /// </summary>
    public bool IsDrawingRoot { get; set; }

    public Vector3 Position
    {
        get => _position;
        set
        {
            if (_position == value) return;
            _position = value;
            PlacementChanged();
        }
    }

    public Quaternion Rotation
    {
        get => _rotation;
        set
        {
            if (_rotation == value) return;
            _rotation = value;
            PlacementChanged();
        }
    }

    public Vector3 Scale
    {
        get => _scale;
        set
        {
            if (_scale == value) return;
            _scale = value;
            PlacementChanged();
        }
    }

    public Vector3 WorldPosition
    {
        get => World.Translation;
        set => Position = _parent == null ? value : _parent.InverseTransformPoint(value);
    }

    public Quaternion WorldRotation
    {
        get => _parent == null ? _rotation : _parent.WorldRotation * _rotation;
        set => Rotation = _parent == null ? value : Quaternion.Inverse(_parent.WorldRotation) * value;
    }

    /// <summary>Where the object stands relative to its parent.</summary>
    public ref readonly Matrix4x4 Local
    {
        get
        {
            if (_localIsOld)
            {
                _localIsOld = false;
                _local = Matrix4x4.CreateScale(_scale) * Matrix4x4.CreateFromQuaternion(_rotation);
                _local.Translation = _position;
            }
            return ref _local;
        }
    }

    /// <summary>Where the object stands in the world.</summary>
    public Matrix4x4 World
    {
        get
        {
            BringUpToDate();
            return _drawingRoot == null ? _place : _place * _drawingRoot.World;
        }
    }

    /// <summary>Counts up whenever the object itself is moved, turned or scaled; what happens above it does not count.</summary>
    public int PlacementStamp { get; private set; }

    /// <summary>The nearest drawing root above; none when the object stands in the world itself.</summary>
    internal SceneObject? DrawingRoot => _drawingRoot;

    /// <summary>Where the object stands relative to its drawing root, as it was when it was last brought up to date.</summary>
    internal ref readonly Matrix4x4 Place => ref _place;

    /// <summary>Changes whenever <see cref="Place"/> does.</summary>
    internal int PlaceStamp { get; private set; }

    public Vector3 TransformPoint(Vector3 point) => Vector3.Transform(point, World);

    public Vector3 InverseTransformPoint(Vector3 point) =>
        Matrix4x4.Invert(World, out var inverse) ? Vector3.Transform(point, inverse) : point - World.Translation;

    /// <summary>To the parent's origin, unturned and in full size.</summary>
    public void ResetPlacement()
    {
        Position = Vector3.Zero;
        Rotation = Quaternion.Identity;
        Scale = Vector3.One;
    }

    private void PlacementChanged()
    {
        _localIsOld = _placeIsOld = true;
        PlacementStamp++;
    }

    internal void BringUpToDate()
    {
        var above = _parent is { IsDrawingRoot: false } ? _parent : null;
        above?.BringUpToDate();
        var stamp = above?.PlaceStamp ?? 0;
        if (!_placeIsOld && _parentStamp == stamp) return;
        _placeIsOld = false;
        _parentStamp = stamp;
        PlaceStamp++;
        _drawingRoot = above == null ? _parent : above._drawingRoot;
        _place = above == null ? Local : Local * above._place;
    }
}
