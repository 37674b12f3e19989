/*
 * Plays a new player through three worlds and checks that name, level and rating agree on the map,
 * in the menu, in the profile and in the rating list. The test keeps its own sums in _all and
 * _realm and raises them along with the server, then compares them with what each screen shows.
 * Win and Earn add rating, BeginAnew sets only the realm's sum back, and End finishes a world and
 * adds the reward from the chest. The order matters, because each comparison relies on the sums
 * left by the steps before it.
 */
using Brindlemor.Game.Foundation.States;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Menu;

/// <summary>What a player has won reads the same wherever he looks, and stays his when worlds end and realms begin anew.</summary>
public sealed class FameTests : IDisposable
{
    private readonly TestGame _game = new(isNew: true);

    /// <summary>Won in all worlds, and with the realm that there is now.</summary>
    private int _all, _realm;

    /// <summary>
    /// The name that the screens should show; TakeName changes it together with the field.
    /// </summary>
    private string _name = "Wanderer";

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Panel_profile_list_and_chest_agree_through_three_worlds_and_a_new_beginning()
    {
        _game.Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        _game.Await<QuiltarStartSubstate>();
        CompareInMenu(_game.View<QuiltarStartBehaviour>());
        // The second world also takes a new name, opens the menu and begins anew. There the realm
        // goes 436, 441, 0 and 40, while the total keeps all that was won.
        foreach (var world in new[] { "Short Summer", "Brindlemor", "Short Summer" })
        {
            _game.Click(_game.View<QuiltarStartBehaviour>().World);
            _game.ChooseWorld(world);
            // A new world begins with nothing won in the realm, but _all goes on from the worlds
            // before.
            _realm = 0;
            // A little less than one of the neighbors has.
            Win(436);
            CompareOnMap();
            if (world == "Brindlemor")
            {
                TakeName("Ann of the Hills");
                OpenMenu();
                CompareInMenu(_game.View<QuiltarPauseBehaviour>());
                // The world doesn't wait for the menu.
                Earn(5);
                CompareInMenu(_game.View<QuiltarPauseBehaviour>());
                BeginAnew();
                CompareOnMap();
                Win(40);
                CompareOnMap();
            }
            End(leavesChestClosed: world == "Brindlemor");
            CompareInMenu(_game.View<QuiltarStartBehaviour>());
        }
        Assert.Empty(_game.Errors);
    }

    /// <summary>The counters over the map tell of the realm, the profile of both.</summary>
    private void CompareOnMap()
    {
        Assert.Equal($"{_realm}", _game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<GameHud>()).Single().Player.Rating.Text);
        ((GameMapState)_game.Screens.TopState!).ShowUserProfileDialog();
        _game.Await<UserProfileState>();
        _game.Step(0.5);
        var profile = _game.View<UserProfileBehaviour>();
        Assert.Equal(($"{_realm}", $"{_all}"), (profile.RealmRating.Value.Text, profile.GlobalRating.Value.Text));
        _game.Click(profile.OpenRating);
        // Opened from a map, the list ranks by the realm's rating; opened from the menu, by the
        // rating of all worlds.
        CompareInList(_realm);
        // Two exits, one from the list to the profile and one from the profile to the map.
        Close<UserProfileState>();
        Close<GameMapState>();
    }

    private void CompareInMenu(MainMenuSubstateBehaviourBase menu)
    {
        _game.Step(0.7);
        Assert.Equal((_name, $"{_all}"), (menu.Player.Name.Text, menu.Player.Rating.Text));
        _game.Click(menu.Player.Profile);
        _game.Await<UserProfileState>();
        _game.Step(0.5);
        Assert.Equal($"{_all}", _game.View<UserProfileBehaviour>().GlobalRating.Value.Text);
        Close<MainMenuState>();
        _game.Click(menu.Rating);
        CompareInList(_all);
        Close<MainMenuState>();
    }

    /// <summary>The player's row comes with the dialog, and once more with its page of the list.</summary>
    private void CompareInList(int rating)
    {
        _game.Await<RatingDialogState>();
        var view = _game.View<RatingDialogBehaviour>();
        // Outside a world the account's level counts. Inside one the next line takes the level of
        // the player there instead.
        var level = _game.Servers.Player.Account.Level.Level;
        if (GameInfo.Instance is { } world) level = world.Player.Level.Level;
        var first = Read();
        Assert.Equal((_name, $"{level}", $"{rating}"), (first.Name, first.Level, first.Rating));
        var list = view.Rows.List.View;
        // Waits until the list has loaded and stands at 0. The position is set again in each
        // round, as it may have moved while rows came in.
        for (_game.Step(0.7); view.WaitingAnimation.Active || list.VerticalPosition > 0; _game.Step(0.5)) list.VerticalPosition = 0;
        Assert.Equal(first, Read());
        // Scrolls from 1 towards 0 in steps of 0.05. The player's separate row goes away once his
        // own row in the list is reached; if it is still there below 0, he wasn't found.
        for (var place = 1f; view.PlayerView.Host.Active; place -= 0.05f)
        {
            Assert.True(place >= 0, "The player isn't in the list");
            list.VerticalPosition = place;
            _game.Step();
        }

        (string Place, string Name, string Level, string Rating) Read() =>
            (view.PlayerView.Place.Text, view.PlayerView.Name.Text, view.PlayerView.Level.Text, view.PlayerView.Rating.Text);
    }

    private void Win(int rating)
    {
        CloseDialogs<GameMapState>();
        Earn(rating);
    }

    private void Earn(int rating)
    {
        var world = _game.Servers.World;
        // The server and the test's own sums are raised by the same amount, and the step after it
        // gives the game time to hear of it.
        lock (world.Gate) world.Fame.Earn(0, rating);
        (_all, _realm) = (_all + rating, _realm + rating);
        _game.Step(1);
    }

    private void TakeName(string name)
    {
        ((GameMapState)_game.Screens.TopState!).ShowUserProfileDialog();
        _game.Await<UserProfileState>();
        _game.Step(0.5);
        // Sets the field and the expected name at once, so that later comparisons ask for the new
        // one.
        _game.View<UserProfileBehaviour>().UserNameField.Text = _name = name;
        _game.Click(_game.View<UserProfileBehaviour>().Save);
        _game.Await<GameMapState>();
    }

    private void OpenMenu()
    {
        _game.Open<SettingsState>(new SettingsState.PushParams(null!, hasExtraButtons: true));
        _game.Click(_game.View<SettingsBehaviour>().Home);
        _game.Await<QuiltarPauseSubstate>();
    }

    /// <summary>What the bank holds comes along, as it does when one leaves and comes back.</summary>
    private void BeginAnew()
    {
        _game.Click(_game.View<QuiltarPauseBehaviour>().Reset);
        _game.Await<MessageBoxState>();
        _game.Click(_game.View<MessageBoxBehaviour>().RedOk);
        _game.Await<GameMapState>();
        _realm = 0;
        _game.Step(1);
        var bank = _game.Get(_game.Api.GetUserBank()).Resources;
        // With an empty bank the sum below would hold even if nothing had been carried over.
        Assert.True(bank[ResourceTypeId.Quilnite] > 0);
        Assert.Equal(_game.Servers.World.Tables.UserEstimations!.StartResources + bank, _game.World.RealmStats.Resources);
    }

    /// <summary>The chest is for the place that it names, which its own rating doesn't change. Whoever goes without opening it finds it again.</summary>
    private void End(bool leavesChestClosed)
    {
        var world = _game.Servers.World;
        lock (world.Gate) world.Ending.Finish();
        // Read after the world is finished, when the place is final, and before the chest is
        // opened.
        var place = world.Player.RealmInfo!.Rank;
        // Takes the first reward whose limit isn't below the place. With limits of 1, 3 and 10,
        // place 2 gets the second. Without a match the reward is null and nothing is added.
        var reward = world.Plan.Rewards?.FirstOrDefault(reward => place <= reward.MaxPlace)?.Rewards;
        _game.Step(1);
        CloseDialogs<WorldFinishDialogState>();
        // Leaves all screens and resets the commands with the chest unopened. After the menu is
        // entered anew, the same dialog has to come up by itself.
        if (leavesChestClosed)
        {
            _game.Screens.PopAll();
            _game.Commands.Reset();
            _game.Step(1);
            _game.Screens.PushState<MainMenuState>();
        }
        _game.Await<WorldFinishDialogState>();
        _game.Step(0.5);
        var dialog = _game.View<WorldFinishDialogBehaviour>();
        Assert.Equal($"Final place: {place}", dialog.Header.Text);
        _game.Click(dialog.Open);
        List<string> seen = [];
        // Each click leads to the next part of the chest; the loop ends when the dialog has no
        // part left or is gone itself.
        for (_game.Step(0.8); dialog.Host?.GetInChildren<WorldFinishContentBehaviour>() is { } part; _game.Step(0.8))
        {
            seen.Add(part.Amount.Text);
            _game.Click(part.Button);
        }
        if (reward is { Rating: > 0 }) Assert.Contains($"+{reward.Rating}", seen);
        // The reward counts for the total only, so _realm stays as it is.
        _all += reward?.Rating ?? 0;
        _game.Await<QuiltarStartSubstate>();
    }

    private void Close<T>()
    {
        _game.Screens.TopState!.Exit();
        // Waits until the state beneath is on top and active, so that the next step doesn't act on
        // a screen that is still closing.
        _game.Until(() => _game.Screens.TopState is T { } and TavroAppStateBase { IsActive: true }, typeof(T).Name);
    }

    /// <summary>Gifts, offers and new levels come by themselves.</summary>
    private void CloseDialogs<T>()
    {
        // Leaves one screen after another until T is on top, so T has to lie beneath them or come
        // up by itself.
        for (_game.Step(1); _game.Screens.TopState is not T; _game.Step(0.7)) _game.Screens.TopState!.Exit();
    }
}
