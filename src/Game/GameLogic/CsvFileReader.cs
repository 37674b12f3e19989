namespace Brindlemor.Game.GameLogic;

/// <summary>The fields of one line. The same row takes line after line.</summary>
public sealed class CsvRow : List<string>
{
    /// <summary>The line as it stands in the file; none after the last one.</summary>
    public string? LineText { get; internal set; }
}

/// <summary>Reads text whose fields are separated by a character, and quoted where they contain it.</summary>
public sealed class CsvFileReader : StreamReader
{
    private readonly char _separator;

    public CsvFileReader(Stream stream, char separator)
        : base(stream) => _separator = separator;

    public CsvFileReader(string filename, char separator)
        : base(filename) => _separator = separator;

    /// <summary>False at the end, and at an empty line.</summary>
    public bool ReadRow(CsvRow row)
    {
        row.LineText = ReadLine();
        if (string.IsNullOrEmpty(row.LineText)) return false;

        var line = row.LineText;
        var count = 0;
        for (var start = 0; start < line.Length; count++)
        {
            var isQuoted = line[start] == '"';
            var end = isQuoted ? FindClosingQuote(line, ++start) : FindSeparator(line, start);
            var field = line[start..end];
            if (isQuoted) field = field.Replace("\"\"", "\"", StringComparison.Ordinal);
            if (count < row.Count) row[count] = field;
            else row.Add(field);
            start = FindSeparator(line, end) + 1;
        }
        row.RemoveRange(count, row.Count - count);
        return true;
    }

    private int FindSeparator(string line, int start)
    {
        var place = line.IndexOf(_separator, start);
        return place < 0 ? line.Length : place;
    }

    // Two quotes stand for one that belongs to the text.
    private static int FindClosingQuote(string line, int start)
    {
        var place = start;
        while (place < line.Length && (line[place] != '"' || (place + 1 < line.Length && line[place + 1] == '"'))) place += line[place] == '"' ? 2 : 1;
        return Math.Min(place, line.Length);
    }
}
