/*
 * Fetches the diplomacy offers every 540 seconds, sends new ones, and answers or removes those
 * that exist. A relation is changed in one of two ways, both checked first and sent as the same
 * request. Offer only adds the answer to the offers and leaves the relation alone, while Impose
 * sets the relation before the server has answered and takes it back on failure.
 */
using System.Runtime.CompilerServices;
using static Brindlemor.Game.ServerApi.ServerApiData;

namespace Brindlemor.Game.GameLogic.Commands;

internal sealed class DiplomacyCommands() : SyncedCommandFamily<DataArray<DiplomacyOfferData>>(540, 30), IGameCommands_Diplomacy
{
    private IDiplomacyOfferCollection Offers => Model.NotificationManager.DiplomacyOffers;

    /// <summary>As a rule offers can't be heard where there is no embassy.</summary>
    private string OfferRefusalTextId =>
        Model.Map.Buildings.GetBuilding(TileBuildingId.Embassy, Model.Player.Id) == null ? "embassy.build_embassy_message" : RefusalTextId;

    /// <summary>An offer that was accepted changes how the player and the other one stand to each other.</summary>
    public static void UpdateRelation(DiplomacyOfferData data, IUserInfoCollection users)
    {
        if (data.Status != OfferStatusId.Accepted) return;
        // The other one is whichever side is not the player: for player 7, an offer from 7 to 12
        // and one from 12 to 7 both give 12.
        var other = data.SenderUserId == users.Player.Id ? data.RecipientUserId : data.SenderUserId;
        // A user who is not known here is passed over.
        if (users.GetValue(other) is { } user) user.Relation = data.Type;
    }

    /// <summary>
    /// No from is given, so war can be declared on neutral users and allies alike; only an enemy is
    /// turned down, since the relation would not change.
    /// </summary>
    public IAsyncWaitHandle DeclareWar(IUserInfo userInfo) => Impose(userInfo, UserRelationTypeId.Enemy);

    public IAsyncWaitHandle OfferPeace(IUserInfo userInfo) => Offer(userInfo, UserRelationTypeId.Neutral, from: UserRelationTypeId.Enemy);

    public IAsyncWaitHandle OfferAlliance(IUserInfo userInfo) => Offer(userInfo, UserRelationTypeId.Ally, from: UserRelationTypeId.Neutral);

    public IAsyncWaitHandle DissolveAlliance(IUserInfo userInfo) => Impose(userInfo, UserRelationTypeId.Neutral, from: UserRelationTypeId.Ally);

    public void ConfirmDiplomacyOffer(IDiplomacyOffer offer) => Answer(offer, accepts: true);

    public void RejectDiplomacyOffer(IDiplomacyOffer offer) => Answer(offer, accepts: false);

    public IAsyncWaitHandle CancelDiplomacyOffer(IDiplomacyOffer offer)
    {
        ArgumentNullException.ThrowIfNull(offer);
        // Sends the same request as DeleteOffers, but gives the caller a handle to wait on and
        // uses the offer itself as the key.
        return Ask(() => Server.RemoveDiplomacyOffers([offer.Id]), (_, timestamp) => Offers.Discard([offer.Id], timestamp), once: offer);
    }

    public void DeleteOffer(IDiplomacyOffer offer)
    {
        ArgumentNullException.ThrowIfNull(offer);
        DeleteOffers([offer.Id]);
    }

    public void DeleteOffers(int[] offerIds)
    {
        ArgumentNullException.ThrowIfNull(offerIds);
        // An empty array sends nothing. Arrays compare by reference, so the ids are joined into
        // the key: [3, 5] gives "3 5", which equals the key of another array with the same ids,
        // while [5, 3] gives a different one.
        if (offerIds.Length > 0)
            Ask(() => Server.RemoveDiplomacyOffers(offerIds), (_, timestamp) => Offers.Discard(offerIds, timestamp), once: string.Join(' ', offerIds));
    }

    protected override IServerRequest<DataArray<DiplomacyOfferData>> AskForNews() => Server.GetDiplomacyOffers();

    protected override void Merge(DataArray<DiplomacyOfferData> answer, long timestamp)
    {
        if (answer.Objects is { } offers) Offers.Sync(offers, timestamp);
    }

    /// <summary>
    /// Throws before anything is changed or sent. Without from, any relation but the wanted one
    /// will do. The order in the message is the name of the public method, such as OfferPeace,
    /// because CallerMemberName is filled in where that method calls Offer or Impose.
    /// </summary>
    private static void Check(IUserInfo userInfo, UserRelationTypeId relation, UserRelationTypeId? from, string order)
    {
        ArgumentNullException.ThrowIfNull(userInfo);
        if (userInfo.Relation == relation) throw new ArgumentException($"User {userInfo.Id} has relation {relation} already");
        if (from != null && userInfo.Relation != from)
            throw new ArgumentException($"User {userInfo.Id} has invalid relation {userInfo.Relation} to complete {order}");
    }

    /// <summary>The other one has to agree.</summary>
    private IAsyncWaitHandle Offer(IUserInfo userInfo, UserRelationTypeId relation, UserRelationTypeId from, [CallerMemberName] string order = "")
    {
        Check(userInfo, relation, from, order);
        return Ask(
            () => Server.CreateDiplomacyOffer(userInfo.Id, relation),
            (answer, timestamp) => Offers.Add(answer, timestamp),
            once: (userInfo, relation),
            refusal: OfferRefusalTextId);
    }

    /// <summary>The other one is not asked.</summary>
    private IAsyncWaitHandle Impose(IUserInfo userInfo, UserRelationTypeId relation, UserRelationTypeId? from = null, [CallerMemberName] string order = "")
    {
        Check(userInfo, relation, from, order);
        // Both must be read before begin overwrites the relation, as end needs them to undo it.
        var (previous, timestamp) = (userInfo.Relation, userInfo.Timestamp);
        return Order(
            begin: () =>
            {
                userInfo.Relation = relation;
                return userInfo;
            },
            send: _ => Server.CreateDiplomacyOffer(userInfo.Id, relation),
            end: (_, success) =>
            {
                // Undoes the change only if nothing else has written to the user since. Neutral
                // set to Enemy goes back to Neutral after a failure, but with another timestamp or
                // another relation the newer state stands.
                if (!success && userInfo.Timestamp == timestamp && userInfo.Relation == relation) userInfo.Relation = previous;
                return success;
            },
            once: (userInfo, relation));
    }

    private void Answer(IDiplomacyOffer offer, bool accepts)
    {
        var sender = Model.Users.GetValue(offer.SenderUserId);
        // For an unknown sender both are null, and accepting then only removes the offer.
        var (relation, known) = (sender?.Relation, sender?.Timestamp);
        Ask(
            () => Server.ConfirmDiplomacyStatus(offer.Id, accepts),
            (_, timestamp) =>
            {
                // Whatever the two have done to each other since counts more.
                if (accepts && sender != null && (sender.Relation, sender.Timestamp) == (relation, known)) sender.Relation = offer.OfferRelation;
                // Accepted or rejected, the offer goes only when the server has answered, so after
                // a failure it can be answered again.
                Offers.Discard([offer.Id], timestamp);
            },
            once: (offer, accepts));
    }
}
