namespace Brindlemor.GameCommon.World;

public interface IAssetBundleInfo
{
    string Name { get; }

    string Hash { get; }

    uint CRC { get; }
}

/// <summary>One entry of the asset manifest.</summary>
public sealed record AssetBundleInfo(string Name, string Hash, uint CRC) : IAssetBundleInfo;
