namespace Brindlemor.GameCommon.World;

/// <summary>
/// What the whole model of a game shares. The application root makes one and disposes it at its end; until then a plain one serves.
/// Everything that the root starts finds its own, so several games can run side by side.
/// </summary>
public sealed class ModelScope : IDisposable
{
    private static readonly ModelScope Plain = new();

    private static readonly AsyncLocal<ModelScope?> Own = new();

    public ModelScope(TimeProvider clock, Action<Exception> handlerFailed)
    {
        Clock = clock;
        HandlerFailed = handlerFailed;
        Own.Value = this;
    }

    private ModelScope() => Clock = TimeProvider.System;

    public static ModelScope Current => Own.Value ?? Plain;
    public TimeProvider Clock { get; }

    /// <summary>Told of the errors of event handlers.</summary>
    internal Action<Exception>? HandlerFailed { get; }

    internal GameInfo? Game { get; set; }
    internal IUserInfo? GlobalPlayer { get; set; }

    public void Dispose()
    {
        if (Own.Value == this) Own.Value = null;
    }

    /// <summary>A world that ends late does not take the next one with it.</summary>
    internal void Forget(GameInfo game)
    {
        if (Game != game) return;

        Game = null;
        GlobalPlayer = null;
    }
}
