using System.Security.Cryptography;
using System.Text.Json;
using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer.Http;

/// <summary>Leads each address to what answers it. An answer is made while nothing else happens in the world.</summary>
internal sealed class RequestTable(GameWorld world, Action<Exception> failed)
{
    /// <summary>By path: does what was asked, then tells how to write the result.</summary>
    private readonly Dictionary<string, Func<JsonData, Action<JsonBody>?>> _requests = [];

    /// <summary>What a game is told when it logs in, and must show for everything in the world.</summary>
    public string Token { get; } = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(20));

    /// <summary>A request whose answer carries data.</summary>
    public void Add<T>(string path, JsonKind<T> kind, Func<JsonData, T> run) => _requests.Add(path, arguments =>
    {
        var data = run(arguments);
        return answer => answer.Add("data", kind, data);
    });

    /// <summary>A request whose answer only tells that it was done.</summary>
    public void Add(string path, Action<JsonData> run) => _requests.Add(path, arguments =>
    {
        run(arguments);
        return null;
    });

    /// <param name="requestId">Comes back in answers that go through a socket; 0 for others.</param>
    public byte[] Answer(string path, string token, JsonData arguments, int requestId = 0)
    {
        lock (world.Gate)
        {
            world.CatchUp();
            var answer = new JsonBody();
            try
            {
                if (path.StartsWith("/game/", StringComparison.Ordinal) && token != Token) throw new Refusal("Log in first");
                if (!_requests.TryGetValue(path, out var request)) throw new Refusal($"Unknown request {path}");

                var writeData = request(arguments);
                answer.Add("success", true).Add("timestamp", world.NextStamp());
                writeData?.Invoke(answer);
            }
            catch (Exception error)
            {
                // A broken answer would end the player's session, a failed one does not.
                if (error is not (Refusal or JsonException)) failed(error);
                answer = new JsonBody().Add("success", false).Add("message", error.Message);
            }
            return (requestId > 0 ? answer.Add("requestId", requestId) : answer).ToUtf8();
        }
    }
}
