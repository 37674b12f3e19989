/*
 * Keeps the tile it was pushed with and, once the level is loaded, gives it to the behaviour
 * together with the shared GameInfo.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What a cell is and what it yields.</summary>
public sealed class TileInfoDialogState : QuiltarState
{
    private TileInfo _tile = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>
    /// Both arguments are asked for, but just the tile is kept.
    /// </summary>
    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_, _tile) = args.Need<GameInfo, TileInfo>("GameInfo, TileInfo and IGameCommands are expected as state arguments");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<TileInfoDialogBehaviour>()!.Initialize(_tile, GameInfo.Instance!);
    }
}
