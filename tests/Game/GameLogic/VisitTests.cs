using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Game.Foundation;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

/// <summary>A visit to the world of the local servers.</summary>
[Collection(nameof(OneRoot))]
public sealed class VisitTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_farm_grows_and_is_still_there_at_the_next_visit()
    {
        _game.EnterWorld();
        var field = _game.World.Map.First(t => t.UserId == _game.World.Player.Id && t.Type == TileTypeId.FarmingLand && t.Building == null);
        _game.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Farm, 1);
        Assert.True(field.Building!.IsSuspended);
        _game.Step(0.5);
        Assert.Equal((TileBuildingId.Farm, 0, false), (field.Building!.Type, field.Building.Level, field.Building.IsSuspended));
        _game.Step(field.Building.Task!.TimeToNextEvent + 2);
        Assert.Equal((1, null), (field.Building.Level, field.Building.Task));

        _game.Commands.Reset();
        Assert.Null(GameInfo.Instance);
        _game.EnterWorld();
        Assert.Equal((TileBuildingId.Farm, 1), (_game.World.Map[field.Position].BuildingType, _game.World.Map[field.Position].Building!.Level));
        Assert.True(_game.Api.IsConnected);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Armies_find_their_way_to_places_that_nobody_has_seen_yet()
    {
        _game.EnterWorld();
        var world = _game.World;
        var army = world.UnitManager.Groups.First(g => g.UserId == world.Player.Id && !g.IsInGarrison);
        var paths = world.Map.Where(t => t.Id % 97 == 0).Select(t => _game.Commands.Pathfinder!.GetPath(army, t.Position, PathfinderFlags.None)).OfType<TileId[]>().ToList();
        Assert.Contains(paths, path => path.Length > 40);
        Assert.All(paths, path => Assert.All(path.Zip(path.Skip(1)), step => Assert.True(TileHelpers.IsNeighborTiles(step.First, step.Second))));
    }
}
