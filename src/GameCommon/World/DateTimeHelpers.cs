namespace Brindlemor.GameCommon.World;

/// <summary>Converts between the servers' Unix times and dates.</summary>
public static class DateTimeHelpers
{
    /// <summary>From here on a stamp counts milliseconds, not seconds.</summary>
    private const long FirstMillisecondStamp = 10_000_000_000;

    /// <summary>The clock of the process, which the application root hands in.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static long UnixNow => Clock.GetUtcNow().ToUnixTimeSeconds();

    public static DateTime LocalNow => Clock.GetLocalNow().DateTime;

    /// <summary>Whole seconds since 1970. The time is taken as it stands: a local one is not converted.</summary>
    public static long GetUnixTime(DateTime time) => (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    /// <summary>The local date of a server stamp; stamps outside the calendar give its first or last day.</summary>
    public static DateTime GetDateTime(long unixTimeStamp)
    {
        var unit = unixTimeStamp >= FirstMillisecondStamp ? TimeSpan.TicksPerMillisecond : TimeSpan.TicksPerSecond;
        var first = -DateTime.UnixEpoch.Ticks / unit;
        var last = (DateTime.MaxValue.Ticks - DateTime.UnixEpoch.Ticks) / unit;
        var utc = DateTime.UnixEpoch.AddTicks(Math.Clamp(unixTimeStamp, first, last) * unit);
        return TimeZoneInfo.ConvertTimeFromUtc(utc, Clock.LocalTimeZone);
    }
}
