/*
 * Turns a click in the building menu into a dialog or a game command. BuildingButtonAction gets
 * the button and the cell, turns away four kinds of building work where a battle is going on, and
 * then opens a dialog or goes on to Boost, Cancel, ShowInfo or Destroy. Those four read the tasks,
 * building and troops of the cell at the moment of the click, and nothing is remembered between
 * clicks. The only state is the disposed flag, after which both public actions do nothing.
 */
namespace Brindlemor.Game.GameControllers;

/// <summary>What the buttons of the building menu do.</summary>
public sealed class GameButtonsController(
    GameInfo gameInfo, IAppTools appTools, IGameAppTools gameAppTools, IGameCommands gameCommands, INotificationService notifications) : IDisposable
{
    /// <summary>
    /// Set by Dispose and never cleared, so a disposed controller stays silent for good.
    /// </summary>
    private bool _isDisposed;

    public void BuildingButtonAction(SubtileButtonId buttonId, TileInfo tile)
    {
        if (_isDisposed) return;
        // A battle holds up only the four buttons that change what stands on the cell. Boost,
        // Cancel, Info and the rest go on working while the battle lasts.
        if (buttonId is SubtileButtonId.Build or SubtileButtonId.Upgrade or SubtileButtonId.Destroy or SubtileButtonId.UpgradeRoads
            && gameInfo.TaskManager.Battles.ContainsTile(tile.Position))
        {
            notifications.Tell("battles.battle_on_tile", tile.Position);
            return;
        }

        // A button without a case here does nothing.
        switch (buttonId)
        {
            case SubtileButtonId.Build:
                gameAppTools.OpenCreateNewBuildingDialog(tile);
                break;
            case SubtileButtonId.Upgrade:
                gameAppTools.OpenBuildingInfoDialog(tile, tile.BuildingType, isInfoOnly: false);
                break;
            case SubtileButtonId.Boost:
                Boost(tile);
                break;
            case SubtileButtonId.Cancel:
                Cancel(tile);
                break;
            case SubtileButtonId.Info:
                ShowInfo(tile);
                break;
            case SubtileButtonId.SwitchIncome:
                gameAppTools.OpenChooseResourceDialog(tile);
                break;
            case SubtileButtonId.Destroy:
                Destroy(tile);
                break;
            case SubtileButtonId.TrainUnit:
                gameAppTools.OpenTrainUnitDialog(tile);
                break;
            case SubtileButtonId.TrainHero:
                gameAppTools.OpenHeroRespawnDialog(tile);
                break;
            case SubtileButtonId.UpgradeRoads:
                gameAppTools.OpenUpgradeRoadsDialog(tile);
                break;
            case SubtileButtonId.RealmUpgrade or SubtileButtonId.PalaceRealmUpgrade:
                gameAppTools.OpenRealmUpgradeDialog(tile);
                break;
            case SubtileButtonId.Market:
                gameAppTools.OpenMarketDialog(tile);
                break;
            case SubtileButtonId.Garrison:
                gameAppTools.OpenGarrisonDialog(tile);
                break;
            case SubtileButtonId.Storage:
                gameAppTools.OpenStorageDialog(tile);
                break;
            case SubtileButtonId.Blacksmith:
                gameAppTools.OpenBlacksmithDialog(tile);
                break;
            case SubtileButtonId.Embassy:
                gameAppTools.OpenDiplomacyDialog(tile);
                break;
        }
    }

    public void OnTileInfoClicked(TileInfo tile)
    {
        if (!_isDisposed) gameAppTools.OpenTileInfoDialog(tile);
    }

    public void Dispose() => _isDisposed = true;

    /// <summary>Pays for the running task and all that wait behind it. Who has too few crystals comes to the store, as in windows.</summary>
    private void Boost(TileInfo tile)
    {
        // The cell's own task goes before that of its building.
        Task? task = tile.Task ?? (Task?)tile.Building?.Task;
        if (task == null) return;
        // The queue must come from the same owner as the task. If the cell has no task but one was
        // found, it came from the building, so Building can't be null here.
        Task[] queue = tile.Task != null ? tile.QueuedTasks : tile.Building!.QueuedTasks;
        // A running task at 30 and a queue at 20 make 50. Whoever has exactly 50 can boost; with
        // 49 the store opens. Nothing is deducted here: BoostTask only gets the cell and the
        // running task.
        var price = (gameInfo.Rules.GetBoostPrice(task) + gameInfo.Rules.GetBoostPrice(queue)).Boosters;
        if (gameInfo.RealmStats.Resources.Boosters >= price) gameCommands.Boost?.BoostTask(tile, task);
        else gameAppTools.OpenStore();
    }

    private void Cancel(TileInfo tile)
    {
        // Of the cell's own tasks only road construction counts; with any other, the building's
        // task decides. With neither, no case matches and nothing happens.
        switch (tile.Task as TileRoadsConstruction ?? (Task?)tile.Building?.Task)
        {
            case TileRoadsConstruction:
                gameAppTools.OpenCancelRoadDialog(tile);
                break;
            case UnitUpgrade upgrade:
                gameCommands.Units?.CancelUpgradeUnit(tile, upgrade);
                break;
            case RealmUpgrade upgrade:
                gameCommands.Realm?.CancelUpgrade(tile, upgrade);
                break;
            case UnitSpawn spawn:
                gameCommands.Units?.CancelUnitSpawn(tile, spawn);
                break;
            case HeroSpawn spawn:
                gameCommands.Units?.CancelHeroSpawn(tile, spawn);
                break;
            // Any other task of the building is given up by way of the dialog that destroys it.
            // This case matches every task, so it has to stay below the special ones.
            case not null:
                gameAppTools.OpenDestroyBuildingDialog(tile);
                break;
        }
    }

    /// <summary>A building that is being built has no type yet; then the one that it will have counts.</summary>
    private void ShowInfo(TileInfo tile)
    {
        if (tile.Building is not { } building) return;
        // A building that has a type already keeps it here, even while a construction task runs on
        // it.
        var type = building is { Type: TileBuildingId.None, Task: TileBuildingConstruction construction } ? construction.BuildingType : building.Type;
        gameAppTools.OpenBuildingInfoDialog(tile, type, isInfoOnly: true);
    }

    private void Destroy(TileInfo tile)
    {
        // Only a group that is inside the garrison and has somebody in it counts. An army that
        // merely stands on the cell, or an empty group, doesn't hold up the destruction.
        var hasTroops = tile.BuildingType == TileBuildingId.Garrison
            && gameInfo.UnitManager.Groups.Select(tile.Position).Any(group => group is { IsEmpty: false, IsInGarrison: true });
        if (!hasTroops)
        {
            gameAppTools.OpenDestroyBuildingDialog(tile);
            return;
        }
        // This only informs: no dialog to destroy the building follows, so the player has to empty
        // the garrison and press the button again.
        appTools.MessageBox(
            "destroy_building_confirm.destroy_garrison_text", "destroy_building_confirm.destroy_garrison_title", PopupMessageTypeId.Warning);
    }
}
