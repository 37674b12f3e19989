/*
 * Connects WebSocketClient to a TestServer and compares the order in which its events come. Client
 * writes each event as a line into _told, a collection that is safe to fill from another thread,
 * and Next takes the lines out one by one. Connected already takes the "opened" line, so a test
 * begins with whatever follows it. Heard only raises a counter, which keeps pings out of the
 * lines.
 */
using System.Collections.Concurrent;
using Brindlemor.Engine.Web;
using Xunit;

namespace Brindlemor.Tests.Engine.Web;

public sealed class WebSocketClientTests(TestServer server) : IClassFixture<TestServer>
{
    private readonly BlockingCollection<string> _told = [];
    private int _heard;

    [Fact]
    public void Texts_come_and_go_in_order_and_pings_are_heard()
    {
        using var socket = Connected();
        // In UTF-8 this is 400,000 bytes, which must come out as one text however many pieces they
        // arrive in.
        var large = new string('я', 200_000);
        foreach (var text in new[] { "one", "two", large }) socket.Send(text);
        foreach (var text in new[] { "one", "two", large }) Assert.Equal($"Text {text}", Next());

        var heard = _heard;
        // The test sends nothing here, so four more signs of life must be pings, and none of them
        // may show up as a text.
        Assert.True(Patience.Sees(() => _heard > heard + 3));
        Assert.Empty(_told);

        socket.Send("last");
        // The answer to "last" must still be told before the closing, and the socket must be shut
        // once this returns.
        socket.Close(wait: true);
        Assert.False(socket.IsOpen);
        Assert.Equal(["Text last", "closed 1000 "], [Next(), Next()]);
    }

    /// <summary>
    /// A proper farewell gives only "closed" with the server's code and reason. A broken line gives
    /// "failed" first and then 1006, the code for an end without a close frame.
    /// </summary>
    [Theory]
    [InlineData("leave", "closed 4001 as you wish")]
    [InlineData("drop", "failed", "closed 1006 ")]
    public void A_server_that_ends_the_connection_is_told_of(string order, params string[] told)
    {
        using var socket = Connected();
        socket.Send(order);
        foreach (var expected in told) Assert.Equal(expected, Next());
        Assert.False(socket.IsOpen || socket.IsConnecting);
    }

    [Fact]
    public void A_server_that_does_not_say_good_bye_is_left()
    {
        using var socket = Connected();
        socket.Send("ignore");
        // The server won't answer the farewell, so the client must end by itself and report the
        // code it was given.
        socket.Close(1005);
        Assert.False(socket.IsOpen);
        Assert.Equal("closed 1005 ", Next());
    }

    [Theory]
    [InlineData("ws://127.0.0.1:1/")]
    [InlineData("http://127.0.0.1/")]
    [InlineData("/nowhere")]
    public void A_connection_that_never_comes_about_ends_like_one_that_broke(string address)
    {
        using var socket = Client(address.StartsWith('/') ? server.SocketAddress + address : address);
        socket.Connect();
        Assert.Equal(["failed", "closed 1006 "], [Next(), Next()]);
    }

    private WebSocketClient Connected()
    {
        var socket = Client($"{server.SocketAddress}/socket?token");
        socket.Connect();
        Assert.True(socket.IsConnecting || socket.IsOpen);
        Assert.Equal("opened", Next());
        Assert.True(socket.IsOpen);
        return socket;
    }

    private WebSocketClient Client(string address)
    {
        var socket = new WebSocketClient(address);
        socket.Opened += () => _told.Add("opened");
        socket.Received += (kind, text) => _told.Add($"{kind} {text}");
        socket.Failed += _ => _told.Add("failed");
        socket.Closed += (code, reason) => _told.Add($"closed {code} {reason}");
        socket.Heard += () => _heard++;
        return socket;
    }

    /// <summary>
    /// After the longest wait "nothing" is returned, so a missing event shows as a failed
    /// comparison and not as a hang.
    /// </summary>
    private string Next() => _told.TryTake(out var next, Patience.Longest) ? next : "nothing";
}
