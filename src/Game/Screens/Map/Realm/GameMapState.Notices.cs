/*
 * Turns changes in the player's news, battles and building tasks into notices on the screen, and
 * into rewards that fly to the HUD. FollowNews ties each list to its handler; the handlers choose
 * words, place and end of a notice and pass it to Tell, which hands it to the shared UI. Changes
 * in the four lists of news also raise the flag that makes RefreshHud count again. A result that
 * arrives while its battle is being watched waits in _watched until OnActivate asks for it through
 * TellOfWatchedBattle.
 */
using Brindlemor.Engine.Text;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What the player is told of while the realm map is there, and what flies to the counters by itself.</summary>
public partial class GameMapState
{
    /// <summary>What the system says of maintenance, and of all that was lost, is read on every screen, and before all others.</summary>
    private static readonly string[] Urgent = ["server_maintenance", "new_player", "new_world"];

    /// <summary>
    /// Holds one battle at most: the report that was handed to the open battle screen, kept until
    /// the realm map is active again.
    /// </summary>
    private (GameAutoBattleState Battle, IBattleResultInfo Report)? _watched;

    private void FollowNews()
    {
        var (news, tasks) = (GameInfo.NotificationManager, GameInfo.TaskManager);
        // CountNews adds up these four lists, so a change in each of them asks for a new count;
        // battles and building tasks are no part of that sum.
        Heard.Any(news.DiplomacyOffers, _ => CountNewsAgain());
        Heard.Any(news.BattleResults, _ => CountNewsAgain());
        Heard.Any(news.StoppedRoutes, _ => CountNewsAgain());
        Heard.Any(news.Messages, _ => CountNewsAgain());

        // New and changed offers share one handler, so the answer to an offer is told just as the
        // offer itself was.
        Heard.Added(news.DiplomacyOffers, OnDiplomacyOfferAddedOrChanged);
        Heard.Changed(news.DiplomacyOffers, OnDiplomacyOfferAddedOrChanged);
        Heard.Added(news.Messages, OnMessageAdded);
        Heard.Added(news.StoppedRoutes, OnStoppedRouteAdded);
        Heard.Added(news.BattleResults, OnBattleResultAdded);
        Heard.Added(tasks.Battles, OnBattleAdded);
        Heard.Removed(tasks.TileBuildingTasks, OnTileBuildingTaskRemoved);
    }

    /// <summary>
    /// A letter of the system goes to the top of the screen, one from a known user is tied to a
    /// place on the map, and one from an unknown sender is shown as plain text.
    /// </summary>
    protected virtual void OnMessageAdded(ITextNotification message)
    {
        // The letter may hold characters that would read as text tags; escaped, they appear as
        // written.
        var text = TextTags.Escape(MessageHelpers.GetLocalizedLetter(message));
        if (message.IsSystem)
        {
            // Looks into the raw text of the message and not into the localized letter, so the
            // match does not hang on the player's language.
            var isUrgent = Urgent.Any(id => message.Text.Contains(id, StringComparison.Ordinal));
            // Taken off the list, it is no longer counted as mail; its text has been formed above
            // and does not need the list any more.
            GameInfo.NotificationManager.Messages.Remove(message.Id);
            Tell(isUrgent ? new SystemMessageNotificationArgs(text) : new NotificationArgs(text), NotificationScreenPositionId.MiddleTop);
            return;
        }

        // Null if the sender is not among the known users; then there is no capital to point to.
        var sender = GameInfo.Users.GetValue(message.SenderUserId);
        // What comes with the report of his attack tells what it has done there.
        var attack = GameInfo.NotificationManager.BattleResults.FirstOrDefault(
            report => report.AttackerUserId == message.SenderUserId && report.CreateTimestamp == message.CreateTimestamp);
        // The attack counts only if its report has the same sender and the very same timestamp,
        // and is in the list already; otherwise the notice points to the sender's capital.
        Tell(sender == null ? new NotificationArgs(text) : new PositionableNotificationArgs(text, attack?.Position ?? sender.Realm.CapitalPosition));
    }

    /// <summary>A building that is ready brings fame.</summary>
    protected virtual void OnTileBuildingTaskRemoved(TileBuildingConstruction task)
    {
        // A task also leaves the list without being complete; such a one, and one of level 0,
        // brings nothing.
        if (task is not { Status: TaskStatusId.Complete, Level: > 0 }) return;
        // The tile is looked up now, since it must exist and belong to the player at the moment
        // the task goes.
        if (GameInfo.Map.GetValue(task.Building.Position) is { } tile && tile.UserId == GameInfo.Player.Id)
            FlyToHud(tile.Position, new RewardInfo { Rating = GameInfo.Rules.GetRatingForTask(task) });
    }

    /// <summary>
    /// Warns of a battle only if the player defends and it still goes on. The notice asks IsOver
    /// later, so it reads the state the battle has by then.
    /// </summary>
    private void OnBattleAdded(UnitBattle battle)
    {
        var playerId = GameInfo.Player.Id;
        if (GameHelpers.GetDefenderUserId(battle) != playerId || battle.IsFinished) return;
        var isAttacker = GameHelpers.GetAttackerUserId(battle) == playerId;
        Tell(new BattleBeganNotificationArgs(battle.DefenderPosition, isAttacker) { IsOver = () => battle.IsFinished });
    }

    private void OnBattleResultAdded(IBattleResultInfo info)
    {
        // Who watches the battle learns there how it ends, unless he leaves before.
        if (StateManager.ActiveState is GameAutoBattleState battle && battle.Shows(info))
        {
            battle.ShowResult(info.Result);
            // Kept with its screen, because only the screen can say later whether the result was
            // really shown.
            _watched = (battle, info);
            return;
        }
        TellOfBattle(info);
    }

    /// <summary>
    /// If the player left the battle before its result was shown, he is told now. The slot is
    /// emptied either way, so no report is told twice from here.
    /// </summary>
    private void TellOfWatchedBattle()
    {
        if (_watched is { Battle.IsResultShown: false } watched) TellOfBattle(watched.Report);
        _watched = null;
    }

    /// <summary>
    /// A victory lets all rewards fly, a defeat only the Xp; a result without rewards leaves it at
    /// the notice.
    /// </summary>
    private void TellOfBattle(IBattleResultInfo info)
    {
        var isAttacker = info.AttackerUserId == GameInfo.Player.Id;
        var (enemyId, enemyName) = isAttacker ? (info.DefenderUserId, info.DefenderUserName) : (info.AttackerUserId, info.AttackerUserName);
        // Bandits get their localized name even if the report carries another, and so does an
        // enemy whose name is empty.
        if (enemyId == UserIds.Bandits || string.IsNullOrEmpty(enemyName)) enemyName = MessageHelpers.GetLocalizedUserName(enemyId);
        var hasWon = GameHelpers.HasWon(info.Result, isAttacker);
        Tell(new BattleResultNotificationArgs(enemyName, hasWon, info.Position) { Report = info, IsOver = () => info.IsOpened });
        // After a defeat it names the goods that are lost.
        if (info.Result?.Rewards is { } rewards) FlyToHud(info.Position, hasWon ? rewards : new RewardInfo { Xp = rewards.Xp });
    }

    private void OnDiplomacyOfferAddedOrChanged(IDiplomacyOffer offer)
    {
        if (!GameHelpers.IsOfferToPlayer(offer)) return;
        // An offer without a user to display is told in the name of UserIds.Nobody.
        var name = MessageHelpers.GetLocalizedUserName(GameHelpers.GetDisplayedUserForOffer(offer)?.Id ?? UserIds.Nobody);
        var offers = GameInfo.NotificationManager.DiplomacyOffers;
        Tell(new DiplomacyOfferNotificationArgs(name, offer.OfferRelation, offer.OfferStatus, offer.PreviousRelation)
        {
            // The player may answer it in his mail before he is told, and the other one may take it back.
            IsOver = IsOpen() ? () => !IsOpen() : null,
        });

        // Asked once when the notice is made and again by IsOver. An offer that is closed from the
        // start gets no IsOver, or the notice of an answer would count as over at once.
        bool IsOpen() => offers.ContainsKey(offer.Id) && DiplomacyOfferBehaviour.IsOpen(offer);
    }

    private void OnStoppedRouteAdded(IStoppedRouteInfo route) =>
        Tell(new StoppedRouteNotificationArgs(MessageHelpers.GetLocalizedUnitRouteStopReason(route.StopReason), route.ObstaclePosition));

    /// <summary>
    /// Up to three notices at the top, in this order: the greeting, the loss of the settings if
    /// there was one, and the time left to the world.
    /// </summary>
    private void ShowWelcomeMessage()
    {
        Tell(new NotificationArgs("notifications_state.welcome_message".Localized().Fill(TextTags.Escape(MessageHelpers.GetLocalizedUserName(GameInfo.Player.Id)))),
            NotificationScreenPositionId.MiddleTop);
        if (Stage.Preferences.IsLost) Tell(new NotificationArgs("notifications_state.settings_lost".Localized()), NotificationScreenPositionId.MiddleTop);
        // Cleared once it has been told, so the next welcome does not repeat it.
        Stage.Preferences.IsLost = false;
        var timeLeft = MessageHelpers.GetLocalizedTimeToEndOfWorld(GameInfo.World).ToString();
        Tell(new NotificationArgs("notifications_state.hurry_up_world_end".Localized().Fill(timeLeft)), NotificationScreenPositionId.MiddleTop);
    }

    /// <summary>
    /// Only raises the flag: ten changes between two steps cost one count and not ten.
    /// </summary>
    private void CountNewsAgain() => _needUpdateNotificationsCounter = true;

    private void Tell(NotificationArgs args, NotificationScreenPositionId position = NotificationScreenPositionId.MiddleRight) =>
        SharedUi.Notifications.ShowNotification(args, position);

    /// <summary>Lets rewards fly from a cell to the counters, as long as the player sees both.</summary>
    private void FlyToHud(TileId from, RewardInfo rewards)
    {
        // A cell may have no view at the moment; then nothing flies. The basement is the better
        // anchor, the root serves where there is none.
        if (IsActive && MapView?.GetView(from) is { } cell && (cell.BasementPivot ?? cell.RootTransform) is { } anchor)
            GameUi?.MapFrames.CreateLootToHud(anchor, GameResources, rewards);
    }
}
