using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using Brindlemor.LocalServer;
using Brindlemor.Tests.Engine;

namespace Brindlemor.Tests.LocalServer;

/// <summary>Local servers with a clock that a test turns, and a plain client that only knows their texts.</summary>
public sealed class ServerClient : IDisposable
{
    private readonly HttpClient _http = new();

    public ServerClient(LocalServers servers) => Servers = servers;

    public LocalServers Servers { get; }

    public string Token { get; set; } = "";

    public async ValueTask<JsonNode> AskAsync(string path, string? arguments = null)
    {
        Dictionary<string, string> form = new() { ["token"] = Token };
        if (arguments != null)
            form["jsonData"] = arguments;
        using var body = new FormUrlEncodedContent(form);
        using var answer = await _http.PostAsync(new Uri(Servers.Address, path), body);
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
    }

    public void Dispose() => _http.Dispose();
}
