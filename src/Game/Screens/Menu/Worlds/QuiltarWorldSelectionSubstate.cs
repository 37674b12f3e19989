/*
 * Loads the worlds and the user's bank from the server, lists the worlds that are open to the
 * player and leads on from the one he selects. A push subscribes to the list and, unless told
 * otherwise, starts the loading routine. A selected lesson is entered after a question, while
 * another world hides the list and opens its info dialog, which is given the bank.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Where the player chooses a world.</summary>
public sealed class QuiltarWorldSelectionSubstate : QuiltarSubstate<QuiltarWorldSelectionBehaviour>
{
    private IServerApi _serverApi = null!;
    private IGameSettings _gameSettings = null!;
    private IGameResources? _gameResources;
    private UserBankInfo? _userBank;

    public void TryLoadWorldList()
    {
        // The old rows go before the request, so that a reload does not list a world twice.
        SubstateBehaviour.ClearAll();
        StartRoutine(LoadWorldList());
    }

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
        _gameSettings = RequireDependency<IGameSettings>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        OnButtonClick(ButtonClickId.WindowOpen);
        SubstateBehaviour.WorldSelected += OnWorldSelected;
        // Arguments are found by type, not by place, and the last of a type counts. A missing one
        // leaves null.
        _userBank = args.OfType<UserBankInfo>().LastOrDefault();
        _gameResources = args.OfType<IGameResources>().LastOrDefault();
        // Without a bool among the arguments the list is loaded; false leaves that to a later call
        // of TryLoadWorldList.
        if (args.OfType<bool>().LastOrDefault(true)) TryLoadWorldList();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // This runs on later activations too, and so brings back the list that OnWorldSelected has
        // hidden.
        SubstateBehaviour.IsListShown = true;
    }

    protected override void OnPop()
    {
        base.OnPop();
        SubstateBehaviour.WorldSelected -= OnWorldSelected;
        OnButtonClick(ButtonClickId.WindowClose);
    }

    protected override void OnClose() => StateManager.SetState<QuiltarStartSubstate>(_gameResources);

    private IEnumerator LoadWorldList()
    {
        using var waitBox = AppTools!.WaitBox(null);
        // The bank is asked for only when the first request has ended. Waiting does not tell
        // success from failure, hence the checks below.
        var worlds = _serverApi.GetWorlds();
        yield return worlds;
        var bank = _serverApi.GetUserBank();
        yield return bank;
        // Closed by hand so that the wait box is gone before a message appears; the using alone
        // would keep it until the routine ends.
        waitBox.Close();
        if (!worlds.IsCompletedSuccessfully)
        {
            AppTools.MessageBox("errors.no_worlds", "errors.title", PopupMessageTypeId.Error);
        }
        else if (!bank.IsCompletedSuccessfully)
        {
            AppTools.MessageBox("errors.no_bank", "errors.title", PopupMessageTypeId.Error);
        }
        else
        {
            _userBank = bank.Result;
            OnWorldListLoaded(worlds.Result.Objects ?? []);
        }
    }

    private void OnWorldListLoaded(WorldInfo[] worlds)
    {
        var progress = GameInfo.GlobalPlayer?.TutorialProgress ?? 0;
        foreach (var world in worlds)
        {
            // A finished world is left out in either mode, a debug world only outside debug mode.
            if (world.IsFinished || world.Type == WorldTypeId.Debug && !_gameSettings.IsDebugMode) continue;
            SubstateBehaviour.AddWorldInfo(world, _gameResources?.WorldIcons.IconOf(world), progress);
        }
    }

    private void OnWorldSelected(WorldInfo world)
    {
        // The world may have ended since the list was loaded, so this is checked again at the
        // click.
        if (GameHelpers.GetTimeToEndOfWorld(world) == 0 || world.IsClosed)
        {
            AppTools!.MessageBox("new_world.world_over", "new_world.title", PopupMessageTypeId.Default);
        }
        else if (!world.IsLesson)
        {
            SubstateBehaviour.IsListShown = false;
            AppTools!.StateManager.PushState<WorldInfoDialogState>(world, _userBank);
        }
        else
        {
            var question = AppTools!.ConfirmationBox("tutorial.main_menu.play_question", "tutorial.main_menu.play_caption", PopupMessageTypeId.Default);
            question.PopupClosed += (_, e) =>
            {
                if (e.Command == PopupCommandId.Ok) EnterLesson(world);
            };
        }
    }

    /// <summary>
    /// Tutorial2 takes the first engineer of the bank: one with Id 7 gives [7]. Another type, no
    /// bank or no engineer gives null.
    /// </summary>
    private void EnterLesson(WorldInfo world) => StateManager.SetState<QuiltarLoginSubstate>(
        new QuiltarLoginSubstate.PushParams
        {
            ServerUrl = world.Url,
            ServerId = _serverApi.ServerId,
            InitialHeroes = GetHeroForTutorialWorld(world.Type),
        },
        _gameResources);

    /// <summary>The second lesson needs somebody who can build.</summary>
    private int[]? GetHeroForTutorialWorld(WorldTypeId type) =>
        type == WorldTypeId.Tutorial2 && _userBank?.Heroes?.FirstOrDefault(hero => hero.Type == HeroTypeId.Engineer) is { } engineer ? [engineer.Id] : null;
}
