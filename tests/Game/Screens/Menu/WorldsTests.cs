/*
 * Plays through worlds from the list to the chest, with a test game and its local servers. The way
 * between menu and map is taken by the extension methods ChooseWorld, FindWorld and LeaveWorld,
 * while the helpers here close the gift of the day, end a world on the server and empty the chest.
 * A world is ended by moving its start into the past under the server's lock. After that the game
 * needs some steps to hear of it, so EndWorld comes before the wait for the final dialog.
 */
using Brindlemor.Engine.Input;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>A player's life in several worlds, from the first start to the chest at the end of one.</summary>
public sealed class WorldsTests
{
    [Fact]
    public void A_player_goes_from_world_to_world_and_takes_along_what_was_won()
    {
        using var game = new TestGame(isNew: true);
        // The agreement counts as accepted before the game takes its first step, so the wait below
        // can reach the start menu.
        game.Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        game.Await<QuiltarStartSubstate>();
        game.Step(0.5);
        OpenWorlds();

        // The first lesson is on top, an open world a click away.
        game.FindWorld("Brindlemor");
        // FindWorld has waited until the list was filled, so its first row can be read now.
        var first = game.GetWorlds().First();
        Assert.Equal(("The old king", "Lesson 1", "Play", false), (first.WorldName.Text, first.Levels.Text, first.Players.Text, first.Time.IsVisible));
        game.Click(game.FindWorld("Saltmarch").ClickArea);
        game.Await<WorldInfoDialogState>();
        game.Step(0.5);
        // A new player may look at the page of this world but not enter it. The page is therefore
        // left by hand before another world is chosen.
        Assert.False(game.View<WorldInfoSubstateBehaviour>().PlayButton.IsInteractable);
        game.Screens.TopState!.Exit();
        game.ChooseWorld("Brindlemor");

        // The first visit finds a realm in place. After the player has left, the same world gives
        // WorldInitRealmLocation, which is checked below.
        Assert.Equal(UserStateId.WorldDefault, game.World.Player.State);

        // Whoever leaves for good founds a new realm when he comes back.
        Leave();
        game.ChooseWorld("Short Summer");
        Leave();
        game.ChooseWorld("Brindlemor");
        Assert.Equal(UserStateId.WorldInitRealmLocation, game.World.Player.State);

        // The end of a world comes while the player is there.
        Leave();
        game.ChooseWorld("Short Summer");
        CloseGift(game);
        EndWorld(game);
        game.Await<WorldFinishDialogState>();
        var rewards = OpenChest(game);
        // Two plain numbers come first, then one or more with a plus sign, as in "5000 60 +120
        // +800".
        Assert.Matches(@"^\d+ \d+( \+\d+)+$", string.Join(' ', rewards));

        // The game begins anew, and what was in the chest waits in the bank.
        game.Await<QuiltarStartSubstate>();
        var bank = game.Get(game.Api.GetUserBank()).Resources;
        // Both sides are sorted, so it does not matter which of the two resources came out of the
        // chest first.
        Assert.Equal(rewards[..2].Order(), new[] { $"{bank[ResourceTypeId.Quilcoins]}", $"{bank[ResourceTypeId.Quilnite]}" }.Order());
        game.Step(0.5);
        OpenWorlds();
        game.ChooseWorld("Short Summer");
        // The world of that name can be entered again and is no longer the finished one.
        Assert.False(game.World.World.IsFinished);
        Assert.Empty(game.Errors);

        void OpenWorlds() => game.Click(game.View<QuiltarStartBehaviour>().World);

        void Leave()
        {
            // The gift has to go first, because LeaveWorld opens the settings from the map.
            CloseGift(game);
            game.LeaveWorld();
            game.Step(0.5);
            OpenWorlds();
        }
    }

    [Fact]
    public void The_list_calls_no_lesson_done_that_was_left_out_and_counts_no_time_before_a_world_begins()
    {
        using var game = new TestGame(isNew: true);
        game.Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        // Only the second lesson is learned, so the first must still offer "Play" although a later
        // one is done.
        game.Servers.Player.LearnLesson(2);
        game.Await<QuiltarWorldSelectionSubstate>();
        game.Step(1);
        Assert.Equal(("Play", "Done"), (game.FindWorld("The old king").Players.Text, game.FindWorld("Land of your own").Players.Text));
        var time = game.FindWorld("Short Summer").Time.Text;
        // Five seconds pass and the text must stay the same, since the time of this world has not
        // begun to run.
        game.Step(5);
        Assert.Equal(time, game.FindWorld("Short Summer").Time.Text);
    }

    [Fact]
    public void A_world_that_ended_meanwhile_hands_out_its_chest_at_the_next_login_and_only_then()
    {
        using var game = new TestGame(isNew: true);
        game.Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        game.Await<QuiltarStartSubstate>();
        game.Step(0.5);
        game.Click(game.View<QuiltarStartBehaviour>().World);
        game.ChooseWorld("Short Summer");
        // Screens and commands are dropped while the world is still running, so its end comes when
        // no screen of the game is open to show it.
        game.Screens.PopAll();
        game.Commands.Reset();
        game.Step(1);
        EndWorld(game);

        // Two logins follow. The first must pass through the chest, while the second must reach
        // the start menu without it.
        foreach (var isTold in new[] { true, false })
        {
            game.Screens.PushState<MainMenuState>();
            if (isTold)
            {
                game.Await<WorldFinishDialogState>();
                Assert.NotEmpty(OpenChest(game));
            }
            game.Await<QuiltarStartSubstate>();
            game.Screens.PopAll();
            game.Step(1);
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>The mouse stays over the chest.</summary>
    [Fact]
    public void A_hasty_hand_empties_a_chest_without_missing_a_reward_and_leaves_it_once()
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        var rewards = new RewardInfo { Resources = new(new(ResourceTypeId.Quilcoins, 5000), new(ResourceTypeId.Quilnite, 60)), Rating = 120, Xp = 800 };
        game.Open<WorldFinishDialogState>(new WorldFinishDialogState.PushParams(3, rewards, false));
        game.Step(0.5);
        var dialog = game.View<WorldFinishDialogBehaviour>();
        game.Click(dialog.Open);
        game.Step(1);
        game.Point(dialog.Chest);
        List<string> seen = [];
        // Four rewards are expected. The limit of five keeps a reward that comes back from holding
        // the loop forever and lets the comparison below fail instead.
        while (seen.Count < 5 && dialog.Host?.GetInChildren<WorldFinishContentBehaviour>() is { } reward)
        {
            seen.Add(reward.Amount.Text);
            // When the second half of a double click comes, the next one has just appeared.
            for (var half = 0; half < 2; half++)
            {
                // The button is pressed directly and the pointer is not moved again, so both
                // halves of the double click fall on the same spot. The second half must not skip
                // a reward that has not been noted yet.
                game.Stage.Input.Press(MouseButton.Left);
                game.Step();
                game.Stage.Input.Release(MouseButton.Left);
                game.Step(0.5);
            }
        }
        Assert.Equal(["5000", "60", "+120", "+800"], seen);
        // Had the last click closed more than the dialog, the map would be gone as well.
        Assert.IsType<GameMapState>(game.Screens.TopState);
    }

    [Fact]
    public void Whoever_has_left_a_world_without_hearing_of_it_finds_himself_outside()
    {
        using var game = new TestGame();
        game.Await<GameMapState>();
        // The server carries out the exit, but its answer is thrown away and the connection cut.
        // So the player is outside for the server while the game has heard nothing. Other requests
        // pass unchanged.
        game.Servers.Line = async (context, answer) =>
        {
            var isExit = context.Request.Path.Value!.EndsWith("/world/exit", StringComparison.Ordinal);
            if (isExit) context.Response.Body = Stream.Null;
            await answer();
            if (isExit) context.Abort();
        };
        game.Open<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true));
        game.Click(game.View<SettingsBehaviour>().Home);
        game.Await<QuiltarPauseSubstate>();
        game.Step(0.5);
        game.Click(game.View<QuiltarPauseBehaviour>().Exit);
        // The first box asks whether to leave, and the second comes after the lost answer.
        // Cancelling that one must end in the start menu with no world left in GameInfo.
        game.Await<MessageBoxState>().Exit(PopupCommandId.Ok);
        game.Step(2);
        game.Await<MessageBoxState>().Exit(PopupCommandId.Cancel);
        game.Await<QuiltarStartSubstate>();
        Assert.Null(GameInfo.Instance);
    }

    private static void EndWorld(TestGame game)
    {
        var world = game.Servers.World;
        // The start moves back by 50 * 60 = 3000. The lock is held because the server works on the
        // same state.
        lock (world.Gate) world.State.StartTime -= 50 * 60;
        game.Step(2);
    }

    /// <summary>That of the day lies over the map.</summary>
    private static void CloseGift(TestGame game)
    {
        // The first step gives the gift time to appear. Then whatever lies on top is closed, one
        // state per round, until the map is reached.
        for (game.Step(1); game.Screens.TopState is not GameMapState; game.Step(0.5)) game.Screens.TopState!.Exit();
    }

    /// <summary>
    /// Notes the text of each reward before the click that brings the next, so the list keeps the
    /// order of the chest. The loop ends when the dialog has lost its host or shows no reward any
    /// more.
    /// </summary>
    private static List<string> OpenChest(TestGame game)
    {
        game.Step(0.5);
        var dialog = game.View<WorldFinishDialogBehaviour>();
        game.Click(dialog.Open);
        List<string> seen = [];
        for (game.Step(0.8); dialog.Host?.GetInChildren<WorldFinishContentBehaviour>() is { } reward; game.Step(0.8))
        {
            seen.Add(reward.Amount.Text);
            game.Click(reward.Button);
        }
        return seen;
    }
}
