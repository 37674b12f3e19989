/*
 * Enters three lessons by name in a TestGame and checks that the places and orders each one needs
 * work in its world. A test finds its actors by owner, building and distance, gives orders through
 * the game's Commands, and lets Step pass before it reads the outcome. xUnit makes a new instance
 * for each test, so every test has its own game, which Dispose ends.
 */
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>What the game itself sees when a lesson begins, without having loaded a map.</summary>
public sealed class LessonStartTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Bandits_stand_before_a_house_of_the_old_king()
    {
        _game.EnterWorld("The old king");
        var capital = _game.World.Map.CapitalTileId;
        var bandits = _game.World.UnitManager.Groups.Single(
            group => group.UserId == UserIds.Bandits && TileHelpers.GetTileDistance(group.Position, capital) <= 2);
        // Single fails on none as well as on two, so exactly one house of the player may touch
        // both the capital and the bandits.
        var house = _game.World.Map.Single(tile => tile.UserId == _game.World.Player.Id && tile.HasBuilding
            && TileHelpers.GetTileDistance(tile.Position, capital) == 1 && TileHelpers.GetTileDistance(tile.Position, bandits.Position) == 1);
        _game.Commands.Tutorial!.CreateBattle(bandits.Id, house.Position);
        _game.Step(40);
        Assert.False(house.HasBuilding);
        Assert.Equal(house.Position, bandits.Position);

        var camp = _game.World.Map.Single(tile => tile.IsNeutralCamp).Position;
        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id);
        // The way to the camp is asked for only now, in the land as the fight has left it.
        Assert.NotNull(_game.Commands.Pathfinder!.GetPath(army, camp, PathfinderFlags.None));
    }

    [Fact]
    public void The_neighbor_finds_the_way_to_the_watchtower()
    {
        _game.EnterWorld("Bad neighbors");
        var enemy = _game.World.Users.Single(user => user.IsEnemy);
        var tower = _game.World.Map.Single(tile => tile.UserId == enemy.Id && tile.BuildingType == TileBuildingId.Watchtower);
        var target = _game.World.Map.Where(tile => tile.UserId == _game.World.Player.Id)
            .MinBy(tile => TileHelpers.GetTileDistance(tile.Position, tower.Position))!;
        Assert.Equal(TileBuildingId.Watchtower, target.BuildingType);

        var units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 10), new UnitTypeCountPair(UnitTypeId.Archer, 20));
        _game.Commands.Tutorial!.CreateUnitGroup(enemy.Id, units, new TileId(16, 10));
        _game.Step(1);
        // The new group is known only by its owner and starting cell, so it must be looked up
        // before a route moves it.
        var army = _game.World.UnitManager.Groups.Single(group => group.UserId == enemy.Id && group.Position == new TileId(16, 10));
        var way = _game.Commands.Pathfinder!.GetPath(army, target.Position, PathfinderFlags.None);
        Assert.NotNull(way);
        // The last cell is cut off so that the army halts beside the watchtower: a way of 5 cells
        // becomes a route of 4, which leaves a distance of 1.
        _game.Commands.Tutorial.CreateRoute(army, way[..^1]);
        _game.Step(90);
        Assert.Equal(1, TileHelpers.GetTileDistance(army.Position, target.Position));
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void There_is_room_for_a_realm_where_the_captain_points()
    {
        _game.EnterWorld("Land of your own");
        var capital = _game.World.Player.Realm.CapitalPosition;
        var site = new TileId(capital.X + 1, capital.Y - 4);
        Assert.Equal(UserStateId.WorldInitRealmLocation, _game.World.Player.State);
        Assert.All(_game.World.Map.Where(tile => TileHelpers.GetTileDistance(tile.Position, site) <= 2),
            tile => Assert.True(tile is { IsNeutral: true, HasBuilding: false }));
        // The check above also passes for cells that are absent, so the count proves that the
        // whole site lies on the map: 1 + 6 + 12 = 19 cells within two steps.
        Assert.Equal(19, _game.World.Map.Count(tile => TileHelpers.GetTileDistance(tile.Position, site) <= 2));
    }
}
