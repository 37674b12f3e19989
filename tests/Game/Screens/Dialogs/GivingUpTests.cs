using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Game.Foundation;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player demolishes, changes his mind, and looks after roads and stocks in the world of the local servers.</summary>
[Collection(nameof(OneRoot))]
public sealed class GivingUpTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<string> _logged = [];

    public GivingUpTests()
    {
        _game.EnterWorld();
        _game.LoadContent();
        _game.Stage.Log.Written += (_, text) => _logged.Add(text);
    }

    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_game.Errors);
    }

    private GameInfo World => _game.World;
    private TileInfo Farm => World.Map.First(t => t.UserId == World.Player.Id && t.BuildingType == TileBuildingId.Farm);
    private TileInfo Field => World.Map.First(t => t.UserId == World.Player.Id && t.Type == TileTypeId.FarmingLand && t.Building == null);

    [Fact]
    public void A_demolished_farm_pays_back_what_finds_room()
    {
        var farm = Farm;
        var stats = World.RealmStats;
        var full = new RealmLimits { StorageLimits = new LimitedValue(0, stats.StorageFilling + 10) };
        stats.Sync(new RealmStatisticsData { Resources = stats.Resources, Limits = full });
        _game.Open<CancelOrDestroyBuildingDialog>(farm);
        var dialog = _game.View<CancelOrDestroyDialogBehaviour>();
        Assert.Equal(
            ("Demolish the building?", "Wood 10", "Stone 6, Wood 6"),
            (dialog.Window.Header().Text, Show(dialog.ReceivedResources), Show(dialog.LostResources)));

        dialog.ConfirmButton.Click();
        dialog.ConfirmButton.Click();
        _game.Step(1);
        Assert.Equal((null, null), (_game.Screens.TopState, farm.Building));
        Assert.DoesNotContain(_logged, text => text.Contains("failed"));
    }

    [Fact]
    public void The_goods_of_a_demolished_storehouse_need_room_elsewhere()
    {
        var field = Field;
        _game.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Storage, 0);
        _game.Until(() => field.Building is { Level: 1, Task: null }, "the storehouse stands");
        _game.Step(1);
        _game.Open<StorageState>(World, _game.Commands, field);
        var content = World.RealmStats.GetStorage(field.Position);
        Assert.Equal(content.Count, _game.View<StorageBehaviour>().Host.GetAllInChildren<StorageContentElementBehaviour>().Count());
        Assert.InRange(content.SumOfStorageResources, 1, World.RealmStats.StorageFilling - 1);
        _game.Screens.TopState!.Exit();

        var stock = World.RealmStats.Resources;
        _game.Open<CancelOrDestroyBuildingDialog>(field);
        var dialog = _game.View<CancelOrDestroyDialogBehaviour>();
        // There is enough room: only what is paid back is shown.
        Assert.Equal(("Stone 24, Wood 24", ""), (Show(dialog.ReceivedResources), Show(dialog.LostResources)));
        _game.Click(dialog.ConfirmButton);
        _game.Step(1);
        Assert.Equal(stock + new ResourceArray(new(ResourceTypeId.Stone, 24), new(ResourceTypeId.Wood, 24)), World.RealmStats.Resources);
    }

    [Fact]
    public void Work_that_was_begun_can_be_given_up_until_it_is_done()
    {
        var field = Field;
        _game.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Farm, 0);
        _game.Step(1);
        _game.Open<CancelOrDestroyBuildingDialog>(field);
        var dialog = _game.View<CancelOrDestroyDialogBehaviour>();
        Assert.Equal(
            ("Cancel the work?", "Stone 12, Wood 32", false), (dialog.Window.Header().Text, Show(dialog.ReceivedResources), dialog.LostResourcesRoot.Active));
        _game.Click(dialog.ConfirmButton);
        _game.Step(1);
        Assert.Null(field.Building);

        _game.Commands.Tiles.CreateBuilding(field, TileBuildingId.Farm, 0);
        _game.Step(1);
        _game.Open<CancelOrDestroyBuildingDialog>(field);
        _game.Step(field.Building!.Task!.TimeToNextEvent + 2);
        Assert.Equal((null, 1), (_game.Screens.TopState, field.Building.Level));
    }

    [Fact]
    public void Roads_are_built_and_removed_and_a_no_leads_back()
    {
        var (farm, tiles) = (Farm, _game.Commands.Tiles!);
        _game.Open<UpgradeRoadsDialogState>(tiles, farm);
        var roads = _game.View<UpgradeRoadDialogBehaviour>();
        Assert.Equal(("Roads", "Build", false), (roads.Window.Header().Text, roads.UpgradePanel.ConfirmButton.Text, roads.DestroyButton.IsVisible));
        Assert.Equal((false, true), (roads.MoveSpeed.ValueText.IsVisible, roads.MoveSpeed.NextLevelValueText.IsVisible));
        _game.Click(roads.UpgradePanel.ConfirmButton);
        _game.Step(1);
        _game.Commands.Boost!.BoostTask(farm, farm.Task!);
        _game.Step(1);
        Assert.Equal((null, 1), (_game.Screens.TopState, farm.RoadsLevel));

        _game.Open<UpgradeRoadsDialogState>(tiles, farm);
        roads = _game.View<UpgradeRoadDialogBehaviour>();
        // No road outgrows the palace.
        Assert.Equal(("Upgrade to level 2", false), (roads.Window.Header().Text.Replace('\u00a0', ' '), roads.UpgradePanel.ConfirmButton.IsInteractable));
        _game.Click(roads.DestroyButton);
        _game.Await<CancelOrDestroyRoadDialog>();
        _game.Click(_game.View<CancelOrDestroyDialogBehaviour>().CloseButton);
        _game.Await<UpgradeRoadsDialogState>();
        _game.Click(_game.View<UpgradeRoadDialogBehaviour>().DestroyButton);
        _game.Await<CancelOrDestroyRoadDialog>();
        _game.Click(_game.View<CancelOrDestroyDialogBehaviour>().ConfirmButton);
        _game.Step(1);
        Assert.Equal((null, 0), (_game.Screens.TopState, farm.RoadsLevel));
    }

    [Fact]
    public void What_a_farm_has_ready_comes_into_the_stock()
    {
        var farm = Farm;
        _game.Until(() => World.RealmStats.GetStorage(farm.Position)[ResourceTypeId.Bread] > 0, "the farm yields something");
        var (bread, ready) = (World.RealmStats.Resources[ResourceTypeId.Bread], World.RealmStats.GetStorage(farm.Position)[ResourceTypeId.Bread]);
        _game.Open<ChooseResourceState>(World, _game.Commands, farm);
        var cards = _game.View<ChooseResourceDialogBehaviour>().Host.GetAllInChildren<ChooseResourceContentBehaviour>().ToList();
        Assert.Equal(
            [("Bread", $"{ready}", true, false), ("Meat", "0", false, true)],
            cards.Select(card => (card.CaptionText.Text, card.ResourceCount.Text, card.ChooseButton.IsChosen, card.LockText.IsVisible)));

        _game.Click(cards[0].CollectButton);
        Assert.Equal(("0", false), (cards[0].ResourceCount.Text, cards[0].CollectButton.IsInteractable));
        _game.Until(() => World.RealmStats.Resources[ResourceTypeId.Bread] >= bread + ready, "the bread is in the stock");

        _game.Screens.TopState!.Exit();
        _game.Step(1);
        _game.Open<StorageState>(World, _game.Commands);
        var storage = _game.View<StorageBehaviour>();
        Assert.Equal(["Bread", "Stone", "Wood"], storage.Host.GetAllInChildren<StorageContentElementBehaviour>().Select(row => row.ResourceName.Text).Order());
        Assert.False(storage.MarketButton.IsInteractable);
    }

    [Fact]
    public void Dialogs_of_a_lost_cell_close()
    {
        var field = Field;
        var owner = field.UserId;
        _game.Open<CreateBuildingDialogState>(field, World, _game.Commands);
        AssertCloses();
        _game.Open<UpgradeRoadsDialogState>(_game.Commands.Tiles, field);
        AssertCloses();
        _game.Open<CancelOrDestroyRoadDialog>(field);
        AssertCloses();

        void AssertCloses()
        {
            GiveTo(99);
            _game.Step(1);
            Assert.Null(_game.Screens.TopState);
            GiveTo(owner);
        }

        void GiveTo(int user) => World.Map.AddOrUpdate(
            new TileInfoData { Id = field.Id, Version = field.Version + 1, Position = field.Position, Type = field.Type, UserId = user }, _game.Clock.UnixNow);
    }

    private static string Show(Brindlemor.Engine.Ui.GridLayout grid) =>
        string.Join(", ", grid.Host.GetAllInChildren<ResourceValueBehaviour>().Select(value => $"{value.ResourceType} {value.ValueText}"));
}
