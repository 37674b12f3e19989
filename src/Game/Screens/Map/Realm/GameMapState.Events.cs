/*
 * Ties the map screen to what the realm, the server and the HUD report. SubscribeForEvents
 * registers handlers with Heard, along with the way to remove them, and UnsubscribeForEvents ends
 * them together. OnUserChanged compares the player's state with CurrentPlayerState, and certain
 * steps from one state to another open the daily bonus, the offer of a builder or the defeat.
 */
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Screens.Map;

public partial class GameMapState
{
    private bool _isSessionOver;

    protected override void SubscribeForEvents()
    {
        var (map, stats, users) = (GameInfo.Map, GameInfo.RealmStats, GameInfo.Users);
        Heard.Synced(map, UpdateCollectAllButton);
        Heard.Synced(stats, UpdateCollectAllButton);
        // A player who is added is treated like one who changed, so a state that is already there
        // on arrival is taken over, too.
        Heard.Added(users, OnUserChanged);
        Heard.Changed(users, OnUserChanged);
        Heard.Add(() => users.PlayerLevelChanged += OnPlayerLevelChanged, () => users.PlayerLevelChanged -= OnPlayerLevelChanged);

        if (GameCommands.ServerEvents is { } server)
        {
            Heard.Add(() => server.WorldFinishedReceived += OnWorldFinishedReceived, () => server.WorldFinishedReceived -= OnWorldFinishedReceived);
            Heard.Add(() => server.DisconnectReceived += OnDisconnectReceived, () => server.DisconnectReceived -= OnDisconnectReceived);
        }
        if (_uiBehaviour is { } view)
        {
            // The lambdas hold the local view, so the removal reaches the same object even if the
            // field has changed by then.
            Heard.Add(() => view.BuyBuildersClicked += OpenInternalStore, () => view.BuyBuildersClicked -= OpenInternalStore);
            Heard.Add(() => view.BuyQuilniteClicked += OpenStore, () => view.BuyQuilniteClicked -= OpenStore);
        }

        FollowNews();
    }

    protected override void UnsubscribeForEvents() => Heard.End();

    protected virtual void OnPlayerLevelChanged(object? sender, EventArgs args) =>
        StateQueue?.AddStateCall<UserLevelUpDialog>(new UserLevelUpDialog.PushParams { ReachedLevel = GameInfo.Player.Level.Level });

    protected virtual void OnWorldFinishedReceived(object? sender, WorldFinishedEventArgs args)
    {
        // A chest that is already known isn't shown again: a plain message says that the world is
        // over.
        if (new OpenedChest(GameInfo, AppTools!.UserSettings).IsKnown)
        {
            AppTools.MessageBox("new_world.world_over", "new_world.title", PopupMessageTypeId.Default);
            return;
        }
        var chest = new WorldFinishDialogState.PushParams(args.Player.Realm.Rank, args.RewardsForPlayer, true);
        // A new level that waits to be told would come over the chest, so that is told first.
        if (IsActive && StateQueue is { IsEmpty: false }) StateQueue.AddStateCall<WorldFinishDialogState>(chest);
        else StateManager.PushState<WorldFinishDialogState>(chest);
    }

    protected virtual void OnDisconnectReceived(object? sender, DisconnectFromServerEventArgs args)
    {
        // Whoever ends the session says why; the lines that break then add nothing.
        if (_isSessionOver) return;
        _isSessionOver = true;
        // An empty reason becomes the text id of a general failure, since the value is localized
        // below.
        var reason = args.Reason.Length > 0 ? args.Reason : "errors.sapi_common_failure";
        StateManager.PushState<DisconnectDialogState>(new DisconnectDialogState.PushParams(
            DisconnectDialogButtonId.Reload, "disconnect.title".Localized(), "disconnect.reason".Localized(), reason.Localized()));
    }

    private void OnUserChanged(IUserInfo user)
    {
        if (!user.IsPlayer || GameUi == null) return;
        var player = GameInfo.Player;
        // Comes before the states are compared, because a shield can begin or end while the state
        // stays the same.
        ShowShield();
        if (player.State == CurrentPlayerState) return;

        // Kept before it is overwritten: the checks below need both ends of the step.
        var last = CurrentPlayerState;
        CurrentPlayerState = player.State;
        ShowPartsOfRealm();
        if ((last, player.State) == (UserStateId.WorldInitRealmLocation, UserStateId.WorldDefault))
        {
            TryShowDailyBonus();
            TryShowAdditionalWorkerBuyDialog();
        }
        // Only a fall from WorldDefault counts. A player first seen with the realm already
        // destroyed gets no defeat dialog from here.
        if ((last, player.State) == (UserStateId.WorldDefault, UserStateId.WorldRealmDestroyed)) OpenDefeatDialog(player.Realm.EnemyPlayerName);
    }

    /// <summary>
    /// Without a shield the HUD is given the default value, so the last one doesn't stay on show.
    /// </summary>
    private void ShowShield() =>
        GameUi?.Hud.SetRealmShieldBuffInfo(GameInfo.Player.Realm.TryGetBuff(RealmBuffId.Shield, out var shield) ? shield : default);

    private void TryShowDailyBonus()
    {
        if (GameInfo.Player is { State: UserStateId.WorldDefault, DailyBonus.IsAvailable: true }) OpenDailyBonusDialog();
    }

    /// <summary>
    /// Once after each new beginning, unless a builder hired before it still works or a cheaper one stays as long. Its special price ends with
    /// it, or at once where it isn't shown: the store names the usual one.
    /// </summary>
    private void TryShowAdditionalWorkerBuyDialog()
    {
        // Returns before the flag is cleared, so the offer stays due until the player reaches
        // WorldDefault.
        if (GameInfo.Player.State != UserStateId.WorldDefault) return;
        var isOffered = GameSettings.IsWorldLoadedAfterReset && !GameInfo.InternalWorkerStore.ContainsPurchasedWorker()
            && GameInfo.Rules.GetInternalWorkerStoreItemWithMaxActiveTime() is { } worker && !GameHelpers.IsWorkerTooDear(GameInfo, worker);
        if (isOffered) OpenAdditionalWorkerBuyDialog();
        else GameCommands.InternalWorkerStore?.DisableSaleForInternalStore("Worker");
        // Cleared whether or not the offer was shown, so a later call doesn't make it again.
        GameSettings.IsWorldLoadedAfterReset = false;
    }
}
