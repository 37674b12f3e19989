/*
 * Routes letters, battle reports, chat, diplomacy, the market, daily quests, workers and the store
 * to the parts of the world that handle them. Entries with a format send back what the handler
 * returns, the others only that it was done. Lists of ids pass through ReadIds, and both resources
 * of a trade through one shared kind, so those rules stand in one place. The result is also
 * written under the gate of the clock, so a handler may return live state.
 */
using Brindlemor.LocalServer.World;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Http;

/// <summary>What passes between people: letters, chat, offers, trade, and the tasks and gifts of the day.</summary>
internal static class SocialRequests
{
    public static void AddTo(RequestTable table, GameWorld world)
    {
        table.Add("/game/message/get", SocialFormats.Message.List().In("messages"), _ => world.Letters.GetMessages());
        table.Add("/game/message/send", SocialFormats.Message, arguments => world.Letters.Send(
            arguments.Read("userId", Int), arguments.Read("subject", PlainText), arguments.Read("text", PlainText)));
        table.Add("/game/message/remove", arguments => world.Letters.Remove(ReadIds(arguments, "messages")));
        // Cancelling does the same as removing: both take the ids under "messages" and end in
        // Letters.Remove.
        table.Add("/game/message/cancel", arguments => world.Letters.Remove(ReadIds(arguments, "messages")));
        table.Add("/game/battle-result/get", SocialFormats.BattleReport.List().In("battles"), _ => world.Letters.GetReports());
        table.Add("/game/battle-result/remove", arguments => world.Letters.RemoveReports(ReadIds(arguments, "battles")));

        table.Add("/game/chat/send", arguments => world.Chat.Send(arguments.Read("userId", Int), arguments.Read("text", PlainText)));
        table.Add("/game/chat/online", UserFormats.OnlineStatus.List().In("users"), _ => world.Chat.GetPresence());
        table.Add("/game/chat/set-mute", UserFormats.OnlineStatus, arguments =>
            world.Chat.Mute(arguments.Read("userId", Int), arguments.Read("muteState", Flag)));

        table.Add("/game/war-peace/get-diplomacy-offers", SocialFormats.DiplomacyOffer.List().In("diplomacyOffers"), _ => world.Diplomacy.GetOffers());
        // Here status is the name of a relation, with Undefined as the fallback that Offer may
        // get.
        table.Add("/game/war-peace/offer-diplomacy-status", SocialFormats.DiplomacyOffer, arguments =>
            world.Diplomacy.Offer(arguments.Read("userId", Int), arguments.Read("status", NameOr(UserRelationTypeId.Undefined))));
        // Here status is a flag, yes or no to the offer with this id, and not a relation as in the
        // order above.
        table.Add("/game/war-peace/confirm-diplomacy-status", arguments =>
            world.Diplomacy.Answer(arguments.Read("id", Int), arguments.Read("status", Flag)));
        table.Add("/game/war-peace/remove-diplomacy-offers", arguments => world.Diplomacy.Remove(ReadIds(arguments, "offers")));

        table.Add("/game/market/offers", EconomyFormats.MarketOffer.List().In("offers"), _ => world.Market.GetOffers());
        // Answers in the same form as the request for offers, so the game can read both alike.
        table.Add("/game/market/reset", EconomyFormats.MarketOffer.List().In("offers"), _ => world.Market.Reset());
        table.Add("/game/market/use-offer", EconomyFormats.MarketOffer, arguments => world.Market.Take(arguments.Read("offerId", Int)));
        // The game says what it sells and how much, but of the purchase only the kind, so the
        // amount received is left for Trade to settle.
        table.Add("/game/market/trade", arguments => world.Market.Trade(
            arguments.Read("sellResource", Resource), arguments.Read("sellResourceAmount", Int), arguments.Read("purchaseResource", Resource)));

        // The quests are looked up anew at each request, not when the table is filled.
        table.Add("/game/daily-quests/get", EconomyFormats.Quests, _ => world.State.Quests);
        table.Add("/game/daily-quests/collect-reward", EconomyFormats.Quest, arguments => world.Quests.Collect(arguments.Read("questId", Int)));
        table.Add("/game/daily-quests/collect-global-reward", _ => world.Quests.CollectAll());
        table.Add("/game/internal-store/products", EconomyFormats.Workers, _ => world.Workers.Describe());
        // Hiring answers in the same format as the list of products.
        table.Add("/game/internal-store/buy", EconomyFormats.Workers, arguments => world.Workers.Hire(arguments.Read("productId", Int)));
        table.Add("/game/store/get-order", EconomyFormats.StoreOrder, _ => world.Adverts.Order());
        table.Add("/game/store/purchase", EconomyFormats.StoreResult, arguments => world.Adverts.Claim(arguments.Read("transactionId", PlainText)));
        table.Add("/game/internal-store/sale-disable", _ => world.Workers.EndSale());
    }

    /// <summary>
    /// Used for the sold and the purchased resource alike, so both have the same fallback.
    /// </summary>
    private static readonly JsonKind<ResourceTypeId> Resource = NameOr(ResourceTypeId.Quilnite);

    /// <summary>
    /// Gives an empty array when the list is missing: [4, 9] under the name arrives as those two
    /// ids, no list as none. The name must match the one the game sends, which differs by order:
    /// messages, battles or offers.
    /// </summary>
    private static int[] ReadIds(JsonData arguments, string name) => arguments.Read(name, Int.Array()) ?? [];
}
