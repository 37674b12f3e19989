/*
 * Keeps the additional workers on offer and tells which one is bought by the time it has left.
 * Create replaces the offers, while Sync only moves the end times of those already held. Because
 * the remaining time is read from the clock, a purchase runs out without another call.
 */
using System.Collections;

namespace Brindlemor.GameCommon.Economy;

public interface IInternalWorkerStoreItem
{
    string Id { get; }

    /// <summary>Seconds for which the bought worker stays; 0 when there is none.</summary>
    int Timeout { get; }
}

/// <summary>The additional workers on offer, by ascending ids.</summary>
public interface IInternalWorkerStoreInfo : IEnumerable<IInternalWorkerStoreItem>
{
    bool ContainsPurchasedWorker();

    string? GetPurchasedWorkerId();

    /// <summary>Replaces all offers.</summary>
    void Create(WorkerStoreInfo data, long timestamp);

    /// <summary>Changes held offers; others are ignored.</summary>
    void Sync(WorkerStoreInfo data, long timestamp);
}

public sealed class InternalWorkerStoreItemInfo(WorkerStoreItem data, TimeProvider clock) : IInternalWorkerStoreItem
{
    private DateTimeOffset _end = clock.GetUtcNow().AddSeconds(data.Timeout);

    public string Id { get; } = data.Id;
    /// <summary>
    /// Rounds up, so 0.2 seconds left still reads as 1 and the worker counts as bought until the
    /// end; a past end gives 0.
    /// </summary>
    public int Timeout => (int)Math.Ceiling(Math.Max((_end - clock.GetUtcNow()).TotalSeconds, 0));

    public void SyncItem(WorkerStoreItem data) => _end = clock.GetUtcNow().AddSeconds(data.Timeout);
}

public sealed class InternalWorkerStoreItemCollection(TimeProvider clock) : IInternalWorkerStoreInfo
{
    private InternalWorkerStoreItemInfo[] _items = [];

    public bool ContainsPurchasedWorker() => GetPurchasedWorkerId() != null;

    /// <summary>
    /// When several are running, the lowest id wins, as Create sorts the array by ordinal
    /// comparison.
    /// </summary>
    public string? GetPurchasedWorkerId() => Array.Find(_items, item => item.Timeout > 0)?.Id;

    /// <summary>
    /// The array is built at once, so the times count from this call; absent items leave it empty.
    /// </summary>
    public void Create(WorkerStoreInfo data, long timestamp) =>
        _items = [.. (data.Items ?? []).Select(item => new InternalWorkerStoreItemInfo(item, clock)).OrderBy(item => item.Id, StringComparer.Ordinal)];

    public void Sync(WorkerStoreInfo data, long timestamp)
    {
        foreach (var item in data.Items ?? []) Array.Find(_items, held => held.Id == item.Id)?.SyncItem(item);
    }

    public IEnumerator<IInternalWorkerStoreItem> GetEnumerator() => _items.AsEnumerable<IInternalWorkerStoreItem>().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
