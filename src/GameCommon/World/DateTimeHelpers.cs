namespace Brindlemor.GameCommon.World;

/// <summary>Converts between the servers' Unix times and dates.</summary>
public static class DateTimeHelpers
{
    /// <summary>From here on a stamp counts milliseconds, not seconds.</summary>
    private const long FirstMillisecondStamp = 10_000_000_000;

    /// <summary>No date lies further ahead, and no clock has to count longer.</summary>
    private static readonly long LastSecond = GetUnixTime(DateTime.MaxValue);

    public static long UnixNow => ModelScope.Current.Clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Whole seconds since 1970. The time is taken as it stands: a local one is not converted.</summary>
    public static long GetUnixTime(DateTime time) => (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    /// <summary>The second of a server stamp, which may count milliseconds.</summary>
    public static long GetSeconds(long unixTimeStamp) => GetUnixTime(GetUtc(unixTimeStamp));

    /// <summary>The second in which something ends that a server has dated.</summary>
    public static long GetEnd(long unixTimeStamp, long duration) => GetSeconds(unixTimeStamp) + LimitDuration(duration);

    /// <summary>Servers may say "for ever" with any number of seconds.</summary>
    public static long LimitDuration(long seconds) => Math.Clamp(seconds, 0, LastSecond);

    /// <summary>The local date of a server stamp; stamps outside the calendar give its first or last day.</summary>
    public static DateTime GetDateTime(long unixTimeStamp) => TimeZoneInfo.ConvertTimeFromUtc(GetUtc(unixTimeStamp), ModelScope.Current.Clock.LocalTimeZone);

    /// <summary>How long ago a server stamp was made. Local dates can't tell that in nights in which clocks change.</summary>
    public static TimeSpan GetAge(long unixTimeStamp) =>
        ModelScope.Current.Clock.GetUtcNow().UtcDateTime - GetUtc(unixTimeStamp) is var age && age > TimeSpan.Zero ? age : TimeSpan.Zero;

    private static DateTime GetUtc(long unixTimeStamp)
    {
        var unit = unixTimeStamp >= FirstMillisecondStamp ? TimeSpan.TicksPerMillisecond : TimeSpan.TicksPerSecond;
        var first = -DateTime.UnixEpoch.Ticks / unit;
        var last = (DateTime.MaxValue.Ticks - DateTime.UnixEpoch.Ticks) / unit;
        return DateTime.UnixEpoch.AddTicks(Math.Clamp(unixTimeStamp, first, last) * unit);
    }
}
