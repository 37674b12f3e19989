using System.Numerics;
using Brindlemor.Engine;

namespace Brindlemor.Game.GameUnits.CloseUp;

/// <content>While armies fight over the border of the cell, its people run to where the enemy is and fight.</content>
public sealed partial class UnitTileView
{
    private UnitBattle? _battle;

    /// <summary>Where the enemy is, in degrees and in the space of the ground; none in peace.</summary>
    internal float? YawToEnemy { get; private set; }

    private void UpdateBattle()
    {
        _battle = FindBattle();
        if (_battle == null || Ground is not { } ground)
        {
            YawToEnemy = null;
            _battleFog.Release();
            return;
        }
        var isAttacker = _battle.AttackerPosition == Tile.Position;
        var towards = Manager.NewUnitRotation(Tile.Position, isAttacker ? _battle.TargetPosition : _battle.AttackerPosition);
        YawToEnemy = Turn.YawOf(Quaternion.Inverse(ground.WorldRotation) * towards);
        // One cloud is enough for both sides.
        if (isAttacker)
            _battleFog.Show(GameResources, GameResources.GetObjectTypeId(ObjectTypeId.TileBattleDust), ground, YawToEnemy.Value,
                place: Ahead(YawToEnemy.Value, 0, TileInfo.InnerRadius));
        else _battleFog.Release();
    }

    private UnitBattle? FindBattle()
    {
        foreach (var group in GameInfo.UnitManager.Groups.Select(Tile.Position))
        {
            if (group.Task is UnitBattle { PreparationEnded: true, IsFinished: false } battle) return battle;
        }
        return null;
    }

    /// <summary>Sends everybody to the fight, or back from it.</summary>
    private void UpdateActions()
    {
        foreach (var soldier in _viewedUnits.Values)
        {
            var isFighting = soldier.CurrentAction is ActionForUnit.RunTo or ActionForUnit.FightTo;
            if (isFighting == (_battle != null)) continue;
            if (isFighting) soldier.SetAction(ActionForUnit.GoTo, FindRoom(soldier, GetRandomPoint()));
            else soldier.SetAction(ActionForUnit.RunTo, FindRoom(soldier, GetNewAttackPosition(soldier)));
        }
    }

    /// <summary>Who fights hand to hand goes to the border, archers stand in rows behind them, wizards and heroes anywhere on their own side.</summary>
    private Vector3 GetNewAttackPosition(UnitModelController soldier)
    {
        if (YawToEnemy is not { } yaw) return GetRandomPoint();
        if (soldier.IsMelee) return Ahead(yaw, 0.4f * Stage.Random.NextSingle() - 0.2f, 0.75f);
        if (soldier.Kind.Weapon != WeaponId.Bow) return GetRandomPoint();
        var number = soldier.Id.Number;
        var (first, count, back) = number switch { < 2 => (0, 2, 0), < 6 => (2, 4, 0.03f), < 12 => (6, 6, 0.06f), _ => (12, 3, 0.09f) };
        return Ahead(yaw, (number - first - (count - 1) / 2f) * ManRoom, 0.45f - back);
    }

    /// <summary>A point so far to the right of the way to the enemy, and so far along it.</summary>
    private static Vector3 Ahead(float yaw, float aside, float ahead) => Vector3.Transform(new Vector3(aside, 0, ahead), Turn.Yaw(yaw));
}
