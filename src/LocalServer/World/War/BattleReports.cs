namespace Brindlemor.LocalServer.World.War;

/// <summary>What the game is told of the armies while they fight.</summary>
internal static class BattleReports
{
    private const int Whole = 100;

    /// <summary>The part of a fight after which beaten walls have fallen; the building behind them follows.</summary>
    private const float WallsHold = 0.4f;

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
    public static void Update(UnitBattleData battle, BattleOutcome outcome, float progress)
    {
        var state = battle.State;
        Thin(state.ArmyState!, outcome.AttackerLosses * progress);
        Thin(state.TargetArmyState!, outcome.DefenderLosses * progress);

        var damage = outcome.AttackerWins ? 1 : 0.5f;
        if (state.WallState.Health > 0) state.WallState = new BattleWallState { Health = GetHealth(damage * progress / WallsHold) };
        if (state.TargetArmyState!.TileBuildingHealth > 0)
            state.TargetArmyState.TileBuildingHealth = GetHealth(damage * (progress - WallsHold) / (1 - WallsHold));
        battle.State = state;
    }

    public static int[] GetLosses(int[]? before, int[]? after) => [.. (before ?? []).Select((count, type) => count - after.At(type))];

    private static int GetHealth(float damage) => (int)(Whole * (1 - Math.Clamp(damage, 0, 1)));

    private static void Thin(BattleArmyState army, float losses)
    {
        army.Score = (int)(Whole * (1 - losses));
        army.Units = Array.ConvertAll(army.InitialUnits!, count => count - (int)MathF.Round(count * losses));
        if (losses >= 1) Array.Clear(army.Heroes!);
    }
}
