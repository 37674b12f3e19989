/*
 * Decodes the bundled clips and measures them against the loudness that their sources ask for.
 * Clips reads the recipes and scores and supplies one row for each sound, Decode turns the Ogg
 * data into a Wave, and the theory judges its peak, loudness and both ends. A second test compares
 * the same rows with the catalogue, so that a clip missing on either side is noticed.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Brindlemor.Content.Sounds;
using NVorbis;
using Xunit;

namespace Brindlemor.Tests.Content;

public partial class SoundTests
{
    private const double Quiet = 0.01;

    /// <summary>Name and loudness as the recipes and scores ask for them, and whether the clip is a ring.</summary>
    public static TheoryData<string, double, bool> Clips()
    {
        var clips = new TheoryData<string, double, bool>();
        // A line such as "click 0.2 -18 loop" gives click, -18 and true. Lines that do not fit the
        // pattern yield no row.
        foreach (Match effect in Effect().Matches(File.ReadAllText(BuiltContent.Sources.File("Sounds/effects.recipes"))))
            clips.Add(effect.Groups["name"].Value, Number(effect), effect.Groups["loop"].Success);
        // Scores count as rings without a mark of their own. One without a "loud" line fails here,
        // as an empty group cannot be parsed as a number.
        foreach (var (name, path) in BuiltContent.Sources.Files("Sounds/Scores", ".score"))
            clips.Add(name, Number(Music().Match(File.ReadAllText(path))), true);
        return clips;
    }

    [Theory]
    [MemberData(nameof(Clips))]
    public void Each_clip_is_as_loud_as_asked_and_neither_clips_nor_cracks(string name, double loudness, bool loops)
    {
        using var bundle = BuiltContent.OpenBundle();
        var wave = Decode(bundle.Read($"sounds/{name}.ogg"));

        // In decibels a peak of 1.0 is 0 and fails, while 0.5 is about -6 and passes.
        Assert.InRange(20 * Math.Log10(wave.Peak), -12, -1);
        // Holding down the peaks of a knock costs it a little.
        Assert.InRange(wave.Seconds > 60 ? Loudness.Whole(wave) : Loudness.Top(wave), loudness - 1.6, loudness + 0.5);
        foreach (var side in new[] { wave.Left, wave.Right })
        {
            // In a ring the last sample is followed by the first, so that jump may be no larger
            // than the steps near both ends. Other clips have to begin and end close to silence.
            if (loops) Assert.InRange(Math.Abs(side[0] - side[^1]), 0, Steepest(side));
            else Assert.True(Math.Abs(side[0]) < Quiet && Math.Abs(side[^1]) < Quiet, "begins or ends with a crack");
        }
    }

    [Fact]
    public void Every_clip_of_the_catalogue_is_tested()
    {
        using var bundle = BuiltContent.OpenBundle();
        // Several entries of the catalogue may share a clip, hence Distinct there. The rows are
        // not thinned out, so a name defined twice fails.
        Assert.Equal(bundle.ReadCatalogue("Audio").Sounds.Values.Distinct().Order(), Clips().Select(row => row.Data.Item1).Order());
    }

    /// <summary>The largest step that the music itself takes between two samples near the seam.</summary>
    private static double Steepest(float[] side) =>
        Enumerable.Range(1, Wave.Rate / 10).Max(i => Math.Max(Math.Abs(side[i] - side[i - 1]), Math.Abs(side[^i] - side[^(i + 1)])));

    private static Wave Decode(byte[] ogg)
    {
        using var reader = new VorbisReader(new MemoryStream(ogg));
        Assert.Equal((Wave.Rate, 2), (reader.SampleRate, reader.Channels));
        // ReadSamples returns how many floats it wrote, and 0 at the end, so only the filled part
        // of the buffer is kept.
        var (samples, buffer) = (new List<float>(), new float[8192]);
        while (reader.ReadSamples(buffer, 0, buffer.Length) is > 0 and var count) samples.AddRange(buffer.AsSpan(0, count));

        var wave = new Wave(samples.Count / 2);
        // The samples alternate between the sides: even indices are left, odd ones right.
        for (int i = 0; i < wave.Length; i++) (wave.Left[i], wave.Right[i]) = (samples[2 * i], samples[2 * i + 1]);
        return wave;
    }

    private static double Number(Match match) => double.Parse(match.Groups["loudness"].ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^(?<name>[a-z_]+) [\d.]+ (?<loudness>-\d+)(?<loop> loop)?", RegexOptions.Multiline)]
    private static partial Regex Effect();

    [GeneratedRegex(@"^loud +(?<loudness>-\d+)", RegexOptions.Multiline)]
    private static partial Regex Music();
}
