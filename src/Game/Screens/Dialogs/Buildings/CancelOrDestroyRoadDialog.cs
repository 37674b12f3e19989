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
        _parentStateType = args.OfType<Type>().LastOrDefault();
        _parentStateParams = args.OfType<object?[]>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        GameInfo.TaskManager.TileRoadTasks.ObjectRemoved += OnTaskRemoved;
        GameInfo.Map.ObjectChanged += OnTileChanged;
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

    protected override void OnPop()
    {
        GameInfo?.TaskManager.TileRoadTasks.ObjectRemoved -= OnTaskRemoved;
        GameInfo?.Map.ObjectChanged -= OnTileChanged;
        base.OnPop();
    }

    protected override void OnConfirmButtonClicked()
    {
        if (Work != null) Commands?.CancelRoads(Tile);
        else Commands?.DestroyRoads(Tile);
    }

    protected override void OnCloseButtonClicked()
    {
        base.OnCloseButtonClicked();
        if (_parentStateType != null && _parentStateParams != null) StateManager.PushState(_parentStateType, _parentStateParams);
    }

    private void OnTaskRemoved(object? sender, RemoteObjectEventArgs<TileRoadsConstruction> args)
    {
        if (args.Object.Tile.Id == Tile.Id) Exit();
    }

    private void OnTileChanged(object? sender, RemoteObjectEventArgs<TileInfo> args)
    {
        if (args.Object.Id == Tile.Id && args.Object.UserId != GameInfo.Player.Id) Exit();
    }
}
