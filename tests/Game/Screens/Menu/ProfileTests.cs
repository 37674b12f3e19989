/*
 * Clicks through the profile, e-mail, ranking and feedback screens of a running test game and
 * compares them with the state of the game and of its local servers. The constructor waits for the
 * map before a test begins, and Dispose lets a test fail if the game has gathered errors on the
 * way. Open leads from the map to a user's profile and needs the map on top, since it casts the
 * top state to the map's tools. CloseMessage waits for a message box, compares its text and clicks
 * it away.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>What players see of themselves and of each other, and what they write to the makers of the game.</summary>
public sealed class ProfileTests : IDisposable
{
    private readonly TestGame _game = new();

    public ProfileTests() => _game.Await<GameMapState>();

    /// <summary>
    /// Looked up anew at each use and not kept in a field, since tests leave the profile and come
    /// back to it.
    /// </summary>
    private UserProfileBehaviour Profile => _game.View<UserProfileBehaviour>();

    public void Dispose()
    {
        Assert.Empty(_game.Errors);
        _game.Dispose();
    }

    [Fact]
    public void A_player_takes_another_name_face_and_coat()
    {
        Open(_game.World.Player);
        // Save is hidden while the field is empty, and it is shown but locked for a name of one
        // letter or one that ends in a space. Only the last name can be saved, and it stays in the
        // field for the steps below.
        foreach (var (name, isShown, isGood) in new[] { ("", false, false), ("A", true, false), ("Ann ", true, false), ("Ann of the Hills", true, true) })
        {
            Profile.UserNameField.Text = name;
            Assert.Equal((isShown, isGood), (Profile.Save.IsVisible, Profile.Save.IsInteractable));
        }

        // A face of the second page, then a coat of the first.
        _game.Click(Profile.ChangeAvatar);
        _game.Await<SelectCoat>();
        var faces = _game.View<SelectCoatBehaviour>();
        _game.Step(0.5);
        // Left locked and right open means the first page. After the turn it is the other way
        // round, so there are just two pages.
        Assert.Equal((false, true), (faces.LeftButton.IsInteractable, faces.RightButton.IsInteractable));
        _game.Click(faces.RightButton);
        _game.Step(1.5);
        Assert.Equal((true, false), (faces.LeftButton.IsInteractable, faces.RightButton.IsInteractable));
        // The place among the children is the number that gets saved: child 7 becomes AvatarId 7,
        // and child 2 further down becomes EmblemId 2.
        _game.Click(faces.ContentRoot.Children[7].Get<Button>()!);
        _game.Await<UserProfileState>();
        _game.Click(Profile.ChangeEmblem);
        _game.Await<SelectCoat>();
        _game.Step(0.5);
        _game.Click(_game.View<SelectCoatBehaviour>().ContentRoot.Children[2].Get<Button>()!);
        _game.Await<UserProfileState>();
        _game.Click(Profile.Save);
        _game.Await<GameMapState>();

        // The name must have reached both sides, the player that the client holds and the one that
        // the local server keeps.
        var player = _game.World.Player;
        Assert.Equal(("Ann of the Hills", 7, 2), (player.Name, player.AvatarId, player.EmblemId));
        var known = _game.Servers.World.Player;
        Assert.Equal(("Ann of the Hills", 7, 2), (known.Name, known.AvatarId, known.EmblemId));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_account_is_bound_to_an_address_and_a_refusal_keeps_what_was_typed(bool isInWorld)
    {
        if (!isInWorld) _game.LeaveWorld();
        // The state is opened with the global player, because outside a world there is no world
        // player whose profile could be opened from the map.
        _game.Open<UserProfileState>(new UserProfileState.PushParams(GameInfo.GlobalPlayer!, null, null, null));
        _game.Step(0.5);
        _game.Click(Profile.RegisterEmail);
        _game.Await<RegisterEmailState>();
        _game.Step(0.5);
        var form = _game.View<RegisterEmailBehaviour>();
        (form.Email.Text, form.Password.Text) = ("ann", "secret");
        _game.Click(form.Register);
        CloseMessage("This doesn’t look like an e-mail address. Check it.");
        _game.Await<RegisterEmailState>();
        // The refusal leads back to the same form, so only the address has to be typed again
        // before the second click.
        Assert.Equal("secret", form.Password.Text);
        form.Email.Text = "ann@example.org";
        _game.Click(form.Register);
        _game.Await<UserProfileState>();
        // Once an address is bound, the button that led to the form is locked.
        Assert.Equal(("ann@example.org", false), (GameInfo.GlobalPlayer!.Email, Profile.RegisterEmail.IsInteractable));
    }

    /// <summary>
    /// The three answers stand for three cases: a reason followed by values after commas, whose
    /// first value goes into the text, a reason in the midst of other words, and an answer without
    /// any known reason, which gets the general text.
    /// </summary>
    [Theory]
    [InlineData("login_email.device_dublication_another_server,Three Rivers,7", "is already playing on the server Three Rivers.")]
    [InlineData("error: login_email.bound_by_email_failed_email_already_used", "belongs to another account")]
    [InlineData("out of order", "Something went wrong")]
    public void The_longest_reason_that_a_server_names_is_told(string answer, string told) =>
        Assert.Contains(told, AccountBinding.Explain(answer, Brindlemor.Game.GameUi.MessageHelpers.GetLoginEmailErrors()));

    [Fact]
    public void A_neighbor_s_profile_shows_how_he_stands_to_the_player_and_follows()
    {
        // With no offers left, the row must begin with the button that offers an alliance and not
        // with the one that withdraws an offer.
        _game.World.NotificationManager.DiplomacyOffers.Sync([], 1000 * _game.Clock.UnixNow);
        var user = _game.World.Users.First(user => user.Relation == UserRelationTypeId.Neutral);
        Open(user);
        var row = Profile.DiplomacyRow;
        Assert.Equal((user.Name, "Peace", false, false), (row.Name!.Text, Profile.Relation.Value.Text, Profile.Save.IsVisible, Profile.SocialButtons.Active));
        _game.Click(row.OfferAllianceButton);
        Assert.True(row.CancelOfferButton.IsVisible);
        // The relation is changed by hand on the user, so the view is told to read it again.
        user.Relation = UserRelationTypeId.Enemy;
        Profile.UpdateView();
        Assert.Equal(("War", true), (Profile.Relation.Value.Text, row.OfferPeaceButton.IsVisible));
    }

    [Fact]
    public void An_enemy_s_profile_makes_room_for_an_offer_that_is_still_under_way()
    {
        Open(_game.World.Users.First(user => user.IsEnemy));
        // The answer to the click is held back, so the checks below see the row while the offer is
        // still on its way.
        _game.HoldUpAnswers(2);
        _game.Click(Profile.DiplomacyRow.OfferPeaceButton);
        var (window, withdraw) = (Profile.Window.Rect, Profile.DiplomacyRow.CancelOfferButton.Rect);
        Assert.True(Profile.DiplomacyRow.CancelOfferButton.IsVisible);
        // Center minus half the height gives the edge with the smaller Y: a center of 100 and a
        // height of 40 give 80. That edge of the button must lie inside the window's.
        Assert.True(withdraw.CenterOnCanvas.Y - withdraw.Height / 2 > window.CenterOnCanvas.Y - window.Height / 2);
    }

    [Fact]
    public void The_ranking_comes_page_by_page_with_the_player_always_in_sight()
    {
        Open(_game.World.Player);
        _game.Click(Profile.OpenRating);
        _game.Await<RatingDialogState>();
        _game.Step(0.5);
        var view = _game.View<RatingDialogBehaviour>();
        Assert.Equal((32, true), (view.Rows.Places.Count, view.PlayerView.Host.Active));
        // Position 0 is the end of the list and 1 its beginning. Each jump to the end calls for
        // further rows, and four of them must be enough to load all players of the world.
        for (var pages = 0; pages < 4; pages++)
        {
            view.Rows.List.View.VerticalPosition = 0;
            _game.Step(0.5);
        }
        var all = _game.World.World.PlayersCount.Value;
        Assert.Equal(all, view.Rows.Places.Count);
        // A place may have no row at the moment, hence the question mark. The player is last in
        // this world, so his place equals the number of players, and his separate line is hidden
        // while his own row is in view.
        var own = view.Rows.Places.Single(place => place.Row<UserRatingInfoBehaviour>()?.Name.Text == _game.World.Player.Name);
        Assert.Equal((false, $"{all}"), (view.PlayerView.Host.Active, own.Row<UserRatingInfoBehaviour>()!.Place.Text));
        view.Rows.List.View.VerticalPosition = 1;
        _game.Step(0.2);
        Assert.True(view.PlayerView.Host.Active);
    }

    [Fact]
    public void A_refused_letter_stays_to_be_sent_again()
    {
        _game.Open<SendFeedbackState>();
        _game.Step(0.5);
        var form = _game.View<SendFeedbackBehaviour>();
        // An empty letter is not sent, and the form stays on top.
        _game.Click(form.Send);
        Assert.IsType<SendFeedbackState>(_game.Screens.TopState);
        // The notice that it is empty goes by itself.
        _game.Step(11);
        form.Feedback.Text = "More sheep!";
        Assert.Equal("11/1000", form.SymbolsCounter.Text);
        // Only requests to the feedback path get the refusal. For other paths the function returns
        // null, which lets the server answer as usual.
        _game.Servers.Fault = path => path.Contains("/feedback") ? """{"success":false}""" : null;
        _game.Click(form.Send);
        CloseMessage("Something went wrong on the way to the server. Try again in a moment.");
        _game.Await<SendFeedbackState>();
        Assert.Equal("More sheep!", form.Feedback.Text);
        // With the fault gone, the text that was kept goes out at the second try, without being
        // typed again.
        _game.Servers.Fault = null;
        _game.Click(form.Send);
        _game.Await<GameMapState>();
    }

    [Theory]
    [InlineData(null, "Your letter now lies in Feedback.txt.")]
    [InlineData("http://game.example", "Thank you! Your letter is on its way.")]
    public void An_answer_is_promised_only_where_somebody_reads_letters(string? server, string thanks)
    {
        _game.Stage.Device.Server = server == null ? null : new Uri(server);
        _game.Open<SendFeedbackState>();
        _game.Step(0.5);
        var form = _game.View<SendFeedbackBehaviour>();
        // With a server the form asks for an e-mail address, and without one it shows the note
        // about the own computer instead.
        Assert.Equal((server != null, server == null), (form.Email.Host.Active, form.OwnComputer.Host.Active));
        form.Feedback.Text = "More sheep!";
        _game.Click(form.Send);
        _game.Await<GameMapState>();
        _game.Step(0.5);
        // The form is closed by now, so the thanks are looked for among the labels of all
        // canvases.
        Assert.Contains(_game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<Label>()), label => label.Text == thanks);
    }

    private void Open(IUserInfo user)
    {
        ScreenTable.MapOf(_game).OpenUserInfoDialog(user);
        _game.Await<UserProfileState>();
        _game.Step(0.5);
    }

    private void CloseMessage(string text)
    {
        // The box must be active and its button in the tree before the click. The expected text
        // also names the wait, so a wait that fails tells which message was missing.
        _game.Until(() => _game.Screens.TopState is MessageBoxState { IsActive: true } && _game.View<MessageBoxBehaviour>().Ok.Host.ActiveInTree, text);
        var box = _game.View<MessageBoxBehaviour>();
        Assert.Equal(text, box.Message.Text);
        _game.Click(box.Ok);
    }
}
