/*
 * Lets the player swap one resource for another at the rate that the rules give for the pair.
 * RefreshContent must come first: it builds a button per traded resource for each side, keeps the
 * GameInfo and picks a pair, one that can be exchanged if there is any. Clicks on those buttons
 * change the pair through OnResourceButtonClicked, and ResetSlider then puts the slider back to
 * zero. Step reads stock and storage anew at each call and lets ShowSlider set limits, amounts and
 * warnings. OnTradeClicked hands the chosen amount to the MarketState found through the parents.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>The player chooses what to give, what to get for it, and how much.</summary>
public sealed class MarketDialogExchangeBehaviour : TavroScenelet, ISteps
{
    /// <summary>Everything but Quilnite.</summary>
    private static readonly ResourceTypeId[] Traded = [.. Enum.GetValues<ResourceTypeId>().Where(type => type != ResourceTypeId.Quilnite)];

    private readonly List<MarketDialogResourceClickableBehaviour> _myResourceButtons = [];
    private readonly List<MarketDialogResourceClickableBehaviour> _targetResourceButtons = [];
    private GameInfo? _gameInfo;
    private ResourceTypeId _myResourceSelected;
    private ResourceTypeId _targetResourceSelected = ResourceTypeId.Stone;

    public required Label Description { get; init; }
    public required Label MyResourcesText { get; init; }
    public required Label TargetResourcesText { get; init; }
    public required Label ExchangeRates { get; init; }

    /// <summary>Takes the place of the rate when nothing can be exchanged.</summary>
    public required Label WarningText { get; init; }
    public required ResourceValueBehaviour MyResource { get; init; }
    public required ResourceValueBehaviour TargetResource { get; init; }

    /// <summary>How often the rate is exchanged.</summary>
    public required Slider Slider { get; init; }
    public required Button PlusButton { get; init; }
    public required Button MinusButton { get; init; }
    public required Button TradeButton { get; init; }

    /// <summary>Makes a button among those that the player gives, or those that he gets.</summary>
    public required Func<bool, MarketDialogResourceClickableBehaviour> CreateResourceButton { get; init; }

    /// <summary>
    /// The rate of the chosen pair: Value1 is given and Value2 comes back for one step of the
    /// slider. It needs _gameInfo, so only code that runs after RefreshContent may ask.
    /// </summary>
    private MarketResourceExchangeRate TradeData => _gameInfo!.Rules.GetTradeData(_myResourceSelected, _targetResourceSelected);

    /// <summary>How often a rate can be exchanged: as often as the stock lasts, and as long as there is room for what comes.</summary>
    public static int GetMaxExchangeSteps(
        int count, ResourceTypeId from, ResourceTypeId to, MarketResourceExchangeRate rate, RealmStatistics stats)
    {
        // Whole steps only: 100 held at a rate of 3 : 2 make 33 steps, and one piece stays behind.
        // A rate that takes nothing counts as no exchange, which also keeps the division from
        // failing.
        var steps = rate.Value1 == 0 ? 0 : count / rate.Value1;
        if (!GameRules.IsStorageResource(to)) return steps;
        // What is given away makes room.
        var growth = rate.Value2 - (GameRules.IsStorageResource(from) ? rate.Value1 : 0);
        // At 1 : 3 between two stored goods each step adds 2, so 9 free places allow 4 steps. At 3
        // : 2 the filling shrinks and the stock alone decides. An overfull storage gives a
        // negative number, which the clamp turns into 0.
        return growth < 1 ? steps : Math.Clamp((stats.TotalStorageCapacity - stats.StorageFilling) / growth, 0, steps);
    }

    public void RefreshContent(GameInfo gameInfo)
    {
        // Must be asked before the field is set, or the buttons would never be made. Later calls
        // find them there and only choose the pair anew.
        if (_gameInfo == null) CreateButtons();
        _gameInfo = gameInfo;
        ChooseWhatCanBeTraded();
    }

    public Button? GetResourceButton(ResourceTypeId resourceType) => _targetResourceButtons.Find(button => button.ResourceType == resourceType)?.ResourceButton;

    /// <param name="isTarget">It is wanted, and not given.</param>
    public void OnResourceButtonClicked(ResourceTypeId resource, bool isTarget)
    {
        if (resource == (isTarget ? _targetResourceSelected : _myResourceSelected)) return;
        if (isTarget)
        {
            _targetResourceSelected = resource;
        }
        else
        {
            // Giving what is wanted now swaps the two: with Quilcoins given for Stone, a click on
            // Stone among the given leaves Stone for Quilcoins. The old choice has to be read
            // before the next line overwrites it. The other side needs no swap, since Step
            // disables the wanted button of the resource that is given.
            if (resource == _targetResourceSelected) _targetResourceSelected = _myResourceSelected;
            _myResourceSelected = resource;
        }
        ResetSlider();
    }

    /// <summary>Gives the first of the player's goods that buys this, unless what he gives already does. Without any, all stays as it is.</summary>
    public void GiveWhatBuys(ResourceTypeId wanted)
    {
        if (_gameInfo == null || GetMaxSteps(_myResourceSelected, wanted) > 0) return;
        foreach (var type in Traded)
        {
            // Searches the given side in the order of Traded. The target changes only if it is the
            // very type found, through the swap in OnResourceButtonClicked.
            if (GetMaxSteps(type, wanted) < 1) continue;
            OnResourceButtonClicked(type, isTarget: false);
            return;
        }
    }

    public void Step(float seconds)
    {
        if (_gameInfo == null) return;
        var stock = _gameInfo.RealmStats.Resources;
        // Any stock at all keeps a given resource clickable, even if it is less than the rate
        // takes; ShowSlider explains that with a warning. A wanted resource must allow at least
        // one step.
        foreach (var button in _myResourceButtons) button.Show(stock[button.ResourceType] > 0, button.ResourceType == _myResourceSelected);
        foreach (var button in _targetResourceButtons)
            button.Show(GetMaxSteps(_myResourceSelected, button.ResourceType) > 0, button.ResourceType == _targetResourceSelected);
        ShowSlider(stock[_myResourceSelected]);
    }

    protected override void OnFirstFrame()
    {
        Description.Text = "market_state.trade_description".Localized();
        MyResourcesText.Text = "market_state.my_resources".Localized();
        TargetResourcesText.Text = "market_state.target_resources".Localized();
        TradeButton.Text = "buttons.trade".Localized();
        TradeButton.Clicked += OnTradeClicked;
        PlusButton.Clicked += () => Slider.Value++;
        MinusButton.Clicked += () => Slider.Value--;
    }

    protected override void OnEnabled()
    {
        // May run before there is a GameInfo. After that, the pair and the slider start over
        // whenever this is enabled again.
        if (_gameInfo != null) ChooseWhatCanBeTraded();
    }

    private void CreateButtons()
    {
        var resources = RequireDependency<IGameResources>();
        foreach (var type in Traded)
        {
            foreach (var isTarget in new[] { false, true })
            {
                var button = CreateResourceButton(isTarget);
                button.Initialize(resources, type, isTarget);
                (isTarget ? _targetResourceButtons : _myResourceButtons).Add(button);
            }
        }
    }

    private void ChooseWhatCanBeTraded()
    {
        var held = _gameInfo!.RealmStats.Resources.Where(entry => entry.Value > 0 && entry.Type != ResourceTypeId.Quilnite).Select(entry => entry.Type);
        _myResourceSelected = held.FirstOrDefault(ResourceTypeId.Quilcoins);
        var usual = _myResourceSelected == ResourceTypeId.Quilcoins ? ResourceTypeId.Stone : ResourceTypeId.Quilcoins;
        // The order of Traded decides among those that allow a step. If none does, the usual one
        // is shown with its warning; it is picked so that it differs from what is given.
        _targetResourceSelected = Traded.Where(type => GetMaxSteps(_myResourceSelected, type) > 0).FirstOrDefault(usual);
        ResetSlider();
    }

    private void ResetSlider()
    {
        var resources = RequireDependency<IGameResources>();
        MyResource.Icon = resources.GetResourceIcon(_myResourceSelected);
        TargetResource.Icon = resources.GetResourceIcon(_targetResourceSelected);
        // Zero comes before Step, which derives the amounts and the trade button from the slider's
        // value and would otherwise carry the old figure over to the new pair.
        Slider.SetSilently(0);
        Step(0);
    }

    private int GetMaxSteps(ResourceTypeId from, ResourceTypeId to) => from == to
        ? 0
        : GetMaxExchangeSteps(_gameInfo!.RealmStats.Resources[from], from, to, _gameInfo.Rules.GetTradeData(from, to), _gameInfo.RealmStats);

    private void ShowSlider(int count)
    {
        var (rate, steps) = (TradeData, GetMaxSteps(_myResourceSelected, _targetResourceSelected));
        Slider.Max = steps;
        Slider.IsInteractable = steps > 0;
        PlusButton.IsInteractable = Slider.Value < steps;
        MinusButton.IsInteractable = TradeButton.IsInteractable = Slider.Value > 0;
        MyResource.SetValue(AmountOf(rate.Value1), true);
        TargetResource.SetValue(AmountOf(rate.Value2), true);
        MyResource.Amount.Icon.Color = ColorOf(count > 0);
        TargetResource.Amount.Icon.Color = ColorOf(steps > 0);

        ExchangeRates.IsVisible = steps > 0;
        ExchangeRates.Write($"{rate.Value1} : {rate.Value2}");
        WarningText.IsVisible = steps == 0;
        // With 2 held at 3 : 2 the stock is too small; with 30 held and still no step, it is room
        // that is missing. The text is set even while it is hidden.
        WarningText.Text = (count < rate.Value1 ? "market_state.resource_warning" : "market_state.storage_warning").Localized();
    }

    private int AmountOf(int perStep) => (int)MathF.Round(Slider.Value * perStep);

    private static Color ColorOf(bool canBeTraded) => canBeTraded ? Theme.White : Theme.Shade;

    private void OnTradeClicked()
    {
        var amount = AmountOf(TradeData.Value1);
        if (amount < 1) return;
        // The state gets the amount given and not the number of steps: 4 steps at 3 : 2 are sent
        // as 12. The slider then goes back to zero without waiting for the reply.
        Host.GetInParents<MarketStateBehaviour>()?.ParentState?.TradeResource(_myResourceSelected, amount, _targetResourceSelected);
        ResetSlider();
    }
}

/// <summary>One resource that can be given or got.</summary>
public sealed class MarketDialogResourceClickableBehaviour : Component
{
    private bool _isTargetResource;

    public required MarketDialogExchangeBehaviour Parent { get; init; }
    public required Button ResourceButton { get; init; }
    public required Picture ResourceImage { get; init; }

    public ResourceTypeId ResourceType { get; private set; }

    public void Initialize(IGameResources resources, ResourceTypeId resource, bool isTarget)
    {
        (ResourceType, _isTargetResource) = (resource, isTarget);
        ResourceImage.Sprite = resources.GetResourceIcon(resource);
    }

    public void Show(bool isInteractable, bool isChosen) => (ResourceButton.IsInteractable, ResourceButton.IsChosen) = (isInteractable, isChosen);

    /// <summary>
    /// Reads the resource at the time of the click, so Initialize may come after this.
    /// </summary>
    protected override void OnCreated() => ResourceButton.Clicked += () => Parent.OnResourceButtonClicked(ResourceType, _isTargetResource);
}
