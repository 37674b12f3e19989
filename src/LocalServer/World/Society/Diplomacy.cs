namespace Brindlemor.LocalServer.World.Society;

/// <summary>Who is whose friend, and the offers that may change it.</summary>
internal sealed class Diplomacy(GameWorld world)
{
    private const int MostKept = 50;

    /// <summary>So long an offer waits for somebody who is away.</summary>
    private const int OfferTime = 600;

    /// <summary>So long nobody wants anything better from whom he was left by.</summary>
    private const int GrudgeTime = 3600;

    /// <summary>How often somebody is turned away before it is enough.</summary>
    private const int Patience = 3;

    private List<DiplomacyOfferData> All => world.State.Offers;

    public DiplomacyOfferData[] GetOffers() => [.. All];

    /// <summary>War and the end of an alliance come at once; anything better must be agreed on.</summary>
    public DiplomacyOfferData Offer(int userId, UserRelationTypeId relation)
    {
        var user = world.Users.Find(userId);
        if (user == null || userId == GameWorld.PlayerId || user.State != UserStateId.WorldDefault) throw new Refusal("There is nobody to talk to");
        if (user.Relation == relation || relation is UserRelationTypeId.Player or UserRelationTypeId.Undefined)
            throw new Refusal($"The relation is {relation} already");

        if (relation == UserRelationTypeId.Enemy || user.Relation == UserRelationTypeId.Ally)
        {
            var old = user.Relation;
            if (relation == UserRelationTypeId.Enemy) BreakPeace(GameWorld.PlayerId, userId);
            else Leave(user, relation);
            world.Quests.Count(DailyQuestTypeId.Diplomacy);
            return NewOffer(GameWorld.PlayerId, user, old, relation, OfferStatusId.Accepted);
        }
        if (world.Buildings.GetLevel(GameWorld.PlayerId, TileBuildingId.Embassy) == 0) throw new Refusal("Without an embassy nobody hears your offers");
        if (relation == UserRelationTypeId.Ally && user.Relation == UserRelationTypeId.Enemy) throw new Refusal("First there must be peace");

        world.Quests.Count(DailyQuestTypeId.Diplomacy);
        var offer = NewOffer(GameWorld.PlayerId, user, user.Relation, relation, OfferStatusId.Pending);
        Add(offer);
        return offer;
    }

    /// <summary>The player's word on an offer that somebody made.</summary>
    public void Answer(int offerId, bool accepts)
    {
        var offer = All.Find(offer => offer.Id == offerId && offer.RecipientUserId == GameWorld.PlayerId) ?? throw new Refusal("This offer is gone");
        All.Remove(offer);
        if (world.Users.Find(offer.SenderUserId) is not { } user) return;
        if (!accepts)
        {
            Offend(user);
            return;
        }
        Agree(user, offer.Type);
        world.Quests.Count(DailyQuestTypeId.Diplomacy);
    }

    /// <summary>Takes something amiss. In the end an ally goes his own way, and anybody else declares war.</summary>
    public void Offend(UserInfoData user)
    {
        if (++GetGrudge(user.Id).Offences % Patience != 0 || user.Relation == UserRelationTypeId.Enemy) return;

        var old = user.Relation;
        Change(user, old == UserRelationTypeId.Ally ? UserRelationTypeId.Neutral : UserRelationTypeId.Enemy);
        var news = NewOffer(user.Id, user, old, user.Relation, OfferStatusId.Accepted);
        Add(news);
        Push(news);
        world.Chat.Plan(user.Id, speech => speech.Anger);
    }

    /// <summary>Whoever has lost his realm can agree on nothing any more.</summary>
    public void Forget(int userId) => TakeBack(offer => offer.SenderUserId == userId || offer.RecipientUserId == userId);

    public void Remove(int[] offerIds) => All.RemoveAll(offer => offerIds.Contains(offer.Id));

    /// <summary>Who attacks somebody or declares war is at war, and no longer under a shield.</summary>
    public void BreakPeace(int attacker, int defender)
    {
        if (attacker != GameWorld.PlayerId || world.Users.Find(defender) is not { } user) return;
        world.Player.RealmInfo!.Buffs = [];
        if (user.Relation != UserRelationTypeId.Enemy) Leave(user, UserRelationTypeId.Enemy);
        world.Users.Push(world.Player);
    }

    /// <summary>A neighbor wants to stand better with the player.</summary>
    public void OfferFriendship(UserInfoData user)
    {
        var relation = user.Relation == UserRelationTypeId.Enemy ? UserRelationTypeId.Neutral : UserRelationTypeId.Ally;
        if (user.Relation == UserRelationTypeId.Ally || IsAngry(user) || FindOpenOffer(user) != null) return;
        var offer = NewOffer(user.Id, user, user.Relation, relation, OfferStatusId.Pending);
        Add(offer);
        Push(offer);
    }

    public void PlaySecond()
    {
        foreach (var offer in All.Where(offer => offer is { SenderUserId: GameWorld.PlayerId, Status: OfferStatusId.Pending }).ToArray())
        {
            var (ruler, user) = (world.Neighbors.Find(offer.RecipientUserId)!, world.Users.Find(offer.RecipientUserId)!);
            var isThere = world.Chat.IsThere(user.Id);
            if (world.State.Now < offer.CreateTime + (isThere ? ruler.AnswerAfter : OfferTime)) continue;

            var accepts = (offer.Type == UserRelationTypeId.Ally ? ruler.LikesAlliances : ruler.LikesPeace)
                && !IsAngry(user);
            offer.Status = !isThere ? OfferStatusId.TimedOut : accepts ? OfferStatusId.Accepted : OfferStatusId.Rejected;
            world.Touch(offer);
            if (offer.Status == OfferStatusId.Accepted) Agree(user, offer.Type);
            if (offer.Status == OfferStatusId.Rejected) world.Chat.Plan(user.Id, speech => speech.No);
            Push(offer);
        }
    }

    private Grudge GetGrudge(int userId) =>
        world.State.Grudges.TryGetValue(userId, out var grudge) ? grudge : world.State.Grudges[userId] = new Grudge { UserId = userId };

    private bool IsAngry(UserInfoData user) => GetGrudge(user.Id).End > world.Age;

    private DiplomacyOfferData? FindOpenOffer(UserInfoData user) => All.Find(offer => offer.SenderUserId == user.Id && offer.Status == OfferStatusId.Pending);

    /// <summary>The player ends peace or an alliance. Whoever is left like that takes back what he has offered, and says nothing kind any more.</summary>
    private void Leave(UserInfoData user, UserRelationTypeId relation)
    {
        Change(user, relation);
        GetGrudge(user.Id).End = world.Age + GrudgeTime;
        world.Chat.Forget(user.Id);
        world.Chat.Plan(user.Id, speech => speech.Anger);
        TakeBack(offer => offer.SenderUserId == user.Id && offer.Status == OfferStatusId.Pending);
    }

    private void TakeBack(Predicate<DiplomacyOfferData> isGone)
    {
        var gone = All.FindAll(isGone);
        if (gone.Count == 0) return;
        All.RemoveAll(isGone);
        Push([.. gone.Select(offer => new DiplomacyOfferData { Id = offer.Id, Removed = true })]);
    }

    private void Agree(UserInfoData user, UserRelationTypeId relation)
    {
        Change(user, relation);
        world.Chat.Plan(user.Id, speech => speech.Thanks);
    }

    private void Change(UserInfoData user, UserRelationTypeId relation)
    {
        if (user.Relation == relation) return;
        user.Relation = relation;
        world.Users.Push(user);
    }

    /// <summary>Answered offers stay until the player removes them, or there are too many.</summary>
    private void Add(DiplomacyOfferData offer)
    {
        All.Add(offer);
        if (All.Count > MostKept) All.RemoveAt(0);
    }

    private void Push(params DiplomacyOfferData[] offers) =>
        world.Push("DiplomacyOffersAddedOrUpdated", new JsonBody().Add("diplomacyOffers", SocialFormats.DiplomacyOffer.List(), offers));

    private DiplomacyOfferData NewOffer(int sender, UserInfoData user, UserRelationTypeId old, UserRelationTypeId relation, OfferStatusId status) => new()
    {
        Id = world.NextId(),
        Version = 1,
        CreateTime = world.State.Now,
        SenderUserId = sender,
        RecipientUserId = sender == GameWorld.PlayerId ? user.Id : GameWorld.PlayerId,
        PrevType = old,
        Type = relation,
        Status = status,
    };
}

/// <summary>What a neighbor has not forgotten.</summary>
internal sealed class Grudge
{
    public int UserId { get; set; }

    /// <summary>How old the world is when he has.</summary>
    public long End { get; set; }

    /// <summary>How often he was turned away.</summary>
    public int Offences { get; set; }
}
