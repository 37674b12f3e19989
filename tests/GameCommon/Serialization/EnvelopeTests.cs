/*
 * Checks the outer layer of the exchange with the servers in both directions. ServerAnswer and
 * ServerEvent take raw UTF-8 bytes, find the envelope's own members and hand the data to a
 * JsonKind, while JsonBody builds request texts. The two readers treat bad input differently: an
 * answer reports a failure or throws, an event just comes back as null. Both must also cope with
 * string escapes that strict JSON forbids.
 */
using System.Text;
using System.Text.Json;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Units;
using Xunit;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.Tests.GameCommon.Serialization;

public sealed class EnvelopeTests
{
    /// <summary>
    /// The first timestamp is 2^53 + 1, which a double cannot hold, so it has to be read as a whole
    /// number; 1.5 is none and gives 0. An array lacks the status, but a bare 7 counts as
    /// unparsable. The message is unescaped once only and keeps its backslash and n.
    /// </summary>
    [Theory]
    [InlineData("""{"success":true,"timestamp":9007199254740993,"data":{"a":7}}""", true, 9007199254740993, "", 7)]
    [InlineData("""{"data":{"a":7},"timestamp":"5","success":"True"}""", true, 5, "", 7)]
    [InlineData("""{"success":true,"timestamp":1.5,"data":null}""", true, 0, "", -1)]
    [InlineData("""{"success":true}""", true, 0, "", -1)]
    [InlineData("""{"success":false,"timestamp":5,"message":"a\\nb","data":{"a":7}}""", false, 5, "a\\nb", -1)]
    [InlineData("""{"success":false}""", false, 0, "", -1)]
    [InlineData("""{"timestamp":5,"data":{"a":7}}""", false, 5, "No error status present in response", -1)]
    [InlineData("""[1]""", false, 0, "No error status present in response", -1)]
    [InlineData("""<html>Bad gateway</html>""", false, 0, "Failed to parse JSON string", -1)]
    [InlineData("", false, 0, "Failed to parse JSON string", -1)]
    [InlineData("7", false, 0, "Failed to parse JSON string", -1)]
    public void An_answer_gives_its_outcome_and_on_success_its_data(string text, bool success, long timestamp, string error, int data)
    {
        // No row sends -1, so finding it afterwards proves that the reader left the result alone,
        // as it must when the answer failed or has no data.
        var result = -1;
        var context = ServerAnswer.Read(Encoding.UTF8.GetBytes(text), Int.In("a"), ref result);
        Assert.Equal((success, timestamp, error, data), (context.IsSuccess, context.Timestamp, context.Error, result));
    }

    /// <summary>
    /// Text that starts as an object must also end as one: a missing brace and a surplus brace both
    /// throw, whereas an HTML page merely gives a failed outcome. A status of 1 is neither a
    /// boolean nor a word for one and raises a FormatException.
    /// </summary>
    [Fact]
    public void Half_an_answer_is_an_error()
    {
        var result = 0;
        Assert.ThrowsAny<JsonException>(() => ServerAnswer.Read("""{"success":true,"data":7"""u8, Int, ref result));
        Assert.ThrowsAny<JsonException>(() => ServerAnswer.Read("""{"success":true,"data":7}}"""u8, Int, ref result));
        Assert.Throws<FormatException>(() => ServerAnswer.Read("""{"success":1,"data":7}"""u8, Int, ref result));
    }

    [Fact]
    public void An_event_gives_its_members_by_name()
    {
        // The nested "tiles" inside "x" comes first and is empty, so a search that ignored depth
        // would find the wrong list.
        var read = ServerEvent.Read("""{"event":"TilesUpdated","data":{"x":{"tiles":[]},"tiles":[{"id":5}],"text":"a\\nb"},"timestamp":123}"""u8.ToArray());
        var (name, timestamp, data) = Assert.NotNull(read);
        Assert.Equal(("TilesUpdated", 123), (name, timestamp));
        Assert.Equal(5, Assert.Single(data.Read("tiles", MapFormats.Tile.List())!).Id);
        Assert.Equal("a\nb", data.Read("text", Text));
        // An absent member reads as null, not as an empty list.
        Assert.Null(data.Read("groups", ArmyFormats.Group.List()));
    }

    /// <summary>
    /// The JSON texts hold \' and \-, a raw line break, and a backslash before a line break. A
    /// backslash that escapes nothing known is dropped and the character after it stays.
    /// </summary>
    [Theory]
    [InlineData("it\\'s", "it's")]
    [InlineData("""a\-b \"c\" \u00e9 d\\\\""", "a-b \"c\" é d\\")]
    [InlineData("two\nlines, \\\nthree", "two\nlines, \nthree")]
    public void What_only_strict_readers_refuse_costs_no_answer_and_no_event(string sent, string expected)
    {
        var read = "";
        // The requestId stands behind the odd string, so reading 5 shows that the reader found the
        // string's true end.
        var answer = Encoding.UTF8.GetBytes($$"""{"success":true,"data":{"text":"{{sent}}"},"requestId":5}""");
        Assert.True(ServerAnswer.Read(answer, Text.In("text"), ref read).IsSuccess);
        Assert.Equal((expected, 5), (read, new JsonData(answer).Read("requestId", Int)));

        // Here the event name follows the data, so the reader has to get past the odd string
        // before it knows the name.
        var told = ServerEvent.Read(Encoding.UTF8.GetBytes($$"""{"data":{"text":"{{sent}}"},"event":"ChatMessageReceived"}"""));
        Assert.Equal(expected, Assert.NotNull(told).Data.Read("text", Text));
    }

    [Theory]
    [InlineData("""{"event":"A","timestamp":5}""")]
    [InlineData("""{"event":"","data":{}}""")]
    [InlineData("""{"data":{}}""")]
    [InlineData("""{"event":"A","data":{"a":""")]
    [InlineData("""["event","data"]""")]
    [InlineData("ping")]
    [InlineData("")]
    public void Other_frames_are_no_events(string text) => Assert.Null(ServerEvent.Read(Encoding.UTF8.GetBytes(text)));

    [Fact]
    public void The_manifest_lists_bundles_in_their_order()
    {
        // The checksum is unsigned: 4294967295 just fits, and -1 falls back to 0.
        var bundles = WorldFormats.AssetsManifest.Parse("""
            {"assetbundles":[{"assetBundle":"main","hash":"0f","crc":4294967295},{"assetBundle":"map","hash":"","crc":-1}]}
            """u8)!;
        Assert.Equal([("main", "0f", uint.MaxValue), ("map", "", 0u)], bundles.Select(bundle => (bundle.Name, bundle.Hash, bundle.CRC)));
    }

    [Fact]
    public void Request_bodies_are_written_as_the_servers_expect_them()
    {
        Assert.Equal("{}", new JsonBody().ToString());
        Assert.Equal("""{"tileId":1207,"type":"Barracks"}""", new JsonBody().Add("tileId", 1207).Add("type", TileBuildingId.Barracks).ToString());
        // The cast makes the null a typed array; it is written as an empty list, not as null.
        Assert.Equal("""{"taskIds":[5,9,12],"none":[]}""", new JsonBody().Add("taskIds", [5, 9, 12]).Add("none", (TileId[]?)null).ToString());
        // Quotes, backslashes, slashes and control characters are escaped, while é and the emoji
        // go out as they are.
        Assert.Equal(
            """{"text":"\"a\\b\/\n é😀\u0001","muteState":true}""",
            new JsonBody().Add("text", "\"a\\b/\n é😀\u0001").Add("muteState", true).ToString());
        Assert.Equal(
            """{"viewRect":{"leftTopCorner":{"x":0,"y":0},"rightBottomCorner":{"x":0,"y":0}}}""",
            new JsonBody().Add("viewRect", TileIdRect.Empty).ToString());

        // Wood comes to 0.3 and is left out because no whole unit remains; Stone comes to 30 * 0.3
        // = 9.
        var stone = new ResourceArray(new ResourceValue(ResourceTypeId.Wood, 1), new ResourceValue(ResourceTypeId.Stone, 30)) * 0.3f;
        Assert.Equal(
            """{"buildings":[{"position":{"x":4,"y":6},"resources":{"Stone":9}}]}""",
            new JsonBody().Add("buildings", [new BuildingResources(new TileId(4, 6), stone)]).ToString());
        Assert.Equal(
            """{"units":{"Archer":3},"none":{}}""",
            new JsonBody().Add("units", new UnitArray(new UnitTypeCountPair(UnitTypeId.Archer, 3))).Add("none", default(UnitArray)).ToString());
        Assert.Equal("""{"jsonData":{"userId":5}}""", new JsonBody().Add("jsonData", new JsonBody().Add("userId", 5)).ToString());
    }
}
