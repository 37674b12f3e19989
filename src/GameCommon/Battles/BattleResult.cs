namespace Brindlemor.GameCommon.Battles;

public enum BattleResultStatusId
{
    /// <summary>The battle has no result yet.</summary>
    Undefined,
    Draw,
    AttackerWins,
    DefenderWins,
}

/// <summary>How a battle ended; the inherited arrays are the attacker's.</summary>
public class BattleResult : BattleStateBase
{
    public int[]? UnitsLost { get; set; }
    public int[]? HeroesLost { get; set; }
    public int[]? TargetUnitsLost { get; set; }
    public int[]? TargetHeroesLost { get; set; }
    public int[]? UnitLevels { get; set; }
    public int[]? TargetUnitLevels { get; set; }
    public int[]? TargetInitialUnits { get; set; }
    public int[]? TargetInitialHeroes { get; set; }
    public BattleResultStatusId Status { get; set; }
    public RewardInfo? Rewards { get; set; }
}
