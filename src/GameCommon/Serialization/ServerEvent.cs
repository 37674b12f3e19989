using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>Something that a server tells without being asked.</summary>
public readonly record struct ServerEvent(string Name, long Timestamp, JsonData Data)
{
    /// <summary>None when the text is broken or is no event.</summary>
    public static ServerEvent? Read(ReadOnlyMemory<byte> text)
    {
        try
        {
            var frame = new JsonData(text);
            var (name, data) = (frame.Member("event"), frame.Member("data"));
            return name.Exists && data.Exists
                ? new ServerEvent(name.Read(JsonKinds.Text), frame.Read("timestamp", JsonKinds.Long), data)
                : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
