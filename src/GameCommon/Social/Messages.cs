namespace Brindlemor.GameCommon.Social;

/// <summary>Something written to somebody, in the chat or as a notification.</summary>
public interface IReadOnlyMessage
{
    /// <summary>0 is the system.</summary>
    int SenderUserId { get; }

    int RecipientUserId { get; }

    /// <summary>The server time, by which messages are ordered.</summary>
    long CreateTimestamp { get; }

    DateTime ReceiveTime { get; }
    string Text { get; }
}

public interface ITextMessage : IReadOnlyMessage
{
    /// <summary>True until the player has seen the message.</summary>
    bool IsNew { get; set; }
}

public interface IChatMessage : ITextMessage
{
    /// <summary>The chat screen marks messages here that it warned about because their reader is offline.</summary>
    bool HackOfflineMessage { get; set; }
}

/// <summary>A notification. The text of a system notice is a key that the screens translate and fill with the arguments.</summary>
public interface ITextNotification : ITextMessage, IRemoteObjectInstance
{
    bool IsSystem { get; }
    string[]? TextArguments { get; }
}

public interface IOfferNotification : ITextNotification
{
    OfferStatusId OfferStatus { get; }
}

public interface IDiplomacyOffer : IOfferNotification
{
    UserRelationTypeId OfferRelation { get; }
    UserRelationTypeId PreviousRelation { get; }
}

public interface IBattleResultInfo : ITextNotification
{
    TileId Position { get; }
    int AttackerUserId { get; }
    string AttackerUserName { get; }
    int DefenderUserId { get; }
    string DefenderUserName { get; }
    BattleResult? Result { get; }

    /// <summary>True once the player has read more of it than its first line.</summary>
    bool IsOpened { get; set; }
}

/// <summary>Tells that an army stopped before the end of its route.</summary>
public interface IStoppedRouteInfo : ITextNotification
{
    TileId ObstaclePosition { get; }
    UnitRouteStopReasonId StopReason { get; }
}

public interface ITextMessageHistory
{
    int NewCount { get; }
}

public sealed class MessageEventArgs(ITextMessage message) : EventArgs
{
    public ITextMessage Message { get; } = message;
}
