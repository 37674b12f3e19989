/*
 * Checks the tables of numbers behind the rules, without starting a server. Each test loads them
 * through RuleTables.Load for one or more worlds of WorldPlan and looks for values that would
 * quietly spoil the game: stores too small to collect from, hero times out of step between two
 * worlds, and kinds without a row.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Foundation;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Units;
using Brindlemor.LocalServer.Rules;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class RuleTests
{
    /// <summary>A house that is full before the map offers to collect from it stands still, and nobody is told.</summary>
    [Fact]
    public void What_a_building_has_room_for_is_worth_collecting_in_every_world_and_grows_with_each_level()
    {
        foreach (var plan in WorldPlan.All.Where(plan => !plan.IsLesson))
        {
            // OfType also passes over empty places in the array, which would otherwise break the
            // loop.
            foreach (var type in RuleTables.Load(plan).BuildingEstimations!.TypeEstimations!.OfType<TileBuildingTypeEstimations>())
            {
                // Starts anew for each building type. As the comparison below is strict, the first
                // level with an income needs room for more than 0, and two levels with room for
                // 100 each would fail.
                var last = 0;
                foreach (var row in type.LevelEstimations!.Where(row => row.Income != null))
                {
                    // Pretends that the house is full: it takes the first resource of the income
                    // and sets its amount to the capacity. With room for 80 wood, 80 wood must be
                    // worth collecting at that level.
                    Assert.All(row.Income!, income => Assert.True(
                        ProductionRules.IsWorthCollecting(new ResourceArray(income[0] with { Value = row.StorageCapacity }), income, row.Level),
                        $"{plan.Key}, level {row.Level}: there is no room for {income}"));
                    Assert.True(row.StorageCapacity > last);
                    last = row.StorageCapacity;
                }
            }
        }
    }

    [Fact]
    public void Where_everything_grows_six_times_as_fast_heroes_come_so_much_sooner_too()
    {
        // The division drops the remainder, so 100 seconds must become 16. Both catalogs need the
        // same offers in the same order, since the times are compared place by place.
        Assert.Equal(Read("brindlemor").Select(time => time / 6), Read("shortsummer"));

        static int[] Read(string world) =>
            [.. RuleTables.Load(WorldPlan.All.First(plan => plan.Key == world)).HeroEstimations!.CatalogEstimations!.Select(offer => offer.CreateTime)];
    }

    /// <summary>A new kind that lacks a row is nowhere in the game, and nothing else says why.</summary>
    [Fact]
    public void Every_soldier_hero_and_building_has_its_rows()
    {
        var rules = RuleTables.Load(WorldPlan.All.First(plan => !plan.IsLesson));
        var (xp, ratings, units) = (rules.UserEstimations!.XpEstimations!, rules.RatingEstimations!, rules.UnitEstimations!.TypeEstimations);
        // A soldier without a row in the unit table drops out here, but is still reported below as
        // missing from Units.json.
        var trained = Kinds.Soldiers.Where(unit => units.At((int)unit) is { EnabledForPlayer: true });
        var upgraded = GameRules.GetUnitCanUpgrade();
        // Gathers the gaps of all tables before anything is asserted, so that one run names them
        // all.
        string[] missing =
        [
            .. from unit in Kinds.Soldiers where UnitKind.Of(unit).Weapon == WeaponId.None select $"{unit} in UnitKind",
            .. Missing(Kinds.Soldiers, units, "Units.json"),
            .. Missing(Kinds.Soldiers, xp.UnitKillXp, "Players.json, unitKillXp"),
            .. Missing(trained, xp.UnitCreateXp, "Players.json, unitCreateXp"),
            .. Missing(upgraded, xp.UnitUpgradeXp, "Players.json, unitUpgradeXp"),
            .. Missing(trained, ratings.UnitCreateRating, "Ratings.json, unitCreateRating"),
            .. Missing(upgraded, ratings.UnitUpgradeRating, "Ratings.json, unitUpgradeRating"),
            .. Missing(Kinds.Heroes, rules.HeroEstimations!.TypeEstimations, "Heroes.json"),
            .. Missing(Kinds.Buildings, rules.BuildingEstimations!.TypeEstimations, "Buildings.json"),
            .. Missing(Kinds.Buildings, xp.BuildingUpgradeXp, "Players.json, buildingUpgradeXp"),
            .. Missing(Kinds.Buildings, ratings.BuildingUpgradeRating, "Ratings.json, buildingUpgradeRating"),
        ];
        Assert.True(missing.Length == 0, string.Join('\n', missing));

        // The number of a kind is its place in the table. The cast through object works only for
        // enums that are based on int; another base would throw.
        static IEnumerable<string> Missing<T, TRow>(IEnumerable<T> kinds, TRow?[]? rows, string table)
            where T : struct, Enum
            where TRow : class =>
            from kind in kinds where rows.At((int)(object)kind) == null select $"{kind} in {table}";
    }
}
