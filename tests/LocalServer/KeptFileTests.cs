using Brindlemor.LocalServer;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class KeptFileTests
{
    [Fact]
    public async System.Threading.Tasks.Task Only_the_player_reads_what_is_kept_of_him()
    {
        if (OperatingSystem.IsWindows()) return;
        await using var client = await ServerClient.StartAsync();
        await client.OrderAsync("/web/feedback/send", """{"text":"Call+me"}""");
        await client.TurnAsync(25);
        string[] files = [.. client.Files("player.json*"), .. client.Files("brindlemor.json*"), .. client.Files("Feedback.txt")];
        Assert.Equal(5, files.Length);
        foreach (var file in files) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    [Fact]
    public void A_file_that_is_busy_at_the_end_is_written_a_moment_later()
    {
        using var folder = new TemporaryFolder();
        var servers = LocalServers.Start(new() { ContentFolder = folder.Path, WorldFolder = folder.Path, FirstWorld = "brindlemor" });
        Directory.CreateDirectory(folder["brindlemor.json.new"]);
        using var scanner = new Timer(_ => Directory.Delete(folder["brindlemor.json.new"]), null, 200, Timeout.Infinite);
        servers.Dispose();
        Assert.True(File.Exists(folder["brindlemor.json"]));
    }
}
