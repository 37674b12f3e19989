using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks.Map;

/// <summary>Armies of the player's that march to and fro before his eyes. The servers know nothing of them.</summary>
internal sealed class Parade
{
    private const int Size = 40;
    private const int FirstId = 1_000_000;

    /// <summary>In frames: as long as a figure needs for a cell.</summary>
    private const int StepEvery = 140;

    private readonly GameInfo _world;
    private readonly TileId[] _places;
    private int _frames;

    /// <param name="middle">What the player looks at.</param>
    public Parade(GameInfo world, TileId middle)
    {
        _world = world;
        _places =
        [
            .. world.Map.Where(tile => tile.IsPassable).OrderBy(tile => TileHelpers.GetTileDistance(tile.Position, middle)).Take(Size)
                .Select(tile => tile.Position),
        ];
        March();
    }

    public void Step()
    {
        if (++_frames % StepEvery == 0) March();
    }

    /// <summary>Every army goes to the next cell on its side, and later back.</summary>
    private void March()
    {
        var time = DateTimeHelpers.UnixNow + _frames;
        for (var i = 0; i < _places.Length; i++)
        {
            var there = TileHelpers.GetTileNeighborId(_places[i], 1);
            var (from, to) = _frames / StepEvery % 2 == 0 ? (_places[i], there) : (there, _places[i]);
            var soldiers = new UnitArray(new UnitTypeCountPair((UnitTypeId)(1 + i % 5), 12));
            _world.UnitManager.Groups.AddOrUpdate(
                new UnitGroupData { Id = FirstId + i, Version = 1 + _frames, UserId = _world.Player.Id, Position = from, Units = soldiers }, time);
            _world.TaskManager.Routes.AddOrUpdate(
                new UnitRouteData
                {
                    Id = FirstId + i,
                    Version = 1 + _frames,
                    GroupId = FirstId + i,
                    Position = from,
                    Status = TaskStatusId.InProgress,
                    Route = [new() { Position = from, EstimateTime = 600, TimeToNextTile = 600 }, new() { Position = to }],
                }, time);
        }
    }
}
