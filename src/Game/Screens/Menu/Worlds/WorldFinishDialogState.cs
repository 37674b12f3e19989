namespace Brindlemor.Game.Screens.Menu;

/// <summary>A world has ended: the player's place and his rewards.</summary>
public sealed class WorldFinishDialogState : MissingScreen
{
    protected override bool IsSilent => true;

    /// <param name="ReloadGameAfterRewardsCollected">Otherwise the dialog only closes.</param>
    public sealed record PushParams(int Rank, RewardInfo Rewards, bool ReloadGameAfterRewardsCollected);
}
