/*
 * Holds what the server says about messages, offers, battles and stopped routes. NotificationData
 * carries the fields that all four records share, and each sealed record adds those of its own
 * kind; a plain message needs none.
 */
namespace Brindlemor.GameCommon.Social;

public enum OfferStatusId
{
    /// <summary>
    /// Being 0, this is also what a record shows whose status was not set.
    /// </summary>
    Pending = 0,
    Accepted = 1,
    Rejected = 2,
    TimedOut = 3,
}

/// <summary>The server's record of anything the player is told in writing.</summary>
public abstract class NotificationData : RemoteObjectData
{
    public long CreateTime { get; set; }
    public string Subject { get; set; } = "";
    public string Text { get; set; } = "";
    /// <summary>
    /// Null when the record brings no arguments, unlike Subject and Text, which start as empty
    /// strings.
    /// </summary>
    public string[]? TextArgs { get; set; }
    public int SenderUserId { get; set; }
    public int RecipientUserId { get; set; }
}

public sealed class MessageInfoData : NotificationData;

public sealed class DiplomacyOfferData : NotificationData
{
    public OfferStatusId Status { get; set; }

    /// <summary>The relation offered.</summary>
    public UserRelationTypeId Type { get; set; }

    public UserRelationTypeId PrevType { get; set; }
}

public sealed class BattleResultInfoData : NotificationData
{
    public TileId Position { get; set; }
    public int AttackerUserId { get; set; }
    public string AttackerUserName { get; set; } = "";
    public int DefenderUserId { get; set; }
    public string DefenderUserName { get; set; } = "";
    public BattleResult? Result { get; set; }
}

public sealed class StoppedRouteInfoData : NotificationData
{
    public TileId ObstaclePosition { get; set; }
    public UnitRouteStopReasonId StopReason { get; set; }
}
