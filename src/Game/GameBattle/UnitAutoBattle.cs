namespace Brindlemor.Game.GameBattle;

/// <summary>The battlefield as it follows from what the server last told of a battle.</summary>
public sealed class UnitAutoBattle
{
    private readonly UnitBattle _unitBattle;

    public UnitAutoBattle(GameInfo gameInfo, UnitBattle unitBattle, GridMap battlefield, UnitBattleWall wall, bool isLeftPlayerAttacker)
    {
        _unitBattle = unitBattle;
        Battlefield = battlefield;
        Wall = wall;
        AttackerArmy = new UnitBattleArmy(gameInfo, this, unitBattle, isAttacker: true, isLeftPlayerAttacker);
        DefenderArmy = new UnitBattleArmy(gameInfo, this, unitBattle, isAttacker: false, !isLeftPlayerAttacker);
    }

    public UnitBattleArmy AttackerArmy { get; }
    public UnitBattleArmy DefenderArmy { get; }
    public UnitBattleWall Wall { get; }
    public GridMap Battlefield { get; }
    public BattleState State => _unitBattle.State;

    /// <summary>The armies have lined up and fight.</summary>
    public bool IsStarted => _unitBattle.PreparationEnded;

    /// <summary>A battle of which the servers know nothing any more is over, too.</summary>
    public bool IsFinished => _unitBattle.IsFinished || _unitBattle.IsDisposed;
    public BattleResult? Result => _unitBattle.Result;

    /// <summary>The defender first: the attacker goes where he stands.</summary>
    public void UpdateState()
    {
        DefenderArmy.Sync(State.TargetArmyState);
        AttackerArmy.Sync(State.ArmyState);
    }
}
