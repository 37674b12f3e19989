/*
 * Walks once through the start of a session: log in to the main server, keep the token, then use
 * it to open the chat socket and send a request there. The token has to be set before the later
 * steps, as both the socket's address and the chat request carry it.
 */
using System.Net.WebSockets;
using System.Text;
using Brindlemor.LocalServer;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

public sealed class SessionTests
{
    [Fact]
    public async System.Threading.Tasks.Task A_game_logs_in_and_opens_its_sockets()
    {
        using var servers = LocalServers.Start(new LocalServerOptions { ContentFolder = ".", WorldFolder = ".", Random = new Random(1) });
        using var client = new ServerClient(servers);
        var login = (await client.AskAsync("/api/v10001/main/main/login", "{}"))["data"]!;
        client.Token = (string)login["token"]!;

        Assert.Equal("Player", (string?)login["user"]!["relation"]);
        Assert.False((bool)(await client.AskAsync("/game/realm/nonsense"))["success"]!);

        using var chat = new ClientWebSocket();
        await chat.ConnectAsync(new Uri($"ws://{login["wsChatInfo"]!["wsAddress"]}/?{client.Token}"), TestContext.Current.CancellationToken);
        await chat.SendAsync(
            Encoding.UTF8.GetBytes($$"""{"url":"{{servers.Address}}game/chat/online","requestId":7,"token":"{{client.Token}}"}"""),
            WebSocketMessageType.Text, true, TestContext.Current.CancellationToken);
        // The answer is read with a single call, so it must be the first thing to arrive and its
        // number must lie within 4096 bytes. The 7 is the number sent above, which ties the answer
        // to its request.
        var buffer = new byte[4096];
        var read = await chat.ReceiveAsync(buffer, TestContext.Current.CancellationToken);
        Assert.Contains("\"requestId\":7", Encoding.UTF8.GetString(buffer, 0, read.Count), StringComparison.Ordinal);
        await chat.CloseAsync(WebSocketCloseStatus.NormalClosure, null, TestContext.Current.CancellationToken);
    }
}
