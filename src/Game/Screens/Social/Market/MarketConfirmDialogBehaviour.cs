/*
 * Shows a market offer with its price and sends it to the market state once the player agrees.
 * _offer tells whether the question is open: Show sets it, Hide clears it, and buying, closing and
 * FadeOut go by it. OnFirstFrame writes the fixed texts and connects the buttons.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Asks whether an offer is to be taken.</summary>
public sealed class MarketConfirmDialogBehaviour : TavroScenelet
{
    private MarketOffer? _offer;

    /// <summary>The window and its veil.</summary>
    public required SceneObject Root { get; init; }
    public required Label Caption { get; init; }
    public required Button CloseButton { get; init; }
    public required Label PriceText { get; init; }
    public required ResourceValueBehaviour SellResource { get; init; }
    public required Label OfferText { get; init; }
    public required ResourceValueBehaviour PurchaseResource { get; init; }
    public required Button BuyButton { get; init; }
    public required UiAnimation ShowAnimation { get; init; }
    public required UiAnimation HideAnimation { get; init; }

    public void Show(RealmStatistics realmStats, MarketOffer offer)
    {
        _offer = offer;
        var resources = RequireDependency<IGameResources>();
        // Exactly enough counts: 100 owned for a price of 100 will do.
        var isEnough = realmStats.Resources[offer.SellResourceType] >= offer.SellResourceAmount;
        SellResource.SetResource(resources, offer.SellResourceType, offer.SellResourceAmount, isEnough);
        PurchaseResource.SetResource(resources, offer.PurchaseResourceType, offer.PurchaseResourceAmount);
        Root.Active = true;
        ShowAnimation.Play();
    }

    public void Hide()
    {
        // Hide is also called at each refresh of the offers, and must not start a fade when
        // nothing is asked.
        if (_offer == null) return;
        _offer = null;
        StartRoutine(FadeOut());
    }

    protected override void OnFirstFrame()
    {
        Caption.Text = "market_state.confirm_caption".Localized();
        PriceText.Text = "market_state.trade".Localized();
        OfferText.Text = "market_state.for".Localized();
        BuyButton.Text = "buttons.trade".Localized();
        CloseButton.Clicked += Hide;
        BuyButton.Clicked += OnBuyButtonClicked;
    }

    // The window is still there while it fades: a second click finds no offer any more.
    private void OnBuyButtonClicked()
    {
        // Without a MarketStateBehaviour above it nothing is sent, but the window closes all the
        // same.
        if (_offer is { } offer) Host.GetInParents<MarketStateBehaviour>()?.ParentState?.UseMarketOffer(offer);
        Hide();
    }

    private IEnumerator FadeOut()
    {
        HideAnimation.Play();
        yield return Wait.Seconds(HideAnimation.Duration);
        // Show may have set a new offer during the wait, and its window must then stay.
        if (_offer == null) Root.Active = false;
    }
}
