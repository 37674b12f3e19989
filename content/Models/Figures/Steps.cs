using System.Numerics;
using Brindlemor.Content.Models.Shapes;

namespace Brindlemor.Content.Models.Figures;

/// <summary>
/// Steps for one speed: a foot on the ground goes back exactly as fast as its owner goes forward. Who is in a hurry reaches further out
/// and is off the ground between two steps.
/// </summary>
internal readonly struct Steps
{
    /// <summary>Keys of a cycle; the time on the ground is a whole number of them.</summary>
    private const int Keys = 12;

    private readonly float _reach, _onGround;

    /// <param name="speed">In the same unit as the length of a leg, each second.</param>
    public Steps(float speed, float leg)
    {
        float hurry = speed / leg;
        _reach = Math.Clamp(20 + 2.8f * hurry, 22, 40);
        _onGround = MathF.Round(Math.Clamp(0.56f - 0.027f * hurry, 0.34f, 0.5f) * Keys) / Keys;
        IsRunning = hurry > 2.5f;
        Lean = Math.Min(1.8f * hurry, 14);
        Seconds = 2 * leg * MathF.Sin(Radians(_reach)) / speed / _onGround;
    }

    /// <summary>How long two steps take.</summary>
    public float Seconds { get; }

    /// <summary>How far the torso leans into it.</summary>
    public float Lean { get; }

    public bool IsRunning { get; }

    /// <summary>The turn of a leg that touches the ground at this share of the cycle; in front it is below 0.</summary>
    public Key<float>[] Leg(float from)
    {
        var steps = this;
        return Clip.Sample(Keys, at => steps.LegAt(at - from));
    }

    /// <summary>The knee of that leg: it bends while the foot is in the air.</summary>
    public Key<float>[] Knee(float from)
    {
        var (onGround, bend) = (_onGround, IsRunning ? 85 : 50);
        return Clip.Sample(
            Keys, at => Share(at - from) is var share && share < onGround ? 0 : bend * MathF.Sin(MathF.PI * (share - onGround) / (1 - onGround)));
    }

    /// <summary>How high the hips of a two-legged one are above their place when he stands, in lengths of a leg.</summary>
    public Key<float>[] Hips()
    {
        var steps = this;
        return Clip.Sample(Keys, at =>
        {
            float share = Share(at) % 0.5f;
            if (share <= steps._onGround) return MathF.Cos(Radians(steps.LegAt(share))) - 1;
            float flight = (share - steps._onGround) / (0.5f - steps._onGround);
            return MathF.Cos(Radians(steps._reach)) - 1 + flight * (1 - flight);
        });
    }

    /// <summary>Something that swings to and fro once a cycle.</summary>
    public static Key<Vector3>[] Swing(Vector3 middle, Vector3 by, float from = 0) =>
        Clip.Sample(Keys, at => middle + by * MathF.Cos(MathF.Tau * (at - from)));

    private float LegAt(float at)
    {
        float share = Share(at);
        if (share < _onGround) return MathF.Asin(MathF.Sin(Radians(_reach)) * (2 * share / _onGround - 1)) * 180 / MathF.PI;
        float forward = (share - _onGround) / (1 - _onGround);
        return _reach * (1 - 2 * forward * forward * (3 - 2 * forward));
    }

    private static float Share(float at) => at - MathF.Floor(at + 1e-4f);

    private static float Radians(float degrees) => degrees * MathF.PI / 180;
}
