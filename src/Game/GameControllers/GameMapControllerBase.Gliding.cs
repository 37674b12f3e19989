/*
 * Mouse zooming sets a target distance and pixel here, which Glide then works through, step by
 * step, until the target is null.
 */
using System.Numerics;

namespace Brindlemor.Game.GameControllers;

public abstract partial class GameMapControllerBase
{
    private readonly Glide _glide = new();
    private Vector2 _glideCenter;

    private void GlideTo(float distance, Vector2 center)
    {
        _glide.Target = Math.Clamp(distance, MinimumCameraDistance, MaximumCameraDistance);
        _glideCenter = center;
    }

    /// <summary>The place under the pointer stays there.</summary>
    private void Glide(float seconds)
    {
        if (_glide.Target == null) return;
        // Taken before the camera moves: land now at before must end up at after.
        var isOnMap = FindGround(_glideCenter, out var before);
        SetCameraDistance(_glide.Advance(CameraDistance, seconds));
        // MoveMap may be skipped, or return early on tiny steps, without updating.
        UpdateMapView();
        if (isOnMap && FindGround(_glideCenter, out var after)) MoveMap(after - before);
    }
}
