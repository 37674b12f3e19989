/*
 * Picks one hint per step from the present state of the market, so the lesson keeps no record of
 * its progress. OnPush sets the resource to be bought, and Step then tests from the end of the
 * exchange backwards to its beginning. A player who undoes something is therefore simply shown the
 * earlier hint again.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Tutorial;

/// <summary>Leads through one exchange: what to get, how much, done, and out.</summary>
public sealed class MarketStateWithTutorial : MarketState, ISteps
{
    private ResourceTypeId _targetResource;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void Step(float seconds)
    {
        if (!IsActive || !View.IsAppearAnimationFinished) return;
        var (guide, exchange) = (GameHints.Guide, View.MarketBehaviour);
        // Any amount counts: whoever owns one unit already is sent to the back button at once.
        // With none, a slider at 3 of 10 is pointed along, and at 10 of 10 the trade button
        // follows.
        var isBought = GameInfo.Instance!.RealmStats.Resources[_targetResource] > 0;
        // Who has kept only a few coins may have stone instead.
        if (!isBought) exchange.GiveWhatBuys(_targetResource);
        if (isBought) guide.PointAt(View.BackButton, 100);
        else if (View.GetClickAreaForResource(_targetResource) is { IsChosen: false } resource) guide.PointAt(resource, 55);
        else if (exchange.Slider.Max < 1) guide.PointAt(View.BackButton, 100);
        else if (exchange.Slider.Value < exchange.Slider.Max) guide.PointAlong(exchange.Slider, 55);
        else guide.PointAt(exchange.TradeButton, 100);
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _targetResource = args.OfType<ResourceTypeId>().LastOrDefault();
        if (_targetResource == ResourceTypeId.Quilcoins) throw new ArgumentException("Invalid resource type Quilcoins in Market", nameof(args));
    }
}
