/*
 * Presents the records of notifications to the rest of the game, one class for each kind of
 * record. Most properties read straight from Data, so they hold no copy that could go stale.
 * IsNew, IsOpened and ReceiveTime are kept in the object instead, as the record has no such
 * members. SyncState takes in a later record through the base class and then renews the receive
 * time, but leaves both marks alone.
 */
namespace Brindlemor.GameCommon.Social;

/// <summary>Something the player is told. It stays read once the player has read it, whatever records follow.</summary>
public abstract class Notification<TData>(TData data, long timestamp, TimeProvider clock) : RecordObject<TData>(data, timestamp), ITextNotification
    where TData : NotificationData
{
    public bool IsSystem => SenderUserId == UserIds.Nobody;
    public string[]? TextArguments => Data.TextArgs;
    public bool IsNew { get; set; } = true;
    public int SenderUserId => Data.SenderUserId;
    public int RecipientUserId => Data.RecipientUserId;
    /// <summary>
    /// Passes through GetSeconds, so compare it with other values of CreateTimestamp and not with
    /// the raw Data.CreateTime.
    /// </summary>
    public long CreateTimestamp => DateTimeHelpers.GetSeconds(Data.CreateTime);
    /// <summary>
    /// Read from the local clock, while CreateTimestamp comes from the server, so the two can't be
    /// used to order messages against each other.
    /// </summary>
    public DateTime ReceiveTime { get; private set; } = clock.GetLocalNow().DateTime;
    public string Text => Data.Text;

    /// <summary>
    /// Runs the base first, so that the time is renewed only once the record was taken in without
    /// an exception.
    /// </summary>
    protected override void SyncState(IRemoteObjectProxy data)
    {
        base.SyncState(data);
        ReceiveTime = clock.GetLocalNow().DateTime;
    }
}

public sealed class MessageInfo(MessageInfoData data, long timestamp, TimeProvider clock)
    : Notification<MessageInfoData>(data, timestamp, clock);

/// <summary>
/// The names differ from those of the record: Type is the relation offered and PrevType the one
/// before it.
/// </summary>
public sealed class DiplomacyOffer(DiplomacyOfferData data, long timestamp, TimeProvider clock)
    : Notification<DiplomacyOfferData>(data, timestamp, clock), IDiplomacyOffer
{
    public UserRelationTypeId OfferRelation => Data.Type;
    public UserRelationTypeId PreviousRelation => Data.PrevType;
    public OfferStatusId OfferStatus => Data.Status;
}

public sealed class BattleResultInfo(BattleResultInfoData data, long timestamp, TimeProvider clock)
    : Notification<BattleResultInfoData>(data, timestamp, clock), IBattleResultInfo
{
    public TileId Position => Data.Position;
    public int AttackerUserId => Data.AttackerUserId;
    public string AttackerUserName => Data.AttackerUserName;
    public int DefenderUserId => Data.DefenderUserId;
    public string DefenderUserName => Data.DefenderUserName;
    public BattleResult? Result => Data.Result;
    /// <summary>
    /// Starts as false and is independent of IsNew, so a report can be seen without being opened.
    /// </summary>
    public bool IsOpened { get; set; }
}

public sealed class StoppedRouteInfo(StoppedRouteInfoData data, long timestamp, TimeProvider clock)
    : Notification<StoppedRouteInfoData>(data, timestamp, clock), IStoppedRouteInfo
{
    public TileId ObstaclePosition => Data.ObstaclePosition;
    public UnitRouteStopReasonId StopReason => Data.StopReason;
}
