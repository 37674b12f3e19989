using System.Text.Json.Nodes;
using Xunit;

namespace Brindlemor.Tests.LocalServer;

/// <summary>
/// What a world has told since the player entered it. The game takes over only newer versions of a record: what changes without one never reaches
/// the player.
/// </summary>
internal sealed class ToldRecords
{
    private readonly Dictionary<(string Kind, int Id, long Version), JsonObject> _records = [];
    private string _mistake = "";

    /// <summary>Complains of a record that said two things under one version. Whoever reads from a socket can't.</summary>
    public void Check() => Assert.True(_mistake == "", _mistake);

    public void Hear(JsonNode? told)
    {
        if (told is JsonArray list)
        {
            foreach (var element in list) Hear(element);
        }
        else if (told is JsonObject record)
        {
            foreach (var (_, member) in record) Hear(member);
            if ((long?)record["version"] is > 0 and var version) Compare(record, (int)record["id"]!, version);
        }
    }

    private void Compare(JsonObject record, int id, long version)
    {
        // Each kind has ids of its own, and is known by its members.
        var key = (string.Join(' ', record.Select(member => member.Key)), id, version);
        lock (_records)
        {
            if (!_records.TryAdd(key, record) && !JsonNode.DeepEquals(_records[key], record))
                _mistake = $"This changed, and its version didn't:\n{_records[key].ToJsonString()}\n{record.ToJsonString()}";
        }
    }
}
