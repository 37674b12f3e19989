namespace Brindlemor.GameCommon.Battles;

public enum BattleStatId
{
    AttackRange,
    AttackStrength,
    DefenseStrength,
    Health,
    Speed,
}

/// <summary>The five numbers that describe how a unit or a hero fights.</summary>
public class BattleStats
{
    private int _attackRange;

    public int AttackStrength { get; private set; }
    public int DefenseStrength { get; private set; }
    public int Health { get; private set; }
    public int Speed { get; private set; }

    public int this[BattleStatId statId] => statId switch
    {
        BattleStatId.AttackRange => _attackRange,
        BattleStatId.AttackStrength => AttackStrength,
        BattleStatId.DefenseStrength => DefenseStrength,
        BattleStatId.Health => Health,
        BattleStatId.Speed => Speed,
        _ => 0,
    };

    /// <summary>Takes the values of a record, in the order of <see cref="BattleStatId"/>; missing ones count as 0.</summary>
    public void Sync(int[]? stats)
    {
        _attackRange = stats.At((int)BattleStatId.AttackRange);
        AttackStrength = stats.At((int)BattleStatId.AttackStrength);
        DefenseStrength = stats.At((int)BattleStatId.DefenseStrength);
        Health = stats.At((int)BattleStatId.Health);

        // Records give the time that a step takes, the game shows how fast it is.
        Speed = (10 - stats.At((int)BattleStatId.Speed)) * 2;
    }
}
