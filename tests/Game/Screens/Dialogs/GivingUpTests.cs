/*
 * Plays through giving things up: buildings, unfinished work, roads and cells lost to another
 * owner. A test opens a dialog state with Play.Open, reads its view with Play.View, clicks, and
 * steps the game so that the local servers can answer before it compares. Where a case needs exact
 * amounts, limits or stocks are set directly. Refunds are compared as text made by Show.
 */
using Brindlemor.Game.Screens;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.LocalServer.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player demolishes, changes his mind, and looks after roads and stocks in the world of the local servers.</summary>
public sealed class GivingUpTests : DialogFixture
{
    /// <summary>
    /// Searches the map afresh on access, and First throws when no farm is left, so a test that
    /// demolishes the farm has to keep the tile beforehand.
    /// </summary>
    private TileInfo Farm => World.Map.First(t => t.UserId == World.Player.Id && t.BuildingType == TileBuildingId.Farm);

    [Fact]
    public void A_demolished_farm_pays_back_what_finds_room()
    {
        var farm = Farm;
        var stats = World.RealmStats;
        // Leaves room for just 10 units. The farm pays back 16 wood and 6 stone: 10 wood fit, the
        // other 6 wood and the 6 stone are shown as lost.
        var full = new RealmLimits { StorageLimits = new LimitedValue(0, stats.StorageFilling + 10) };
        stats.Sync(new RealmStatisticsData { Resources = stats.Resources, Limits = full });
        Play.Open<CancelOrDestroyBuildingDialog>(farm);
        var dialog = Play.View<CancelOrDestroyDialogBehaviour>();
        Assert.Equal(
            ("Demolish the building?", "Wood 10", "Stone 6, Wood 6"),
            (dialog.Window.Header().Text, Show(dialog.ReceivedResources), Show(dialog.LostResources)));

        // The second click comes before the game has stepped. It must leave no failed request
        // behind, hence the search of the log below.
        dialog.ConfirmButton.Click();
        dialog.ConfirmButton.Click();
        Play.Step(1);
        Assert.Equal((null, null), (Play.Screens.TopState, farm.Building));
        Assert.DoesNotContain(Logged, text => text.Contains("failed"));
    }

    /// <summary>
    /// The refund of 16 wood and 6 stone takes 22 of the room before the bread gets a share: with
    /// room for 30, only 8 of the 250 bread are kept.
    /// </summary>
    [Theory]
    [InlineData(1000, 250)]
    [InlineData(30, 8)] // what was promised comes first
    public void What_waited_in_a_demolished_farm_is_kept_as_far_as_there_is_room(int room, int kept)
    {
        lock (Server.Gate)
        {
            var farm = Server.Buildings.Of(World.Player.Id).First(building => building.Type == TileBuildingId.Farm);
            var amounts = new long[Enum.GetValues<ResourceTypeId>().Length];
            // 3600 in this array make one unit of the resource, so 250 bread are waiting.
            amounts[(int)ResourceTypeId.Bread] = 250 * 3600;
            Server.State.Yields[farm.Id] = new BuildingYield { BuildingId = farm.Id, Amounts = amounts };
            // Iron fills the stock up to exactly the wanted room, and wood, stone and bread start
            // at zero, so the amounts read at the end are what the demolition brought.
            Server.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Iron, Server.Treasury.Storage.MaxValue - room));
        }
        Play.Commands.Tiles!.DestroyBuilding(Farm);
        Play.Step(1);
        var stock = Server.State.Stock;
        Assert.Equal((16, 6, kept), (stock[ResourceTypeId.Wood], stock[ResourceTypeId.Stone], stock[ResourceTypeId.Bread]));
    }

    [Fact]
    public void The_goods_of_a_demolished_storehouse_need_room_elsewhere()
    {
        var field = Field;
        Play.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Storage, 0);
        Play.Until(() => field.Building is { Level: 1, Task: null }, "the storehouse stands");
        Play.Step(1);
        Play.Open<StorageState>(World, Play.Commands, field);
        var content = World.RealmStats.GetStorage(field.Position);
        Assert.Equal(content.Count, Play.View<StorageBehaviour>().Host.GetAllInChildren<StorageContentElementBehaviour>().Count());
        // The storehouse must hold something, but not the whole stock; an empty one would not show
        // whether its goods find a place elsewhere.
        Assert.InRange(content.SumOfStorageResources, 1, World.RealmStats.StorageFilling - 1);
        Play.Screens.TopState!.Exit();

        var stock = World.RealmStats.Resources;
        Play.Open<CancelOrDestroyBuildingDialog>(field);
        var dialog = Play.View<CancelOrDestroyDialogBehaviour>();
        // There is enough room: only what is paid back is shown.
        Assert.Equal(("Stone 24, Wood 24", ""), (Show(dialog.ReceivedResources), Show(dialog.LostResources)));
        Play.Click(dialog.ConfirmButton);
        Play.Step(1);
        // Comparing the whole stock shows both at once: the refund came in, and nothing that lay
        // in the storehouse was lost.
        Assert.Equal(stock + new ResourceArray(new(ResourceTypeId.Stone, 24), new(ResourceTypeId.Wood, 24)), World.RealmStats.Resources);
    }

    [Fact]
    public void Work_that_was_begun_can_be_given_up_until_it_is_done()
    {
        var field = Field;
        Play.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Farm, 0);
        Play.Step(1);
        Play.Open<CancelOrDestroyBuildingDialog>(field);
        var dialog = Play.View<CancelOrDestroyDialogBehaviour>();
        // Unfinished work pays back 12 stone and 32 wood, twice what demolishing the finished farm
        // returns, and the part for losses stays hidden.
        Assert.Equal(
            ("Cancel the work?", "Stone 12, Wood 32", false), (dialog.Window.Header().Text, Show(dialog.ReceivedResources), dialog.LostResourcesRoot.Active));
        Play.Click(dialog.ConfirmButton);
        Play.Step(1);
        Assert.Null(field.Building);

        Play.Commands.Tiles.CreateBuilding(field, TileBuildingId.Farm, 0);
        Play.Step(1);
        Play.Open<CancelOrDestroyBuildingDialog>(field);
        // Time runs past the end of the work while the dialog is open. With nothing left to
        // cancel, it has to close by itself, and the farm stands.
        Play.Step(field.Building!.Task!.TimeToNextEvent + 2);
        Assert.Equal((null, 1), (Play.Screens.TopState, field.Building.Level));
    }

    [Fact]
    public void Roads_are_built_and_removed_and_a_no_leads_back()
    {
        var (farm, tiles) = (Farm, Play.Commands.Tiles!);
        Play.Open<UpgradeRoadsDialogState>(tiles, farm);
        var roads = Play.View<UpgradeRoadDialogBehaviour>();
        Assert.Equal(("Roads", "Build", false), (roads.Window.Header().Text, roads.UpgradePanel.ConfirmButton.Text, roads.DestroyButton.IsVisible));
        Assert.Equal((false, true), (roads.MoveSpeed.ValueText.IsVisible, roads.MoveSpeed.NextLevelValueText.IsVisible));
        Play.Click(roads.UpgradePanel.ConfirmButton);
        Play.Step(1);
        Play.Commands.Boost!.BoostTask(farm, farm.Task!);
        Play.Step(1);
        Assert.Equal((null, 1), (Play.Screens.TopState, farm.RoadsLevel));

        Play.Open<UpgradeRoadsDialogState>(tiles, farm);
        roads = Play.View<UpgradeRoadDialogBehaviour>();
        // No road outgrows the palace.
        Assert.Equal(("Upgrade to level 2", false), (roads.Window.Header().Text.Replace('\u00a0', ' '), roads.UpgradePanel.ConfirmButton.IsInteractable));
        // The first round answers no and must land in the roads dialog again; the second confirms,
        // which closes both dialogs and takes the road back to level 0.
        Play.Click(roads.DestroyButton);
        Play.Await<CancelOrDestroyRoadDialog>();
        Play.Click(Play.View<CancelOrDestroyDialogBehaviour>().CloseButton);
        Play.Await<UpgradeRoadsDialogState>();
        Play.Click(Play.View<UpgradeRoadDialogBehaviour>().DestroyButton);
        Play.Await<CancelOrDestroyRoadDialog>();
        Play.Click(Play.View<CancelOrDestroyDialogBehaviour>().ConfirmButton);
        Play.Step(1);
        Assert.Equal((null, 0), (Play.Screens.TopState, farm.RoadsLevel));
    }

    [Fact]
    public void What_a_farm_has_ready_comes_into_the_stock()
    {
        var farm = Farm;
        Play.Until(() => World.RealmStats.GetStorage(farm.Position)[ResourceTypeId.Bread] > 0, "the farm yields something");
        // Both amounts are read before the dialog opens. The farm may yield more in the meantime,
        // so the wait below asks for at least their sum.
        var (bread, ready) = (World.RealmStats.Resources[ResourceTypeId.Bread], World.RealmStats.GetStorage(farm.Position)[ResourceTypeId.Bread]);
        Play.Open<ChooseResourceState>(World, Play.Commands, farm);
        var cards = Play.View<ChooseResourceDialogBehaviour>().Host.GetAllInChildren<ChooseResourceContentBehaviour>().ToList();
        Assert.Equal(
            [("Bread", $"{ready}", true, false), ("Meat", "0", false, true)],
            cards.Select(card => (card.CaptionText.Text, card.ResourceCount.Text, card.ChooseButton.IsChosen, card.LockText.IsVisible)));

        // The server is made to refuse collecting. At the click, before an answer, the card shows
        // 0 and locks its button; once the refusal is in, the button must be free again.
        Play.Servers.Fault = path => path.Contains("collect") ? """{"success":false}""" : null;
        Play.Click(cards[0].CollectButton);
        Assert.Equal(("0", false), (cards[0].ResourceCount.Text, cards[0].CollectButton.IsInteractable));
        Play.Step(1);
        Play.Servers.Fault = null;
        Assert.True(cards[0].CollectButton.IsInteractable);

        Play.Click(cards[0].CollectButton);
        Play.Until(() => World.RealmStats.Resources[ResourceTypeId.Bread] >= bread + ready, "the bread is in the stock");

        Play.Screens.TopState!.Exit();
        Play.Step(1);
        Play.Open<StorageState>(World, Play.Commands);
        var storage = Play.View<StorageBehaviour>();
        Assert.Equal(["Bread", "Stone", "Wood"], storage.Host.GetAllInChildren<StorageContentElementBehaviour>().Select(row => row.ResourceName.Text).Order());
        Assert.False(storage.MarketButton.IsInteractable);
    }

    [Fact]
    public void Dialogs_of_a_lost_cell_close()
    {
        var field = Field;
        // Kept because GiveTo changes the owner, and the next dialog needs the cell back in the
        // player's hands.
        var owner = field.UserId;
        Play.Open<CreateBuildingDialogState>(field, World, Play.Commands);
        AssertCloses();
        Play.Open<UpgradeRoadsDialogState>(Play.Commands.Tiles, field);
        AssertCloses();
        Play.Open<CancelOrDestroyRoadDialog>(field);
        AssertCloses();

        void AssertCloses()
        {
            GiveTo(99);
            Play.Step(1);
            Assert.Null(Play.Screens.TopState);
            GiveTo(owner);
        }

        void GiveTo(int user) => World.Map.AddOrUpdate(
            new TileInfoData { Id = field.Id, Version = field.Version + 1, Position = field.Position, Type = field.Type, UserId = user }, Play.Clock.UnixNow);
    }

    /// <summary>
    /// Lists the entries in the order of the grid, as in "Stone 6, Wood 6". An empty grid gives an
    /// empty text, which is how "nothing lost" is checked.
    /// </summary>
    private static string Show(Brindlemor.Engine.Ui.GridLayout grid) =>
        string.Join(", ", grid.Host.GetAllInChildren<ResourceValueBehaviour>().Select(value => $"{value.ResourceType} {value.ValueText}"));
}
