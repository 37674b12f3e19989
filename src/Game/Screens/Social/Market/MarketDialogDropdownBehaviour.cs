/*
 * Lists the market's offers in a grid and keeps each card up to date. RefreshContent takes a
 * sorted copy of the offers and draws them if the list is active; otherwise OnEnabled draws them
 * later. ShowOffers throws the old cards away and makes a new one for each offer. A card reads
 * balance and offer anew at each Step, and a click on it goes through OnOfferClicked to the
 * confirm dialog.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Offers that can be taken once.</summary>
public sealed class MarketDialogDropdownBehaviour : TavroScenelet
{
    private MarketOffer[] _tabContent = [];
    private RealmStatistics? _realmStats;

    /// <summary>Arranges the offers. What it lies on scrolls and is made as high as they need.</summary>
    public required GridLayout OffersContentRoot { get; init; }
    public required Func<MarketDialogContentBehaviour> CreateOffer { get; init; }
    public required MarketConfirmDialogBehaviour ConfirmDialog { get; init; }
    public required FallDownDialogAnimation AppearAnimation { get; init; }

    /// <summary>What is paid in coins comes first; then they stand by what they cost and what they bring.</summary>
    public static int OfferSortComparer(MarketOffer a, MarketOffer b) =>
        (a.SellResourceType != ResourceTypeId.Quilcoins, a.SellResourceType, a.PurchaseResourceType, a.Id)
            .CompareTo((b.SellResourceType != ResourceTypeId.Quilcoins, b.SellResourceType, b.PurchaseResourceType, b.Id));

    public void RefreshContent(GameInfo gameInfo)
    {
        _realmStats = gameInfo.RealmStats;
        _tabContent = gameInfo.Market.ToArray();
        // False sorts before true, so offers not paid in Quilcoins come last. The id settles ties,
        // as Array.Sort may swap equal entries.
        Array.Sort(_tabContent, OfferSortComparer);
        // It may ask about somebody who has gone.
        ConfirmDialog.Hide();
        if (IsActive) ShowOffers();
    }

    public void OnOfferClicked(MarketOffer offer) => ConfirmDialog.Show(_realmStats!, offer);

    protected override void OnEnabled()
    {
        // Before the first RefreshContent there is no balance to compare with, and nothing to
        // draw.
        if (_realmStats != null) ShowOffers();
    }

    private void ShowOffers()
    {
        OffersContentRoot.Host.DestroyChildren();
        var resources = RequireDependency<IGameResources>();
        foreach (var offer in _tabContent) CreateOffer().Initialize(_realmStats!, offer, resources);

        // Rounds up: 7 offers at 3 a line give (7 + 2) / 3 = 3 lines, and no offers give 0. Each
        // line's height includes one spacing.
        var lines = (_tabContent.Length + OffersContentRoot.LimitCount - 1) / OffersContentRoot.LimitCount;
        OffersContentRoot.Host.Parent!.Get<UiRect>()!.Height = lines * (OffersContentRoot.CellSize.Y + OffersContentRoot.Spacing.Y);
        AppearAnimation.Play();
    }
}

/// <summary>An offer: what it brings and what it costs, or why it can't be taken.</summary>
public sealed class MarketDialogContentBehaviour : Component, ISteps
{
    private RealmStatistics? _userBalance;
    private MarketOffer? _marketOffer;

    public required MarketDialogDropdownBehaviour Parent { get; init; }
    public required Button Button { get; init; }
    public required Picture Background { get; init; }
    public required Label Caption { get; init; }
    public required Amount PurchaseResource { get; init; }

    /// <summary>Shown when the offer was taken.</summary>
    public required Picture SoldIcon { get; init; }
    public required Label BuyForText { get; init; }
    public required ResourceValueBehaviour SellResource { get; init; }

    /// <summary>Takes the place of the price when there is no room for the goods.</summary>
    public required SceneObject LockStoragePanel { get; init; }
    public required Label WarningMessage { get; init; }
    public required TooltipController Tooltip { get; init; }

    public void Initialize(RealmStatistics realmStats, MarketOffer offer, IGameResources resources)
    {
        (_userBalance, _marketOffer) = (realmStats, offer);
        Caption.Text = MessageHelpers.GetLocalizedResourceTypeName(offer.PurchaseResourceType);
        PurchaseResource.Icon.Sprite = resources.GetResourceIcon(offer.PurchaseResourceType);
        PurchaseResource.Text.Write(offer.PurchaseResourceAmount);
        SellResource.SetResource(resources, offer.SellResourceType, offer.SellResourceAmount);
        BuyForText.Text = "market_state.buy_for".Localized();
        WarningMessage.Text = "market_state.storage_warning".Localized();
        Tooltip.LocalizeTextId = "upgrades.upgrade_resource_message";
        // Sets the price, colours and lock at once, so the card needn't wait for its first step to
        // look right.
        Step(0);
    }

    public void Step(float seconds)
    {
        if (_marketOffer is not { } offer || _userBalance is not { } balance) return;
        var isEnough = balance.Resources[offer.SellResourceType] >= offer.SellResourceAmount;
        // Goods that need no storage have room at any filling. For the others an exact fit is
        // enough: 900 of 1000 filled takes 100 more, but not 101.
        var hasRoom = !GameRules.IsStorageResource(offer.PurchaseResourceType)
            || balance.StorageFilling + offer.PurchaseResourceAmount <= balance.TotalStorageCapacity;
        var canBeTaken = isEnough && hasRoom && !offer.IsUsed;

        // A used offer isn't marked as too dear, whatever the balance is now.
        SellResource.SetValue(offer.SellResourceAmount, isEnough || offer.IsUsed);
        SoldIcon.IsVisible = offer.IsUsed;
        // Panel and price share a place, so exactly one of them is active. A used offer shows its
        // price, even with full storage.
        LockStoragePanel.Active = !hasRoom && !offer.IsUsed;
        SellResource.Root.Active = !LockStoragePanel.Active;
        // Goes by the balance; lack of room is told by the panel instead.
        Tooltip.IsEnabled = !isEnough && !offer.IsUsed;
        Button.IsInteractable = canBeTaken;
        Background.Sprite = Sprites.BuiltIn[canBeTaken ? "frames/card" : "frames/card_disabled"];
        Caption.Color = canBeTaken ? Theme.Cream : Theme.OffName;
        PurchaseResource.Text.Color = canBeTaken ? Theme.White : Theme.OffName;
        PurchaseResource.Icon.Color = canBeTaken ? Theme.White : Theme.Shade;
    }

    /// <summary>
    /// The offer is read at the click and not when the handler is added, so it may be set later.
    /// </summary>
    protected override void OnCreated() => Button.Clicked += () => Parent.OnOfferClicked(_marketOffer!);
}
