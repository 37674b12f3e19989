/*
 * Checks how the notification lists treat records that change after they were read, and which
 * records count as new. Each test enters or syncs records with a rising stamp (10, then 11) and
 * then reads the same objects and the list's NewCount. xUnit builds a new instance for each test,
 * so clock and manager start afresh and Dispose ends the manager.
 */
using Brindlemor.GameCommon.Social;
using Xunit;

namespace Brindlemor.Tests.GameCommon.Social;

public sealed class NotificationManagerTests : IDisposable
{
    private readonly TestClock _clock = new();
    private readonly NotificationManager _notifications;

    public NotificationManagerTests() => _notifications = new(_clock);

    public void Dispose() => _notifications.Dispose();

    [Fact]
    public void What_was_read_stays_read_when_it_changes()
    {
        var offers = _notifications.DiplomacyOffers;
        var offer = offers.AddOrUpdate(new DiplomacyOfferData { Id = 4, Status = OfferStatusId.Pending }, 10)!;
        var received = offer.ReceiveTime;
        offer.IsNew = false;

        _clock.Advance(30);
        // The clock has moved 30 seconds, so ReceiveTime must follow the change while the cleared
        // IsNew stays cleared.
        offers.Sync([new DiplomacyOfferData { Id = 4, Status = OfferStatusId.Accepted }], 11);

        Assert.Equal((false, OfferStatusId.Accepted), (offer.IsNew, offer.OfferStatus));
        Assert.Equal(TimeSpan.FromSeconds(30), offer.ReceiveTime - received);
        Assert.Equal(0, offers.NewCount);
    }

    [Fact]
    public void System_notices_count_as_new_everywhere_but_among_mail()
    {
        // Message 1 names no sender and is left out of NewCount; message 2 from user 9 makes it 1.
        // The battle result has no sender either, yet counts.
        _notifications.Messages.AddOrUpdate([new MessageInfoData { Id = 1 }, new MessageInfoData { Id = 2, SenderUserId = 9 }], 10);
        _notifications.BattleResults.AddOrUpdate(new BattleResultInfoData { Id = 1 }, 10);

        Assert.Equal((1, 1), (_notifications.Messages.NewCount, _notifications.BattleResults.NewCount));
    }
}
