/*
 * Checks that a second click on a place where a button has just been changes nothing the player
 * owns. Most tests open a dialog, click once and press again on the same spot, and compare
 * Possessions, a text read from the server, before and after. ClickAgain, ClickTwiceSlowly and
 * ClickOnWithoutMoving hold the patterns of timing, and the last two also demand that a later
 * press counts again. The two profile tests look at where buttons lie and whether they are visible
 * instead. Stand prepares the relations for the tests on diplomacy.
 */
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Dialogs;

/// <summary>The player clicks where a button was a second ago. That costs him nothing.</summary>
public sealed class SecondClickTests() : DialogFixture(isRuler: true)
{
    /// <summary>All that he could be sorry for.</summary>
    private string Possessions
    {
        // Put into one text, everything can be compared at once, and a failed test shows what
        // changed. The lock makes all numbers belong to the same moment. Of the stock only
        // Quilnite is listed, so a change in other resources does not show.
        get
        {
            lock (Server.Gate)
            {
                var tasks = Server.State.Tasks;
                return $"{Server.State.Stock[ResourceTypeId.Quilnite]} crystals, {tasks.HeroSpawns.Count} heroes, {tasks.UnitUpgrades.Count} armors, "
                    + $"{tasks.UnitSpawns.Count} orders, {Server.Buildings.Of(World.Player.Id).Count()} buildings, {Server.State.Offers.Count} offers, "
                    + string.Join(' ', Server.State.Users.Select(user => user.Relation));
            }
        }
    }

    [Fact]
    public void At_the_altar()
    {
        Play.Open<AltarDialog>(Find(TileBuildingId.Altar));
        Play.Await<HeroStoreSubstate>();
        Play.Step(0.5);
        var stage = Play.View<HeroStoreSubstateBehaviour>();
        // The pause after this click lets the stage settle on the chosen hero, because ClickAgain
        // reads the button's rectangle right away.
        Play.Click(stage.HeroItemsPanel[3].Image);
        Play.Step(0.5);
        ClickAgain(stage.Actions.HireButton);
    }

    [Fact]
    public void At_the_blacksmith()
    {
        // BuyUpgrade only leads to the window with the details. The button that pays is in there,
        // so the test waits for that window first.
        Play.Open<BlacksmithDialogState>(World, Play.Commands, Find(TileBuildingId.Blacksmith)).BuyUpgrade(UnitTypeId.Warrior);
        Play.Await<UnitInfoDialogNewState>();
        Play.Step(1);
        ClickAgain(Play.View<UnitInfoDialogNewStateBehaviour>().UpgradePanel.ConfirmButton);
    }

    /// <summary>Others move up under the mouse when soldiers are sent home.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void In_the_queue_of_the_barracks(int latency)
    {
        var barracks = Find(TileBuildingId.Barracks);
        // Three orders are needed because several are cancelled in turn. The first click takes one
        // away, the presses shortly after must leave the other two alone, and the last press must
        // find one to cancel.
        foreach (var type in (UnitTypeId[])[UnitTypeId.Warrior, UnitTypeId.Archer, UnitTypeId.Warrior])
        {
            // One order per step, so that they reach the server in this order.
            Play.Commands.Units!.CreateUnit(barracks, type, 3);
            Play.Step(1);
        }
        Play.Open<CreateUnitState>(World, barracks, Play.Commands);
        Play.Step(1);
        ClickOnWithoutMoving(Play.View<CreateUnitBehaviour>().QueueHolder.ActiveElement.CancelButton, latency);
    }

    /// <summary>The cross of their window lies over a card.</summary>
    [Fact]
    public void Where_the_information_about_soldiers_was_closed()
    {
        Play.Open<CreateUnitState>(World, Find(TileBuildingId.Barracks), Play.Commands);
        Play.Step(1);
        Play.Click(Play.View<CreateUnitBehaviour>().Host.GetAllInChildren<CreateUnitContentElementBehaviour>().First().InfoButton);
        Play.Await<UnitInfoDialogNewState>();
        Play.Step(1);
        // Single also demands that the window shows exactly one button, the one that closes it.
        ClickTwiceSlowly(Play.View<UnitInfoDialogNewStateBehaviour>().Host.GetAllInChildren<Button>().Single(button => button.Host.ActiveInTree));
        // As often as he clicks, as many he gets.
        var before = Possessions;
        // ClickTwiceSlowly has just ended with a press that counted. This one follows without a
        // long rest and must count too, so the pause holds only after something was closed and not
        // between ordinary clicks.
        Press();
        Play.Step(0.5);
        Assert.NotEqual(before, Possessions);
    }

    /// <summary>Those at the right lie over a builder for hire.</summary>
    [Fact]
    public void Where_a_notice_was_closed_over_the_store()
    {
        Play.Open<MarketState>(Play.Commands, Find(TileBuildingId.Market));
        Play.Step(1);
        Play.Click(Play.View<BoostButtonHolderBehaviour>().BuyQuilniteButton!);
        Play.Await<StoreState>();
        // The second page of the store is opened before the notice appears, so that its goods are
        // what lies below when the notice goes.
        Play.Click(Play.View<StoreBehaviour>().Menus[1].Tab.Button);
        ClickTwiceSlowly(ShowNotice(NotificationScreenPositionId.MiddleRight));
    }

    /// <summary>Those at the lower edge lie over the button that pays.</summary>
    [Fact]
    public void Where_a_notice_was_closed_over_a_building()
    {
        // The dialog has to be open before the notice, so that its button is what the second press
        // would hit.
        Play.Open<BuildingInfoDialog>(new BuildingInfoDialog.PushParams(Field, TileBuildingId.Farm, 1, UpgradeDialogViewModeId.Upgrade));
        ClickTwiceSlowly(ShowNotice(NotificationScreenPositionId.MiddleBottom));
    }

    /// <summary>War can be declared where an offer was withdrawn.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void On_an_offer_that_is_withdrawn(int latency)
    {
        // A neutral neighbour without offers or shields is the start, so that an alliance can be
        // offered to him and war can be declared later.
        Stand(UserRelationTypeId.Neutral);
        Play.Open<DiplomacyState>(World, Play.Commands);
        Play.Step(1);
        var row = Play.View<DiplomacyBehaviour>().ContentRoots[0].Built.First().Row<DiplomacyContentBehaviour>()!;
        Play.Click(row.OfferAllianceButton);
        Play.Step(1);
        // Withdrawing the offer is the first change. The presses that follow at the same place
        // must not declare war, and only the one after a rest may do something again.
        ClickOnWithoutMoving(row.CancelOfferButton, latency);
    }

    /// <summary>New merchants can be paid for where the store was closed.</summary>
    [Fact]
    public void Where_the_store_was_closed_over_the_market()
    {
        Play.Open<MarketState>(Play.Commands, Find(TileBuildingId.Market));
        Play.Step(1);
        var market = Play.View<MarketStateBehaviour>();
        Play.Click(market.Menus[1].Tab.Button);
        Play.Step(1);
        Play.Click(Play.View<BoostButtonHolderBehaviour>().BuyQuilniteButton!);
        Play.Await<StoreState>();
        Play.Step(1);
        var reset = market.ResetOffersButton.Rect;
        // Picks the button of the store whose middle is nearest to the reset button of the market
        // below, which is taken to be the one that closes the store.
        var close = Play.View<StoreBehaviour>().Host.GetAllInChildren<Button>().Select(button => button.Rect)
            .MinBy(button => Vector2.Distance(button.CenterOnCanvas, reset.CenterOnCanvas))!;
        // Finds the point inside the reset button that is nearest to the middle of the closing
        // button. With the reset button at (100, 50) and a size of (40, 20), x may run from 80.4
        // to 119.6 and y from 40.2 to 59.8, so a closing button at (130, 55) gives (119.6, 55).
        // The factor 0.49 keeps the point just off the edge.
        var place = Vector2.Clamp(close.CenterOnCanvas, reset.CenterOnCanvas - 0.49f * reset.Size, reset.CenterOnCanvas + 0.49f * reset.Size);
        // Rectangles are measured in units of the canvas and the pointer in pixels, hence the
        // factor.
        Play.Stage.Input.MovePointer(place * reset.Canvas!.PixelsPerUnit);
        Play.Step();
        Press();
        Play.Step(0.5);
        // Proves that the chosen point really hit the closing button. Otherwise the second press
        // would fall on the store and the comparison below would show nothing.
        Assert.IsType<MarketState>(Play.Screens.TopState);
        var before = Possessions;
        Press();
        Play.Step(1);
        Assert.Equal(before, Possessions);
    }

    [Theory]
    [InlineData(UserRelationTypeId.Neutral)]
    [InlineData(UserRelationTypeId.Ally)]
    public void In_the_embassy(UserRelationTypeId relation)
    {
        Stand(relation);
        Play.Open<DiplomacyState>(World, Play.Commands);
        Play.Step(1);
        var view = Play.View<DiplomacyBehaviour>();
        // Allies are listed on page 1 and all others on page 0. The page also decides which button
        // is pressed at the end, the one that dissolves the alliance or the one that declares war.
        var page = relation == UserRelationTypeId.Ally ? 1 : 0;
        Play.Click(view.Menus[page].Tab.Button);
        Play.Step(1);
        // The row is taken only after its tab was opened and a step has passed, so that the page
        // has had time to build it.
        var row = view.ContentRoots[page].Built.First().Row<DiplomacyContentBehaviour>()!;
        ClickAgain(page == 1 ? row.DissolveAllianceButton : row.DeclareWarButton);
    }

    [Fact]
    public void In_the_profile_of_an_ally_who_leaves_at_that_moment()
    {
        Stand(UserRelationTypeId.Ally);
        Play.Open<UserProfileState>(new UserProfileState.PushParams(World.Users.First(user => !user.IsPlayer), null, World.World.Name, null));
        Play.Step(1);
        var row = Play.View<UserProfileBehaviour>().DiplomacyRow;
        // The places are noted while he is still an ally, because the row is laid out anew once
        // the relation changes.
        Vector2[] places = [row.HelpRequestButton.Rect.CenterOnCanvas, row.DissolveAllianceButton.Rect.CenterOnCanvas];
        Stand(UserRelationTypeId.Neutral);
        // Without this check the next one could pass merely because the button is not shown at
        // all.
        Assert.True(row.DeclareWarButton.IsVisible);
        Assert.All(places, place => Assert.False(row.DeclareWarButton.Rect.Contains(place)));
    }

    /// <summary>Both have offered an alliance, and the player has agreed before his own offer was answered.</summary>
    [Fact]
    public void In_the_profile_of_a_new_ally_nothing_lies_over_the_end_of_the_alliance()
    {
        Stand(UserRelationTypeId.Neutral);
        var user = World.Users.First(user => !user.IsPlayer);
        Play.Open<UserProfileState>(new UserProfileState.PushParams(user, null, World.World.Name, null));
        Play.Step(1);
        var row = Play.View<UserProfileBehaviour>().DiplomacyRow;
        Play.Click(row.OfferAllianceButton);
        Play.Step(1);
        Assert.True(row.CancelOfferButton.IsVisible);
        // The relation changes on the server and is pushed while the player's own offer still
        // stands, so the client has to drop the button for withdrawing by itself.
        lock (Server.Gate)
        {
            var ally = Server.Users.Find(user.Id)!;
            ally.Relation = UserRelationTypeId.Ally;
            Server.Users.Push(ally);
        }
        Play.Step(0.2);
        Assert.True(row.DissolveAllianceButton is { IsVisible: true, IsInteractable: true });
        Assert.False(row.CancelOfferButton.IsVisible);
    }

    /// <summary>All others stand so to the player, and nobody is under a shield.</summary>
    private void Stand(UserRelationTypeId relation)
    {
        lock (Server.Gate)
        {
            Server.State.Offers.Clear();
            foreach (var user in Server.State.Users)
            {
                user.RealmInfo!.Buffs = [];
                // The player himself is left out, so only the others get the relation.
                if (user != Server.Player) user.Relation = relation;
            }
            Server.Users.Push([.. Server.State.Users]);
        }
        // The push above carries users only. The client keeps its own list of offers, which has to
        // be emptied as well.
        World.NotificationManager.DiplomacyOffers.Sync([], 1000 * Play.Clock.UnixNow);
        Play.Step(1);
    }

    /// <returns>What takes it away.</returns>
    private Button ShowNotice(NotificationScreenPositionId position)
    {
        Play.Root.ResolveDependency<INotificationService>()!.ShowNotification("The bandits have found your best cheese, and they have left nothing of it.", position);
        Play.Step(1);
        // Searches all canvases, because a notice need not lie on that of the dialog. Single
        // throws if another notice is still open, so only one may be shown at a time.
        return Play.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<GameNotificationView>()).Single(view => !view.IsClosed).Buttons[1];
    }

    /// <summary>Closes something. What lies there now is only meant two seconds later.</summary>
    private void ClickTwiceSlowly(Button button)
    {
        // Read before the first click, so closing the window must not change anything either. The
        // press half a second later must be ignored, and the one about two seconds after that must
        // count.
        var before = Possessions;
        Play.Click(button);
        Play.Step(0.5);
        Press();
        Play.Step(1);
        Assert.Equal(before, Possessions);
        Play.Step(1);
        Press();
        Play.Step(1);
        Assert.NotEqual(before, Possessions);
    }

    /// <summary>Every 0.7 seconds until one after the answer. Who still clicks after that has seen what lies there now.</summary>
    private void ClickOnWithoutMoving(Button button, int latency)
    {
        if (latency > 0) Play.HoldUpAnswers(latency);
        var before = Possessions;
        Play.Click(button);
        Play.Step(0.5);
        // The first click has to take effect within half a second even when answers are held up,
        // because this is read from the server and not from what the client has been told.
        var after = Possessions;
        Assert.NotEqual(before, after);
        // Without latency the loop presses at 0.7 and 1.4. With a latency of 3 it runs up to 4.2,
        // which is six presses, some before the answer and some just after it.
        for (var time = 0.7; time < latency + 1.5; time += 0.7)
        {
            Press();
            Play.Step(0.5);
        }
        Assert.Equal(after, Possessions);
        Play.Step(1);
        // After a rest the press must count again. A button that stayed dead for good would pass
        // the check above but fail here.
        Press();
        Play.Step(1);
        Assert.NotEqual(after, Possessions);
    }

    /// <summary>
    /// The pointer stays where the last click or move left it, so the press hits whatever lies
    /// there now. A step after each half lets the game see the button go down and come up.
    /// </summary>
    private void Press()
    {
        Play.Stage.Input.Press(MouseButton.Left);
        Play.Step();
        Play.Stage.Input.Release(MouseButton.Left);
        Play.Step();
    }

    private void ClickAgain(Button button)
    {
        var rect = button.Rect;
        // Taken before the click, because the button may move or vanish through it, and the old
        // place is what matters.
        var (middle, half, pixels) = (rect.CenterOnCanvas, 0.45f * rect.Size, rect.Canvas!.PixelsPerUnit);
        var before = Possessions;
        Play.Click(button);
        Play.Step(1);
        var after = Possessions;
        Assert.NotEqual(before, after);
        // The middle and four points near the corners are tried, since a new button may cover only
        // a part of the old one. For a button of 100 by 40 around (200, 100), the corner (-1, -1)
        // lies at (155, 82).
        foreach (var corner in (Vector2[])[new(0, 0), new(-1, -1), new(1, -1), new(-1, 1), new(1, 1)])
        {
            Play.Stage.Input.MovePointer((middle + corner * half) * pixels);
            Play.Step();
            Press();
            Play.Step(1);
            Assert.Equal(after, Possessions);
        }
    }
}
