namespace Brindlemor.GameCommon.World;

/// <summary>
/// What the model shares with the whole process. The application root makes one and disposes it at its end; until then a plain one serves.
/// </summary>
public sealed class ModelScope : IDisposable
{
    private static readonly ModelScope Plain = new();

    private static ModelScope? _current;

    public ModelScope(TimeProvider clock, Action<Exception> handlerFailed)
    {
        Clock = clock;
        HandlerFailed = handlerFailed;
        _current = this;
    }

    private ModelScope() => Clock = TimeProvider.System;

    public static ModelScope Current => _current ?? Plain;
    public TimeProvider Clock { get; }

    /// <summary>Told of the errors of event handlers.</summary>
    internal Action<Exception>? HandlerFailed { get; }

    internal GameInfo? Game { get; set; }
    internal IUserInfo? GlobalPlayer { get; set; }

    public void Dispose()
    {
        if (_current == this) _current = null;
    }

    /// <summary>A world that ends late does not take the next one with it.</summary>
    internal void Forget(GameInfo game)
    {
        if (Game != game) return;

        Game = null;
        GlobalPlayer = null;
    }
}
