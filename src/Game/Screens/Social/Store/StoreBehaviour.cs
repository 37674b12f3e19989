/*
 * Fills the store's two pages: one tells where crystals come from, the other lists builders for
 * hire. Initialize gives a row to each builder that may be shown, as long as there are rows, and
 * opens the page asked for. From then on Step reads the crystals and the id of whoever is hired
 * and passes both to the rows, which pick their look from them. A click in a row goes through
 * PurchaseClicked to OnInternalStorePurchaseClicked in the state, so no row buys anything by
 * itself.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A page about crystals, and one with builders for hire.</summary>
public sealed class StoreBehaviour : TabControlBehaviour<StoreState>, ISteps
{
    private GameInfo? _gameInfo;

    public required Label Title { get; init; }
    public required Label Crystals { get; init; }
    public required Label CrystalsText { get; init; }
    public required IReadOnlyList<(Label Name, Label Description)> Sources { get; init; }
    public required Label CaptionInternalStoreText { get; init; }
    public required Label FooterInternalStoreText1 { get; init; }
    public required Label FooterInternalStoreText2 { get; init; }
    public required IReadOnlyList<InternalStoreItemBehaviour> InternalStoreItems { get; init; }

    /// <summary>Fills as many rows as there are builders that the rules know and that are worth their price. Whoever is at work stays.</summary>
    public void Initialize(GameInfo gameInfo, StoreState.StoreType type)
    {
        _gameInfo = gameInfo;
        var row = 0;
        foreach (var item in gameInfo.InternalWorkerStore)
        {
            // Builders beyond the last row, and those without an entry in the rules, are passed
            // over without using up a row.
            if (row == InternalStoreItems.Count || gameInfo.Rules.GetInternalWorkerStoreItem(item.Id) is not { } rules) continue;
            // Timeout is what is left of a builder's work, so one at work keeps a row whatever the
            // price.
            if (item.Timeout == 0 && GameHelpers.IsWorkerTooDear(gameInfo, rules)) continue;
            InternalStoreItems[row++].Initialize(item, rules);
        }
        while (row < InternalStoreItems.Count) InternalStoreItems[row++].Host.Active = false;
        // The type serves as the tab's index, so the values of StoreType have to follow the order
        // of Menus.
        OnClickChangeMenu((int)type);
    }

    public void Step(float seconds)
    {
        if (_gameInfo == null) return;
        var crystals = _gameInfo.RealmStats.Resources.Boosters;
        var hired = _gameInfo.InternalWorkerStore.GetPurchasedWorkerId();
        Crystals.Write(crystals);
        // Rows that never got an item are asked too and return at once.
        foreach (var item in InternalStoreItems) item.Show(crystals, hired);
    }

    protected internal override void OnStart()
    {
        Title.Text = "store.caption".Localized();
        Menus[0].Caption.Text = "store.crystals".Localized();
        Menus[1].Caption.Text = "store_internal.internal_store_tab_name".Localized();
        CrystalsText.Text = "store.crystals_text".Localized();
        (string Name, string Description)[] sources =
            [("daily_bonus.caption", "store.gift_text"), ("daily_quests.caption", "store.quests_text"), ("store.best_places", "store.best_places_text")];
        // Pairs the texts with Sources by position, so the scene must supply at least three of
        // them, in this order.
        for (var i = 0; i < sources.Length; i++)
            (Sources[i].Name.Text, Sources[i].Description.Text) = (sources[i].Name.Localized(), sources[i].Description.Localized());
        CaptionInternalStoreText.Text = "store_internal.fast_construction_text".Localized();
        FooterInternalStoreText1.Text = "store_internal.footer_internal_store_text_part1".Localized();
        FooterInternalStoreText2.Text = "store_internal.footer_internal_store_text_part2".Localized();
        foreach (var item in InternalStoreItems)
        {
            item.PurchaseClicked += _ => OnButtonClick();
            item.PurchaseClicked += worker => ParentState?.OnInternalStorePurchaseClicked(worker);
        }
    }

    protected override void OnTabIndexChanged(int tabIndex)
    {
        base.OnTabIndexChanged(tabIndex);
        OnButtonClick();
    }
}

/// <summary>A builder for hire, or the one who works.</summary>
public sealed class InternalStoreItemBehaviour : Component
{
    private IInternalWorkerStoreItem? _storeItem;
    /// <summary>
    /// Kept from the rules so that Show can compare it with the crystals at each call.
    /// </summary>
    private int _price;

    public event Action<IInternalWorkerStoreItem>? PurchaseClicked;

    public required Picture Background { get; init; }
    public required Picture Outline { get; init; }
    public required Button PurchaseButtonBig { get; init; }
    public required Button PurchaseButtonSmall { get; init; }
    public required Label Amount { get; init; }

    /// <summary>What is seen of the price while another builder works.</summary>
    public required Amount Price { get; init; }
    public required Picture CheckMark { get; init; }
    public required SceneObject CountdownTimer { get; init; }
    public required Label CountdownTimerText { get; init; }

    /// <summary>How long a builder works, which is until the world ends at most. Whole hours go without their minutes, and minutes without seconds.</summary>
    public static string DescribeTime(InternalStoreWorkerInfo worker)
    {
        // A builder for 48 hours, seen 25 hours before the end, is described with 25 hours.
        var time = TimeSpan.FromSeconds(Math.Min(worker.Time, GameHelpers.GetTimeToEndOfWorld(GameInfo.Instance!.World)));
        // Short are whole hours below a day, such as 7200 seconds, and all that is below an hour,
        // such as 1800. 5400 seconds or a full day take the long form.
        var isShort = time is { Days: 0, Minutes: 0, Seconds: 0 } or { TotalHours: < 1 };
        var text = isShort ? MessageHelpers.GetShortLocalizedTimeSpan(time) : MessageHelpers.GetLocalizedTimeSpan(time);
        return "store_internal.worker_active_time_pattern".Localized().Fill(text.ToString());
    }

    public void Initialize(IInternalWorkerStoreItem item, InternalStoreWorkerInfo rules)
    {
        (_storeItem, _price) = (item, rules.Price.Boosters);
        PurchaseButtonSmall.Text = $"{_price}";
        Price.Text.Write(_price);
        Amount.Text = DescribeTime(rules);
    }

    /// <param name="hiredId">Who works; there is one at a time.</param>
    public void Show(int crystals, string? hiredId)
    {
        if (_storeItem == null) return;
        // These two make three looks: this builder works, with outline, check mark and countdown;
        // nobody works, with the buttons to hire; or another one works, with the disabled card and
        // the mere price.
        var (isHired, isFree) = (_storeItem.Id == hiredId, hiredId == null);
        Background.Sprite = Sprites.BuiltIn[isHired || isFree ? "frames/card" : "frames/card_disabled"];
        Outline.IsVisible = CheckMark.IsVisible = CountdownTimer.Active = isHired;
        PurchaseButtonBig.IsInteractable = PurchaseButtonSmall.IsVisible = isFree;
        // Too few crystals only colour the price; the button stays usable, and the click still
        // reaches the state.
        PurchaseButtonSmall.Caption!.Color = crystals >= _price ? Theme.White : Theme.Bad;
        Price.Area.Host.Active = !isHired && !isFree;
        // Hours and minutes, with the seconds dropped: 7500 seconds give 7500 / 3600 = 2 and 125 %
        // 60 = 5, shown as 2:05.
        if (isHired) CountdownTimerText.Write($"{_storeItem.Timeout / 3600}:{_storeItem.Timeout / 60 % 60:00}");
    }

    protected override void OnCreated()
    {
        // A notice may have been closed over them.
        PurchaseButtonBig.IsCostly = PurchaseButtonSmall.IsCostly = true;
        PurchaseButtonBig.Clicked += OnPurchaseClicked;
    }

    protected override void OnFirstFrame() => PurchaseButtonSmall.Clicked += OnPurchaseClicked;

    private void OnPurchaseClicked()
    {
        // Both buttons end here. Before Initialize there is no item to hand on, so the click is
        // dropped.
        if (_storeItem != null) Stage.Log.Raise(PurchaseClicked, _storeItem, nameof(PurchaseClicked));
    }
}
