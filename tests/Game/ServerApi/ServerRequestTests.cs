/*
 * Checks how requests end when things go wrong: broken answers, dead connections, old sessions,
 * slow parsing, late chat replies and missing sockets, and also what is signed and what is logged.
 * Most tests log in through the fixture, script the server's Answer, start requests and run frames
 * with Ended until they complete. Status and StatusText tell how a request ended, while Told shows
 * whether the game heard of it as an event. A handler is set only after LogIn, so Told holds what
 * happened from then on.
 */
using System.Text.Json.Nodes;
using Brindlemor.Engine;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.ServerApi;
using Brindlemor.Game.ServerApi.Requests;
using Brindlemor.GameCommon.Serialization;
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

public sealed class ServerRequestTests : ServerApiFixture
{
    /// <summary>
    /// The row with two tiles of id 1 is valid JSON but still fails, because an id may not occur
    /// twice in a list.
    /// </summary>
    [Theory]
    [InlineData("", "Failed to parse JSON string")]
    [InlineData("<h1>Sorry</h1>", "Failed to parse JSON string")]
    [InlineData("{}", "No error status present in response")]
    [InlineData("""{"success":"perhaps","data":{}}""", "perhaps")]
    [InlineData("""{"success":true,"data":{"tiles":[{"id":1},{"id":1}]}}""", "tiles")]
    [InlineData("""{"success":true,"data":{"tiles":[{"id":1}""", "")]
    [InlineData("""{"success":false}""", "")]
    public void Garbage_in_place_of_an_answer_fails_its_request_alone(string answer, string reason)
    {
        LogIn();
        Api.EventHandler = Receiver;
        Server.Answer = path => path == "/game/realm/sync" ? answer : """{"success":true,"data":{"id":7}}""";
        // Both requests are under way before either is waited for, so the broken answer to one
        // could disturb the other if they shared anything.
        var (sync, world) = (Api.Sync(), Api.GetWorldInfo());
        Assert.Equal(AsyncOperationStatusId.Failure, Ended(sync).Status);
        Assert.StartsWith("Sync response error: ", sync.StatusText, StringComparison.Ordinal);
        Assert.Contains(reason, sync.StatusText, StringComparison.Ordinal);
        Assert.Equal(7, Ended(world).Result.Id);
        // An unreadable answer is no loss of connection, so no Disconnect may be told.
        Assert.Empty(Told);
    }

    [Fact]
    public void A_server_that_dies_in_the_middle_of_answers_is_reported_once_for_each_login()
    {
        for (var login = 0; login < 2; login++)
        {
            LogIn();
            Api.EventHandler = Receiver;
            // A null answer makes the server promise 1000 bytes, send fewer and abort, which
            // reaches the client as an HTTP error.
            Server.Answer = _ => null;
            IServerRequest[] requests = [Api.Sync(), Api.GetRealmStatistics(), Api.LoadAssetsManifest()];
            foreach (var request in requests)
            {
                Assert.Equal(AsyncOperationStatusId.Failure, Ended(request).Status);
                Assert.StartsWith($"{request.Name} HTTP error: ", request.StatusText, StringComparison.Ordinal);
            }
            // Three requests fail in each round but add one line together. Told is not emptied in
            // between, so it holds one line after the first login and two after the second, which
            // shows that a new login arms the report again.
            Assert.Equal(Enumerable.Repeat("Disconnect disconnect.no_internet_connection 0", login + 1), Told);
        }
    }

    [Fact]
    public void What_was_asked_before_a_login_does_not_end_the_session_after_it()
    {
        LogIn();
        using var gate = new ManualResetEventSlim();
        Server.Answer = _ =>
        {
            // Holds the answer back on the server until the test has logged in for the second
            // time.
            gate.Wait();
            return null;
        };
        var old = Api.Sync();
        // The question must be on the server before LogIn replaces Answer, or it would not be the
        // one that is held back.
        Until(() => Server.Questions.Last().Path == "/game/realm/sync");
        LogIn();
        Api.EventHandler = Receiver;
        // Only now does the old request break, with the new session and its handler in place. It
        // fails on its own and must not tell the game of a Disconnect.
        gate.Set();
        Assert.StartsWith("Sync HTTP error: ", Ended(old).StatusText, StringComparison.Ordinal);
        Assert.Empty(Told);
    }

    [Fact]
    public void Answers_after_the_end_of_the_session_end_their_requests_too()
    {
        LogIn();
        var request = Api.Sync();
        Api.Disconnect();
        // The tuple is evaluated from left to right, so Ended has run the request to its end
        // before StatusText is read.
        Assert.Equal((AsyncOperationStatusId.Failure, "Sync response error: "), (Ended(request).Status, request.StatusText));
    }

    [Fact]
    public void An_answer_that_takes_too_long_to_read_is_given_up_and_blocks_no_other()
    {
        using var parser = new BackgroundDeserializator(Stage.Time);
        using var gate = new ManualResetEventSlim();
        // The job blocks its reader until the gate opens, which stands for an answer that takes
        // too long.
        var slow = new BackgroundDeserializationArgs(() =>
        {
            gate.Wait();
            return new ServerDataContext { IsSuccess = true, Timestamp = 1 };
        });
        var broken = new BackgroundDeserializationArgs(() => throw new InvalidDataException("broken"));
        var quick = new BackgroundDeserializationArgs(() => new ServerDataContext { IsSuccess = true, Timestamp = 2 });

        var first = Api.StartRoutine(parser.DeserializeAsync(slow));
        // The limit lies between 29.5 and 30.5 seconds of the game's time. The gate is still
        // closed, so the routine ends although the job itself has not.
        Pass(29.5f);
        Assert.False(first.IsDone);
        Pass(1);
        Assert.True(first.IsDone && slow.IsGivenUp);

        // Both jobs are started while the slow one is still blocked. Once the gate opens they must
        // finish with results of their own.
        var others = new[] { broken, quick }.Select(job => Api.StartRoutine(parser.DeserializeAsync(job))).ToList();
        gate.Set();
        Until(() => others.TrueForAll(r => r.IsDone), "both answers are read");
        // An exception in a job ends up as the Error of its context. Timestamp 2 shows that the
        // quick job did not receive the slow one's result, which carries 1.
        Assert.Equal(("broken", 2L, false), (broken.DataContext.Error, quick.DataContext.Timestamp, quick.IsGivenUp));
    }

    [Fact]
    public void A_late_answer_in_the_chat_is_never_taken_for_that_to_the_next_question()
    {
        // Has to be set before OpenSockets, because the login answer carries it to the client.
        // With 100 the chat may stay silent for longer than the 70 seconds passed below, so the
        // question times out and not the socket.
        Server.Silence = 100;
        OpenSockets();
        // Lines are kept in the order of opening: the main socket is 0 and the chat is 1.
        var chat = Server.Lines[1];
        var late = Api.SendMessage(5, "Hail");
        var question = Heard(chat);
        Pass(70);
        Assert.Equal("SendMessage error: Timed out", late.StatusText);

        var next = Api.MuteUsers(5, true);
        var nextQuestion = Heard(chat);
        // The late answer goes out first and with user 5. If answers were matched by order instead
        // of requestId, the second question would end with 5 and not 6.
        Answer(chat, question, 5);
        Answer(chat, nextQuestion, 6);
        Assert.Equal(6, Ended(next).Result.UserId);
        Assert.Equal(AsyncOperationStatusId.Failure, late.Status);
    }

    [Fact]
    public void Without_a_chat_questions_for_it_fail_at_once()
    {
        LogIn();
        // StatusText is read without running a frame, so the request must have failed by the time
        // the call returns. The same holds below, after open sockets are dropped.
        Assert.Equal("GetChatOnlineStatus socket error", Api.GetChatOnlineStatus().StatusText);
        OpenSockets();
        Api.DropSocketConnection();
        Assert.Equal("GetChatOnlineStatus socket error", Api.GetChatOnlineStatus().StatusText);
    }

    [Fact]
    public void Feedback_is_signed_and_escaped_and_needs_no_login()
    {
        Server.Answer = _ => """{"success":true}""";
        Assert.True(Ended(Api.SendFeedback(7, "Ada", "a@b.c", "So \"good\"\n100% й~")).IsCompletedSuccessfully);
        Assert.True(Server.Questions.TryDequeue(out var question));
        Assert.Equal(("/api/w1/web/feedback/send", "hash jsonData"), (question.Path, string.Join(' ', question.Fields.Keys)));
        // The text is escaped as in a web form, inside the JSON: a space becomes a plus, a quote
        // %22, a line break %0a, and the Cyrillic letter its two UTF-8 bytes in lower-case hex,
        // while the tilde stays.
        Assert.Equal(
            $$"""{"user":{"id":7,"name":"Ada","email":"a@b.c","deviceId":"{{DeviceId}}","deviceType":"windowsDesktop"}"""
                + ""","text":"So+%22good%22%0a100%25+%d0%b9~"}""",
            question.Fields["jsonData"]);
        Assert.Equal(new CryptographicService(new string('0', 40)).GetFeedbackHashString(question.Fields["jsonData"]), question.Fields["hash"]);
    }

    [Fact]
    public void The_log_shows_requests_and_answers_but_no_secret()
    {
        // Switched on before the login, so that the answer with the token t1 passes through the
        // log too.
        Api.LogEnabled = true;
        OpenSockets();
        Ended(Api.RegisterEmail("a@b.c", "pass-word"));
        Ended(Api.InitializePushNotifications("push-token"));
        Ended(Api.SendFeedback(7, "Ada", "a@b.c", "Hail"));
        Ended(Api.LoginWorld(DeviceId, Server.Address, default, null));
        Ended(Api.UpgradeBuilding(17));
        Server.Lines[0].Cut();
        Until(() => Told.Count > 0, "the end of the connection is noticed");

        var log = string.Join('\n', Log);
        // These lines must be present, which keeps the search for secrets below from passing on an
        // empty log.
        Assert.Contains($"[ServerApi]: UpgradeBuilding request (POST), URL='{Server.Address}/game/building/upgrade', jsonData='{{\"buildingId\":17}}'", log);
        Assert.Contains("[ServerApi]: UpgradeBuilding response: '{\"success\":true}'", log);
        Assert.Contains("WebSocket.Main(1) connection has been closed unexpectedly", log);
        foreach (var secret in new[] { "t1", "pass-word", "push-token", DeviceId, ServerSettings.Load().InitialSessionToken })
            Assert.DoesNotContain(secret, log, StringComparison.Ordinal);
    }

    /// <summary>
    /// Runs frames while it waits and takes the question off the queue, so a second call gives the
    /// next one.
    /// </summary>
    private JsonNode Heard(ScriptedServer.Line line)
    {
        JsonNode? frame = null;
        Until(() => line.Heard.TryDequeue(out frame), "the question arrives");
        return frame!;
    }

    /// <summary>
    /// Sends the question's own requestId back, by which the client finds the request. The closing
    /// braces stand apart because two in a row would end an interpolation in this kind of string.
    /// </summary>
    private static void Answer(ScriptedServer.Line line, JsonNode question, int userId) =>
        line.Say($$"""{"requestId":"{{question["requestId"]}}","success":true,"data":{"userId":{{userId}} } }""");
}
