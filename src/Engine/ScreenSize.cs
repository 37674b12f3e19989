using System.Numerics;

namespace Brindlemor.Engine;

/// <summary>What the game is shown on, in pixels. Without a window it keeps the size that it was given.</summary>
public sealed class ScreenSize
{
    public int Width { get; private set; } = 1280;
    public int Height { get; private set; } = 720;
    public Vector2 Size => new(Width, Height);

    /// <summary>Dots per inch; 0 when nobody knows.</summary>
    public float Dpi { get; set; } = 96;

    public float Aspect => (float)Width / Height;

    public void Resize(int width, int height)
    {
        // A minimised window has no size; dividing by it would throw everything off.
        if (width <= 0 || height <= 0) return;
        Width = width;
        Height = height;
    }
}
