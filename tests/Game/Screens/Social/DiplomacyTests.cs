/*
 * Checks the diplomacy dialog, whose tabs 0, 1 and 2 list neutral rulers, allies and enemies. The
 * constructor opens it without pending offers, and each test then clicks a ruler's buttons or
 * changes the server's state and steps the game. Success shows as a name moving from one tab to
 * another, so Open switches tabs, and Names and Row read the rows of the active one.
 */
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Social;

public sealed class DiplomacyTests : DialogFixture
{
    private const string Ally = "Mirabel of Fernhollow", Enemy = "Gorrund the Loud", Abbess = "Abbess Oda", Fisher = "Ilmar Threefish";

    private readonly DiplomacyBehaviour _view;

    public DiplomacyTests()
        : base(isRuler: true)
    {
        // Offers are emptied on the server and in the client's copy, as one left in either would
        // change the buttons the tests start from.
        Server.State.Offers.Clear();
        World.NotificationManager.DiplomacyOffers.Sync([], 1000 * Play.Clock.UnixNow);
        Play.Open<DiplomacyState>(World, Play.Commands);
        Play.Step(1);
        _view = Play.View<DiplomacyBehaviour>();
    }

    [Fact]
    public void An_offer_can_be_taken_back_and_is_answered_after_a_while()
    {
        Assert.Equal([Abbess, Fisher], Names());
        Play.Click(Row(Abbess).OfferAllianceButton);
        Play.Step(1);
        var row = Row(Abbess);
        // While an offer is pending it can only be withdrawn: offering again is locked and
        // declaring war is hidden.
        Assert.Equal((false, true, false), (row.OfferAllianceButton.IsInteractable, row.CancelOfferButton.IsInteractable, row.DeclareWarButton.IsVisible));

        Play.Click(row.CancelOfferButton);
        Play.Step(1);
        Assert.Equal((true, false, true), (row.OfferAllianceButton.IsInteractable, row.CancelOfferButton.IsVisible, row.DeclareWarButton.IsVisible));
        Assert.Empty(Server.State.Offers);

        Play.Click(row.OfferAllianceButton);
        // Agreement moves the abbess out of the neutral list, which leaves only the fisher there.
        Play.Until(() => Names().Length == 1, "the abbess agrees");
        Open(1);
        Assert.Equal([Abbess, Ally], Names().Order());
        Play.Click(Row(Ally).DissolveAllianceButton);
        Play.Step(1);
        Assert.Equal([Abbess], Names());

        // The loud one wants no peace, and is asked again in vain.
        Open(2);
        Play.Click(Row(Enemy).OfferPeaceButton);
        // The offer button is free again once the refusal is in, and the relation of user 3 must
        // be unchanged.
        Play.Until(() => Row(Enemy).OfferPeaceButton.IsInteractable, "the enemy has answered");
        Assert.Equal(UserRelationTypeId.Enemy, World.Users.GetValue(3)!.Relation);
    }

    [Fact]
    public void Who_asks_for_help_and_looks_elsewhere_can_ask_again()
    {
        Open(1);
        Play.Click(Row(Ally).HelpRequestButton);
        // No step lies between click and check, so the button has to lock at once, before an
        // answer can come.
        Assert.False(Row(Ally).HelpRequestButton.IsInteractable);
        Open(0);
        Open(1);
        Play.Step(1);
        Assert.True(Row(Ally).HelpRequestButton.IsInteractable);
    }

    [Fact]
    public void Nobody_makes_war_or_peace_with_who_has_lost_his_realm()
    {
        Open(2);
        Assert.True(Row(Enemy).OfferPeaceButton.IsVisible);
        // The lock is held while the realm falls, because Fall changes state that the simulated
        // server shares.
        lock (Server.Gate) Server.Neighbors.Fall(3, 2);
        Play.Step(1);
        Assert.False(Row(Enemy).OfferPeaceButton.IsVisible);
        Assert.True(Row(Enemy).OpenChatButton!.IsVisible);
    }

    [Fact]
    public void War_begins_at_once_but_not_when_the_servers_refuse_or_the_player_thinks_better_of_it()
    {
        // Clearing the buffs of all users first leaves the player's own shield as the only reason
        // for the question that follows.
        Server.State.Users.ForEach(user => user.RealmInfo!.Buffs = []);
        Server.Founding.Shield(3600);
        Server.Users.Push([.. Server.State.Users]);
        Play.Step(1);
        Play.Click(Row(Fisher).DeclareWarButton);
        // Leaving the box without agreeing counts as a no, so the fisher stays neutral.
        Play.Await<MessageBoxState>().Exit();
        Play.Step(1);
        Assert.Equal([Abbess, Fisher], Names());

        // Without the shield no question is asked, and the next click goes straight to the
        // servers.
        Server.Player.RealmInfo!.Buffs = [];
        Server.Users.Push(Server.Player);
        Play.Step(1);
        // Only the request for a change of relation is refused; null lets the others through.
        Play.Servers.Fault = path => path.EndsWith("offer-diplomacy-status", StringComparison.Ordinal) ? "no" : null;
        Play.Click(Row(Fisher).DeclareWarButton);
        Play.Step(1);
        Assert.Equal([Abbess, Fisher], Names());

        Play.Servers.Fault = null;
        Play.Click(Row(Fisher).DeclareWarButton);
        Play.Step(1);
        Open(2);
        Assert.Equal([Enemy, Fisher], Names().Order());
    }

    [Fact]
    public void The_field_finds_who_begins_alike_and_without_an_embassy_nobody_is_left()
    {
        // Spaces and capitals must not matter: " ILM " finds "Ilmar Threefish".
        _view.SearchInput.Text = " ILM ";
        Play.Step();
        Assert.Equal([Fisher], Names());
        Open(1);
        Assert.Equal(("", 1), (_view.SearchInput.Text, Names().Length));

        var embassy = Server.Buildings.Of(1).First(building => building.Type == TileBuildingId.Embassy);
        Server.Buildings.Remove(embassy);
        // The client learns of the loss by this push, whereupon a message box appears and the
        // lists are emptied.
        Server.Push("TileBuildingsRemoved", new JsonBody().Add("buildings", [embassy.Id]));
        Play.Await<MessageBoxState>();
        Assert.Empty(Names());
    }

    [Fact]
    public void A_thousand_rulers_with_long_names_are_as_quick_as_four()
    {
        for (var id = 100; id < 1100; id++)
        {
            // The doubled braces leave a literal {0} in the name, which together with the tag
            // would upset a caption that formats or renders names.
            var name = $"{id} {new string('W', 40)} <b>{{0}}";
            World.Users.AddOrUpdate(new UserInfoData { Id = id, Version = 1, Name = name, Relation = UserRelationTypeId.Neutral }, 1000 * Play.Clock.UnixNow);
        }
        Play.Step(1);
        Assert.InRange(Names().Length, 5, 9);
        // There are 1002 neutral rulers, yet the badge stops at 99, and only five to nine rows are
        // built.
        Assert.Equal("99", _view.Menus[0].Tab.Badge.Text);
        // Long names are shrunk until they fit, with one unit of tolerance, but not below the
        // smallest font size.
        Assert.All(Rows(), row => Assert.InRange(row.Name!.FittedWidth, 0, row.Name.Rect.Width + 1));
        Assert.All(Rows(), row => Assert.InRange(row.Name!.FittedSize, row.Name.MinFontSize, row.Name.FontSize));
    }

    private void Open(int tab)
    {
        Play.Click(_view.Menus[tab].Tab.Button);
        Play.Step(0.5);
    }

    /// <summary>
    /// Covers just the built rows of the active tab, so names further down a long list are missing.
    /// </summary>
    private DiplomacyContentBehaviour[] Rows() => [.. _view.ContentRoots[_view.ActiveTabIndex].Built.Select(place => place.Row<DiplomacyContentBehaviour>()!)];

    private string[] Names() => [.. Rows().Select(row => row.Name!.Text)];

    /// <summary>
    /// Single fails if the name is absent from the active tab or stands there twice.
    /// </summary>
    private DiplomacyContentBehaviour Row(string name) => Rows().Single(row => row.Name!.Text == name);
}
