/*
 * Checks how the game keeps its two sockets to the server alive: when silence ends them, when they
 * are tried again and when the game gives up. The tests open the sockets, let time run with Pass,
 * and speak or cut the line as the server through Server.Lines. What the game reports gathers in
 * Told, and the checks compare its texts.
 */
using Xunit;

namespace Brindlemor.Tests.Game.ServerApi;

public sealed class SocketTests : ServerApiFixture
{
    /// <summary>
    /// One of the two sockets asks with this path, so the count is 1 after OpenSockets and grows
    /// with each new attempt, refused ones included.
    /// </summary>
    private int Connections => Server.Questions.Count(q => q.Path == "/?t1");

    [Fact]
    public void A_silent_connection_is_closed_and_comes_back()
    {
        OpenSockets();
        Pass(4.9f);
        Assert.Empty(Told);
        Server.Lines[0].Say("""{"event":"UsersRemoved","data":{}}""");
        Until(() => Told.Count == 1, "the event is heard");
        // The event starts the silence afresh: 9.8 seconds after opening the connection still
        // holds, and 5.2 seconds after the event it has ended.
        Pass(4.9f);
        Assert.True(Api.IsConnected);
        Pass(0.3f);
        Assert.Equal("Disconnected False", Told[^1]);
        Assert.False(Api.IsConnected);

        Pass(9.5f);
        Assert.Equal(1, Connections);
        Pass(0.6f);
        Until(() => Told[^1] == "Connected", "the connection is back");
        Assert.Equal((true, 2), (Api.IsConnected, Connections));
    }

    [Fact]
    public void After_three_attempts_in_vain_the_connection_is_lost()
    {
        OpenSockets();
        Server.RefusesSockets = true;
        Server.Lines[0].Cut();
        // The first end is the cut itself and the next three are refused attempts, which makes
        // four connections in all.
        for (var attempt = 1; attempt <= 4; attempt++)
        {
            Until(() => Told.Count(t => t == "Disconnected False") == attempt, $"end {attempt} is noticed");
            Assert.Equal(attempt, Connections);
            Pass(10.1f);
        }
        Assert.Contains("Disconnect disconnect.no_internet_connection 0", Told);
        Pass(30);
        Assert.Equal(4, Connections);
    }

    [Fact]
    public void An_evening_may_have_many_short_breaks()
    {
        OpenSockets();
        // Five breaks are more than the three attempts, so a success has to start the count anew.
        for (var i = 1; i <= 5; i++)
        {
            Server.Lines.ForEach(line => line.Cut());
            Until(() => !Api.Sockets.Any(socket => socket.IsConnected || socket.IsWaiting), $"break {i} is noticed");
            Pass(10.1f);
            Until(() => Api.Sockets.All(socket => socket.IsConnected) && Told[^1] == "Connected", $"connected again after break {i}");
        }
        Assert.DoesNotContain(Told, told => told.StartsWith("Disconnect ", StringComparison.Ordinal));
    }

    [Fact]
    public void A_flood_of_events_waits_its_turn_and_loses_nothing()
    {
        OpenSockets();
        var (chat, question) = (Server.Lines[1], Api.MuteUsers(5, true));
        for (var i = 0; i < 3000; i++) chat.Say("""{"event":"UsersRemoved","data":{}}""");
        chat.Say("""{"requestId":1,"success":true,"data":{"userId":5}}""");
        var before = 0;
        Until(() =>
        {
            // No round may hear more than 1000 of the 3000 events.
            Assert.InRange(Told.Count - before, 0, 1000);
            before = Told.Count;
            return before == 3000;
        }, "all events are heard");
        Assert.Equal(5, Ended(question).Result.UserId);
    }

    [Fact]
    public void A_connection_dropped_on_purpose_tells_nothing_and_opens_again_when_asked()
    {
        OpenSockets();
        Api.DropSocketConnection();
        Pass(15);
        Assert.Equal((false, 1), (Api.IsConnected, Connections));
        Assert.Empty(Told);
        var opening = Api.InitializeSocketConnections();
        Until(() => opening.IsDone && Told.Contains("Connected"), "both sockets open");
        Assert.Equal(2, Connections);
    }
}
