namespace Brindlemor.LocalServer.World.Society;

/// <summary>Neighbors who want somebody beaten, and what the player gets for it.</summary>
internal sealed class Pleas(GameWorld world)
{
    /// <summary>So near to a palace bandits bother its ruler.</summary>
    private const int Near = 6;

    /// <summary>So long nobody asks again for what was not done.</summary>
    private const int Patience = 8 * 3600;

    private static readonly ResourceArray Reward = new(
        new ResourceValue(ResourceTypeId.Bread, 250), new ResourceValue(ResourceTypeId.Wood, 250), new ResourceValue(ResourceTypeId.Quilcoins, 60));

    private List<Plea> All => world.State.Pleas;

    public void Ask(UserInfoData user)
    {
        if (All.Exists(plea => plea.UserId == user.Id && world.State.Now - plea.Time < Patience)) return;
        All.RemoveAll(plea => plea.UserId == user.Id);

        var enemy = world.State.Users.Find(other => other is { Relation: UserRelationTypeId.Enemy, State: UserStateId.WorldDefault });
        var text = world.Chat.Choose(user.Id, speech => [.. speech.BanditPleas ?? [], .. enemy == null ? [] : speech.EnemyPleas ?? []]);
        if (text.Length == 0) return;

        var isAboutEnemy = text.Contains("{0}", StringComparison.Ordinal);
        if (!isAboutEnemy) world.Camps.Bother(user.RealmInfo!.Capital, Near);
        All.Add(new Plea { UserId = user.Id, FoeId = isAboutEnemy ? enemy!.Id : UserIds.Bandits, Time = world.State.Now });
        world.Letters.Tell(user.Id, isAboutEnemy ? text.Replace("{0}", enemy!.Name, StringComparison.Ordinal) : text);
    }

    /// <summary>The player has won a battle. Whoever had asked for it says thanks, and may want to be a friend.</summary>
    public void Answer(int foeId, TileId place)
    {
        foreach (var plea in All.Where(plea => plea.FoeId == foeId).ToArray())
        {
            if (world.Users.Find(plea.UserId) is not { State: UserStateId.WorldDefault, Relation: not UserRelationTypeId.Enemy } user) continue;
            if (foeId == UserIds.Bandits && TileHelpers.GetTileDistance(place, user.RealmInfo!.Capital) > Near) continue;

            All.Remove(plea);
            world.Treasury.Earn(Reward);
            world.Letters.Tell(user.Id, "help_sent");
            world.Chat.Plan(user.Id, speech => speech.Gratitude);
            if (world.Neighbors.Find(user.Id)!.LikesAlliances) world.Diplomacy.OfferFriendship(user);
        }
    }
}

/// <summary>What a neighbor waits for.</summary>
internal sealed class Plea
{
    public int UserId { get; set; }

    /// <summary>Who is to be beaten.</summary>
    public int FoeId { get; set; }

    public long Time { get; set; }
}
