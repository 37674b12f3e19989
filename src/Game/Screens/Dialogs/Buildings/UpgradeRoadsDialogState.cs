/*
 * Keeps the tile and the commands behind the road dialog. OnPush takes both from the arguments,
 * and OnLevelLoaded needs them to fill the view and keep it fresh. An upgrade sends its command
 * and leaves, while destroying goes through a confirmation dialog first.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>The roads of a cell, and what a better level costs.</summary>
public sealed class UpgradeRoadsDialogState : QuiltarState
{
    private IGameCommands_Tiles _commands = null!;
    private TileInfo _tile = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void UpgradeRoads()
    {
        _commands.CreateOrUpgradeRoads(_tile);
        Exit();
    }

    /// <summary>Asks first; whoever says no comes back.</summary>
    public void DestroyRoad() => StateManager.SetState<CancelOrDestroyRoadDialog>(_tile, GetType(), new object?[] { _tile, _commands });

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_tile, _commands) = args.Need<TileInfo, IGameCommands_Tiles>("TileInfo and IGameCommands_Buildings are expected as state arguments");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var (view, gameInfo) = (ContentManager.GetComponent<UpgradeRoadDialogBehaviour>()!, GameInfo.Instance!);
        Heard.Synced(gameInfo.TaskManager, Update);
        Heard.Synced(gameInfo.RealmStats, Update);
        this.CloseWith(_tile, gameInfo);
        // Fills the view right away, without waiting for a change in tasks or stats to be heard.
        Update();

        void Update() => view.Initialize(_tile, gameInfo);
    }
}
