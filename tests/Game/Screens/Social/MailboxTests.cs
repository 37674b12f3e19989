/*
 * Opens the mailbox screen on a simulated game and server and checks which rows it lists, in what
 * order, and what clicks on them change. Write, Offer and Report put dated entries both into the
 * server's lists and into the NotificationManager. OpenMailbox then shows a tab, and Texts and
 * Rows read the rows built there. Tests that compare whole lists call Empty first, so that entries
 * from the world's start don't mix in. Clicks work over game time, so a Play.Step stands between a
 * click and its check.
 */
using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Users;
using Brindlemor.Tests.Game.GameControllers;
using Xunit;
using UserIds = Brindlemor.GameCommon.Users.UserIds;

namespace Brindlemor.Tests.Game.Screens.Social;

public sealed class MailboxTests() : DialogFixture(isRuler: true)
{
    private const int Player = 1;
    private const int Abbess = 4;

    /// <summary>Later than all that the servers have said.</summary>
    private long Stamp => (1000 * Play.Clock.UnixNow) + 999;

    private NotificationManager News => World.NotificationManager;

    [Fact]
    public void Letters_of_each_kind_say_what_they_are_about_and_go_when_the_player_is_done_with_them()
    {
        Empty();
        Write("help_request", age: 500);
        // Braces and an unclosed tag must reach the row unchanged: what a player wrote is neither
        // a format string nor markup.
        Write("Hello, {0}! <b>{1", age: 400);
        Stop(UnitRouteStopReasonId.Enemy, age: 300);
        Offer(UserRelationTypeId.Ally, OfferStatusId.Pending, age: 200);
        Offer(UserRelationTypeId.Neutral, OfferStatusId.Rejected, age: 100, fromPlayer: true);
        // The player's own offer, still unanswered, gets no row although it is the youngest entry.
        // It also has to survive the deletion of the whole list further down.
        Offer(UserRelationTypeId.Neutral, OfferStatusId.Pending, age: 0, fromPlayer: true);
        // The bandits attack and win, so the player reads of a defeat. In the next report the
        // player is the attacker, and the same status reads as a victory.
        Report(BattleResultStatusId.AttackerWins, UserIds.Bandits);
        Report(BattleResultStatusId.AttackerWins, Player);

        var view = OpenMailbox(tab: 1);
        Assert.Equal(
            [
                "Abbess Oda has not agreed to peace.", "Abbess Oda offers you an alliance.",
                "March interrupted Your army has met an enemy on its way and stopped.",
                "Abbess Oda Hello, {0}! <b>{1", "Abbess Oda Abbess Oda asks for your help.",
            ],
            Texts(view));
        Assert.Equal(("2", "5"), (view.Menus[0].Tab.Badge.Text, view.Menus[1].Tab.Badge.Text));

        // Index 1 counts offer rows from the top: the refused peace (age 100) is 0, the alliance
        // (age 200) is 1.
        Play.Click(Rows<DiplomacyOfferBehaviour>(view)[1].ConfirmButton);
        Play.Step(1);
        Assert.Equal(UserRelationTypeId.Ally, World.Users.GetValue(Abbess)!.Relation);
        Assert.Equal(4, Texts(view).Length);

        // All that is listed goes, but not the offer that still waits for the other one's answer.
        Play.Click(view.DeleteAllButton);
        Play.Step(1);
        Assert.Empty(Texts(view));
        Assert.True(view.NoContentHolder[1].IsVisible);
        Assert.Equal(OfferStatusId.Pending, Assert.Single(News.DiplomacyOffers).OfferStatus);
        Assert.Empty(News.Messages);
        Assert.Empty(News.StoppedRoutes);

        Play.Click(view.Menus[0].Tab.Button);
        Play.Step(0.5);
        // Both reports have the same age, so their order on the screen is not fixed by date. The
        // texts are sorted before they are compared.
        Assert.Equal(["Abbess Oda Victory over Abbess Oda.", "Bandits Defeat at the hands of Bandits."], Texts(view).Order());
        Play.Click(Rows<BattleResultNotificationBehaviour>(view)[0].DeleteButton);
        Play.Step(1);
        // One of the two reports is gone, and the other is no longer new, because it was on an
        // opened tab.
        Assert.Single(News.BattleResults);
        Assert.Equal(0, News.BattleResults.NewCount);

        // At the next start the server tells of it again, as if it was new.
        Play.Screens.PopState();
        Play.Step(1);
        // Marking the reports as new imitates a fresh start. Recall then has to take the mark off
        // again from what was read, using what is kept in the user settings.
        foreach (var report in News.BattleResults) report.IsNew = true;
        new ReadMail(World, TavroAppRoot.AppTools!.UserSettings).Recall();
        Assert.Equal(0, News.BattleResults.NewCount);

        // Somebody else's server has a world of the same number.
        Play.Stage.Device.Server = new Uri("https://other.example");
        foreach (var report in News.BattleResults) report.IsNew = true;
        new ReadMail(World, TavroAppRoot.AppTools!.UserSettings).Recall();
        Assert.Equal(1, News.BattleResults.NewCount);
        Play.Stage.Device.Server = null;

        // It was read while the clock was ahead, which tells nothing of what comes now.
        Play.Clock.Set(-7200);
        foreach (var report in News.BattleResults) report.IsNew = true;
        new ReadMail(World, TavroAppRoot.AppTools!.UserSettings).Recall();
        Assert.Equal(1, News.BattleResults.NewCount);
    }

    [Fact]
    public void An_answer_is_news_once_and_not_at_every_start()
    {
        Empty();
        Offer(UserRelationTypeId.Ally, OfferStatusId.Accepted, age: 300, fromPlayer: true);
        Offer(UserRelationTypeId.Neutral, OfferStatusId.Pending, age: 1, fromPlayer: true);
        Write("help_sent", age: 0);
        OpenMailbox(tab: 1);
        Play.Screens.PopState();
        Play.Step(1);

        // It comes after a younger letter was read, and has the date of the offer.
        var late = Server.State.Offers[1];
        (late.Status, late.Version) = (OfferStatusId.Rejected, 2);
        News.DiplomacyOffers.AddOrUpdate(late, Stamp);
        foreach (var offer in News.DiplomacyOffers) offer.IsNew = true;
        new ReadMail(World, TavroAppRoot.AppTools!.UserSettings).Recall();
        Assert.Equal([OfferStatusId.Rejected], News.DiplomacyOffers.Where(offer => offer.IsNew).Select(offer => offer.OfferStatus));
    }

    [Fact]
    public void Of_all_that_is_thrown_away_only_what_the_servers_keep_comes_back()
    {
        Empty();
        Write("One", age: 300);
        Write("Two", age: 200);
        Offer(UserRelationTypeId.Neutral, OfferStatusId.Rejected, age: 100, fromPlayer: true);
        var view = OpenMailbox(tab: 1);
        // Just the removal of offers is refused; the other requests go through. Both letters stay
        // away while the row of the offer returns, which shows that a refusal is undone for the
        // entry it concerns and not for the whole list.
        Play.Servers.Fault = path => path.Contains("remove-diplomacy") ? """{"success":false}""" : null;
        Play.Click(view.DeleteAllButton);
        Play.Step(2);
        Assert.Equal(["Abbess Oda has not agreed to peace."], Texts(view));
    }

    [Fact]
    public void What_the_system_says_is_no_letter()
    {
        Empty();
        var view = OpenMailbox(tab: 1);
        // Built by hand instead of with Write, since Write always names the Abbess as sender.
        // Without a SenderUserId the message stays in the manager but gets no row.
        News.Messages.AddOrUpdate(Dated(new MessageInfoData { RecipientUserId = Player, Text = "server_maintenance" }, age: 0), Stamp);
        Play.Step(1);
        Assert.Empty(Texts(view));
    }

    [Fact]
    public void A_long_letter_can_be_read_to_its_end()
    {
        Empty();
        Write("Mirabel of Fernhollow has sent you supplies, but your storehouses are full. What didn’t fit is on its way back.", age: 0);
        Assert.False(Rows<MessageNotificationBehaviour>(OpenMailbox(tab: 1))[0].Parts.MessageText.IsTooLong);
    }

    /// <summary>Earlier versions didn't name the house, and anybody may be called anything.</summary>
    [Fact]
    public void Whoever_was_robbed_reads_which_house_has_lost_a_level()
    {
        Empty();
        // The older form carries the name alone; the newer one carries name, house and level. The
        // robber called "game.farm" must appear exactly so, although it looks like a text key,
        // while "game.watchtower" in the second place is a key and becomes "Watchtower".
        Write("house_damaged", age: 20, "Gorrund the Loud");
        Write("house_lost_level", age: 10, "game.farm", "game.watchtower", "3");
        var rows = Rows<MessageNotificationBehaviour>(OpenMailbox(tab: 1));
        Assert.Equal(
            [
                "game.farm has robbed and damaged one of your buildings. Watchtower: now level 3.",
                "Gorrund the Loud has robbed one of your buildings and damaged it. It has lost a level.",
            ],
            rows.Select(row => row.Parts.MessageText.Text));
        Assert.DoesNotContain(rows, row => row.Parts.MessageText.IsTooLong);
    }

    [Fact]
    public void A_battle_keeps_the_name_of_who_has_left_the_world()
    {
        Empty();
        var result = new BattleResult { Status = BattleResultStatusId.DefenderWins };
        // Nobody with id 99 is looked up here with success, so the name has to come from
        // AttackerUserName in the report itself. The player defends, hence DefenderWins reads as a
        // victory.
        var report = new BattleResultInfoData { AttackerUserId = 99, AttackerUserName = "Osric the Late", DefenderUserId = Player, Result = result };
        News.BattleResults.AddOrUpdate(Dated(report, age: 10), Stamp);
        Assert.Equal(["Osric the Late Victory over Osric the Late."], Texts(OpenMailbox(tab: 0)));
    }

    [Fact]
    public void An_order_that_is_refused_meanwhile_changes_nothing_about_an_opened_report()
    {
        Empty();
        Report(BattleResultStatusId.AttackerWins, Player);
        Report(BattleResultStatusId.DefenderWins, Player);
        var view = OpenMailbox(tab: 0);
        var report = Rows<BattleResultNotificationBehaviour>(view)[0];
        Play.Click(report.DetailsButton);
        Play.Until(() => report.ContainerState == ContainerStateId.Opened, "the report is open");

        // Each request fails from here on, so the order for a builder is refused and undone.
        // Undoing it must neither rebuild the list nor close the opened report, which is why the
        // row object from before is checked again.
        Play.Servers.Fault = _ => """{"success":false}""";
        Play.Commands.InternalWorkerStore!.BuyWorkerInternalStoreItem("1");
        Play.Step(2);
        Play.Servers.Fault = null;
        Assert.Equal((2, ContainerStateId.Opened), (Texts(view).Length, report.ContainerState));
        Play.Click(report.CloseDetailsButton);
        Play.Step(1);
        Assert.Equal((2, ContainerStateId.Closed), (Texts(view).Length, report.ContainerState));
    }

    [Fact]
    public void An_offer_that_can_not_be_accepted_any_more_is_not_listed()
    {
        Empty();
        Offer(UserRelationTypeId.Ally, OfferStatusId.Pending, age: 200);
        Offer(UserRelationTypeId.Neutral, OfferStatusId.Pending, age: 100);
        var view = OpenMailbox(tab: 1);
        Assert.Equal(2, Texts(view).Length);

        var (peace, alliance) = (Server.State.Offers[1], Server.State.Offers[0]);
        // An offer that runs out while the mailbox is open loses its row without any click; the
        // higher version marks the change as newer.
        peace.Status = OfferStatusId.TimedOut;
        peace.Version++;
        News.DiplomacyOffers.AddOrUpdate(peace, Stamp);
        Play.Step(1);
        Assert.Equal(["Abbess Oda offers you an alliance."], Texts(view));

        // Refused, an answer was none.
        Play.Servers.Fault = path => path.Contains("confirm-diplomacy") ? """{"success":false}""" : null;
        Play.Click(Rows<DiplomacyOfferBehaviour>(view)[0].ConfirmButton);
        Play.Step(2);
        Assert.Equal(["Abbess Oda offers you an alliance."], Texts(view));
        Play.Servers.Fault = null;

        // Here the offer disappears from the manager altogether, and the open list has to follow
        // that too.
        News.DiplomacyOffers.Remove(alliance.Id);
        Play.Step(1);
        Assert.Empty(Texts(view));
    }

    [Fact]
    public void A_thousand_letters_are_as_quick_as_ten_and_new_ones_come_on_top()
    {
        Empty();
        // Ages run from 2000 down to 1001, so the last one written is the youngest. The badge
        // stops at 99, and rows are built just for the part in view, which keeps their number
        // between 5 and 9.
        for (var i = 0; i < 1000; i++) Write("help_sent", age: 2000 - i);
        var view = OpenMailbox(tab: 1);
        Assert.Equal("99", view.Menus[1].Tab.Badge.Text);
        Assert.InRange(Rows<MessageNotificationBehaviour>(view).Length, 5, 9);

        // By its date this letter is the oldest of them, yet it goes on top: what arrives while
        // the list is open is placed by arrival.
        Write("Me first", age: 5000);
        Play.Step(1);
        Assert.Equal("Abbess Oda Me first", Texts(view)[0]);
        // After a jump to another place in the list, rows left behind must not pile up beside the
        // newly built ones.
        view.NotificationContents[1].List.View.VerticalPosition = 0;
        Play.Step(1);
        Assert.InRange(Rows<MessageNotificationBehaviour>(view).Length, 5, 9);
    }

    [Fact]
    public void A_slow_second_click_where_a_profile_was_closed_deletes_no_letters()
    {
        Write("One", age: 1);
        Write("Another", age: 0);
        var all = OpenMailbox(tab: 1).DeleteAllButton.Rect;
        Play.Open<UserProfileState>(new UserProfileState.PushParams(World.Users.GetValue(Abbess)!, null, World.World.Name, null));
        Play.Step(1);
        var close = Play.View<UserProfileBehaviour>().CloseButton.Rect.CenterOnCanvas;
        // Picks the point nearest to the profile's close button that still lies on the delete-all
        // button. Taking 0.49 of the size to each side keeps it just inside the edge: a button 100
        // wide with its centre at 200 allows 151 to 249. PixelsPerUnit turns canvas units into the
        // pixels the pointer is moved in.
        Play.Stage.Input.MovePointer(Vector2.Clamp(close, all.CenterOnCanvas - 0.49f * all.Size, all.CenterOnCanvas + 0.49f * all.Size) * all.Canvas!.PixelsPerUnit);
        // The first click closes the profile and uncovers the mailbox; the second, 0.6 seconds
        // later, lands on the delete-all button at the same spot. The letters must survive both.
        for (var click = 0; click < 2; click++)
        {
            Play.Step();
            Play.Stage.Input.Press(MouseButton.Left);
            Play.Step();
            Play.Stage.Input.Release(MouseButton.Left);
            Play.Step(0.6);
            Assert.IsType<MailboxState>(Play.Screens.TopState);
            Assert.NotEmpty(News.Messages);
        }
    }

    /// <summary>The next row moves up under the mouse.</summary>
    [Fact]
    public void Who_throws_letters_away_one_by_one_declines_no_offer_with_them()
    {
        Empty();
        Offer(UserRelationTypeId.Ally, OfferStatusId.Pending, age: 9);
        Write("One", age: 1);
        Write("Another", age: 0);
        var view = OpenMailbox(tab: 1);
        // The pointer is placed once and not moved again. Two clicks remove the two letters, then
        // the offer slides under the pointer, and the third click must not decline it.
        Play.Point(Rows<MessageNotificationBehaviour>(view)[0].DeleteButton);
        for (var click = 0; click < 3; click++)
        {
            Play.Stage.Input.Press(MouseButton.Left);
            Play.Step();
            Play.Stage.Input.Release(MouseButton.Left);
            Play.Step(0.6);
        }
        Assert.Equal(["Abbess Oda offers you an alliance."], Texts(view));
    }

    /// <summary>
    /// Joins name and text as they are shown side by side, so a sentence such as "Abbess Oda has
    /// not agreed to peace." is checked across both labels.
    /// </summary>
    private static string[] Texts(MailboxBehaviour view) =>
        [.. Rows<NotificationBehaviour>(view).Select(row => $"{row.Parts.Name.Text} {row.Parts.MessageText.Text}")];

    /// <summary>
    /// Reads the built rows of the active tab from top to bottom and drops those of another kind.
    /// An index into the result therefore counts rows of T, not places in the list, and in a long
    /// list the rows out of view are missing.
    /// </summary>
    private static T[] Rows<T>(MailboxBehaviour view)
        where T : NotificationBehaviour => [.. view.NotificationContents[view.ActiveTabIndex].Built.Select(place => place.Row<T>()).OfType<T>()];

    private MailboxBehaviour OpenMailbox(int tab)
    {
        // The state asks for the tools of the map, which isn't open here. A puppet answers for
        // them and offers nothing but navigation, itself a puppet.
        var map = Puppet.Create<IGameAppTools>([], (nameof(IGameAppTools.MapNavigationTools), Puppet.Create<IMapNavigationTools>([])));
        Play.Open<MailboxState>(new MailboxState.PushParams { GameAppTools = map, TabToOpen = tab });
        Play.Step(1);
        return Play.View<MailboxBehaviour>();
    }

    /// <summary>
    /// Clears the server's lists as well as the game's; otherwise entries left on the server could
    /// be sent again during a later step. Stopped routes are not touched.
    /// </summary>
    private void Empty()
    {
        Server.State.Messages.Clear();
        Server.State.Offers.Clear();
        Server.State.Reports.Clear();
        News.Messages.Sync([], Stamp);
        News.DiplomacyOffers.Sync([], Stamp);
        News.BattleResults.Sync([], Stamp);
    }

    /// <summary>
    /// Puts the letter on both sides at once, so it can be listed without waiting for the server,
    /// and the server knows it when it is deleted. A greater age in seconds means an older letter.
    /// </summary>
    private void Write(string text, int age, params string[] arguments)
    {
        var letter = Dated(new MessageInfoData { SenderUserId = Abbess, RecipientUserId = Player, Text = text, TextArgs = arguments }, age);
        Server.State.Messages.Add(letter);
        News.Messages.AddOrUpdate(letter, Stamp);
    }

    private void Offer(UserRelationTypeId relation, OfferStatusId status, int age, bool fromPlayer = false)
    {
        var (sender, recipient) = fromPlayer ? (Player, Abbess) : (Abbess, Player);
        var offer = Dated(new DiplomacyOfferData { SenderUserId = sender, RecipientUserId = recipient, Type = relation, Status = status }, age);
        Server.State.Offers.Add(offer);
        News.DiplomacyOffers.AddOrUpdate(offer, Stamp);
    }

    /// <summary>
    /// Whoever is not the player attacks the player; the player attacks the Abbess. The age is 10
    /// for each report, so two of them tie when sorted by date.
    /// </summary>
    private void Report(BattleResultStatusId status, int attacker)
    {
        var defender = attacker == Player ? Abbess : Player;
        var report = Dated(
            new BattleResultInfoData { AttackerUserId = attacker, DefenderUserId = defender, Result = new BattleResult { Status = status } }, 10);
        Server.State.Reports.Add(report);
        News.BattleResults.AddOrUpdate(report, Stamp);
    }

    private void Stop(UnitRouteStopReasonId reason, int age) => News.StoppedRoutes.AddOrUpdate(
        Dated(new StoppedRouteInfoData { RecipientUserId = Player, StopReason = reason }, age), Stamp);

    /// <summary>
    /// Gives the entry an id from the server's own count, so that it can't clash with others there,
    /// and dates it back in seconds: at time 10000 an age of 300 gives 9700.
    /// </summary>
    private T Dated<T>(T data, int age)
        where T : NotificationData
    {
        (data.Id, data.Version, data.CreateTime) = (Server.NextId(), 1, Play.Clock.UnixNow - age);
        return data;
    }
}
