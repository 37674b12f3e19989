using Brindlemor.Game.Ui;

namespace Brindlemor.Game.GameControllers;

// A tap belongs to the first that takes it: what stands on the map, a box over the cell, the selected army, an army on the cell, the cell.
public partial class GameMapController
{
    /// <summary>The cell that was clicked last; none after a click on goods, behind which another cell than theirs is seen.</summary>
    private TileId _tappedTileId = TileId.Invalid;

    /// <summary>Under it stands who has joined two armies here, and needs no advice on it, not even after a night.</summary>
    private string JoinerKey => Stage.Device.SettingsPrefix + "joined_armies";

    protected override void OnMapObjectTap(IMapObject mapObject)
    {
        if (IsSecondTap) return;
        _tappedTileId = TileId.Invalid;
        if (mapObject is IResourceBox box) OnResourceBoxTap(box);
    }

    protected override void OnTileTap(IQuiltarTileView tileView)
    {
        if (tileView.Model is not { } tile || IsSecondTap && !IsGoal(tile) && !IsArmyLeft(tile)) return;
        // What it does now is not to be undone by a third click.
        IsSecondTap = false;
        _tappedTileId = tile.Position;
        if (IsFounding)
        {
            OnRealmSiteTap(tile);
            return;
        }
        if (!_pushParams.IsTileSelectionAllowed(tile.Position)) return;
        if (MapObjectsManager.ResourceBoxes.GetView(tile.Position) is { Interactable: true } box) OnResourceBoxTap(box);
        else if (Orders.SelectedGroup() is { } selected) OnTapWithGroup(selected, tile);
        else if (tile.Position == _selectedTileId) DeselectTile();
        else SelectItem(tile);
    }

    protected override void OnMarchingGroupTap(UnitGroup group)
    {
        if (IsFounding || IsSecondTap || !_pushParams.IsTileSelectionAllowed(group.Position)) return;
        DeselectTile();
        Orders.UnitGroupTapped(group);
    }

    private void OnRealmSiteTap(TileInfo tile)
    {
        if (!_pushParams.IsGroupTransitionToTileAllowed(tile.Position)) return;
        Orders.RealmSelectionState();
        if (GameInfo.UnitManager.Groups.SelectOne(tile.Position) == null && tile is { IsNeutral: true, IsPassable: true }) Orders.TileTapped(tile.Position);
    }

    private void OnTapWithGroup(UnitGroup selected, TileInfo tile)
    {
        if (selected.Position == tile.Position)
        {
            Orders.UnitGroupTapped(selected);
            SelectTile(tile);
        }
        else if (selected is not { IsTaskAssigned: false, IsEmpty: false } || selected.UserId != GameInfo.Player.Id)
        {
            if (selected.Task is UnitRoute) AdviseToStop(selected, tile);
            SelectItem(tile);
        }
        else if (FindVisibleGroup(tile) is { } group)
        {
            Advise(selected, group);
            Orders.UnitGroupTapped(group);
        }
        else if (_pushParams.IsGroupTransitionToTileAllowed(tile.Position))
        {
            Orders.TileTapped(tile.Position);
        }
    }

    /// <summary>What the player may want of the other army can be had only from beside it.</summary>
    private void Advise(UnitGroup selected, UnitGroup other)
    {
        if (!GameHelpers.IsBeginner(GameInfo.Player)) return;
        var isBeside = TileHelpers.GetTileDistance(selected.Position, other.Position) <= 1;
        if (other.UserId != GameInfo.Player.Id)
        {
            if (!isBeside && GameInfo.Users.CanAttack(other.UserId)) Tell("game.go_beside_to_attack", other.Position);
        }
        else if (!other.IsTaskAssigned)
        {
            const string advice = "game.go_beside_to_join";
            // Two heroes find no sign even there. It is said once: whoever leads both goes from one to the other all the time.
            var isNews = selected.Hero != null && other.Hero != null
                ? _advice.Add(advice)
                : !isBeside && Stage.Preferences.GetInt(JoinerKey) != GameInfo.Player.Id;
            if (isNews) Tell(advice, other.Position);
        }
    }

    /// <summary>Whoever clicks free land may want the army to go there instead.</summary>
    private void AdviseToStop(UnitGroup selected, TileInfo tile)
    {
        if (!GameHelpers.IsBeginner(GameInfo.Player) || selected.UserId != GameInfo.Player.Id) return;
        if (tile is not { IsNeutral: true, IsPassable: true } || FindVisibleGroup(tile) != null) return;
        if (Map.GetView(tile.Position)?.BasementPivot is { } anchor)
            GameUi.MapFrames.ShowDisappearTextFrame(anchor, "game.stop_first".Localized(), Theme.White);
    }

    /// <summary>An army hides the cell that it stands on.</summary>
    private void SelectItem(TileInfo tile)
    {
        if (FindVisibleGroup(tile) is { } group)
        {
            DeselectTile();
            Orders.UnitGroupTapped(group);
        }
        else
        {
            SelectTile(tile);
        }
    }

    /// <summary>The first click has chosen nothing, but closed the menu of the house behind the army, or taken what lay over it.</summary>
    private bool IsArmyLeft(TileInfo tile) =>
        tile.Position == _tappedTileId && _selectedTileId == TileId.Invalid && Orders.SelectedGroup() == null && FindVisibleGroup(tile) != null;

    private UnitGroup? FindVisibleGroup(TileInfo tile) =>
        GameInfo.UnitManager.Groups.SelectOne(tile.Position) is { } group && GameRules.IsGroupVisibleOnTile(GameInfo, group) ? group : null;

    private void OnResourceBoxTap(IResourceBox box)
    {
        if (!box.Interactable)
        {
            if (box.RootTransform is { } anchor) GameUi.MapFrames.ShowDisappearTextFrame(anchor, "market_state.storage_warning".Localized(), Theme.Bad);
            return;
        }
        var stats = GameInfo.RealmStats;
        var storage = stats.GetStorage(box.MapPosition);
        if (storage.IsEmpty || GameInfo.Map.GetValue(box.MapPosition) is not { } tile)
        {
            box.Dispose();
            return;
        }

        var fitting = stats.GetFitting(storage);
        box.CreateLootFrame(GameUi, fitting);
        // What finds no room stays in the box.
        if ((storage - fitting).IsEmpty) box.PlayCollectAnimation();
        GameCommands.Tiles?.CollectResources(tile);
        MapObjectsManager.ResourceBoxes.UpdateView();
        Stage.Log.Raise(SelectResourceBoxEvent, tile, nameof(SelectResourceBoxEvent));
    }
}
