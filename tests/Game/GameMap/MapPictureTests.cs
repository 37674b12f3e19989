/*
 * Draws the sample realm in a window and saves five pictures for a person to compare; the code
 * itself checks nothing but the log for exceptions. One MapStage serves the whole test, and Show
 * points the camera, lets some frames pass and saves. The picture with works under way comes last
 * because PutToWork changes the world for good.
 */
using Brindlemor.Benchmarks.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Game.GameMap;

/// <summary>The realm map in a real window, kept as files to be held beside the pictures that the game was designed with.</summary>
public sealed class MapPictureTests : WindowFixture
{
    [Fact]
    public void The_map_is_drawn_near_far_turned_and_at_its_edge()
    {
        var errors = new List<string>();
        // Takes log text of whatever level, since the check at the end looks for the word
        // "Exception" and not for a severity.
        Stage.Log.Written += (_, text) => errors.Add(text);
        var map = new MapStage(Stage);
        Show("map-near", () => map.LookAt(SampleLand.Capital));
        Show("map-far", () => map.LookAt(SampleLand.FarOff, 8.75f));
        Show("map-turned", () => map.LookAt(SampleLand.Capital, 8, 45));
        Show("map-edge", () => map.LookAt(new(0, 0), 8.75f));
        Show("map-works", () =>
        {
            // The works go into the world before the selection, the damage range and the camera
            // are set, so the frames that Show runs next draw them together.
            PutToWork(map.World);
            map.Armies.SelectedGroupId = 1;
            map.Map.SelectView(new(10, 12));
            map.Objects.MapRadiusView.SetNewDamageRange(new(10, 9), 1);
            map.LookAt(new(9, 11), 8.75f);
        });
        Assert.DoesNotContain(errors, text => text.Contains("Exception"));

        void Show(string name, Action look)
        {
            look();
            // Five frames of 0.1 give half a second for models to appear and movements to settle
            // before the picture is taken.
            for (var i = 0; i < 5; i++) Window.Frame(0.1f);
            SavePicture(name);
        }
    }

    /// <summary>Everything that is under way on a map at one time.</summary>
    private static void PutToWork(GameInfo world)
    {
        var payload = SampleLand.Payload();
        var tasks = payload.TaskData;
        foreach (var (x, y, type) in new[] { (8, 12, TileBuildingId.Storage), (10, 11, TileBuildingId.Barracks), (8, 9, TileBuildingId.None) })
        {
            // One cell id serves as the id of the task, of the building and of the tile, which
            // ties the three together. With 60 of 100 left, the work stands at 40 percent.
            var cell = SampleLand.CellId(new(x, y));
            // Of the three sites, the storage alone gets a building record here; the other two
            // enter the payload as tasks.
            if (type == TileBuildingId.Storage) payload.TileData.AddBuilding(new TileBuildingInfoData { Id = cell, TileId = cell, Type = type });
            tasks.Buildings[cell] = new TileBuildingConstructionData
            {
                Id = cell,
                BuildingId = cell,
                Type = type,
                Level = 7,
                Status = TaskStatusId.InProgress,
                TotalTime = 100,
                TimeLeft = 60,
            };
        }
        var road = SampleLand.CellId(new(7, 11));
        tasks.Roads[road] = new TileRoadsConstructionData { Id = road, Level = 1, Status = TaskStatusId.InProgress, TotalTime = 100, TimeLeft = 60 };
        var palace = SampleLand.CellId(SampleLand.Capital);
        tasks.RealmUpgrades[1] = new RealmUpgradeData
        {
            Id = 1,
            BuildingId = palace,
            Type = RealmUpgradeId.Walls,
            Level = 8,
            Status = TaskStatusId.InProgress,
            TotalTime = 100,
            TimeLeft = 60,
        };
        payload.UnitData.AddGroup(new UnitGroupData
        {
            Id = 4,
            UserId = SampleLand.Player,
            Position = new(9, 13),
            Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Cavalry, 5)),
        });
        // Group id and position repeat those of the cavalry added just above, so that the capture
        // finds its army on that cell.
        tasks.Captures[1] =
            new UnitCaptureData { Id = 1, GroupId = 4, Position = new(9, 13), Status = TaskStatusId.InProgress, TotalTime = 100, TimeLeft = 60 };
        payload.TileData.Add(new BonusChestData { Id = 1, TileId = SampleLand.CellId(new(10, 13)) });
        payload.TileData.Add(new MapSignData { Id = 1, TileId = SampleLand.CellId(new(9, 9)), Text = "Here" });
        // Everything goes in with a single Sync, so no task arrives ahead of the army or building
        // it refers to.
        world.Sync(payload, 2);
    }
}
