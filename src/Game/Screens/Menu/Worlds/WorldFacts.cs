/*
 * Writes what is known of a world into labels that a scene has built, so that several windows can
 * share them. The work is split in three: Show for what stays the same, UpdateTimeToEnd for the
 * countdown, and ShowRewards for the part that needs the game resources.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>What there is to know of a world, wherever it is shown.</summary>
public sealed record WorldFacts(Label Name, Picture Image, Label Description)
{
    public required Label PlayerLevels { get; init; }
    public required Label WorldTime { get; init; }
    public required Label TimeToEnd { get; init; }
    public required Label Players { get; init; }
    public required Label RewardsCaption { get; init; }
    public required RatingRewardsBehaviour Rewards { get; init; }

    /// <summary>
    /// Leaves TimeToEnd and the rewards as they were; they have their own methods.
    /// </summary>
    public void Show(WorldInfo world, Sprite? icon)
    {
        Image.Sprite = icon;
        (Name.Text, Description.Text) = (world.Name, world.Description);
        PlayerLevels.Write("main_menu.world_info.player_levels".Localized(), world.MinPlayerLevel, world.MaxPlayerLevel);
        // The seconds are limited first, since FromSeconds throws on a number too large for a
        // TimeSpan.
        var length = MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(DateTimeHelpers.LimitDuration(world.DurationTime))).ToString();
        WorldTime.Text = "main_menu.world_info.world_time".Localized().Fill(length);
        Players.Text = "main_menu.world_info.plyers_number".Localized().Fill($"{world.PlayersCount.Value}/{world.PlayersCount.MaxValue}");
        RewardsCaption.Text = "main_menu.world_info.rewards".Localized();
    }

    public void UpdateTimeToEnd(WorldInfo world) =>
        TimeToEnd.Text = "main_menu.world_info.time_to_end".Localized().Fill(MessageHelpers.GetLocalizedTimeToEndOfWorld(world).ToString());

    /// <summary>Those of the best places stand for all.</summary>
    public void ShowRewards(WorldInfo world, IGameResources resources)
    {
        // Rewards of an earlier call would otherwise stay beside the new ones.
        Rewards.Clear();
        // The caption stands in the frame that both share.
        RewardsCaption.Host.Parent!.Active = world.Rewards is { Length: > 0 };
        // Null or an empty array does not match, so nothing is added and the frame stays hidden.
        if (world.Rewards is [var first, ..]) Rewards.AddRewards(first.Rewards, resources);
    }
}
