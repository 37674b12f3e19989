/*
 * Fills one row with rewards, each an icon beside an amount, and can show a picture of a chest
 * next to them. Build puts the component on one area while the amounts go into another, the line;
 * its CreateValue delegate makes one new amount there per reward. AddRewards splits a RewardInfo
 * into parts and passes them to AddReward one by one. Amounts pile up from call to call, so Clear
 * comes before the row is filled anew.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>What there is to win, side by side.</summary>
public sealed class RatingRewardsBehaviour : Component
{
    public required SceneObject ContentRoot { get; init; }
    public required Func<ResourceValueBehaviour> CreateValue { get; init; }
    public Picture? Chest { get; init; }

    /// <param name="line">A row for amounts.</param>
    /// <param name="chest">Where the rewards lie in one.</param>
    public static RatingRewardsBehaviour Build(Area on, Area line, Picture? chest = null) => on.Add(new RatingRewardsBehaviour
    {
        ContentRoot = line,
        CreateValue = () =>
        {
            var amount = line.NextAmount(54);
            return amount.Area.Add(new ResourceValueBehaviour { Amount = amount });
        },
        Chest = chest,
    });

    public void AddReward(Sprite icon, string amount)
    {
        var value = CreateValue();
        value.Icon = icon;
        value.SetValue(amount, isResourceEnough: true);
    }

    /// <summary>
    /// Null rewards add nothing, and what the row already holds stays.
    /// </summary>
    public void AddRewards(RewardInfo? rewards, IGameResources resources)
    {
        if (rewards == null) return;
        foreach (var part in RewardPart.AllOf(rewards, resources)) AddReward(part.Icon, $"{part.Amount}");
    }

    public void Clear() => ContentRoot.DestroyChildren();

    /// <summary>
    /// Without a chest the assignment is skipped.
    /// </summary>
    public void SetChestIcon(Sprite icon) => Chest?.Sprite = icon;
}
