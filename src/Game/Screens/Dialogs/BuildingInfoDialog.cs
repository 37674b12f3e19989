namespace Brindlemor.Game.Screens.Dialogs;

public enum UpgradeDialogViewModeId
{
    Info = 0,
    Upgrade = 1,
}

/// <summary>What a building is, and what a better or a new one costs.</summary>
public class BuildingInfoDialog : MissingScreen
{
    /// <param name="Level">The building's present level, or the one at which a new building begins.</param>
    public sealed record PushParams(TileInfo Tile, TileBuildingId BuildingType, int Level, UpgradeDialogViewModeId ViewMode);
}
