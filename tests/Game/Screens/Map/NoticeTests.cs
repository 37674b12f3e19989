/*
 * Drives a whole test game and checks how notices queue, how long they stay, where they lie and
 * where their buttons lead. The constructor starts the game and a map player, then finds the
 * notification service and the view that holds the places for notices. A test sends notices
 * through Tell or straight to the service, lets game time pass with Step or Until, and then reads
 * the view of the place it is interested in. Dispose ends each test by failing it if the game
 * collected errors on the way.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Social;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class NoticeTests : IDisposable
{
    /// <summary>
    /// The news line is expected to show this key just as it was sent, so the same constant serves
    /// as message and as expected text.
    /// </summary>
    private const string Maintenance = "notifications_state.server_maintenance";

    private readonly TestGame _game = new();
    private readonly MapPlayer _player;
    private readonly INotificationService _service;
    private readonly GameNotificationManagersHolder _places;

    /// <summary>
    /// xUnit makes a new instance for each test case, so each one has a game of its own and no
    /// notice is left over from another.
    /// </summary>
    public NoticeTests()
    {
        _player = new MapPlayer(_game);
        _service = _game.Root.ResolveDependency<INotificationService>()!;
        _places = _game.View<GameNotificationManagersHolder>();
    }

    /// <summary>
    /// Asked anew at each use, so a test reads what the place holds now and not what it held
    /// earlier.
    /// </summary>
    private GameNotificationView Right => _places.MiddleRight.View;

    /// <summary>
    /// The errors are copied before the game goes, and the check comes last, so that the game is
    /// disposed of even when the check fails.
    /// </summary>
    public void Dispose()
    {
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void A_busy_hour_is_told_one_by_one_and_not_for_ever()
    {
        // More notices than are expected to be shown, then a repeated one, and last a system
        // message, all before any time passes.
        for (var i = 1; i <= 12; i++) Tell($"Notice {i}");
        Tell("Notice 5");
        Tell(new SystemMessageNotificationArgs("Maintenance"));
        var seen = new List<string>();
        _game.Step(0.5);
        while (!Right.IsClosed)
        {
            seen.Add(Right.Text.Text);
            _game.Click(Right.Buttons[0]);
            _game.Step(0.5);
            // What the system has to say can't be clicked away.
            if (seen.Count == 2) Assert.Equal("Maintenance", Right.Text.Text);
            // A click isn't enough to go on: Maintenance stays after it, so the loop waits until
            // the text differs from the last one seen or the place is closed.
            _game.Until(() => Right.IsClosed || Right.Text.Text != seen[^1], "the next notice");
            _game.Step(0.5);
        }
        // Maintenance was sent last but comes second, ahead of the notices that wait. Range(2, 10)
        // gives 2 to 11, so Notice 12 is not told, and the second Notice 5 adds nothing.
        Assert.Equal(["Notice 1", "Maintenance", .. Enumerable.Range(2, 10).Select(i => $"Notice {i}")], seen);
    }

    [Fact]
    public void A_notice_that_nobody_answers_stays_long_enough_to_be_read()
    {
        Tell("Somebody knocks");
        // Still open after 9 and closed after 9 + 2 = 11, so the time on show has to end between
        // the two.
        _game.Step(9);
        Assert.Equal((false, "Somebody knocks"), (Right.IsClosed, Right.Text.Text));
        _game.Step(2);
        Assert.True(Right.IsClosed);
    }

    [Fact]
    public void A_notice_of_a_place_leads_there_as_long_as_the_map_is_seen()
    {
        var camp = _game.World.Map.First(tile => tile.IsNeutralCamp);
        Tell(new BattleBeganNotificationArgs(camp.Position, isPlayerAttacker: false));
        _game.Step(0.5);
        _game.Click(Right.Buttons[1]);
        _game.Step(1);
        Assert.True(Right.IsClosed);
        Assert.True(_player.Map.ContainsView(camp.Position));
        // The camp must lie near the middle of the screen: on a width of 1280 that is between 512
        // and 768 pixels.
        Assert.InRange(_player.PixelOf(camp).X / _game.Stage.Screen.Width, 0.4f, 0.6f);

        // It stays while letters are read, and leads back from there as well.
        _player.LookAt(_game.World.Map.CapitalTile!.Position);
        Tell(new BattleBeganNotificationArgs(camp.Position, isPlayerAttacker: false));
        _game.Step(0.5);
        ((GameMapState)_game.Screens.TopState!).OpenMailbox(0);
        _game.Await<MailboxState>();
        _game.Step(0.5);
        _game.Click(Right.Buttons[1]);
        _game.Await<GameMapController>();
        _game.Step(1);
        // The view was turned to the capital before this notice came, so the camp can't count as
        // centred just because the first click had brought it there.
        Assert.InRange(_player.PixelOf(camp).X / _game.Stage.Screen.Width, 0.4f, 0.6f);

        // The next one goes when another screen comes; over that there is no way to the map.
        Tell(new StoppedRouteNotificationArgs("Stopped", camp.Position));
        _game.Step(0.5);
        // Over the map the third button is offered as well. Over the settings, further down, it is
        // hidden and the second one only says OK.
        Assert.True(Right.Buttons[2].IsVisible);
        _game.Open<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true));
        _game.Step(0.5);
        Assert.True(Right.IsClosed);
        Tell(new StoppedRouteNotificationArgs("Stopped again", camp.Position));
        _game.Step(0.5);
        Assert.Equal((true, false), (Right.Buttons[1].IsVisible, Right.Buttons[2].IsVisible));
        Assert.Equal("buttons.ok".Localized(), Right.Buttons[1].Text);

        // Nobody had the time to read the first one.
        _game.Click(Right.Buttons[1]);
        _game.Screens.TopState!.Exit();
        _game.Until(() => Right is { IsClosed: false, Text.Text: "Stopped" }, "it comes back");
        // The click answered "Stopped again", so the notice that returns after the settings is the
        // earlier one, and its way to the map is open again.
        Assert.True(Right.Buttons[2].IsVisible);
    }

    [Fact]
    public void A_notice_glides_to_where_the_mail_has_room_for_it_and_back()
    {
        Tell("Notice");
        _game.Step(1);
        var notice = Right.Buttons[0].Rect;
        // Kept as the height to return to, since the last check wants the notice back within 0.1
        // of it.
        var height = notice.CenterOnCanvas.Y;
        ((GameMapState)_game.Screens.TopState!).OpenMailbox(0);
        Glide();
        Assert.True(notice.CenterOnCanvas.Y < height - 100);
        _game.Await<MailboxState>().Exit();
        Glide();
        Assert.Equal(height, notice.CenterOnCanvas.Y, 0.1f);

        // Follows 60 steps of 0.02, which is 1.2 in all, and allows at most 50 units of movement
        // in each. The whole way is longer than 100, so a notice that jumped there in a single
        // step would fail.
        void Glide()
        {
            for (var frame = 0; frame < 60; frame++)
            {
                var before = notice.CenterOnCanvas.Y;
                _game.Step(0.02);
                Assert.InRange(notice.CenterOnCanvas.Y - before, -50, 50);
            }
        }
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void A_notice_lies_beside_the_buttons_of_letters(int width, int height)
    {
        _game.Stage.Screen.Resize(width, height);
        // The letter is there before the mailbox opens, so that the second list has a row whose
        // visit button can be measured.
        var letter = new MessageInfoData { Id = 9000, Version = 1, SenderUserId = 4, RecipientUserId = _game.World.Player.Id, Text = "Hello" };
        _game.World.NotificationManager.Messages.AddOrUpdate(letter, 1000 * _game.Clock.UnixNow);
        ((GameMapState)_game.Screens.TopState!).OpenMailbox(1);
        _game.Await<MailboxState>();
        Tell("Notice");
        _game.Step(1);
        var visit = _game.View<MailboxBehaviour>().NotificationContents[1].Built.First().Row<MessageNotificationBehaviour>()!.VisitCapitalButton.Rect;
        var notice = Right.Buttons[0].Rect;
        // The right edge of the notice has to end at the button's left edge or up to half a button
        // further left. With a button centred at 1000 and 200 wide, that is from 800 to 900.
        Assert.InRange(notice.CenterOnCanvas.X + notice.Width / 2, visit.CenterOnCanvas.X - visit.Width, visit.CenterOnCanvas.X - visit.Width / 2);
    }

    [Fact]
    public void Whoever_was_on_his_way_to_the_menu_reads_a_notice_when_he_comes_back()
    {
        Tell("An attack");
        Tell("Victory");
        _game.Step(0.5);
        _game.Open<MainMenuState>(new MainMenuState.PushParams());
        _game.Step(1);
        Assert.True(Right.IsClosed);
        _game.Screens.TopState!.Exit();
        _game.Await<GameMapState>();
        _game.Step(0.5);
        // The first notice had only 0.5 on show before the menu came, so it is told again, and
        // still before "Victory", which had been waiting.
        Assert.Equal((false, "An attack"), (Right.IsClosed, Right.Text.Text));
        _game.Click(Right.Buttons[0]);
        _game.Step(1);
        Assert.Equal((false, "Victory"), (Right.IsClosed, Right.Text.Text));
    }

    [Fact]
    public void What_is_over_is_told_no_longer()
    {
        // Both attack notices ask this one variable, so setting it ends the one on show and the
        // one in the queue together.
        var isOver = false;
        Tell(new NotificationArgs("An attack") { IsOver = () => isOver });
        Tell(new NotificationArgs("Another attack") { IsOver = () => isOver });
        Tell("Victory");
        _game.Step(1);
        Assert.Equal((false, "An attack"), (Right.IsClosed, Right.Text.Text));
        isOver = true;
        // The next attack on the same place is news.
        Tell("An attack");
        _game.Step(1);
        Assert.Equal((false, "Victory"), (Right.IsClosed, Right.Text.Text));
        _game.Click(Right.Buttons[0]);
        _game.Step(1);
        // This is the text sent after the first attack was over. It mustn't be taken for a repeat
        // of the ended notice, and it waits its turn behind "Victory".
        Assert.Equal((false, "An attack"), (Right.IsClosed, Right.Text.Text));
    }

    [Fact]
    public void A_notice_and_the_list_of_armies_stand_side_by_side()
    {
        Tell("Notice");
        var armies = _game.View<SharedUiBehaviour>().ArmyPanel;
        armies.Show();
        _game.Step(1);
        UiRect notice = Right.Buttons[0].Host.Get<UiRect>()!, list = armies.Host.Get<UiRect>()!;
        // Compares the notice's right edge with the list's left edge; they may touch but not
        // overlap.
        Assert.True(notice.CenterOnCanvas.X + notice.Width / 2 <= list.CenterOnCanvas.X - list.Width / 2);
        armies.Hide();
        _game.Step(1);
        // With the list hidden the notice moves back, until its right edge is less than 20 units
        // from the canvas border.
        Assert.True(notice.CenterOnCanvas.X + notice.Width / 2 > list.Canvas!.Size.X - 20);
    }

    [Theory]
    [InlineData(NotificationScreenPositionId.MiddleRight)]
    [InlineData(NotificationScreenPositionId.MiddleBottom)]
    public void What_a_notice_speaks_of_is_not_hidden_by_it(NotificationScreenPositionId position)
    {
        var notice = (position == NotificationScreenPositionId.MiddleRight ? _places.MiddleRight : _places.MiddleBottom).View;
        // A notice without a subject comes first, only to find a cell that it covers. The second
        // names that very cell and has to leave it visible.
        Show(null);
        var cell = _game.World.Map.First(IsHidden);
        _game.Click(notice.Buttons[0]);
        // The first notice has to be gone, or the check below could measure it instead of the
        // second.
        _game.Until(() => notice.IsClosed, "the notice has gone");
        Show(cell.Position);
        Assert.False(IsHidden(cell));

        void Show(TileId? subject)
        {
            _service.ShowNotification(new NotificationArgs("Somebody stands there") { Subject = subject }, position);
            _game.Step(1);
        }

        // Pixels are divided by the canvas scale to compare them with the notice. The cell counts
        // as hidden when it is less than half the width and half the height from the centre: for
        // 300 by 100, a point 140 and 40 away is hidden, one 160 away to the side isn't.
        bool IsHidden(TileInfo tile)
        {
            var rect = notice.Buttons[0].Rect;
            var way = _player.PixelOf(tile) / rect.Canvas!.PixelsPerUnit - rect.CenterOnCanvas;
            return MathF.Abs(way.X) < rect.Width / 2 && MathF.Abs(way.Y) < rect.Height / 2;
        }
    }

    [Theory]
    [InlineData("Saved.")]
    [InlineData("Две армии могут объединиться, когда стоят рядом.")]
    [InlineData("The mapmakers have heard of land beyond the mountains, where nobody has ever built a house and nobody has ever been heard of.")]
    public void What_is_told_over_the_dock_fits_into_its_notice(string text)
    {
        _service.ShowNotification(text, NotificationScreenPositionId.MiddleBottom);
        var notice = _places.MiddleBottom.View;
        _game.Until(() => notice.Buttons[0].IsInteractable, "the notice");
        Assert.Equal((text, false), (notice.Text.Text, notice.Text.IsTooLong));
        // The lower bound rejects a text that takes up no height, the upper one a text that grows
        // beyond the room of the notice.
        Assert.InRange(notice.Text.PreferredHeight, 1, 90);
    }

    [Fact]
    public void From_close_up_a_notice_leads_back_to_the_map()
    {
        var camp = _game.World.Map.First(tile => tile.IsNeutralCamp);
        // Leaves the map for the close view of the capital, so the button has to change the screen
        // and not only move the camera.
        _player.Enter(_game.World.Map.CapitalTile!);
        Tell(new BattleBeganNotificationArgs(camp.Position, isPlayerAttacker: false));
        _game.Step(0.5);
        _game.Click(Right.Buttons[1]);
        _game.Await<GameMapController>();
        _game.Step(1);
        Assert.InRange(_player.PixelOf(camp).X / _game.Stage.Screen.Width, 0.4f, 0.6f);
    }

    [Fact]
    public void The_line_of_news_welcomes_the_player_and_then_goes()
    {
        Assert.True(_places.MiddleTop.Panel.Host.ActiveInTree);
        Assert.Contains(_game.World.Player.Name, _places.MiddleTop.Text.Text, StringComparison.Ordinal);
        // The welcome must have gone first, or the check that "Later" stays silent would find the
        // line still showing.
        _game.Until(() => !_places.MiddleTop.Panel.Host.ActiveInTree, "silence");

        // Only what is urgent is told over other screens.
        _game.Screens.PushState<MainMenuState>(new MainMenuState.PushParams());
        _game.Await<QuiltarPauseSubstate>();
        _service.ShowNotification("Later", NotificationScreenPositionId.MiddleTop);
        _game.Step();
        Assert.False(_places.MiddleTop.Panel.Host.ActiveInTree);
        _service.ShowNotification(new SystemMessageNotificationArgs(Maintenance), NotificationScreenPositionId.MiddleTop);
        _game.Step();
        Assert.Equal((true, Maintenance), (_places.MiddleTop.Panel.Host.ActiveInTree, _places.MiddleTop.Text.Text));
    }

    [Fact]
    public void Who_comes_with_new_settings_because_the_old_ones_were_damaged_is_told_once()
    {
        _game.Stage.Preferences.IsLost = true;
        // The world is entered again after the flag is set, so that the news is told on the way
        // in.
        _game.EnterWorld();
        _ = new MapPlayer(_game);
        // Looked up anew, since _places was found before the world was entered a second time.
        var line = _game.View<GameNotificationManagersHolder>().MiddleTop;
        _game.Until(() => line.Text.Text == "The old settings could not be read. They were put aside, and these are new ones.", "the news");
        // The flag is cleared once the news is out, which keeps it from being told at the next
        // start.
        Assert.False(_game.Stage.Preferences.IsLost);
    }

    [Fact]
    public void A_service_that_is_switched_off_forgets_and_stays_silent()
    {
        Tell("One");
        Tell("Two");
        // Switching off closes "One", drops "Two" from the queue and lets "Three" pass unheard.
        // That "Four" is on show right after switching on proves that none of them was kept.
        _service.Enabled = false;
        Tell("Three");
        _game.Step(1);
        Assert.True(Right.IsClosed);
        _service.Enabled = true;
        Tell("Four");
        _game.Step(1);
        Assert.Equal((false, "Four"), (Right.IsClosed, Right.Text.Text));
    }

    private void Tell(string text) => Tell(new NotificationArgs(text));

    /// <summary>
    /// Sends to the same place that Right reads, so the two belong together.
    /// </summary>
    private void Tell(NotificationArgs args) => _service.ShowNotification(args, NotificationScreenPositionId.MiddleRight);
}
