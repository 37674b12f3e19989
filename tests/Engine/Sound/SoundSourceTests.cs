using Brindlemor.Engine;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Sound;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Engine.Sound;

public sealed class SoundSourceTests : IDisposable
{
    private static readonly ResourceBundle Bundle = new("main", File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "server/v1/windows/assetbundles/main")));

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
        _clock.Advance(10);
        Assert.True(_source is { IsPlaying: false, IsPaused: true, Time: 1 });
        _source.Play();
        _clock.Advance(0.2);
        Assert.Equal(1.2f, _source.Time, 0.001f);
        _source.Loop = true;
        _clock.Advance(0.2);
        Assert.Equal(0.1f, _source.Time, 0.001f);
        _source.Loop = false;
        _clock.Advance(1.1);
        Assert.True(_source.IsPlaying);
        _clock.Advance(0.2);
        Assert.False(_source.IsPlaying);
        _source.Loop = true;
        Assert.False(_source.IsPlaying);

        _source.Play();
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
        var (farmSamples, mineSamples) = ((await farm.Whole).Samples.ToArray(), (await mine.Whole).Samples.ToArray());
        _source.Clip = farm;
        _source.Play();
        var other = _source.Host.Add<SoundSource>();
        other.Clip = mine;
        other.Volume = 0.5f;
        other.Play();
        var heard = Heard(0.5);
        Assert.All(Enumerable.Range(0, heard.Length), i => Assert.Equal(farmSamples[i] + mineSamples[i] / 2, heard[i], 1e-5f));

        other.Stop();
        _source.Stop();
        heard = Heard(0.1);
        Assert.True(Math.Abs(heard[0]) > 0 || Math.Abs(heard[10]) > 0);
        Assert.All(heard[(int)(0.02 * 2 * Mixer.Rate)..], s => Assert.Equal(0, s));
    }

    [Fact]
    public async Task Music_goes_round_without_a_gap()
    {
        var music = Clip("battle");
        Assert.True(music.IsStreamed);
        var stream = new ClipStream(music, from: 0);
        var first = await Round(stream);
        Assert.Equal(16 * Mixer.Rate * 2, first.Count);
        Assert.Equal(first, await Round(stream));
        Assert.Equal(first[(15 * Mixer.Rate * 2)..], await Round(new ClipStream(music, from: 15)));

        static async Task<List<float>> Round(ClipStream stream)
        {
            var samples = new List<float>();
            while (true)
            {
                var block = stream.Take();
                if (block != null) samples.AddRange(block.Samples);
                if (block is { IsLast: true }) return samples;
                await Task.Yield();
            }
        }
    }

    private static Clip Clip(string name) => new(name, Bundle.Read($"sounds/{name}.ogg"));

    private float[] Heard(double seconds)
    {
        var samples = new float[(int)(seconds * Mixer.Rate) * 2];
        _stage.Mixer.Mix(samples);
        return samples;
    }
}
