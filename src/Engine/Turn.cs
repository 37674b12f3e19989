using System.Numerics;

namespace Brindlemor.Engine;

/// <summary>Rotations by degrees. A positive turn about y takes +z towards +x, a positive pitch looks down.</summary>
public static class Turn
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion About(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(axis, degrees * Degree);

    public static Quaternion Yaw(float degrees) => About(Vector3.UnitY, degrees);

    /// <summary>Rolled about z first, then pitched about x, then turned about y.</summary>
    public static Quaternion Euler(float x, float y, float z) => Yaw(y) * About(Vector3.UnitX, x) * About(Vector3.UnitZ, z);

    /// <summary>Looks along a direction, upright as far as it can be.</summary>
    public static Quaternion Look(Vector3 direction)
    {
        var ahead = Vector3.Normalize(direction);
        var pitch = MathF.Asin(Math.Clamp(-ahead.Y, -1, 1));
        return Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(ahead.X, ahead.Z)) * Quaternion.CreateFromAxisAngle(Vector3.UnitX, pitch);
    }

    /// <summary>The turn about y, from 0 up to 360.</summary>
    public static float YawOf(Quaternion rotation)
    {
        var ahead = Vector3.Transform(Vector3.UnitZ, rotation);
        var degrees = MathF.Atan2(ahead.X, ahead.Z) / Degree;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
