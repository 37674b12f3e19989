using System.Numerics;

namespace Brindlemor.Game.GameControllers;

public abstract partial class GameMapControllerBase
{
    /// <summary>How soon the camera is there: after a second, 1 / e of the way is left this many times over.</summary>
    private const float GlideSpeed = 16;

    private const float NearEnough = 0.004f;

    /// <summary>Where the wheel has sent the camera, while it is on its way.</summary>
    private float? _wantedDistance;
    private Vector2 _glideCenter;

    /// <summary>A notch of the wheel is a large step. The camera takes it smoothly, and the place under the pointer stays there.</summary>
    private void GlideTo(float distance, Vector2 center)
    {
        _wantedDistance = Math.Clamp(distance, MinimumCameraDistance, MaximumCameraDistance);
        _glideCenter = center;
    }

    private void Glide(float seconds)
    {
        if (_wantedDistance is not { } wanted) return;
        var distance = float.Lerp(wanted, CameraDistance, MathF.Exp(-GlideSpeed * seconds));
        if (MathF.Abs(distance - wanted) < NearEnough)
        {
            distance = wanted;
            _wantedDistance = null;
        }
        var isOnMap = FindGround(_glideCenter, out var before);
        SetCameraDistance(distance);
        UpdateMapView();
        if (isOnMap && FindGround(_glideCenter, out var after)) MoveMap(after - before);
    }
}
