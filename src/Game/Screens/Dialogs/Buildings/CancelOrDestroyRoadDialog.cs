/*
 * Fills the shared give-up dialog for a tile's roads, with a refund for cancelled work or for
 * removed roads. The push arguments may also carry the type and the parameters of a parent state.
 * Closing exits and then pushes that parent again, whereas a confirmation just exits.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Gives up the work on roads, or removes them. It may have come from another dialog, to which closing leads back.</summary>
public sealed class CancelOrDestroyRoadDialog : CancelOrDestroyDialog
{
    private Type? _parentStateType;
    private object?[]? _parentStateParams;

    protected override Task? Work => Tile.Task;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Found by type among the arguments, the parent's parameters being an array nested in
        // them; both stay null when the dialog was opened without a parent.
        _parentStateType = args.OfType<Type>().LastOrDefault();
        _parentStateParams = args.OfType<object?[]>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        Heard.Removed(GameInfo.TaskManager.TileRoadTasks, task =>
        {
            // The end of this tile's work makes the chosen texts and refund outdated; work on
            // other tiles doesn't matter.
            if (task.Tile.Id == Tile.Id) Exit();
        });
        if (Work is TileRoadsConstruction construction)
        {
            StateBehaviour.SetTexts("destroy_building_confirm.cancel", "buttons.cancel");
            ShowRefund(GameInfo.Rules.GetRoadsCancelPrice(construction.Level), FreeCapacity);
        }
        else
        {
            StateBehaviour.SetTexts("destroy_roads_confirm.text", "buttons.destroy");
            ShowRefund(GameInfo.Rules.GetRoadsDestroyPrice(Tile.RoadsLevel), FreeCapacity);
        }
    }

    protected override void OnConfirmButtonClicked()
    {
        if (Work != null) Commands?.CancelRoads(Tile);
        else Commands?.DestroyRoads(Tile);
    }

    protected override void OnCloseButtonClicked()
    {
        base.OnCloseButtonClicked();
        // Both are needed to open the parent as it was; without either, closing ends with the
        // exit.
        if (_parentStateType != null && _parentStateParams != null) StateManager.PushState(_parentStateType, _parentStateParams);
    }
}
