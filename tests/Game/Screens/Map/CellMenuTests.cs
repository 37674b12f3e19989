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
        var market = _world.AddBuilding(2, 3, 11, TileBuildingId.Market);
        var barracks = _world.AddBuilding(3, 3, 12, TileBuildingId.Barracks);
        var forge = _world.AddBuilding(1, 3, 13, TileBuildingId.Blacksmith);
        Assert.True(market.BeginUpgradeBuilding() != null);
        Assert.Equal("(Boost) (Cancel) (Market) Info (UpgradeRoads)", Offers(market));

        _world.Tasks.UnitSpawns.AddOrUpdate(
            new UnitSpawnData { Id = 41, Version = 1, BuildingId = 12, Count = 3, Status = TaskStatusId.InProgress, TotalTime = 9, TimeLeft = 9 }, 3);
        Assert.Equal("Boost Cancel TrainUnit Info (UpgradeRoads)", Offers(barracks));

        _world.Tasks.TileRoadTasks.AddOrUpdate(new TileRoadsConstructionData
        {
            Id = forge.Id,
            Version = 1,
            Level = 1,
            Position = forge.Position,
            Status = TaskStatusId.InProgress,
            TotalTime = 9,
            TimeLeft = 9,
        }, 3);
        Assert.Equal("Boost Cancel (Blacksmith) Info (UpgradeRoads)", Offers(forge));
    }

    [Fact]
    public void Of_a_building_that_comes_down_there_is_no_menu()
    {
        var farm = _world.AddBuilding(2, 3, 11, TileBuildingId.Farm);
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

    private string Offers(TileInfo tile, bool isOwn = true)
    {
        _menu.UpdateMenu(tile, isOwn);
        var shown = _menu.Buttons.Where(button => button.Dock.Area.Host.ActiveInTree);
        return string.Join(' ', shown.Select(button => button.Dock.Button.IsInteractable ? $"{button.Id}" : $"({button.Id})"));
    }
}
