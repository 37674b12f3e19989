using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>An upright rectangle, from its lower left to its upper right corner.</summary>
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2;
    public bool IsEmpty => Min.X >= Max.X || Min.Y >= Max.Y;

    /// <summary>The upright rectangle around one of this size that was moved, turned or scaled.</summary>
    public static Bounds Around(Vector2 size, in Matrix3x2 place)
    {
        Vector2 origin = place.Translation, right = new(place.M11 * size.X, place.M12 * size.X), up = new(place.M21 * size.Y, place.M22 * size.Y);
        return new Bounds(
            origin + Vector2.Min(right, Vector2.Zero) + Vector2.Min(up, Vector2.Zero),
            origin + Vector2.Max(right, Vector2.Zero) + Vector2.Max(up, Vector2.Zero));
    }

    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    public bool Overlaps(in Bounds other) => Min.X < other.Max.X && Min.Y < other.Max.Y && other.Min.X < Max.X && other.Min.Y < Max.Y;

    public Bounds Within(in Bounds other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public Bounds Inset(float by) => new(Min + new Vector2(by), Max - new Vector2(by));
}
