/*
 * Turns the JSON files of bundles into records and back, with serialisation code generated for the
 * three listed types. Their own Read and Write methods call in here with the matching type
 * information, and the options below shape both directions.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Brindlemor.Engine.Bundles;

/// <summary>Reads and writes the small files of bundles; generated, for they are read while the player waits.</summary>
[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase,
    DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    RespectRequiredConstructorParameters = true,
    RespectNullableAnnotations = true,
    UseStringEnumConverter = true,
    WriteIndented = true,
    NewLine = "\n")]
[JsonSerializable(typeof(AtlasFile))]
[JsonSerializable(typeof(Manifest))]
[JsonSerializable(typeof(Catalogue))]
internal sealed partial class BundleJson : JsonSerializerContext
{
    public static T Read<T>(string name, ReadOnlySpan<byte> json, JsonTypeInfo<T> type)
    {
        try
        {
            // The JSON literal null deserialises to null without an error, so it is thrown as a
            // JsonException here, and the catch below gives it the file's name too.
            return JsonSerializer.Deserialize(json, type) ?? throw new JsonException("it is empty");
        }
        catch (JsonException e)
        {
            throw new InvalidDataException($"{name} can't be read: {e.Message}", e);
        }
    }

    public static byte[] Write<T>(T value, JsonTypeInfo<T> type) => JsonSerializer.SerializeToUtf8Bytes(value, type);
}
