namespace Brindlemor.Engine.Ui;

/// <summary>A sprite over the whole rectangle. Frames keep their borders when they are stretched.</summary>
public sealed class Picture : Graphic
{
    /// <summary>Without one there is nothing to see.</summary>
    public Sprite? Sprite { get; set; }

    protected internal override void Paint(Painter painter, in PaintState state)
    {
        if ((state.Frame ?? Sprite) is { } sprite) painter.Draw(state, sprite, Color);
    }
}

/// <summary>A plain colour over the whole rectangle.</summary>
public sealed class ColorRect : Graphic
{
    protected internal override void Paint(Painter painter, in PaintState state) => painter.Fill(state, new Bounds(default, state.Size), Color);
}
