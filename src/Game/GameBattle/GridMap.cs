using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle;

/// <summary>The grid of a battlefield, laid over a node of the scene: the node's own scale says how large it is.</summary>
public sealed class GridMap(SceneObject plane, int width, int height)
{
    private readonly Vector2 _corner = new(-plane.Scale.X / 2, plane.Scale.Y / 2);

    public GridRect GridRect { get; } = new(0, 0, width, height);

    /// <summary>The size of a cell on the plane.</summary>
    public float ScaleX { get; } = plane.Scale.X / width;

    /// <inheritdoc cref="ScaleX"/>
    public float ScaleY { get; } = plane.Scale.Y / height;

    public Vector2 GridToWorld(Vector2 gridPosition) => new((gridPosition.X * ScaleX) + _corner.X, _corner.Y - (gridPosition.Y * ScaleY));
}
