namespace Brindlemor.Engine;

/// <summary>One moment of a curve. Slope: how steeply the curve passes through it.</summary>
public readonly record struct CurveKey(float Time, float Value, float Slope = 0);

/// <summary>How something goes from 0 to 1, or any other way, while the time goes from 0 to 1. Before and after, it stays at its ends.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    public static readonly Curve Linear = new(new(0, 0, 1), new(1, 1, 1));
    public static readonly Curve EaseOut = new(new(0, 0, 2), new(1, 1));
    public static readonly Curve EaseInOut = new(new(0, 0), new(1, 1));

    /// <summary>Goes a little too far, and comes back.</summary>
    public static readonly Curve Overshoot = new(new(0, 0, 2), new(0.65f, 1.1f), new(1, 1));

    public float Evaluate(float time)
    {
        if (time <= keys[0].Time) return keys[0].Value;
        var next = 1;
        while (next < keys.Length && keys[next].Time < time) next++;
        if (next == keys.Length) return keys[^1].Value;

        CurveKey from = keys[next - 1], to = keys[next];
        float span = to.Time - from.Time, t = (time - from.Time) / span, rest = 1 - t;
        return rest * rest * ((1 + 2 * t) * from.Value + t * span * from.Slope) + t * t * ((3 - 2 * t) * to.Value - rest * span * to.Slope);
    }
}
