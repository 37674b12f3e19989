/*
 * Looks at what GameConsole passes on to the log and whether MaxMessageLength outlives its stage.
 * The three rounds share one folder, and each leaves the length that the next expects to read.
 */
using Brindlemor.Engine;
using Brindlemor.Engine.Files;
using Brindlemor.Game.App;
using Brindlemor.Game.Foundation.Services;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.Game.App;

public sealed class ConsoleTests
{
    [Fact]
    public void Only_errors_are_kept_and_long_ones_cut_at_a_length_that_is_remembered()
    {
        using var folder = new TemporaryFolder();
        foreach (var length in new[] { 256, 1000, 0 })
        {
            using var stage = new Stage(TimeProvider.System, new Random(1), Folders.Below(folder["game"]));
            var written = new List<string>();
            stage.Log.Written += (_, text) => written.Add(text);
            var console = stage.Scenes.Active.Add("services").CreateServiceManager<GameConsole>();
            Assert.Equal(length, console.MaxMessageLength);
            console.Log("nothing");
            console.LogWarning("nothing");
            console.LogError(new string('x', 300));
            console.LogError("{0} of {1}", 1, 2);
            // Without arguments the braces are plain text. Taken as a format, they would make
            // string.Format throw.
            console.LogError("{not a place}");
            Assert.Equal([length == 256 ? new string('x', 256) + "..." : new string('x', 300), "1 of 2", "{not a place}"], written);
            // Round one leaves 1000, round two leaves -5, which round three reads as 0. At 0 the
            // 300 letters stay whole, so it means no limit.
            console.MaxMessageLength = length == 256 ? 1000 : -5;
        }
    }
}
