using System.Globalization;
using Brindlemor.Engine.Files;

namespace Brindlemor.Game.ServerApi;

/// <summary>What this copy of the game tells the servers about itself, and how it finds its content.</summary>
public static class ServerApiHelper
{
    public const string BuildCodeResource = "buildCode";

    /// <summary>The number of this build; 0 when it got lost.</summary>
    public static int BuildCode { get; } = ReadBuildCode();

    /// <summary>Builds with the same version code speak with the same servers.</summary>
    public static int VersionCode => BuildCode / 10_000;

    public static long GetVersionCode(VersionInfo version) => version.BuildNumber + (version.Minor * 1_000L) + (version.Major * 100_000L);

    /// <summary>Whether the game is new enough for a server that asks for this version.</summary>
    public static bool IsVersionCorrect(VersionInfo serverVersion) => VersionCode >= GetVersionCode(serverVersion);

    /// <summary>The kind of content that this computer needs. What is made for Windows serves all but Macs.</summary>
    public static string GetPlatformId() => OperatingSystem.IsMacOS() ? "mac" : "windows";

    public static string GetDeviceType() => GetPlatformId() + "Desktop";

    public static string GetResourcePath(string resourceName) => $"/v1/{GetPlatformId()}/{resourceName}";

    public static string GetAssetBundlePath(string url, string resourceName) => url + GetResourcePath("assetbundles/" + resourceName);

    private static int ReadBuildCode()
    {
        try
        {
            return int.Parse(ResourceFolder.BuiltIn.ReadText(BuildCodeResource), CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is IOException or FormatException or OverflowException)
        {
            return 0;
        }
    }
}
