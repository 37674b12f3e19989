namespace Brindlemor.Engine.Platform;

public enum AdvertResult
{
    Failed = 0,
    Skipped = 1,
    Finished = 2,
}

/// <summary>Short films that are watched for a reward. Only phones have them; here there is never one, unless somebody stages it.</summary>
/// <param name="later">Runs something in the next frame.</param>
public sealed class RewardedAdverts(Action<Action> later)
{
    /// <summary>What becomes of a film that is shown; none: this computer shows none.</summary>
    public AdvertResult? Staged { get; set; }

    public bool IsSupported => Staged != null;
    public bool IsInitialized { get; private set; }

    public void Initialize(string gameId) => IsInitialized = true;

    public bool IsReady(string placement) => IsInitialized && Staged != null;

    public void Show(string placement, Action<AdvertResult> done)
    {
        var result = Staged ?? AdvertResult.Failed;
        later(() => done(result));
    }
}
