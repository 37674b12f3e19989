using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>A shape without inward corners, in a colour or cut out of a sprite.</summary>
public sealed class Polygon : Graphic
{
    private Vector2[] _scaled = [];

    /// <summary>In turn, as parts of the rectangle: (0, 0) is its lower left corner, (1, 1) its upper right one.</summary>
    public IReadOnlyList<Vector2> Corners { get; set; } = [];

    public Sprite? Sprite { get; set; }

    /// <summary>For the fallen.</summary>
    public bool IsGrey { get; set; }

    protected internal override void Paint(Painter painter, in PaintState state)
    {
        if (_scaled.Length != Corners.Count) _scaled = new Vector2[Corners.Count];
        for (var i = 0; i < _scaled.Length; i++) _scaled[i] = Corners[i] * state.Size;
        painter.Polygon(state, _scaled, Color, Sprite, IsGrey);
    }
}
