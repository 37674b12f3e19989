using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Tutorial;

/// <summary>Covers the screen but for an eight-sided hole. Around it the veil grows dark in three equal steps.</summary>
public sealed class HoleInVeil : Graphic
{
    private const int Steps = 3;
    private const float AlphaOfStep = 0.276f;

    /// <summary>How much wider each step is, as a part of the radius.</summary>
    private const float StepWidth = 0.183f;

    /// <summary>From the middle of the screen; an empty one covers all of it.</summary>
    public Bounds Hole { get; set; }

    public float Radius { get; set; }

    protected override void Paint(Painter painter, in PaintState state)
    {
        var color = Theme.Night.WithAlpha(AlphaOfStep);
        var (screen, size) = (new Bounds(Vector2.Zero, state.Size), Hole.Size);
        for (var step = 0; step < Steps; step++)
        {
            if (size == Vector2.Zero)
            {
                painter.Fill(state, screen, color);
                continue;
            }
            // Wide enough that the cut corners darken nothing of what the hole is for.
            var corner = MathF.Min(Radius, MathF.Min(size.X, size.Y) * 0.32f);
            var grow = (corner / 2) + (Radius * step * StepWidth);
            var cut = corner + (Radius * step * StepWidth * 0.3f);
            Vector2 min = Hole.Min + state.Size / 2 - new Vector2(grow), max = Hole.Max + state.Size / 2 + new Vector2(grow);
            Fill(painter, state, Vector2.Zero, new(state.Size.X, min.Y), color);
            Fill(painter, state, new(0, max.Y), state.Size, color);
            Fill(painter, state, new(0, min.Y), new(min.X, max.Y), color);
            Fill(painter, state, new(max.X, min.Y), new(state.Size.X, max.Y), color);
            painter.Polygon(state, [min, min + new Vector2(cut, 0), min + new Vector2(0, cut)], color);
            painter.Polygon(state, [max, max - new Vector2(cut, 0), max - new Vector2(0, cut)], color);
            painter.Polygon(state, [new(min.X, max.Y), new(min.X, max.Y - cut), new(min.X + cut, max.Y)], color);
            painter.Polygon(state, [new(max.X, min.Y), new(max.X, min.Y + cut), new(max.X - cut, min.Y)], color);
        }
    }

    private static void Fill(Painter painter, in PaintState state, Vector2 from, Vector2 to, Engine.Drawing.Color color)
    {
        (from, to) = (Vector2.Clamp(from, Vector2.Zero, state.Size), Vector2.Clamp(to, Vector2.Zero, state.Size));
        if (to.X > from.X && to.Y > from.Y) painter.Fill(state, new Bounds(from, to), color);
    }
}
