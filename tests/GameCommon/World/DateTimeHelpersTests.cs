/*
 * Checks how stamps of unknown unit are turned into dates and seconds, with the extremes of long
 * among the inputs. The size of a stamp decides its unit, and results are held within the years a
 * DateTime can express. No state is shared between the tests.
 */
using System.Globalization;
using Brindlemor.GameCommon.World;
using Xunit;

namespace Brindlemor.Tests.GameCommon.World;

public class DateTimeHelpersTests
{
    /// <summary>
    /// The border lies at ten digits: 9_999_999_999 is still seconds, while 10_000_000_000 is
    /// milliseconds and so just 10,000,000 seconds after 1970. Values beyond the calendar stop at
    /// its first or last moment.
    /// </summary>
    [Theory]
    [InlineData(1_500_000_000, "2017-07-14T02:40:00")]
    [InlineData(1_500_000_000_000, "2017-07-14T02:40:00")]
    [InlineData(9_999_999_999, "2286-11-20T17:46:39")]
    [InlineData(10_000_000_000, "1970-04-26T17:46:40")]
    [InlineData(long.MinValue, "0001-01-01T00:00:00")]
    [InlineData(long.MaxValue, "9999-12-31T23:59:59.999")]
    public void Stamps_are_read_as_seconds_or_milliseconds_by_their_size(long stamp, string utc)
    {
        var time = DateTime.Parse(utc, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
        Assert.Equal(TimeZoneInfo.ConvertTimeFromUtc(time, TimeZoneInfo.Local), DateTimeHelpers.GetDateTime(stamp));
    }

    /// <summary>
    /// Milliseconds are cut to seconds before the duration is added, so 999 of them are lost. A sum
    /// too low stops at the first second of year 1 instead of wrapping round.
    /// </summary>
    [Theory]
    [InlineData(1_500_000_000, 60, 1_500_000_060)]
    [InlineData(1_500_000_000_999, 60, 1_500_000_060)]
    [InlineData(-5, 60, 55)]
    [InlineData(long.MinValue, long.MinValue, -62_135_596_800)]
    public void What_is_dated_ends_at_a_second(long start, long duration, long end) => Assert.Equal(end, DateTimeHelpers.GetEnd(start, duration));

    /// <summary>
    /// TimeSpan.FromSeconds throws when its range is exceeded, so even the widest gap between an
    /// end and a start has to stay within it.
    /// </summary>
    [Fact]
    public void Clocks_can_count_down_to_any_end() =>
        Assert.True(TimeSpan.FromSeconds(DateTimeHelpers.GetEnd(long.MaxValue, long.MaxValue) - DateTimeHelpers.GetSeconds(long.MinValue)) > TimeSpan.Zero);

    /// <summary>
    /// 0.999 is cut to 0, not rounded up to 1, and dates before 1970 give negative seconds.
    /// </summary>
    [Fact]
    public void Dates_count_whole_seconds() =>
        Assert.Equal(
            (0, -1), (DateTimeHelpers.GetUnixTime(DateTime.UnixEpoch.AddSeconds(0.999)), DateTimeHelpers.GetUnixTime(DateTime.UnixEpoch.AddSeconds(-1))));
}
