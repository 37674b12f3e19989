using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameControllers;

/// <summary>What can be done with the cell that is shown from close up: its building menu, its land, and signs for other players.</summary>
public sealed class GameTileController : GameTileControllerBase, ISteps
{
    private GameButtonsController? _buttonController;
    private CellMenu? _menu;

    public void Step(float seconds)
    {
        if (!IsFlying) UpdateUi();
    }

    /// <summary>Brings the menu and the buttons in line with the cell.</summary>
    public void UpdateUi()
    {
        if (_menu == null) return;
        var tile = Tile?.Model;
        _menu.Show(IsActive ? tile : null);
        GameUi.TileView.MapSignsEnabled = IsActive && tile is { UserId: UserIds.Nobody or UserIds.Bandits };
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        // Whoever says nothing of it lets the player act on his own cells.
        Predicate<int> isAvailable = args.OfType<PushParams>().FirstOrDefault()?.IsBuildingMenuAvailableForTile ?? (ownerId => ownerId == GameInfo.Player.Id);
        _buttonController = new GameButtonsController(GameInfo, AppTools!, GameAppTools, GameCommands, GameUi.Notifications);
        _menu = new CellMenu(GameInfo, GameUi.SubtileView, _buttonController, isAvailable);
        GameUi.TileView.TileInfoClicked += OnTileInfoClicked;
        GameUi.TileView.MapSignsClicked += OnMapSignsClicked;
    }

    protected override void OnDeactivate()
    {
        _menu?.Show(null);
        GameUi.TileView.Enabled = false;
        base.OnDeactivate();
    }

    protected override void OnPop()
    {
        GameUi.TileView.Enabled = false;
        GameUi.TileView.TileInfoClicked -= OnTileInfoClicked;
        GameUi.TileView.MapSignsClicked -= OnMapSignsClicked;
        _menu?.Dispose();
        _menu = null;
        _buttonController?.Dispose();
        _buttonController = null;
        base.OnPop();
    }

    private void OnTileInfoClicked()
    {
        if (Tile?.Model is { } tile) _buttonController?.OnTileInfoClicked(tile);
    }

    private void OnMapSignsClicked()
    {
        if (Tile?.Model is { } tile) GameAppTools.OpenMapSignsDialog(tile);
    }

    public sealed record PushParams
    {
        /// <summary>Whether the building menu acts on cells of this owner.</summary>
        public required Predicate<int> IsBuildingMenuAvailableForTile { get; init; }
    }
}
