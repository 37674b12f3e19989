/*
 * Plays the three tutorial lessons from the list of worlds to the reward window and disturbs them
 * on the way. Enter opens a lesson, PlayUntil lets the pupil follow the hints, and IsOver tells
 * when the reward is on top. Conditions given to PlayUntil are asked before each of the pupil's
 * actions, so several tests use them to step in at a certain moment. Others load the hint service
 * through LoadHints and try the speaking character or the mask without a lesson.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Tutorial;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.Game.Screens.Map;
using Xunit;

namespace Brindlemor.Tests.Game.Tutorial;

/// <summary>Each lesson from its first word to its reward.</summary>
public sealed class LessonTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so each lesson gets its own game and pupil.
    /// </summary>
    private readonly TestGame _game = new(isNew: true);
    private readonly Pupil _pupil;

    public LessonTests() => _pupil = new Pupil(_game);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("The old king")]
    [InlineData("Land of your own")]
    [InlineData("Bad neighbors")]
    public void Who_does_what_is_pointed_at_comes_to_the_reward(string lesson)
    {
        _pupil.Enter(lesson);
        _pupil.PlayUntil(() => IsOver, "the reward");
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData("The old king", 1)]
    [InlineData("The old king", 2)]
    [InlineData("Land of your own", 1)]
    [InlineData("Land of your own", 2)]
    [InlineData("Bad neighbors", 1)]
    [InlineData("Bad neighbors", 2)]
    public void Who_does_everything_else_for_a_while_comes_there_as_well(string lesson, int seed)
    {
        _pupil.Enter(lesson);
        var random = new Random(seed);
        // About one round in three obeys the hints and the rest disturb. The seed fixes the
        // choices, so a failing case can be played again. After at most 120 rounds the pupil obeys
        // throughout and must still arrive.
        for (var i = 0; i < 120 && !IsOver; i++)
        {
            if (random.Next(3) == 0) _pupil.Act();
            else _pupil.Dawdle(random);
        }
        _pupil.PlayUntil(() => IsOver, "the reward");
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_lesson_played_again_hands_out_no_empty_chest()
    {
        _pupil.Enter("The old king");
        _pupil.PlayUntil(() => IsOver, "the reward");
        // The reward window is cleared away and the menu put in its place, because Enter waits for
        // the start screen.
        _game.Screens.PopAll();
        _game.Screens.PushState<MainMenuState>();
        _pupil.Enter("The old king");
        // Either end stops the wait, but the next line asks for the start screen, where a second
        // run is to lead.
        _pupil.PlayUntil(() => IsOver || _game.Screens.TopState is MainMenuState, "the end");
        _game.Await<QuiltarStartSubstate>();
        Assert.Empty(_game.Errors);
    }

    /// <summary>The hand may still be clicking at something else when somebody comes in, and it may click twice.</summary>
    [Fact]
    public void Everything_that_is_said_can_be_read_and_a_quick_reader_is_not_held_up()
    {
        _pupil.Enter("Land of your own");
        var hints = _game.View<GameHints>();
        _game.Until(() => hints.Character.Stat == ContainerStateId.Opening, "the king");
        // These clicks come while the king is still appearing, so the first speech must outlast
        // all three.
        Click(3);
        Assert.Equal("tutorial.scenario.second.king_say_propose_help_pattern".Localized().Fill(_game.World.Player.Name), hints.Character.Text.Text);
        _game.Step(1);
        // The first of these is heard and brings the second speech; the other comes 0.2 seconds
        // later and must not skip it.
        Click(2);
        Assert.Equal("tutorial.scenario.second.king_say_set_kigdom".Localized(), hints.Character.Text.Text);
        // This one comes 0.7 seconds after the one that was heard.
        _game.Step(0.3);
        Click(1);
        Assert.Equal("tutorial.scenario.second.duruz_say_build_kingdom".Localized(), hints.Character.Text.Text);

        void Click(int times)
        {
            // One click takes 0.2 seconds. From the first press of Click(2) to that of Click(1) it
            // is 0.4 seconds of clicking and 0.3 of waiting, which makes 0.7.
            for (var i = 0; i < times; i++)
            {
                _game.Stage.Input.Press(MouseButton.Left);
                _game.Step(0.1);
                _game.Stage.Input.Release(MouseButton.Left);
                _game.Step(0.1);
            }
        }
    }

    /// <summary>After ever more of its steps the player wants to hear all from the beginning.</summary>
    [Theory]
    [InlineData("The old king")]
    [InlineData("Land of your own")]
    [InlineData("Bad neighbors")]
    public void Who_begins_a_lesson_anew_comes_to_the_reward(string lesson)
    {
        _pupil.Enter(lesson);
        // Up to five rounds of 2, 4, 8, 16 and 32 deeds, each from the beginning of the lesson, so
        // that the restart falls on ever later steps.
        for (var deeds = 2; deeds < 40; deeds *= 2)
        {
            // The condition itself acts, so PlayUntil returns as soon as one of these calls has
            // done something. A deed by PlayUntil's own call to Act leads back to the condition
            // and is not counted.
            for (var i = 0; i < deeds && !IsOver; i++) _pupil.PlayUntil(() => IsOver || _pupil.Act(), "something to do");
            if (IsOver) break;
            BeginAnew();
        }
        _pupil.PlayUntil(() => IsOver, "the reward");
        Assert.Empty(_game.Errors);
    }

    /// <summary>Each request of the lesson goes wrong the first time.</summary>
    [Theory]
    [InlineData("The old king", """{"success":false}""")]
    [InlineData("The old king", "")]
    [InlineData("Land of your own", """{"success":false}""")]
    [InlineData("Land of your own", "")]
    [InlineData("Bad neighbors", """{"success":false}""")]
    [InlineData("Bad neighbors", "")]
    public void A_refusal_or_a_lost_answer_ends_no_lesson(string lesson, string answer)
    {
        _pupil.Enter(lesson);
        var asked = new ConcurrentDictionary<string, bool>();
        // TryAdd succeeds once for each path, so the first request gets the bad answer and a
        // repeated one gets null, which means no fault. Checking and marking are one step, so two
        // requests at the same time cannot both be spoiled.
        _game.Servers.Fault = path => path.Contains("/game/") && asked.TryAdd(path, true) ? answer : null;
        _pupil.PlayUntil(() => IsOver, "the reward");
        // Shows that the request which ends the lesson was among those that went wrong.
        Assert.Contains(asked.Keys, path => path.EndsWith("/tutorial/finish", StringComparison.Ordinal));
        _game.Servers.Fault = null;
    }

    /// <summary>Nobody else tells him that the army waits, and whoever leaves the lesson there reads it again.</summary>
    [Fact]
    public void Who_sends_his_first_army_reads_that_a_second_click_is_needed()
    {
        _pupil.Enter("The old king");
        ReadOfSecondClick();
        _game.Screens.PopAll();
        _game.Screens.PushState<MainMenuState>();
        // No lesson is chosen here: the menu leads back into the unfinished one.
        _game.Step(2);
        _game.Await<TutorialMapState>();
        ReadOfSecondClick();
        _pupil.PlayUntil(() => _game.World.UnitManager.Groups.Any(group => group is { UserId: GameWorld.PlayerId, Task: UnitRoute }), "the march");
        _game.Step();
        Assert.False(Frames.Enabled);

        void ReadOfSecondClick()
        {
            // Frames that were on from the start would prove nothing, so they have to be off
            // before the way is shown and on after it.
            Assert.False(Frames.Enabled);
            _pupil.PlayUntil(
                () => _game.Screens.TopState is ITutorialHelpTools { GroupViewManager.RouteView: { Enabled: true, IsPreview: true } }, "the way");
            _game.Step();
            Assert.True(Frames.Enabled);
        }
    }

    /// <summary>The battle begins like any other, and the player looks on already.</summary>
    [Fact]
    public void A_battle_of_which_is_said_late_that_it_waits_is_fought_to_its_end()
    {
        _pupil.Enter("The old king");
        // What the map is told of it comes at the same time.
        _game.ChangeAnswers((_, answer) => answer.ToJsonString().Replace(nameof(TaskStatusId.Paused), nameof(TaskStatusId.InProgress), StringComparison.Ordinal));
        // Plays until the two sides disagree: the server's battle is paused, while the game, told
        // otherwise, already shows it.
        _pupil.PlayUntil(() => FindWaiting() != null && _game.Screens.TopState is GameAutoBattleState { IsActive: true }, "the battle");
        _game.Step(1);
        _game.Servers.Line = null;
        var world = _game.Servers.World;
        // The server's battle still has its true status, so this push brings the late news. Gate
        // is held while the battle is found and pushed.
        lock (world.Gate) world.Battles.Push(FindWaiting()!);
        _pupil.PlayUntil(() => IsOver, "the reward");
        // He has seen this one and that at the palace, each once.
        Assert.Equal(2, _pupil.Deeds.Count(deed => deed.EndsWith("leaves the battle", StringComparison.Ordinal)));

        // Reads the server's state, not the game's, which has been told InProgress.
        UnitBattleData? FindWaiting() => _game.Servers.World.State.Tasks.Battles.Values.FirstOrDefault(battle => battle.Status == TaskStatusId.Paused);
    }

    [Theory]
    [InlineData("The old king", 4)]
    [InlineData("Land of your own", 2)]
    [InlineData("Bad neighbors", 2)]
    public void A_menu_that_opens_while_there_is_something_to_watch_can_be_closed(string lesson, int times)
    {
        _pupil.Enter(lesson);
        var hints = _game.Root.ResolveDependency<IGameHintService>()!;
        HashSet<Type> watched = [];
        _pupil.PlayUntil(() =>
        {
            // The map waits for a tap, but nobody speaks: this is what counts as something to
            // watch.
            var isWatching = _game.Screens.TopState is TutorialMapState { IsActive: true }
                && _game.View<GameHints>() is { TapWaiter.Root.IsVisible: true, Character.Stat: ContainerStateId.Closed };
            // Add is reached only while watching and refuses a kind of step seen before, so each
            // kind gets one visit to the menu.
            if (!isWatching || !watched.Add(hints.ScenarioRoot.GetAllInChildren<TutorialScenarioBase>().Last().GetType())) return IsOver;
            _game.Open<MainMenuState>(new MainMenuState.PushParams());
            _game.Await<QuiltarPauseSubstate>();
            // Sixty steps of one second: the lesson must survive a long stay in the menu.
            for (var i = 0; i < 60; i++) _game.Step(1);
            _game.Click(_game.View<QuiltarPauseBehaviour>().Continue);
            return IsOver;
        }, "the reward");
        // The exact number shows that no such kind of step was passed over; a lesson that gains or
        // loses one needs a new number.
        Assert.Equal(times, watched.Count);
    }

    [Fact]
    public void A_click_at_cards_that_still_fall_builds_nothing()
    {
        _pupil.Enter("Land of your own");
        _pupil.PlayUntil(() => _game.Screens.TopState is CreateBuildingDialogState { IsActive: true }, "the cards");
        var cards = _game.View<CreateBuildingDialogBehaviour>();
        // If the cards had already landed, the loop below would not click once and the test would
        // prove nothing.
        Assert.False(cards.IsAppearAnimationFinished);
        while (!cards.IsAppearAnimationFinished) _game.Click(cards.GetClickAreaForBuilding(TileBuildingId.Market)!);
        _game.Step(1);
        // IsType wants exactly this type: the dialog is still on top, so no card was taken.
        Assert.IsType<CreateBuildingDialogStateWithTutorial>(_game.Screens.TopState);
    }

    /// <summary>Its roof lies over the land behind it.</summary>
    [Fact]
    public void A_tower_that_is_pointed_at_can_be_clicked_from_top_to_bottom()
    {
        _pupil.Enter("Bad neighbors");
        _game.Stage.Screen.Resize(1280, 720);
        var tower = new TileId(12, 10);
        var tools = (ITutorialHelpTools)_game.Screens.TopState!;
        _pupil.PlayUntil(() => tools.IsActive && tools.ShownCell == tower
            && _game.View<GameHints>() is { Arrow.IsVisible: true, TapWaiter.Root.IsVisible: false }, "the tower");
        _game.Step(2);
        var ground = tools.MapView.ObjectsTransform.TransformPoint(TavroTileHelpers.CalcTileBasementPosition3d(_game.World.Map[tower]));
        foreach (var part in (float[])[0, 0.25f, 0.5f, 0.75f, 1])
        {
            // The highest point lies at 0.7 of RoofOffset, so part 0.5 means 0.35 of it.
            // FindInWindow gives shares of the window, which the next line multiplies by the size
            // set above.
            var place = tools.FindInWindow(ground + new Vector3(0, part * 0.7f * tools.MapView[tower].Building.RoofOffset, 0));
            _game.Stage.Input.MovePointer(new Vector2(place.X * 1280, place.Y * 720));
            _game.Stage.Input.Press(MouseButton.Left);
            _game.Step();
            _game.Stage.Input.Release(MouseButton.Left);
            _game.Step(0.5);
            Assert.True(tools.MapView.SelectedTileId == tower, $"A click at {part} of its height selects {tools.MapView.SelectedTileId}");
            // Otherwise the selection made by one click would let the next one pass, even if it
            // missed.
            tools.DeselectTile();
            _game.Step(1);
        }
    }

    /// <summary>Near the upper edge of the window the buttons over the neighbor's palace are held before it.</summary>
    [Fact]
    public void Two_clicks_where_the_last_arrow_points_send_the_army()
    {
        _pupil.Enter("Bad neighbors");
        _game.Stage.Screen.Resize(1280, 720);
        var palace = new TileId(19, 10);
        _pupil.PlayUntil(() => _game.Screens.TopState is TutorialMapState { IsActive: true } map && map.ShownCell == palace
            && _game.View<GameHints>().Arrow.IsVisible, "the last arrow");
        var player = new MapPlayer(_game);
        player.LookAt(palace);
        // Drags the land 200 pixels up, which brings the palace near the upper edge.
        player.Drag(new Vector2(640, 300), new Vector2(640, 500));
        _game.Step(1);
        foreach (var aside in (int[])[-30, 30])
        {
            // Asked for anew at each click, because the first may move the arrow. PixelsPerUnit
            // turns canvas units into pixels. The tap goes 36 pixels below the centre, as
            // Pupil.Follow does at this height (0.05 of 720), and 30 to one side, then to the
            // other.
            var arrow = _game.View<GameHints>().Arrow.View;
            player.Tap(arrow.CenterOnCanvas * arrow.Canvas!.PixelsPerUnit + new Vector2(aside, -36));
            _game.Step(1);
        }
        Assert.Contains(_game.World.UnitManager.Groups, group => group.UserId == _game.World.Player.Id && group.IsTaskAssigned);
    }

    /// <summary>Few soldiers are inside, and the player has four times as many.</summary>
    [Fact]
    public void The_palace_that_a_lesson_asks_for_frightens_nobody()
    {
        _pupil.Enter("Bad neighbors");
        _game.Open<TileInfoDialogState>(_game.World, _game.World.Map[new TileId(19, 10)]);
        Assert.Equal("game.tiles.stronghold.name".Localized(), _game.View<TileInfoDialogBehaviour>().TileNameText.Text);
        Assert.False(_game.View<TileInfoDialogBehaviour>().AdditionalRewardsName.IsVisible);
    }

    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public void Every_speech_finds_room(string language)
    {
        var hints = LoadHints();
        var text = _game.View<GameHints>().Character.Text;
        var file = Path.Combine(AppContext.BaseDirectory, "resources", "Localization", language, "Text.xml");
        var speeches = XDocument.Load(file).Descendants("String").Where(line => line.Attribute("id")!.Value.Contains("_say_")).ToList();
        // Guards the filter: if it found no speeches, the loop would pass without a check. The
        // number has to change along with the texts.
        Assert.Equal(30, speeches.Count);
        foreach (var speech in speeches)
        {
            // The placeholder gets a name of 25 characters, so that a speech has room for long
            // names as well.
            hints.CharacterHint.Show(HintCharacterId.King, speech.Value.Replace("{0}", "Konstantin the Uncommonly", StringComparison.Ordinal));
            _game.Step();
            Assert.False(text.IsTooLong, speech.Value);
        }
    }

    [Fact]
    public void A_button_that_has_gone_is_not_pressed_through_the_hole()
    {
        _game.Stage.Preferences.Set(MainMenuState.UserAgreementSettingKey, 1);
        _game.Await<QuiltarStartSubstate>();
        var hints = LoadHints();
        var button = _game.View<QuiltarStartBehaviour>().World;
        var presses = 0;
        button.Clicked += () => presses++;
        hints.Mask.Show(button, 65);
        // The mask still shows its hole when the button beneath is switched off.
        button.Host.Active = false;
        _game.Click(_game.View<GameHints>().Mask.ClickableObject);
        Assert.Equal(0, presses);
    }

    [Fact]
    public void Who_says_one_thing_after_the_other_stays()
    {
        var hints = LoadHints();
        hints.CharacterHint.Show(HintCharacterId.King, "One thing");
        _game.Step(1);
        hints.CharacterHint.HideAsync();
        // Comes without waiting for the hiding; if that went on to its end, the character would
        // leave with the new words.
        hints.CharacterHint.Show(HintCharacterId.King, "and another");
        _game.Step(1);
        Assert.Equal(Vector2.Zero, _game.View<GameHints>().Character.Root.Get<UiRect>()!.AnchoredPosition);
        // A hiding that nothing interrupts has to finish within a second.
        var leave = hints.CharacterHint.HideAsync();
        _game.Step(1);
        Assert.True(leave.IsDone);
    }

    /// <summary>Each picture shows what the pupil saw before he did something.</summary>
    [Theory]
    [Trait("Kind", Pictures.Kind)]
    [InlineData("The old king", "lesson-1", "en-US")]
    [InlineData("Land of your own", "lesson-2", "en-US")]
    [InlineData("Bad neighbors", "lesson-3", "en-US")]
    [InlineData("Старый король", "lesson-1-ru", "ru-RU")]
    [InlineData("Своя земля", "lesson-2-ru", "ru-RU")]
    [InlineData("Дурные соседи", "lesson-3-ru", "ru-RU")]
    public void Pictures_of_each_step_are_taken(string lesson, string name, string language)
    {
        Pictures.SkipUnlessWanted([name]);
        // Set before Enter, which looks for the lesson by its name in this language.
        _game.Root.ResolveDependency<IGameSettings>()!.CurrentLocalization = CultureInfo.GetCultureInfo(language);
        using var window = new Window(_game.Stage, "Brindlemor");
        _pupil.Enter(lesson);
        var count = 0;
        // The pupil calls this before each deed he notes, so the pictures are numbered
        // lesson-1-01, lesson-1-02 and so on.
        _pupil.Looks = () =>
        {
            while (window.IsLoadingPictures) _game.Step(0.02);
            window.SavePicture(Pictures.FileFor($"{name}-{++count:00}"));
        };
        _pupil.PlayUntil(() => IsOver, "the reward");
    }

    private bool IsOver => _game.Screens.TopState is WorldFinishDialogState;

    private IGameUi_Frames Frames => _game.View<GameUiController>().MapFrames;

    /// <summary>
    /// For tests that enter no lesson and so load the hints themselves. Loading takes time, so the
    /// game runs on until IsLoaded.
    /// </summary>
    private IGameHintService LoadHints()
    {
        var hints = _game.Root.ResolveDependency<IGameHintService>()!;
        hints.Load();
        _game.Until(() => hints.IsLoaded, "the hints");
        return hints;
    }

    /// <summary>
    /// Goes through the pause menu, its reset button and the red confirmation until the map of the
    /// lesson is back. A lesson must be running, as the reset is on the pause page of the menu.
    /// </summary>
    private void BeginAnew()
    {
        _game.Open<MainMenuState>(new MainMenuState.PushParams());
        _game.Await<QuiltarPauseSubstate>();
        _game.Step(0.5);
        _game.View<QuiltarPauseBehaviour>().Reset.Click();
        _game.Await<MessageBoxState>();
        _game.View<MessageBoxBehaviour>().RedOk.Click();
        _game.Step(1);
        _game.Await<TutorialMapState>();
    }
}
