/*
 * Ties the player's properties to named fields, through which MainServer writes the player's file
 * and reads it back.
 */
using Brindlemor.LocalServer.Store;
using Brindlemor.LocalServer.World.Society;
using static Brindlemor.GameCommon.Serialization.JsonKinds;

namespace Brindlemor.LocalServer.Main;

/// <summary>How the player is written down.</summary>
internal static class PlayerFormats
{
    /// <summary>
    /// Static fields are set in textual order, so this one and Schooling must stand above Player,
    /// which uses them.
    /// </summary>
    private static readonly RecordFormat<Credentials> Credentials = new()
    {
        { "email", PlainText },
        { "salt", PlainText },
        { "hash", PlainText },
    };

    private static readonly RecordFormat<Schooling> Schooling = new()
    {
        { "lesson", Int },
        { "xp", Int },
        { "rating", Int },
    };

    /// <summary>
    /// Schooling goes out as the dictionary's values; on reading, an item with lesson 3 becomes
    /// Schooling[3] again.
    /// </summary>
    public static readonly RecordFormat<Player> Player = new()
    {
        { "format", Int },
        { "account", UserFormats.User },
        { "credentials", Credentials.List() },
        { "bank", UserFormats.Bank },
        { "world", PlainText },
        { "lessons", Int.Array() },
        { "schooling", Schooling, (player, item) => player.Schooling[item.Lesson] = item, player => player.Schooling.Values },
        { "finish", WorldFormats.Finish },
        { "finishedRound", PlainText },
        { "loss", NameOr(Loss.Nothing) },
    };
}
