using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>Something that cameras see in space.</summary>
public abstract class Drawable : Component
{
    private int _placeStamp;
    private Layer _layer;

    private protected Drawable()
    {
    }

    /// <summary>Its place in the list of all that can be seen.</summary>
    internal int Index { get; set; }

    /// <summary>The middle of a sphere around it, relative to its drawing root.</summary>
    internal Vector3 Middle { get; private set; }

    internal float Reach { get; private set; }

    internal abstract bool IsShown { get; }

    private protected abstract Box Bounds { get; }

    /// <summary>Gives the camera what there is to draw; only called when it may see it.</summary>
    internal abstract void Show(CameraView view, Viewpoint from);

    /// <summary>Catches up with its object. Tells whether anything looks different now.</summary>
    internal bool Follow()
    {
        Host.BringUpToDate();
        if (_placeStamp == Host.PlaceStamp && _layer == Host.Layer) return false;
        _placeStamp = Host.PlaceStamp;
        _layer = Host.Layer;

        ref readonly var place = ref Host.Place;
        var widest = MathF.Max(
            new Vector3(place.M11, place.M12, place.M13).LengthSquared(),
            MathF.Max(new Vector3(place.M21, place.M22, place.M23).LengthSquared(), new Vector3(place.M31, place.M32, place.M33).LengthSquared()));
        Middle = Vector3.Transform(Bounds.Center, place);
        Reach = Bounds.Size.Length() / 2 * MathF.Sqrt(widest);
        return true;
    }

    private protected void Changed() => _placeStamp = -1;

    protected override void OnEnabled() => Stage.Scenery.Add(this);

    protected override void OnDisabled() => Stage.Scenery.Remove(this);
}
