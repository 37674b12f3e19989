namespace Brindlemor.GameCommon.Units;

public enum WeaponId
{
    None,
    Blade,
    Bow,
    Spell,
}

/// <summary>What a soldier is, whatever his level. His strength and his price stand in the rules, which come from the servers.</summary>
/// <param name="Weapon">How he strikes.</param>
/// <param name="Tent">In whose tent he sleeps.</param>
public sealed record UnitKind(WeaponId Weapon, UnitTypeId Tent)
{
    private static readonly UnitKind Nobody = new(WeaponId.None, UnitTypeId.Undefined);

    private static readonly Dictionary<UnitTypeId, UnitKind> All = new()
    {
        [UnitTypeId.Warrior] = new(WeaponId.Blade, UnitTypeId.Warrior)
            { HighestLevel = 10, Rank = 2, CloseUp = Fights(0.075f, (10, -8), health: 300, turning: 120) },
        [UnitTypeId.Archer] = new(WeaponId.Bow, UnitTypeId.Archer)
            { HighestLevel = 10, Rank = 3, CloseUp = Fights(0.55f, (5, 3), health: 100, turning: 180, run: 0.12f) },
        [UnitTypeId.Wizard] = new(WeaponId.Spell, UnitTypeId.Wizard)
            { HighestLevel = 10, Rank = 4, CloseUp = Fights(0.7f, (6, 0.8f), health: 70, turning: 180, run: 0.15f) },
        [UnitTypeId.Spy] = new(WeaponId.Blade, UnitTypeId.Warrior)
            { HighestLevel = 1, Rank = 1, CloseUp = Fights(0.06f, (40, -39), health: 20, turning: 220, run: 0.18f) },
        [UnitTypeId.Cavalry] = new(WeaponId.Blade, UnitTypeId.Cavalry)
            { HighestLevel = 10, Rank = 5, IsMounted = true, CloseUp = Fights(0.06f, (20, -15), health: 150, turning: 90, run: 0.25f, walk: 0.05f) },
        // Bandits never fight in the close-up, but they walk there.
        [UnitTypeId.Bandit] = new(WeaponId.Blade, UnitTypeId.Cavalry) { Rank = 6 },
    };

    /// <summary>0 for who can't be trained.</summary>
    public int HighestLevel { get; private init; }

    /// <summary>Who ranks highest stands for his army on the map.</summary>
    public int Rank { get; private init; }

    public bool IsMounted { get; private init; }
    public UnitBattleCharacteristics CloseUp { get; private init; } = Fights(0, default, health: 0, turning: 120);

    public static UnitKind Of(UnitTypeId type) => All.GetValueOrDefault(type, Nobody);

    private static UnitBattleCharacteristics Fights(
        float reach, (float PerSecond, float ToConstructions) damage, float health, float turning, float run = 0.075f, float walk = 0.075f) =>
        new(0, reach, damage.PerSecond, damage.ToConstructions, health, run, walk, turning);
}
