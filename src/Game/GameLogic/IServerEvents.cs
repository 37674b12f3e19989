namespace Brindlemor.Game.GameLogic;

/// <summary>What screens hear of the server, beside the changes of the world.</summary>
public interface IServerEvents
{
    event EventHandler<WorldFinishedEventArgs>? WorldFinishedReceived;
    event EventHandler<DisconnectFromServerEventArgs>? DisconnectReceived;
    event EventHandler<BonusChestCollectedEventArgs>? BonusChestCollected;
}

public sealed class WorldFinishedEventArgs(IUserInfo player, RewardInfo rewardsForPlayer) : EventArgs
{
    public IUserInfo Player => player;
    public RewardInfo RewardsForPlayer => rewardsForPlayer;
}

public sealed class DisconnectFromServerEventArgs(string reason) : EventArgs
{
    /// <summary>The id of a text for the player.</summary>
    public string Reason => reason;
}

public sealed class BonusChestCollectedEventArgs(IBonusChest bonusChest, RewardInfo? rewards) : EventArgs
{
    public IBonusChest BonusChest => bonusChest;
    public RewardInfo? Rewards => rewards;
}
