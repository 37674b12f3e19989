/*
 * Resolves the pictures of the "UI" catalogue while the object is built, so a picture name that
 * Sprites doesn't know throws during loading and not when a view asks. Afterwards the getters only
 * look up what is held here. An unknown key gives null for upgrades and stats, another icon for
 * resources, and an exception for heroes and units.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <summary>The icons of resources, characteristics and upgrades, and the pictures of soldiers and heroes.</summary>
public sealed class GameUiResources(HolderContent content) : ScenodesResourcesBase
{
    /// <summary>
    /// GameResources searches its bundles for a catalogue of this name, and the loading phase fails
    /// when none has it.
    /// </summary>
    public const string FileName = "UI";

    /// <summary>
    /// Levels count from 1 and are clamped: with three pictures, level 0 shows the first and level
    /// 5 the third. The list must not be empty, or Math.Clamp throws.
    /// </summary>
    private readonly Dictionary<RealmUpgradeId, (IReadOnlyList<Sprite> Levels, Sprite Stat)> _upgrades = new()
    {
        [RealmUpgradeId.Walls] = (content.Pictures("wallIcons"), content.Picture("wallMultiplayerIcon")),
        [RealmUpgradeId.SeeOtherArmyDetails] = (content.Pictures("seeOtherArmyDetailsIcons"), content.Picture("seeOtherArmyDetailsMultiplayerIcon")),
        [RealmUpgradeId.SeeArmyOnNeighborTiles] = (content.Pictures("seeArmyOnNeighborTilesIcons"), content.Picture("seeArmyOnNeighborTilesMultiplayerIcon")),
    };

    /// <summary>
    /// The name of each kind is itself the field of the catalogue, so a kind without an entry there
    /// stops the loading.
    /// </summary>
    private readonly Dictionary<ResourceTypeId, Sprite> _resources = Kinds.Each(Kinds.Resources, content.Picture);

    private readonly Dictionary<BattleStatId, Sprite> _stats = new()
    {
        [BattleStatId.AttackRange] = content.Picture("attackRange"),
        [BattleStatId.AttackStrength] = content.Picture("attackStrength"),
        [BattleStatId.DefenseStrength] = content.Picture("defenseStrength"),
        [BattleStatId.Health] = content.Picture("health"),
        [BattleStatId.Speed] = content.Picture("mapSpeed"),
    };

    private readonly Dictionary<HeroTypeId, (Sprite Preview, Sprite Icon)> _heroes =
        Kinds.Each(Kinds.Heroes, hero => (content.Picture(hero + ".previewIcon"), content.Picture(hero + ".icon")));

    private readonly Dictionary<UnitTypeId, UnitPictures> _units = Kinds.Each(Kinds.Soldiers, unit => new UnitPictures(content, unit));

    public Sprite XpIcon { get; } = content.Picture("xpIcon");
    public Sprite RatingIcon { get; } = content.Picture("ratingIcon");
    public IReadOnlyList<Sprite> WorldIcons { get; } = content.Pictures("worldIcons");
    public IReadOnlyList<Sprite> RoadIcons { get; } = content.Pictures("roadIcons");
    public IReadOnlyList<Sprite> LandIcons { get; } = content.Pictures("landIcons");
    public IReadOnlyList<Sprite> CampIcons { get; } = content.Pictures("campIcons");
    public Sprite ChestIcon { get; } = content.Picture("chestIcon");

    /// <summary>None for an upgrade without pictures.</summary>
    public Sprite? GetUpgradeIcon(RealmUpgradeId upgradeId, int level) =>
        _upgrades.TryGetValue(upgradeId, out var upgrade) ? upgrade.Levels[Math.Clamp(level, 1, upgrade.Levels.Count) - 1] : null;

    /// <inheritdoc cref="GetUpgradeIcon"/>
    public Sprite? GetRealmUpgradeStatIcon(RealmUpgradeId upgradeId) => _upgrades.TryGetValue(upgradeId, out var upgrade) ? upgrade.Stat : null;

    /// <summary>
    /// Quilcoins must stay among Kinds.Resources, because its icon stands in for a kind that has
    /// none.
    /// </summary>
    public Sprite GetResourceIcon(ResourceTypeId resourceType) => _resources.GetValueOrDefault(resourceType) ?? _resources[ResourceTypeId.Quilcoins];

    public Sprite? GetUnitStatIcon(BattleStatId stat) => _stats.GetValueOrDefault(stat);

    public Sprite GetHeroPreviewImage(HeroTypeId type) => _heroes.TryGetValue(type, out var hero) ? hero.Preview : throw UnknownType(type);

    public Sprite GetHeroIcon(HeroTypeId type) => _heroes.TryGetValue(type, out var hero) ? hero.Icon : throw UnknownType(type);

    /// <summary>
    /// Counts from 1 and wraps around: with three pictures, level 3 takes index 2 and level 4 index
    /// 0 again.
    /// </summary>
    public Sprite GetUnitIcon(UnitTypeId type, int level) => ForLevel(Unit(type).Icons, level);

    public Sprite GetUnitPreview(UnitTypeId type, int level) => ForLevel(Unit(type).Previews, level);

    public Sprite GetUnitArmorImage(UnitTypeId type, int level) => ForLevel(Unit(type).Armor, level);

    /// <summary>
    /// UnitPictures is a class, so a missing type comes back as null. The heroes are kept as value
    /// tuples, which have no null, hence TryGetValue there.
    /// </summary>
    private UnitPictures Unit(UnitTypeId type) => _units.GetValueOrDefault(type) ?? throw UnknownType(type);

    // Levels without a picture begin again with the first ones.
    private static Sprite ForLevel(IReadOnlyList<Sprite> pictures, int level) => pictures[(level - 1) % pictures.Count];

    /// <summary>
    /// Each list wraps at its own length, so the three may hold different numbers of pictures.
    /// </summary>
    private sealed class UnitPictures(HolderContent content, string unit)
    {
        public IReadOnlyList<Sprite> Previews { get; } = content.Pictures(unit + ".previewIcon");
        public IReadOnlyList<Sprite> Icons { get; } = content.Pictures(unit + ".icon");
        public IReadOnlyList<Sprite> Armor { get; } = content.Pictures(unit + ".armorIcon");
    }
}
