using System.Runtime.CompilerServices;

namespace Brindlemor.Game.Screens.Social;

/// <summary>What the player hasn't looked at yet. Both maps of a world have a chat panel; they share this, and it ends with the world.</summary>
internal sealed class ChatNews
{
    private static readonly ConditionalWeakTable<GameInfo, ChatNews> Worlds = [];

    /// <summary>Users who have come since the panel was open last.</summary>
    public int UnviewedUsersCount { get; set; }

    /// <summary>What was written before the player came has been announced.</summary>
    public bool IsOfflineMessagesShown { get; set; }

    public static ChatNews Of(GameInfo gameInfo) => Worlds.GetOrCreateValue(gameInfo);
}
