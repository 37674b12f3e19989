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
}
