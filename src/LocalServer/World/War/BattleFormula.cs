namespace Brindlemor.LocalServer.World.War;

/// <summary>Who wins, and which part of its soldiers each side loses.</summary>
internal record struct BattleOutcome(int BattleId, BattleResultStatusId Status, float AttackerLosses, float DefenderLosses)
{
    public readonly bool AttackerWins => Status == BattleResultStatusId.AttackerWins;

    public readonly bool IsBeaten(bool isDefender) => Status == (isDefender ? BattleResultStatusId.AttackerWins : BattleResultStatusId.DefenderWins);

    /// <summary>How many of one kind in an army fall. Who isn't beaten keeps at least one of them.</summary>
    public readonly int GetFallen(int count, bool isDefender)
    {
        var fallen = (int)MathF.Round(count * (isDefender ? DefenderLosses : AttackerLosses));
        return IsBeaten(isDefender) ? fallen : Math.Min(fallen, count - 1);
    }
}

/// <summary>Decides a battle from what both sides bring: the stronger side wins, and loses the less the stronger it is.</summary>
internal sealed class BattleFormula(GameWorld world)
{
    /// <summary>Attackers who lose run, and this part of them gets away.</summary>
    private const float Escape = 0.2f;

    /// <summary>In lessons nobody does: who was beaten there must not come again.</summary>
    private readonly float _beatenLosses = world.Plan.IsLesson ? 1 : 1 - Escape;

    /// <summary>Sides that are closer to each other than this wear each other out, and nobody wins.</summary>
    private const float Balance = 0.02f;

    public BattleOutcome Decide(UnitBattleData battle)
    {
        var luck = 1 + (((battle.State.Seed % 100) - 50) / 700f);
        var attacker = GetStrength(world.Battles.GetAttackers(battle), battle, isDefender: false) * luck;
        var defender = GetStrength(world.Battles.GetDefenders(battle), battle, isDefender: true);
        if (attacker > 0 && MathF.Abs(attacker - defender) <= Balance * MathF.Max(attacker, defender))
            return new BattleOutcome(battle.Id, BattleResultStatusId.Draw, 1 - Escape, 1 - Escape);

        return attacker > defender
            ? new BattleOutcome(battle.Id, BattleResultStatusId.AttackerWins, GetWinnersLosses(attacker, defender), 1)
            : new BattleOutcome(battle.Id, BattleResultStatusId.DefenderWins, _beatenLosses, GetWinnersLosses(defender, attacker));
    }

    private static float GetWinnersLosses(float winner, float loser) => winner > 0 ? 1 - MathF.Sqrt(1 - MathF.Pow(loser / winner, 2)) : 0;

    /// <summary>A side is worth how hard it hits and how much it can take.</summary>
    private float GetStrength(IEnumerable<UnitGroupData> groups, UnitBattleData battle, bool isDefender)
    {
        var (blows, endurance) = (0f, 0f);
        foreach (var group in groups)
        {
            foreach (var pair in group.Units)
            {
                var level = group.UserId == UserIds.Bandits ? group.Level : world.Smithy.GetLevel(group.UserId, pair.Type);
                Add(world.Rules.GetUnitStats(pair.Type, level) ?? new BattleStats(), pair.Count);
            }
            if (world.Armies.FindHero(group) is { } hero)
            {
                var stats = new BattleStats();
                stats.Sync(hero.Stats);
                Add(stats, 1);
            }
        }
        if (isDefender) AddBuildings();

        return MathF.Sqrt(blows * endurance);

        void Add(BattleStats stats, int count)
        {
            // Who shoots first or moves fast strikes more often.
            blows += count * stats.AttackStrength * (1 + (stats[BattleStatId.AttackRange] / 10f) + (stats.Speed / 40f));
            endurance += count * (stats.Health + (2 * stats.DefenseStrength));
        }

        void AddBuildings()
        {
            foreach (var building in world.Battles.GetBuildings(battle))
            {
                var stats = world.Rules.GetBuildingEstimations(building.Type, building.Level).BattleStats;
                blows += stats.At((int)BattleStatId.AttackStrength);
                if (world.Buildings.GetPosition(building.Id) == battle.TargetPosition) endurance += stats.At((int)BattleStatId.Health);
            }
            if (world.Land[battle.TargetPosition].UserId == battle.TargetUserId)
                endurance += world.Rules.GetRealmUpgradeBattleState(BattleStatId.Health, RealmUpgradeId.Walls, world.Battles.GetWalls(battle));
        }
    }
}
