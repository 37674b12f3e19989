using System.Globalization;
using System.Text.RegularExpressions;

namespace Brindlemor.Content.Catalogues;

/// <summary>
/// A name that may stand for several: "coast_*" for every "coast_" with a number, by number; "palace-1..10" for ten, where a number
/// without a picture or model of its own takes the one before it.
/// </summary>
public static partial class NamePattern
{
    /// <returns>The names in order; none when nothing answers the pattern.</returns>
    public static IReadOnlyList<string> Expand(string pattern, IReadOnlySet<string> names)
    {
        if (pattern.EndsWith('*')) return [.. Numbered(pattern[..^1], names).Select(entry => entry.Name)];
        if (Range().Match(pattern) is not { Success: true } range) return names.Contains(pattern) ? [pattern] : [];

        var family = Numbered(range.Groups["family"].Value, names);
        int first = int.Parse(range.Groups["first"].ValueSpan, CultureInfo.InvariantCulture);
        int last = int.Parse(range.Groups["last"].ValueSpan, CultureInfo.InvariantCulture);
        if (family.Count == 0 || family[0].Number > first) return [];
        return [.. Enumerable.Range(first, last - first + 1).Select(number => family.Last(entry => entry.Number <= number).Name)];
    }

    private static List<(int Number, string Name)> Numbered(string family, IReadOnlySet<string> names) =>
    [
        .. names.Where(name => name.StartsWith(family, StringComparison.Ordinal) && name.AsSpan(family.Length) is { Length: > 0 } rest
            && !rest.ContainsAnyExceptInRange('0', '9'))
            .Select(name => (Number: int.Parse(name.AsSpan(family.Length), CultureInfo.InvariantCulture), name)).OrderBy(entry => entry.Number),
    ];

    [GeneratedRegex(@"^(?<family>.*?)(?<first>\d+)\.\.(?<last>\d+)$")]
    private static partial Regex Range();
}
