using System.Text;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Brindlemor.Tests.Game;

/// <summary>Lets the small servers answer as those of other people may.</summary>
internal static class ForeignServers
{
    /// <param name="change">Changes the answer to a question, which it is given by its path, or gives another one.</param>
    public static void ChangeAnswers(this TestGame game, Func<string, JsonNode, string?> change) => game.Servers.Line = async (context, answer) =>
    {
        if (!HttpMethods.IsPost(context.Request.Method))
        {
            await answer();
            return;
        }
        var line = context.Response.Body;
        using var plain = new MemoryStream();
        context.Response.Body = plain;
        await answer();
        context.Response.Body = line;
        var node = JsonNode.Parse(plain.ToArray())!;
        var text = Encoding.UTF8.GetBytes(change(context.Request.Path.Value!, node) ?? node.ToJsonString());
        context.Response.ContentLength = text.Length;
        await line.WriteAsync(text);
    };

    /// <summary>Lets the answers of worlds be so many seconds under way. What worlds tell by themselves comes at once.</summary>
    public static void HoldUpAnswers(this TestGame game, int seconds)
    {
        var (door, held) = (new Lock(), 0);
        game.Held = () => Volatile.Read(ref held);
        game.Servers.Line = async (context, answer) =>
        {
            var line = context.Response.Body;
            using var text = new MemoryStream();
            context.Response.Body = text;
            await answer();
            context.Response.Body = line;
            if (context.Request.Path.Value!.Contains("/game/", StringComparison.Ordinal))
            {
                var arrival = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
                lock (door)
                {
                    game.Clock.CreateTimer(_ =>
                    {
                        Interlocked.Decrement(ref held);
                        arrival.SetResult();
                    }, null, TimeSpan.FromSeconds(seconds), Timeout.InfiniteTimeSpan);
                }
                Interlocked.Increment(ref held);
                await arrival.Task;
            }
            await line.WriteAsync(text.ToArray());
        };
    }
}
