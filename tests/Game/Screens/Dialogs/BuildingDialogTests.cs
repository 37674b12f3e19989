/*
 * Takes the dialogs for choosing, building and upgrading through their paths, in the plain realm
 * of the fixture. OpenCards shows the buildings that can go on a field, Stats makes up resources
 * and builders, and Rows reads the lines of an info dialog. Many tests sync such made-up
 * statistics straight into the game, which changes what the dialogs offer but not what the server
 * holds. Others give real orders and let time pass, to see an open dialog follow.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.Screens;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player builds and upgrades in the world of the local servers.</summary>
public sealed class BuildingDialogTests : DialogFixture
{
    [Fact]
    public void A_farm_is_chosen_confirmed_and_built()
    {
        // Kept in a variable, because Field looks for an empty field at each use and would name
        // another one once the farm stands.
        var field = Field;
        var cards = OpenCards(field);
        // Gives the cards time to finish appearing before one is clicked.
        Play.Step(2);
        Assert.True(cards.IsAppearAnimationFinished);
        Play.Click(cards.GetClickAreaForBuilding(TileBuildingId.Farm)!);
        Play.Await<BuildingInfoDialog>();

        var dialog = Play.View<BuildingInfoDialogBehaviour>();
        Assert.Equal(("Farm", "Build", "20s"), (dialog.Window.Header().Text, dialog.ConfirmButton.Text, dialog.UpgradePanel.Costs.Time.Text));
        Play.Click(dialog.ConfirmButton);
        Play.Step(1);
        // Confirming closes both the dialog and the list of cards beneath it.
        Assert.Null(Play.Screens.TopState);
        // The farm is on the map at once, at level 0, since its 20 seconds of building have just
        // begun.
        Assert.Equal((TileBuildingId.Farm, 0), (field.BuildingType, field.Building!.Level));
    }

    [Fact]
    public void Cards_that_cannot_be_chosen_say_why()
    {
        var cards = OpenCards(Field);
        Play.Step(2);
        Assert.Equal("Wrong land: Meadows", Hold(TileBuildingId.Mine));
        Assert.Equal("Sawmill: no more than 1. Palace upgrade needed.", Hold(TileBuildingId.Sawmill));
        Assert.Equal("Needs a palace of level 2", Hold(TileBuildingId.Altar));
        // The farm can be chosen, so it has no reason to show. Letting go on it would pick it and
        // leave the list, hence the release beside it.
        Assert.Equal("", Hold(TileBuildingId.Farm, letGoBeside: true));
        // The limit stands before the space and the reason after it. The altar shows no limit, so
        // its text begins with the space.
        Assert.Equal(
            ["1/1 For more, upgrade the palace to level 2", " Needs a palace of level 2", "0/1 Wrong land: Meadows"],
            new[] { TileBuildingId.Sawmill, TileBuildingId.Altar, TileBuildingId.Mine }.Select(type => Card(type)).Select(card =>
                $"{(card.BuildingLimit.IsVisible ? card.BuildingLimit.Text : "")} {Plain(card.NeedLevelPalaceText.Text)}"));

        // With 0 free builders, both of the two count as busy.
        World.RealmStats.Sync(Stats(World.RealmStats.Resources, builders: 0));
        Play.Step();
        Assert.Equal("All builders are busy. Wait for one or hire another.", Hold(TileBuildingId.Farm));
        // A free builder but an empty stock, so the reason changes to the price.
        World.RealmStats.Sync(Stats(default, builders: 1));
        Assert.Equal("You can’t afford this yet.", Hold(TileBuildingId.Farm));
        // None of the presses on cards that cannot be chosen has led away from the list.
        Assert.IsType<CreateBuildingDialogState>(Play.Screens.TopState);

        // Enough for a farm, so this time the click goes through to the next dialog.
        World.RealmStats.Sync(Stats(new ResourceArray(new(ResourceTypeId.Wood, 40), new(ResourceTypeId.Stone, 15)), builders: 1));
        Play.Click(Card(TileBuildingId.Farm).Button);
        Play.Await<BuildingInfoDialog>();

        // The click area and the card sit on the same host, so one leads to the other.
        CreateBuildingContentElementBehaviour Card(TileBuildingId type) =>
            cards.GetClickAreaForBuilding(type)!.Host.Get<CreateBuildingContentElementBehaviour>()!;

        // Presses a card without letting go, reads its tooltip after 0.8 seconds, and releases.
        // The result is "" when no tooltip is shown.
        string Hold(TileBuildingId type, bool letGoBeside = false)
        {
            Play.Point(Card(type).Button);
            Play.Stage.Input.Press(Brindlemor.Engine.Input.MouseButton.Left);
            Play.Step(0.8);
            var tooltip = (GameUiTooltipBehaviour)cards.Host.Get<GameCanvasSharedUiData>()!.Tooltip!;
            // Read before the release, while the button is still held.
            var text = tooltip.Enabled ? Plain(tooltip.Text) : "";
            // Moving away first keeps the release from counting as a click on the card.
            if (letGoBeside) Play.Point(cards.Title);
            Play.Stage.Input.Release(Brindlemor.Engine.Input.MouseButton.Left);
            Play.Step();
            return text;
        }
    }

    [Fact]
    public void An_upgrade_shows_price_and_gains_and_is_ordered_once()
    {
        var palace = World.Map.CapitalTile!;
        // Gains are the differences between these two levels. If the storage grew from 100 to 150,
        // its row would read "Capacity 100 +50".
        var (now, next) = (World.Rules.GetBuildingEstimations(TileBuildingId.Palace, 1), World.Rules.GetBuildingEstimations(TileBuildingId.Palace, 2));
        Play.Open<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(palace, TileBuildingId.Palace, 1, UpgradeDialogViewModeId.Upgrade));
        var dialog = Play.View<BuildingInfoDialogBehaviour>();
        Assert.Equal("Upgrade to level 2", Plain(dialog.Window.Header().Text));
        // One price for each resource, in the order of the rules.
        Assert.Equal(
            next.Price.BasePrice.Select(p => $"{p.Value}"),
            dialog.UpgradePanel.Costs.Prices.Host.GetAllInChildren<ResourceValueBehaviour>().Select(p => p.ValueText));
        Assert.Contains($"Capacity {now.StorageCapacity} +{next.StorageCapacity - now.StorageCapacity}", Rows(dialog));
        Assert.Equal(
            $"Coins per hour {now.Income![0][ResourceTypeId.Quilcoins]} +{next.Income![0][ResourceTypeId.Quilcoins] - now.Income[0][ResourceTypeId.Quilcoins]}",
            Rows(dialog)[0]);
        // The stock is remembered, because the loop below puts poorer ones in its place.
        var (panel, stock) = (dialog.UpgradePanel, World.RealmStats.Resources);
        var price = next.Price.BasePrice;
        // In both rounds the stock lacks 12 stone and 5 bread. The storage limit is the sum of the
        // price plus room: with 0 the price just fits, with -1 it is one too small, so a larger
        // storehouse is asked for as well.
        foreach (var (room, needed) in new[] { (0, "stone 12, bread 5"), (-1, "stone 12, bread 5, and a larger storehouse") })
        {
            World.RealmStats.Sync(Stats(
                price - new ResourceArray(new(ResourceTypeId.Stone, 12), new(ResourceTypeId.Bread, 5)), builders: 1, price.SumOfStorageResources + room));
            // Called directly, so the panel takes in the new statistics without a step.
            panel.SetCosts(next, World.RealmStats, Play.Resources, "");
            Assert.Equal((false, $"Still needed: {needed}"), (panel.ConfirmButton.IsInteractable, panel.Missing.GetLocalizationText()));
        }
        // With the old stock back, the upgrade can be ordered further down.
        World.RealmStats.Sync(Stats(stock, builders: 1));
        panel.SetCosts(next, World.RealmStats, Play.Resources, neededPalaceLevel: null);
        // More kinds of buildings become possible, one of each.
        var more = Enum.GetValues<TileBuildingId>().Count(type => World.Rules.GetMaxBuildingNumber(type, 2) > World.Rules.GetMaxBuildingNumber(type, 1));
        // Guards the next check, which would also pass if no building became possible and the list
        // were empty.
        Assert.InRange(more, 5, 20);
        Assert.Equal(Enumerable.Repeat("+1", more), dialog.UnlockedObjects.Host.GetAllInChildren<CharacteristicView>().Select(view => view.NextValue.Text));

        // Drops what was logged before, so the last check sees only what the two clicks cause.
        Logged.Clear();
        // Two presses with no time between them. One upgrade to level 2 must come of it, and no
        // order that failed.
        dialog.ConfirmButton.Click();
        dialog.ConfirmButton.Click();
        Play.Step(1);
        Assert.Equal(2, Assert.IsType<TileBuildingConstruction>(palace.Building!.Task).Level);
        Assert.DoesNotContain(Logged, text => text.Contains("failed"));
    }

    [Fact]
    public void An_open_dialog_follows_its_building()
    {
        // Its upgrade is barred, because the palace of this realm has level 1.
        var farm = World.Map.First(t => t.UserId == World.Player.Id && t.BuildingType == TileBuildingId.Farm);
        Play.Open<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(farm, TileBuildingId.Farm, 1, UpgradeDialogViewModeId.Upgrade));
        var dialog = Play.View<BuildingInfoDialogBehaviour>();
        Assert.Equal(
            ("Upgrade the palace to level 2 first.", false), (Plain(dialog.UpgradePanel.WarningMessageText.Text), dialog.ConfirmButton.IsInteractable));
        // The building vanishes while the dialog about it is open, so the dialog has to close by
        // itself.
        Play.Commands.Tiles!.DestroyBuilding(farm);
        Play.Step(1);
        Assert.Null(Play.Screens.TopState);

        var palace = World.Map.CapitalTile!;
        Play.Open<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(palace, TileBuildingId.Palace, 1, UpgradeDialogViewModeId.Info));
        dialog = Play.View<BuildingInfoDialogBehaviour>();
        // In the info view the level is shown, but the upgrade panel is switched off.
        Assert.Equal(("1", false), (dialog.Window.Level().Text, dialog.UpgradePanel.Host.Active));
        Play.Commands.Tiles.UpgradeBuilding(palace);
        // The task must have reached the game before the next line can name it.
        Play.Step(1);
        Play.Commands.Boost!.BoostTask(palace, palace.Building!.Task!);
        Play.Step(1);
        // Read from the dialog opened before the upgrade, which was not opened again.
        Assert.Equal("2", dialog.Window.Level().Text);
    }

    [Fact]
    public void Open_lists_follow_the_realm()
    {
        // Held on to through the upgrade, so the later check reads the very same card.
        var altar = OpenCards(Field).GetClickAreaForBuilding(TileBuildingId.Altar)!.Host.Get<CreateBuildingContentElementBehaviour>()!;
        // No costs are shown while the palace is too low for an altar.
        Assert.False(altar.Costs.Active);
        var palace = World.Map.CapitalTile!;
        Play.Commands.Tiles!.UpgradeBuilding(palace);
        Play.Step(1);
        Play.Commands.Boost!.BoostTask(palace, palace.Building!.Task!);
        Play.Step(1);
        // At level 2 the reason gives way to the costs, and to a limit with none built yet.
        Assert.Equal((true, "0/1"), (altar.Costs.Active, altar.BuildingLimit.Text));

        Play.Open<StorageState>(World, Play.Commands);
        Play.Step(1);
        // Two kinds of resources, so two cards must remain.
        World.RealmStats.Sync(Stats(new ResourceArray(new(ResourceTypeId.Wood, 40), new(ResourceTypeId.Iron, 15)), builders: 1));
        Play.Step(1);
        var cards = Play.View<StorageBehaviour>().Host.GetAllInChildren<StorageContentElementBehaviour>();
        // Sorted from left to right, so that amounts and places are compared together: wood at
        // 170, iron next to it at 530.
        Assert.Equal([("40", 170), ("15", 530)], cards.Select(card => (card.ResourceValue.ValueText, card.Host.Get<UiRect>()!.AnchoredPosition.X)).OrderBy(card => card.X));
    }

    /// <summary>
    /// Each dialog is opened, left alone for three seconds and measured over one frame, which must
    /// allocate nothing. It is closed again before the next one opens.
    /// </summary>
    [Fact]
    public void Dialogs_in_which_nothing_happens_leave_nothing_behind()
    {
        var farm = World.Map.First(t => t.UserId == World.Player.Id && t.BuildingType == TileBuildingId.Farm);
        AssertQuiet<CreateBuildingDialogState>(Field, World, Play.Commands);
        AssertQuiet<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(farm, TileBuildingId.Farm, 1, UpgradeDialogViewModeId.Upgrade));
        AssertQuiet<CancelOrDestroyBuildingDialog>(farm);
        AssertQuiet<UpgradeRoadsDialogState>(Play.Commands.Tiles, farm);
        AssertQuiet<ChooseResourceState>(World, Play.Commands, farm);
        AssertQuiet<StorageState>(World, Play.Commands);
    }

    [Fact]
    public void A_dialog_that_is_opened_wrongly_says_what_it_needs()
    {
        var field = Field;
        // Valid as it stands. The cases below spoil one member in a copy, so this one stays
        // usable.
        var farm = new BuildingInfoDialog.PushParams(field, TileBuildingId.Farm, 0, UpgradeDialogViewModeId.Info);
        // The commands are missing.
        AssertRefused<CreateBuildingDialogState>("GameInfo, TileInfo and IGameCommands are expected as state arguments", field, World);
        // The right argument given twice is refused too, so the number of arguments counts as
        // well.
        AssertRefused<BuildingInfoDialog>("BuildingInfoDialog.PushParams is expected as state argument", farm, farm);
        AssertRefused<BuildingInfoDialog>("TileBuildingId.None is not valid for info", farm with { BuildingType = TileBuildingId.None });
        AssertRefused<BuildingInfoDialog>("BuildingInfoDialog.PushParams.Tile cannot be null", farm with { Tile = null! });
        AssertRefused<CancelOrDestroyBuildingDialog>("TileInfo is expected as state arguments");
        AssertRefused<UpgradeRoadsDialogState>("TileInfo and IGameCommands_Buildings are expected as state arguments", field);
        AssertRefused<ChooseResourceState>("GameInfo, IQuiltarTileView and IGameCommands are expected as state arguments", field);
        AssertRefused<StorageState>("GameInfo, TileInfo and IGameCommands are expected as state arguments", field);

        // Opens a state with arguments it cannot use, and expects it to leave the screen as empty
        // as before, with a single error that contains the text.
        void AssertRefused<T>(string text, params object?[] args)
            where T : TavroAppStateBase
        {
            Play.Screens.PushState<T>(args);
            // Waits for both, the error and the empty screen, so the next case starts from
            // nothing.
            Play.Until(() => Play.Errors.Count > 0 && Play.Screens.TopState == null, "what was there before");
            Assert.Contains(text, Assert.Single(Play.Errors));
            // Cleared because the next case expects a single error, and the fixture none at the
            // end.
            Play.Errors.Clear();
        }
    }

    /// <summary>
    /// The limit counts busy builders, so the free ones are turned around: 1 free of 2 gives a
    /// value of 1, none free gives 2. Room is the most that the storage holds, and 0 unless a test
    /// names it.
    /// </summary>
    private static RealmStatisticsData Stats(ResourceArray resources, int builders, int room = 0) => new()
    {
        Resources = resources,
        Limits = new RealmLimits
        {
            BuilderLimits = new LimitedValue { MaxValue = 2, Value = 2 - builders },
            StorageLimits = new LimitedValue { MaxValue = room },
        },
    };

    /// <summary>
    /// Name, value and gain of each line, joined by spaces. Lines are expected to have a name and a
    /// value.
    /// </summary>
    private static List<string> Rows(BuildingInfoDialogBehaviour dialog) =>
        [.. dialog.CharacteristicsRoot.GetAllInChildren<CharacteristicView>().Select(row => $"{row.Name!.Text} {row.Value!.Text} {row.NextValue.Text}")];

    /// <summary>
    /// Opens the list for one field, and returns its view so that a test can go on reading the same
    /// cards.
    /// </summary>
    private CreateBuildingDialogBehaviour OpenCards(TileInfo field)
    {
        Play.Open<CreateBuildingDialogState>(field, World, Play.Commands);
        return Play.View<CreateBuildingDialogBehaviour>();
    }
}
