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
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _localIsOld;
    private bool _worldIsOld = true;
    private int _parentStamp;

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
    public ref readonly Matrix4x4 World
    {
        get
        {
            BringUpToDate();
            return ref _world;
        }
    }

    /// <summary>Counts up whenever the object itself is moved, turned or scaled; what happens above it does not count.</summary>
    public int PlacementStamp { get; private set; }

    /// <summary>Counts up whenever the object's place in the world has changed since somebody asked for it.</summary>
    private int WorldStamp { get; set; }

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
        _localIsOld = _worldIsOld = true;
        PlacementStamp++;
    }

    private void BringUpToDate()
    {
        _parent?.BringUpToDate();
        if (!_worldIsOld && (_parent == null || _parentStamp == _parent.WorldStamp)) return;
        _worldIsOld = false;
        _parentStamp = _parent?.WorldStamp ?? 0;
        _world = _parent == null ? Local : Local * _parent._world;
        WorldStamp++;
    }
}
