using System.Collections;

namespace Brindlemor.Game.GameBattle;

/// <summary>A group on the battlefield.</summary>
public interface IUnitAutoBattleGroupView : IMvcView<UnitBattleGroup>, ITavroGameView
{
    /// <summary>It has fallen, and takes part in nothing any more.</summary>
    bool IsLocked { get; }

    /// <summary>It is on its way to where it belongs.</summary>
    bool IsMoving { get; }

    /// <summary>Takes over what has become of the group.</summary>
    void Reset(UnitBattleGroup battleGroup);

    void TakeHit();

    IEnumerator PlayDeathAnimation(bool isAllUnitsDead);
}
