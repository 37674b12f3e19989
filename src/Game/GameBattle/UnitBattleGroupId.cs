namespace Brindlemor.Game.GameBattle;

/// <summary>
/// Names a group from one update of a battle to the next, though the groups themselves are made anew each time.
/// </summary>
/// <param name="Id">Counts the groups of one kind on one side, from 0.</param>
public readonly record struct UnitBattleGroupId(int Id, bool IsAttacker, UnitHeroTypeIdUnion UnitType)
{
    public bool IsHero => UnitType.IsHeroType;

    public override int GetHashCode()
    {
        var kind = IsHero ? (int)UnitType.HeroType : (int)UnitType.UnitType;
        return (Id << 8) | (kind << 6) | (IsHero ? 2 : 0) | (IsAttacker ? 1 : 0);
    }

    public override string ToString() => $"(id={Id}, unitType={UnitType}, isAttacker={IsAttacker})";
}
