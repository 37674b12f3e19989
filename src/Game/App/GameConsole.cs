namespace Brindlemor.Game.App;

/// <summary>
/// The game's log: it keeps errors, and forgets all else. Long ones are cut, for a broken answer of a server is longer than anybody reads.
/// </summary>
public sealed class GameConsole : TavroConsole
{
    private const string MaxMessageLengthKey = "max_message_length";
    private const int DefaultMaxMessageLength = 256;

    public override int MaxMessageLength
    {
        get => IsVerbose ? 0 : base.MaxMessageLength;
        set
        {
            base.MaxMessageLength = value;
            Stage.Preferences.Set(MaxMessageLengthKey, base.MaxMessageLength);
            Stage.Preferences.Save();
        }
    }

    /// <summary>For developers: everything is written, and nothing cut.</summary>
    public bool IsVerbose { get; set; }

    public override void Log(INamedContext? context, string format, params object?[] args)
    {
        if (IsVerbose) base.Log(context, format, args);
    }

    public override void LogWarning(INamedContext? context, string format, params object?[] args)
    {
        if (IsVerbose) base.LogWarning(context, format, args);
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (Stage.Preferences.Contains(MaxMessageLengthKey)) base.MaxMessageLength = Stage.Preferences.GetInt(MaxMessageLengthKey);
        else MaxMessageLength = DefaultMaxMessageLength;
    }
}
