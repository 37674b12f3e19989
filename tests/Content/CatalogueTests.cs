/*
 * Checks the catalogue build, the name patterns and the bundle writer against the content that the
 * build has laid beside the tests. Files unpacks that bundle into a new dictionary at each call,
 * so a test can take entries away without disturbing the others.
 */
using System.Collections.Concurrent;
using Brindlemor.Content;
using Brindlemor.Content.Catalogues;
using Xunit;

namespace Brindlemor.Tests.Content;

public class CatalogueTests
{
    [Fact]
    public void Everything_that_the_catalogues_ask_for_is_there() => Assert.Empty(new CatalogueBuild(BuiltContent.Sources, Files()).Run());

    [Theory]
    [InlineData("models/coast_2.model", "Map.json", "\"coasts\"")]
    [InlineData("models/wall_0.model", "MapObjects.json", "\"borderWall\"")]
    [InlineData("portraits/farm-1.png", "Buildings.json", "\"portraits/farm-1..10\"")]
    [InlineData("sounds/level_up.ogg", "Audio.json", "\"level_up\"")]
    public void What_is_missing_is_named_with_its_file(string missing, string file, string item)
    {
        var files = Files();
        Assert.True(files.TryRemove(missing, out _));
        // For the map the whole coast family goes, not just the one model.
        if (file == "Map.json")
            foreach (var coast in files.Keys.Where(path => path.StartsWith("models/coast_", StringComparison.Ordinal)).ToList()) files.TryRemove(coast, out _);

        Assert.Contains(new CatalogueBuild(BuiltContent.Sources, files).Run(),
            problem => problem.Contains(file, StringComparison.Ordinal) && problem.Contains(item, StringComparison.Ordinal));
    }

    /// <summary>
    /// Numbers sort as numbers, and fir_tall is no match for the star. In a range, each number
    /// takes the nearest one at or below it: 9 gives fir_2, 10 and 11 give fir_10. From 1 to 3
    /// nothing comes out, because 1 has nothing to fall back on.
    /// </summary>
    [Theory]
    [InlineData("oak", "oak")]
    [InlineData("elm", "")]
    [InlineData("fir_*", "fir_2 fir_10")]
    [InlineData("fir_2..4", "fir_2 fir_2 fir_2")]
    [InlineData("fir_9..11", "fir_2 fir_10 fir_10")]
    [InlineData("fir_1..3", "")]
    public void A_name_may_stand_for_several(string pattern, string names) =>
        Assert.Equal(names, string.Join(' ', NamePattern.Expand(pattern, new HashSet<string> { "oak", "fir_10", "fir_2", "fir_tall" })));

    [Fact]
    public void The_same_files_give_the_same_bundle()
    {
        // The order is turned round because it must not change a byte of the result.
        var files = Files();
        Assert.Equal(File.ReadAllBytes(BuiltContent.Server("assetbundles/main")), BundleWriter.Pack(files.Reverse()));
    }

    private static ConcurrentDictionary<string, byte[]> Files()
    {
        // The dictionary's constructor reads every entry at once, before the bundle is closed.
        using var bundle = BuiltContent.OpenBundle();
        return new(bundle.Files.Select(path => KeyValuePair.Create(path, bundle.Read(path))));
    }
}
