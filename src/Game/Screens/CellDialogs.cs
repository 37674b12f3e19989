namespace Brindlemor.Game.Screens;

/// <summary>What all dialogs about a cell do, whatever their window looks like.</summary>
internal static class CellDialogs
{
    /// <summary>Finds what a screen can't do without among its arguments, whose order doesn't matter.</summary>
    public static T Need<T>(this object?[] args, string complaint)
        where T : class => args.OfType<T>().LastOrDefault() ?? throw new ArgumentException(complaint);

    /// <inheritdoc cref="Need{T}"/>
    public static (T1 First, T2 Second) Need<T1, T2>(this object?[] args, string complaint)
        where T1 : class
        where T2 : class => (args.Need<T1>(complaint), args.Need<T2>(complaint));

    /// <inheritdoc cref="Need{T}"/>
    public static (T1 First, T2 Second, T3 Third) Need<T1, T2, T3>(this object?[] args, string complaint)
        where T1 : class
        where T2 : class
        where T3 : class => (args.Need<T1>(complaint), args.Need<T2>(complaint), args.Need<T3>(complaint));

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
