using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>One kind of what a reward holds.</summary>
/// <param name="IsEarned">Points that belong to the player and not to a storehouse.</param>
public readonly record struct RewardPart(Sprite Icon, int Amount, bool IsEarned)
{
    /// <summary>All parts in the order in which every screen shows them.</summary>
    public static IEnumerable<RewardPart> AllOf(RewardInfo reward, IGameResources resources)
    {
        foreach (var (type, amount) in reward.Resources) yield return new RewardPart(resources.GetResourceIcon(type), amount, false);
        if (reward.Rating > 0) yield return new RewardPart(resources.RatingIcon, reward.Rating, true);
        if (reward.Xp > 0) yield return new RewardPart(resources.XpIcon, reward.Xp, true);
    }
}
