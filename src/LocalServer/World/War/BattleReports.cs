namespace Brindlemor.LocalServer.World.War;

/// <summary>What the game is told of the armies while they fight.</summary>
internal static class BattleReports
{
    private const int Whole = 100;

    /// <summary>The part of a fight after which beaten walls have fallen.</summary>
    private const float WallsHold = 0.3f;

    /// <summary>The part after which beaten defenders have fallen, and nobody protects the building behind them any more.</summary>
    private const float DefendersHold = 0.85f;

    /// <summary>How much of the fight is over before those fall who reach far, and stand behind the others.</summary>
    private const float RearHolds = 0.3f;

    public static BattleArmyState Muster(
        GameWorld world, UnitGroupData[] groups, TileBuildingInfoData[]? buildings = null, TileBuildingInfoData? attacked = null)
    {
        var units = new int[Enum.GetValues<UnitTypeId>().Length];
        foreach (var pair in groups.SelectMany(group => group.Units)) units[(int)pair.Type] += pair.Count;

        var heroes = new int[Enum.GetValues<HeroTypeId>().Length];
        foreach (var hero in groups.Select(world.Armies.FindHero).OfType<HeroInfoData>()) heroes[(int)hero.Type]++;

        var helpers = new int[Enum.GetValues<TileBuildingId>().Length];
        foreach (var building in buildings ?? []) helpers[(int)building.Type]++;

        return new BattleArmyState
        {
            InitialUnits = units,
            InitialHeroes = heroes,
            Units = [.. units],
            Heroes = [.. heroes],
            Buildings = helpers,
            Score = Whole,
            TileBuildingId = (int)(attacked?.Type ?? TileBuildingId.None),
            TileBuildingHealth = attacked == null ? 0 : Whole,
        };
    }

    /// <summary>Lets soldiers, walls and building fall as far as the fight has come.</summary>
    /// <param name="world">Where it is fought.</param>
    /// <param name="battle">Whose state changes.</param>
    /// <param name="outcome">How it will end.</param>
    /// <param name="progress">From 0 to 1; then the state holds just those who are left.</param>
    public static void Update(GameWorld world, UnitBattleData battle, BattleOutcome outcome, float progress)
    {
        var state = battle.State;
        var (attack, defense) = (state.ArmyState!, state.TargetArmyState!);
        // Nobody falls any more once one side has nobody left.
        var blows = outcome.AttackerWins ? progress / DefendersHold : progress;
        Thin(world, attack, world.Battles.GetAttackers(battle), outcome, blows, isDefender: false);
        Thin(world, defense, world.Battles.GetDefenders(battle), outcome, blows, isDefender: true);

        var damage = outcome.AttackerWins ? 1 : 0.5f;
        if (state.WallState.Health > 0) state.WallState = new BattleWallState { Health = GetHealth(damage * progress / WallsHold) };
        if (defense.TileBuildingHealth > 0)
        {
            var isAlone = defense.InitialUnits!.Sum() + defense.InitialHeroes!.Sum() == 0;
            var start = isAlone ? 0 : DefendersHold - RearHolds;
            if (Aftermath.IsOnlyRobbed(world, battle)) damage = 0.5f;
            // Nobody gets past defenders who win.
            else if (!isAlone && !outcome.AttackerWins) damage = 0;
            defense.TileBuildingHealth = GetHealth(damage * (progress - start) / (1 - start));
        }
        battle.State = state;
    }

    public static int[] GetLosses(int[]? before, int[]? after) => [.. (before ?? []).Select((count, type) => count - after.At(type))];

    private static int GetHealth(float damage) => (int)(Whole * (1 - Math.Clamp(damage, 0, 1)));

    private static void Thin(GameWorld world, BattleArmyState army, UnitGroupData[] groups, BattleOutcome outcome, float progress, bool isDefender)
    {
        progress = MathF.Min(progress, 1);
        army.Score = (int)(Whole * (1 - ((isDefender ? outcome.DefenderLosses : outcome.AttackerLosses) * progress)));
        var fallen = new int[army.InitialUnits!.Length];
        foreach (var pair in groups.SelectMany(group => group.Units)) fallen[(int)pair.Type] += outcome.GetFallen(pair.Count, isDefender);
        for (var type = 0; type < fallen.Length; type++)
        {
            var start = world.Rules.GetUnitStat(BattleStatId.AttackRange, (UnitTypeId)type, 1) > 1 ? RearHolds : 0;
            army.Units![type] = army.InitialUnits[type] - (int)MathF.Round(fallen[type] * Math.Clamp((progress - start) / (1 - start), 0, 1));
        }
        if (!outcome.IsBeaten(isDefender)) return;

        // A hero stands as long as anybody stands with him.
        army.Heroes = [.. army.InitialHeroes!];
        foreach (var hero in groups.Where(group => progress == 1 && group.Units.All(pair => outcome.GetFallen(pair.Count, isDefender) == pair.Count))
            .Select(world.Armies.FindHero).OfType<HeroInfoData>())
        {
            army.Heroes[(int)hero.Type]--;
        }
    }
}
