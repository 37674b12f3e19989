/*
 * Stands between the mailbox window and the game: it feeds the window from the NotificationManager
 * and turns clicks on rows into commands. OnInitDependencies and OnPush set the fields that the
 * rest relies on; OnLevelLoaded then finds the behaviour, adds the mail that is there and listens
 * for changes. A row is taken away along with its command, without waiting for an answer. If an
 * order is refused, AddAll puts back what is missing. OnPop saves what has been read.
 */
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Letters, offers and reports of battles.</summary>
public class MailboxState : QuiltarState
{
    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private PushParams? _pushParams;
    private MailboxBehaviour? _stateBehaviour;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    private NotificationManager News => _gameInfo!.NotificationManager;

    /// <summary>Turns to a page, and to a report on it.</summary>
    public void Open(int tab, IBattleResultInfo? report)
    {
        // The page must be turned by tab, as opening the report doesn't turn it. Before the level
        // is loaded there is no behaviour, and both calls do nothing.
        _stateBehaviour?.OnClickChangeMenu(tab);
        if (report != null) _stateBehaviour?.Open(report);
    }

    public void OnUserInfoClicked(IUserInfo user) =>
        StateManager.PushState<UserProfileState>(new UserProfileState.PushParams(user, _pushParams!.GameAppTools, _gameInfo!.World.Name, this));

    public void OnOfferViewConfirmClicked(IDiplomacyOffer offer)
    {
        _gameCommands!.Diplomacy!.ConfirmDiplomacyOffer(offer);
        _stateBehaviour!.Remove(offer);
    }

    public void OnOfferViewRejectClicked(IDiplomacyOffer offer)
    {
        // A refusal is sent only while the offer is open; otherwise the offer is just deleted.
        if (DiplomacyOfferBehaviour.IsOpen(offer)) _gameCommands!.Diplomacy!.RejectDiplomacyOffer(offer);
        else _gameCommands!.Diplomacy!.DeleteOffer(offer);
        _stateBehaviour!.Remove(offer);
    }

    public void OnBattleResultDeleteClicked(IBattleResultInfo report)
    {
        _stateBehaviour!.Remove(report);
        _gameCommands!.BattleResult!.DeleteBattleResult(report);
    }

    /// <summary>Whoever has read how a battle ended finds the place before him.</summary>
    public void OnBattleResultDetailsClicked(IBattleResultInfo report) => ShowOnMap(report.Position);

    /// <summary>Throws away a letter, or the news of a march that was stopped.</summary>
    public void OnNotificationViewDeleteClicked(ITextNotification notification)
    {
        _gameCommands!.Messages!.RemoveMessage(notification);
        _stateBehaviour!.Remove(notification);
    }

    public void OnVisitCapitalClicked(IUserInfo sender) => LeaveFor(sender.Realm.CapitalPosition);

    public void OnStoppedRouteViewClicked(IStoppedRouteInfo stoppedRoute) => LeaveFor(stoppedRoute.ObstaclePosition);

    /// <summary>Throws away all that is listed, and nothing else.</summary>
    public void OnDeleteAllNotificationsClicked(IReadOnlyCollection<ITextNotification> listed)
    {
        // Each kind has its own command, and a kind that isn't listed gives an empty array: with
        // reports 3 and 8 on the battle page, DeleteBattleResults gets both ids and the calls for
        // offers and letters get none. Stopped routes go one by one.
        _gameCommands!.BattleResult!.DeleteBattleResults(IdsOf<IBattleResultInfo>());
        _gameCommands.Diplomacy!.DeleteOffers(IdsOf<IDiplomacyOffer>());
        _gameCommands.Messages!.RemoveMessages([.. listed.Where(IsLetter).Select(letter => letter.Id)]);
        foreach (var stoppedRoute in listed.OfType<IStoppedRouteInfo>().ToArray()) _gameCommands.Messages.RemoveMessage(stoppedRoute);
        foreach (var notification in listed.ToArray()) _stateBehaviour!.Remove(notification);

        int[] IdsOf<T>() => [.. listed.OfType<T>().Cast<ITextNotification>().Select(notification => notification.Id)];
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = RequireDependency<IGameCommands>();
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.NeedOnly<PushParams>("MailboxState.PushParams is expected as state argument");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _stateBehaviour = ContentManager.GetComponent<MailboxBehaviour>()!;
        // The behaviour must be set before this, as Add uses it without a check.
        AddAll();
        Heard.Added(News.DiplomacyOffers, Add);
        // A changed offer goes through Add too: its row is built anew, or removed if it no longer
        // concerns the player.
        Heard.Changed(News.DiplomacyOffers, Add);
        Heard.Added(News.Messages, Add);
        Heard.Added(News.BattleResults, Add);
        Heard.Added(News.StoppedRoutes, Add);
        // What somebody else has taken back can't be answered any more, and what was thrown away may have been listed once more.
        Heard.Removed(News.DiplomacyOffers, _stateBehaviour.Remove);
        Heard.Removed(News.Messages, _stateBehaviour.Remove);
        Heard.Removed(News.BattleResults, _stateBehaviour.Remove);
        // What could not be answered or thrown away is still there.
        Heard.Add(() => _gameCommands!.OrderRefused += OnOrderRefused, () => _gameCommands!.OrderRefused -= OnOrderRefused);
    }

    protected override void OnPop()
    {
        // BuildRow has cleared IsNew on what was seen, and that is what gets saved. For letters it
        // is one date: with a letter of 500 read, an unread one of 400 counts as read next time.
        new ReadMail(_gameInfo!, AppTools!.UserSettings).Remember();
        base.OnPop();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // Only the first time, so coming back from a user's profile leaves the page as it was.
        if (firstActivate) Open(_pushParams!.TabToOpen, _pushParams.ReportToOpen);
    }

    private static bool IsLetter(ITextNotification notification) => notification is not (IBattleResultInfo or IDiplomacyOffer or IStoppedRouteInfo);

    /// <summary>
    /// Rows still listed are recognised by their key; one that was taken away comes back on top of
    /// its page, not in its old place.
    /// </summary>
    private void OnOrderRefused(object? sender, DataEventArgs<string> args) => AddAll();

    private void AddAll()
    {
        IEnumerable<ITextNotification> all = [.. News.DiplomacyOffers, .. News.Messages, .. News.StoppedRoutes, .. News.BattleResults];
        // The newest ends on top.
        foreach (var notification in all.OrderBy(notification => notification.CreateTimestamp).ThenBy(notification => notification.Id)) Add(notification);
    }

    private void Add(ITextNotification notification)
    {
        // The last arm is for letters and turns away those to other users, system messages and ids
        // of 0 or less.
        var concernsPlayer = notification switch
        {
            IBattleResultInfo => true,
            IDiplomacyOffer offer => GameHelpers.IsOfferToPlayer(offer),
            IStoppedRouteInfo stoppedRoute => stoppedRoute.RecipientUserId == _gameInfo!.Player.Id,
            _ => notification.RecipientUserId == _gameInfo!.Player.Id && notification.Id > 0 && !notification.IsSystem,
        };
        if (concernsPlayer) _stateBehaviour!.Add(notification);
        else _stateBehaviour!.Remove(notification);
    }

    /// <summary>
    /// Closes the mailbox after the move, while the details of a battle move the map and leave it
    /// open.
    /// </summary>
    private void LeaveFor(TileId position)
    {
        ShowOnMap(position);
        Exit();
    }

    private void ShowOnMap(TileId position) => _pushParams!.GameAppTools.MapNavigationTools.MoveCameraOnTile(position, 0.5f);

    public sealed class PushParams
    {
        public required IGameAppTools GameAppTools { get; init; }

        /// <summary>0 shows the reports of battles, 1 the letters.</summary>
        public int TabToOpen { get; init; }

        public IBattleResultInfo? ReportToOpen { get; init; }
    }
}
