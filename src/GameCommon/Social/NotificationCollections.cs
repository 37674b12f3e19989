/*
 * Turns the server's records of messages, diplomacy offers, battle results and stopped routes into
 * the objects that the game reads. Each collection ties the generic base to one interface and one
 * record type, and supplies CreateObject, which wraps a record together with its timestamp and the
 * shared clock.
 */
namespace Brindlemor.GameCommon.Social;

/// <summary>
/// NewCount walks the collection at each read and keeps no counter. Three new messages, one of them
/// from the system, give 2.
/// </summary>
public sealed class MessageCollection(TimeProvider clock)
    : NotificationCollection<ITextNotification, MessageInfoData>(clock), ITextNotificationCollection
{
    /// <summary>System messages announce themselves and are not counted.</summary>
    public override int NewCount => this.Count(message => message.IsNew && !message.IsSystem);

    protected override ITextNotification CreateObject(MessageInfoData data, long timestamp) => new MessageInfo(data, timestamp, Clock);
}

public sealed class DiplomacyOfferCollection(TimeProvider clock)
    : NotificationCollection<IDiplomacyOffer, DiplomacyOfferData>(clock), IDiplomacyOfferCollection
{
    protected override IDiplomacyOffer CreateObject(DiplomacyOfferData data, long timestamp) => new DiplomacyOffer(data, timestamp, Clock);
}

public sealed class BattleResultInfoCollection(TimeProvider clock)
    : NotificationCollection<IBattleResultInfo, BattleResultInfoData>(clock), IBattleResultInfoCollection
{
    protected override IBattleResultInfo CreateObject(BattleResultInfoData data, long timestamp) => new BattleResultInfo(data, timestamp, Clock);
}

public sealed class StoppedRouteInfoCollection(TimeProvider clock)
    : NotificationCollection<IStoppedRouteInfo, StoppedRouteInfoData>(clock), IStoppedRouteInfoCollection
{
    protected override IStoppedRouteInfo CreateObject(StoppedRouteInfoData data, long timestamp) => new StoppedRouteInfo(data, timestamp, Clock);
}
