/*
 * Checks which sounds are heard for clicks, scene sources, music and events on the realm map, and
 * how loud they are. Most checks read Playing, which joins the names of the sources under the
 * audio manager that have not completed. Time is moved by hand through the test clock: Wait lets
 * running sounds end, and Heard wraps one event so that each check starts in silence. The bundle
 * has to be loaded before a clip can be heard.
 */
using Brindlemor.Engine.Sound;
using Brindlemor.Game.App.Resources;
using Brindlemor.Game.App.Sounds;
using Brindlemor.Game.Foundation.Audio;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.Ui.States;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.Tests.GameCommon;
using Brindlemor.Tests.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class SoundTests : ResourceFixture
{
    /// <summary>What plays now, beside the music.</summary>
    private string Playing => string.Join(' ', ((TavroAudioManager)Audio.ResolveDependency<ITavroAudioManager>()!).Host.Children
        .Where(c => c.Get<TavroAudioSource>() is { IsCompleted: false }).Select(c => c.Name));

    [Fact]
    public void Clicks_are_heard_once_at_a_time_and_a_battle_until_its_last_window_closes()
    {
        QuiltarState.OnButtonClick(ButtonClickId.WindowOpen);
        // A click before the bundle is loaded stays silent and does not fail.
        Assert.Equal("", Playing);
        Assert.Equal("", Load(Bundle()));
        QuiltarState.OnButtonClick(ButtonClickId.WindowOpen);
        QuiltarSubstate.OnButtonClick(ButtonClickId.WindowOpen);
        // The state and the substate both reported the click, yet one sound plays: a sound still
        // running is not started a second time.
        Assert.Equal("open_window", Playing);
        // A click id outside the enum falls back to the plain button sound, which plays beside the
        // one still running.
        QuiltarState.OnButtonClick((ButtonClickId)99);
        Assert.Equal("open_window button_click", Playing);
        Wait();
        Assert.Equal("", Playing);

        QuiltarState.OnButtonClick(ButtonClickId.WindowWarOpen);
        QuiltarState.OnButtonClick(ButtonClickId.WindowWarOpen);
        Wait();
        // Still plays after 20 seconds, unlike the clicks above, because the war windows have not
        // been closed.
        Assert.Equal("battle", Playing);
        QuiltarState.OnButtonClick(ButtonClickId.WindowWarClose);
        QuiltarState.OnButtonClick(ButtonClickId.WindowWarClose);
        Assert.Equal("", Playing);
    }

    [Fact]
    public async System.Threading.Tasks.Task With_both_volumes_at_zero_nothing_is_heard_not_even_a_tick()
    {
        var manager = Audio.ResolveDependency<ITavroAudioManager>()!;
        (manager.MusicVolume, manager.SoundVolume) = (0, 0);
        Stage.Mixer.IsHeard = true;
        Assert.Equal("", Load(Bundle()));
        // Waits for the whole clip, so that the silence measured next comes from the volume and
        // not from samples still missing.
        await Audio.AudioResources!.GetAudioClip(AudioClipId.OpenWindow)!.Whole;
        Assert.Equal(0, Loudest());
        // Lets the silent click run out. While it runs, a second click on the same sound would
        // start nothing.
        Wait();
        manager.SoundVolume = 0.2f;
        Assert.True(Loudest() > 0.1f);

        float Loudest()
        {
            QuiltarState.OnButtonClick(ButtonClickId.WindowOpen);
            Stage.Frame(0);
            var samples = new float[Mixer.Rate];
            Stage.Mixer.Mix(samples);
            // Samples swing around zero, so the loudest one is found by its absolute value.
            return samples.Max(MathF.Abs);
        }
    }

    [Fact]
    public void Sources_of_a_scene_play_as_loud_as_their_channel_and_fall_silent_with_it()
    {
        Assert.Equal("", Load(Bundle()));
        var manager = (TavroAudioManager)Audio.ResolveDependency<ITavroAudioManager>()!;
        var thing = Stage.Scenes.Active.Add("thing");
        // Nothing on this object has a source yet, and the call has to pass without one.
        manager.PlaySound(thing, true);
        var source = thing.Add(new SoundSource { Clip = Audio.AudioResources!.GetAudioClip(AudioClipId.OpenWindow) });
        manager.SoundVolume = 0.5f;
        manager.SoundOn = false;
        manager.PlaySound(thing, false);
        Assert.False(source.IsPlaying);

        manager.SoundOn = true;
        manager.PlaySound(thing, false);
        ((TestClock)Stage.Clock).Advance(0.1);
        // With false, a source already playing keeps its place at 0.1 seconds; with true, it
        // starts again from 0.
        manager.PlaySound(source, false);
        Assert.Equal((0.5f, 0.1f), (source.Volume, source.Time));
        manager.PlaySound(source, true);
        Assert.Equal(0, source.Time);

        ((TestClock)Stage.Clock).Advance(0.1);
        (manager.MusicVolume, manager.MusicOn) = (0.25f, false);
        // The music channel is off, so the source keeps the volume 0.5 that the sound channel gave
        // it.
        manager.PlayMusic(source);
        Assert.Equal(0.5f, source.Volume);
        // Stopped first, so that IsPlaying below can be true only through PlayMusic.
        source.Stop();
        manager.MusicOn = true;
        manager.PlayMusic(source);
        Assert.Equal((true, 0.25f), (source.IsPlaying, source.Volume));
    }

    [Fact]
    public void Music_goes_on_where_it_was_left()
    {
        Assert.Equal("", Load(Bundle()));
        // One source serves both pieces, so its Time shows the place in whichever was chosen last.
        var music = Audio.ResolveDependency<ITavroAudioManager>()!.MusicSource;
        ((TestClock)Stage.Clock).Advance(20);
        var left = music.Time;
        Audio.PlayMusic(AudioClipId.BackgroundGame);
        Assert.Equal(0, music.Time);
        ((TestClock)Stage.Clock).Advance(30);
        Audio.PlayMusic(AudioClipId.BackgroundMenu);
        // Without this, the next check would also pass if both times were 0. The 30 seconds of the
        // other piece must not move the place kept for this one.
        Assert.True(left >= 20);
        Assert.Equal(left, music.Time, 0.01f);
    }

    [Fact]
    public void The_realm_sounds_of_what_happens_there()
    {
        Assert.Equal("", Load(Bundle()));
        using var world = new TestWorld();
        var farm = world.AddBuilding(2, 3, 11, TileBuildingId.Farm);
        var academy = world.AddBuilding(3, 3, 12, TileBuildingId.Academy);
        var own = world.AddArmy(21, 4, 3);
        var other = world.AddArmy(22, 1, 1, SampleWorld.Enemy);
        var controller = Stage.Scenes.Active.Add("controller").Add(new Controller());
        var sounds = new MapSounds(Audio, world.Info, controller);

        Assert.Equal("building_farm", Heard(() => controller.Tap(farm)));
        Assert.Equal("", Heard(() => controller.Tap(academy)));
        // A building without a clip is silent, but the gap is written to the log.
        Assert.Contains(Log, line => line.Contains("No audio clip for tile 'Academy'"));
        Assert.Equal("select_tile", Heard(() => controller.Tap(world.Info.Map[new TileId(7, 7)])));
        Assert.Equal("group_select", Heard(() => controller.Tap(own)));
        // An army of someone else sounds like a plain tile, and its march further below makes no
        // sound at all.
        Assert.Equal("select_tile", Heard(() => controller.Tap(other)));

        // The newest sound of the map cuts off the one before; a tap on foreign land waits for its end.
        Assert.Equal("group_march", Heard(() =>
        {
            controller.Tap(own);
            March(own, 31);
            controller.Tap(world.Info.Map[new TileId(7, 7)]);
        }));
        Assert.Equal("", Heard(() => March(other, 32)));
        Assert.Equal("build_start", Heard(() => Build(TaskStatusId.InProgress, 1)));
        // While its building task is in progress, a tap on the farm gives the building sound
        // instead of building_farm.
        Assert.Equal("build_start", Heard(() => controller.Tap(farm)));
        Assert.Equal("upgrade_finish", Heard(() => Build(TaskStatusId.Complete, 2)));
        Assert.Equal("build_destroy", Heard(() => world.Info.Map.Buildings.Remove(11)));
        sounds.Dispose();
        // After Dispose, the same kind of removal that was heard a moment ago must stay silent.
        Assert.Equal("", Heard(() => world.Info.Map.Buildings.Remove(12)));

        void March(UnitGroup army, int id) => world.Tasks.Routes.AddOrUpdate(
            new UnitRouteData { Id = id, Version = 1, GroupId = army.Id, Status = TaskStatusId.InProgress, Position = army.Position, TimeLeft = 9 }, 3);

        // Both calls use the task id 41 with a rising version, so the second updates the first
        // task from InProgress to Complete and adds no other.
        void Build(TaskStatusId status, int version) => world.Tasks.TileBuildingTasks.AddOrUpdate(
            new TileBuildingConstructionData
            {
                Id = 41,
                Version = version,
                BuildingId = 11,
                Type = TileBuildingId.Farm,
                Level = 2,
                Status = status,
            }, 3 + version);
    }

    /// <summary>
    /// Reads Playing before it waits, since the wait ends the sounds. The wait then leaves silence
    /// for the next call.
    /// </summary>
    private string Heard(Action happens)
    {
        happens();
        var heard = Playing;
        Wait();
        return heard;
    }

    /// <summary>
    /// The clock moves 20 seconds, and the frame after it lets the stage act on the new time.
    /// </summary>
    private void Wait()
    {
        ((TestClock)Stage.Clock).Advance(20);
        Stage.Frame(0.01f);
    }

    /// <summary>
    /// Makes the inherited raising methods callable, so that a test can send taps without any
    /// input.
    /// </summary>
    private sealed class Controller : GameMapController
    {
        public void Tap(TileInfo tile) => RaiseSelectTile(tile);
        public void Tap(UnitGroup army) => RaiseGroupSelect(army);
    }
}
