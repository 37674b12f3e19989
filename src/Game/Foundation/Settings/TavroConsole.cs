/*
 * Turns messages into one line of log text: arguments filled in, the sender's name in front, cut
 * to a limit, then written to the stage's log. The overloads without a context pass null to the
 * virtual ones that take one, so an override of those receives both kinds. All of them build their
 * text in Compose.
 */
using System.Globalization;

namespace Brindlemor.Game.Foundation.Settings;

/// <summary>The application's log. A message can name the service, screen or operation that it comes from.</summary>
public interface IConsole
{
    /// <summary>Longer messages are cut; 0 cuts none.</summary>
    int MaxMessageLength { get; set; }

    void Log(string format, params object?[] args);
    void Log(INamedContext? context, string format, params object?[] args);
    void LogWarning(string format, params object?[] args);
    void LogWarning(INamedContext? context, string format, params object?[] args);
    void LogError(string format, params object?[] args);
    void LogError(INamedContext? context, string format, params object?[] args);
    void LogException(Exception e);
    void LogException(INamedContext? context, Exception e);
}

public class TavroConsole : TavroServiceManager, IConsole
{
    private int _maxMessageLength;

    public override string Name => "Console";

    public virtual int MaxMessageLength
    {
        get => _maxMessageLength;
        // A negative limit becomes 0, which turns cutting off.
        set => _maxMessageLength = Math.Max(0, value);
    }

    public void Log(string format, params object?[] args) => Log(null, format, args);
    public void LogWarning(string format, params object?[] args) => LogWarning(null, format, args);
    public void LogError(string format, params object?[] args) => LogError(null, format, args);
    public void LogException(Exception e) => LogException(null, e);

    public virtual void Log(INamedContext? context, string format, params object?[] args) => Stage.Log.Write(Compose(context, format, args));
    public virtual void LogWarning(INamedContext? context, string format, params object?[] args) => Stage.Log.Warn(Compose(context, format, args));
    public virtual void LogError(INamedContext? context, string format, params object?[] args) => Stage.Log.Error(Compose(context, format, args));
    /// <summary>
    /// The exception's text is passed with no arguments, so braces in it are not read as
    /// placeholders.
    /// </summary>
    public virtual void LogException(INamedContext? context, Exception e) => Stage.Log.Error(Compose(context, e.ToString(), []));

    protected string Compose(INamedContext? context, string format, object?[]? args)
    {
        // Starts as the raw format, which is what gets logged when filling in the arguments fails.
        var text = format;
        try
        {
            // Without arguments the format is left alone, so plain text may contain braces. The
            // invariant culture writes 1.5 with a point whatever the player's language is.
            if (args is { Length: > 0 }) text = string.Format(CultureInfo.InvariantCulture, format, args);
        }
        catch (FormatException)
        {
            // A wrong placeholder is no reason to lose the message, and none to fail its sender.
        }
        // Added after formatting, so braces in a name are not read as placeholders; the name
        // counts towards the limit.
        if (context != null) text = $"[{context.Name}]: {text}";
        // The dots come on top of the limit: with 10, a text of 12 characters becomes its first 10
        // plus three dots, 13 in all, while one of exactly 10 stays whole.
        return MaxMessageLength > 0 && text.Length > MaxMessageLength ? text[..MaxMessageLength] + "..." : text;
    }
}
