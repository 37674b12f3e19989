/*
 * Draws one cell of the world map from its tile: land, map sign, bonus chest, selection mark, and
 * a frame with emblem and name over another ruler's stronghold. OnUpdate sets each part from the
 * tile as it is now, without comparing it with the last state, so it can be repeated. The models
 * sit in slots and the frame in a field; Dispose gives them all back.
 */
namespace Brindlemor.Game.GameMap.World;

/// <summary>A cell of the map of the world, with what lies on it and the name of who rules there.</summary>
public sealed class WorldQuiltar : QuiltarView, IQuiltarWorldTileView
{
    private ModelSlot _basement;
    private ModelSlot _mapSign;
    private ModelSlot _bonusChest;
    private ModelSlot _selection;
    private IUiCapitalFrame? _capitalFrame;

    public required WorldQuiltarMap Map { get; init; }
    public required IGameResources GameResources { get; init; }
    public required IWorldMapUi MapUi { get; init; }

    public override void SetSelection(bool value) => Show(ref _selection, value, ObjectTypeId.WorldTileSelection);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var tile = Model!;
        // A cell that isn't enabled is drawn as Ridge, whatever its own type.
        var land = tile.IsEnabled ? tile.Type : TileTypeId.Ridge;
        _basement.Show(GameResources, GameResources.GetTileWorldTypeId(land, tile.Seed, tile.IsStronghold, tile.IsNeutralCamp), Host);
        ShowRuler(tile);
        Show(ref _mapSign, tile.MapSign != null, ObjectTypeId.WorldMapSign);
        Show(ref _bonusChest, tile.BonusChest != null, ObjectTypeId.WorldBonusChest);
        // Only puts the mark on; taking it off is left to SetSelection(false).
        if (Map.SelectedTileId == tile.Position) SetSelection(true);
    }

    protected override void Dispose(bool disposing)
    {
        _capitalFrame?.Dispose();
        _capitalFrame = null;
        _basement.Release();
        _mapSign.Release();
        _bonusChest.Release();
        _selection.Release();
        base.Dispose(disposing);
    }

    /// <summary>The player knows his own.</summary>
    private void ShowRuler(TileInfo tile)
    {
        var ruler = tile.IsStronghold ? GameInfo.Instance?.Users.GetValue(tile.UserId) : null;
        // Holds when there is no ruler and when he is the player: the frame goes, so a cell that
        // changes hands keeps no old name.
        if (ruler is not { IsPlayer: false })
        {
            _capitalFrame?.Dispose();
            _capitalFrame = null;
            return;
        }
        _capitalFrame ??= MapUi.WorldMapFrames.CreateCapitalFrame(Host);
        _capitalFrame.SetUserIcon(GameResources.UserEmblems.PictureOf(ruler.EmblemId));
        _capitalFrame.SetUserName(ruler.Name);
        _capitalFrame.UpdateFrame();
    }

    private void Show(ref ModelSlot slot, bool isShown, ObjectTypeId type)
    {
        if (isShown) slot.Show(GameResources, GameResources.GetObjectTypeId(type), Host);
        else slot.Release();
    }
}
