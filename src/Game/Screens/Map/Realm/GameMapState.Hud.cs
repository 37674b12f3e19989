/*
 * Writes the player's state, the realm's numbers and the count of news into the HUD. Step calls
 * RefreshHud again and again, so the plain values are set anew each time. The news are counted
 * only when _needUpdateNotificationsCounter has been raised, by a change in the lists of news or
 * by the activation of the state.
 */
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens.Map;

public partial class GameMapState
{
    /// <summary>Opens the mailbox where something is new: at the letters only when no battle is.</summary>
    public void OpenNews() => OpenMailbox(GameInfo.NotificationManager.BattleResults.NewCount == 0 && CountNews() > 0 ? 1 : 0);

    private void RefreshHud(IGameUi_Hud hud)
    {
        var player = GameInfo.Player;
        hud.SetPlayerInfo(player, GameResources.UserAvatars.PictureOf(player.AvatarId));
        hud.SetResourceStatistics(GameInfo.RealmStats);
        hud.SetProgressOfWorld(MessageHelpers.GetLocalizedTimeToEndOfWorld(GameInfo.World));
        hud.SetRealmSize(GameInfo.RealmStats.RealmSize, GameInfo.Rules.GetRealmSizeLimit(GameInfo.Map));
        hud.SetDailyQuestProgress(GameInfo.DailyQuests.ReadyToCollectCount, GameInfo.DailyQuests.Count);
        hud.IsDailyBonusAvailableMarkerVisible = player.DailyBonus.IsAvailable;
        if (!_needUpdateNotificationsCounter) return;
        // Lowered before the work, so that a change heard meanwhile raises it again and is counted
        // at the next step.
        _needUpdateNotificationsCounter = false;
        new ReadMail(GameInfo, AppTools!.UserSettings).Recall();
        hud.SetUnreadNotificationsCount(CountNews());
    }

    /// <summary>
    /// Two pending offers that are no longer new and one new message give 3; an answered offer that
    /// is not new adds nothing.
    /// </summary>
    private int CountNews()
    {
        var news = GameInfo.NotificationManager;
        // An answer is news once, an offer until it is answered.
        var offers = news.DiplomacyOffers.Count(
            static offer => GameHelpers.IsOfferToPlayer(offer) && (offer.IsNew || offer.OfferStatus == OfferStatusId.Pending));
        return offers + news.Messages.NewCount + news.BattleResults.NewCount + news.StoppedRoutes.NewCount;
    }
}
