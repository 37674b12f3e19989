/*
 * Lists stored goods, one row for each resource type, and shows the realm's resources and storage
 * filling in the HUD. StorageState calls Initialize first and ShowStock after each sync. Step
 * refreshes only the HUD, from the statistics kept in _playerStats, while the rows wait for the
 * next ShowStock. OnStart writes the fixed texts and connects the market button.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class StorageBehaviour : QuiltarBehaviour<StorageState>, ISteps
{
    /// <summary>
    /// Rows are made when a type first appears and are kept after that; Host.Active tells whether
    /// one is shown.
    /// </summary>
    private readonly Dictionary<ResourceTypeId, StorageContentElementBehaviour> _rows = [];
    private RealmStatistics? _playerStats;

    public required Label Title { get; init; }
    public required Button Back { get; init; }
    public required UiHudAnimation Hud { get; init; }
    public required Func<StorageContentElementBehaviour> CreateResource { get; init; }
    public required FallDownDialogAnimation AppearAnimation { get; init; }
    public required Label EmptyStorageMessage { get; init; }
    public required Label InfoMessage { get; init; }
    public required Button MarketButton { get; init; }

    public void Initialize(RealmStatistics playerStats, ResourceArray stock)
    {
        _playerStats = playerStats;
        ShowStock(stock);
        Step(0);
        Hud.Settle();
    }

    public void ShowStock(ResourceArray stock)
    {
        var resources = RequireDependency<IGameResources>();
        // ToHashSet copies the visible rows before they are switched off. A lazy query would run
        // after the changes, and the comparison at the end would find no difference.
        var before = _rows.Values.Where(row => row.Host.Active).ToHashSet();
        // All go off first, so a type that is gone from the stock or has sunk to 0 stays hidden.
        foreach (var row in _rows.Values) row.Host.Active = false;
        foreach (var (type, amount) in stock)
        {
            if (amount <= 0 || !GameRules.IsStorageResource(type)) continue;
            if (!_rows.TryGetValue(type, out var row))
            {
                _rows.Add(type, row = CreateResource());
                row.ResourceName.Text = MessageHelpers.GetLocalizedResourceTypeName(type);
            }
            row.Host.Active = true;
            row.ResourceValue.SetResource(resources, type, amount);
        }
        EmptyStorageMessage.IsVisible = stock.SumOfStorageResources == 0;
        // Cards that have fallen into their places make no room for others.
        if (!before.SetEquals(_rows.Values.Where(row => row.Host.Active))) AppearAnimation.Play();
    }

    public void Step(float seconds)
    {
        if (_playerStats == null) return;
        Hud.SetResource(_playerStats.Resources);
        Hud.SetStorage(_playerStats.StorageFilling, _playerStats.TotalStorageCapacity);
    }

    protected internal override void OnStart()
    {
        Title.Text = MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Storage, 0);
        Back.Text = "buttons.back".Localized();
        EmptyStorageMessage.Text = "storage_state.empty".Localized();
        InfoMessage.Text = "storage_state.info".Localized();
        MarketButton.Text = MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Market, 0);
        // Handlers run in the order they were added, so OnButtonClick comes before the market
        // opens.
        MarketButton.Clicked += OnButtonClick;
        MarketButton.Clicked += () => ParentState?.OpenMarketDialog();
    }
}
