namespace Brindlemor.Game.GameBattle;

/// <summary>All soldiers or heroes of one kind on one side, and where they stand.</summary>
/// <param name="Level">That of their army.</param>
/// <param name="AttackRange">Who reaches equally far stands in one line.</param>
/// <param name="InitialCount">How many they were when the battle began.</param>
public sealed record UnitBattleGroup(
    UnitBattleGroupId Id,
    UnitHeroTypeIdUnion UnitType,
    int Level,
    int AttackRange,
    int UserId,
    int Count,
    int InitialCount,
    GridRect Position,
    bool IsLeftSide)
{
    /// <summary>How many are left, in hundredths.</summary>
    public int Health => (int)((float)Count / InitialCount * 100);
}
