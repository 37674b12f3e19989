namespace Brindlemor.Game.GameViewCommon;

/// <summary>Small questions about the world being played that several screens ask.</summary>
public static class GameHelpers
{
    private const int LastLevelOfBeginners = 5;

    private static int PlayerId => GameInfo.Instance?.Player.Id ?? UserIds.Nobody;

    /// <summary>Who has played so little that he is told more.</summary>
    public static bool IsBeginner(IUserInfo player) => player.Level.Level <= LastLevelOfBeginners;

    /// <summary>The text that tells who takes a piece of free land at the player's border, or why nobody can; none for other land.</summary>
    public static string? GetLandAdvice(GameInfo game, TileInfo tile)
    {
        if (tile is not { IsNeutral: true, IsPassable: true }) return null;
        if (game.Map.IsFrontierTile(tile.Position, game.Player.Id)) return GetHeroAdvice(game);
        var isAtBorder = Enumerable.Range(0, TileInfo.SidesCount).Any(side => tile.GetNeighbor(side)?.UserId == game.Player.Id);
        return isAtBorder ? "game.land_beside_others" : null;
    }

    public static int GetAttackerUserId(UnitBattle battle) => battle.UserId;

    public static int GetDefenderUserId(UnitBattle battle) => battle.TargetUserId;

    public static bool IsUserInBattle(int userId, UnitBattle battle) => userId == battle.UserId || userId == battle.TargetUserId;

    public static bool IsPlayerInBattle(UnitBattle battle) => IsUserInBattle(PlayerId, battle);

    /// <summary>Nobody wins a draw.</summary>
    public static bool HasWon(BattleResult? result, bool isAttacker) =>
        result?.Status == (isAttacker ? BattleResultStatusId.AttackerWins : BattleResultStatusId.DefenderWins);

    /// <summary>Bandits have no walls, and whoever is not known has the lowest.</summary>
    public static int GetUserWallLevel(int userId)
    {
        if (userId == UserIds.Bandits) return 0;
        if (GameInfo.Instance is not { } game) return 1;
        return game.Users.Find(userId)?.Realm.WallsLevel ?? 1;
    }

    /// <summary>In seconds; 0 when the world has ended. While it waits for its first player, its time doesn't run.</summary>
    public static long GetTimeToEndOfWorld(WorldInfo world) => world switch
    {
        { IsFinished: true } => 0,
        { StartTime: 0 } => DateTimeHelpers.LimitDuration(world.DurationTime),
        _ => Math.Max(0, DateTimeHelpers.GetEnd(world.StartTime, world.DurationTime) - DateTimeHelpers.UnixNow),
    };

    /// <summary>Whether a cheaper builder stays until the world ends, too.</summary>
    public static bool IsWorkerTooDear(GameInfo game, InternalStoreWorkerInfo worker)
    {
        var left = GetTimeToEndOfWorld(game.World);
        return game.InternalWorkerStore.Any(item =>
            game.Rules.GetInternalWorkerStoreItem(item.Id) is { } other && other.Time >= left && other.Price.Boosters < worker.Price.Boosters);
    }

    /// <summary>In seconds; 0 when it has run out.</summary>
    public static long GetTimeToEndOfRealmBuff(RealmBuffInfo buff) =>
        Math.Max(0, DateTimeHelpers.GetEnd(buff.CreateTime, buff.Timeout) - DateTimeHelpers.UnixNow);

    /// <summary>Whether the offer is news for the player: an answer to his own, or something that he has to know or to decide.</summary>
    public static bool IsOfferToPlayer(IDiplomacyOffer offer)
    {
        // Nobody is asked about these. Who has declared a war himself knows of it.
        var isImposed = offer.OfferRelation == UserRelationTypeId.Enemy
            || offer is { OfferStatus: OfferStatusId.Accepted, OfferRelation: UserRelationTypeId.Neutral, PreviousRelation: UserRelationTypeId.Ally };
        if (offer.SenderUserId == PlayerId) return offer.OfferStatus != OfferStatusId.Pending && !isImposed;
        return offer.RecipientUserId == PlayerId && (offer.OfferStatus == OfferStatusId.Pending || isImposed);
    }

    public static IDiplomacyOffer? FindOfferFromUserToPlayer(int userId, UserRelationTypeId offerRelation, OfferStatusId offerStatus) =>
        GameInfo.Instance?.NotificationManager.DiplomacyOffers.FirstOrDefault(offer =>
            offer.SenderUserId == userId && offer.OfferStatus == offerStatus && offer.OfferRelation == offerRelation && IsOfferToPlayer(offer));

    /// <summary>What a user has been offered and not answered yet.</summary>
    public static IDiplomacyOffer? FindOfferToUser(int userId) =>
        GameInfo.Instance?.NotificationManager.DiplomacyOffers.FirstOrDefault(offer =>
            offer.RecipientUserId == userId && offer is { OfferStatus: OfferStatusId.Pending, OfferRelation: not UserRelationTypeId.Enemy });

    /// <summary>The other party of an offer, as far as the client knows them.</summary>
    public static IUserInfo? GetDisplayedUserForOffer(IDiplomacyOffer offer) =>
        GameInfo.Instance?.Users.GetValue(offer.RecipientUserId == PlayerId ? offer.SenderUserId : offer.RecipientUserId);

    /// <summary>Whoever has only wounded heroes can send none, and learns what to do.</summary>
    private static string GetHeroAdvice(GameInfo game)
    {
        var heroes = game.UnitManager.Heroes;
        // Who is with no army lies wounded.
        if (!heroes.Any(hero => hero.UserId == UserIds.Nobody) || heroes.Any(hero => hero.UserId == game.Player.Id)) return "game.land_needs_hero";
        var hasAltar = game.Map.Buildings.GetBuilding(TileBuildingId.Altar, game.Player.Id) != null;
        return hasAltar ? "game.land_needs_hero_healed" : "game.land_needs_hero_wounded";
    }
}
