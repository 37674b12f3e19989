/*
 * Checks that the game copes with dates in seconds, in milliseconds and with impossible ones.
 * ReadAll starts a game, lets Fill put dated things into the server's world, and has Change
 * rewrite the dates in the answers on their way to the game. It then visits the map, several
 * dialogs, the mailbox and the list of worlds, and gathers the texts found there. One test
 * compares two such readings, the other relies on the checks that ReadAll makes itself.
 */
using System.Text.Json.Nodes;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Users;
using Brindlemor.LocalServer.Rules;
using Brindlemor.LocalServer.World;
using Brindlemor.Tests.Game.Screens.Menu;
using Xunit;

namespace Brindlemor.Tests.Game.Screens;

/// <summary>Servers date worlds, shields and letters in seconds or milliseconds, and not always well.</summary>
public sealed class DateTests
{
    /// <summary>
    /// Three hours in seconds, 10,800, which is what the letters read as "3h 0m ago".
    /// </summary>
    private const int Age = 3 * 3600;

    [Fact]
    public void Dates_in_milliseconds_read_like_those_in_seconds()
    {
        // Dates as the server sends them; the reading in milliseconds must match it text by text.
        var inSeconds = ReadAll(date => date);
        Assert.Equal(inSeconds, ReadAll(date => 1000 * date));
        // One for each letter of Fill: the message, the offer and the report.
        Assert.Equal(3, inSeconds.Count(text => text == "3h 0m ago"));
        // A letter without a row reads as "", so this also notices a missing one.
        Assert.DoesNotContain("", inSeconds);
    }

    /// <summary>
    /// The texts do not matter here. What counts are the checks inside ReadAll: three letters, the
    /// full list of worlds, and no errors.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-1)]
    [InlineData(9_999_999_999)]
    [InlineData(long.MinValue)]
    [InlineData(long.MaxValue)]
    public void No_date_stops_a_frame_or_hides_what_comes_after_it(long date) => ReadAll(_ => date);

    /// <summary>What the player reads wherever something has a date.</summary>
    private static List<string> ReadAll(Func<long, long> change)
    {
        using var game = new TestGame();
        // Done before the game enters the world, as is the hook below, so that it meets these
        // dates from the start.
        Fill(game.Servers.World);
        game.ChangeAnswers((_, answer) =>
        {
            // The answer is changed in place.
            Change(answer, change);
            return null;
        });
        game.Await<GameMapState>();
        game.Step(1);
        var hud = game.View<GameUiBehaviour>().Host.GetInChildren<GameHud>(true)!;
        List<string> read = [hud.RemainingTimeOfWorld.Text, hud.ShieldBuffTimeCounter.ValueText.Text];

        game.Open<WorldInfoDialogState>(game.World.World);
        game.Step();
        var facts = game.View<WorldInfoDialogBehaviour>().Facts;
        read.AddRange([facts.WorldTime.Text, facts.TimeToEnd.Text]);
        Leave();
        game.Open<RatingDialogState>(new RatingDialogState.PushParams { ViewMode = RatingDialogViewModeId.RealmRating });
        game.Step();
        read.Add(game.View<RatingDialogBehaviour>().Subcaption.Text);
        // The map must be on top again, because the next line asks the top state for the mailbox.
        Leave();
        ((IGameAppTools)game.Screens.TopState!).OpenMailbox(1);
        game.Await<MailboxState>();
        game.Step();
        var letters = game.View<MailboxBehaviour>().NotificationContents.SelectMany(page => page.Places).ToList();
        read.AddRange(letters.Select(place => place.Row<NotificationBehaviour>()?.Parts.ReceivedAgoText.Text ?? ""));
        // An impossible date must not cost a letter its place.
        Assert.Equal(3, letters.Count);
        Leave();

        // The list of worlds can be reached only from outside, so this comes last.
        game.LeaveWorld();
        game.Click(game.View<QuiltarStartBehaviour>().World);
        game.FindWorld("Brindlemor");
        // The last one is over within the hour, and counts seconds.
        read.AddRange(game.GetWorlds().Select(row => row.Time.Text).SkipLast(1));
        // Counts the last world too, although its time was not read.
        Assert.Equal(WorldPlan.All.Count, game.GetWorlds().Count());
        Assert.Empty(game.Errors);
        return read;

        void Leave()
        {
            game.Screens.TopState!.Exit();
            game.Await<GameMapState>();
        }
    }

    private static void Fill(GameWorld world)
    {
        // Twice three hours, so the shield still runs while the game is read.
        world.Founding.Shield(2 * Age);
        var state = world.State;
        state.Messages.Add(Dated(new MessageInfoData { SenderUserId = 2, RecipientUserId = 1, Text = "Hello" }));
        state.Offers.Add(Dated(new DiplomacyOfferData { SenderUserId = 4, RecipientUserId = 1, Type = UserRelationTypeId.Ally }));
        state.Reports.Add(Dated(new BattleResultInfoData { AttackerUserId = 1, DefenderUserId = 3, Result = new BattleResult() }));

        // Gives a letter a fresh id and a date three hours back. It returns the letter's own type,
        // so the result fits the list it is added to.
        T Dated<T>(T news)
            where T : NotificationData
        {
            (news.Id, news.Version, news.CreateTime) = (world.NextId(), 1, state.Now - Age);
            return news;
        }
    }

    /// <summary>Heroes have a member of the same name that tells how long they take to come.</summary>
    private static void Change(JsonNode? node, Func<long, long> change)
    {
        if (node is JsonArray all)
        {
            foreach (var one in all) Change(one, change);
        }
        // Plain values and null end the search here, and so do arrays once their items are done.
        if (node is not JsonObject record) return;
        // The copy is needed because entries are replaced during the loop.
        foreach (var (name, value) in record.ToList())
        {
            // "startTime" and "createTimestamp" are changed wherever they stand, "createTime" only
            // beside "timeout" or "senderUserId". So { createTime: 5, senderUserId: 2 } becomes
            // 5000 in milliseconds, while a record with "createTime" alone keeps its 5.
            if (name is "startTime" or "createTimestamp" || name == "createTime" && (record.ContainsKey("timeout") || record.ContainsKey("senderUserId")))
                record[name] = change((long)value!);
            else Change(value, change);
        }
    }
}
