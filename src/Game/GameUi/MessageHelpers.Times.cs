using System.Text;

namespace Brindlemor.Game.GameUi;

/// <summary>
/// Durations. All of them are written into one buffer, so that a clock can be drawn in every frame without leaving anything behind:
/// pass the text on at once, as in <c>label.Write(MessageHelpers.GetFormattedTimeSpan(left))</c>, or make a string of it.
/// </summary>
public static partial class MessageHelpers
{
    private const double DaysInYear = 365.2425;
    private const double DaysInMonth = 30.436875;

    [ThreadStatic]
    private static StringBuilder? _builder;

    [ThreadStatic]
    private static char[]? _text;

    /// <summary>Its two largest units, as in "2d 3h".</summary>
    public static ReadOnlySpan<char> GetLocalizedTimeSpan(TimeSpan span) => Take(WriteLong(Clear(), span));

    /// <summary>Its largest unit alone.</summary>
    public static ReadOnlySpan<char> GetShortLocalizedTimeSpan(TimeSpan span)
    {
        var text = Clear();
        var (years, months, _, days) = Calendar.Of(span);
        if (years >= 1) text.Append("users.no_level".Localized());
        else if (months >= 1) Add(text, months, "date_time.month");
        else if (days >= 1) Add(text, days, "date_time.days");
        else if (span.Hours >= 1) Add(text, span.Hours, "date_time.hours");
        else if (span.Minutes >= 1) Add(text, span.Minutes, "date_time.minutes");
        else if (span.Seconds >= 1 || span == TimeSpan.Zero) Add(text, span.Seconds, "date_time.seconds");
        return Take(text);
    }

    /// <summary>How long ago something was.</summary>
    public static ReadOnlySpan<char> GetLocalizedTimeSpanAgo(TimeSpan span)
    {
        var text = Clear();
        if (span.TotalMinutes < 1) text.Append("date_time.less_than_minute".Localized()).Append(' ');
        else WriteLong(text, span);
        return Take(text.Append("date_time.ago".Localized()));
    }

    /// <summary>A clock that counts down: "01:15" within the last hour, before that its two largest units.</summary>
    public static ReadOnlySpan<char> GetFormattedTimeSpan(TimeSpan span)
    {
        var text = Clear();
        if (span.TotalMinutes > 59) return Take(WriteLong(text, span));
        return Take(AddTwoDigits(AddTwoDigits(text, (int)span.TotalMinutes).Append(':'), span.Seconds));
    }

    public static ReadOnlySpan<char> GetLocalizedTimeToEndOfWorld(WorldInfo world) =>
        GetLocalizedTimeSpan(TimeSpan.FromSeconds(GameHelpers.GetTimeToEndOfWorld(world)));

    public static ReadOnlySpan<char> GetShortLocalizedTimeToEndOfWorld(WorldInfo world) =>
        GetShortLocalizedTimeSpan(TimeSpan.FromSeconds(GameHelpers.GetTimeToEndOfWorld(world)));

    private static StringBuilder WriteLong(StringBuilder text, TimeSpan span)
    {
        var (years, months, daysOfYear, days) = Calendar.Of(span);
        if (years >= 1) return text.Append("users.no_level".Localized()).Append(' ');

        if (months >= 1) Add(text, months, "date_time.month").Append(' ');
        if (days >= 1) Add(text, days, "date_time.days").Append(' ');
        if (months > 0) return text;
        if (span.Hours >= 1) Add(text, span.Hours, "date_time.hours").Append(' ');
        if (daysOfYear > 0) return text;
        if (span.Minutes >= 1 || span.Hours >= 1) Add(text, span.Minutes, "date_time.minutes").Append(' ');
        if (span.Hours > 0) return text;
        if (span.Seconds >= 1 || span.Minutes >= 1) AddTwoDigits(text, span.Seconds).Append("date_time.seconds".Localized()).Append(' ');
        else if (span == TimeSpan.Zero) Add(text, 0, "date_time.seconds").Append(' ');
        return text;
    }

    private static StringBuilder Add(StringBuilder text, int number, string unit) => text.Append(number).Append(unit.Localized());

    // A pattern like {number:00} would leave the number as an object until the runtime has optimised it.
    private static StringBuilder AddTwoDigits(StringBuilder text, int number) => (number is >= 0 and < 10 ? text.Append('0') : text).Append(number);

    private static StringBuilder Clear() => (_builder ??= new StringBuilder(64)).Clear();

    private static ReadOnlySpan<char> Take(StringBuilder text)
    {
        if (_text == null || _text.Length < text.Length) _text = new char[Math.Max(64, text.Length)];
        text.CopyTo(0, _text, text.Length);
        return _text.AsSpan(0, text.Length).Trim();
    }

    /// <summary>A duration as parts of a year of average length.</summary>
    private readonly record struct Calendar(int Years, int Months, int DaysOfYear, int Days)
    {
        public static Calendar Of(TimeSpan span)
        {
            var years = (int)(span.Days / DaysInYear);
            var daysOfYear = span.Days - (int)(years * DaysInYear);
            var months = (int)(daysOfYear / DaysInMonth);
            return new(years, months, daysOfYear, daysOfYear - (int)(months * DaysInMonth));
        }
    }
}
