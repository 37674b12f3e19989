using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Main;

/// <summary>How the player is written down.</summary>
internal static class PlayerFormats
{
    public static readonly RecordFormat<Player> Player = new()
    {
        { "format", Int },
        { "account", UserFormats.User },
        { "bank", UserFormats.Bank },
        { "world", PlainText },
    };
}
