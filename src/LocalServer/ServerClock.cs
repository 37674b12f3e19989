namespace Brindlemor.LocalServer;

/// <summary>The time of all servers, and the lock that lets one thing happen after another in them.</summary>
internal sealed class ServerClock(TimeProvider time)
{
    private long _lastStamp;

    public Lock Gate { get; } = new();

    /// <summary>In Unix seconds.</summary>
    public long Now => time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>How many seconds earlier than in Greenwich it is midnight here, at this time of the year.</summary>
    public long MidnightLead => (long)time.LocalTimeZone.GetUtcOffset(time.GetUtcNow()).TotalSeconds;

    /// <summary>A moment that stays where it is when somebody sets the clock.</summary>
    public long Mark => time.GetTimestamp();

    public double GetSecondsSince(long mark) => time.GetElapsedTime(mark).TotalSeconds;

    /// <summary>Each answer and event is later than the one before, else the client ignores it.</summary>
    public long NextStamp() => _lastStamp = Math.Max(_lastStamp + 1, time.GetUtcNow().ToUnixTimeMilliseconds());
}
