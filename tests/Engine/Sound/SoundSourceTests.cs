/*
 * Plays clips from a bundle and checks where a source stands in them and which samples come out.
 * Positions follow the TestClock, while samples come from Heard, which asks the mixer for them as
 * a device would. Tests of the mixer set IsHeard, call Play and then Frame, and first draw off
 * Limiter.Ahead moments, after which the clip's own first sample is due. Others use Voice or
 * ClipStream directly, without the stage. Samples lie in pairs, one for each of two channels, so a
 * moment is two floats.
 */
using Brindlemor.Engine;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Sound;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Engine.Sound;

public sealed class SoundSourceTests : IDisposable
{
    /// <summary>
    /// Read once for all tests of the class. The file has to lie beside the built tests.
    /// </summary>
    private static readonly ResourceBundle Bundle = new(
        "main", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server/v1/windows/assetbundles/main")));

    private readonly TestClock _clock = new();
    private readonly Stage _stage;
    private readonly SoundSource _source;

    public SoundSourceTests()
    {
        _stage = new Stage(_clock, new Random(1));
        _source = _stage.Scenes.Active.Add("source").Add<SoundSource>();
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_clip_plays_from_the_call_on_until_it_is_over_also_without_a_device()
    {
        _source.Clip = Clip("building_farm");
        Assert.Equal(1.3f, _source.Clip.Length, 0.001f);
        Assert.False(_source.IsPlaying);
        _source.Play();
        Assert.True(_source.IsPlaying);

        _clock.Advance(1);
        _source.Pause();
        // The ten seconds of the pause do not count: Time stays at 1.
        _clock.Advance(10);
        Assert.True(_source is { IsPlaying: false, IsPaused: true, Time: 1 });
        _source.Play();
        _clock.Advance(0.2);
        Assert.Equal(1.2f, _source.Time, 0.001f);
        _source.Loop = true;
        // 1.2 and 0.2 make 1.4 s. The clip lasts 1.3 s, so the loop brings it round to 0.1.
        _clock.Advance(0.2);
        Assert.Equal(0.1f, _source.Time, 0.001f);
        _source.Loop = false;
        // From 0.1 on this reaches 1.2, still within the clip. The next 0.2 s go past its end.
        _clock.Advance(1.1);
        Assert.True(_source.IsPlaying);
        _clock.Advance(0.2);
        Assert.False(_source.IsPlaying);
        // A clip that is over does not come back to life when it is told to loop afterwards.
        _source.Loop = true;
        Assert.False(_source.IsPlaying);

        _source.Play();
        // Disabling ends the sound for good, and enabling does not begin it again.
        _source.IsEnabled = false;
        _source.IsEnabled = true;
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void What_is_no_clip_is_named() =>
        Assert.Contains("\"noise\"", Assert.Throws<InvalidDataException>(() => new Clip("noise", new byte[100])).Message);

    [Fact]
    public async Task Clips_sound_together_and_end_without_a_crack()
    {
        _stage.Mixer.IsHeard = true;
        var (farm, mine) = (Clip("building_farm"), Clip("building_mine"));
        // Waiting for Whole gives the decoded samples to compare with, before the mixer is asked
        // for any.
        var (farmSamples, mineSamples) = ((await farm.Whole).Samples.ToArray(), (await mine.Whole).Samples.ToArray());
        _source.Clip = farm;
        _source.Play();
        var other = _source.Host.Add<SoundSource>();
        other.Clip = mine;
        other.Play();
        // Told after it began, and yet it is never heard any louder.
        other.Volume = 0.25f;
        _stage.Frame(0);
        // What comes out lags behind by this much, because the limiter looks ahead. Without this
        // call, all comparisons below would be shifted.
        Heard(Limiter.Ahead);
        var heard = Heard(Mixer.Rate / 2);
        // Loudness goes with the square root of the volume: 0.25 halves the samples of the mine.
        Assert.All(Enumerable.Range(0, heard.Length), i => Assert.Equal(farmSamples[i] + mineSamples[i] / 2, heard[i], 1e-5f));

        other.Stop();
        _source.Stop();
        heard = Heard(Mixer.Rate / 10);
        // Still sounding just after Stop, since a sudden silence would crack. Two samples are
        // looked at because a single one may happen to be zero.
        Assert.True(Math.Abs(heard[0]) > 0 || Math.Abs(heard[10]) > 0);
        // Rate / 50 moments are 0.02 s, by which the fade must be over. Times two, because each
        // moment has two samples.
        Assert.All(heard[(Mixer.Rate / 50 * 2)..], s => Assert.Equal(0, s));
    }

    [Fact]
    public async Task A_sound_that_the_device_begins_late_is_heard_to_its_end()
    {
        _stage.Mixer.IsHeard = true;
        var farm = Clip("building_farm");
        var samples = (await farm.Whole).Samples.ToArray();
        _source.Clip = farm;
        _source.Play();
        _stage.Frame(0);
        Heard(Limiter.Ahead);
        // By the clock the clip is over and then its object is gone as well, yet the mixer has
        // given out none of the clip's samples so far.
        _clock.Advance(farm.Length + 0.1);
        _source.Host.Destroy();
        _stage.Frame(0);
        // Half as many moments as samples, which is the whole clip.
        var heard = Heard(samples.Length / 2);
        Assert.All(Enumerable.Range(0, heard.Length), i => Assert.Equal(samples[i], heard[i], 1e-5f));
    }

    [Fact]
    public async Task Every_short_clip_sounds_once_and_ends()
    {
        // Several names may lead to the same sound, which is tested once. Streamed clips have no
        // place here, as they are read in blocks.
        var clips = Bundle.ReadCatalogue("Audio").Sounds.Values.Distinct().Select(Clip).Where(clip => !clip.IsStreamed).ToList();
        Assert.NotEmpty(clips);
        foreach (var clip in clips)
        {
            var samples = (await clip.Whole).Samples.ToArray();
            Assert.Equal(clip.Length, samples.Length / 2f / Mixer.Rate, 0.001f);
            // One moment longer than the clip: AddTo must report the end with false, and the two
            // spare samples must stay zero.
            var heard = new float[samples.Length + 2];
            Assert.False(new Voice(clip, loop: false, from: 0, rise: 0).AddTo(heard), $"\"{clip.Name}\" begins again");
            Assert.Equal([.. samples, 0, 0], heard);
        }
    }

    [Fact]
    public async Task A_fade_takes_as_long_at_every_volume()
    {
        var clip = Clip("building_farm");
        var samples = (await clip.Whole).Samples.ToArray();
        foreach (var volume in new[] { 0.01f, 1 })
        {
            var voice = new Voice(clip, loop: false, from: 0, rise: 0) { Volume = volume };
            // Takes one moment, so that the fade meets a voice that already sounds. From here on
            // heard[i] belongs to samples[i + 2].
            voice.AddTo(new float[2]);
            voice.End(0.5f);
            // Rate floats are half a second in two channels, just as long as the fade, so the
            // voice has to be over after it.
            var heard = new float[Mixer.Rate];
            Assert.False(voice.AddTo(heard));
            // A quarter of a second in, half way through the fade.
            var middle = Mixer.Rate / 4 * 2;
            // The loudest of 200 samples, because dividing by one near zero would tell nothing.
            var loudest = Enumerable.Range(middle, 200).MaxBy(i => MathF.Abs(heard[i]));
            // Half way, half the volume is left: a factor of 0.707 at volume 1 and of 0.0707 at
            // 0.01.
            Assert.Equal(MathF.Sqrt(volume / 2), heard[loudest] / samples[loudest + 2], 0.01f);
        }
    }

    [Fact]
    public async Task Many_sounds_at_once_are_turned_down_and_never_cut_off()
    {
        _stage.Mixer.IsHeard = true;
        var mine = Clip("building_mine");
        var samples = (await mine.Whole).Samples.ToArray();
        for (var i = 0; i < 4; i++) _source.Host.Add(new SoundSource { Clip = mine }).Play();
        _stage.Frame(0);
        Heard(Limiter.Ahead);
        var heard = Heard(Mixer.Rate);
        // Makes sure that the test means something: the plain sum of the four would go beyond 2.
        Assert.True(4 * samples.Max() > 2);
        // The upper bound forbids going past the ceiling, and the lower one forbids turning the
        // sounds down much more than needed.
        Assert.InRange(heard.Max(MathF.Abs), Limiter.Ceiling / 2, Limiter.Ceiling + 1e-4f);
    }

    [Fact]
    public async Task Music_that_breaks_off_before_it_sounds_ends_though_it_is_to_go_round()
    {
        var file = Bundle.Read("sounds/battle.ogg");
        // Each page of an Ogg file begins with these four letters. The first stands at 0, so two
        // searches lead to the start of the third page, and the file is cut 100 bytes after it.
        var firstSounds = Enumerable.Range(0, 2).Aggregate(0, (from, _) => from + 1 + file.AsSpan(from + 1).IndexOf("OggS"u8));
        var voice = new Voice(new Clip("half", file[..(firstSounds + 100)]), loop: true, from: 0, rise: 0);
        // On the device's thread this would hold all sound for ever.
        var isOver = Task.Run(() => Patience.Sees(() => !voice.AddTo(new float[1024])));
        // The wait has a limit of its own, because a call of AddTo that never returned would not
        // let Patience give up.
        Assert.True(await isOver.WaitAsync(2 * Patience.Longest));
    }

    [Fact]
    public async Task Music_goes_round_without_a_gap_wherever_it_was_left()
    {
        var music = Clip("battle");
        Assert.True(music.IsStreamed);
        var stream = new ClipStream(music, from: 0);
        var first = await Round(stream);
        // 59 seconds, two samples for each moment.
        Assert.Equal(59 * Mixer.Rate * 2, first.Count);
        // The second round comes from the same stream, which has gone back to the beginning by
        // itself.
        Assert.True(first.SequenceEqual(await Round(stream)));
        // The decoder's own search would never return from the first two, and finds no way to the last.
        foreach (var from in new[] { 0.01f, 7.482f, 58, 58.9f })
        {
            // The first round holds what is left after the given second, and the next one the
            // whole piece again. Multiplying by two after the rounding keeps the cut between two
            // moments.
            var left = new ClipStream(music, from);
            Assert.True(first[((int)(from * Mixer.Rate) * 2)..].SequenceEqual(await Round(left).WaitAsync(Patience.Longest)), $"From {from} s");
            Assert.True(first.SequenceEqual(await Round(left)), $"After a beginning at {from} s");
        }

        static async Task<List<float>> Round(ClipStream stream)
        {
            var samples = new List<float>();
            while (true)
            {
                // Null means that no block is ready yet, so the loop yields and asks again. The
                // block marked as last closes the round.
                var block = stream.Take();
                if (block != null) samples.AddRange(block.Samples);
                if (block is { IsLast: true }) return samples;
                await Task.Yield();
            }
        }
    }

    private static Clip Clip(string name) => new(name, Bundle.Read($"sounds/{name}.ogg"));

    /// <summary>
    /// Moves the mixer on, so each call goes on where the last one ended.
    /// </summary>
    private float[] Heard(int moments)
    {
        var samples = new float[moments * 2];
        _stage.Mixer.Mix(samples);
        return samples;
    }
}
