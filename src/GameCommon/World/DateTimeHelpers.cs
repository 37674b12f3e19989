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
        var seconds = unixTimeStamp * (unixTimeStamp >= FirstMillisecondStamp ? 0.001 : 1.0);
        var ticks = DateTime.UnixEpoch.Ticks + (seconds * TimeSpan.TicksPerSecond);
        var utc = new DateTime((long)Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc);
        return TimeZoneInfo.ConvertTimeFromUtc(utc, Clock.LocalTimeZone);
    }
}
