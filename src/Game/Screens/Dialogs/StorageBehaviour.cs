/*
 * Shows stored goods as a grid of cells, with the player's totals above and a button to the market
 * below. StorageScene builds the widgets and gives StorageBehaviour a factory for cells, which
 * Initialize calls for each resource worth showing. The cells are filled once from the stock
 * passed in, while the counters above are read again from the kept statistics in each Step.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class StorageBehaviour : QuiltarBehaviour<StorageState>, ISteps
{
    /// <summary>
    /// Null until Initialize; Step does nothing before that.
    /// </summary>
    private RealmStatistics? _playerStats;

    public required Label Title { get; init; }
    public required Button Back { get; init; }
    public required UiHudAnimation Hud { get; init; }
    /// <summary>
    /// Each call puts another cell into the grid, so it is called just for a resource that will be
    /// shown.
    /// </summary>
    public required Func<StorageContentElementBehaviour> CreateResource { get; init; }
    public required FallDownDialogAnimation AppearAnimation { get; init; }
    public required Label EmptyStorageMessage { get; init; }
    public required Label InfoMessage { get; init; }
    public required Button MarketButton { get; init; }

    /// <summary>
    /// Meant for one call per opened dialog: cells are added and none is taken away, so a second
    /// call would append another set.
    /// </summary>
    public void Initialize(RealmStatistics playerStats, ResourceArray stock)
    {
        _playerStats = playerStats;
        var resources = RequireDependency<IGameResources>();
        foreach (var (type, amount) in stock)
        {
            // Leaves out what is used up and what the rules don't count as storage goods. A stock
            // with 50 of one storage resource, 0 of another and 20 of a kind that isn't stored
            // gives one cell.
            if (amount <= 0 || !GameRules.IsStorageResource(type)) continue;
            var row = CreateResource();
            row.ResourceName.Text = MessageHelpers.GetLocalizedResourceTypeName(type);
            row.ResourceValue.SetResource(resources, type, amount);
        }
        // Goes by the storage resources, as the cells do, so other kinds in the stock don't keep
        // the message away.
        EmptyStorageMessage.IsVisible = stock.SumOfStorageResources == 0;
        AppearAnimation.Play();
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
        MarketButton.Clicked += OnButtonClick;
        // The state is looked up at the click, not here, and without one nothing opens. The
        // general click handler was added first, so it runs before the market is opened.
        MarketButton.Clicked += () => ParentState?.OpenMarketDialog();
    }
}

/// <summary>One kind of goods in a storehouse.</summary>
public sealed class StorageContentElementBehaviour : Component
{
    public required ResourceValueBehaviour ResourceValue { get; init; }
    public required Label ResourceName { get; init; }
}

internal static class StorageScene
{
    /// <summary>
    /// Used for the grid, for each row in it and for placing what a row holds, so all three change
    /// together.
    /// </summary>
    private const float CellWidth = 340;
    private const float CellHeight = 386;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var page = ui.Page();
        var coins = page.NextCounter("coins");
        var crystals = page.NextCounter("crystal", canBuy: true);
        var storage = page.NextCounter("storage");
        var cells = page.CardGrid(5, CellWidth, CellHeight);
        var panel = page.Panel(136);
        ui.Tooltip();
        panel.Picture(98, 68, 60, "info");

        var hud = page.Add(new UiHudAnimation { QuilcoinsText = coins.Text, BoosterText = crystals.Text, StorageText = storage.Text });
        ui.Screen.Add(new ResourcesHudContainerBehaviour { Hud = hud, QuilnitesPivot = crystals.Area, BuyQuilniteButton = crystals.Buy });
        // The factory closes over the grid, so the behaviour can add cells without knowing how
        // they are laid out.
        var view = new StorageBehaviour
        {
            Title = page.Title,
            Back = page.Back,
            Hud = hud,
            CreateResource = () => Row(ui.Row(cells, "row", CellWidth, CellHeight)),
            AppearAnimation = page.Add(new FallDownDialogAnimation { ContentPanel = cells.Rect }),
            EmptyStorageMessage = page.Text(Theme.Text.Of(28).In(Theme.Muted), 960, 516, 1400, TextAlign.Center),
            InfoMessage = panel.Text(Theme.Text.Of(28), 146, 68, 1300),
            MarketButton = panel.Button(1490, 20, 360, 96, ButtonStyle.Primary, 36),
        };
        view.MarketButton.Host.Add(new ButtonTooltipController { DisableLocalizedTextId = "storage_state.no_market" });
        page.Back.Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static StorageContentElementBehaviour Row(Area cell)
    {
        // Half of 340 is 170, the line on which halo, picture, amount and name are centred. The
        // texts are 340 - 24 = 316 wide, which leaves 12 on either side.
        const float middle = CellWidth / 2;
        cell.Halo(middle, 150, 118);
        // Joins picture and number, so that the one SetResource call in Initialize fills both.
        var amount = new Amount(cell.Picture(middle, 150, 168), cell.Text(Theme.Number.Of(42), middle, 290, CellWidth - 24, TextAlign.Center)) { Area = cell };
        return cell.Add(new StorageContentElementBehaviour
        {
            ResourceValue = cell.Add(new ResourceValueBehaviour { Amount = amount }),
            ResourceName = cell.Text(Theme.Text.In(Theme.Muted), middle, 342, CellWidth - 24, TextAlign.Center),
        });
    }
}
