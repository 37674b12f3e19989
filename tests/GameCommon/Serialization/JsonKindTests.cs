/*
 * Pins down how single JSON values become numbers, flags, names, texts, arrays, cells and tables.
 * Each case goes through the private Parse helper, which encodes the text and gives it to one
 * JsonKind. The common rule is that a well-formed value of the wrong sort yields a fallback, while
 * malformed JSON throws a JsonException.
 */
using System.Text;
using System.Text.Json;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Xunit;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.Tests.GameCommon.Serialization;

public sealed class JsonKindTests
{
    /// <summary>
    /// The fallback 5 marks the refused forms: 42.0 and 4e1 are refused although their values are
    /// whole, and 2147483648 is one above the largest int. Quoted numbers may have spaces around
    /// them and a plus sign.
    /// </summary>
    [Theory]
    [InlineData("42", 42)]
    [InlineData("-7", -7)]
    [InlineData("\" +42 \"", 42)]
    [InlineData("42.0", 5)]
    [InlineData("4e1", 5)]
    [InlineData("2147483648", 5)]
    [InlineData("\"0x1F\"", 5)]
    [InlineData("true", 5)]
    [InlineData("{\"a\":[1]}", 5)]
    [InlineData("null", 5)]
    [InlineData("\"null\"", 5)]
    [InlineData("\"\"", 5)]
    public void Whole_numbers_are_plain_decimals(string json, int expected) => Assert.Equal(expected, Parse(IntOr(5), json));

    /// <summary>
    /// Thousands separators are accepted but exponents are not. NaN, infinity and a number too
    /// large for a float all become 0, so later sums stay finite.
    /// </summary>
    [Theory]
    [InlineData("\"1,000.5\"", 1000.5f)]
    [InlineData("-0.25", -0.25f)]
    [InlineData("1e3", 0f)]
    [InlineData("\"NaN\"", 0f)]
    [InlineData("\"-Infinity\"", 0f)]
    [InlineData("1000000000000000000000000000000000000000", 0f)]
    public void Fractions_are_plain_decimals(string json, float expected) => Assert.Equal(expected, Parse(Float, json));

    /// <summary>
    /// The number 0 does not mean false. An object gives false in spite of the fallback true, while
    /// null takes the fallback.
    /// </summary>
    [Theory]
    [InlineData("false", false)]
    [InlineData("\" FALSE \"", false)]
    [InlineData("\"no\"", true)]
    [InlineData("0", true)]
    [InlineData("{}", false)]
    [InlineData("null", true)]
    public void Every_word_but_false_is_true(string json, bool expected) => Assert.Equal(expected, Parse(FlagOr(true), json));

    /// <summary>
    /// Spaces around a name are trimmed, but its case must match. The number 3 is accepted because
    /// a member has that value; 99 has no member and gives the fallback.
    /// </summary>
    [Theory]
    [InlineData("\"Stone\"", ResourceTypeId.Stone)]
    [InlineData("\" Stone\"", ResourceTypeId.Stone)]
    [InlineData("3", ResourceTypeId.Wood)]
    [InlineData("\"stone\"", ResourceTypeId.Iron)]
    [InlineData("99", ResourceTypeId.Iron)]
    [InlineData("{}", ResourceTypeId.Iron)]
    public void Names_are_exact_and_numbers_must_have_one(string json, ResourceTypeId expected) =>
        Assert.Equal(expected, Parse(NameOr(ResourceTypeId.Iron), json));

    /// <summary>
    /// The JSON reader removes one layer of escapes and Text a second: a\\tb becomes a\tb and then
    /// holds a real tab. In the second layer an unknown escape vanishes with its letter, and a lone
    /// backslash at the end stays. Half a surrogate pair becomes U+FFFD. The outer spaces only keep
    /// the JSON quotes apart from the literal's own.
    /// </summary>
    [Theory]
    [InlineData("""  "a\\tb"  """, "a\tb")]
    [InlineData("""  "a\\\\b"  """, "a\\b")]
    [InlineData("""  "a\\xb"  """, "ab")]
    [InlineData("""  "a\\"  """, "a\\")]
    [InlineData("""  "\u00e9\n"  """, "é\n")]
    [InlineData("""  "cut \ud83d"  """, "cut \uFFFD")]
    [InlineData("""  "\ud83d\ude00 \ud83d"  """, "😀 \uFFFD")]
    [InlineData("""  "Null"  """, "Null")]
    [InlineData("""  "null"  """, "")]
    [InlineData("12.50", "12.50")]
    [InlineData("[1]", "")]
    public void Texts_of_answers_are_unescaped_twice(string json, string expected) => Assert.Equal(expected, Parse(Text, json));

    [Fact]
    public void Any_text_survives_the_way_through_an_answer_or_a_request()
    {
        const string text = "\"a\" /b\\ \\n \\u0041 \r\n\t\b\f\u0001 é 😀 </script>";
        Assert.Equal(text, Text.Parse(Text.ToUtf8(text)));
        Assert.Equal(text, PlainText.Parse(PlainText.ToUtf8(text)));
    }

    [Fact]
    public void Arrays_lose_empty_texts_and_keep_the_place_of_null()
    {
        // The empty text is dropped, but null becomes an empty text in its place, so the result
        // has three entries.
        Assert.Equal(["a", "", "b"], Parse(Text.Array(), """["a","",null,"b"]""")!);
        Assert.Equal([1, 2, 0], Parse(Int.Array(), """[1,2,"x"]""")!);
        // An object is read as the list of its values; the keys 0 and 7 do not set positions.
        Assert.Equal([4, 5], Parse(Int.Array(), """{"0":4,"7":5}""")!);
        Assert.Equal([UserNotificationId.WorldFinished, default], Parse(NameOr(UserNotificationId.Disconnected).Array(), """["WorldFinished","?"]""")!);
        Assert.Null(Parse(Int.Array(), "null"));
    }

    [Fact]
    public void Records_leave_null_out_of_lists_and_fill_it_in_rows()
    {
        // List is for records that stand alone, so null disappears. Rows keeps positions, so null
        // becomes a blank record of level 0 and the third row stays third.
        const string json = """[{"level":1,"upgradeTime":60},null,{"level":3}]""";
        Assert.Equal([1, 3], Parse(BuildingRuleFormats.RoadLevel.List(), json)!.Select(row => row.Level));
        Assert.Equal([1, 0, 3], Parse(BuildingRuleFormats.RoadLevel.Rows(), json)!.Select(row => row.Level));
    }

    [Fact]
    public void Cells_and_rectangles_are_always_usable()
    {
        Assert.Equal(new TileId(3, 0), Parse(Cell, """{"x":3}"""));
        // A coordinate of 40000 exceeds 32767 and turns into 0 by itself; the other coordinate
        // keeps its value.
        Assert.Equal(new TileId(0, -2), Parse(Cell, """{"x":40000,"y":-2}"""));
        Assert.Equal(default, Parse(Cell, "null"));

        // A null rectangle is empty, whereas an object without corners covers the single cell (0,
        // 0).
        Assert.True(Parse(CellRect, "null").IsEmpty);
        Assert.Equal(new TileIdRect(0, 0, 0, 0), Parse(CellRect, "{}"));
        // The corners arrive with x from 3 to -5 and are put in order, so the smaller coordinates
        // come first.
        Assert.Equal(
            new TileIdRect(-5, 1, 3, 4),
            Parse(CellRect, """{"leftTopCorner":{"x":3,"y":1},"rightBottomCorner":{"x":-5,"y":4}}"""));
        // Unlimited, these corners would span 65536 * 65536 cells, more than an int can count. The
        // test asks for a cap of some size, not for an exact one.
        Assert.InRange(
            Parse(CellRect, """{"leftTopCorner":{"x":-32768,"y":-32768},"rightBottomCorner":{"x":32767,"y":32767}}""").TileCount,
            1_000_000,
            5_000_000);
    }

    [Fact]
    public void Tables_by_name_follow_the_order_of_the_enumeration()
    {
        var units = Enum.GetValues<UnitTypeId>();
        // Each unit type has a slot in the order of Enum.GetValues, with 0 where the text says
        // nothing; the unknown Dragon adds none.
        Assert.Equal(units.Select(unit => unit == UnitTypeId.Archer ? 3 : 0), Parse(Int.By<UnitTypeId>(), """{"Archer":3,"Dragon":4}""")!);
        Assert.Equal(new int[units.Length], Parse(Int.By<UnitTypeId>(), "[]")!);
        Assert.Null(Parse(Int.By<UnitTypeId>(), "null"));

        // Stone is sent first but stands second, as the order comes from the enumeration. Zero,
        // negative, fractional and unknown entries are left out.
        var resources = Parse(Resources, """{"Stone":5,"Quilcoins":"2","Wood":0,"Gold":3,"Ore":1.5,"Fur":-1}""");
        Assert.Equal([new(ResourceTypeId.Quilcoins, 2), new(ResourceTypeId.Stone, 5)], resources);
        Assert.Equal(2, Parse(JsonKinds.Units, """{"Spy":2,"Archer":null}""").Count);
    }

    /// <summary>
    /// The last row holds the invalid escape \2, which throws here, although the envelope readers
    /// get past \' and \-.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[1,2")]
    [InlineData("[1]]")]
    [InlineData("<html>")]
    [InlineData("""["1\2"]""")]
    public void Broken_text_is_an_error(string json) => Assert.ThrowsAny<JsonException>(() => Parse(Int.Array(), json));

    /// <summary>
    /// The text is well formed, so only a depth limit can refuse it. Unlimited recursion could
    /// overflow the stack, which .NET code cannot catch and which would end the test run.
    /// </summary>
    [Fact]
    public void Deep_nesting_is_an_error() =>
        Assert.ThrowsAny<JsonException>(() => Parse(Int, new string('[', 100_000) + new string(']', 100_000)));

    private static T Parse<T>(JsonKind<T> kind, string json) => kind.Parse(Encoding.UTF8.GetBytes(json));
}
