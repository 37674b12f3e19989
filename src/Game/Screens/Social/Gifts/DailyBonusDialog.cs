/*
 * Lets the player collect the gift of the day. A click on a day checks the storage and then starts
 * CollectDailyBonus, which asks the server through Errand, stores the new user data, plays the
 * animations and redraws the page. If the request fails, the player is told, and LookAgain fetches
 * the current state while there is a connection.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A gift for every day, four weeks of them.</summary>
public class DailyBonusDialog : QuiltarState
{
    private IServerApi? _serverApi;
    private INotificationService? _notifications;
    private GameInfo? _gameInfo;
    private DailyBonusDialogBehaviour? _behaviour;
    private PushParams? _pushParams;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>
    /// Made at first use, because an initializer can't reach Heard. All clicks must share the one
    /// instance, or IsUnderWay would hold nothing back.
    /// </summary>
    private Errand Errand => field ??= new Errand(Heard);

    public void OnDailyBonusViewClicked(DailyBonusView view)
    {
        if (DailyBonusDialogBehaviour.GetReward(_gameInfo!.Player.DailyBonus, view.Day) is { IsEmpty: false } reward
            && _gameInfo.RealmStats.CanCollectResources(reward))
            StartRoutine(CollectDailyBonus(view, reward));
        else
            _notifications!.Tell("market_state.storage_warning");
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
        _notifications = RequireDependency<INotificationService>();
        _gameInfo = GameInfo.Instance;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.Need<PushParams>("DailyBonusDialog.PushParams is expected as state argument");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _behaviour = ContentManager.GetComponent<DailyBonusDialogBehaviour>()!;
        // Comes before the check for the world, so the page is filled from the arguments even
        // without one.
        _behaviour.Initialize(_pushParams!.DailyBonusInfo, GameResources);
        // The world may have ended while the dialog was on its way.
        if (_gameInfo == null) return;
        // Whoever waits for midnight sees the next gift.
        Heard.Changed(_gameInfo.Users, user =>
        {
            if (user is { IsPlayer: true, DailyBonus.IsAvailable: true }) _behaviour.Initialize(user.DailyBonus, GameResources);
        });
    }

    private IEnumerator CollectDailyBonus(DailyBonusView view, ResourceArray reward)
    {
        // Run would also refuse, but then request would stay null and the player would read that
        // the order went unanswered.
        if (Errand.IsUnderWay) yield break;
        // Worked out before the request, because afterwards the storage may already hold the gift.
        var fitting = _gameInfo!.RealmStats.GetFitting(reward);
        IServerRequest<UserInfoData>? request = null;
        yield return Errand.Run(() => request = _serverApi!.CollectDailyBonus());
        // Also covers a null request. Only a refusal by the server has its own text; everything
        // else counts as unanswered.
        if (request is not { IsCompletedSuccessfully: true })
        {
            _notifications!.Tell(request is { IsRefused: true } ? "errors.order_refused" : "errors.order_unanswered");
            if (_serverApi!.IsConnected) yield return LookAgain();
            yield break;
        }

        // If the new data says that no gift is available, the handler in OnLevelLoaded leaves the
        // page alone, and it is redrawn only after the animation.
        _gameInfo.Users.AddOrUpdate(request.Result, request.Timestamp);
        yield return view.PlayCollectAnimation();
        _behaviour!.Initialize(_gameInfo.Player.DailyBonus, GameResources);
        RewardFlight.PlayLootAnimation(_behaviour.CreateFlight, view.RewardImage.Rect, fitting, _pushParams!.HudCounters, GameResources);
    }

    /// <summary>The gift may have been taken all the same, and would be refused from now on.</summary>
    private IEnumerator LookAgain()
    {
        var users = _serverApi!.GetContacts();
        yield return users;
        // On a second failure the page stays as it is, without another notice.
        if (!users.IsCompletedSuccessfully) yield break;
        _gameInfo!.Users.AddOrUpdate(users.Result.Objects ?? [], users.Timestamp);
        _behaviour!.Initialize(_gameInfo.Player.DailyBonus, GameResources);
    }

    /// <param name="HudCounters">Where the gift flies to.</param>
    public sealed record PushParams(IDailyBonusInfo DailyBonusInfo, IHudCounters HudCounters);
}
