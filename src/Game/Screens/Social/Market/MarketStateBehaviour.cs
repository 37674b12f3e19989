/*
 * Runs the two pages of the market and the counters that both have in common. RefreshContent
 * passes the game's data on to the offers and the exchange, and keeps the realm's statistics at
 * its first call. Until then Step does nothing; after it, each call writes resources and storage
 * to the counters and the resources to the stock line.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Two ways to trade on a page each, and the realm's stock.</summary>
public sealed class MarketStateBehaviour : TabControlBehaviour<MarketState>, ISteps
{
    private RealmStatistics? _realmStats;

    public required Label Title { get; init; }
    public required Button BackButton { get; init; }

    /// <summary>Pays for new offers.</summary>
    public required Button ResetOffersButton { get; init; }
    public required Label ResetPriceButtonText { get; init; }
    public required BoostButtonHolderBehaviour HudContainer { get; init; }
    public required MarketDialogExchangeBehaviour MarketBehaviour { get; init; }
    public required MarketDialogDropdownBehaviour OffersBehaviour { get; init; }
    public required StockPanel Stock { get; init; }
    public required FadeUiAnimation AppearAnimation { get; init; }

    public bool IsAppearAnimationFinished => AppearAnimation.IsFinished;

    /// <summary>What is clicked to get this resource; none for Quilnite, which nobody sells.</summary>
    public Button? GetClickAreaForResource(ResourceTypeId resourceType) => MarketBehaviour.GetResourceButton(resourceType);

    /// <summary>Shows what the server offers now.</summary>
    public void RefreshContent(GameInfo gameInfo)
    {
        // Null stands for the first call, so the fade plays only once, while later refreshes
        // change the contents alone.
        if (_realmStats == null)
        {
            _realmStats = gameInfo.RealmStats;
            AppearAnimation.Play();
        }
        ResetPriceButtonText.Write(gameInfo.Rules.GetMarketResetOffersQuilnitePrice());
        OffersBehaviour.RefreshContent(gameInfo);
        MarketBehaviour.RefreshContent(gameInfo);
    }

    public void Step(float seconds)
    {
        if (_realmStats == null) return;
        HudContainer.Hud.SetResource(_realmStats.Resources);
        HudContainer.Hud.SetStorage(_realmStats.StorageFilling, _realmStats.TotalStorageCapacity);
        Stock.Show(_realmStats.Resources);
    }

    protected internal override void OnStart()
    {
        Title.Text = MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Market, 0);
        BackButton.Text = "buttons.back".Localized();
        Menus[0].Caption.Text = "buttons.market".Localized();
        Menus[1].Caption.Text = "buttons.offers".Localized();
        ResetOffersButton.Text = "buttons.reset".Localized();
    }

    protected override void OnTabIndexChanged(int tabIndex)
    {
        base.OnTabIndexChanged(tabIndex);
        OnButtonClick();
        // Index 1 is the page of the offers, in the order in which the scene fills Menus; the
        // button concerns nothing on the other page.
        ResetOffersButton.IsVisible = tabIndex == 1;
    }
}
