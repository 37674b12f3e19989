using System.Numerics;

namespace Brindlemor.Game.GameBattle;

/// <summary>A piece of the battlefield in cells of its grid: x grows from the left side to the right one, y from the far edge to the near one.</summary>
public readonly record struct GridRect(float X, float Y, float Width, float Height)
{
    public float XMax => X + Width;
    public float YMax => Y + Height;
    public Vector2 Center => new(X + (Width / 2), Y + (Height / 2));

    public bool Contains(Vector2 point) => point.X >= X && point.X < XMax && point.Y >= Y && point.Y < YMax;

    /// <summary>The same place on the other side of the field.</summary>
    public GridRect Mirrored(float fieldWidth) => this with { X = fieldWidth - X - Width };
}
