/*
 * Checks the answers GameRules, ProductionRules and MovementRules give for prices, times, limits,
 * stats and ratings. Most tests ask one GameRules filled from SampleRules, so the expected numbers
 * follow from those tables, and a changed table row changes them here. The task test builds a
 * whole sample game instead, and the last test uses rules with tables missing. Small helpers at
 * the end build a wood price, a realm with one upgrade and a comparable form of building
 * descriptions.
 */
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.GameCommon.World;
using Xunit;
using static Brindlemor.GameCommon.Economy.ResourceTypeId;
using Task = Brindlemor.GameCommon.Tasks.Task;

namespace Brindlemor.Tests.GameCommon.Rules;

public class GameRulesTests
{
    private readonly GameRules _rules = SampleRules.Create();

    [Fact]
    public void Prices_and_refunds_of_buildings_come_from_the_level_rows()
    {
        // With false the price adds up the rows from level 1: 10 + 20 + 30 = 60. With true it is
        // the row of level 3 alone, 30. Level 0 is charged as level 1.
        Assert.Equal(Wood(60), _rules.GetBuildingUpgradePrice(TileBuildingId.Farm, 3, false));
        Assert.Equal(Wood(30), _rules.GetBuildingUpgradePrice(TileBuildingId.Farm, 3, true));
        Assert.Equal(Wood(10), _rules.GetBuildingUpgradePrice(TileBuildingId.Farm, 0, false));
        Assert.Equal(SampleRules.Of(Quilnite, 6), _rules.GetBuildingBoostPrice(TileBuildingId.Farm, 3));
        // Cancelling returns half of the one row, 30 * 0.5 = 15. Destroying returns a quarter of
        // all that was spent, (10 + 20) * 0.25 = 7.5, which is rounded to 8.
        Assert.Equal(Wood(15), _rules.GetBuildingCancelPrice(TileBuildingId.Farm, 3));
        Assert.Equal(Wood(8), _rules.GetBuildingDestroyPrice(TileBuildingId.Farm, 2));
        Assert.Equal(default, _rules.GetBuildingDestroyPrice(TileBuildingId.Farm, 0));
        Assert.Equal(Wood(15), _rules.GetRoadsCancelPrice(3));
        Assert.Equal(Wood(8), _rules.GetRoadsDestroyPrice(2));
    }

    /// <summary>
    /// The level 1 row takes 101 seconds. Engineering multiplies it by 0.9 or 0.85, and 90.9 and
    /// 85.85 become 91 and 86.
    /// </summary>
    [Theory]
    [InlineData(0, 101)]
    [InlineData(1, 91)]
    [InlineData(2, 86)]
    public void Engineering_shortens_building_times(int engineering, int time) =>
        Assert.Equal(time, _rules.GetBuildingCosts(Realm(RealmUpgradeId.Engineering, engineering), TileBuildingId.Farm, 1, true).UpgradeTime);

    [Fact]
    public void Orders_need_a_level_that_exists_and_a_stock_that_covers_the_price()
    {
        var stats = new RealmStatistics();
        // 60 wood exactly covers farm levels 1 to 3, so an equal stock is enough; up to level 4
        // the sum is 100.
        stats.Sync(new RealmStatisticsData { Resources = Wood(60), Limits = new RealmLimits { BuilderLimits = new(2, 2) } });

        Assert.True(_rules.CanCreateOrUpgradeBuilding(stats, TileBuildingId.Farm, 3, false));
        Assert.False(_rules.CanCreateOrUpgradeBuilding(stats, TileBuildingId.Farm, 4, false));
        // The tables end at level 10, so 11 and -1 are refused for want of a row.
        Assert.False(_rules.CanCreateOrUpgradeBuilding(stats, TileBuildingId.Farm, 11, true));
        Assert.False(_rules.CanCreateOrUpgradeBuilding(stats, TileBuildingId.Farm, -1, true));
        // For roads the argument is the level already there and the next row is charged: from 5
        // that is 60 wood, which the stock covers, from 6 it is 70.
        Assert.True(_rules.CanCreateOrUpgradeRoads(stats, 5));
        Assert.False(_rules.CanCreateOrUpgradeRoads(stats, 6));
        Assert.False(_rules.CanCreateOrUpgradeRoads(stats, 10));
        Assert.True(_rules.CanStartRealmUpgrade(RealmUpgradeId.Farming, stats, 1));
        // Farming has a single bonus in the sample, hence a single level.
        Assert.False(_rules.CanStartRealmUpgrade(RealmUpgradeId.Farming, stats, 2));
    }

    [Fact]
    public void Descriptions_of_buildings_list_what_counts_at_their_level()
    {
        // Level 3 is the first farm row with meat, and its bread is 100 * 3. Stats that the row
        // leaves out get no line.
        Assert.Equal(
            [(Bread, TileBuildingStatId.Income, 300), (Meat, TileBuildingStatId.Income, 10), (default, TileBuildingStatId.Storage, 150)],
            Describe(Realm(), TileBuildingId.Farm, 3));
        // Realm size comes from the user table, not the building row: 2 * 3 * 3 + 3 * 3 + 10 = 37.
        // Damage is 30 * 3.
        Assert.Equal(
            [(default, TileBuildingStatId.Health, 500), (default, TileBuildingStatId.RealmSize, 37), (default, TileBuildingStatId.Damage, 90)],
            Describe(Realm(), TileBuildingId.Palace, 3));
        Assert.Empty(Describe(Realm(), TileBuildingId.Farm, 11));

        var farmer = Realm(RealmUpgradeId.Farming, 1);
        Assert.Equal(360, Describe(farmer, TileBuildingId.Farm, 3)[0].Value);
        // The same question is asked twice on purpose: if the 1.2 bonus were written back into the
        // shared table, the second answer would be 432 instead of 360.
        Assert.Equal(360, Describe(farmer, TileBuildingId.Farm, 3)[0].Value);
        Assert.Equal(SampleRules.Of(Bread, 360), _rules.GetBuildingLevelIncomeSchema(farmer, TileBuildingId.Farm, 3, 0));

        Assert.Equal((4, false), (_rules.GetBuildingDamageRange(TileBuildingId.Embassy, 1), GameRules.IsBuildingHaveDamageRange(TileBuildingId.Embassy)));
    }

    /// <summary>
    /// The sample table 1, 1, 2, 2, 3 starts at palace level 1. From level 1 the next higher count
    /// is at 3, from level 3 at 5. Outside the table the count is 0 and no next level is given.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, -1)]
    [InlineData(1, 1, true, 3)]
    [InlineData(3, 2, true, 5)]
    [InlineData(5, 3, false, -1)]
    [InlineData(6, 0, false, -1)]
    public void The_palace_limits_the_number_of_buildings(int palaceLevel, int count, bool hasNext, int nextLevel)
    {
        Assert.Equal(count, _rules.GetMaxBuildingNumber(TileBuildingId.Farm, palaceLevel));
        Assert.Equal(hasNext, _rules.TryGetNearPalaceLevelToBuildMore(TileBuildingId.Farm, palaceLevel, out var level));
        Assert.Equal(nextLevel, level);
    }

    [Fact]
    public void The_level_that_yields_a_resource_is_found()
    {
        // Meat first appears at level 3, as the second income entry, so its index is 1. A failed
        // search sets both results to -1.
        Assert.True(_rules.TryGetBuildingLevelToCollectResource(TileBuildingId.Farm, Meat, out var level, out var schema));
        Assert.Equal((3, 1), (level, schema));
        Assert.False(_rules.TryGetBuildingLevelToCollectResource(TileBuildingId.Farm, Stone, out level, out schema));
        Assert.Equal((-1, -1), (level, schema));
    }

    /// <summary>
    /// Of 100, 5 is enough and 4 is not, at each of the building levels tried.
    /// </summary>
    [Theory]
    [InlineData(1, 5, true)]
    [InlineData(1, 4, false)]
    [InlineData(5, 5, true)]
    [InlineData(5, 4, false)]
    [InlineData(9, 4, false)]
    [InlineData(9, 5, true)]
    [InlineData(1, 0, false)]
    public void Small_amounts_are_not_worth_collecting(int buildingLevel, int waiting, bool isWorth) =>
        Assert.Equal(isWorth, ProductionRules.IsWorthCollecting(SampleRules.Of(Bread, waiting), SampleRules.Of(Bread, 100), buildingLevel));

    [Fact]
    public void Realm_upgrades_answer_for_their_levels()
    {
        Assert.Equal((2, 0), (_rules.GetRealmMaxLevel(RealmUpgradeId.Engineering), _rules.GetRealmMaxLevel(RealmUpgradeId.Walls)));
        // A level without a row leaves times and incomes as they are, with a multiplier of 1; this
        // holds for 0 and for levels past the last.
        Assert.Equal((1, 0.85f, 1), (Bonus(0), Bonus(2), Bonus(3)));
        Assert.Equal(2, _rules.GetRealmUpgradeMinBuildingLevel(RealmUpgradeId.Engineering, 1));
        // Walls has no entry in the sample; its answer is 10, while a listed upgrade reads 2 from
        // its row.
        Assert.Equal(10, _rules.GetRealmUpgradeMinBuildingLevel(RealmUpgradeId.Walls, 1));

        float Bonus(int level) => _rules.GetRealmUpgradeBonusMultiplier(RealmUpgradeId.Engineering, level);
    }

    [Fact]
    public void The_market_and_the_worker_store_answer_from_their_tables()
    {
        // Wood needs its type name here because the helper method Wood hides the statically
        // imported value.
        var rate = _rules.GetTradeData(Stone, ResourceTypeId.Wood);
        Assert.Equal((3, 2), (rate.Value1, rate.Value2));
        Assert.Equal(5, _rules.GetMarketResetOffersQuilnitePrice());
        // Items 2 and 3 both last 60, and the later one wins the tie.
        Assert.Equal("3", _rules.GetInternalWorkerStoreItemWithMaxActiveTime()?.Id);
        Assert.Equal(30, _rules.GetInternalWorkerStoreItem("1")?.Time);
        Assert.Null(_rules.GetInternalWorkerStoreItem("4"));
    }

    [Fact]
    public void Units_and_heroes_answer_from_their_tables()
    {
        // Speed is the basic 4 times the warrior's 3, not an entry of the stats row. Level 0 has
        // no row and gives 0.
        Assert.Equal((12, 100, 0), (Stat(BattleStatId.Speed, 1), Stat(BattleStatId.Health, 10), Stat(BattleStatId.Health, 0)));
        Assert.Equal((100, 0), (_rules.GetHeroStat(BattleStatId.Health, HeroTypeId.General), _rules.GetHeroStat(BattleStatId.Speed, HeroTypeId.Hunter)));
        Assert.Equal((3, 0), (_rules.GetHeroMinAltarLevel(HeroTypeId.General), _rules.GetHeroMinAltarLevel(HeroTypeId.Hunter)));
        Assert.True(_rules.IsUnitEnabledForPlayer(UnitTypeId.Warrior));
        Assert.False(_rules.IsUnitEnabledForPlayer(UnitTypeId.Spy));

        int Stat(BattleStatId stat, int level) => _rules.GetUnitStat(stat, UnitTypeId.Warrior, level);
    }

    /// <summary>
    /// The figures fit 2 * 3 * 4 = 24 less 4 for the road, so 20, which a bonus of 0.5 then halves.
    /// A result below one second is raised to 1.
    /// </summary>
    [Theory]
    [InlineData(2, 4, 3, 4, 1, 20)]
    [InlineData(2, 4, 3, 4, 0.5f, 10)]
    [InlineData(2, 4, 0, 0, 1, 1)]
    public void Armies_cross_cells_at_the_pace_of_their_slowest_part(int terrain, int roads, int army, int basic, float bonus, int seconds) =>
        Assert.Equal(seconds, MovementRules.GetTimeToPassTile(terrain, roads, army, basic, bonus));

    [Fact]
    public void Half_of_the_first_and_the_last_cell_belongs_to_a_route()
    {
        // The first and last cells count half: 10 + 20 + 10 = 40. A lone cell is both ends but is
        // halved just once.
        Assert.Equal(40, MovementRules.GetRouteTime([20, 20, 20]));
        Assert.Equal(10, MovementRules.GetRouteTime([20]));
        Assert.Equal(0, MovementRules.GetRouteTime([]));
    }

    [Fact]
    public void The_highest_level_then_the_rank_of_its_type_stands_for_an_army()
    {
        using var units = new UnitManager(TimeProvider.System);
        // Without any unit levels the rank of the type decides; an army without units gives
        // Undefined.
        Assert.Equal(UnitTypeId.Warrior, Coolest(new UserRealmInfo(), UnitTypeId.Warrior, UnitTypeId.Spy));
        Assert.Equal(UnitTypeId.Archer, Coolest(new UserRealmInfo { UnitLevels = [0, 1, 2, 1] }, UnitTypeId.Archer, UnitTypeId.Wizard));
        Assert.Equal(UnitTypeId.Undefined, Coolest(new UserRealmInfo()));
        // A larger multiplier means slower. Archer and Wizard share 5, and the one listed first is
        // named.
        Assert.Equal(UnitTypeId.Archer, _rules.GetSlowestUnitInGroup(Army(UnitTypeId.Warrior, UnitTypeId.Archer, UnitTypeId.Wizard)));

        UnitTypeId Coolest(UserRealmInfo realm, params UnitTypeId[] types) =>
            GameRules.GetTheCoolestUnitInGroup(new UserInfo(new UserInfoData { RealmInfo = realm }, 0, TimeProvider.System), Army(types));

        // The id grows with the number of groups, so each call makes a new army instead of
        // updating an earlier one.
        UnitGroup Army(params UnitTypeId[] types) => units.Groups.AddOrUpdate(
            new UnitGroupData { Id = units.Groups.Count + 1, Units = new([.. types.Select(type => new UnitTypeCountPair(type, 3))]) }, 1)!;
    }

    [Fact]
    public void Tasks_cost_Quilnite_to_hurry_and_earn_rating()
    {
        using var game = SampleWorld.Create(TimeProvider.System);
        game.Rules.Sync(SampleRules.Data());
        game.Sync(SampleWorld.Payload(), 1);
        var tasks = game.TaskManager;

        // The hurry price of 6 belongs to a level 3 row, at 2 per level. The rating agrees: 3 * 3
        // + 5 = 14.
        Assert.Equal(6, Boost(tasks.TileBuildingTasks[1]));
        Assert.Equal(10, Boost(tasks.UnitSpawns[1]));
        Assert.Equal(4, Boost(tasks.UnitUpgrades[1]));
        Assert.Equal(2, Boost(tasks.TileRoadTasks.Single()));
        Assert.Equal(0, Boost(tasks.Captures[1]));
        // A list of tasks costs the sum of its parts, 6 + 10.
        Assert.Equal(16, game.Rules.GetBoostPrice([tasks.TileBuildingTasks[1], tasks.UnitSpawns[1]]).Boosters);
        Assert.Equal((14, 4, 6, 0), (Rating(tasks.TileBuildingTasks[1]), Rating(tasks.Captures[1]), Rating(tasks.HeroSpawns[1]), Rating(null)));

        // Task is the game's own type through the alias at the top, not the one from
        // System.Threading.Tasks.
        int Boost(Task task) => game.Rules.GetBoostPrice(task).Boosters;
        int Rating(Task? task) => game.Rules.GetRatingForTask(task);
    }

    [Fact]
    public void Missing_tables_answer_with_nothing()
    {
        var empty = new GameRules();
        var shortened = SampleRules.Data();
        // Data builds new tables on each call, so cutting holes into this copy leaves other tests
        // alone. The holes are null types, a list that ends early and a level without price or
        // stats.
        shortened.BuildingEstimations!.TypeEstimations = [null, null, new() { LevelEstimations = [new() { BattleStats = [] }] }];
        shortened.UnitEstimations = null;
        shortened.MarketEstimations!.Resources = [];
        var partial = new GameRules();
        partial.Sync(shortened);

        foreach (var rules in new[] { empty, partial })
        {
            Assert.Equal((default, 0), (rules.GetBuildingUpgradePrice(TileBuildingId.Palace, 7, false), rules.GetBuildingDamage(TileBuildingId.Palace, 1)));
            Assert.False(rules.CanCreateOrUpgradeBuilding(new RealmStatistics(), TileBuildingId.Watchtower, 1, false));
            Assert.Equal((0, 0), (rules.GetUnitLimit(UnitTypeId.Warrior), rules.GetUnitMinBlacksmithLevel(UnitTypeId.Archer, 3)));
            // A missing exchange rate asks for int.MaxValue rather than 0, so that it cannot pass
            // for a free trade.
            Assert.Equal(int.MaxValue, rules.GetTradeData(Stone, Bread).Value1);
            Assert.Empty(rules.GetBuildingStats(Realm(), TileBuildingId.Farm, 1));
        }
    }

    private static ResourceArray Wood(int amount) => SampleRules.Of(ResourceTypeId.Wood, amount);

    /// <summary>
    /// By default Walls stands at level 0 and the other entries are 0 as well, which makes a realm
    /// without upgrades.
    /// </summary>
    private static UserInfo Realm(RealmUpgradeId upgrade = RealmUpgradeId.Walls, int level = 0) => new UserInfo(
        new UserInfoData { RealmInfo = new UserRealmInfo { Upgrades = SampleRules.Table((upgrade, level)) } }, 0, TimeProvider.System);

    /// <summary>
    /// Lines are flattened to tuples because those compare by value against the expected lists.
    /// </summary>
    private (ResourceTypeId Resource, TileBuildingStatId Stat, int Value)[] Describe(IUserRealmInfo realm, TileBuildingId buildingId, int level) =>
        [.. _rules.GetBuildingStats(realm, buildingId, level).Select(line => (line.ResourceStat.Resource, line.ResourceStat.Stat, line.Value))];
}
