using System.Globalization;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.Game.GameLogic;
using Brindlemor.Tests.LocalServer;
using Xunit;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>
/// Whatever is pressed, and whatever the line does: nothing breaks, there is always a way on, and in the end the game shows what the
/// servers know. RESTLESS=seed:minutes plays one that long.
/// </summary>
public sealed class RestlessPlayerTests
{
    public static TheoryData<int, double> Runs
    {
        get
        {
            var wanted = Environment.GetEnvironmentVariable("RESTLESS")?.Split(':');
            return wanted is [var seed, var minutes]
                ? new() { { int.Parse(seed, CultureInfo.InvariantCulture), double.Parse(minutes, CultureInfo.InvariantCulture) } }
                : new() { { 1, 4 }, { 2, 4 }, { 3, 4 } };
        }
    }

    [Theory]
    [MemberData(nameof(Runs))]
    public void Whatever_is_pressed_nothing_breaks_and_everything_heals(int seed, double minutes)
    {
        using var game = new TestGame(isNew: seed % 5 == 0);
        if (seed % 2 == 1 && seed % 5 != 0) GreatRealm.Found(game.Servers.World);
        var random = new Random(seed);
        var player = new RestlessPlayer(game, random);
        var fate = new Fate(game, random);
        var line = new RoughLine(game, seed);
        game.Held = () => line.Held;
        game.Servers.Line = line.Pass;
        if (Environment.GetEnvironmentVariable("RESTLESS_PLACES") != null)
        {
            game.Stage.Log.Written += (level, text) => { lock (player.Deeds) player.Deeds.Add($"    {level} {text}"); };
            line.Told = text => { lock (player.Deeds) player.Deeds.Add($"    {text}"); };
            game.Api.LogEnabled = true;
            ((Brindlemor.Game.App.GameConsole)Brindlemor.Game.Foundation.Application.TavroAppRoot.AppTools!.Console).IsVerbose = true;
        }
        var end = game.Clock.GetUtcNow().AddMinutes(minutes);
        try
        {
            game.Step(random.Next(8));
            while (game.Clock.GetUtcNow() < end)
            {
                line.Roughness = random.Next(3) switch { 0 => 0, 1 => 0.05, _ => 0.3 };
                player.Deeds.Add($"The line's roughness is {line.Roughness}");
                line.HarmEvents();
                for (var i = random.Next(20, 100); i > 0; i--)
                {
                    if (line.Roughness > 0 && random.Next(40) == 0)
                    {
                        player.Deeds.Add("The line breaks");
                        game.CutSockets();
                    }
                    if (random.Next(20) == 0) player.Deeds.Add(fate.Strike());
                    player.Act();
                    CheckLog();
                }
                line.Roughness = 0;
                player.Deeds.Add("The line is good again");
                game.Step(30);
                Assert.True(player.FindMap(), "He finds no way back to a map");
                if (GameInfo.Instance is { } world) Heal.Check(game, world);
                CheckLog();
            }
        }
        catch (Exception error)
        {
            if (Environment.GetEnvironmentVariable("RESTLESS_PLACES") is { } f) File.WriteAllLines(f + seed, player.Deeds);
            throw new Xunit.Sdk.XunitException($"""
                Seed {seed}: {error.Message}
                {string.Join('\n', player.Deeds.Where(deed => deed[0] != ' ').TakeLast(25))}
                Screens: {string.Join(", ", game.Screens.States.Select(state => state.Name))}
                Reads: {player.Seen}
                Harms: {string.Join(", ", line.Harms)}
                """, error);
        }
        finally
        {
            if (Environment.GetEnvironmentVariable("RESTLESS_PLACES") is { } file)
                File.AppendAllLines(file, player.Places.Select(place => $"{place.Key} {place.Value}"));
        }

        // That a login fails on such a line is no fault; an exception that a guard had to catch is one.
        void CheckLog() => Assert.DoesNotContain(game.Errors, error => error.Contains("   at ", StringComparison.Ordinal));
    }
}
