/*
 * Fills the shared give-up dialog for a building: a construction is cancelled, anything else is
 * demolished. OnLevelLoaded chooses the texts and the refund by the building's task, and the
 * confirmation looks at the task again to choose the command. The base class uses Work to disable
 * the button once the task has run out, and exits after the confirmation.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives up a construction, or demolishes a building.</summary>
public sealed class CancelOrDestroyBuildingDialog : CancelOrDestroyDialog
{
    /// <summary>The player gave a building up.</summary>
    public static event Action<ButtonClickId>? ButtonDestroyClickEvent
    {
        // The event is static, so a subscription is not tied to one dialog and lasts until it is
        // removed.
        add => ClassClicks.Subscribe<CancelOrDestroyBuildingDialog>(value);
        remove => ClassClicks.Unsubscribe<CancelOrDestroyBuildingDialog>(value);
    }

    protected override Task? Work => Tile.Building?.Task;

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        if (Tile.Building is not { } building)
        {
            Exit();
            return;
        }
        Heard.Removed(GameInfo.TaskManager.TileBuildingTasks, task =>
        {
            // Tasks of other buildings are reported here too, hence the ids. When this building's
            // own task ends, the texts and the refund chosen for it no longer hold.
            if (task.Building.Id == Tile.Building?.Id) Exit();
        });
        if (building.Task is TileBuildingConstruction construction)
        {
            StateBehaviour.SetTexts("destroy_building_confirm.cancel", "buttons.cancel");
            ShowRefund(GameInfo.Rules.GetBuildingCancelPrice(building.Type, construction.Level), FreeCapacity);
        }
        else
        {
            StateBehaviour.SetTexts("destroy_building_confirm.destroy", "buttons.destroy");
            ShowRefundOf(building);
        }
    }

    protected override void OnConfirmButtonClicked()
    {
        if (Tile.Building is not { } building) return;
        if (building.Task is TileBuildingConstruction) Commands?.CancelBuilding(Tile);
        else Commands?.DestroyBuilding(Tile);
        ClassClicks.Raise<CancelOrDestroyBuildingDialog>(ButtonClickId.Default);
    }

    private void ShowRefundOf(ITileBuilding building)
    {
        var refund = GameInfo.Rules.GetBuildingDestroyPrice(building.Type, building.Level);
        if (building.Type != TileBuildingId.Storage)
        {
            ShowRefund(refund, FreeCapacity);
            return;
        }
        // What lies in it needs room elsewhere, of which there is less then.
        var content = GameInfo.RealmStats.GetStorage(building.Position);
        var capacity = GameInfo.Rules.GetBuildingStorageCapacity(building.Type, building.Level);
        // Demolishing takes away the storage's capacity, but also its content from the filling.
        // With 600 free, a capacity of 500 and 300 inside, 600 - 500 + 300 = 400 remain for the
        // refund and those 300. The content is passed separately, too, so that it isn't shown as
        // newly received.
        ShowRefund(refund + content, FreeCapacity - capacity + content.SumOfStorageResources, content);
    }
}
