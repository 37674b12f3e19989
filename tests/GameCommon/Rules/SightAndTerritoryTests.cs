/*
 * Checks the rules that depend on where armies, cells and buildings are: who is seen, which ground
 * is free, what can be captured or attacked and how long a route takes. Each test starts from a
 * new sample game and shapes it with Cell and Army, which write records into the map and the unit
 * manager as a server answer would. Both raise a shared timestamp, so that a later record for the
 * same id replaces the earlier one. The rules are then asked about the changed game.
 */
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Rules;

public sealed class SightAndTerritoryTests : IDisposable
{
    private static readonly TileId Center = new(4, 4);

    private readonly GameInfo _game = SampleWorld.Create(new TestClock());
    /// <summary>
    /// Must rise with each record that reuses an id: records here carry no version, and one that is
    /// not newer than the one held would be refused.
    /// </summary>
    private long _timestamp = 100;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Only one pairing hides an army: a foreign one standing in foreign land. The player's own
    /// army is seen there too.
    /// </summary>
    [Theory]
    [InlineData(SampleWorld.Enemy, 0, true)]
    [InlineData(SampleWorld.Enemy, SampleWorld.Player, true)]
    [InlineData(SampleWorld.Enemy, SampleWorld.Enemy, false)]
    [InlineData(SampleWorld.Player, SampleWorld.Enemy, true)]
    public void Armies_are_seen_on_open_ground_and_the_players_own_everywhere(int armyOwner, int cellOwner, bool isVisible)
    {
        Cell(Center, cellOwner);
        var army = Army(1, armyOwner, Center);
        Assert.Equal(isVisible, GameRules.IsGroupVisibleOnTile(_game, army));
        // Sight and passage are opposites here: an army that is seen blocks the cell, one that is
        // hidden does not give itself away by blocking it.
        Assert.Equal(!isVisible, GameRules.IsTilePassable(_game, _game.Map[Center]));

        // The same id updates the army in place, so the variable from above now shows the garrison
        // status. That hides even the player's own army.
        Army(1, armyOwner, Center, UnitStatusId.InGarrison);
        Assert.False(GameRules.IsGroupVisibleOnTile(_game, army));
        // This position is far from the one cell the test sets.
        Assert.False(GameRules.IsGroupVisibleOnTile(_game, Army(2, armyOwner, new TileId(50, 50))));
    }

    [Fact]
    public void Whoever_fights_the_player_is_seen_even_in_his_own_land()
    {
        Cell(Center, SampleWorld.Enemy);
        var army = Army(1, SampleWorld.Enemy, Center);
        Army(2, SampleWorld.Player, TileHelpers.GetTileNeighborId(Center, 4));
        // Elapsed time is TotalTime less TimeLeft, so the argument is the age of the battle. With
        // a preparation of 22 the attacker is still hidden at 21 and seen from 22 on.
        Assert.False(IsSeenAfter(seconds: 21));
        Assert.True(IsSeenAfter(seconds: 22));

        bool IsSeenAfter(int seconds)
        {
            // Both calls write battle 1, the second over the first. The time passes through
            // TimeLeft alone, as the clock is not moved.
            _game.TaskManager.Battles.AddOrUpdate(
                new UnitBattleData
                {
                    Id = 1,
                    GroupId = 1,
                    TargetGroupId = 2,
                    Status = TaskStatusId.InProgress,
                    TotalTime = 100,
                    TimeLeft = 100 - seconds,
                    PreparationTime = 22,
                },
                ++_timestamp);
            return GameRules.IsGroupVisibleOnTile(_game, army);
        }
    }

    [Fact]
    public void Spies_see_armies_next_to_them_once_the_realm_has_learned_to()
    {
        Cell(Center, SampleWorld.Enemy);
        var army = Army(1, SampleWorld.Enemy, Center);
        Army(2, SampleWorld.Player, TileHelpers.GetTileNeighborId(Center, 4), unitType: UnitTypeId.Spy);
        // Standing next to the army is not enough: without the two realm upgrades the spy reveals
        // neither its place nor its details.
        Assert.Equal((false, false), (GameRules.IsGroupVisibleOnTile(_game, army), GameRules.CanSeeArmyDetails(army, _game)));

        _game.Player.Realm.Sync(
            new UserRealmInfo { Upgrades = SampleRules.Table((RealmUpgradeId.SeeArmyOnNeighborTiles, 1), (RealmUpgradeId.SeeOtherArmyDetails, 1)) }, 1);
        Assert.Equal((true, true), (GameRules.IsGroupVisibleOnTile(_game, army), GameRules.CanSeeArmyDetails(army, _game)));

        // The upgrades stay, but the spy with id 2 moves away from the neighbouring cell, and both
        // answers turn false again.
        Army(2, SampleWorld.Player, new TileId(0, 0), unitType: UnitTypeId.Spy);
        Assert.Equal((false, false), (GameRules.IsGroupVisibleOnTile(_game, army), GameRules.CanSeeArmyDetails(army, _game)));
    }

    [Fact]
    public void A_new_realm_needs_free_ground_two_steps_around_the_hero()
    {
        // Starts with all cells unowned, so that later answers depend only on the one thing
        // changed.
        foreach (var cell in SampleWorld.Size) Cell(cell, 0);

        Army(1, SampleWorld.Player, Center);
        // An army alone does not qualify; the ground becomes free once a hero belongs to group 1.
        Assert.False(IsFree());
        _game.UnitManager.Heroes.AddOrUpdate(new HeroInfoData { Id = 1, GroupId = 1 }, _timestamp);
        Assert.True(IsFree());

        foreach (var cell in SampleWorld.Size)
        {
            Cell(cell, SampleWorld.Enemy);
            // Foreign land up to two steps away rules the place out, from three steps on it does
            // not matter. The cell is cleared afterwards so that each one is judged alone.
            Assert.Equal(TileHelpers.GetTileDistance(Center, cell) > 2, IsFree());
            Cell(cell, 0);

            // The centre is left out because the player's own army stands there.
            if (cell != Center) Assert.Equal(TileHelpers.GetTileDistance(Center, cell) > 2, IsFreeWithArmyOn(cell));
        }

        bool IsFree() => GameRules.IsEmptyRealmLocation(_game, Center, SampleWorld.Player);

        bool IsFreeWithArmyOn(TileId cell)
        {
            Army(2, SampleWorld.Enemy, cell);
            // The answer is read before army 2 is taken away again; otherwise the next cell would
            // be tested with a leftover army.
            var isFree = IsFree();
            _game.UnitManager.Groups.Remove(2);
            return isFree;
        }
    }

    [Fact]
    public void The_palace_limits_how_far_a_realm_grows()
    {
        _game.Sync(SampleWorld.Payload(), _timestamp);
        // Without rule tables the limit is 0. With them the palace of the sample world allows 37,
        // which is the figure for level 3.
        Assert.Equal(0, _game.Rules.GetRealmSizeLimit(_game.Map));
        _game.Rules.Sync(SampleRules.Data());
        Assert.Equal(37, _game.Rules.GetRealmSizeLimit(_game.Map));

        var stats = new RealmStatistics { RealmSize = 36 };
        var army = _game.UnitManager.Groups[5];
        // 36 is below the limit of 37, yet the capture already running prevents a new one until it
        // is removed. At 37 the limit itself refuses, so the size must stay strictly below it.
        Assert.False(CanCapture());
        _game.TaskManager.Captures.Remove(1);
        Assert.True(CanCapture());
        stats.RealmSize = 37;
        Assert.False(CanCapture());

        bool CanCapture() => _game.Rules.CanTileBeCapturedByGroup(army, new TileId(5, 2), _game.Map, stats);
    }

    [Fact]
    public void Neutral_ground_is_attacked_for_its_camp_alone()
    {
        Cell(Center, 0);
        Assert.False(GameRules.CanTileBeAttacked(_game.Users, _game.Map[Center]));
        // The camp stays on the cell for the rest of the test, so the later answers show that the
        // owner decides once there is one: no for the player, yes for the enemy.
        _game.Map.Buildings.AddOrUpdate(
            new TileBuildingInfoData { Id = 1, TileId = SampleWorld.CellId(4, 4), Type = TileBuildingId.NeutralCamp, Level = 1 }, _timestamp);
        Assert.True(GameRules.CanTileBeAttacked(_game.Users, _game.Map[Center]));

        Cell(Center, SampleWorld.Player);
        Assert.False(GameRules.CanTileBeAttacked(_game.Users, _game.Map[Center]));
        Cell(Center, SampleWorld.Enemy);
        Assert.True(GameRules.CanTileBeAttacked(_game.Users, _game.Map[Center]));
    }

    [Fact]
    public void A_hero_can_slow_his_army_down()
    {
        Cell(Center, 0);
        _game.Rules.Sync(SampleRules.Data());
        var army = Army(1, SampleWorld.Player, Center);
        // Farming land 2 * warrior 3 * basic 4 gives 24 seconds, and a route of one cell counts
        // half of it, 12.
        Assert.Equal(12, Time());

        _game.UnitManager.Heroes.AddOrUpdate(new HeroInfoData { Id = 1, GroupId = 1, Type = HeroTypeId.General }, _timestamp);
        // The General's 7 replaces the warrior's 3: 2 * 7 * 4 = 56, half is 28. The basic speed
        // remains that of units, 4. Logistics then multiplies by 0.5, which gives 14.
        Assert.Equal(28, Time());
        _game.Player.Realm.Sync(new UserRealmInfo { Upgrades = SampleRules.Table((RealmUpgradeId.Logistics, 1)) }, 1);
        Assert.Equal(14, Time());

        int Time() => _game.Rules.GetRouteEstimatedTime(_game.Player.Realm, army, [Center], _game.Map);
    }

    /// <summary>
    /// The id is derived from the position, so a second call for the same place changes the owner
    /// of that cell instead of adding another.
    /// </summary>
    private void Cell(TileId position, int userId) => _game.Map.AddOrUpdate(
        new TileInfoData { Id = SampleWorld.CellId(position.X, position.Y), Position = position, Type = TileTypeId.FarmingLand, UserId = userId },
        ++_timestamp);

    /// <summary>
    /// Reusing an id moves or changes the army already there. The result is never null here because
    /// the raised timestamp makes the record newer than the one held.
    /// </summary>
    private UnitGroup Army(int id, int userId, TileId position, UnitStatusId status = UnitStatusId.Idle, UnitTypeId unitType = UnitTypeId.Warrior) =>
        _game.UnitManager.Groups.AddOrUpdate(
            new UnitGroupData { Id = id, UserId = userId, Position = position, Status = status, Units = new(new UnitTypeCountPair(unitType, 5)) },
            ++_timestamp)!;
}
