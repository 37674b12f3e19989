/*
 * Checks how armies count their units, carry their heroes, appear on cells and take orders. An
 * order is opened by a Begin method and closed by its End method, which is told whether the order
 * was accepted; meanwhile records of the server may arrive through the collections. Armies, heroes
 * and routes refer to each other by id, so many tests vary the order in which they come and go.
 * Each test has a world of its own.
 */
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Units;

public sealed class UnitGroupTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Counts_of_units_never_fall_below_nothing()
    {
        // The -2 is read as 0, so the total is 5 + 3 = 8 and not 6.
        var units = new UnitArray(new(UnitTypeId.Warrior, 5), new(UnitTypeId.Archer, 3), new(UnitTypeId.Cavalry, -2));
        Assert.Equal((8, 5, 0), (units.Count, units[UnitTypeId.Warrior], units[UnitTypeId.Cavalry]));
        Assert.Equal(new UnitTypeCountPair(UnitTypeId.Archer, 3), units[(int)UnitTypeId.Archer]);

        // 5 - 7 warriors end at 0 and drop out of the list, 3 - 1 archers leave 2. The 7 must not
        // take anything from the archers.
        var rest = units - new UnitArray(new(UnitTypeId.Warrior, 7), new(UnitTypeId.Archer, 1));
        Assert.Equal([new UnitTypeCountPair(UnitTypeId.Archer, 2)], rest.ToList());
        Assert.Equal(2, rest.Count);
        // A default array, never filled, works as an empty one in subtraction and comparison.
        Assert.Equal(units, units - default(UnitArray));
        Assert.Equal(default, new UnitArray());
    }

    [Fact]
    public void A_hero_goes_where_its_army_goes_and_stays_behind_when_it_ends()
    {
        var army = _world.AddArmy(7, 1, 1);
        var heroes = _world.Info.UnitManager.Heroes;
        var levels = new List<int>();
        heroes.HeroLevelChanged += raised => levels.Add(raised.Level);
        // The hero counts as a member: 5 warriors and he make 6. The army is told of as changed
        // before the hero is told of as added.
        var hero = heroes.AddOrUpdate(Hero(level: 3), 10)!;
        Assert.Equal((hero, 6, "~army 7, +hero 50"), (army.Hero, army.Count, _world.Events));

        // The record concerns the army alone, but position and owner must reach the hero, and the
        // lookup by cell must follow as well. A level of -1 reads as 1.
        _world.Info.UnitManager.Groups.AddOrUpdate(new UnitGroupData { Id = 7, Position = new TileId(2, 1), UserId = 2, Level = -1 }, 11);
        Assert.Equal((new TileId(2, 1), 2, 1), (hero.Position, hero.UserId, army.Level));
        Assert.Equal((0, 1), (heroes.Select(new TileId(1, 1)).Count, heroes.Select(new TileId(2, 1)).Count));

        // Going from 3 to 4 is told once; the same level again is not, and neither was the level
        // of 3 that he came with.
        heroes.AddOrUpdate(Hero(level: 4), 12);
        heroes.AddOrUpdate(Hero(level: 4), 13);
        Assert.Equal([4], levels);

        // The hero outlives his army, but without an owner or a task.
        _world.Info.UnitManager.Groups.Remove(7, 14);
        Assert.Equal((0, false), (hero.UserId, hero.IsTaskAssigned));
    }

    [Fact]
    public void The_army_shown_on_a_cell_is_a_busy_one_or_else_the_last_outside_the_garrison()
    {
        // Armies are added one by one to show the ranking: one in garrison is shown while it is
        // alone, then the last one added outside, then the one with an order, although it came
        // earlier.
        var groups = _world.Info.UnitManager.Groups;
        var cell = new TileId(1, 1);
        Assert.Null(groups.SelectOne(cell));

        var garrison = _world.AddArmy(7, 1, 1, status: UnitStatusId.InGarrison);
        Assert.Equal(garrison, groups.SelectOne(cell));

        var first = _world.AddArmy(8, 1, 1);
        var last = _world.AddArmy(9, 1, 1);
        Assert.Equal(last, groups.SelectOne(cell));

        first.BeginRoute([cell, new TileId(2, 1)]);
        Assert.Equal(first, groups.SelectOne(cell));
    }

    [Fact]
    public void Orders_are_refused_while_one_is_open_and_undo_only_their_own_task()
    {
        var army = _world.AddArmy(7, 1, 1);
        var other = _world.AddArmy(8, 2, 1);
        var enemy = _world.AddArmy(9, 1, 2, SampleWorld.Enemy);
        // A refused order returns null and opens nothing: one cannot merge with an enemy nor
        // attack one's own army.
        Assert.Equal((null, null, null), (army.BeginMerge(enemy), army.BeginBattle(other, false), army.BeginCapture()));

        // A merge occupies both armies, and while it is open further orders of the first are
        // refused. Ending it unaccepted must free both.
        Assert.NotNull(army.BeginMerge(other));
        Assert.Equal((null, false, true), (army.BeginRoute([army.Position]), army.BeginStop(), other.IsTaskAssigned));
        Assert.False(army.EndMerge(false));
        Assert.Equal((false, false, false), (army.IsSuspended, army.IsTaskAssigned, other.IsTaskAssigned));

        army.BeginRoute([army.Position, new TileId(2, 1)]);
        // The server's route arrives while the order is still open. The failed order may undo just
        // the task it made itself, so this one has to remain.
        var pushed = _world.Tasks.Routes.AddOrUpdate(new UnitRouteData { Id = 3, GroupId = 7, Status = TaskStatusId.InProgress }, 10);
        Assert.False(army.EndRoute(false));
        Assert.Equal((pushed, false), (army.Task, army.IsSuspended));

        Assert.True(army.BeginStop());
        Assert.True(army.EndStop(true));
        // Accepting the move does not carry the army to (3, 3); it still stands on (1, 1) and no
        // record has moved it.
        Assert.NotNull(army.BeginMoveImmediately(new TileId(3, 3)));
        Assert.True(army.EndMoveImmediately(true));
        Assert.Equal((false, new TileId(1, 1)), (army.IsTaskAssigned, army.Position));
    }

    [Fact]
    public void A_new_march_outlives_the_one_it_replaces()
    {
        var army = _world.AddArmy(7, 1, 1);
        var routes = _world.Tasks.Routes;
        routes.AddOrUpdate(new UnitRouteData { Id = 3, GroupId = 7 }, 10);
        var next = routes.AddOrUpdate(new UnitRouteData { Id = 4, GroupId = 7 }, 11);
        // Route 4 took over the army before route 3 went, so the removal may clear the army's task
        // only if it is still the removed one.
        routes.Remove(3, 12);
        Assert.Equal(next, army.Task);
    }

    [Fact]
    public void A_march_that_is_told_of_late_takes_no_army_from_its_newer_one()
    {
        var army = _world.AddArmy(7, 1, 1);
        var routes = _world.Tasks.Routes;
        var next = routes.AddOrUpdate(new UnitRouteData { Id = 4, GroupId = 7 }, 11);
        // Stamp 10 is older than the 11 of route 4, so route 3 must not become the army's task,
        // and its removal must not leave the army without one.
        routes.AddOrUpdate(new UnitRouteData { Id = 3, GroupId = 7 }, 10);
        routes.Remove(3, 12);
        Assert.Equal(next, army.Task);
    }

    [Fact]
    public void A_hero_joins_his_army_also_when_he_is_known_before_it()
    {
        // Army 7 does not exist yet. The hero has to be linked and get his position once it comes.
        var hero = _world.Info.UnitManager.Heroes.AddOrUpdate(Hero(1), 2);
        var army = _world.AddArmy(7, 1, 1);
        Assert.Equal((hero, army.Position), (army.Hero, hero!.Position));
    }

    [Fact]
    public void Whoever_was_to_be_attacked_is_free_when_the_attacker_is_gone()
    {
        var army = _world.AddArmy(7, 1, 1);
        var enemy = _world.AddArmy(9, 1, 2, SampleWorld.Enemy);
        army.BeginBattle(enemy, manual: true);
        // The attacker goes while its order is open, and EndBattle is then called on an army no
        // longer in the collection. The enemy must not stay occupied.
        _world.Info.UnitManager.Groups.Remove(7, 10);
        army.EndBattle(false);
        Assert.False(enemy.IsTaskAssigned);
    }

    /// <summary>
    /// Belongs to army 7, so tests that want him to join use that id.
    /// </summary>
    private static HeroInfoData Hero(int level) => new() { Id = 50, GroupId = 7, Level = new LevelInfo { Level = level } };
}
