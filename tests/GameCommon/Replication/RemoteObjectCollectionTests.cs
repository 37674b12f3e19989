/*
 * Checks how a replicated collection merges records: which of two records wins, how long a removal
 * holds, in what order a batch is worked through and when handlers hear of it. The constructor
 * hooks four events of a fresh Things and writes them to one log as a sign and an id. Reading
 * Events joins that log and also empties it, so a test compares what happened since the last read,
 * and a bare read discards the setup.
 */
using Brindlemor.GameCommon.Replication;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Replication;

public sealed class RemoteObjectCollectionTests : IDisposable
{
    private readonly TestClock _clock = new();
    private readonly Things _things;
    private readonly List<string> _events = [];

    public RemoteObjectCollectionTests()
    {
        _things = new Things(_clock);
        _things.ObjectAdded += (_, args) => _events.Add($"+{args.Object.Id}");
        _things.ObjectChanged += (_, args) => _events.Add($"~{args.Object.Id}");
        // The handler must still get a live object: if removal disposed it before raising the
        // event, the log would read "too late" instead of "-7".
        _things.ObjectRemoved += (_, args) => _events.Add(args.Object.IsDisposed ? "too late" : $"-{args.Object.Id}");
        _things.CollectionSynced += (_, _) => _events.Add("synced");
    }

    private string Events
    {
        get
        {
            var events = string.Join(' ', _events);
            _events.Clear();
            return events;
        }
    }

    public void Dispose() => _things.Dispose();

    /// <summary>
    /// A version of 0 means none, and then only a strictly later timestamp wins: 1001 beats 1000,
    /// an equal 1000 does not. With versions the timestamp is ignored, so 4 at 500 replaces 3 at
    /// 1000. 4294967301 is 2^32 + 5, a version too large for an int.
    /// </summary>
    [Theory]
    [InlineData(3, 1000, 3, 2000, false)]
    [InlineData(3, 1000, 4, 500, true)]
    [InlineData(3, 1000, 0, 1000, false)]
    [InlineData(3, 1000, 0, 1001, true)]
    [InlineData(0, 0, 0, 0, true)]
    [InlineData(4, 0, 4294967301, 0, true)]
    [InlineData(4294967301, 0, 5, 9, false)]
    public void The_higher_version_wins_and_without_one_the_newer_answer(
        long heldVersion, long heldTimestamp, long version, long timestamp, bool accepted)
    {
        _things.AddOrUpdate(new ThingData(7, heldVersion), heldTimestamp);
        _things.AddOrUpdate(new ThingData(7, version), timestamp);
        Assert.Equal(accepted ? "+7 ~7" : "+7", Events);
    }

    [Fact]
    public void An_object_takes_no_record_of_another_one()
    {
        var thing = new Thing();
        // An id of 0 and a removed record are both refused, and neither ties the object to an id;
        // the first accepted record does that.
        Assert.False(thing.Sync(new ThingData(0, 1), 1));
        Assert.False(thing.Sync(new ThingData(8, 1) { Removed = true }, 1));
        Assert.True(thing.Sync(new ThingData(8, 1), 1));
        Assert.False(thing.Sync(new ThingData(9, 2), 2));
        Assert.Equal(8, thing.Id);
    }

    [Fact]
    public void A_removal_holds_against_older_records_for_six_minutes()
    {
        _things.AddOrUpdate(new ThingData(7), 100);
        // A removal must be newer than the record held, so 100 against 100 fails. Once made at
        // 101, it also turns away a record of the same age.
        Assert.False(_things.Remove(7, 100));
        Assert.True(_things.Remove(7, 101));
        Assert.Null(_things.AddOrUpdate(new ThingData(7), 101));

        // 359 and then 1 more make 360 seconds, the first moment at which the old record from 101
        // gets in again.
        _clock.Advance(359);
        _things.Sync(Array.Empty<ThingData>(), 102);
        Assert.Null(_things.Add(new ThingData(7), 101));

        _clock.Advance(1);
        _things.Sync(Array.Empty<ThingData>(), 103);
        Assert.NotNull(_things.Add(new ThingData(7), 101));
        Assert.Equal("+7 -7 synced synced +7", Events);
    }

    [Fact]
    public void A_batch_changes_then_removes_then_adds()
    {
        _things.AddOrUpdate([new ThingData(1), new ThingData(2), new ThingData(3), new ThingData(4)], 10);
        _ = Events;

        // Nulls and the repeated id 0 are skipped, and Gone(6) is silent because 6 is not held.
        // Object 1 goes because the batch lacks it; 4 is missing too but stays, as the predicate
        // excludes it from removal.
        _things.Sync(
            [new ThingData(5), null, new ThingData(0), new ThingData(0), Gone(6), Gone(3), new ThingData(2)],
            11,
            thing => thing.Id != 4);

        Assert.Equal("~2 -1 -3 +5 synced", Events);
        Assert.Equal([2, 4, 5], _things.Select(thing => thing.Id).Order());
    }

    [Fact]
    public void A_repeated_id_in_a_batch_fails_before_anything_changes()
    {
        _things.AddOrUpdate(new ThingData(1), 10);
        // Object 1 is missing from this batch, so a merge that began before the check would have
        // logged "-1".
        Assert.Throws<ArgumentException>(() => _things.Sync([new ThingData(2), new ThingData(2)], 11));
        Assert.Equal("+1", Events);
    }

    [Fact]
    public void An_object_made_here_takes_the_id_of_its_record_unless_an_event_came_first()
    {
        var first = new Thing();
        Assert.Same(first, _things.Add(first, new ThingData(1), 10));
        // The object already carries id 1, so it cannot be added again under 2.
        Assert.Null(_things.Add(first, new ThingData(2), 10));

        var held = _things.AddOrUpdate(new ThingData(3), 11);
        var second = new Thing();
        // Id 3 is already held, so the held object takes the newer record and is returned, while
        // the spare one is disposed.
        Assert.Same(held, _things.Add(second, new ThingData(3), 12));
        Assert.True(second.IsDisposed);
        Assert.Equal("+1 +3 ~3", Events);
    }

    [Fact]
    public void Handlers_may_change_the_collection_while_a_batch_is_merged()
    {
        _things.AddOrUpdate([new ThingData(1), new ThingData(2)], 10);
        EventHandler<RemoteObjectEventArgs<Thing>> meddle = (_, args) =>
        {
            if (args.Object.Id == 1) _things.Remove(2);
        };
        _things.ObjectChanged += meddle;
        _things.ObjectChanged += (_, args) => _events.Add($"still {args.Object.Id}");
        _ = Events;

        // The removal runs inside the change event of 1, before "still 1" is logged. By the time
        // record 2 is merged its object is gone, so it comes back as an addition.
        _things.Sync([new ThingData(1), new ThingData(2)], 11);

        Assert.Equal("~1 -2 still 1 +2 synced", Events);
    }

    private static ThingData Gone(int id) => new(id) { Removed = true };

    private sealed class ThingData : RemoteObjectData
    {
        public ThingData(int id, long version = 0)
        {
            Id = id;
            Version = version;
        }
    }

    private sealed class Thing : RemoteObject
    {
        protected override void SyncState(IRemoteObjectProxy data)
        {
        }
    }

    private sealed class Things(TimeProvider clock) : RemoteObjectCollection<Thing, ThingData>(16, clock)
    {
        protected override Thing CreateObject(ThingData data, long timestamp)
        {
            var thing = new Thing();
            // The object takes its id from the record here, before the collection gets it.
            thing.Sync(data, timestamp);
            return thing;
        }
    }
}
