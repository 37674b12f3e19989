/*
 * Draws the range of a building's shots, cell by cell, as lines along the sides of the cells.
 * SetNewDamageRange stores the centre and radius in the collection and refreshes the views;
 * Contains then decides which cells get an item. Each item asks the same Contains about its
 * neighbours to choose a line for each side.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>What a building's shots reach on one cell: a rail where the range ends, a faint line where it goes on.</summary>
public sealed class QuiltarMapRangeItem : GameView<TileInfo>, IMapRangeItem
{
    private const float Height = 0.75f;

    private readonly ModelSlot[] _edges = new ModelSlot[TileInfo.SidesCount];

    public required QuiltarMapRangeItemCollection Range { get; init; }

    public TileId MapPosition => Model?.Position ?? TileId.Invalid;

    protected override void OnUpdate()
    {
        var tile = Model!;
        tile.CalcPosition(out var x, out var y);
        Position = TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), Height);
        for (var side = 0; side < _edges.Length; side++)
        {
            // Sides lie 60 degrees apart, so side 2 is turned by 120. A slot that already holds
            // this model keeps it.
            if (FindEdge(tile, side) is { } edge) _edges[side].Show(Range.GameResources, Range.GameResources.GetObjectTypeId(edge), Host, side * 60);
            else _edges[side].Release();
        }
    }

    protected override void Dispose(bool disposing)
    {
        // ModelSlot is a struct: without the ref, Release would clear a copy, and the array would
        // still hold the disposed model.
        foreach (ref var edge in _edges.AsSpan()) edge.Release();
        base.Dispose(disposing);
    }

    private ObjectTypeId? FindEdge(TileInfo tile, int side)
    {
        if (!TileHelpers.IsNotWaterAndUnreachableTile(tile.Type)) return null;
        // Contains goes by distance, not by the cells on show, so the edge of the picture gets no
        // rail.
        if (!Range.Contains(TileHelpers.GetTileNeighborId(tile.Position, side))) return ObjectTypeId.DamageRangeFinalSelection;
        // Two cells share a line: one of them draws it, unless the other lies in the sea.
        var isMine = side < 3 || tile.GetNeighbor(side) is { } neighbor && !TileHelpers.IsNotWaterAndUnreachableTile(neighbor.Type);
        // On side 4, a land neighbour within the range gives null here, a water one gives the
        // faint line, and an unknown one gives null.
        return isMine ? ObjectTypeId.DamageRangeIntermediateSelection : null;
    }
}

public sealed class QuiltarMapRangeItemCollection : QuiltarMapObjectCollection<IMapRangeItem>, IMapRange
{
    public TileId CenterTileId { get; private set; } = TileId.Invalid;

    /// <summary>In cells; below 1 there is none.</summary>
    public int Radius { get; private set; }

    public void SetNewDamageRange(TileId center, int radius)
    {
        (CenterTileId, Radius) = (center, radius);
        UpdateView();
    }

    /// <summary>
    /// Radius 1 takes the centre and the cells at distance 1; radius 0 takes nothing, not even the
    /// centre.
    /// </summary>
    public bool Contains(TileId tileId) => Radius > 0 && CenterTileId != TileId.Invalid && TileHelpers.GetTileDistance(tileId, CenterTileId) <= Radius;

    protected override string GetName() => "ActionRadius";

    protected override SceneObject CreateViewScenode() => new("ActionRadiusObject");

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new QuiltarMapRangeItem { Range = this });

    protected override bool IsObjectVisible(TileInfo tile) => Contains(tile.Position);
}
