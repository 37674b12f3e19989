using Brindlemor.Engine.Text;

namespace Brindlemor.Game.GameUi;

/// <summary>
/// What an in-game notice says, and what it is about. The text may hold tags for bold and colour; names and lines that players wrote
/// go into it escaped.
/// </summary>
public class NotificationArgs(string text) : EventArgs
{
    public string Text { get; } = text;

    /// <summary>The cell that it speaks of, which it must not hide.</summary>
    public TileId? Subject { get; init; }

    /// <summary>Tells that it isn't true any more: then it goes before its time, or doesn't come.</summary>
    public Func<bool>? IsOver { get; init; }

    public override string ToString() => Text;
}

/// <summary>Points at a cell.</summary>
public class PositionableNotificationArgs : NotificationArgs
{
    public PositionableNotificationArgs(string text, TileId position)
        : base(text) => Subject = Position = position;

    public TileId Position { get; }
}

public sealed class BattleBeganNotificationArgs(TileId position, bool isPlayerAttacker)
    : PositionableNotificationArgs((isPlayerAttacker ? "notifications.battle_began" : "notifications.player_attacked").Localized(), position);

public sealed class BattleResultNotificationArgs(string enemyUserName, bool hasPlayerWon, TileId position) : PositionableNotificationArgs(
    (hasPlayerWon ? "notifications_state.victory_message_format" : "notifications_state.failure_message_format")
        .Localized().Fill(TextTags.Escape(enemyUserName)),
    position)
{
    public bool HasPlayerWon { get; } = hasPlayerWon;

    /// <summary>All that is left to see of the battle.</summary>
    public IBattleResultInfo? Report { get; init; }
}

public sealed class StoppedRouteNotificationArgs(string text, TileId position) : PositionableNotificationArgs(text, position);

/// <summary>Is about a user; 0 for none in particular.</summary>
public class ChatNotificationArgs(string text, int userId) : NotificationArgs(text)
{
    public int UserId { get; } = userId;
}

public sealed class ChatMessageNotificationArgs(string userName, string message, int userId)
    : ChatNotificationArgs("notifications.chat_message".Localized().Fill(TextTags.Escape(userName), TextTags.Escape(message)), userId);

public sealed class NewContactNotificationArgs : ChatNotificationArgs
{
    public NewContactNotificationArgs(string userName, int userId)
        : base("notifications.user_added_pattern".Localized().Fill(Highlight(TextTags.Escape(userName))), userId)
    {
    }

    public NewContactNotificationArgs(int[] userIds)
        : base("notifications.many_users_add_pattern".Localized().Fill(Highlight(userIds.Length)), UserIds.Nobody)
    {
    }

    private static string Highlight(object what) => $"<color=blue><b>{what}</b></color>";
}

public sealed class DiplomacyOfferNotificationArgs(
    string userName, UserRelationTypeId offerRelation, OfferStatusId offerStatus, UserRelationTypeId previousRelation)
    : NotificationArgs(KeyOf(offerRelation, offerStatus, previousRelation).Localized().Fill(TextTags.Escape(userName)))
{
    private static string KeyOf(UserRelationTypeId relation, OfferStatusId status, UserRelationTypeId previousRelation) => (relation, status) switch
    {
        (UserRelationTypeId.Neutral, OfferStatusId.Pending) => "notifications.peace_request",
        (UserRelationTypeId.Neutral, OfferStatusId.Accepted) when previousRelation == UserRelationTypeId.Ally => "notifications.dissolve_alliance",
        (UserRelationTypeId.Neutral, OfferStatusId.Accepted) => "notifications.confirmed_peace",
        (UserRelationTypeId.Neutral, _) => "notifications.rejected_peace",
        // A war needs no answer: it is declared even while the offer stands open.
        (UserRelationTypeId.Enemy, _) => "notifications.declared_war",
        (_, OfferStatusId.Pending) => "notifications.ally_request",
        (UserRelationTypeId.Ally, OfferStatusId.Accepted) => "notifications.confirmed_ally",
        (UserRelationTypeId.Ally, _) => "notifications.rejected_ally",
        _ => "notifications.declared_war",
    };
}

public sealed class SystemMessageNotificationArgs(string text) : NotificationArgs(text);

/// <summary>The player wanted to send an empty form.</summary>
public sealed class EmptyFeedbackTextNotificationArgs(string text) : NotificationArgs(text);
