namespace Brindlemor.Game.Screens;

/// <summary>What all dialogs about a cell do, whatever their window looks like.</summary>
internal static class CellDialogs
{
    /// <summary>Closes the dialog when the cell changes its owner or loses the building that the dialog is about.</summary>
    public static void CloseWith(this QuiltarState dialog, TileInfo tile, GameInfo gameInfo)
    {
        var (position, owner) = (tile.Position, tile.UserId);
        dialog.Heard.Removed(gameInfo.Map.Buildings, building =>
        {
            if (building.Position == position) dialog.Exit();
        });
        dialog.Heard.Changed(gameInfo.Map, changed =>
        {
            if (changed.Position == position && changed.UserId != owner) dialog.Exit();
        });
    }

    /// <summary>The same for dialogs that are nothing without the building. Called when they are pushed: it may be gone before they are there.</summary>
    public static void CloseWithBuilding(this QuiltarState dialog, TileInfo tile, GameInfo gameInfo)
    {
        dialog.CloseWith(tile, gameInfo);
        if (!tile.HasBuilding) dialog.Exit();
    }
}
