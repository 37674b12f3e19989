using System.Text.Json;
using System.Text.Json.Nodes;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>
/// Compares what the servers send with what the game was promised: samples written by hand, which neither side reads or writes.
/// </summary>
internal static class AnswerShapes
{
    private static readonly JsonObject Answers = Read("answers.json");
    private static readonly JsonObject Records = Read("records.json");

    /// <summary>Checks the data of an answer, by its path, or of an event, by its name.</summary>
    public static void Check(string name, JsonNode data)
    {
        if (Answers[name] is { } shape) Compare(name, shape, data);
    }

    private static void Compare(string place, JsonNode shape, JsonNode? value)
    {
        // A name stands for the sample of a record, or for another answer of the same shape.
        if (shape.GetValueKind() == JsonValueKind.String && Find((string)shape!) is { } sample) shape = sample;
        if (value == null) return;

        Assert.True(KindOf(shape) == KindOf(value), $"{place} should be like {shape.ToJsonString()}, not {value.ToJsonString()}");
        if (shape is JsonArray { Count: > 0 } list)
        {
            foreach (var element in value.AsArray()) Compare(place, list[0]!, element);
        }
        else if (shape is JsonObject record && !IsTable(record))
        {
            foreach (var (name, member) in value.AsObject())
            {
                var expected = record[name] ?? record["*"] ?? (record["..."] is { } basis ? Find((string)basis!)?[name] : null);
                if (expected is null or JsonObject && Answers["members"]![name] is { } whole) expected = whole;
                Compare($"{place}.{name}", expected ?? throw new ArgumentException($"Nobody expects {place}.{name}"), member);
            }
        }
    }

    private static JsonNode? Find(string name) => Records[name] ?? Answers[name];

    private static JsonValueKind KindOf(JsonNode node) => node.GetValueKind() is JsonValueKind.True ? JsonValueKind.False : node.GetValueKind();

    /// <summary>Tables have names of the game's things for members; a sample needs not list them all.</summary>
    private static bool IsTable(JsonObject record) => record.Count == 0 || char.IsAsciiLetterUpper(record.First().Key[0]);

    private static JsonObject Read(string name)
    {
        using var file = typeof(AnswerShapes).Assembly.GetManifestResourceStream(name)!;
        return JsonNode.Parse(file)!.AsObject();
    }
}
