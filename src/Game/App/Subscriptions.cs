namespace Brindlemor.Game.App;

/// <summary>What somebody listens to for a while. Each event stands here with the way out of it, so none is forgotten.</summary>
internal sealed class Subscriptions
{
    private readonly List<Action> _unsubscribe = [];

    public void Add(Action subscribe, Action unsubscribe)
    {
        subscribe();
        _unsubscribe.Add(unsubscribe);
    }

    /// <summary>Listens to nothing any more.</summary>
    public void End()
    {
        foreach (var unsubscribe in _unsubscribe) unsubscribe();
        _unsubscribe.Clear();
    }
}
