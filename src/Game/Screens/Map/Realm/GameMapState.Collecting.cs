namespace Brindlemor.Game.Screens.Map;

public partial class GameMapState
{
    /// <summary>Takes as much as the storehouses hold of what waits in all buildings.</summary>
    public void CollectAllResources()
    {
        var stats = GameInfo.RealmStats;
        var room = stats.TotalStorageCapacity - stats.StorageFilling;
        var fromAfar = new ResourceArray();
        foreach (var (tile, stored) in FindStored())
        {
            // What the first buildings fill is no longer free for the next ones: their boxes stay.
            var fitting = stored.CalculateResourcesExcess(room);
            room -= fitting.SumOfStorageResources;
            if (MapView?.GetView(tile.Position) == null)
            {
                fromAfar += fitting;
                continue;
            }
            if (MapObjectsManager?.ResourceBoxes.GetView(tile.Position) is not { Interactable: true } box)
            {
                // Too little for a box of its own comes along, too.
                FlyToHud(tile.Position, new RewardInfo { Resources = fitting });
                continue;
            }
            box.CreateLootFrame(GameUi!, fitting);
            if ((stored - fitting).IsEmpty) box.PlayCollectAnimation();
        }
        // Land that isn't shown sends all of its goods together, from the middle of the window.
        GameUi?.MapFrames.CreateLootToHud(Host, GameResources, new RewardInfo { Resources = fromAfar });
        GameCommands.Tiles?.CollectAllResources();
        GameUi?.Hud.IsCollectAllButtonLocked = false;
        OnButtonClick(ButtonClickId.CollectAllResources);
    }

    private void UpdateCollectAllButton()
    {
        var canCollect = MapObjectsManager is { Enabled: true }
            && FindStored().Any(found => GameInfo.RealmStats.CanCollectResources(found.Stored)
                && GameInfo.Rules.IsResourcesEnoughToCollectStorage(found.Tile.Building!, found.Stored));
        GameUi?.Hud.IsCollectAllButtonLocked = canCollect;
    }

    /// <summary>What waits in buildings to be collected; storehouses keep what they have.</summary>
    private IEnumerable<(TileInfo Tile, ResourceArray Stored)> FindStored() =>
        from position in GameInfo.RealmStats.GetAllStoragesPositions()
        let tile = GameInfo.Map.GetValue(position)
        where tile is { Building.Type: not TileBuildingId.Storage }
        select (tile, GameInfo.RealmStats.GetStorage(position));
}
