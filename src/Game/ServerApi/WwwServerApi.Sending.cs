/*
 * Builds, starts and logs the requests to the servers. A request method hands AskMain, AskWorld or
 * AskChat a path, a format for the answer and perhaps arguments; these add the server's address
 * and the session token, wrap the format with InEnvelope and give the request to Send, which
 * starts it. Address and token are taken from the shared session fields at that moment. Logins go
 * through LogIn instead, whose reader passes a successful answer on to Accept, which renews those
 * fields.
 */
using System.Runtime.CompilerServices;
using System.Text;
using Brindlemor.Engine;
using Brindlemor.Game.ServerApi.Requests;

namespace Brindlemor.Game.ServerApi;

// How the rows of the catalogue become requests, and what the log tells of them.
public sealed partial class WwwServerApi
{
    private const string LogEnabledKey = "ServerApi.LogEnabled";
    private const int LongestLoggedAnswer = 3500;

    /// <summary>The answer tells success or failure alone.</summary>
    private static readonly RecordFormat<ServerApiData.NoData> Nothing = [];

    /// <summary>They carry tokens, passwords or the id of the device, with which others could play in the player's name.</summary>
    private static readonly HashSet<string> SecretRequests =
    [
        "LoginMain", nameof(LoginWorld), nameof(RegisterEmailMain), nameof(RegisterEmail), nameof(InitializePushNotifications), nameof(SendFeedback),
    ];

    /// <summary>
    /// Setting it also writes the user settings, so OnInitialize must have run before; reading it
    /// touches the field alone.
    /// </summary>
    public bool LogEnabled
    {
        get;
        set => _userSettings.SetValue(LogEnabledKey, field = value);
    }

    internal void Log(LogLevel level, string text)
    {
        if (!LogEnabled) return;
        // The text goes in as an argument, not as the format, so braces in JSON are not taken for
        // placeholders.
        if (level == LogLevel.Information) Console.Log(this, "{0}", text);
        else if (level == LogLevel.Warning) Console.LogWarning(this, "{0}", text);
        else Console.LogError(this, "{0}", text);
    }

    internal void LogRequest(string name, string kind, string url, KeyValuePair<string, string>[]? fields)
    {
        if (!LogEnabled) return;
        var text = new StringBuilder($"{name} request ({kind}), URL='{url}'");
        foreach (var (field, value) in fields ?? [])
        {
            // The token is left out of every request, and a secret request shows no fields at all,
            // only its name, kind and address.
            if (field != "token" && !SecretRequests.Contains(name)) text.Append(", ").Append(field).Append("='").Append(value).Append('\'');
        }
        Log(LogLevel.Information, text.ToString());
    }

    internal void LogResponse(string name, byte[] answer)
    {
        if (!LogEnabled || SecretRequests.Contains(name)) return;
        var text = Encoding.UTF8.GetString(answer);
        // Without a positive limit from the console, an answer of 4000 characters is logged as its
        // first 3500 and "...".
        var limit = Console.MaxMessageLength > 0 ? Console.MaxMessageLength : LongestLoggedAnswer;
        Log(LogLevel.Information, $"{name} response: '{(text.Length > limit ? text[..limit] + "..." : text)}'");
    }

    private static DataArrayKind<T> List<T>(string member, RecordFormat<T> item) => new(item.List().In(member));

    private static AnswerReader<T> InEnvelope<T>(JsonKind<T?> answer)
        where T : class => (text, ref result) => ServerAnswer.Read(text, answer!, ref result);

    /// <summary>
    /// The compiler fills in name from the calling method, and SecretRequests is searched by that
    /// name.
    /// </summary>
    private HttpServerRequest<T> AskMain<T>(string path, JsonKind<T?> answer, JsonBody? arguments = null, [CallerMemberName] string name = "")
        where T : class, new() => Send(new HttpServerRequest<T>(this, name, _mainServerUrl + path, Form(arguments), InEnvelope(answer)));

    private HttpServerRequest<T> AskWorld<T>(string path, JsonKind<T?> answer, JsonBody? arguments = null, [CallerMemberName] string name = "")
        where T : class, new() => Send(new HttpServerRequest<T>(this, name, _gameServerUrl + path, Form(arguments), InEnvelope(answer)));

    private SocketServerRequest<T> AskChat<T>(string path, JsonKind<T?> answer, JsonBody? arguments = null, [CallerMemberName] string name = "")
        where T : class, new() =>
            Send(new SocketServerRequest<T>(this, _chatSocket, name, _gameServerUrl + path, _sessionToken, arguments, InEnvelope(answer)));

    private HttpServerRequest<LoginInfo> LogIn(string name, string url, JsonBody arguments) =>
        Send(new HttpServerRequest<LoginInfo>(this, name, url, Form(arguments), ReadLogin, readsAtOnce: true));

    private ServerDataContext ReadLogin(ReadOnlySpan<byte> answer, ref LoginInfo login)
    {
        // Accept may still turn a successful answer into an error, when the client's version is
        // not the right one.
        var context = InEnvelope(WorldFormats.Login)(answer, ref login);
        return context.IsSuccess ? Accept(login, context) : context;
    }

    /// <summary>
    /// Without arguments the form has no jsonData field at all, rather than an empty one.
    /// </summary>
    private KeyValuePair<string, string>[] Form(JsonBody? arguments) =>
        arguments == null ? [new("token", _sessionToken)] : [new("token", _sessionToken), new("jsonData", arguments.ToString())];

    private T Send<T>(T request)
        where T : TavroAsyncOperation
    {
        request.Start(this);
        return request;
    }
}
