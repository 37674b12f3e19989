using System.IO.Hashing;
using System.Security.Cryptography;
using System.Text.Json.Serialization;

namespace Brindlemor.Engine.Bundles;

/// <summary>The content server's list of resource bundles ("assets.json").</summary>
public sealed record Manifest([property: JsonPropertyName("assetbundles")] IReadOnlyList<ManifestBundle> Bundles)
{
    public byte[] Write() => BundleJson.Write(this, BundleJson.Default.Manifest);
}

public sealed record ManifestBundle(
    [property: JsonPropertyName("assetBundle")] string Name,
    [property: JsonPropertyName("hash")] string Hash,
    [property: JsonPropertyName("crc")] uint Crc)
{
    public static ManifestBundle Of(string name, ReadOnlySpan<byte> content) => new(name, HashOf(content), CrcOf(content));

    /// <summary>128 bits of the content's SHA-256 as 32 hexadecimal digits: the key under which a bundle is cached.</summary>
    public static string HashOf(ReadOnlySpan<byte> content) => Convert.ToHexStringLower(SHA256.HashData(content).AsSpan(0, 16));

    public static uint CrcOf(ReadOnlySpan<byte> content) => Crc32.HashToUInt32(content);
}
