/*
 * Shows one world in a popup, in one of two ways chosen by whether a bank came with the push
 * arguments. Without a bank only the info view is filled; with one the play view gets the bank's
 * heroes, and its events lead back here. OnPush sets the fields that OnLevelLoaded reads, so it
 * has to run first, and Step then keeps the remaining time current in the view that was filled. A
 * click on play ends in Play, which clears the state stack and hands a login to MainMenuState.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>What a world is like. Whoever comes with his bank may also choose a hero there, and go.</summary>
public sealed class WorldInfoDialogState : QuiltarState, ISteps
{
    private IServerApi _serverApi = null!;
    private WorldInfo _worldInfo = null!;
    private UserBankInfo? _userBank;
    private WorldInfoDialogBehaviour? _infoView;
    private WorldInfoSubstateBehaviour? _playView;
    /// <summary>
    /// The time last written, so that the views are touched only when it changes. Starting at -1,
    /// it differs from a time of zero or more, and the first step writes.
    /// </summary>
    private long _shownTime = -1;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>The way into the world is before the player.</summary>
    public bool IsShowAnimationFinished => _playView is { IsShowAnimationFinished: true };

    public void Step(float seconds)
    {
        var left = GameHelpers.GetTimeToEndOfWorld(_worldInfo);
        // Until the level is loaded there is no view. Returning before _shownTime is set lets the
        // first step after loading still write the time.
        if (left == _shownTime || _infoView == null) return;
        _shownTime = left;
        // The info view is fetched in both modes, so only the play view tells them apart.
        if (_playView != null)
        {
            _playView.Facts.UpdateTimeToEnd(_worldInfo);
            return;
        }
        // The server may have told something new about the world.
        _infoView.UpdateInfo(_worldInfo, GameResources.WorldIcons.IconOf(_worldInfo));
        _infoView.Facts.UpdateTimeToEnd(_worldInfo);
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _worldInfo = args.Need<WorldInfo>("WorldInfo are expected as state arguments");
        // The bank is optional, unlike the world. If several are passed, the last one counts.
        _userBank = args.OfType<UserBankInfo>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _infoView = ContentManager.GetComponent<WorldInfoDialogBehaviour>()!;
        var icon = GameResources.WorldIcons.IconOf(_worldInfo);
        if (_userBank == null)
        {
            _infoView.Initialize(_worldInfo, icon);
            _infoView.Facts.ShowRewards(_worldInfo, GameResources);
            return;
        }

        var view = _playView = ContentManager.GetComponent<WorldInfoSubstateBehaviour>()!;
        // A bank without a hero list counts as an empty one; the view then hides the caption and
        // selects nobody.
        view.Initialize(GameResources, _worldInfo, icon, _userBank.Heroes ?? []);
        view.Facts.ShowRewards(_worldInfo, GameResources);
        // Each pair holds a subscription and the way to undo it. Both capture the local view, so
        // they act on the same object and need no null check.
        Heard.Add(() => view.Close += OnPlayViewClose, () => view.Close -= OnPlayViewClose);
        Heard.Add(() => view.PlayButtonClicked += OnPlayButtonClicked, () => view.PlayButtonClicked -= OnPlayButtonClicked);
        Heard.Add(() => view.HeroInfoClicked += OnHeroInfoClicked, () => view.HeroInfoClicked -= OnHeroInfoClicked);
        Heard.Add(() => view.HeroSelectClicked += OnHeroSelectClicked, () => view.HeroSelectClicked -= OnHeroSelectClicked);
        StartRoutine(view.Show());
    }

    private void OnPlayViewClose() => StartRoutine(Close());

    private void OnPlayButtonClicked(int heroId)
    {
        OnButtonClick(ButtonClickId.Default);
        StartRoutine(Play(heroId));
    }

    private void OnHeroSelectClicked(int heroId)
    {
        OnButtonClick(ButtonClickId.Default);
        _playView!.SelectHero(heroId);
    }

    private void OnHeroInfoClicked(int heroId)
    {
        OnButtonClick(ButtonClickId.Default);
        // An id that the bank doesn't hold throws, and so does a bank without a hero list. If two
        // heroes share the id, the last one is shown.
        var hero = _userBank!.Heroes?.LastOrDefault(hero => hero.Id == heroId) ?? throw new ArgumentException("Invalid heroId", nameof(heroId));
        var stats = new BattleStats();
        stats.Sync(hero.Stats);
        StateManager.PushState<HeroInfoDialogState>(new HeroInfoDialogStateParams(hero.Type, hero.Level.Level, stats));
    }

    private IEnumerator Close()
    {
        // Exit waits for Hide, so the popup leaves only when the view has finished hiding.
        yield return _playView!.Hide();
        Exit();
    }

    private IEnumerator Play(int heroId)
    {
        // A second click while the page fades would begin a second login.
        _playView!.PlayButton.IsInteractable = false;
        RequireDependency<IGameEvents>().LoginWorld(_worldInfo.Name);
        yield return _playView.Hide();
        var login = new QuiltarLoginSubstate.PushParams { ServerId = _serverApi.ServerId, ServerUrl = _worldInfo.Url, InitialHeroes = [heroId] };
        // The login was put together from this state's fields before the stack is cleared. No
        // yield stands between the pop and the push, so the routine needn't be resumed after its
        // own state has gone.
        StateManager.PopAll();
        StateManager.PushState<MainMenuState>(new MainMenuState.PushParams { LoginParams = login });
    }
}
