namespace Brindlemor.Engine.Platform;

/// <summary>Lets the game act for a member of the network.</summary>
public sealed record SocialToken(string UserId, string Token, IReadOnlyList<string> Permissions);

public sealed record SocialAnswer
{
    public bool IsCancelled { get; init; }

    /// <summary>Empty unless it went wrong.</summary>
    public string Error { get; init; } = "";

    public IReadOnlyDictionary<string, string> Entries { get; init; } = new Dictionary<string, string>();
}

/// <summary>The social network's part of a phone. Here whatever is asked of it ends as if the player had said no, unless somebody stages it.</summary>
/// <param name="later">Runs something in the next frame.</param>
public sealed class SocialNetwork(Action<Action> later)
{
    /// <summary>Answers questions by their path, and logins by "login".</summary>
    public Func<string, SocialAnswer>? Staged { get; set; }

    public bool IsSupported => Staged != null;
    public bool IsInitialized { get; private set; }
    public bool IsLoggedIn => AccessToken != null;
    public SocialToken? AccessToken { get; private set; }

    public void Initialize(Action done) => later(() =>
    {
        IsInitialized = true;
        done();
    });

    /// <summary>Tells the network that the game is in use.</summary>
    public void ActivateApp()
    {
    }

    /// <summary>Lets the player log in, or grant more to a game that is logged in already.</summary>
    public void LogIn(IReadOnlyList<string> permissions, Action<SocialAnswer> done) => Ask("login", new Dictionary<string, string>(), answer =>
    {
        if (answer is { IsCancelled: false, Error: "" }) AccessToken = new SocialToken("0", "staged", [.. (AccessToken?.Permissions ?? []).Union(permissions)]);
        done(answer);
    });

    public void LogOut() => AccessToken = null;

    /// <summary>Reads something of the member, or with parameters posts something in his name.</summary>
    public void Ask(string path, IReadOnlyDictionary<string, string> parameters, Action<SocialAnswer> done)
    {
        var answer = Staged?.Invoke(path) ?? new SocialAnswer { IsCancelled = true };
        later(() => done(answer));
    }
}
