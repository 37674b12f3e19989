namespace Brindlemor.LocalServer.World;

/// <summary>The end of a world. Nothing happens there any more, and the player is rewarded for the place that was reached.</summary>
internal sealed class Ending(GameWorld world)
{
    private const long Never = 90 * 24 * 3600;

    /// <summary>So late nobody new is let in.</summary>
    private const int DoorsClose = 600;

    /// <summary>How long the world lasts. The end of some stays as far away as it is.</summary>
    public long Duration => world.Plan.Minutes > 0 ? world.Plan.Minutes * 60L : world.State.Now - world.State.StartTime + Never;

    public bool IsNear => world.State.StartTime + Duration - world.State.Now < DoorsClose;

    public void PlaySecond()
    {
        if (world.State.Now >= world.State.StartTime + Duration) Finish();
    }

    public void Finish()
    {
        if (world.State.IsFinished) return;
        world.State.IsFinished = true;
        world.TellOfEnd();
    }

    public WorldFinishInfo Describe() => new()
    {
        Rewards = GetReward(),
        Player = world.Player,
        Winner = world.State.Users.MinBy(user => user.Rank),
    };

    /// <summary>A lesson has one reward for everybody.</summary>
    private RewardInfo GetReward() =>
        (world.Plan.Rewards ?? []).FirstOrDefault(reward => world.Plan.IsLesson || world.Player.Rank <= reward.MaxPlace)?.Rewards ?? new RewardInfo();
}
