/*
 * Owns the four notification collections of a world and shows them through interfaces that join a
 * synchronized collection with a message history. The manager builds them all on one clock, keeps
 * the concrete types to itself, and ends them when it is disposed.
 */
namespace Brindlemor.GameCommon.Social;

public interface ITextNotificationCollection : IRemoteObjectCollection<ITextNotification, MessageInfoData>, ITextMessageHistory;

public interface IDiplomacyOfferCollection : IRemoteObjectCollection<IDiplomacyOffer, DiplomacyOfferData>, ITextMessageHistory;

public interface IBattleResultInfoCollection : IRemoteObjectCollection<IBattleResultInfo, BattleResultInfoData>, ITextMessageHistory;

public interface IStoppedRouteInfoCollection : IRemoteObjectCollection<IStoppedRouteInfo, StoppedRouteInfoData>, ITextMessageHistory;

/// <summary>The player's mail, offers and reports in the world being played.</summary>
public sealed class NotificationManager(TimeProvider clock) : Disposable
{
    private readonly MessageCollection _messages = new(clock);
    private readonly DiplomacyOfferCollection _diplomacyOffers = new(clock);
    private readonly BattleResultInfoCollection _battleResults = new(clock);
    private readonly StoppedRouteInfoCollection _stoppedRoutes = new(clock);

    public ITextNotificationCollection Messages => _messages;
    public IDiplomacyOfferCollection DiplomacyOffers => _diplomacyOffers;
    public IBattleResultInfoCollection BattleResults => _battleResults;
    public IStoppedRouteInfoCollection StoppedRoutes => _stoppedRoutes;

    /// <summary>
    /// The manager made these collections, so they end here and not with whoever reads the
    /// properties. Code that keeps a reference to one must let go of it by then.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
        _messages.Dispose();
        _diplomacyOffers.Dispose();
        _battleResults.Dispose();
        _stoppedRoutes.Dispose();
    }
}
