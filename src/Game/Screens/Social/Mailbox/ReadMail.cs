using System.Globalization;

namespace Brindlemor.Game.Screens.Social;

/// <summary>
/// Remembers how far the player has read each page of his mail in a world. The server doesn't know, and tells all of it anew at every start.
/// </summary>
internal sealed class ReadMail(GameInfo world, IUserSettings settings)
{
    /// <summary>A server's clock is never quite this one, in seconds.</summary>
    public const int ClockError = 60;

    private static long Latest => DateTimeHelpers.UnixNow + ClockError;

    private (string Key, ITextNotification[] Mail)[] Pages =>
    [
        (KeyOf("battles"), [.. world.NotificationManager.BattleResults]),
        (KeyOf("letters"), [.. world.NotificationManager.Messages, .. world.NotificationManager.StoppedRoutes]),
    ];

    private string KeyOfOffers => KeyOf("offers");

    public void Remember()
    {
        settings.SetValue(KeyOfOffers, string.Join(' ', world.NotificationManager.DiplomacyOffers.Where(static offer => !offer.IsNew).Select(NameOf)));
        foreach (var (key, mail) in Pages)
        {
            // A date that is none yet would hide what comes until then.
            var newest = mail.Where(static one => !one.IsNew && one.CreateTimestamp <= Latest).Select(static one => one.CreateTimestamp).DefaultIfEmpty().Max();
            if (newest > 0) settings.SetValue(key, newest.ToString(CultureInfo.InvariantCulture));
        }
    }

    public void Recall()
    {
        if (settings.GetValue(KeyOfOffers, out string offers))
        {
            var read = offers.Split(' ').ToHashSet();
            foreach (var offer in world.NotificationManager.DiplomacyOffers) offer.IsNew = offer.IsNew && !read.Contains(NameOf(offer));
        }
        foreach (var (key, mail) in Pages)
        {
            if (!settings.GetValue(key, out string text) || !long.TryParse(text, CultureInfo.InvariantCulture, out var newest)) continue;
            // Read while the clock was ahead. Nobody knows any more what came since, and news twice are better than none.
            if (newest > Latest)
            {
                settings.SetValue(key, "0");
                continue;
            }
            foreach (var notification in mail)
            {
                if (notification.CreateTimestamp <= newest) notification.IsNew = false;
            }
        }
    }

    private string KeyOf(string page) => $"{DeviceInfoProvider.SettingsPrefix}read_{page}_{world.World.Id}";

    /// <summary>An answer has the date of the offer, which may be older than what was read before it came: so each one is remembered.</summary>
    private static string NameOf(IDiplomacyOffer offer) => string.Create(CultureInfo.InvariantCulture, $"{offer.Id}:{offer.CreateTimestamp}");
}
