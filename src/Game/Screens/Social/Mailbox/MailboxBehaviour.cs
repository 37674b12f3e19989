/*
 * Keeps the two pages of the mailbox in step with the notifications that MailboxState hands over
 * through Add and Remove. _shown ties a listed notification to its place, and decides what is a
 * repeat, what the badges count and what is deleted together. Rows are built later, when a list
 * calls BuildRow, and their clicks go to the state, which answers with Remove. Page 0 holds the
 * reports and page 1 the rest, and menus, lists and empty texts share that index. Opening a report
 * holds the battle list until it has closed again.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Reports of battles on one page, letters and offers on the other, the newest on top.</summary>
public sealed class MailboxBehaviour : TabControlBehaviour<MailboxState>, ISteps
{
    /// <summary>Ids are only unique among things of one kind.</summary>
    private readonly Dictionary<(Type Kind, int Id), (ITextNotification Notification, RowPlace Place)> _shown = [];

    /// <summary>An opened report covers others, which stand still meanwhile.</summary>
    private bool _hasOpenedReport;

    public required Label Title { get; init; }

    /// <summary>One for each page, like what an empty page says.</summary>
    public required IReadOnlyList<LongList> NotificationContents { get; init; }
    public required IReadOnlyList<Label> NoContentHolder { get; init; }
    public required Button DeleteAllButton { get; init; }
    public required Func<SceneObject, DiplomacyOfferBehaviour> DiplomacyOfferBlueprint { get; init; }
    public required Func<SceneObject, MessageNotificationBehaviour> MessageNotificationBlueprint { get; init; }
    public required Func<SceneObject, BattleResultNotificationBehaviour> BattleResultNotificationBlueprint { get; init; }
    public required Func<SceneObject, StoppedRouteNotificationBehaviour> StoppedRouteNotificationBlueprint { get; init; }

    private static GameInfo World => GameInfo.Instance!;

    /// <summary>Puts it on top of its page. An offer that is there may have changed, and its row is built anew.</summary>
    public void Add(ITextNotification notification)
    {
        // A known key is not inserted twice, so the state may add the whole mail again after a
        // refused order. Only an offer has its row dropped, as it may change under the same id.
        if (_shown.TryGetValue(KeyOf(notification), out var shown))
        {
            if (notification is IDiplomacyOffer) shown.Place.Drop();
            return;
        }
        // Index 0 is the top, so the caller's order decides: of two letters added in turn, the
        // second stands above the first. BuildRow runs later, when the list needs the row.
        var place = NotificationContents[TabOf(notification)].Insert(0, NotificationParts.Height, place => BuildRow(place, notification));
        _shown.Add(KeyOf(notification), (notification, place));
    }

    public void Remove(ITextNotification notification)
    {
        // The key goes first, so a second call ends here. That happens when the state removes a
        // row after a click and the news then tells of the same removal.
        if (!_shown.Remove(KeyOf(notification), out var shown)) return;
        // An open report that goes would leave the list held, as nobody could close it any more. A
        // place without a built row doesn't match the pattern.
        if (shown.Place.Row<BattleResultNotificationBehaviour>() is { ContainerState: not ContainerStateId.Closed }) HoldBattles(false);
        StartRoutine(RemoveNotification(NotificationContents[TabOf(notification)], shown.Place));
    }

    /// <summary>Shows all that a report says, as if the player had looked for it in the list.</summary>
    public void Open(IBattleResultInfo report)
    {
        // A report that isn't listed is passed over. The row is opened directly, without raising
        // DetailsClicked, so the state's handler that moves the map isn't called.
        if (_shown.TryGetValue(KeyOf(report), out var shown)) StartRoutine(FindAndOpen(NotificationContents[0], shown.Place));

        IEnumerator FindAndOpen(LongList list, RowPlace place)
        {
            // Places get their rows when they are seen.
            yield return null;
            list.ShowPlace(place);
            while (list.Places.Contains(place) && place.Row<BattleResultNotificationBehaviour>() == null) yield return null;
            if (place.Row<BattleResultNotificationBehaviour>() is { } row) OnBattleResultDetailsClicked(row);
        }
    }

    public void Step(float seconds)
    {
        for (var tab = 0; tab < Menus.Count; tab++)
        {
            // Counted from _shown and not from the list, so a row that still shrinks no longer
            // counts. With 120 letters the badge says 99; with none it is hidden and the help text
            // shows.
            var count = _shown.Values.Count(shown => TabOf(shown.Notification) == tab);
            Menus[tab].Tab.Badge.IsVisible = count > 0;
            Menus[tab].Tab.Badge.Write(Math.Min(count, 99));
            NoContentHolder[tab].IsVisible = count == 0;
            foreach (var place in NotificationContents[tab].Built) place.Row<DiplomacyOfferBehaviour>()?.IsFirst = place == NotificationContents[tab].Places[0];
            // Both pages share the button, so only the active one sets it. It needs at least two
            // notifications, and stays hidden on the battle page while a report is held open.
            if (tab == ActiveTabIndex) DeleteAllButton.IsVisible = count > 1 && !(_hasOpenedReport && tab == 0);
        }
    }

    protected internal override void OnStart()
    {
        Title.Text = "tooltips.mail".Localized();
        Menus[0].Caption.Text = "notifications_state.battle_header".Localized();
        Menus[1].Caption.Text = "notifications_state.message_header".Localized();
        NoContentHolder[0].Text = "notifications_state.battles_help".Localized();
        NoContentHolder[1].Text = "notifications_state.messages_help".Localized();
        DeleteAllButton.Text = "buttons.delete_all".Localized();
        // Profiles are closed over it.
        DeleteAllButton.IsCostly = true;
        DeleteAllButton.Clicked += OnButtonClick;
        // The list is copied before the state gets it, because the state calls Remove for each
        // entry and so changes _shown.
        DeleteAllButton.Clicked += () => ParentState?.OnDeleteAllNotificationsClicked(
            [.. _shown.Values.Select(shown => shown.Notification).Where(notification => TabOf(notification) == ActiveTabIndex)]);
    }

    /// <summary>
    /// A letter and a report may both have id 5; the runtime type keeps their keys apart.
    /// </summary>
    private static (Type Kind, int Id) KeyOf(ITextNotification notification) => (notification.GetType(), notification.Id);

    private static int TabOf(ITextNotification notification) => notification is IBattleResultInfo ? 0 : 1;

    private static IEnumerator RemoveNotification(LongList list, RowPlace place)
    {
        if (place.Row<NotificationBehaviour>() is { } row) yield return row.PlayRemoveAnimation();
        list.Remove(place);
    }

    /// <summary>The notification is seen now, and no news any more.</summary>
    private void BuildRow(SceneObject place, ITextNotification notification)
    {
        notification.IsNew = false;
        var (state, resources) = (ParentState!, RequireDependency<IGameResources>());
        // The default takes whatever no case above has caught and treats it as a letter, so a new
        // kind of notification needs its own case here and in the state's IsLetter and Add.
        switch (notification)
        {
            case IBattleResultInfo report:
                BuildReport(place, report, state, resources);
                break;
            case IDiplomacyOffer offer:
                var offerRow = DiplomacyOfferBlueprint(place);
                offerRow.Initialize(resources, GameHelpers.GetDisplayedUserForOffer(offer), offer);
                offerRow.UserInfoClicked += state.OnUserInfoClicked;
                offerRow.ConfirmClicked += state.OnOfferViewConfirmClicked;
                offerRow.RejectClicked += state.OnOfferViewRejectClicked;
                break;
            case IStoppedRouteInfo stoppedRoute:
                var routeRow = StoppedRouteNotificationBlueprint(place);
                routeRow.Initialize(stoppedRoute, resources);
                routeRow.DeleteClicked += state.OnNotificationViewDeleteClicked;
                routeRow.ViewClicked += state.OnStoppedRouteViewClicked;
                break;
            default:
                var letterRow = MessageNotificationBlueprint(place);
                letterRow.Initialize(notification, resources, World.Users.GetValue(notification.SenderUserId));
                letterRow.UserInfoClicked += state.OnUserInfoClicked;
                letterRow.DeleteClicked += state.OnNotificationViewDeleteClicked;
                letterRow.VisitCapitalClicked += state.OnVisitCapitalClicked;
                break;
        }
    }

    private void BuildReport(SceneObject place, IBattleResultInfo report, MailboxState state, IGameResources resources)
    {
        // The enemy is the other side: with player 7, attacker 7 and defender 12 it is 12.
        var hasAttacked = report.AttackerUserId == World.Player.Id;
        var enemyId = hasAttacked ? report.DefenderUserId : report.AttackerUserId;
        var enemyName = hasAttacked ? report.DefenderUserName : report.AttackerUserName;
        if (enemyId == UserIds.Bandits) enemyName = "users.bandits".Localized();
        if (string.IsNullOrEmpty(enemyName)) enemyName = "users.none_name".Localized();

        var row = BattleResultNotificationBlueprint(place);
        row.Initialize(resources, World.Player, World.Users.GetValue(enemyId), report, enemyName, enemyId == UserIds.Bandits);
        row.UserInfoClicked += state.OnUserInfoClicked;
        row.DeleteClicked += state.OnBattleResultDeleteClicked;
        // Both handlers answer each click: the first opens or closes the row, the second moves the
        // map.
        row.DetailsClicked += _ => OnBattleResultDetailsClicked(row);
        row.DetailsClicked += state.OnBattleResultDetailsClicked;
    }

    private void OnBattleResultDetailsClicked(BattleResultNotificationBehaviour row)
    {
        // A closed row opens only while no other report is held open, and a row that is neither
        // closed nor opened ignores the click.
        if (row.ContainerState == ContainerStateId.Closed && !_hasOpenedReport) StartRoutine(ShowBattleResult(row));
        else if (row.ContainerState == ContainerStateId.Opened) StartRoutine(HideBattleResult(row));
    }

    private IEnumerator ShowBattleResult(BattleResultNotificationBehaviour row)
    {
        HoldBattles(true);
        yield return row.PlayShowResultAnimation();
        // If the row was destroyed during the animation, no click can close it, so the hold is
        // released here.
        if (row.Host.IsDestroyed) HoldBattles(false);
    }

    private IEnumerator HideBattleResult(BattleResultNotificationBehaviour row)
    {
        yield return row.PlayHideResultAnimation();
        HoldBattles(false);
    }

    private void HoldBattles(bool isHeld)
    {
        _hasOpenedReport = isHeld;
        var list = NotificationContents[0];
        list.IsEnabled = list.List.View.IsEnabled = !isHeld;
    }
}
