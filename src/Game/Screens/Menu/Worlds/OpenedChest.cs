namespace Brindlemor.Game.Screens.Menu;

/// <summary>Remembers of which world the player has opened the chest last: servers may go on naming it as his after its end.</summary>
internal sealed class OpenedChest(GameInfo world, IUserSettings settings)
{
    public bool IsKnown => settings.GetValue(Key, out string last) && last == Name;

    private static string Key => $"{DeviceInfoProvider.SettingsPrefix}opened_chest";

    /// <summary>Worlds begin anew, and several people may play on one computer.</summary>
    private string Name => $"{world.Player.Id} {world.World.Id} {world.World.StartTime}";

    public void Remember() => settings.SetValue(Key, Name);
}
