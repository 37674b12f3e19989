/*
 * Checks which buttons a cell's menu shows, which of them can be pressed and where they stand.
 * Each test puts buildings and running tasks into a TestWorld, hands the cell to UpdateMenu and
 * reads the active buttons back, through Offers as one string or through Places as positions. The
 * menu is updated again after a change to the tasks, because what is read is what the last update
 * left. xUnit makes a new instance for each case, so stage, world and building ids start afresh.
 */
using Brindlemor.Engine;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>What the menu of a cell offers, in its order; what can't be pressed stands in brackets.</summary>
public sealed class CellMenuTests : IDisposable
{
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));
    private readonly TestWorld _world = new();
    private readonly GameUiController_SubtileView _menu;

    public CellMenuTests() => _menu = _stage.Scenes.Active.Add(GameUiScene.Build()).Get<GameUiController_SubtileView>()!;

    public void Dispose()
    {
        _world.Dispose();
        _stage.Dispose();
    }

    /// <summary>
    /// The level counts as well as the type: a farm has Upgrade at level 1 and lacks it at level
    /// 10, and a garrison at level 0 shows its own button but keeps it closed.
    /// </summary>
    [Theory]
    [InlineData(TileBuildingId.Farm, 1, "Upgrade Info SwitchIncome UpgradeRoads Destroy")]
    [InlineData(TileBuildingId.Farm, 10, "Info SwitchIncome UpgradeRoads Destroy")]
    [InlineData(TileBuildingId.Embassy, 1, "Embassy Upgrade RealmUpgrade Info UpgradeRoads Destroy")]
    [InlineData(TileBuildingId.Garrison, 0, "(Garrison) Upgrade Info UpgradeRoads Destroy")]
    [InlineData(TileBuildingId.Watchtower, 2, "Upgrade Info UpgradeRoads Destroy")]
    public void Each_building_has_its_own(TileBuildingId type, int level, string offers) =>
        Assert.Equal(offers, Offers(_world.AddBuilding(2, 3, 11, type, level)));

    [Fact]
    public void The_capital_stays_and_free_land_can_be_built_on()
    {
        Assert.Equal("Upgrade PalaceRealmUpgrade Info UpgradeRoads", Offers(_world.AddBuilding(4, 4, 11, TileBuildingId.Palace)));
        Assert.Equal("Build UpgradeRoads", Offers(_world.Info.Map[new TileId(1, 3)]));
        Assert.Equal("", Offers(_world.Info.Map[new TileId(1, 1)], isOwn: false));
    }

    [Fact]
    public void Work_on_a_building_closes_it_and_work_in_it_does_not()
    {
        // The third argument is the building's id, by which a task names its building: the spawn
        // below with BuildingId 12 is work in the barracks, so TrainUnit stays open there.
        var market = _world.AddBuilding(2, 3, 11, TileBuildingId.Market);
        var barracks = _world.AddBuilding(3, 3, 12, TileBuildingId.Barracks);
        var forge = _world.AddBuilding(1, 3, 13, TileBuildingId.Blacksmith);
        Assert.True(market.BeginUpgradeBuilding() != null);
        Assert.Equal("(Market) (Boost) Info (UpgradeRoads) (Cancel)", Offers(market));

        _world.Tasks.UnitSpawns.AddOrUpdate(
            new UnitSpawnData { Id = 41, Version = 1, BuildingId = 12, Count = 3, Status = TaskStatusId.InProgress, TotalTime = 9, TimeLeft = 9 }, 3);
        Assert.Equal("TrainUnit Boost Info (UpgradeRoads) Cancel", Offers(barracks));

        // Road work names the cell and no building, yet it closes the forge's own button as an
        // upgrade does. Boost and Cancel stay open, unlike those of the market.
        BeginRoad(forge);
        Assert.Equal("(Blacksmith) Boost Info (UpgradeRoads) Cancel", Offers(forge));
    }

    /// <summary>Who clicks where he always does neither pays nor gives anything up.</summary>
    [Theory]
    [InlineData(TileBuildingId.Barracks, 3)]
    [InlineData(TileBuildingId.Embassy, TileInfo.MaxLevel)]
    [InlineData(TileBuildingId.Palace, 3)]
    [InlineData(TileBuildingId.Palace, TileInfo.MaxLevel)]
    [InlineData(TileBuildingId.None, 0)]
    public void What_work_brings_takes_the_places_of_upgrading_and_demolishing_or_nobodys(TileBuildingId type, int level)
    {
        var tile = type switch
        {
            TileBuildingId.None => _world.Info.Map[new TileId(1, 3)],
            TileBuildingId.Palace => _world.AddBuilding(4, 4, 11, type, level),
            _ => _world.AddBuilding(2, 3, 11, type, level),
        };
        // The info button of the land view is measured along with the menu, so that a button which
        // appears with the work can't come to stand on it either.
        var land = _stage.Scenes.Active.Roots.Select(root => root.Get<GameUiController_TileView>()).First(view => view != null)!;
        land.Enabled = true;
        var atRest = Places();
        BeginRoad(tile);
        foreach (var (button, place) in Places())
        {
            // A button that was there before must keep its place. A new one may come nearer than
            // 150 units only to where Upgrade or Destroy stood: at 400 it clashes with another
            // button at 300, but not with one at 560.
            if (atRest.TryGetValue(button, out var old)) Assert.Equal(old, place, 0.1f);
            else Assert.DoesNotContain(atRest, other => other.Key is not ("Upgrade" or "Destroy") && MathF.Abs(other.Value - place) < 150);
        }

        Dictionary<string, float> Places()
        {
            // The frame has to run between the update and the reading, so that the positions
            // belong to the new set of buttons. Two active buttons with one id would make
            // ToDictionary throw.
            _menu.UpdateMenu(tile, isPlayerTile: true);
            _stage.Frame(0.1f);
            return _menu.Buttons.Where(button => button.Dock.Area.Host.ActiveInTree).Select(button => ($"{button.Id}", button.Dock))
                .Append(("Land", land.InfoButton)).ToDictionary(button => button.Item1, button => button.Item2.Area.Rect.CenterOnCanvas.X);
        }
    }

    [Fact]
    public void Of_a_building_that_comes_down_there_is_no_menu()
    {
        var farm = _world.AddBuilding(2, 3, 11, TileBuildingId.Farm);
        // Type None in a task for building 11 means that the farm is being torn down. Once task 41
        // is removed, the next update shows the menu again.
        _world.Tasks.TileBuildingTasks.AddOrUpdate(new TileBuildingConstructionData
        {
            Id = 41,
            Version = 1,
            BuildingId = 11,
            Type = TileBuildingId.None,
            Status = TaskStatusId.InProgress,
            TotalTime = 9,
            TimeLeft = 9,
        }, 3);
        _menu.UpdateMenu(farm, isPlayerTile: true);
        Assert.False(_menu.Visible);
        _world.Tasks.TileBuildingTasks.Remove(41);
        _menu.UpdateMenu(farm, isPlayerTile: true);
        Assert.True(_menu.Visible);
    }

    private void BeginRoad(TileInfo tile) => _world.Tasks.TileRoadTasks.AddOrUpdate(new TileRoadsConstructionData
    {
        Id = tile.Id,
        Version = 1,
        Level = 1,
        Position = tile.Position,
        Status = TaskStatusId.InProgress,
        TotalTime = 9,
        TimeLeft = 9,
    }, 3);

    /// <summary>
    /// Keeps the order of the menu's own list, so a comparison with the result checks the order
    /// too. A button that is inactive in the tree is left out, and one that is active but can't be
    /// pressed gets brackets.
    /// </summary>
    private string Offers(TileInfo tile, bool isOwn = true)
    {
        _menu.UpdateMenu(tile, isOwn);
        var shown = _menu.Buttons.Where(button => button.Dock.Area.Host.ActiveInTree);
        return string.Join(' ', shown.Select(button => button.Dock.Button.IsInteractable ? $"{button.Id}" : $"({button.Id})"));
    }
}
