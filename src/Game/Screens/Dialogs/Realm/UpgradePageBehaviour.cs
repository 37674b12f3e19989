/*
 * Drives an UpgradePage for one building: Initialize keeps the tile and makes the cards, and each
 * Step reads the building again and passes its state to the cards, the progress and the page.
 * Subclasses supply the cards and the way to cancel.
 */
namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>A building with a card for everything that it can improve, and the upgrade it works on.</summary>
public abstract class UpgradePageBehaviour<TState, TTask> : QuiltarBehaviour<TState>, Engine.Scenes.ISteps
    where TState : BuildingWorkState
    where TTask : TileBuildingTask
{
    private UpgradeCardBehaviour[] _cards = [];
    private TileInfo? _tile;

    public required UpgradePage Page { get; init; }
    public required UpgradeProgressBehaviour<TTask> Progress { get; init; }

    public GameInfo GameInfo { get; private set; } = null!;
    public ITileBuilding? Building => _tile?.Building;

    /// <summary>
    /// A task of another kind gives null, just as no task does, so the progress is hidden for both.
    /// </summary>
    protected TTask? CurrentTask => Building?.Task as TTask;

    public void Initialize(GameInfo gameInfo, TileInfo tile)
    {
        if (tile.Building is not { } building) return;
        (GameInfo, _tile) = (gameInfo, tile);
        Page.Name(building.Type);
        _cards = CreateCards(building);
        // Fills the page once before the entrance starts.
        Step(0);
        Page.Appear();
    }

    public void Step(float seconds)
    {
        if (Building is not { } building) return;
        foreach (var card in _cards) card.Refresh(GameInfo, building);
        // Has to come before the page: it switches the host that the next line reads.
        Progress.Refresh(CurrentTask, GameInfo);
        Page.Refresh(GameInfo.RealmStats, isWorking: Progress.Host.Active);
    }

    protected internal override void OnStart()
    {
        Page.Work.Cancel.Clicked += OnButtonClick;
        Page.Work.Cancel.Clicked += CancelWork;
    }

    protected abstract UpgradeCardBehaviour[] CreateCards(ITileBuilding building);

    protected abstract void CancelWork();
}
