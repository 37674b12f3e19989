/*
 * Fills the view of a battle's outcome and then reveals it step by step. Initialize writes texts,
 * losses and received amounts into the parts, but leaves the window itself as it is.
 * PlayResultAnimation hides the whole, shows the banner for a while and then opens the panel with
 * what was filled in last, so Initialize has to come first. Both take isPlayerInBattle and need
 * the same answer, for it decides over both the amounts and the part that holds them.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Battle;

/// <summary>What a battle brought and what it cost. The same view serves over the battlefield and in the reports of the mailbox.</summary>
public sealed class GameAutoBattleResultBehaviour : Component
{
    /// <summary>
    /// Only the amounts made from the blueprint, kept so that the next Initialize can destroy them.
    /// Xp and Quilcoins are fixed parts and never enter here.
    /// </summary>
    private readonly List<ResourceValueBehaviour> _resources = [];

    public required SceneObject RootGo { get; init; }

    /// <summary>How long the banner stands alone, in seconds.</summary>
    public float AnimationDuration { get; init; } = 1;

    /// <summary>What lies below the spoils and the losses.</summary>
    public required SceneObject Panel { get; init; }

    public required SceneObject VictoryAnimation { get; init; }
    public required SceneObject LostAnimation { get; init; }
    public required Label VictoryText { get; init; }
    public required Label LostText { get; init; }
    public required SceneObject SpoilsGo { get; init; }
    public required SceneObject XpAndQuilcoinsRoot { get; init; }
    public required SceneObject LossesGo { get; init; }
    public required SceneObject ReceivedResourcesRoot { get; init; }

    /// <summary>Makes another amount among the received resources.</summary>
    public required Func<ResourceValueBehaviour> ResourceBlueprint { get; init; }

    public required ResourceValueBehaviour Xp { get; init; }
    public required ResourceValueBehaviour Quilcoins { get; init; }
    public required BattleResultLossesView LeftPlayerLosses { get; init; }
    public required BattleResultLossesView RightPlayerLosses { get; init; }

    /// <param name="isPlayerAttacker">The attacker's losses stand at the left.</param>
    public void Initialize(IGameResources gameResources, BattleResult battleResult, bool hasPlayerWon, bool isPlayerAttacker, bool isPlayerInBattle)
    {
        VictoryText.Text = "game.victory".Localized();
        LostText.Text = "game.defeat".Localized();
        // Losses are filled by role but placed by player: when he defends, the attacker's go to
        // the right and his own still stand at the left.
        var (attacker, defender) = isPlayerAttacker ? (LeftPlayerLosses, RightPlayerLosses) : (RightPlayerLosses, LeftPlayerLosses);
        attacker.Initialize(gameResources, battleResult.InitialHeroes, battleResult.HeroesLost, battleResult.InitialUnits, battleResult.UnitsLost);
        defender.Initialize(
            gameResources, battleResult.TargetInitialHeroes, battleResult.TargetHeroesLost, battleResult.TargetInitialUnits, battleResult.TargetUnitsLost);
        attacker.NobodyText.Text = "game.no_soldiers".Localized();
        // A draw is a defeat to both, and towers that were enough would deny it.
        defender.NobodyText.Text = (hasPlayerWon == isPlayerAttacker ? "game.no_soldiers" : "game.held_by_towers").Localized();
        // Both columns go together. If only one side is empty both stay, so that its text for
        // nobody can be read.
        LeftPlayerLosses.Host.Active = RightPlayerLosses.Host.Active = !(attacker.IsEmpty && defender.IsEmpty);
        LeftPlayerLosses.EnableGlow(isPlayerInBattle);
        RightPlayerLosses.EnableGlow(isPlayerInBattle);

        var (xp, resources) = isPlayerInBattle ? (battleResult.Rewards?.Xp ?? 0, battleResult.Rewards?.Resources ?? []) : (0, []);
        var coins = resources[ResourceTypeId.Quilcoins];
        Xp.Icon = gameResources.XpIcon;
        Xp.SetValue(xp, isResourceEnough: true);
        Xp.Root.Active = xp > 0;
        Quilcoins.SetResource(gameResources, ResourceTypeId.Quilcoins, coins, hasPlayerWon);
        // Unlike the experience, coins are compared with zero for difference, so a negative amount
        // is shown as well.
        Quilcoins.Root.Active = coins != 0;

        foreach (var earlier in _resources) earlier.Root.Destroy();
        _resources.Clear();
        foreach (var (type, amount) in resources)
        {
            // Coins have their own place and would appear twice. Zeros make no object, so a count
            // above zero below means that there is something to see.
            if (type == ResourceTypeId.Quilcoins || amount == 0) continue;
            var resource = ResourceBlueprint();
            resource.SetResource(gameResources, type, amount, hasPlayerWon);
            _resources.Add(resource);
        }
        // In a report both are one.
        XpAndQuilcoinsRoot.Active = ReceivedResourcesRoot.Active = _resources.Count > 0;
        // Added only after both were set, so that one shared object is not switched off again.
        // With 40 experience and nothing else, both are first off, then this one goes on.
        XpAndQuilcoinsRoot.Active |= xp != 0 || coins != 0;
    }

    /// <summary>
    /// As an iterator it does nothing, not even hide, before its first step is run. For an onlooker
    /// it never waits, and the panel opens in that same step.
    /// </summary>
    public IEnumerator PlayResultAnimation(bool won, bool isPlayerInBattle)
    {
        Hide();
        RootGo.Active = true;
        if (isPlayerInBattle)
        {
            (won ? VictoryAnimation : LostAnimation).Active = true;
            yield return Wait.Seconds(AnimationDuration);
        }
        SpoilsGo.Active = isPlayerInBattle;
        Panel.Active = LossesGo.Active = true;
    }

    /// <summary>
    /// Leaves alone the inner parts that Initialize switched, so its choices outlast the hiding at
    /// the start of the animation.
    /// </summary>
    public void Hide()
    {
        foreach (var part in (SceneObject[])[RootGo, VictoryAnimation, LostAnimation, Panel, SpoilsGo, LossesGo]) part.Active = false;
    }
}
