/*
 * Plays a ruler's dealings with realm upgrades, the garrison and the dialogs of other buildings
 * against the local servers. Upgrade tests go through OpenUpgrade, which leads from the list of
 * upgrades to the window of one. Garrison tests place heroes and troops with Recruit and read both
 * sides of the dialog as text through Side. Recruit pushes its changes to the game; two tests
 * change the server without a push, so that it refuses what the game still allows.
 */
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Game.Screens.Battle;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player passes laws, mans the walls and looks after his armies.</summary>
public sealed class RealmDialogTests() : DialogFixture(isRuler: true)
{
    private TileInfo Palace => World.Map.CapitalTile!;

    /// <summary>
    /// Asks for the view anew on each access, so it stays right after the dialog has been closed
    /// and opened again.
    /// </summary>
    private GarrisonDialogBehaviour Garrison => Play.View<GarrisonDialogBehaviour>();

    [Fact]
    public void Walls_wait_for_a_builder_and_other_upgrades_do_not()
    {
        var window = OpenUpgrade(RealmUpgradeId.Walls);
        Assert.Equal(("Upgrade to level 1", true), (Plain(window.Window.Header().Text), window.ConfirmButton.IsInteractable));
        // Roadworks on two fields occupy the builders. The window for the walls is already open
        // and has to follow: it blocks its button now and frees it when a builder is done, without
        // being reopened.
        foreach (var field in World.Map.Where(tile => tile.UserId == World.Player.Id).Take(2)) Play.Commands.Tiles!.CreateOrUpgradeRoads(field);
        Play.Step(1.2);
        Assert.Equal("All builders are busy. Wait for one or hire another.", window.UpgradePanel.WarningMessageText.Text);
        Assert.False(window.ConfirmButton.IsInteractable);
        Play.Until(() => window.ConfirmButton.IsInteractable, "a builder is free again");

        // The second click falls before the game has stepped; Assert.Single below makes sure that
        // only one upgrade was begun.
        window.ConfirmButton.Click();
        window.ConfirmButton.Click();
        Play.Await<RealmUpgradesState>();
        Play.Step(1);
        var view = Play.View<RealmUpgradesBehaviour>();
        Assert.Equal(("Walls", true), (view.Page.Work.Name.Text, view.Progress.Host.Active));
        Assert.False(view.GetClickAreaForUpgrade(RealmUpgradeId.Walls)!.IsInteractable);
        Assert.Single(Server.State.Tasks.RealmUpgrades);

        // What the building works on holds up all others.
        Play.Click(view.GetClickAreaForUpgrade(RealmUpgradeId.Mining)!);
        // The window opens although the palace is at work, but it can't confirm, and its message
        // speaks of the upgrade, not of builders. Once the boost has finished the walls, the same
        // window allows the purchase.
        Play.Await<RealmInfoDialogState>();
        window = Play.View<RealmInfoDialogBehaviour>();
        Assert.Equal(("An upgrade is under way", false), (window.UpgradePanel.WarningMessageText.Text, window.ConfirmButton.IsInteractable));
        Play.Commands.Boost!.BoostTask(Palace, Palace.Building!.Task);
        Play.Step(1);
        Assert.True(window.ConfirmButton.IsInteractable);

        window.ConfirmButton.Click();
        Play.Await<RealmUpgradesState>();
        Play.Step(1);
        Hurry(view.Page.Work.Boost);
        Assert.Null(Palace.Building!.Task);
    }

    [Fact]
    public void An_upgrade_that_the_server_refuses_costs_nothing()
    {
        var window = OpenUpgrade(RealmUpgradeId.Farming);
        // The stock is cut to 3 wood after the window has opened, so the button still works and
        // the refusal comes from the server. Afterwards the game must show the server's stock,
        // have no task at the palace and offer the card with its costs again.
        var stock = Server.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Wood, 3));
        window.ConfirmButton.Click();
        Play.Await<RealmUpgradesState>();
        Play.Step(1);
        Assert.Equal((null, stock), (Palace.Building!.Task, World.RealmStats.Resources));
        var card = Play.View<RealmUpgradesBehaviour>().GetClickAreaForUpgrade(RealmUpgradeId.Farming)!.Host.Get<OfferCard>()!;
        Assert.True(card.Costs.Host.Active);
    }

    [Fact]
    public void What_was_bought_for_good_says_so()
    {
        Assert.Equal("Buy Sharp eyes?", OpenUpgrade(RealmUpgradeId.SeeOtherArmyDetails, Find(TileBuildingId.Embassy)).Window.Header().Text);
        var window = Play.View<RealmInfoDialogBehaviour>();
        // Buys past the open window, which therefore stays and must change by itself from the
        // offer to the notice that the highest level is reached.
        Play.Commands.Realm!.Upgrade(Find(TileBuildingId.Embassy), RealmUpgradeId.SeeOtherArmyDetails, 1);
        Play.Step(1);
        Play.Commands.Boost!.BoostTask(Find(TileBuildingId.Embassy), Find(TileBuildingId.Embassy).Building!.Task);
        Play.Step(1);
        Assert.Equal(("Sharp eyes", "The highest level is reached. It doesn’t get any better.", false),
            (window.Window.Header().Text, window.DescriptionText.Text, window.UpgradePanel.Host.Active));
    }

    [Fact]
    public void Soldiers_change_sides_when_the_garrison_is_closed()
    {
        var dialog = Play.Open<GarrisonDialogState>(Play.Commands, Find(TileBuildingId.Garrison));
        Assert.Equal(("5 Warrior", ""), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
        Garrison.OnConfirmTransmission(new CombatUnitId(UnitTypeId.Warrior), 3, toGarrison: true);
        Assert.Equal(("2 Warrior", "3 Warrior"), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
        // Closing is what carries out the move of 3 out of 5 warriors. Closing twice must not do
        // it twice: 2 stay idle and 3 are in the garrison.
        Garrison.OnClose();
        Garrison.OnClose();
        Play.Until(() => Play.Screens.TopState == null, "the dialog is closed");
        Assert.Equal("Idle 2, InGarrison 3", Armies());

        // Those who are not there any more can't go.
        Play.Open<GarrisonDialogState>(Play.Commands, Find(TileBuildingId.Garrison));
        Garrison.OnConfirmTransmission(new CombatUnitId(UnitTypeId.Warrior), 2, toGarrison: true);
        lock (Server.Gate)
        {
            // The server now has 1 warrior where the dialog has promised 2, so the move can't be
            // carried out. No message is pushed about the loss, hence the game still counts 2 idle
            // afterwards.
            var army = Server.Armies.FindHost(Find(TileBuildingId.Garrison).Position)!;
            army.Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Warrior, 1));
        }
        Garrison.OnClose();
        Play.Until(() => Play.Screens.TopState == null, "the dialog is closed");
        Assert.Equal("Idle 2, InGarrison 3", Armies());

        string Armies() => string.Join(", ", World.UnitManager.Groups.Select(Find(TileBuildingId.Garrison).Position)
            .OrderBy(group => group.Status).Select(group => $"{group.Status} {group.Count}"));
    }

    [Fact]
    public void Heroes_change_places_and_a_full_garrison_takes_more_of_the_same()
    {
        var cell = Find(TileBuildingId.Garrison);
        Recruit(cell, HeroTypeId.General, UnitStatusId.InGarrison, (UnitTypeId.Warrior, 1), (UnitTypeId.Archer, 1));
        // The five warriors who were there already and the Barbarian's spy are added as separate
        // groups, yet the dialog shows them as one side.
        Recruit(cell, HeroTypeId.Barbarian, UnitStatusId.Idle, (UnitTypeId.Spy, 1));
        Play.Open<GarrisonDialogState>(Play.Commands, cell);
        Assert.Equal(("Barbarian, 5 Warrior, 1 Spy", "General, 1 Warrior, 1 Archer"), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
        // A click on the hero swaps the two leaders; the troops stay where they are.
        Garrison.GetFirstUnitInArmy().ClickArea.Click();
        Assert.Equal(("General, 5 Warrior, 1 Spy", "Barbarian, 1 Warrior, 1 Archer"), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
        // Place 0 belongs to the hero, so 1 is the stack of 5 warriors. The slider is confirmed
        // untouched and sends them all: 1 + 5 = 6.
        Garrison.ArmyContentRoot.Children[1].Get<GarrisonContentBehaviour>()!.ClickArea.Click();
        Garrison.Slider.ConfirmButton.Click();
        Assert.Equal(("General, 1 Spy", "Barbarian, 6 Warrior, 1 Archer"), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
        // The warriors are gone, so place 1 now holds the spy. With two kinds of soldiers in the
        // garrison a third finds no place, whereas the warriors could join their own kind.
        Garrison.ArmyContentRoot.Children[1].Get<GarrisonContentBehaviour>()!.ClickArea.Click();
        Play.Await<Brindlemor.Game.Screens.Menu.MessageBoxState>();
        Assert.Equal("General, 1 Spy", Side(Garrison.ArmyContentRoot));
    }

    [Fact]
    public void Who_fights_is_still_in_the_garrison_and_stays_there()
    {
        var cell = Find(TileBuildingId.Garrison);
        Recruit(cell, HeroTypeId.General, UnitStatusId.InGarrison, (UnitTypeId.Warrior, 12));
        Recruit(cell, HeroTypeId.Barbarian, UnitStatusId.Idle, (UnitTypeId.Spy, 1));
        var guards = World.UnitManager.Groups.Select(cell.Position).Single(group => group.IsInGarrison);
        var raid = new SampleBattle(Play, UserIds.Bandits, World.Player.Id);
        (raid.Data.TargetGroupId, raid.Data.OtherBuildingIds) = (guards.Id, [cell.Building!.Id]);
        var early = Play.Open<GarrisonDialogState>(Play.Commands, cell);
        var soldiers = Garrison.GarrisonContentRoot.Children[1].Get<GarrisonContentBehaviour>()!.ClickArea;
        // Opens the slider while there is still peace; the battle then begins behind the open
        // dialog.
        soldiers.Click();
        raid.Begin();
        Assert.True(guards.IsInBattle);
        // The slider that is already open is tried first, then a fresh click on the soldiers. Both
        // must end in a message and leave the 12 warriors in place.
        foreach (var button in new[] { Garrison.Slider.ConfirmButton, soldiers })
        {
            button.Click();
            Play.Await<Brindlemor.Game.Screens.Menu.MessageBoxState>().Exit();
            Play.Await<GarrisonDialogState>();
            Assert.Equal("General, 12 Warrior", Side(Garrison.GarrisonContentRoot));
        }
        early.Exit();
        Play.Until(() => Play.Screens.TopState == null, "the dialog is closed");

        Play.Open<GarrisonDialogState>(Play.Commands, cell);
        Assert.Equal(("Barbarian, 5 Warrior, 1 Spy", "General, 12 Warrior"), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
        Assert.All(Garrison.GarrisonContentRoot.Children.Take(2), child => Assert.False(child.Get<GarrisonContentBehaviour>()!.ClickArea.IsInteractable));
        // Nor does another hero take his place.
        Garrison.GetFirstUnitInArmy().ClickArea.Click();
        Play.Await<Brindlemor.Game.Screens.Menu.MessageBoxState>().Exit();
        Play.Await<GarrisonDialogState>();
        // Reinforcements may still come in. Place 2 is the lone spy, who crosses over at once,
        // without the slider.
        Garrison.ArmyContentRoot.Children[2].Get<GarrisonContentBehaviour>()!.ClickArea.Click();
        Assert.Equal(("Barbarian, 5 Warrior", "General, 12 Warrior, 1 Spy"), (Side(Garrison.ArmyContentRoot), Side(Garrison.GarrisonContentRoot)));
    }

    [Fact]
    public void Dialogs_in_which_nothing_happens_leave_nothing_behind()
    {
        var (barracks, smithy, altar) = (Find(TileBuildingId.Barracks), Find(TileBuildingId.Blacksmith), Find(TileBuildingId.Altar));
        AssertQuiet<BlacksmithDialogState>(World, Play.Commands, smithy);
        AssertQuiet<UnitInfoDialogNewState>(new UnitInfoDialogStateParams(UnitTypeId.Archer, 1, ShowNextLevelInfo: true, smithy));
        AssertQuiet<RealmUpgradesState>(Palace, Play.Commands);
        AssertQuiet<RealmInfoDialogState>(Palace, Play.Commands, RealmUpgradeId.Walls);
        AssertQuiet<GarrisonDialogState>(Play.Commands, Find(TileBuildingId.Garrison));
        AssertQuiet<AltarDialog>(altar);

        // Nor do those in which somebody works.
        for (var i = 0; i < 3; i++) Play.Commands.Units!.CreateUnit(barracks, i == 0 ? UnitTypeId.Archer : UnitTypeId.Warrior, 20);
        // With units ordered at the barracks, the smithy and the altar get work as well. The step
        // lets the servers take up the orders before the dialogs are opened.
        Play.Commands.Units!.UpgradeUnit(smithy, UnitTypeId.Archer);
        Play.Commands.Units.CreateHero(World.HeroStore.First(hero => hero.Type == HeroTypeId.General), altar);
        Play.Step(1);
        AssertQuiet<CreateUnitState>(World, barracks, Play.Commands);
        AssertQuiet<BlacksmithDialogState>(World, Play.Commands, smithy);
        AssertQuiet<AltarDialog>(altar);
    }

    /// <summary>
    /// Gives one side in the order of its cells and leaves out empty ones. Heroes stand without a
    /// number, troops with their count, as in "General, 1 Spy".
    /// </summary>
    private static string Side(Brindlemor.Engine.Scenes.SceneObject root) => string.Join(", ", root.Children
        .Select(child => child.Get<GarrisonContentBehaviour>()!)
        .Where(cell => !cell.CombatUnitId.IsUndefined)
        .Select(cell => cell.CombatUnitId.IsHero ? $"{cell.CombatUnitId}" : $"{cell.Count} {cell.CombatUnitId}"));

    /// <summary>
    /// Falls back to the palace when no building is given. The window is reached through the list
    /// of upgrades, so its view is fetched only after the wait.
    /// </summary>
    private RealmInfoDialogBehaviour OpenUpgrade(RealmUpgradeId upgrade, TileInfo? building = null)
    {
        Play.Open<RealmUpgradesState>(building ?? Palace, Play.Commands).OpenUpgradeDialog(upgrade);
        Play.Await<RealmInfoDialogState>();
        return Play.View<RealmInfoDialogBehaviour>();
    }

    private void Recruit(TileInfo cell, HeroTypeId hero, UnitStatusId status, params (UnitTypeId Type, int Count)[] units)
    {
        lock (Server.Gate)
        {
            var soldiers = new UnitArray([.. units.Select(unit => new UnitTypeCountPair(unit.Type, unit.Count))]);
            var group = Server.Armies.Add(World.Player.Id, cell.Position, soldiers, status);
            var leader = Server.Armies.AddHero(Server.Tables.HeroEstimations!.CatalogEstimations!.First(offer => offer.Type == hero));
            // The hero must belong to the group before the message is built, since both travel in
            // the same push.
            leader.GroupId = group.Id;
            Server.Push("HeroesAddedOrUpdated", new JsonBody()
                .Add("heroes", ArmyFormats.Hero.List(), [leader])
                .Add("groups", ArmyFormats.Group.List(), [group]));
        }
        // Stepping outside the lock gives the game time to receive the push before the test goes
        // on.
        Play.Step(0.2);
    }
}
