/*
 * Runs the content build on a temporary source tree with four broken files, and checks that it
 * reports each by its full path and writes no server folder.
 */
using Brindlemor.Content;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.Content;

public sealed class ContentBuildTests : IDisposable
{
    /// <summary>
    /// These exist but stay empty apart from the test's own files, because any further problem
    /// would upset the count below.
    /// </summary>
    private static readonly string[] Folders =
    [
        "Catalogues", "Licences", "Models", "Pictures/Backgrounds", "Pictures/Frames", "Pictures/Heads", "Pictures/Icons", "Pictures/Large",
        "Pictures/People", "Pictures/Portraits", "Sounds/Clips", "Texts/en-US",
    ];

    private readonly TemporaryFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void Every_damaged_source_is_named_and_nothing_goes_to_the_players()
    {
        foreach (var folder in Folders) Directory.CreateDirectory(_folder[$"sources/{folder}"]);
        File.WriteAllText(_folder["sources/Pictures/Large/icons.txt"], "");
        // One file each of four formats; the same cut-off tag is valid in none of them.
        string[] damaged = ["Pictures/Icons/coins.svg", "Pictures/Portraits/farm-1.png", "Sounds/Clips/battle.ogg", "Texts/en-US/Text.xml"];
        foreach (var file in damaged) File.WriteAllText(_folder[$"sources/{file}"], "<svg");

        var problems = ContentBuild.Run(new ContentSources(_folder["sources"]), _folder["built"]);
        // With the count equal and every file found among the problems, none is reported twice and
        // nothing else is.
        Assert.Equal(damaged.Length, problems.Count);
        Assert.All(damaged, file => Assert.Contains(
            problems, problem => problem.StartsWith($"{Path.GetFullPath(_folder[$"sources/{file}"])} : error", StringComparison.Ordinal)));
        Assert.False(Directory.Exists(_folder["built/server"]));
    }
}
