using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>A pattern of light that lies over something precious. As it moves, a stripe of it runs across the thing now and then.</summary>
public sealed class Gleam
{
    /// <summary>How far it has moved. It repeats itself after 1.</summary>
    public Vector2 Offset { get; set; }
}
