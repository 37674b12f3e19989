/*
 * Lays marks on the cells around a possible realm centre and colours each by whether the rules
 * accept it. SetRealmLocation lays them anew only for another tile but recolours them on each
 * call, because a cell can become free or blocked while the centre stays. Step clears everything
 * once the player leaves the state of choosing a location.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.Marks;

/// <summary>The land that a realm would have if it was founded here. What is in the way is red.</summary>
internal sealed class UnitRealmSelectView : TavroGameViewBehaviour, ISteps
{
    private readonly List<GroundMark> _places = [];
    private TileInfo? _center;

    public required GameInfo GameInfo { get; init; }
    public required IGameResources GameResources { get; init; }

    /// <param name="tile">None hides the view.</param>
    public void SetRealmLocation(TileInfo? tile)
    {
        if (tile != _center)
        {
            _center = tile;
            Clear();
            if (tile != null) LayPlaces(tile.Position);
        }
        if (tile != null) Recolor(tile.Position);
        Enabled = tile != null;
    }

    public void Step(float seconds)
    {
        if (GameInfo.Player.State != UserStateId.WorldInitRealmLocation) SetRealmLocation(null);
    }

    protected override void Dispose(bool disposing) => Clear();

    private void LayPlaces(TileId center)
    {
        for (var i = 0; i < TerritoryRules.RealmLocationSize; i++)
        {
            var position = TerritoryRules.GetRealmLocationTile(center, i);
            // Leaves out positions without a tile, water, and impassable cells of the outer ring.
            // An impassable cell at distance 0 or 1 keeps its mark, so the player can see what is
            // in the way.
            if (GameInfo.Map.GetValue(position) is not { Type: not TileTypeId.Water } tile || (IsOuter(center, position) && !tile.IsPassable)) continue;
            var place = new GroundMark(position, ObjectTypeId.UnitRealmSelectSegment, GroundMark.PlaceOn(GameInfo.Map, position));
            place.Show(GameResources, Host);
            _places.Add(place);
        }
    }

    private void Recolor(TileId center)
    {
        foreach (var place in _places)
        {
            var isFree = GameRules.IsValidRealmTile(GameInfo, center, place.Position, GameInfo.Player.Id);
            place.Paint(GameResources.GetRealmSelectMaterial(
                !isFree ? RealmSelectPointMaterialTypeId.Warning
                : IsOuter(center, place.Position) ? RealmSelectPointMaterialTypeId.DefaultOutCircle
                : RealmSelectPointMaterialTypeId.DefaultInerCircle));
            // Set both ways, as a cell that was blocked at the last call may be free now.
            place.Root?.Find("stripes")?.Active = !isFree;
        }
    }

    /// <summary>
    /// Distances 0 and 1 are the inner part; the outer one begins at 2.
    /// </summary>
    private static bool IsOuter(TileId center, TileId position) => TileHelpers.GetTileDistance(center, position) > 1;

    private void Clear()
    {
        foreach (var place in _places) place.Dispose();
        _places.Clear();
    }
}
