using System.Text.Json;

namespace Brindlemor.GameCommon.Serialization;

/// <summary>What an answer says about itself.</summary>
public struct ServerDataContext
{
    /// <summary>Empty on success.</summary>
    public string? Error;

    /// <summary>The server's time of the answer, 0 when it gave none.</summary>
    public long Timestamp;

    public bool IsSuccess;

    /// <summary>The server has said no. Whatever can't be read is neither success nor refusal.</summary>
    public bool IsRefused;
}

/// <summary>The envelope in which a server sends the data of an answer, or the reason why there is none.</summary>
public static class ServerAnswer
{
    /// <summary>Reads the data of a successful answer into <paramref name="result"/>, which otherwise stays as it is.</summary>
    public static ServerDataContext Read<T>(ReadOnlySpan<byte> text, JsonKind<T> kind, ref T result)
    {
        try
        {
            return ReadStrictly(text, kind, ref result);
        }
        catch (JsonException) when (JsonText.Mend(text) is { } mended)
        {
            return ReadStrictly(mended, kind, ref result);
        }
    }

    private static ServerDataContext ReadStrictly<T>(ReadOnlySpan<byte> text, JsonKind<T> kind, ref T result)
    {
        if (!TryOpen(text, out var json)) return new ServerDataContext { Error = "Failed to parse JSON string" };

        bool? success = null;
        var timestamp = 0L;
        var message = "";
        var data = default(Utf8JsonReader);
        while (json.NextMember())
        {
            var name = json.Scalar();
            json.Read();
            if (name.SequenceEqual("success"u8))
            {
                success = ReadSuccess(ref json);
            }
            else if (name.SequenceEqual("timestamp"u8))
            {
                timestamp = JsonKinds.Long.Read(ref json);
            }
            else if (name.SequenceEqual("message"u8))
            {
                message = JsonKinds.PlainText.Read(ref json);
            }
            else if (name.SequenceEqual("data"u8) && success == true)
            {
                ReadData(ref json, kind, ref result);
            }
            else
            {
                // Data that comes before the outcome waits for it.
                data = name.SequenceEqual("data"u8) ? json : data;
                json.Skip();
            }
        }

        json.Read();
        if (success == true && data.TokenType != JsonTokenType.None) ReadData(ref data, kind, ref result);

        return new ServerDataContext
        {
            Error = success switch { null => "No error status present in response", false => message, true => "" },
            Timestamp = timestamp,
            IsSuccess = success == true,
            IsRefused = success == false,
        };
    }

    private static bool TryOpen(ReadOnlySpan<byte> text, out Utf8JsonReader json)
    {
        try
        {
            json = JsonText.Open(text);
            return json.TokenType is JsonTokenType.StartObject or JsonTokenType.StartArray;
        }
        catch (JsonException)
        {
            json = default;
            return false;
        }
    }

    private static bool? ReadSuccess(ref Utf8JsonReader json)
    {
        if (json.IsEmptyText()) return null;

        var text = json.Text();
        return bool.TryParse(text, out var success) ? success : throw new FormatException($"The outcome of an answer must be true or false, not '{text}'");
    }

    private static void ReadData<T>(ref Utf8JsonReader json, JsonKind<T> kind, ref T result)
    {
        if (json.HasValue()) result = kind.Read(ref json);
    }
}
