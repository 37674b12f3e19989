/*
 * Describes an asset bundle by name, hash and checksum; the interface only reads what the class
 * lets be set.
 */
namespace Brindlemor.GameCommon.World;

public interface IAssetBundleInfo
{
    string Name { get; }
    string Hash { get; }
    uint CRC { get; }
}

/// <summary>One entry of the asset manifest.</summary>
public sealed class AssetBundleInfo : IAssetBundleInfo
{
    public string Name { get; set; } = "";
    public string Hash { get; set; } = "";
    public uint CRC { get; set; }
}
