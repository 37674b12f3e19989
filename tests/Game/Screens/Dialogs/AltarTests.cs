/*
 * Plays the altar dialog in a realm that has one of everything, and compares what the screen says
 * with what the server holds. Open shows the row of heroes, Swipe moves a neighbor into the
 * middle, and Offer sums up in one text what can be done about the hero there. In Offer a button
 * in brackets is visible but cannot be pressed, and any reason shown follows after a comma. Some
 * tests change the server's state behind the game's back to see how the dialog catches up.
 */
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player calls heroes.</summary>
public sealed class AltarTests() : DialogFixture(isRuler: true)
{
    private HeroStoreSubstateBehaviour Stage => Play.View<HeroStoreSubstateBehaviour>();
    /// <summary>
    /// The page of a single hero uses these same controls, so Offer can be read there as well.
    /// </summary>
    private HeroActions Actions => Stage.Actions;

    /// <summary>What can be done about the hero in the middle.</summary>
    private string Offer => !Actions.Host.Active ? "nothing"
        : string.Join(", ", new[]
        {
            Actions.HireButton.IsVisible ? Actions.HireButton.IsInteractable ? Actions.HireButton.Text : $"({Actions.HireButton.Text})" : "",
            Actions.ProgressPanel.Active ? "on his way" : "",
            Actions.ProgressPanel.Active ? Actions.WaitingText.Text : "",
            Plain(Actions.ConstraintMessageText.IsVisible ? Actions.ConstraintMessageText.Text : ""),
        }.Where(text => text.Length > 0));

    [Fact]
    public void A_hero_is_called_called_off_and_hurried()
    {
        Open();
        // The one who serves already stands in the middle.
        Assert.Equal(("Barbarian", "Already serves you"), (Stage.Nameplate.Name.Text, Offer));
        Swipe(UiSwipe.Direction.Right);
        Assert.Equal(("General", "Hire"), (Stage.Nameplate.Name.Text, Offer));

        Play.Click(Actions.HireButton);
        // A second press straight on the button, before the test lets time pass. The count of 1
        // below shows that it orders nothing more.
        Actions.HireButton.Click();
        Play.Step(1);
        Assert.Equal(("on his way", 1), (Offer, Server.State.Tasks.HeroSpawns.Count));
        // While the General is on his way, his neighbor cannot be hired.
        Swipe(UiSwipe.Direction.Right);
        Assert.Equal("(Hire), The altar is busy. Wait until it is free.", Offer);
        // Back to the General, as the task to call off is his.
        Swipe(UiSwipe.Direction.Left);
        Play.Click(Actions.CancelButton);
        Play.Step(1);
        Assert.Equal("Hire", Offer);

        Play.Click(Actions.HireButton);
        Play.Step(1);
        // Hands out exactly the crystals that the button asks for, so the price shown must also be
        // the price taken.
        Hurry(Actions.BoostButton);
        Assert.Equal(("Already serves you", 0), (Offer, Server.State.Tasks.HeroSpawns.Count));
        // The hired hero stands as a group on the tile of the altar, which is what keeps the next
        // one away below.
        Assert.Contains(World.UnitManager.Groups.Select(Find(TileBuildingId.Altar).Position), group => group.Hero?.Type == HeroTypeId.General);
        Swipe(UiSwipe.Direction.Right);
        Assert.Equal("(Hire), Another hero stands at the altar. Lead him away first.", Offer);
        Swipe(UiSwipe.Direction.Right);
        Swipe(UiSwipe.Direction.Right);
        Assert.Equal(("Assassin", "Comes only to an altar of level 5"), (Stage.Nameplate.Name.Text, Offer));
    }

    [Fact]
    public void What_is_missing_is_said_and_when_it_is_there_the_button_comes_back()
    {
        Open();
        Swipe(UiSwipe.Direction.Right);
        var stock = Server.State.Stock;
        // Coins alone, with no other resource, so the price cannot be met.
        Server.State.Stock = new ResourceArray(new ResourceValue(ResourceTypeId.Quilcoins, 5000));
        Play.Step(2);
        // Offer shows no reason in this case; it is found in the tooltip of the disabled button.
        Assert.Equal(("(Hire)", "upgrades.upgrade_resource_message"), (Offer, Actions.HireButtonTooltip.DisableLocalizedTextId));
        Server.State.Stock = stock;
        Play.Step(2);
        Assert.Equal("Hire", Offer);

        // The server knows better than the game.
        Server.State.Stock = default;
        // Pressed before any step, while the game still believes in the old stock. The server
        // refuses, no task is left at the altar, and the button ends up disabled.
        Actions.HireButton.Click();
        Play.Step(2);
        Assert.Equal(("(Hire)", null), (Offer, Find(TileBuildingId.Altar).Building!.Task));
        // At level 0 the hire button is gone altogether, not just disabled, so Offer holds the
        // reason alone.
        SetLevel(TileBuildingId.Altar, 0);
        Assert.Equal("Comes only to an altar of level 1", Offer);
    }

    [Fact]
    public void Whoever_finds_another_hero_at_the_altar_waits_and_can_be_sent_away()
    {
        Open();
        Swipe(UiSwipe.Direction.Right);
        Play.Click(Actions.HireButton);
        Play.Step(1);
        // The Hunter arrives while the General is still on his way, so the altar is taken before
        // the call is finished.
        RealmScreens.SendHunterToAltar(Play);
        Play.Until(() => Offer == "on his way, Another hero stands at the altar. Lead him away first.", "he is held up");
        Assert.False(Actions.BoostButton.IsInteractable);

        // More time does not bring him in: he can still be called off afterwards.
        Play.Step(5);
        Play.Click(Actions.CancelButton);
        // The second press must do no harm; the fixture fails on any error at the end.
        Actions.CancelButton.Click();
        Play.Step(1);
        Assert.Equal(("(Hire), Another hero stands at the altar. Lead him away first.", 0), (Offer, Server.State.Tasks.HeroSpawns.Count));
    }

    [Fact]
    public void Without_heroes_there_is_only_the_way_back()
    {
        // Emptied before the dialog opens, so it never has a hero to show.
        Server.Tables.HeroEstimations!.CatalogEstimations = [];
        Play.Open<AltarDialog>(Find(TileBuildingId.Altar));
        Play.Step(1);
        Assert.Equal("nothing", Offer);
        Play.Click(Stage.BackButton);
        Play.Until(() => Play.Screens.TopState == null, "the altar is closed");
    }

    [Fact]
    public void A_page_of_one_hero_leads_back_to_all()
    {
        Open();
        var dialog = (AltarDialog)Play.Screens.TopState!;
        // Goes to the page directly, with the altar and the Hunter as its subject.
        dialog.SubstateManager.SetState<HeroInfoSubstate>(
            Play.Resources, Find(TileBuildingId.Altar), World.HeroStore.First(hero => hero.Type == HeroTypeId.Hunter), 1);
        Play.Await<HeroInfoSubstate>();
        Play.Step(0.2);
        Assert.Equal(("Hunter", "Hire"), (Play.View<HeroInfoSubstateBehaviour>().Nameplate.Name.Text, Offer));
        // From here the button leads to the row of heroes, whereas from the row it closes the
        // dialog.
        Play.Click(Stage.BackButton);
        Play.Await<HeroStoreSubstate>();
        Assert.False(Play.View<HeroInfoSubstateBehaviour>().RootGo.Active);
    }

    /// <summary>
    /// Waits for the row of heroes and then half a second more, so that it can be clicked.
    /// </summary>
    private void Open()
    {
        Play.Screens.PushState<AltarDialog>(Find(TileBuildingId.Altar));
        Play.Await<HeroStoreSubstate>();
        Play.Step(0.5);
    }

    /// <summary>Clicks the neighbor on the other side, which moves him into the middle.</summary>
    private void Swipe(UiSwipe.Direction direction)
    {
        // The hero in the middle is item 2, so his neighbors are 3 on the right and 1 on the left.
        Play.Click(Stage.HeroItemsPanel[direction == UiSwipe.Direction.Right ? 3 : 1].Image);
        Play.Step(0.5);
    }
}
