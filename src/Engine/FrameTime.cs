using System.Numerics;

namespace Brindlemor.Engine;

/// <summary>The time of the game itself: it moves only from frame to frame and can be slowed.</summary>
public sealed class FrameTime
{
    /// <summary>Seconds between two fixed steps.</summary>
    public const float Fixed = 0.02f;

    /// <summary>Seconds since the last frame, the same for everything in this frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds since the start.</summary>
    public double Now { get; private set; }

    /// <summary>Frames since the start.</summary>
    public int Frame { get; private set; }

    public float Scale { get; set; } = 1;

    /// <summary>How far a pattern has moved that looks the same after each lap. If it never began anew, it would jerk after some days.</summary>
    public Vector2 WayOf(Vector2 speed, double lap) => new((float)(Now * speed.X % lap), (float)(Now * speed.Y % lap));

    internal void Advance(float seconds)
    {
        Delta = seconds * Scale;
        Now += Delta;
        Frame++;
    }
}
