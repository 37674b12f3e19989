namespace Brindlemor.Game.GameControllers;

/// <summary>
/// The building menu, for the cell that it is given. Whoever looks at a cell, from afar or from close up, gives it anew in every frame;
/// what is pressed happens to the cell that was shown.
/// </summary>
public sealed class CellMenu : IDisposable
{
    private readonly GameInfo _gameInfo;
    private readonly IGameUi_Subtile _view;
    private readonly GameButtonsController _buttons;
    private readonly Predicate<int> _isAvailable;
    private TileInfo? _tile;
    private (Task Task, Task[] Queue, long Stamp, int Price) _boost;

    /// <param name="isAvailable">Whether the player may do something on cells of this owner.</param>
    public CellMenu(GameInfo gameInfo, IGameUi_Subtile view, GameButtonsController buttons, Predicate<int> isAvailable)
    {
        (_gameInfo, _view, _buttons, _isAvailable) = (gameInfo, view, buttons, isAvailable);
        view.MenuButtonClicked += OnMenuButtonClicked;
    }

    /// <param name="tile">None hides the menu.</param>
    public void Show(TileInfo? tile)
    {
        _tile = tile;
        if (tile == null)
        {
            _view.Visible = false;
            return;
        }
        var isAvailable = _isAvailable(tile.UserId);
        _view.UpdateMenu(tile, isAvailable);
        if (isAvailable && (tile.Task ?? (Task?)tile.Building?.Task) is { } task)
            _view.UpdateBoostPrice(GetBoostPrice(task, tile.Task != null ? tile.QueuedTasks : tile.Building!.QueuedTasks), isEnabled: true);
    }

    public void Dispose()
    {
        _view.MenuButtonClicked -= OnMenuButtonClicked;
        Show(null);
    }

    /// <summary>The price of a task changes with nothing but the tasks, so it is not worked out in every frame.</summary>
    private int GetBoostPrice(Task task, Task[] queue)
    {
        var stamp = task.Timestamp;
        foreach (var waiting in queue) stamp += waiting.Timestamp;
        if (_boost.Task != task || _boost.Queue != queue || _boost.Stamp != stamp)
        {
            _boost = (task, queue, stamp, (_gameInfo.Rules.GetBoostPrice(task) + _gameInfo.Rules.GetBoostPrice(queue)).Boosters);
        }
        return _boost.Price;
    }

    private void OnMenuButtonClicked(SubtileButtonId buttonId)
    {
        if (_tile != null) _buttons.BuildingButtonAction(buttonId, _tile);
    }
}
