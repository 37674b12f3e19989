/*
 * Checks where the groups of a battle stand on a field of 20 by 20 cells with a wall across
 * columns 9 and 10. A test fills the two armies and may change the elapsed time, the health of the
 * wall or a house; Lay then turns these fields into a battle and computes the layout. Expected
 * positions are worked out for groups two cells wide, so a place x seen from the left is 20 - 2 -
 * x from the right.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameBattle;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon;
using Brindlemor.Tests.GameCommon.Rules;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.GameBattle;

/// <summary>Warriors and heroes reach one cell far, archers four.</summary>
public sealed class GroupsLayoutTests : IDisposable
{
    private const int Barracks = 4;

    private readonly GameInfo _game = SampleWorld.Create(new TestClock());
    private readonly UnitBattleWall _wall = new(new GridRect(9, 0, 2, 20), SampleWorld.Enemy);
    private readonly BattleArmyState _attack = NewArmy();
    private readonly BattleArmyState _defense = NewArmy();
    /// <summary>
    /// Preparation takes 5 of the 30 seconds, so 10 lies within the fight and 0 before it.
    /// </summary>
    private int _elapsed = 10;
    private int _wallHealth = 100;

    public GroupsLayoutTests()
    {
        var rules = SampleRules.Data();
        var units = rules.UnitEstimations!.TypeEstimations!;
        foreach (var level in units[(int)UnitTypeId.Archer]!.LevelEstimations!) level!.Stats = [4, 20, 15, 100, 4];
        // These types share the warriors' estimations, so they have the same reach and end up in
        // one line. The edited rules count once Sync has taken them over.
        units[(int)UnitTypeId.Cavalry] = units[(int)UnitTypeId.Spy] = units[(int)UnitTypeId.Bandit] = units[(int)UnitTypeId.Warrior];
        _game.Rules.Sync(rules);
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true, "Warrior 6 7.5 2 5, Archer 3.5 8 2 4")]
    [InlineData(false, "Warrior 12 7.5 2 5, Archer 14.5 8 2 4")]
    public void Armies_stand_at_the_wall_as_mirror_images(bool isLeft, string expected)
    {
        Fill(_attack, (UnitTypeId.Warrior, 10, 10), (UnitTypeId.Archer, 5, 5));
        // Warriors cover 6 to 8, one cell from the wall at 9. Seen from the right they start at 20
        // - 2 - 6 = 12, again one cell away from its other side at 11.
        Assert.Equal(expected, Describe(Lay(isAttackerLeft: isLeft).AttackerArmy));
    }

    [Theory]
    [InlineData(0, "Warrior 2.5, Archer 0")]
    [InlineData(100, "Warrior 4, Archer 1.5")]
    public void Before_the_fight_they_line_up_at_their_edge(int houseHealth, string expected)
    {
        Fill(_attack, (UnitTypeId.Warrior, 10, 10), (UnitTypeId.Archer, 5, 5));
        (_attack.TileBuildingId, _attack.TileBuildingHealth) = (Barracks, houseHealth);
        _elapsed = 0;
        Assert.Equal(
            expected, string.Join(", ", Lay().AttackerArmy.Select(group => FormattableString.Invariant($"{group.UnitType.UnitType} {group.Position.X}"))));
    }

    /// <summary>Each from both sides: what stands at the left must see the same as what stands at the right.</summary>
    [Theory]
    [InlineData(12, 0, 9.5)]
    [InlineData(0, 0, 18)]
    [InlineData(0, 100, 16)]
    public void When_the_wall_has_fallen_the_attackers_go_on_to_whatever_is_left(int defenders, int houseHealth, float expected)
    {
        Fill(_attack, (UnitTypeId.Warrior, 10, 10));
        if (defenders > 0) Fill(_defense, (UnitTypeId.Warrior, defenders, 12), (UnitTypeId.Archer, 5, 5));
        (_defense.TileBuildingId, _defense.TileBuildingHealth) = (Barracks, houseHealth);
        // With no defenders and no house the attackers reach the far edge, 20 - 2 = 18. A standing
        // house stops them at 16, and living defenders at 9.5.
        _wallHealth = 0;
        Assert.Equal(expected, Lay(isAttackerLeft: true).AttackerArmy.Single().Position.X);
        // The mirrored places are 8.5, 0 and 2.
        Assert.Equal(20 - 2 - expected, Lay(isAttackerLeft: false).AttackerArmy.Single().Position.X);
    }

    [Fact]
    public void A_line_keeps_its_place_when_all_in_it_are_dead_and_groups_keep_their_names()
    {
        Fill(_attack, (UnitTypeId.Warrior, 10, 10), (UnitTypeId.Archer, 5, 5));
        var before = Lay().AttackerArmy.Last();
        // The initial count stays at 10, and that keeps the line's place: the archers must not
        // move up when the warriors are gone.
        _attack.Units![(int)UnitTypeId.Warrior] = 0;
        var army = Lay().AttackerArmy;
        Assert.Equal(before, army.Single());
        Assert.Equal("(id=0, unitType=(UnitType = Archer, HeroType = Undefined), isAttacker=True)", before.Id.ToString());
        // The warriors' line is empty, so the first line with somebody in it is that of the
        // archers.
        Assert.True(army.TryGetRandomGroupFromFirstLine(new Random(1), out var target) && target == before);
    }

    [Fact]
    public void In_a_line_the_hero_stands_in_the_middle_and_all_fit_on_the_field()
    {
        Fill(_attack, (UnitTypeId.Warrior, 100, 100), (UnitTypeId.Spy, 100, 100), (UnitTypeId.Cavalry, 100, 100), (UnitTypeId.Bandit, 100, 100));
        // Four heights of 3.625 and three gaps of 0.5 make 16, the span from 2 to 18 that is
        // checked below.
        Assert.Equal([3.625f, 3.625f, 3.625f, 3.625f], Lay().AttackerArmy.Select(group => group.Position.Height));
        _attack.Heroes![(int)HeroTypeId.General] = _attack.InitialHeroes![(int)HeroTypeId.General] = 1;
        var line = Lay().AttackerArmy.ToArray();
        Assert.Equal("Bandit Spy General Warrior Cavalry",
            string.Join(' ', line.Select(group => group.Id.IsHero ? $"{group.UnitType.HeroType}" : $"{group.UnitType.UnitType}")));
        // The hero has to fit into the same span, so the line gets no longer when he joins.
        Assert.Equal((2, 18), (line[0].Position.Y, line[^1].Position.YMax));
    }

    /// <summary>
    /// The arrays are indexed by the number of the type, so they need one place for each value of
    /// the enum, counted from 0.
    /// </summary>
    private static BattleArmyState NewArmy()
    {
        var (units, heroes) = (Enum.GetValues<UnitTypeId>().Length, Enum.GetValues<HeroTypeId>().Length);
        return new() { Units = new int[units], InitialUnits = new int[units], Heroes = new int[heroes], InitialHeroes = new int[heroes] };
    }

    /// <summary>
    /// Count is who is alive now and Initial who came; types not named keep their earlier numbers.
    /// </summary>
    private static void Fill(BattleArmyState army, params (UnitTypeId Type, int Count, int Initial)[] units)
    {
        foreach (var (type, count, initial) in units) (army.Units![(int)type], army.InitialUnits![(int)type]) = (count, initial);
    }

    private static string Describe(UnitBattleArmy army) => string.Join(", ", army.Select(group =>
        FormattableString.Invariant($"{group.UnitType.UnitType} {group.Position.X} {group.Position.Y} {group.Position.Width} {group.Position.Height}")));

    /// <summary>
    /// Can be called repeatedly in a test: the battle keeps Id 1 and is updated, while the field is
    /// built anew from the present armies, wall and time. The layout is read after UpdateState.
    /// </summary>
    private UnitAutoBattle Lay(bool isAttackerLeft = true)
    {
        _wall.Sync(new BattleWallState { Health = _wallHealth });
        var battle = _game.TaskManager.Battles.AddOrUpdate(
            new UnitBattleData
            {
                Id = 1,
                Status = TaskStatusId.InProgress,
                UserId = SampleWorld.Player,
                TargetUserId = SampleWorld.Enemy,
                PreparationTime = 5,
                TotalTime = 30,
                TimeLeft = 30 - _elapsed,
                State = new BattleState { ArmyState = _attack, TargetArmyState = _defense },
            },
            1)!;
        var field = new UnitAutoBattle(_game, battle, new GridMap(new SceneObject(), 20, 20), _wall, isAttackerLeft);
        field.UpdateState();
        return field;
    }
}
