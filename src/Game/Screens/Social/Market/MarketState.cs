using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Goods are exchanged here, at fixed rates or for offers that can be taken once.</summary>
public class MarketState : QuiltarFullscreenStateWithBoostButton
{
    /// <summary>Seconds in which new offers are only looked at: whoever clicks again before all have fallen into place would pay for the next ones.</summary>
    private const float LookingTime = 2;

    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private MarketStateBehaviour? _stateBehaviour;

    /// <summary>Where the market stands; none when a storehouse has opened it.</summary>
    private TileInfo? _tile;

    /// <summary>New offers can be paid.</summary>
    protected override bool CanBoost => _gameInfo!.RealmStats.Resources.Boosters >= _gameInfo.Rules.GetMarketResetOffersQuilnitePrice();

    protected MarketStateBehaviour View => _stateBehaviour!;

    private Errand Errand => field ??= new Errand(Heard);
    private IGameCommands_Market Market => _gameCommands!.Market!;

    public void UseMarketOffer(MarketOffer offer) => StartRoutine(Trade(() => Market.UseMarketOffer(offer)));

    public void TradeResource(ResourceTypeId myResource, int value, ResourceTypeId targetResource) =>
        StartRoutine(Trade(() => Market.MakeTradeOffer(myResource, value, targetResource)));

    protected override void Boost()
    {
        if (!Errand.IsUnderWay) StartRoutine(ResetOffers());
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameInfo = GameInfo.Instance;
        _gameCommands = args.Need<IGameCommands>("IGameCommands is expected as state argument");
        _tile = args.OfType<TileInfo>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _stateBehaviour = ContentManager.GetComponent<MarketStateBehaviour>()!;
        if (_tile != null) this.CloseWith(_tile, _gameInfo!);
        // Merchants change after a refusal, too.
        Heard.Synced(_gameInfo!.Market, () => _stateBehaviour.RefreshContent(_gameInfo));
        StartRoutine(LoadOffers());
    }

    private IEnumerator LoadOffers()
    {
        yield return Errand.Run(Market.Sync);
        _stateBehaviour!.RefreshContent(_gameInfo!);
        // The stock may be known from a minute ago.
        _gameCommands!.Sync();
    }

    private IEnumerator Trade(Func<IAsyncWaitHandle> order)
    {
        if (Errand.IsUnderWay) yield break;
        yield return Errand.Run(order);
        OnButtonClick(ButtonClickId.Trade);
    }

    private IEnumerator ResetOffers()
    {
        _stateBehaviour!.ResetOffersButton.IsInteractable = false;
        yield return Errand.Run(Market.ResetOffers);
        yield return Wait.Seconds(LookingTime);
        _stateBehaviour.ResetOffersButton.IsInteractable = true;
    }
}
