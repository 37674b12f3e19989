using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Screens.Map;

public partial class GameMapState
{
    private readonly Subscriptions _heard = new();

    protected override void SubscribeForEvents()
    {
        var (map, stats, users, news) = (GameInfo.Map, GameInfo.RealmStats, GameInfo.Users, GameInfo.NotificationManager);
        _heard.Add(() => map.CollectionSynced += OnCollectableChanged, () => map.CollectionSynced -= OnCollectableChanged);
        _heard.Add(() => stats.Synced += OnCollectableChanged, () => stats.Synced -= OnCollectableChanged);
        _heard.Add(() => users.ObjectAdded += UsersAddedOrChanged, () => users.ObjectAdded -= UsersAddedOrChanged);
        _heard.Add(() => users.ObjectChanged += UsersAddedOrChanged, () => users.ObjectChanged -= UsersAddedOrChanged);
        _heard.Add(() => users.PlayerLevelChanged += OnPlayerLevelChanged, () => users.PlayerLevelChanged -= OnPlayerLevelChanged);

        if (GameCommands.ServerEvents is { } server)
        {
            _heard.Add(() => server.WorldFinishedReceived += OnWorldFinishedReceived, () => server.WorldFinishedReceived -= OnWorldFinishedReceived);
            _heard.Add(() => server.DisconnectReceived += OnDisconnectReceived, () => server.DisconnectReceived -= OnDisconnectReceived);
        }
        if (_uiBehaviour is { } view)
        {
            _heard.Add(() => view.BuyBuildersClicked += OpenInternalStore, () => view.BuyBuildersClicked -= OpenInternalStore);
            _heard.Add(() => view.BuyQuilniteClicked += OpenQuilniteStore, () => view.BuyQuilniteClicked -= OpenQuilniteStore);
        }

        FollowNews(news.DiplomacyOffers);
        FollowNews(news.Messages);
        FollowNews(news.BattleResults);
        FollowNews(news.StoppedRoutes);
    }

    protected override void UnsubscribeForEvents() => _heard.End();

    protected virtual void OnPlayerLevelChanged(object? sender, EventArgs args) =>
        StateQueue?.AddStateCall<UserLevelUpDialog>(new UserLevelUpDialog.PushParams { ReachedLevel = GameInfo.Player.Level.Level });

    protected virtual void OnDisconnectReceived(object? sender, DisconnectFromServerEventArgs args) =>
        StateManager.PushState<DisconnectDialogState>(new DisconnectDialogState.PushParams(
            DisconnectDialogButtonId.Reload, "disconnect.title".Localized(), "disconnect.reason".Localized(), args.Reason.Localized()));

    private void OnWorldFinishedReceived(object? sender, WorldFinishedEventArgs args) =>
        StateManager.PushState<WorldFinishDialogState>(new WorldFinishDialogState.PushParams(args.Player.Realm.Rank, args.RewardsForPlayer, true));

    private void OnCollectableChanged(object? sender, EventArgs args) => UpdateCollectAllButton();

    private void OnNewsChanged(object? sender, EventArgs args) => _needUpdateNotificationsCounter = true;

    private void UsersAddedOrChanged(object? sender, RemoteObjectEventArgs<IUserInfo> args)
    {
        if (!args.Object.IsPlayer || GameUi is not { } gameUi) return;
        var player = GameInfo.Player;
        gameUi.Hud.SetRealmShieldBuffInfo(player.Realm.TryGetBuff(RealmBuffId.Shield, out var shield) ? shield : default);
        if (player.State == _currentPlayerState) return;

        var last = _currentPlayerState;
        _currentPlayerState = player.State;
        ShowPartsOfRealm();
        if ((last, player.State) == (UserStateId.WorldInitRealmLocation, UserStateId.WorldDefault)) TryShowAdditionalWorkerBuyDialog();
        if ((last, player.State) == (UserStateId.WorldDefault, UserStateId.WorldRealmDestroyed)) OpenDefeatDialog(player.Realm.EnemyPlayerName);
    }

    /// <summary>Once after each new beginning.</summary>
    private void TryShowAdditionalWorkerBuyDialog()
    {
        if (GameInfo.Player.State != UserStateId.WorldDefault || !GameSettings.IsWorldLoadedAfterReset) return;
        OpenAdditionalWorkerBuyDialog();
        GameSettings.IsWorldLoadedAfterReset = false;
    }

    private void FollowNews<T>(IRemoteObjectEvents<T> news)
    {
        _heard.Add(() => news.ObjectAdded += OnNewsChanged, () => news.ObjectAdded -= OnNewsChanged);
        _heard.Add(() => news.ObjectChanged += OnNewsChanged, () => news.ObjectChanged -= OnNewsChanged);
        _heard.Add(() => news.ObjectRemoved += OnNewsChanged, () => news.ObjectRemoved -= OnNewsChanged);
    }
}
