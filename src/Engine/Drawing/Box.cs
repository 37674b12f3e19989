using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>A part of space with sides along the axes.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    /// <summary>The box around this one after it was moved, turned or scaled.</summary>
    public Box Transform(in Matrix4x4 place)
    {
        var center = Vector3.Transform(Center, place);
        var half = Size / 2;
        var reach = Vector3.Abs(new Vector3(place.M11, place.M12, place.M13)) * half.X
            + Vector3.Abs(new Vector3(place.M21, place.M22, place.M23)) * half.Y
            + Vector3.Abs(new Vector3(place.M31, place.M32, place.M33)) * half.Z;
        return new Box(center - reach, center + reach);
    }

    /// <summary>How far along the ray the box begins; none when it is missed or lies behind.</summary>
    public float? Meet(Ray ray)
    {
        var toMin = (Min - ray.Origin) / ray.Direction;
        var toMax = (Max - ray.Origin) / ray.Direction;
        Vector3 near = Vector3.Min(toMin, toMax), far = Vector3.Max(toMin, toMax);
        var enters = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var leaves = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
        return enters <= leaves ? enters : null;
    }
}
