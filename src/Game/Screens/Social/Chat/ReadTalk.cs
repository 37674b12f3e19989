using System.Globalization;

namespace Brindlemor.Game.Screens.Social;

/// <summary>
/// Remembers how far the player has read each conversation of a world, and of which lines notices have told. The servers don't know, and
/// tell what was said lately anew at every start.
/// </summary>
internal sealed class ReadTalk(GameInfo world, IUserSettings settings)
{
    private string KeyOfNotices => $"{DeviceInfoProvider.SettingsPrefix}told_talk_{world.World.Id}";

    /// <summary>A line is the last one that was read.</summary>
    public void Remember(ITextMessage line) => Keep(KeyOf(line), line);

    public void Recall(ITextMessage line)
    {
        if (IsKnown(KeyOf(line), line)) line.IsNew = false;
    }

    /// <summary>Whether a notice still has to tell of a line. It is asked once.</summary>
    public bool IsNews(ITextMessage line)
    {
        if (!line.IsNew || IsKnown(KeyOfNotices, line)) return false;
        Keep(KeyOfNotices, line);
        return true;
    }

    private void Keep(string key, ITextMessage line) => settings.SetValue(key, line.CreateTimestamp.ToString(CultureInfo.InvariantCulture));

    /// <summary>What was kept while the clock was ahead tells nothing.</summary>
    private bool IsKnown(string key, ITextMessage line) =>
        settings.GetValue(key, out string text) && long.TryParse(text, CultureInfo.InvariantCulture, out var newest)
        && line.CreateTimestamp <= newest && DateTimeHelpers.GetSeconds(newest) <= DateTimeHelpers.UnixNow + ReadMail.ClockError;

    private string KeyOf(ITextMessage line)
    {
        var other = line.SenderUserId == world.Player.Id ? line.RecipientUserId : line.SenderUserId;
        return $"{DeviceInfoProvider.SettingsPrefix}read_talk_{world.World.Id}_{other}";
    }
}
