using Brindlemor.LocalServer.World.Society;

namespace Brindlemor.LocalServer.World;

/// <summary>The end of a world. Nothing happens there any more, and the player is rewarded for the place that was reached.</summary>
internal sealed class Ending(GameWorld world)
{
    private const long Never = 90 * 24 * 3600;

    /// <summary>So late nobody new is let in.</summary>
    private const int DoorsClose = 600;

    /// <summary>How long the world lasts. The end of some stays as far away as it is.</summary>
    public long Duration => world.Plan.Minutes > 0 ? world.Plan.Minutes * 60L : world.Age + Never;

    /// <summary>
    /// How much of the world's time is over, from 0 to 1. A world without an end begins at 1 and goes on, as if all had long been there.
    /// It grows only when the ranking is counted anew, so that places and ratings fit each other.
    /// </summary>
    public float Age => world.Plan.Minutes > 0 ? Math.Clamp((float)Counted / Duration, 0, 1) : 1 + ((float)Counted / Never);

    public bool IsNear => Duration - world.Age < DoorsClose;

    private long Counted => world.Age / Fame.RankEvery * Fame.RankEvery;

    public void PlaySecond()
    {
        if (world.Age >= Duration) Finish();
    }

    public void Finish()
    {
        if (world.State.IsFinished) return;
        world.State.IsFinished = true;
        world.Fame.Rank();
        world.TellOfEnd();
    }

    public WorldFinishInfo Describe() => new()
    {
        Rewards = GetReward(),
        Player = world.Player,
        Winner = GetWinner(),
    };

    /// <summary>The first of the ranking, though he may rule so far away that nobody here has met him.</summary>
    private UserInfoData GetWinner()
    {
        var first = world.Users.GetRating(0, 1)[0];
        return world.Users.Find(first.UserId) ?? new UserInfoData
        {
            Id = first.UserId,
            Name = first.Name,
            AvatarId = first.AvatarId,
            Level = new LevelInfo(first.Level, 0, world.Fame.GetLevelXp(first.Level)),
            Rating = first.Rating,
            PvpRating = first.PvpRating,
            Rank = first.Rank,
        };
    }

    /// <summary>A lesson has one reward for everybody.</summary>
    private RewardInfo GetReward() =>
        (world.Plan.Rewards ?? []).FirstOrDefault(reward => world.Plan.IsLesson || world.Player.RealmInfo!.Rank <= reward.MaxPlace)?.Rewards
            ?? new RewardInfo();
}
