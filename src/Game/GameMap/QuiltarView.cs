using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameMap;

/// <summary>A cell in its place.</summary>
public abstract class QuiltarView : GameView<TileInfo>, ITileView
{
    // Maps are drawn with a corner of each cell at the top, models are made with an edge there.
    private static readonly Quaternion EdgeToCorner = Turn.Yaw(30);
    private static readonly Vector3 HalfSize = new Vector3(TileInfo.SizeX, TileInfo.TileHeight, TileInfo.SizeY) / 2;

    public Box LocalBounds => new(Position - HalfSize, Position + HalfSize);
    public Box WorldBounds => new(WorldPosition - HalfSize, WorldPosition + HalfSize);

    /// <summary>The map that shows the cell; none while the view waits in the pool.</summary>
    public ITileMapView? MapView => GetViewManager() as ITileMapView;

    /// <summary>A corner of the cell's upper side, on the map.</summary>
    public Vector3 GetVertexPosition(int vertexId)
    {
        Model!.CalcVertexPosition(vertexId, out var x, out var y);
        return TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), Position.Y + TileInfo.TileHeight);
    }

    public abstract void SetSelection(bool value);

    protected override void OnReset(object? arg)
    {
        base.OnReset(arg);
        Host.Name = "Tile_" + Model!.Position;
    }

    protected override void OnUpdate()
    {
        Position = TavroTileHelpers.CalcTilePosition3d(Model!);
        Rotation = EdgeToCorner;
    }
}
