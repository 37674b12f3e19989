/*
 * Describes the JSON of the notifications a player gets: plain messages, diplomacy offers and
 * battle reports. All three pass Notification to their constructor for the members they share, and
 * list only what is their own.
 */
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>What the player is told in writing.</summary>
public static class SocialFormats
{
    public static readonly RecordFormat<MessageInfoData> Message = new(Notification);

    /// <summary>
    /// An unreadable status becomes Pending, and an unreadable relation becomes Undefined.
    /// </summary>
    public static readonly RecordFormat<DiplomacyOfferData> DiplomacyOffer = new(Notification)
    {
        { "status", NameOr(OfferStatusId.Pending) },
        { "type", NameOr(UserRelationTypeId.Undefined) },
        { "prevType", NameOr(UserRelationTypeId.Undefined) },
    };

    public static readonly RecordFormat<BattleResultInfoData> BattleReport = new(Notification)
    {
        { "position", Cell },
        { "attackerUserId", Int },
        { "attackerUserName", Text },
        { "defenderUserId", Int },
        { "defenderUserName", Text },
        { "result", BattleFormats.Result },
    };

    /// <summary>
    /// Generic, so that one list serves each record type derived from NotificationData. A member
    /// added here appears in all three formats above.
    /// </summary>
    private static void Notification<T>(RecordFormat<T> record)
        where T : NotificationData
    {
        SharedFormats.Replicated(record);
        record.Add("createTime", Long);
        record.Add("subject", Text);
        record.Add("text", Text);
        record.Add("textArgs", Text.Array());
        record.Add("senderUserId", Int);
        record.Add("recipientUserId", Int);
    }
}
