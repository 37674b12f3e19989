using System.Runtime.CompilerServices;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>
/// The stock and the provisions as they will be when everything has been ordered that the player has asked for. Orders may still be on their
/// way when he comes back to the barracks, or goes to others, so there is one for each world.
/// </summary>
public sealed class RealmStatsCopy
{
    private static readonly ConditionalWeakTable<GameInfo, RealmStatsCopy> Worlds = [];

    /// <summary>Orders that the servers haven't answered yet. Nobody knows whether their figures reckon with them.</summary>
    private readonly List<UnitSpawn> _sent = [];

    private int _revision;

    /// <summary>The stock at the last look, and which of the servers' figures it went by.</summary>
    private (int Revision, ResourceArray Resources) _seen;

    /// <summary>When the servers agreed to an order last, by their own time. Older figures don't know of it.</summary>
    private long _answeredAt;

    public ResourceArray Resources { get; private set; }

    // The provisions that soldiers and heroes take, and those that there are.
    public int LimitValue { get; private set; }
    public int LimitMax { get; private set; }

    /// <summary>Nobody has heard yet what became of the last orders.</summary>
    public bool IsAwaiting => _sent.Count > 0;

    public static RealmStatsCopy Of(GameInfo world) => Worlds.GetOrCreateValue(world);

    public void Sync(RealmStatistics stats)
    {
        _revision = stats.Revision;
        (Resources, LimitValue, LimitMax) = (stats.Resources, stats.Count, stats.Limit);
    }

    public bool Covers(ResourceArray price, int limit) => Resources.IsGreater(price) && HasProvisions(limit);

    public bool HasProvisions(int limit) => LimitValue + limit <= LimitMax;

    public void Spend(ResourceArray price, int limit) => (Resources, LimitValue) = (Resources - price, LimitValue + limit);

    /// <summary>Takes over what was collected since the last look: that shows before the servers count anew, and may have to be given back.</summary>
    public void AddCollected(RealmStatistics stats)
    {
        var (revision, before) = _seen;
        var now = stats.Resources;
        _seen = (stats.Revision, now);
        if (revision == stats.Revision && before != now) Resources = Resources + (now - before) - (before - now);
    }

    /// <summary>Reckons with an order until the servers' figures do.</summary>
    public void Await(UnitSpawn order) => _sent.Add(order);

    /// <summary>Whether the servers have new figures, and these know of all that was ordered.</summary>
    public bool IsOlderThan(RealmStatistics stats) => !IsAwaiting && stats.Revision != _revision && stats.Timestamp >= _answeredAt;

    /// <summary>From now on only newer figures than these count.</summary>
    public void Distrust(RealmStatistics stats) => _revision = stats.Revision;

    /// <summary>Looks what has become of the orders.</summary>
    /// <returns>False when one was refused, or its answer was lost: then only the servers know whether it has been paid.</returns>
    public bool HearAnswers()
    {
        var areKnown = true;
        for (var i = _sent.Count - 1; i >= 0; i--)
        {
            var order = _sent[i];
            if (order.IsInitialized) _answeredAt = Math.Max(_answeredAt, order.Timestamp);
            else if (order.Building.Task == order || order.Building.QueuedTasks.Contains(order)) continue;
            else areKnown = false;
            _sent.RemoveAt(i);
        }
        return areKnown;
    }
}
