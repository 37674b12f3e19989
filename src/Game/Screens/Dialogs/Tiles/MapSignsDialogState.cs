/*
 * Ties the sign dialog to the game: OnPush keeps the tile and the commands, OnLevelLoaded looks up
 * the sign at the tile's position for the behaviour, and SaveMapSign puts a new one on the same
 * tile.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Reads the sign of a cell, or puts one up where there is none.</summary>
public sealed class MapSignsDialogState : QuiltarState
{
    private IGameCommands _commands = null!;
    private TileInfo _tile = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>
    /// Without tile commands the call is skipped silently.
    /// </summary>
    public void SaveMapSign(string text, UserGroupId targetGroupId) => _commands.Tiles?.CreateMapSign(_tile, text, targetGroupId);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        (_tile, _commands) = args.Need<TileInfo, IGameCommands>("TileInfo and IGameCommands_Buildings are expected as state arguments");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var gameInfo = GameInfo.Instance!;
        ContentManager.GetComponent<MapSignsDialogBehaviour>()!.Initialize(gameInfo.Map.MapSigns.SelectOne(_tile.Position), gameInfo);
    }
}
