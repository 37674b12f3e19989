/*
 * Gives tests a time that moves by their own calls, with timers that ring inside those calls.
 * Elapsed time and wall clock are kept apart: timers and timestamps follow the first, while the
 * second adds an offset that can be set. Advance walks from one due timer to the next, whereas
 * Leap jumps to the end first and rings afterwards.
 */
namespace Brindlemor.Tests.GameCommon;

/// <summary>Stands still until a test advances it. Timers ring on the way, on the thread of the test.</summary>
public sealed class TestClock : TimeProvider
{
    private readonly List<Timer> _timers = [];
    private DateTimeOffset _now = new(2024, 5, 17, 12, 0, 0, TimeSpan.Zero);
    /// <summary>
    /// How far the wall clock is off. Timers and GetTimestamp leave it out, so setting the clock
    /// neither rings nor delays a timer.
    /// </summary>
    private TimeSpan _wrong;

    public long UnixNow => GetUtcNow().ToUnixTimeSeconds();

    public override TimeZoneInfo LocalTimeZone => Zone;

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Local;

    /// <summary>
    /// Must match GetTimestamp, which returns ticks; otherwise elapsed times would come out in the
    /// wrong scale.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _now + _wrong;

    public override long GetTimestamp() => _now.Ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        _timers.Add(timer);
        return timer;
    }

    /// <summary>Somebody sets it by so many seconds. No time passes by that.</summary>
    public void Set(double seconds) => _wrong += TimeSpan.FromSeconds(seconds);

    public void Advance(double seconds)
    {
        var end = _now.AddSeconds(seconds);
        // The earliest timer is looked up anew each round, since a callback may change, add or
        // dispose timers. Advance(10) with a timer due at 4 and a period of 4 rings at 4 and 8,
        // then ends at 10.
        while (_timers.MinBy(timer => timer.Due) is { } next && next.Due <= end)
        {
            _now = next.Due;
            next.Ring();
        }
        _now = end;
    }

    /// <summary>Goes on at once, as after a sleep: each timer rings once at most.</summary>
    public void Leap(double seconds)
    {
        _now = _now.AddSeconds(seconds);
        // Copied first, because callbacks may add or remove timers during the loop.
        foreach (var timer in _timers.Where(timer => timer.Due <= _now).ToArray())
        {
            // Moves the due time to now, so that the periods missed are dropped: after Leap(10) a
            // timer with a period of 4 rings once and is next due at 14.
            timer.Change(TimeSpan.Zero, timer.Period);
            timer.Ring();
        }
    }

    private sealed class Timer(TestClock clock, Action ring) : ITimer
    {
        public TimeSpan Period { get; private set; }
        public DateTimeOffset Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            // A negative time is how .NET asks for a timer that never rings. Zero does not ring
            // here but at the next Advance or Leap.
            Due = dueTime < TimeSpan.Zero ? DateTimeOffset.MaxValue : clock._now + dueTime;
            Period = period;
            return true;
        }

        public void Ring()
        {
            // Set before the callback runs, so that a Change made by the callback stands. Without
            // a period the timer rings once and then rests.
            Due = Period > TimeSpan.Zero ? Due + Period : DateTimeOffset.MaxValue;
            ring();
        }

        public void Dispose() => clock._timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
