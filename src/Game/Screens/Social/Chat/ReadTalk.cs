using System.Globalization;

namespace Brindlemor.Game.Screens.Social;

/// <summary>
/// Remembers how far the player has read each conversation of a world. The servers don't know, and tell what was said lately anew at
/// every start.
/// </summary>
internal sealed class ReadTalk(GameInfo world, IUserSettings settings)
{
    /// <summary>A line is the last one that was read.</summary>
    public void Remember(ITextMessage line) => settings.SetValue(KeyOf(line), line.CreateTimestamp.ToString(CultureInfo.InvariantCulture));

    public void Recall(ITextMessage line)
    {
        if (settings.GetValue(KeyOf(line), out string text) && long.TryParse(text, CultureInfo.InvariantCulture, out var newest)
            && line.CreateTimestamp <= newest && newest <= 1000 * (DateTimeHelpers.UnixNow + ReadMail.ClockError))
        {
            line.IsNew = false;
        }
    }

    private string KeyOf(ITextMessage line) =>
        $"read_talk_{world.World.Id}_{(line.SenderUserId == world.Player.Id ? line.RecipientUserId : line.SenderUserId)}";
}
