using System.Text.Json;

namespace Brindlemor.Game.ServerApi;

/// <summary>Where the servers are, and the secrets that the game shares with them. They stand in a file beside the program.</summary>
public sealed record ServerSettings
{
    private const string FileName = "servers.json";

    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip };

    /// <summary>Addresses without a path.</summary>
    public required IReadOnlyDictionary<ServerId, string> Servers { get; init; }

    public required string FeedbackServer { get; init; }

    /// <summary>With this token a game asks for its first session.</summary>
    public required string InitialSessionToken { get; init; }

    /// <summary>Proves that a message comes from the game.</summary>
    public required string ToolsSecretKey { get; init; }

    /// <summary>The page where a newer version of the game is to be had.</summary>
    public string StorePage { get; init; } = "";

    /// <summary>The game's number where adverts are ordered.</summary>
    public string AdvertGameId { get; init; } = "";

    /// <summary>What players share with their friends: the game's page, and the picture beside it.</summary>
    public string SharedLink { get; init; } = "";

    /// <inheritdoc cref="SharedLink"/>
    public string SharedPicture { get; init; } = "";

    /// <exception cref="InvalidDataException">The file is missing, or something in it.</exception>
    public static ServerSettings Load()
    {
        var path = Path.Combine(AppContext.BaseDirectory, FileName);
        try
        {
            return JsonSerializer.Deserialize<ServerSettings>(File.ReadAllText(path), Format) ?? throw new JsonException("it is empty");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            throw new InvalidDataException($"\"{path}\" can't be used: {exception.Message}", exception);
        }
    }

    /// <summary>The same with one server in place of all.</summary>
    public ServerSettings At(string address) => this with
    {
        Servers = Enum.GetValues<ServerId>().ToDictionary(id => id, _ => address.TrimEnd('/')),
        FeedbackServer = address.TrimEnd('/'),
    };
}
