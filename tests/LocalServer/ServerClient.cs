using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using Brindlemor.LocalServer;
using Brindlemor.Tests.Engine;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>
/// Local servers whose clock a test turns, and a client that shares nothing with them: it reads and writes plain texts.
/// </summary>
public sealed class ServerClient : IAsyncDisposable
{
    private const int LongTurn = 60;

    private readonly TemporaryFolder _folder;
    private readonly HttpClient _http = new();
    private readonly List<ClientWebSocket> _sockets = [];
    private readonly List<JsonNode> _frames = [];
    private string _world = "";
    private ToldRecords _told = new();

    private ServerClient(TemporaryFolder folder, TestClock clock, LocalServers servers) => (_folder, Clock, Servers) = (folder, clock, servers);

    public LocalServers Servers { get; private set; }

    public TestClock Clock { get; }

    public string Token { get; private set; } = "";

    public JsonNode Login { get; private set; } = new JsonObject();

    /// <summary>The paths of all orders that were carried out.</summary>
    public HashSet<string> Orders { get; } = [];

    /// <summary>All events and chat answers, in the order in which they came.</summary>
    public JsonNode[] Frames
    {
        get
        {
            lock (_frames) return [.. _frames];
        }
    }

    public static async ValueTask<ServerClient> StartAsync(int seed = 1)
    {
        var folder = new TemporaryFolder();
        var clock = new TestClock();
        var client = new ServerClient(folder, clock, StartServers(folder, clock, seed, "brindlemor"));
        await client.LogInAsync();
        return client;
    }

    /// <summary>Starts the servers again some time after they were killed: what they had not written down yet is gone.</summary>
    /// <param name="secondsLater">How long nobody played.</param>
    /// <param name="changed">What stands in some files then, by their names; a file without a text is gone.</param>
    public ValueTask RestartAsync(double secondsLater, params (string File, string? Text)[] changed) => RestartAsync(secondsLater, true, changed);

    /// <inheritdoc cref="RestartAsync(double, (string, string?)[])"/>
    public async ValueTask RestartAsync(double secondsLater, bool logsIn, params (string File, string? Text)[] changed)
    {
        var kept = Files("*.json").ToDictionary(file => file, File.ReadAllText);
        Servers.Dispose();
        foreach (var (file, text) in kept) await File.WriteAllTextAsync(file, text);
        foreach (var (file, text) in changed)
        {
            // Otherwise it would serve.
            File.Delete(_folder[$"{file}.before"]);
            if (text == null) File.Delete(_folder[file]);
            else await File.WriteAllTextAsync(_folder[file], text);
        }
        Clock.Advance(secondsLater);
        Servers = StartServers(_folder, Clock, seed: 2);
        _world = new Uri(Servers.Address, new Uri(_world).AbsolutePath).AbsoluteUri;
        if (logsIn) await LogInAsync();
    }

    /// <summary>Starts other servers with the same world.</summary>
    public void StartSecond() => StartServers(_folder, Clock, seed: 1).Dispose();

    /// <summary>Logs in to the main server alone, and returns what it says.</summary>
    public async ValueTask<JsonNode> LogInToMainAsync()
    {
        Token = "";
        var main = await OrderAsync("/api/v10001/main/main/login", "{}");
        Token = (string)main["token"]!;
        return main;
    }

    public async ValueTask LogInAsync()
    {
        var main = await LogInToMainAsync();
        // Who left the last world comes back to it.
        await EnterAsync((string?)main["user"]!["realmInfo"]!["worldUrl"] is { Length: > 0 } world ? world : _world);
    }

    /// <summary>Where the world of this name lies.</summary>
    public async ValueTask<string> GetWorldAsync(string name) =>
        (string)(await OrderAsync("/main/world/get-worlds"))["worlds"]!.AsArray().Single(world => (string?)world!["name"] == name)!["url"]!;

    /// <summary>Goes to the world at an address, perhaps with a hero from the bank.</summary>
    public async ValueTask EnterAsync(string world, string heroes = "")
    {
        (_world, _told) = (world, new ToldRecords());
        Login = await OrderAsync("/game/world/login", $$"""{"deviceId":"d","resources":{},"heroes":[{{heroes}}]}""");
        _sockets.Clear();
        var (main, chat) = (Login["wsInfo"]!, Login["wsChatInfo"]!);
        await OpenAsync($"ws://{main["wsAddress"]}/?{Token}");
        await OpenAsync($"ws://{chat["wsAddress"]}/?{Token}");
        await RestAsync();
    }

    public async ValueTask<JsonNode> AskAsync(string path, string? arguments = null)
    {
        Dictionary<string, string> form = new() { ["token"] = Token };
        if (arguments != null) form["jsonData"] = arguments;
        using var body = new FormUrlEncodedContent(form);
        using var answer = await _http.PostAsync(GetAddress(path), body);
        return JsonNode.Parse(await answer.Content.ReadAsStringAsync())!;
    }

    /// <summary>Gives an order that the rules allow, and returns the data of the answer.</summary>
    public async ValueTask<JsonNode> OrderAsync(string path, string? arguments = null)
    {
        var answer = await AskAsync(path, arguments);
        Assert.True((bool)answer["success"]!, $"{path} {arguments}: {answer["message"]}");
        path = path.Replace("/api/v10001", "", StringComparison.Ordinal);
        Orders.Add(path);
        var data = answer["data"] ?? new JsonObject();
        AnswerShapes.Check(path, data);
        // The main server counts for itself.
        if (path.StartsWith("/game/", StringComparison.Ordinal)) _told.Hear(data);
        _told.Check();
        return data;
    }

    public async ValueTask<string> GetRefusalAsync(string path, string? arguments = null)
    {
        var answer = await AskAsync(path, arguments);
        Assert.False((bool)answer["success"]!, $"{path} {arguments} was accepted");
        return (string)answer["message"]!;
    }

    /// <summary>Where a request goes: to the world that the player is in, or to the main server.</summary>
    public Uri GetAddress(string path) => path.StartsWith("/game/", StringComparison.Ordinal) ? new Uri(_world + path) : new Uri(Servers.Address, path);

    public async ValueTask<string> GetFileAsync(string url) => await _http.GetStringAsync(new Uri(url));

    /// <summary>Sends a request through the chat socket and waits for its answer.</summary>
    public async ValueTask<JsonNode> ChatAsync(string path, int requestId, string? arguments = null)
    {
        var data = arguments == null ? "" : $",\"jsonData\":{arguments}";
        var frame = $$"""{"url":"{{GetAddress(path)}}","requestId":{{requestId}},"token":"{{Token}}"{{data}}}""";
        await _sockets[1].SendAsync(Encoding.UTF8.GetBytes(frame), WebSocketMessageType.Text, true, default);
        return await WaitForAsync(() => Array.Find(Frames, answer => (int?)answer["requestId"] == requestId));
    }

    /// <summary>Turns the clock; when this ends, everything that was sent meanwhile has been read. The servers play long times in one go.</summary>
    public async ValueTask TurnAsync(int seconds)
    {
        if (seconds > LongTurn) Clock.Leap(seconds);
        else Clock.Advance(seconds);
        await RestAsync();
        // What is said of a change alone doesn't show what the record was before.
        _told.Hear((await AskAsync("/game/realm/sync"))["data"]);
        _told.Check();
    }

    public string[] Files(string pattern) => Directory.GetFiles(_folder.Path, pattern);

    public IEnumerable<JsonNode> Events(string name) => Frames.Where(frame => (string?)frame["event"] == name).Select(frame => frame["data"]!);

    /// <summary>All that the player sees of the part of the map round the capital.</summary>
    public ValueTask<JsonNode> LookAsync(int distance = 10)
    {
        var capital = Login["user"]!["realmInfo"]!["capital"]!;
        var (x, y) = ((int)capital["x"]!, (int)capital["y"]!);
        return OrderAsync("/game/map/set-tile-view-rect", FormattableString.Invariant($$"""
            {"viewRect": {
              "leftTopCorner": {"x": {{x - distance}}, "y": {{y - distance}} },
              "rightBottomCorner": {"x": {{x + distance}}, "y": {{y + distance}} }
            } }
            """));
    }

    public async ValueTask DisposeAsync()
    {
        Servers.Dispose();
        _http.Dispose();
        foreach (var socket in _sockets) socket.Dispose();
        _folder.Dispose();
        await ValueTask.CompletedTask;
    }

    /// <param name="firstWorld">Later on the player is known.</param>
    private static LocalServers StartServers(TemporaryFolder folder, TestClock clock, int seed, string firstWorld = "") =>
        LocalServers.Start(new LocalServerOptions
        {
            ContentFolder = folder.Path,
            WorldFolder = folder.Path,
            FirstWorld = firstWorld,
            Clock = clock,
            Random = new Random(seed),
            // A disk that is full is nobody's mistake, and no more is a file that has gone bad.
            Failed = error =>
            {
                if (error is not (IOException or UnauthorizedAccessException or InvalidDataException)) throw new InvalidOperationException("The servers made a mistake", error);
            },
        });

    private static async ValueTask<T> WaitForAsync<T>(Func<T?> find)
        where T : class
    {
        for (var began = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(began) < Patience.Longest;)
        {
            if (find() is { } found) return found;
            await System.Threading.Tasks.Task.Delay(1);
        }
        throw new TimeoutException("The servers did not come to rest");
    }

    private async ValueTask RestAsync()
    {
        await WaitForAsync(() => Servers.IsIdle ? this : null);
        _told.Check();
    }

    private async ValueTask OpenAsync(string address)
    {
        var socket = new ClientWebSocket();
        _sockets.Add(socket);
        await socket.ConnectAsync(new Uri(address), default);
        _ = ReadAsync(socket, _told);
    }

    private void Receive(JsonNode frame)
    {
        lock (_frames) _frames.Add(frame);
    }

    private async System.Threading.Tasks.Task ReadAsync(ClientWebSocket socket, ToldRecords told)
    {
        var message = new MemoryStream();
        var buffer = new byte[16384];
        try
        {
            while (await socket.ReceiveAsync(buffer, default) is { MessageType: WebSocketMessageType.Text } part)
            {
                message.Write(buffer, 0, part.Count);
                if (!part.EndOfMessage) continue;
                var frame = JsonNode.Parse(message.ToArray())!;
                // Of a chest that is gone the game hears what found room; its record has had its day.
                if ((string?)frame["event"] != "BonusChestsCollected") told.Hear(frame["data"]);
                Receive(frame);
                message.SetLength(0);
            }
        }
        catch (WebSocketException)
        {
            // The servers are gone.
        }
    }
}
