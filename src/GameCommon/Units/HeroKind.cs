namespace Brindlemor.GameCommon.Units;

/// <summary>What a hero is. His strength and his price stand in the rules, which come from the server.</summary>
/// <param name="Health">In the near view; 0 for who never fights there.</param>
public sealed record HeroKind(WeaponId Weapon, float Health)
{
    private static readonly HeroKind Nobody = new(WeaponId.None, 0);

    private static readonly Dictionary<HeroTypeId, HeroKind> All = new()
    {
        [HeroTypeId.Barbarian] = new(WeaponId.Blade, 0),
        [HeroTypeId.General] = new(WeaponId.Blade, 2000),
        [HeroTypeId.Assassin] = new(WeaponId.Blade, 2000),
        [HeroTypeId.Defender] = new(WeaponId.Blade, 1000),
        [HeroTypeId.Hunter] = new(WeaponId.Bow, 1000),
        [HeroTypeId.Engineer] = new(WeaponId.Blade, 1000),
        [HeroTypeId.Alchemist] = new(WeaponId.Spell, 1000),
    };

    public static HeroKind Of(HeroTypeId type) => All.GetValueOrDefault(type, Nobody);
}
