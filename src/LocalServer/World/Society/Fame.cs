using Brindlemor.LocalServer.Rules;

namespace Brindlemor.LocalServer.World.Society;

/// <summary>The experience, level and rating that the player's deeds earn.</summary>
internal sealed class Fame(GameWorld world)
{
    /// <summary>So often the others' deeds change the ranking, too.</summary>
    public const int RankEvery = 60;

    private static readonly ResourceArray LevelGift = new(new ResourceValue(ResourceTypeId.Quilnite, 5));

    /// <summary>What the player has learned in this lesson, whatever the round; none in worlds that teach nothing.</summary>
    public Schooling? Schooling { get; set; }

    public static int GetLevelXp(UserEstimations? rules, int level) => Math.Max(1, GameRules.CalculateSqrEstim(rules?.XpEstimations?.LevelXp, level));

    public int GetLevelXp(int level) => GetLevelXp(world.Tables.UserEstimations, level);

    public void Earn(int xp, int rating)
    {
        (xp, rating) = Teach(xp, rating);
        Give(xp, rating);
    }

    /// <summary>How much of that is new to the player: a lesson that was begun anew gives only what goes beyond its earlier rounds.</summary>
    public (int Xp, int Rating) Teach(int xp, int rating)
    {
        if (Schooling is not { } known) return (xp, rating);
        var state = world.State;
        (state.TaughtXp, state.TaughtRating) = (state.TaughtXp + xp, state.TaughtRating + rating);
        (xp, rating) = (Math.Max(0, state.TaughtXp - known.Xp), Math.Max(0, state.TaughtRating - known.Rating));
        (known.Xp, known.Rating) = (known.Xp + xp, known.Rating + rating);
        return (xp, rating);
    }

    public void Give(int xp, int rating)
    {
        if (xp == 0 && rating == 0) return;

        var player = world.Player;
        var level = player.Level with { Xp = player.Level.Xp + xp };
        while (level.Xp >= level.LevelXp)
        {
            level = new LevelInfo(level.Level + 1, level.Xp - level.LevelXp, GetLevelXp(level.Level + 1));
            world.Treasury.Earn(LevelGift);
        }
        player.Level = level;
        player.Rating += rating;
        // A realm that was founded anew begins without fame, and after the end of the world nobody's place changes.
        if (!world.State.IsFinished) player.RealmInfo!.Rating += rating;
        Rank();
        world.Users.Push(player);
    }

    public void PlaySecond()
    {
        if (world.Age % RankEvery != 0) return;
        var rank = world.Player.RealmInfo!.Rank;
        Rank();
        if (world.Player.RealmInfo.Rank != rank) world.Users.Push(world.Player);
    }

    public void Rank()
    {
        int[] ratings =
        [
            .. world.State.Users.Select(user => user.RealmInfo!.Rating),
            .. Enumerable.Range(0, world.Plan.Strangers).Select(index => Strangers.GetRating(world.Plan, index, world.Ending.Age)),
        ];
        foreach (var realm in world.State.Users.Select(user => user.RealmInfo!)) realm.Rank = 1 + ratings.Count(rating => rating > realm.Rating);
        world.Player.Rank = Ranking.GetPlace(world.State.Users, world.State.Now);
    }
}

/// <summary>How much experience and rating a lesson has given, all its rounds together.</summary>
internal sealed class Schooling
{
    public int Lesson { get; set; }
    public int Xp { get; set; }
    public int Rating { get; set; }
}
