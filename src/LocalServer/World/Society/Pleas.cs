namespace Brindlemor.LocalServer.World.Society;

/// <summary>Neighbors who want somebody beaten, and what the player gets for it.</summary>
internal sealed class Pleas(GameWorld world)
{
    /// <summary>So near to a palace bandits bother its ruler.</summary>
    private const int Near = 6;

    /// <summary>Up to here it counts who beats them: they walk about, and nobody counts the steps.</summary>
    private const int NearEnough = 8;

    /// <summary>So long nobody asks again for what was not done.</summary>
    private const int Patience = 8 * 3600;

    private static readonly ResourceArray Reward = new(
        new ResourceValue(ResourceTypeId.Bread, 250), new ResourceValue(ResourceTypeId.Wood, 250), new ResourceValue(ResourceTypeId.Quilcoins, 60));

    /// <summary>The last one of each neighbor comes before his earlier ones.</summary>
    private List<Plea> All => world.State.Pleas;

    /// <summary>Asks for help against bandits and enemies in turn. Whoever comes back finds one such letter from each, and not a pile.</summary>
    public void Ask(UserInfoData user)
    {
        var last = All.Find(plea => plea.UserId == user.Id);
        if (last != null && (last.FoeId != UserIds.Nobody || world.IsLate) && world.Age - last.Age < Patience) return;

        var enemy = world.State.Users.Find(other => other is { Relation: UserRelationTypeId.Enemy, State: UserStateId.WorldDefault });
        var foeId = enemy == null || last?.LastFoeId != UserIds.Bandits ? UserIds.Bandits : enemy.Id;
        if (foeId == UserIds.Bandits && !world.Camps.Bother(user.RealmInfo!.Capital, Near)) return;
        if (!world.Letters.Write(user.Id, speech => foeId == UserIds.Bandits ? speech.BanditPleas : speech.EnemyPleas, enemy?.Name ?? "")) return;

        // What he asked for before still holds: the player has that letter, too.
        All.RemoveAll(plea => plea.UserId == user.Id && (plea.FoeId == UserIds.Nobody || plea.FoeId == foeId));
        All.Insert(0, new Plea { UserId = user.Id, FoeId = foeId, LastFoeId = foeId, Age = world.Age });
    }

    /// <summary>The player has won a battle. Whoever had asked for it says thanks, and may want to be a friend.</summary>
    public void Answer(int foeId, TileId place)
    {
        foreach (var plea in All.Where(plea => plea.FoeId == foeId).ToArray())
        {
            if (world.Users.Find(plea.UserId) is not { State: UserStateId.WorldDefault, Relation: not UserRelationTypeId.Enemy } user) continue;
            if (foeId == UserIds.Bandits && TileHelpers.GetTileDistance(place, user.RealmInfo!.Capital) > NearEnough) continue;

            plea.FoeId = UserIds.Nobody;
            world.Letters.SendCart(user.Id, Reward, isAnnounced: world.Letters.Write(user.Id, speech => speech.Gratitude));
            if (world.Neighbors.Find(user.Id)!.LikesAlliances) world.Diplomacy.OfferFriendship(user);
        }
    }
}

/// <summary>What a neighbor has asked for.</summary>
internal sealed class Plea
{
    public int UserId { get; set; }

    /// <summary>Who is to be beaten; nobody once it is done.</summary>
    public int FoeId { get; set; }

    /// <summary>Who was to be beaten.</summary>
    public int LastFoeId { get; set; }

    /// <summary>How old the world was then.</summary>
    public long Age { get; set; }
}
