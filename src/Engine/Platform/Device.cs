using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Brindlemor.Engine.Files;

namespace Brindlemor.Engine.Platform;

/// <summary>The computer that the game runs on, as servers and settings see it.</summary>
public sealed class Device(Folders folders, Log log)
{
    private const int IdLength = 32;

    /// <summary>The first one that is set counts.</summary>
    private static readonly string[] LanguageVariables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    private readonly string _idFile = Path.Combine(folders.Data, "device");

    /// <summary>Servers know the player by it. The program's own get the secret itself.</summary>
    public string Id => Server == null ? Secret : GetIdFor(Server);

    /// <summary>The address of somebody else's server, when the player is there.</summary>
    public Uri? Server { get; set; }

    /// <summary>Begins the names of settings that belong to one server, for each counts its worlds from 1. The program's own do without.</summary>
    public string SettingsPrefix => Server == null ? "" : PlaceOf(Server) + "/";

    /// <summary>The code of the language that the player has chosen for the whole computer.</summary>
    public static string Language => (CultureInfo.CurrentUICulture.Name is { Length: > 0 } name ? name : ReadLanguage()).Split('-', '_', '.')[0];

    /// <summary>How much effort drawing may take, from 0 to 2: it decides over soft shadows, smooth edges and how much drifts over the land.</summary>
    public int Quality
    {
        get;
        set => field = Math.Clamp(value, 0, 2);
    }

    /// <summary>Random, made at the first start and kept.</summary>
    private string Secret => field ??= ReadId() ?? MakeId();

    /// <summary>What the server at this address is told, however it is reached. With that nobody signs in as the player elsewhere.</summary>
    public string GetIdFor(Uri server)
    {
        var place = Encoding.UTF8.GetBytes(PlaceOf(server));
        return Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.ASCII.GetBytes(Secret), place))[..IdLength];
    }

    /// <summary>The address without what may change from one start to the next, and without a password.</summary>
    private static string PlaceOf(Uri server) => server.Authority + server.AbsolutePath.TrimEnd('/');

    // Where .NET is told to do without the system's languages, it doesn't ask for the player's, either.
    private static string ReadLanguage() =>
        LanguageVariables.Select(Environment.GetEnvironmentVariable).FirstOrDefault(name => !string.IsNullOrEmpty(name)) ?? "";

    private string? ReadId()
    {
        if (!File.Exists(_idFile)) return null;
        try
        {
            var id = File.ReadAllText(_idFile).Trim();
            if (id.Length == IdLength && id.All(char.IsAsciiHexDigitLower)) return id;
            log.Error($"\"{_idFile}\" holds no device id, a new one is made; the file is kept as \"{SafeFile.SetAside(_idFile)}\"");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            log.Error($"The device id can't be read: {exception.Message}");
        }
        return null;
    }

    private string MakeId()
    {
        var id = RandomNumberGenerator.GetHexString(IdLength, lowercase: true);
        try
        {
            if (!File.Exists(_idFile)) SafeFile.Write(_idFile, Encoding.ASCII.GetBytes(id));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            log.Error($"The device id can't be kept, servers will not know this player again: {exception.Message}");
        }
        return id;
    }
}
