/*
 * Builds the rule tables that the rule tests calculate against. Data returns a new tree on each
 * call, and Create loads one into a GameRules. Lists indexed by an enum go through Table, and rows
 * for levels 1 to 10 through Levels, which Building and Unit share. Expected numbers in the tests
 * come from these figures, so a change here must be followed there.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;

namespace Brindlemor.Tests.GameCommon.Rules;

/// <summary>Small rule tables with round figures.</summary>
internal static class SampleRules
{
    /// <summary>
    /// The rules object is new for each caller, so a test may sync other tables into it without
    /// touching the next test.
    /// </summary>
    public static GameRules Create()
    {
        var rules = new GameRules();
        rules.Sync(Data());
        return rules;
    }

    /// <summary>
    /// Palace rows keep damage in the second battle stat and health in the fourth: level 3 has 90
    /// and 500. Farms give bread alone, a flat 100, below level 3, and from there 100 per level
    /// plus 10 meat. Types left out, such as the Spy unit, the Hunter hero and the Walls upgrade,
    /// are missing on purpose: tests use them to see the answer for an absent entry.
    /// </summary>
    public static GameRulesData Data() => new()
    {
        UserEstimations = new() { RealmSizeEstimations = new() { A = 2, B = 3, C = 10 } },
        RatingEstimations = new()
        {
            CaptureTileRating = 4,
            CreateHeroRating = 6,
            BuildingUpgradeRating = Table((TileBuildingId.Farm, new SqrEstimations { A = 1, C = 5 })),
        },
        TileEstimations = new()
        {
            TypeEstimations = Table(
                (TileTypeId.FarmingLand, new TileTypeEstimations { MoveSpeedMultiplier = 2, Resources = [Bread, Meat] }),
                (TileTypeId.Hills, new TileTypeEstimations { MoveSpeedMultiplier = 3, Resources = [Stone] })),
        },
        BuildingEstimations = new()
        {
            CancelMultiplier = 0.5f,
            DestroyMultiplier = 0.25f,
            TypeEstimations = Table(
                (TileBuildingId.Palace, Building(level => new()
                {
                    BattleStats = [0, 30 * level, 0, 500, 0],
                    BattleRadius = 2,
                })),
                (TileBuildingId.Farm, Building(level => new()
                {
                    Income = level < 3 ? [Of(Bread, 100)] : [Of(Bread, 100 * level), Of(Meat, 10)],
                    StorageCapacity = 50 * level,
                })),
                (TileBuildingId.Embassy, Building(_ => new() { BattleRadius = 4 })),
                (TileBuildingId.Barracks, Building(_ => new()))),
        },
        RoadEstimations = new()
        {
            CancelMultiplier = 0.5f,
            DestroyMultiplier = 0.25f,
            LevelEstimations = Levels(level => new TileRoadLevelEstimations { UpgradeTime = 10 }),
        },
        RealmUpgradeEstimations = new()
        {
            Upgrades =
            [
                Upgrade(RealmUpgradeId.Engineering, TileBuildingId.Academy, 0.9f, 0.85f),
                Upgrade(RealmUpgradeId.Farming, TileBuildingId.Academy, 1.2f),
                Upgrade(RealmUpgradeId.Logistics, TileBuildingId.Barracks, 0.5f),
            ],
        },
        MarketEstimations = new()
        {
            Resources = Table(
                (Stone, new MarketResourceEstimations { TradeValues = Table((Wood, new MarketResourceExchangeRate { Value1 = 3, Value2 = 2 })) })),
            ResetOffersPrice = new(Of(Quilnite, 5), default),
        },
        InternalStoreEstimations = new()
        {
            Workers = [new() { Id = "1", Time = 30 }, new() { Id = "2", Time = 60 }, new() { Id = "3", Time = 60 }],
        },
        UnitEstimations = new()
        {
            BasicMoveSpeed = 4,
            TypeEstimations = Table(
                (UnitTypeId.Warrior, Unit(3)),
                (UnitTypeId.Archer, Unit(5)),
                (UnitTypeId.Wizard, Unit(5))),
        },
        HeroEstimations = new()
        {
            BasicMoveSpeed = 3,
            TypeEstimations = Table((HeroTypeId.General, new HeroTypeEstimations { MoveSpeedMultiplier = 7, Limit = 2 })),
            CatalogEstimations =
            [
                new() { Type = HeroTypeId.General, MinAltarLevel = 3, Stats = [1, 20, 15, 100, 4], Price = new(default, Of(Quilnite, 9)) },
            ],
        },
    };

    public static ResourceArray Of(ResourceTypeId type, int amount) => new(new ResourceValue(type, amount));

    /// <summary>
    /// Spreads the entries over an array with one slot per enum value. A slot nobody names keeps
    /// the default of T: null for the row classes, 0 for the int levels of a realm. If a key comes
    /// twice, the later entry stays.
    /// </summary>
    public static T?[] Table<TKey, T>(params (TKey Key, T Value)[] entries)
        where TKey : struct, Enum
    {
        var table = new T?[Enum.GetValues<TKey>().Length];
        // The slot is the position of the key within Enum.GetValues, which equals its number only
        // when the enum runs from 0 without gaps.
        foreach (var (key, value) in entries) table[Array.IndexOf(Enum.GetValues<TKey>(), key)] = value;

        return table;
    }

    /// <summary>Level n costs n times 10 wood, n times 2 Quilnite to hurry, and 100 + n seconds if it says nothing else.</summary>
    private static T[] Levels<T>(Func<int, T> create)
        where T : UpgradeCosts =>
        [.. Enumerable.Range(1, 10).Select(level =>
        {
            // The caller's row comes first and is then completed, so a Level or Price set in it is
            // overwritten.
            var row = create(level);
            row.Level = level;
            // This is the price of one step. Level 3 reads 30 wood here, while building up from
            // nothing adds the rows to 60.
            row.Price = new(Of(Wood, 10 * level), Of(Quilnite, 2 * level));
            // Zero counts as not set. Roads ask for 10 seconds and keep them; a farm asks for
            // nothing and gets 103 at level 3.
            row.UpgradeTime = row.UpgradeTime == 0 ? 100 + level : row.UpgradeTime;
            return row;
        })];

    /// <summary>
    /// The count table is the same for each building type made here and is read by palace level,
    /// starting at 1.
    /// </summary>
    private static TileBuildingTypeEstimations Building(Func<int, TileBuildingLevelEstimations> create) =>
        new() { LevelEstimations = Levels(create), MaxCountTable = [1, 1, 2, 2, 3] };

    /// <summary>
    /// Stats are equal at all ten levels, so a test can tell a missing level from a present one but
    /// not two levels apart. The multiplier works on the basic speed of 4: 3 gives 12, 5 gives 20.
    /// </summary>
    private static UnitTypeEstimations Unit(int moveSpeedMultiplier) => new()
    {
        MoveSpeedMultiplier = moveSpeedMultiplier,
        EnabledForPlayer = true,
        LevelEstimations = Levels(_ => new UnitLevelEstimations { Stats = [1, 20, 15, 100, 4] }),
        UpgradeEstimations = Levels(_ => new UnitUpgradeEstimations()),
        RequiredBuildings = [new() { Type = TileBuildingId.Barracks, Level = 2 }, new() { Type = TileBuildingId.Blacksmith, Level = 3 }],
    };

    /// <summary>
    /// The number of bonuses sets the number of levels: Engineering passes two and so ends at level
    /// 2. The rows name no price, so the stock does not limit these upgrades.
    /// </summary>
    private static RealmUpgradeTypeEstimations Upgrade(RealmUpgradeId type, TileBuildingId building, params float[] bonuses) => new()
    {
        Type = type,
        Building = building,
        LevelEstimations = [.. bonuses.Select(bonus => new RealmUpgradeLevelEstimations { BonusMultiplier = bonus, BuildingLevel = 2 })],
    };
}
