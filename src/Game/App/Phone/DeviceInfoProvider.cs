using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.App.Phone;

/// <summary>What the servers and the game's files need to know of the computer.</summary>
public static class DeviceInfoProvider
{
    /// <summary>By this the servers know the player again.</summary>
    public static string DeviceUniqueId => Stage.Device.Id;

    /// <inheritdoc cref="Engine.Platform.Device.SettingsPrefix"/>
    public static string SettingsPrefix => Stage.Device.SettingsPrefix;

    /// <summary>The folder in which the game may keep what is its own.</summary>
    public static string ApplicationDataPath => Stage.Folders.Data;

    private static Stage Stage => (TavroAppRoot.AppTools as Component)?.Stage ?? throw new InvalidOperationException("The application is not running");
}
