namespace Brindlemor.Game.GameControllers;

/// <summary>What taps on the realm map mean. So far it tells of them only.</summary>
public class GameMapController : QuiltarSubstate
{
    /// <summary>The player chose a cell.</summary>
    public event Action<TileInfo>? SelectTileEvent;

    /// <summary>The map went close to a cell.</summary>
    public event Action<TileInfo>? ZoomInTileEvent;

    /// <summary>What the box over a cell held was collected.</summary>
    public event Action<TileInfo>? SelectResourceBoxEvent;

    /// <summary>An army was tapped.</summary>
    public event Action<UnitGroup?>? GroupSelectEvent;

    protected void RaiseSelectTile(TileInfo tile) => Stage.Log.Raise(SelectTileEvent, tile, nameof(SelectTileEvent));

    protected void RaiseZoomInTile(TileInfo tile) => Stage.Log.Raise(ZoomInTileEvent, tile, nameof(ZoomInTileEvent));

    protected void RaiseSelectResourceBox(TileInfo tile) => Stage.Log.Raise(SelectResourceBoxEvent, tile, nameof(SelectResourceBoxEvent));

    protected void RaiseGroupSelect(UnitGroup? group) => Stage.Log.Raise(GroupSelectEvent, group, nameof(GroupSelectEvent));
}
