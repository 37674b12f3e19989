/*
 * Creates the game's server API from the device's id, the cryptography and the settings, and hands
 * it to the scene's service root.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.ServerApi;

public static class ServerApiRoot
{
    /// <param name="deviceUniqueId">Whoever has it plays this player's realm: never empty, never shown.</param>
    public static IServerApi InitializeServerApi(
        SceneObject serviceRoot, string deviceUniqueId, ICryptographicService cryptographicService, ServerSettings settings)
    {
        // Checked first, so that no API is created without an id.
        ArgumentException.ThrowIfNullOrEmpty(deviceUniqueId);
        return serviceRoot.CreateServiceManager(new WwwServerApi
        {
            DeviceUniqueId = deviceUniqueId,
            CryptographicService = cryptographicService,
            Settings = settings,
        });
    }
}
