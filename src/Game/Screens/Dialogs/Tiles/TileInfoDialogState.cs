namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What a cell is and what it yields.</summary>
public sealed class TileInfoDialogState : QuiltarState
{
    private TileInfo _tile = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        const string complaint = "GameInfo, TileInfo and IGameCommands are expected as state arguments";
        args.Need<GameInfo>(complaint);
        _tile = args.Need<TileInfo>(complaint);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<TileInfoDialogBehaviour>()!.Initialize(_tile, GameInfo.Instance!.Rules);
    }
}
