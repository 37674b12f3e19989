/*
 * Derives fog density and field of view from the height of the camera, once on creation and then
 * in each late step, but only when that height has changed.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A low camera looks through denser air and at less of the land than a high one.</summary>
public sealed class GameMapBehaviour : QuiltarBehaviour<GameMapState>, ILateSteps
{
    private const float MinimumCameraY = 2;
    private const float MaximumCameraY = 6;
    private const float MinimumCameraFog = 0.2f;
    private const float MaximumCameraFog = 0.03f;
    private const float MinimumCameraFov = 25;
    private const float MaximumCameraFov = 40;

    /// <summary>
    /// NaN equals nothing, so the first call gets past the comparison at any height.
    /// </summary>
    private float _lastCameraY = float.NaN;

    public required Camera MainCamera { get; init; }

    public void LateStep(float seconds) => FollowCamera();

    public void FollowCamera()
    {
        if (MainCamera.Host.Position.Y == _lastCameraY) return;
        _lastCameraY = MainCamera.Host.Position.Y;
        // Heights outside 2 to 6 count as the nearer end. At 4 this gives 0.5, hence fog 0.115 and
        // a field of view of 32.5.
        var height = (Math.Clamp(_lastCameraY, MinimumCameraY, MaximumCameraY) - MinimumCameraY) / (MaximumCameraY - MinimumCameraY);
        MainCamera.FogDensity = float.Lerp(MinimumCameraFog, MaximumCameraFog, height);
        MainCamera.FieldOfView = float.Lerp(MinimumCameraFov, MaximumCameraFov, height);
    }

    protected override void OnCreated() => FollowCamera();
}
