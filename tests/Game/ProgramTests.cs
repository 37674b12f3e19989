/*
 * Starts the built game as a process of its own and judges it from outside, by its exit code, its
 * standard error and the files in its data folder. A test sets the program and arguments where it
 * needs others, then calls Start, which directs the data and cache folders to a temporary one and
 * remembers the process. Most tests then wait in EndOf before they look at the outcome. Dispose
 * ends what still runs before it removes the folder.
 */
using System.Diagnostics;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.App;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Tests.Engine;
using Xunit;

namespace Brindlemor.Tests.Game;

/// <summary>The program itself, as players start it and as systems end it.</summary>
public sealed class ProgramTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();
    private string _program = typeof(AppRoot).Assembly.Location;
    private string[] _arguments = [];
    private Process? _game;

    /// <summary>
    /// The test framework makes a new instance for each test case, so this is asked before each,
    /// and the fields begin afresh.
    /// </summary>
    public ProgramTests() => Assert.SkipUnless(OperatingSystem.IsLinux() && Display.IsThere, "Driver and signals are those of Linux");

    public void Dispose()
    {
        // Of a test that failed, it still runs.
        _game?.Kill();
        // Kill doesn't wait for the end; without this the game could still write into the folder
        // while it is being deleted.
        _game?.WaitForExit();
        _game?.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public async Task Without_the_OpenGL_that_it_needs_it_says_so()
    {
        // Mesa then reports OpenGL 2.1, which is below the 3.3 that the message has to name.
        var game = Start(("MESA_GL_VERSION_OVERRIDE", "2.1"));
        Assert.Equal(1, await EndOf(game));
        Assert.Contains("OpenGL 3.3", await game.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken), StringComparison.Ordinal);
    }

    /// <summary>
    /// By the syntax of URIs game.example:8080 is an absolute address with the scheme game.example,
    /// so a check that it merely parses wouldn't be enough.
    /// </summary>
    [Theory]
    [InlineData("game.example:8080")]
    [InlineData("ftp://game.example")]
    [InlineData("")]
    public async Task Whoever_gives_it_no_web_address_is_told_how_one_looks(string address)
    {
        _arguments = ["--server", address];
        var game = Start();
        Assert.Equal(1, await EndOf(game));
        Assert.Contains("--server http://", await game.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken), StringComparison.Ordinal);
    }

    /// <summary>
    /// The copy has only the folder in the second argument, and the message must name the other.
    /// The closing » ties that name to the end of a quoted path. The third case lacks the server
    /// folder as well but names a server, so it fails later, at OpenGL.
    /// </summary>
    [Theory]
    [InlineData("/resources»", "server")]
    [InlineData("/server»", "resources")]
    // On other servers it gets as far as its window.
    [InlineData("OpenGL", "resources", "--server", "http://game.example")]
    public async Task A_copy_without_one_of_its_folders_tells_the_player_which_in_his_language(string told, string copied, params string[] arguments)
    {
        // GetFiles doesn't go into subfolders, so neither of the two comes along; the one made
        // next is empty.
        foreach (var file in Directory.GetFiles(AppContext.BaseDirectory)) File.Copy(file, _folder[Path.GetFileName(file)]);
        Directory.CreateDirectory(_folder[copied]);
        (_program, _arguments) = (_folder[Path.GetFileName(_program)], arguments);
        var game = Start(("LC_ALL", "ru_RU.UTF-8"), ("MESA_GL_VERSION_OVERRIDE", "2.1"));
        Assert.Equal(1, await EndOf(game));
        Assert.Contains(told, await game.StandardError.ReadToEndAsync(TestContext.Current.CancellationToken), StringComparison.Ordinal);
    }

    [Fact]
    public async Task When_its_terminal_closes_it_puts_everything_away()
    {
        // Of a player who is let in at once, there is something to put away.
        var data = Directory.CreateDirectory(Path.Combine(_folder.Path, "Brindlemor"));
        // Has to be there before the start, in the folder that Start gives as XDG_DATA_HOME.
        File.WriteAllText(Path.Combine(data.FullName, "preferences.json"), $$"""{"{{MainMenuState.UserAgreementSettingKey}}":"1"}""");
        var game = Start();
        var world = Path.Combine(data.FullName, "world", "player.json");
        Assert.True(Patience.Sees(() => File.Exists(world) || game.HasExited), "The player is never kept");
        // Whatever is there at the end was thus written after this point, so the last check proves
        // a new save.
        File.Delete(world);
        using (var hangUp = Process.Start("sh", ["-c", $"kill -HUP {game.Id}"])) await hangUp.WaitForExitAsync(TestContext.Current.CancellationToken);
        // A process that the signal simply killed would give 128 + 1 = 129 instead of 0.
        Assert.Equal(0, await EndOf(game));
        Assert.True(File.Exists(world));
    }

    [Fact]
    public void Where_NET_does_without_the_systems_languages_it_still_speaks_that_of_the_player()
    {
        var game = Start(("DOTNET_SYSTEM_GLOBALIZATION_INVARIANT", "1"), ("LC_ALL", "ru_RU.UTF-8"));
        var preferences = Path.Combine(_folder.Path, "Brindlemor", "preferences.json");
        var isRussian = () => File.Exists(preferences) && File.ReadAllText(preferences).Contains("ru-RU", StringComparison.Ordinal);
        // The game doesn't end by itself here; its exit only cuts the wait short and fails the
        // test. Dispose stops it.
        Assert.True(Patience.Sees(() => isRussian() || game.HasExited) && !game.HasExited);
    }

    private static async Task<int> EndOf(Process game)
    {
        // A game that hangs gives a timeout here instead of holding up the whole run.
        await game.WaitForExitAsync(TestContext.Current.CancellationToken).WaitAsync(Patience.Longest, TestContext.Current.CancellationToken);
        return game.ExitCode;
    }

    private Process Start(params ReadOnlySpan<(string Name, string Value)> environment)
    {
        // Tests that were started with nohup would hand on to the game that it doesn't hear when its terminal closes.
        var start = new ProcessStartInfo("env", ["--default-signal=HUP", "dotnet", _program, .. _arguments]) { RedirectStandardError = true };
        foreach (var (name, value) in environment) start.Environment[name] = value;
        start.Environment["XDG_DATA_HOME"] = start.Environment["XDG_CACHE_HOME"] = _folder.Path;
        // Only the latest process is remembered for Dispose, so a test may start one. As env
        // replaces itself with dotnet, the process id is that of the game, which the hang-up
        // signal relies on.
        return _game = Process.Start(start)!;
    }
}
