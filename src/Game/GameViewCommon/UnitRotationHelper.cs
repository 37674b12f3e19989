using System.Numerics;

namespace Brindlemor.Game.GameViewCommon;

/// <summary>Angles in degrees.</summary>
public static class UnitRotationHelper
{
    /// <summary>The direction from one point to another, counted from the x axis against the clock.</summary>
    public static float LookAtOX(Vector3 from, Vector3 to) => MathF.Atan2(to.Y - from.Y, to.X - from.X) / MathF.PI * 180;

    /// <summary>The same angle between -180, which is left out, and 180.</summary>
    public static float ClampAngle(float angle)
    {
        if (angle is > -180 and <= 180) return angle;
        var rest = (180 - angle) % 360;
        return (rest >= 0 ? 180 : -180) - rest;
    }

    /// <summary>Turns on towards the target, the shorter way round, and never past it.</summary>
    /// <param name="rotationSpeed">Degrees a second.</param>
    public static float GetNextRotation(float startRotation, float targetRotation, float rotationSpeed, float time)
    {
        var left = ClampAngle(targetRotation - startRotation);
        var step = rotationSpeed * time;
        return step >= MathF.Abs(left) ? targetRotation : ClampAngle(startRotation + (left >= 0 ? step : -step));
    }
}
