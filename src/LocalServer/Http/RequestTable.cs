using System.Text.Json;
using Brindlemor.LocalServer.World;

namespace Brindlemor.LocalServer.Http;

/// <summary>Leads each address of one server to what answers it. An answer is made while nothing else happens in any world.</summary>
/// <param name="clock">The time of all servers.</param>
/// <param name="token">What the game must show for everything but the two requests that need no login.</param>
/// <param name="failed">Told of errors.</param>
/// <param name="wake">Gives the world that is asked, in its present state; none for the main server.</param>
internal sealed class RequestTable(ServerClock clock, string token, Action<Exception> failed, Func<GameWorld>? wake = null)
{
    public const string Login = "/main/main/login";
    public const string Feedback = "/web/feedback/send";

    /// <summary>By path: does what was asked, then tells how to write the result.</summary>
    private readonly Dictionary<string, Func<JsonData, Action<JsonBody>?>> _requests = [];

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

    public bool Accepts(string shownToken) => shownToken == token;

    /// <param name="requestId">Comes back in answers that go through a socket; 0 for others.</param>
    public byte[] Answer(string path, string shownToken, JsonData arguments, int requestId = 0)
    {
        lock (clock.Gate)
        {
            var answer = new JsonBody();
            try
            {
                if (path is not (Login or Feedback) && !Accepts(shownToken)) throw new Refusal("Log in first");
                var world = wake?.Invoke();
                if (!_requests.TryGetValue(path, out var request)) throw new Refusal($"Unknown request {path}");

                var writeData = request(arguments);
                answer.Add("success", true).Add("timestamp", clock.NextStamp());
                writeData?.Invoke(answer);
                // What an order costs shows at once.
                world?.Treasury.PushChanges();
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
