/*
 * Checks the record formats as a group and then some rules of single ones. Reflection collects the
 * format fields by name, FormatOf turns a name back into its format, and records.json supplies a
 * sample for each. One theory demands that a sample survives reading and writing, another feeds
 * damaged samples to the same path. The remaining tests fix defaults and the handling of ids in a
 * sync payload.
 */
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Brindlemor.GameCommon.Economy;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Serialization;
using Brindlemor.GameCommon.Social;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Serialization;

public sealed class RecordFormatTests
{
    /// <summary>
    /// Read once and shared by the cases, which only read it.
    /// </summary>
    private static readonly JsonObject Samples = ReadSamples();

    /// <summary>
    /// A new public static RecordFormat field in a class whose name ends in "Formats" joins both
    /// theories without further work, but needs a sample under its name, such as "MapFormats.Tile".
    /// </summary>
    public static TheoryData<string> Formats => [.. typeof(RecordFormat<>).Assembly.GetTypes()
        .Where(type => type.Name.EndsWith("Formats", StringComparison.Ordinal))
        .SelectMany(type => type.GetFields(BindingFlags.Public | BindingFlags.Static))
        .Where(format => format.FieldType.IsGenericType && format.FieldType.GetGenericTypeDefinition() == typeof(RecordFormat<>))
        .Select(format => $"{format.DeclaringType!.Name}.{format.Name}")];

    [Theory]
    [MemberData(nameof(Formats))]
    public void A_record_keeps_every_member_that_a_server_sends(string name)
    {
        var sample = Samples[name] ?? throw new ArgumentException($"records.json has no sample of {name}");
        // The record type is known only at run time, so dynamic lets the binder find T for
        // Rewrite. A static call would not compile with the plain object that FormatOf returns.
        var written = Rewrite((dynamic)FormatOf(name), Encoding.UTF8.GetBytes(sample.ToJsonString()));
        // DeepEquals ignores the order of members but not a missing or an extra one, so a member
        // that the format forgets fails the test.
        Assert.True(JsonNode.DeepEquals(sample, JsonNode.Parse(written)), $"sent {sample.ToJsonString()}\nkept {Encoding.UTF8.GetString(written)}");
    }

    [Theory]
    [MemberData(nameof(Formats))]
    public void Broken_records_raise_nothing_but_reading_errors(string name)
    {
        var text = Encoding.UTF8.GetBytes(Samples[name]!.ToJsonString());
        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(1);
        for (var i = 0; i < 300; i++)
        {
            // Each round cuts one byte more until nothing is left, then works on the full text.
            // With 10 bytes, round 0 keeps 9, round 9 keeps none, and round 10 has all 10. Both
            // branches copy, so the sample bytes stay intact.
            byte[] broken = i < text.Length ? text[..^(i + 1)] : [.. text];
            // Between 0 and 3 bytes are overwritten, mostly with characters that matter to JSON.
            // The last indices give C3 or 83, which alone are not valid UTF-8.
            for (var changes = i % 4; changes > 0 && broken.Length > 0; changes--)
                broken[random.Next(broken.Length)] = "{}[],:\"\\u0e-. ntf\xC3\xFF"u8[random.Next(20)];

            try
            {
                // Success is fine too, as damage can leave valid JSON. Writing runs as well, so
                // whatever a damaged text yields must still be writable.
                Rewrite((dynamic)FormatOf(name), broken);
            }
            catch (Exception error) when (error is JsonException or ArgumentException)
            {
            }
        }
    }

    [Fact]
    public void What_a_record_lacks_gets_its_default()
    {
        Assert.Equal(TileTypeId.Water, MapFormats.Tile.Parse("{}"u8)!.Type);
        Assert.Equal(RealmUpgradeId.Walls, TaskFormats.RealmUpgrade.Parse("{}"u8)!.Type);
        Assert.Equal(1, TaskFormats.UnitSpawn.Parse("{}"u8)!.Count);
        Assert.Equal(OfferStatusId.Pending, SocialFormats.DiplomacyOffer.Parse("{}"u8)!.Status);
        Assert.Equal(ResourceTypeId.Quilcoins, EconomyFormats.MarketOffer.Parse("{}"u8)!.PurchaseResourceType);
        Assert.True(EconomyFormats.Worker.Parse("{}"u8)!.Enabled);
        Assert.True(RuleFormats.Worker.Parse("{}"u8)!.Enabled);
        Assert.True(ArmyFormats.HeroStoreItem.Parse("{}"u8)!.Enabled);
        Assert.True(ArmyRuleFormats.UnitType.Parse("{}"u8)!.EnabledForPlayer);
        Assert.True(WorldFormats.WinConditions.Parse("{}"u8)!.ConditionsAnd);

        var hero = ArmyRuleFormats.HeroOffer.Parse("{}"u8)!;
        Assert.Equal((true, 1), (hero.Enabled, hero.Level));
        // An explicit null counts like a missing member: Enabled falls back to true, not false.
        var world = WorldFormats.World.Parse("""{"enabled":null,"winConditions":null,"playersCount":null}"""u8)!;
        Assert.Equal((true, 1000), (world.Enabled, world.MaxPlayerLevel));
        Assert.Null(world.WinConditions);
        Assert.Null(world.Rules);
        Assert.True(world.Size.IsEmpty);
        Assert.Null(WorldFormats.World.Parse("null"u8));
    }

    [Fact]
    public void A_payload_fails_over_a_repeated_id_and_passes_over_null()
    {
        // Tiles with id 0 are passed over, so two of them do not clash, while the empty map sign
        // is kept. An unknown member and a number in place of a list are ignored.
        var sync = TaskFormats.Sync.Parse("""
            {"tiles":[null,{"id":0},{"id":0},{"id":5}],"routes":[null,null,{"id":4}],"mapSigns":[null,{}],"unknown":[{"a":[]}],"heroes":7}
            """u8)!;
        Assert.Equal([5], sync.TileData.Tiles.Keys);
        Assert.Equal([4], sync.TaskData.Routes.Keys);
        Assert.Single(sync.TileData.MapSigns);
        Assert.True(sync.ViewRect.IsEmpty);

        // A repeated id other than 0 is refused, and the message must name the list and the id so
        // that the bad payload can be traced.
        var error = Assert.Throws<ArgumentException>(() => TaskFormats.Sync.Parse("""{"groups":[{"id":5},{"id":5}]}"""u8));
        Assert.Contains("groups", error.Message, StringComparison.Ordinal);
        Assert.Contains("5", error.Message, StringComparison.Ordinal);
    }

    private static object FormatOf(string name)
    {
        var parts = name.Split('.');
        // The holder class has to share the namespace of RecordFormat, or the lookup finds no
        // type.
        return typeof(RecordFormat<>).Assembly.GetType($"{typeof(RecordFormat<>).Namespace}.{parts[0]}")!.GetField(parts[1])!.GetValue(null)!;
    }

    private static byte[] Rewrite<T>(JsonKind<T> kind, byte[] text) => kind.ToUtf8(kind.Parse(text));

    private static JsonObject ReadSamples()
    {
        using var file = typeof(RecordFormatTests).Assembly.GetManifestResourceStream("records.json")!;
        var samples = JsonNode.Parse(file)!.AsObject();
        AddNewKinds(samples);
        return samples;
    }

    /// <summary>A table of all kinds has a place for those, too, that came after the samples were written.</summary>
    private static void AddNewKinds(JsonNode? node)
    {
        // Children come first. They change only themselves, so the table being walked here is not
        // modified during its own enumeration.
        foreach (var part in node switch { JsonObject table => table.Select(member => member.Value), JsonArray list => list, _ => [] }) AddNewKinds(part);
        if (node is not JsonObject kinds) return;
        // Tables are recognized by marker names: without "Undefined", a "None" means buildings;
        // with it, "Warrior" means units and its absence heroes. Any other object gets no names.
        string[] names =
            !kinds.ContainsKey("Undefined") ? kinds.ContainsKey("None") ? Enum.GetNames<TileBuildingId>() : []
            : kinds.ContainsKey("Warrior") ? Enum.GetNames<UnitTypeId>() : Enum.GetNames<HeroTypeId>();
        // The loop walks the enumeration's names, so adding to the table does not disturb it.
        // Numbers already in the sample stay.
        foreach (var name in names.Where(name => !kinds.ContainsKey(name))) kinds[name] = 0;
    }
}
