namespace Brindlemor.GameCommon.Battles;

/// <summary>Arrays are indexed by unit type or hero type; an absent one means nothing of that kind.</summary>
public abstract class BattleStateBase
{
    public int[]? InitialUnits { get; set; }
    public int[]? InitialHeroes { get; set; }
}

/// <summary>One side of a running battle.</summary>
public class BattleArmyState : BattleStateBase
{
    /// <summary>In hundredths.</summary>
    public int Score { get; set; }

    public int[]? Units { get; set; }
    public int[]? Heroes { get; set; }

    /// <summary>The side's buildings in the battle, by building type.</summary>
    public int[]? Buildings { get; set; }

    /// <summary>The building on the side's cell; 0 or less when there is none.</summary>
    public int TileBuildingId { get; set; }

    /// <summary>At 0 or less the building is destroyed.</summary>
    public int TileBuildingHealth { get; set; }
}

public struct BattleWallState
{
    public int Health { get; set; }
}

/// <summary>The server's latest picture of a running battle.</summary>
public struct BattleState
{
    public int Seed { get; set; }

    /// <summary>The attacker.</summary>
    public BattleArmyState? ArmyState { get; set; }

    /// <summary>The defender.</summary>
    public BattleArmyState? TargetArmyState { get; set; }

    /// <summary>The defender's walls.</summary>
    public BattleWallState WallState { get; set; }
}
