/*
 * Keeps the building menu of the selected cell up to date and answers its buttons.
 * UpdateBuildingMenu hides or fills the menu and asks GetBoostPrice for the price, which is kept
 * in _boost between calls. A click goes with the selected cell to _buttonController, while changes
 * of buildings redraw the damage range. SubscribeForEvents and UnsubscribeFromEvents form a pair,
 * and both need GameUi, GameInfo and GameCommands.
 */
namespace Brindlemor.Game.GameControllers;

public partial class GameMapController
{
    /// <summary>
    /// The last price, with the task and queue that it was worked out for. At first the task is
    /// null, so the first call works it out.
    /// </summary>
    private (Task Task, Task[] Queue, int Price) _boost;

    private void SubscribeForEvents()
    {
        GameUi.SubtileView.MenuButtonClicked += OnMenuButtonClicked;
        GameUi.MapView.CapitalTileButtonClicked += OnCapitalTileButtonClicked;
        GameUi.MapView.CapitalChatButtonClicked += OnCapitalChatButtonClicked;
        GameInfo.Map.Buildings.ObjectChanged += OnBuildingChanged;
        GameInfo.Map.Buildings.ObjectRemoved += OnBuildingRemoved;
        if (GameCommands.ServerEvents is { } events) events.BonusChestCollected += OnBonusChestCollected;
    }

    /// <summary>
    /// Must mirror SubscribeForEvents: a handler that is left out here goes on being called, and
    /// its publisher keeps this controller in memory.
    /// </summary>
    private void UnsubscribeFromEvents()
    {
        GameUi.SubtileView.MenuButtonClicked -= OnMenuButtonClicked;
        GameUi.MapView.CapitalTileButtonClicked -= OnCapitalTileButtonClicked;
        GameUi.MapView.CapitalChatButtonClicked -= OnCapitalChatButtonClicked;
        GameInfo.Map.Buildings.ObjectChanged -= OnBuildingChanged;
        GameInfo.Map.Buildings.ObjectRemoved -= OnBuildingRemoved;
        if (GameCommands.ServerEvents is { } events) events.BonusChestCollected -= OnBonusChestCollected;
    }

    private void UpdateBuildingMenu()
    {
        var menu = GameUi.SubtileView;
        // The menu is hidden while another screen is on top or no cell is selected.
        if (!IsActive || SelectedTile is not { } tile)
        {
            menu.Visible = false;
            return;
        }
        var isAvailable = _pushParams.IsBuildingMenuAvailableForTile(tile.UserId);
        menu.UpdateMenu(tile, isAvailable);
        // Task and queue are chosen as in GameButtonsController.Boost, so the price shown is the
        // one that a click is measured against. Change both together.
        if (isAvailable && (tile.Task ?? (Task?)tile.Building?.Task) is { } task)
            menu.UpdateBoostPrice(GetBoostPrice(task, tile.Task != null ? tile.QueuedTasks : tile.Building!.QueuedTasks), isEnabled: true);
    }

    /// <summary>The price of a task changes with nothing but the tasks, so it is not worked out in every frame.</summary>
    private int GetBoostPrice(Task task, Task[] queue)
    {
        // The queue is compared as an array object, so a new array means a new price even if it
        // holds the same tasks. Until the task is initialized, the price is worked out at each
        // call.
        if (_boost.Task != task || _boost.Queue != queue || !task.IsInitialized)
        {
            _boost = (task, queue, (GameInfo.Rules.GetBoostPrice(task) + GameInfo.Rules.GetBoostPrice(queue)).Boosters);
        }
        return _boost.Price;
    }

    private void OnMenuButtonClicked(SubtileButtonId buttonId)
    {
        // The cell is the one selected at the moment of the click; without one the click is
        // dropped.
        if (SelectedTile is { } tile) _buttonController?.BuildingButtonAction(buttonId, tile);
    }

    private void OnTileInfoClicked()
    {
        if (SelectedTile is { } tile) _buttonController?.OnTileInfoClicked(tile);
    }

    /// <summary>Shows how far the player's building on the selected cell shoots; most don't, and none does that is still being built.</summary>
    private void ShowDamageRange(ITileBuilding? building)
    {
        var shoots = building != null && building.UserId == GameInfo.Player.Id && GameRules.IsBuildingHaveDamageRange(building.Type)
            && building is not { Level: 0, Task: TileBuildingConstruction };
        MapObjectsManager.MapRadiusView.SetNewDamageRange(_selectedTileId, shoots ? GameInfo.Rules.GetBuildingDamageRange(building!.Type, building.Level) : -1);
    }

    private void OnBuildingChanged(object? sender, RemoteObjectEventArgs<ITileBuilding> args)
    {
        // Changes elsewhere on the map leave the range as it is.
        if (args.Object.Position == _selectedTileId) ShowDamageRange(args.Object);
    }

    private void OnBuildingRemoved(object? sender, RemoteObjectEventArgs<ITileBuilding> args)
    {
        // Null makes ShowDamageRange pass -1 for the cell, which stays selected.
        if (args.Object.Position == _selectedTileId) ShowDamageRange(null);
    }

    private void OnCapitalTileButtonClicked(int userId)
    {
        if (GameInfo.Users.GetValue(userId) is { } user) GameAppTools.OpenStrongholdDiplomacyDialog(user);
    }

    private void OnCapitalChatButtonClicked(int userId)
    {
        if (GameInfo.Users.GetValue(userId) != null) GameUi.Chat.OpenPrivateChat(userId);
    }

    private void OnBonusChestCollected(object? sender, BonusChestCollectedEventArgs args)
    {
        // A chest without a view on the map moves no camera and has nothing to open.
        if (MapObjectsManager.BonusChests.GetView(args.BonusChest.Position) is not { } chest) return;
        GameAppTools.MapNavigationTools.MoveCameraOnTile(args.BonusChest.Position, 0.5f);
        chest.Collect(GameUi.MapFrames, args.Rewards ?? new RewardInfo());
    }
}
