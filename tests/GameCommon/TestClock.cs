namespace Brindlemor.Tests.GameCommon;

/// <summary>Stands still until a test advances it.</summary>
public sealed class TestClock : TimeProvider
{
    private DateTimeOffset _now = new(2024, 5, 17, 12, 0, 0, TimeSpan.Zero);

    public long UnixNow => _now.ToUnixTimeSeconds();

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _now;

    public override long GetTimestamp() => _now.Ticks;

    public void Advance(double seconds) => _now = _now.AddSeconds(seconds);
}
