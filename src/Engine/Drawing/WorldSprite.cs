/*
 * Projects three corners of a flat rectangle through a camera and gives the painter a matrix from
 * the sprite's units to screen pixels.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Engine.Drawing;

/// <summary>A picture in space, along the x and y axis of its object and in its middle. It is drawn over everything solid.</summary>
public sealed class WorldSprite : Component
{
    public Sprite? Sprite { get; set; }
    public Color Color { get; set; } = Color.White;
    public Vector2 Size { get; set; } = Vector2.One;

    internal void Paint(Camera camera, Painter painter)
    {
        if (Sprite == null || !camera.Sees(Host.Layer)) return;
        // This corner alone decides whether the sprite is drawn; the depths of the other two are
        // ignored.
        var corner = ToScreen(camera, -Size / 2, out var isAhead);
        if (!isAhead) return;
        // Pixels per unit: with a width of 2 and corners at x 100 and 300, right.X is 100. The
        // fourth corner follows from the two edges, so the picture stays a parallelogram even in
        // perspective.
        var right = (ToScreen(camera, new Vector2(Size.X, -Size.Y) / 2, out _) - corner) / Size.X;
        var up = (ToScreen(camera, new Vector2(-Size.X, Size.Y) / 2, out _) - corner) / Size.Y;
        var state = new PaintState
        {
            ToScreen = new Matrix3x2(right.X, right.Y, up.X, up.Y, corner.X, corner.Y),
            Size = Size,
            Clip = new Bounds(Vector2.Zero, new Vector2(Stage.Screen.Width, Stage.Screen.Height)),
            Alpha = 1,
            Tint = Color.White,
        };
        painter.Draw(state, Sprite, Color);
    }

    protected override void OnEnabled() => Stage.Scenery.Sprites.Add(this);

    protected override void OnDisabled() => Stage.Scenery.Sprites.Remove(this);

    private Vector2 ToScreen(Camera camera, Vector2 point, out bool isAhead)
    {
        // Scaled by the screen below: 0.5 on a width of 800 becomes 400 pixels.
        var seen = camera.WorldToViewport(Host.TransformPoint(new Vector3(point, 0)));
        isAhead = seen.Z > 0;
        return new Vector2(seen.X * Stage.Screen.Width, seen.Y * Stage.Screen.Height);
    }
}
