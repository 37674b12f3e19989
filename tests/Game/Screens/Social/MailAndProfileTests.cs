/*
 * Walks between the ruler list, profiles, mailbox and map by clicking their buttons, in a world
 * that GreatRealm has filled with letters and rulers. Go clicks a button and waits for the screen
 * it should lead to. GoRound makes one loop from the abbess's profile to her letter and back, and
 * has to start on that profile. The tests repeat such loops and then check that the way out still
 * leads to the right screen.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Ui.States;
using Brindlemor.GameCommon.Social;
using Brindlemor.Tests.Game.GameLogic;
using Brindlemor.Tests.Game.Screens.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Social;

/// <summary>Letters lead to their writers, and those back to the letters, as often as the player likes.</summary>
public sealed class MailAndProfileTests : IDisposable
{
    private const int Abbess = 4;

    private readonly TestGame _game = new();
    private readonly GameMapState _map;

    public MailAndProfileTests()
    {
        GreatRealm.Found(_game.Servers.World);
        _ = new MapPlayer(_game);
        // The cast relies on the map being the top screen right after entering, before a dialog is
        // opened.
        _map = (GameMapState)_game.Screens.TopState!;
        // The news of the first minute lies over some buttons.
        _game.Step(60);
    }

    /// <summary>
    /// The errors are copied before the game is disposed, so the check covers what happened up to
    /// that point and not the shutdown.
    /// </summary>
    public void Dispose()
    {
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void From_the_list_of_rulers_all_ways_lead_on_and_to_the_map()
    {
        _game.Open<DiplomacyState>(_game.World, _game.Commands, _map);
        _game.Step(1);
        var rulers = _game.View<DiplomacyBehaviour>().ContentRoots[0].Built.Select(place => place.Row<DiplomacyContentBehaviour>()!);
        Go<UserProfileState>(rulers.Single(row => row.Model!.Id == Abbess).InfoButton!);
        GoRound();
        // The second round starts from the profile the first one ended on, with the earlier
        // screens already visited.
        GoRound();

        // The abbess has made an offer herself, so this button leads to her letter instead of
        // sending a new offer.
        Go<MailboxState>(_game.View<UserProfileBehaviour>().DiplomacyRow.OfferAllianceButton);
        _game.Click(Rows<MessageNotificationBehaviour>().First().VisitCapitalButton);
        _game.Until(() => _map.IsActive, "the map, on which the writer's palace stands");
    }

    [Fact]
    public void A_name_that_is_not_saved_yet_waits_below_the_letters()
    {
        const string name = "Alvarin the Undecided";
        _map.ShowUserProfileDialog();
        _game.Await<UserProfileState>();
        _game.Step(1);
        // The name is typed but not saved; the mailbox then opens on top of this profile.
        _game.View<UserProfileBehaviour>().UserNameField.Text = name;
        ((IGameAppTools)_map).OpenMailbox(1);
        _game.Await<MailboxState>();
        Go<UserProfileState>(Writer());
        GoRound();

        _game.Click(_game.View<UserProfileBehaviour>().DiplomacyRow.OpenChatButton!);
        // Opening the chat leaves the screens above, and the player's own profile must come back
        // with the typed name still waiting to be saved.
        _game.Until(() => _game.Screens.TopState is UserProfileState { IsActive: true, CanSave: true }, "the player's own profile");
        Assert.Equal(name, _game.View<UserProfileBehaviour>().UserNameField.Text);
    }

    [Fact]
    public void Behind_a_report_that_is_read_the_map_moves_to_where_the_battle_was()
    {
        var player = new MapPlayer(_game);
        // The camp must lie outside the middle at first, otherwise the check below would pass
        // without the map having moved.
        var place = _game.World.Map.First(tile => tile.IsNeutralCamp && !player.IsInMiddle(tile));
        var now = _game.Clock.UnixNow;
        _game.World.NotificationManager.BattleResults.AddOrUpdate(
            new BattleResultInfoData { Id = 9999, Version = 1, CreateTime = now, Position = place.Position, Result = new() }, 2000 * now);
        ((IGameAppTools)_map).OpenMailbox(0);
        _game.Await<MailboxState>();
        _game.Step(0.5);
        var row = _game.View<MailboxBehaviour>().NotificationContents[0].Built.First().Row<BattleResultNotificationBehaviour>()!;
        _game.Click(row.DetailsButton);
        _game.Until(() => row.ContainerState == ContainerStateId.Opened, "the report");
        // The map has moved although the mailbox is still the top screen.
        Assert.True(player.IsInMiddle(place));
        Assert.IsType<MailboxState>(_game.Screens.TopState);
    }

    /// <summary>From the profile of somebody who wants an alliance to his letter, and back, though the reports of battles were open.</summary>
    private void GoRound()
    {
        Assert.Equal(Abbess, _game.View<UserProfileBehaviour>().Model!.Id);
        Go<MailboxState>(_game.View<UserProfileBehaviour>().DiplomacyRow.OfferAllianceButton);
        var mail = _game.View<MailboxBehaviour>();
        // The offer button must open the tab of letters, even if the mailbox was last left on the
        // reports.
        Assert.Equal(1, mail.ActiveTabIndex);
        Go<UserProfileState>(Writer());
        // The mailbox now lies below the profile. Switching it to the reports makes the next round
        // prove that the button turns it back to tab 1.
        mail.OnClickChangeMenu(0);
    }

    private Button Writer() => Rows<DiplomacyOfferBehaviour>().First().Parts.Sender!.Info;

    /// <summary>
    /// Looks at tab 1 only. OfType drops places whose row is of another kind.
    /// </summary>
    private IEnumerable<T> Rows<T>()
        where T : NotificationBehaviour => _game.View<MailboxBehaviour>().NotificationContents[1].Built.Select(place => place.Row<T>()).OfType<T>();

    private void Go<T>(Button button)
        where T : QuiltarState
    {
        // The step beforehand lets the previous screen settle, so that the click meets the button
        // in its final place.
        _game.Step(1);
        _game.Click(button);
        _game.Await<T>();
        _game.Step(1);
    }
}
