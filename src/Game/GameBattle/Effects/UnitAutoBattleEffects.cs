/*
 * Sets up the effects of a battle, each on a scene object of its own, and from then on they step
 * by themselves. Both armies get the same four kinds of fire with the roles of shooter and
 * opponent swapped, and what can fall gets an effect that watches it. Initialize needs a view
 * manager that already has its Model; Release is for the end, before the scene goes.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameBattle.Effects;

/// <summary>All that flies and bursts over a battlefield. It only shows: the battle is decided elsewhere.</summary>
public sealed class UnitAutoBattleEffects : TavroScenelet
{
    /// <summary>So that the two sides don't shoot as one.</summary>
    private const float DefenderDelay = 0.13f;

    private IGameResources _gameResources = null!;
    private UnitAutoBattleViewManager _unitViewManager = null!;

    public void Initialize(IGameResources gameResources, UnitAutoBattleViewManager viewManager)
    {
        _gameResources = gameResources;
        _unitViewManager = viewManager;
        var battle = viewManager.Model!;
        AddEffectsToGroup(battle.AttackerArmy, battle.DefenderArmy, 0);
        AddEffectsToGroup(battle.DefenderArmy, battle.AttackerArmy, DefenderDelay);
        // Only a wall that still stands can fall, so one that is rubble from the start gets no
        // watcher.
        if (battle.Wall.IsAlive) Add(Host, "WallDestruction", new UnitAutoBattleWallDestructionEffect());
        AddBuildingEffect(battle.AttackerArmy);
        AddBuildingEffect(battle.DefenderArmy);
    }

    /// <summary>Hands back whatever is still on its way.</summary>
    public void Release()
    {
        // The list is copied first, because the views being disposed hang in the same tree that is
        // walked.
        foreach (var effect in Host.GetAllInChildren<UnitAutoBattleEffect>(includeInactive: true).ToArray()) effect.ReleaseViews();
    }

    /// <summary>
    /// The delay is added to each cooldown, not just to the first volley: attackers shoot arrows
    /// after 1 second and defenders after 1.13, so the two sides drift apart.
    /// </summary>
    private void AddEffectsToGroup(UnitBattleArmy army, UnitBattleArmy opponentArmy, float additionalCooldown)
    {
        var root = Host.AddChild($"IsAttackerArmy = {army.IsAttacker}");
        Add(root, "Arrows", new UnitAutoBattleArrowEffect { Army = army, OpponentArmy = opponentArmy, Cooldown = 1 + additionalCooldown });
        Add(root, "BuildingsArrows", new UnitAutoBattleBuildingArrowEffect { Army = army, OpponentArmy = opponentArmy, Cooldown = 0.7f + additionalCooldown });
        Add(root, "Fireballs", new UnitAutoBattleFireballEffect { Army = army, OpponentArmy = opponentArmy, Cooldown = 1.5f + additionalCooldown });
        Add(root, "MeleeEffects", new UnitAutoBattleMeleeEffect { Army = army, OpponentArmy = opponentArmy, Cooldown = 0.8f + additionalCooldown });
    }

    private void AddBuildingEffect(UnitBattleArmy army)
    {
        if (army.TileBuilding.IsAlive) Add(Host, "BuildingDestruction", new UnitAutoBattleBuildingDestructionEffect { Army = army });
    }

    private void Add(SceneObject parent, string name, UnitAutoBattleEffect effect)
    {
        // Must precede adding it to the scene, where Step may run and would find no view manager.
        effect.Initialize(_gameResources, _unitViewManager);
        parent.AddChild(name).Add(effect);
    }
}
