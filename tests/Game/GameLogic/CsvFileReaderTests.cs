/*
 * Checks how CsvFileReader splits lines into fields at separators and quotes, and how it tells an
 * empty line from the end of the stream.
 */
using System.Text;
using Brindlemor.Game.GameLogic;
using Xunit;

namespace Brindlemor.Tests.Game.GameLogic;

public sealed class CsvFileReaderTests
{
    [Theory]
    [InlineData("a;b;c", "a|b|c")]
    [InlineData("a;;c", "a||c")]
    [InlineData(";a", "|a")]
    [InlineData("a;", "a")]
    [InlineData(" a ;b\"c\"", " a |b\"c\"")]
    [InlineData("\"x;y\";z", "x;y|z")]
    [InlineData("\"p \"\"q\"\"\";2", "p \"q\"|2")]
    [InlineData("\"x\"y;z", "x|z")]
    [InlineData("\"x", "x")]
    [InlineData("\"x\"\"", "x\"")]
    [InlineData("\"\";a", "|a")]
    public void Separators_and_quotes_make_the_fields(string line, string fields)
    {
        // The tested line follows one with four fields and is read into the same CsvRow, so fields
        // left over from the first line would show up.
        using var reader = new CsvFileReader(new MemoryStream(Encoding.UTF8.GetBytes("1;2;3;4\r\n" + line + "\n\nafter")), ';');
        var row = new CsvRow();
        Assert.True(reader.ReadRow(row));
        Assert.True(reader.ReadRow(row));
        Assert.Equal((fields, line), (string.Join('|', row), row.LineText));

        // An empty line looks like the end; only its text tells them apart.
        Assert.False(reader.ReadRow(row));
        Assert.Equal("", row.LineText);
        Assert.True(reader.ReadRow(row));
        Assert.False(reader.ReadRow(row));
        Assert.Null(row.LineText);
    }
}
