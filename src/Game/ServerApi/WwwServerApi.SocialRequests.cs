/*
 * Turns each social or trading action into one request, by naming a path, the format of the answer
 * and a JsonBody with the arguments. The first three methods use AskChat and so the chat socket,
 * the others AskWorld and so HTTP to the current game server. Requests are already started when
 * they are returned, so a second call sends a second request. The strings given to Add and List
 * are names in the protocol: renaming a C# parameter leaves them alone, and changing them breaks
 * the exchange with the server.
 */
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.ServerApi;

// Chat, mail, battle reports, diplomacy, the market, the stores and the daily quests.
public sealed partial class WwwServerApi
{
    /// <summary>
    /// AskChat is given the chat socket as it is at the time of the call, so
    /// InitializeSocketConnections should have made it before.
    /// </summary>
    public IServerRequest<NoData> SendMessage(int userId, string text) =>
        AskChat("/game/chat/send", Nothing, new JsonBody().Add("userId", userId).Add("text", text));

    /// <summary>
    /// The rows are read from the member "users" of the answer, each with the same format that
    /// MuteUsers reads singly.
    /// </summary>
    public IServerRequest<DataArray<UserOnlineStatusInfo>> GetChatOnlineStatus() =>
        AskChat("/game/chat/online", List("users", UserFormats.OnlineStatus));

    /// <summary>
    /// Takes one user in spite of its name, and serves both ways: true mutes, false lifts it. The
    /// answer is that user's status.
    /// </summary>
    public IServerRequest<UserOnlineStatusInfo> MuteUsers(int userId, bool muteState) =>
        AskChat("/game/chat/set-mute", UserFormats.OnlineStatus, new JsonBody().Add("userId", userId).Add("muteState", muteState));

    public IServerRequest<MessageInfoData> CreateMessage(int userId, string subject, string text) =>
        AskWorld("/game/message/send", SocialFormats.Message, new JsonBody().Add("userId", userId).Add("subject", subject).Add("text", text));

    /// <summary>
    /// Takes many ids in one request. CancelMessages sends the same body, so the path alone tells
    /// the two apart.
    /// </summary>
    public IServerRequest<NoData> RemoveMessages(int[] messages) => AskWorld("/game/message/remove", Nothing, new JsonBody().Add("messages", messages));

    public IServerRequest<NoData> CancelMessages(int[] messages) => AskWorld("/game/message/cancel", Nothing, new JsonBody().Add("messages", messages));

    public IServerRequest<DataArray<MessageInfoData>> GetMessages() => AskWorld("/game/message/get", List("messages", SocialFormats.Message));

    public IServerRequest<DataArray<BattleResultInfoData>> GetBattleResults() =>
        AskWorld("/game/battle-result/get", List("battles", SocialFormats.BattleReport));

    public IServerRequest<NoData> RemoveBattleResults(int[] battles) => AskWorld("/game/battle-result/remove", Nothing, new JsonBody().Add("battles", battles));

    /// <summary>
    /// Here "status" is the relation that is offered, while in ConfirmDiplomacyStatus the same key
    /// carries a yes or no.
    /// </summary>
    public IServerRequest<DiplomacyOfferData> CreateDiplomacyOffer(int userId, UserRelationTypeId status) =>
        AskWorld("/game/war-peace/offer-diplomacy-status", SocialFormats.DiplomacyOffer, new JsonBody().Add("userId", userId).Add("status", status));

    /// <summary>
    /// The answer brings no data, so a caller that needs the resulting relation must learn it
    /// elsewhere.
    /// </summary>
    public IServerRequest<NoData> ConfirmDiplomacyStatus(int id, bool status) =>
        AskWorld("/game/war-peace/confirm-diplomacy-status", Nothing, new JsonBody().Add("id", id).Add("status", status));

    public IServerRequest<NoData> RemoveDiplomacyOffers(int[] offers) =>
        AskWorld("/game/war-peace/remove-diplomacy-offers", Nothing, new JsonBody().Add("offers", offers));

    public IServerRequest<NoData> CancelDiplomacyOffers(int[] offers) =>
        AskWorld("/game/war-peace/cancel-diplomacy-offer", Nothing, new JsonBody().Add("offers", offers));

    public IServerRequest<DataArray<DiplomacyOfferData>> GetDiplomacyOffers() =>
        AskWorld("/game/war-peace/get-diplomacy-offers", List("diplomacyOffers", SocialFormats.DiplomacyOffer));

    /// <summary>
    /// Only the amount to sell is sent. The amount received is neither asked for nor returned, as
    /// the answer tells success or failure alone.
    /// </summary>
    public IServerRequest<NoData> Trade(ResourceTypeId sellResource, int sellResourceAmount, ResourceTypeId purchaseResource) =>
        AskWorld("/game/market/trade", Nothing, new JsonBody()
            .Add("sellResource", sellResource)
            .Add("sellResourceAmount", sellResourceAmount)
            .Add("purchaseResource", purchaseResource));

    /// <summary>
    /// Answers with a single offer, while GetMarketOffers and ResetMarketOffers answer with a list
    /// under "offers".
    /// </summary>
    public IServerRequest<MarketOfferData> UseMarketOffer(int offerId) =>
        AskWorld("/game/market/use-offer", EconomyFormats.MarketOffer, new JsonBody().Add("offerId", offerId));

    public IServerRequest<DataArray<MarketOfferData>> GetMarketOffers() => AskWorld("/game/market/offers", List("offers", EconomyFormats.MarketOffer));

    public IServerRequest<DataArray<MarketOfferData>> ResetMarketOffers() => AskWorld("/game/market/reset", List("offers", EconomyFormats.MarketOffer));

    public IServerRequest<WorkerStoreInfo> GetWorkers() => AskWorld("/game/internal-store/products", EconomyFormats.Workers);

    /// <summary>
    /// The answer has the format of GetWorkers, so a caller can handle both in the same way.
    /// </summary>
    public IServerRequest<WorkerStoreInfo> BuyWorker(int productId) =>
        AskWorld("/game/internal-store/buy", EconomyFormats.Workers, new JsonBody().Add("productId", productId));

    public IServerRequest<NoData> DisableSales(string type) => AskWorld("/game/internal-store/sale-disable", Nothing, new JsonBody().Add("type", type));

    public IServerRequest<StoreOrderId> GetStoreOrderId(StoreId store, string productId) =>
        AskWorld("/game/store/get-order", EconomyFormats.StoreOrder, new JsonBody().Add("store", store).Add("productId", productId));

    /// <summary>
    /// Three of the four arguments are strings, so swapping productId, transactionId and receipt
    /// would still compile; keep their order in step with the callers.
    /// </summary>
    public IServerRequest<StoreResult> ValidatePurchase(StoreId store, string productId, string transactionId, string receipt) =>
        AskWorld("/game/store/purchase", EconomyFormats.StoreResult, new JsonBody()
            .Add("store", store)
            .Add("productId", productId)
            .Add("transactionId", transactionId)
            .Add("receipt", receipt));

    public IServerRequest<DailyQuestsInfo> GetDailyQuests() => AskWorld("/game/daily-quests/get", EconomyFormats.Quests);

    /// <summary>
    /// Answers with one quest, whereas the global reward below takes no arguments and returns no
    /// data.
    /// </summary>
    public IServerRequest<DailyQuestInstanceData> CollectDailyQuestReward(int questId) =>
        AskWorld("/game/daily-quests/collect-reward", EconomyFormats.Quest, new JsonBody().Add("questId", questId));

    public IServerRequest<NoData> CollectDailyQuestGlobalReward() => AskWorld("/game/daily-quests/collect-global-reward", Nothing);
}
