using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>An eye as seen from one drawing root: all that stands below the root is culled, sorted and lit in the root's own space.</summary>
internal sealed class Viewpoint(ISight sight, SceneObject? root, int number)
{
    private readonly Plane[] _sides = new Plane[5];
    private Matrix4x4 _toRoot;
    private float _farthest;

    public SceneObject? Root => root;
    public int Number => number;

    /// <summary>From the root's space to the screen, as the graphics card wants it: depths from -1 to 1.</summary>
    public Matrix4x4 ToScreen { get; private set; }

    public Vector3 Eye { get; private set; }

    /// <summary>Tells whether the camera sees other things than before, or from another place.</summary>
    public bool Update()
    {
        var toWorld = root?.World ?? Matrix4x4.Identity;
        Matrix4x4.Invert(toWorld, out _toRoot);
        var toScreen = toWorld * sight.ToPicture;
        toScreen.M13 = 2 * toScreen.M13 - toScreen.M14;
        toScreen.M23 = 2 * toScreen.M23 - toScreen.M24;
        toScreen.M33 = 2 * toScreen.M33 - toScreen.M34;
        toScreen.M43 = 2 * toScreen.M43 - toScreen.M44;
        if (toScreen == ToScreen && _farthest == sight.Farthest) return false;
        ToScreen = toScreen;
        _farthest = sight.Farthest;
        Eye = Vector3.Transform(sight.Eye, _toRoot);

        var x = new Vector4(toScreen.M11, toScreen.M21, toScreen.M31, toScreen.M41);
        var y = new Vector4(toScreen.M12, toScreen.M22, toScreen.M32, toScreen.M42);
        var z = new Vector4(toScreen.M13, toScreen.M23, toScreen.M33, toScreen.M43);
        var w = new Vector4(toScreen.M14, toScreen.M24, toScreen.M34, toScreen.M44);
        _sides[0] = Plane.Normalize(new Plane(w + x));
        _sides[1] = Plane.Normalize(new Plane(w - x));
        _sides[2] = Plane.Normalize(new Plane(w + y));
        _sides[3] = Plane.Normalize(new Plane(w - y));
        _sides[4] = Plane.Normalize(new Plane(w + z));
        return true;
    }

    /// <summary>A direction in the world, as it is in the root's space.</summary>
    public Vector3 ToRoot(Vector3 direction) => Vector3.Normalize(Vector3.TransformNormal(direction, _toRoot));

    /// <summary>Whether a sphere can be seen: inside the picture, and before the fog closes.</summary>
    public bool Sees(Vector3 middle, float reach)
    {
        foreach (var side in _sides)
        {
            if (Plane.DotCoordinate(side, middle) < -reach) return false;
        }
        var farthest = _farthest + reach;
        return Vector3.DistanceSquared(middle, Eye) < farthest * farthest;
    }
}
