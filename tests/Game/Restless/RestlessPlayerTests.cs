using System.Globalization;
using Brindlemor.GameCommon.World;
using Brindlemor.LocalServer.Store;
using Brindlemor.Tests.Game.GameLogic;
using Xunit;
using Xunit.Sdk;

namespace Brindlemor.Tests.Game.Restless;

/// <summary>
/// Whatever is pressed, and whatever the line does: nothing breaks, there is always a way on, and in the end the game shows what the
/// servers know. RESTLESS=seed:minutes plays one such game, as long as wanted, and keeps its diary.
/// </summary>
public sealed class RestlessPlayerTests
{
    private static readonly string[]? Wanted = Environment.GetEnvironmentVariable("RESTLESS")?.Split(':');

    public static TheoryData<int, double> Games => Wanted is [var seed, var minutes]
        ? new() { { int.Parse(seed, CultureInfo.InvariantCulture), double.Parse(minutes, CultureInfo.InvariantCulture) } }
        : new() { { 1, 3 }, { 2, 3 }, { 5, 3 } };

    [Theory]
    [MemberData(nameof(Games))]
    public void Whatever_is_pressed_nothing_breaks_and_everything_heals(int seed, double minutes)
    {
        using var game = new TestGame(isNew: seed % 5 == 0);
        if (seed % 5 is 1 or 3) GreatRealm.Found(game.Servers.World);
        var random = new Random(seed);
        var diary = new Diary(game, isFull: Wanted != null);
        var player = new RestlessPlayer(game, random, diary);
        var fate = new Fate(game, random);
        var line = new RoughLine(game, seed, diary);
        try
        {
            diary.Listen();
            game.Step(random.Next(8));
            for (var end = game.Clock.GetUtcNow().AddMinutes(minutes); game.Clock.GetUtcNow() < end;)
            {
                line.Worsen(random.Next(3) switch { 0 => 0, 1 => 0.05, _ => 0.3 });
                for (var i = random.Next(20, 100); i > 0; i--)
                {
                    if (random.Next(20) == 0) diary.Note(fate.Strike());
                    if (random.Next(40) == 0) line.Break();
                    player.Act();
                    CheckLog();
                }
                line.Heal();
                game.Step(30);
                Assert.True(player.FindMap(), "He finds no way back to a map");
                if (GameInfo.Instance is { } world) WorldComparison.Check(game, world);
                lock (game.Servers.World.Gate) Assert.True(new WorldCheck(game.Servers.World.State).IsWhole, "The next start would take the world for damaged");
                CheckLog();
            }
        }
        catch (Exception error)
        {
            throw new XunitException($"""
                Seed {seed}: {error.Message}
                {diary.End}
                Before him: {string.Join(", ", game.Screens.States.Select(state => state.Name))}; he reads: {player.Reads}
                """, error);
        }
        finally
        {
            diary.Keep($"{seed}");
        }

        // That a login fails on such a line is no fault; an exception that a guard had to catch is one.
        void CheckLog()
        {
            var fault = game.Errors.Find(error => error.Contains("   at ", StringComparison.Ordinal));
            Assert.True(fault == null, fault);
        }
    }
}
