using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The menu of a player who has come out of a world that waits for him.</summary>
public sealed class QuiltarPauseSubstate : MainMenuSubstateBase<QuiltarPauseBehaviour>
{
    private IServerApi _serverApi = null!;

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _serverApi = RequireDependency<IServerApi>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        if (GameResources == null) throw new ArgumentException("IGameResources is expected as substate argument", nameof(args));
        var player = GameInfo.Instance!.Player;
        SubstateBehaviour.Initialize(canContinue: player.State != UserStateId.WorldRealmDestroyed);
        SubstateBehaviour.ContinueButtonClicked += OnContinueButtonClicked;
        SubstateBehaviour.ExitWorldButtonClicked += OnExitWorldButtonClicked;
        UpdatePlayerInfo(player);
    }

    protected override void OnPop()
    {
        base.OnPop();
        SubstateBehaviour.ContinueButtonClicked -= OnContinueButtonClicked;
        SubstateBehaviour.ExitWorldButtonClicked -= OnExitWorldButtonClicked;
    }

    /// <summary>The map is below the menu, as it was left.</summary>
    private void OnContinueButtonClicked() => ParentState!.Exit();

    private void OnExitWorldButtonClicked()
    {
        var question = AppTools!.ConfirmationBox("exit.text", "exit.title", PopupMessageTypeId.Warning);
        question.LosesSomething = true;
        question.PopupClosed += (_, e) =>
        {
            if (e.Command == PopupCommandId.Ok) OnExitWorldConfirmed();
        };
    }

    private void OnExitWorldConfirmed()
    {
        var worldName = GameInfo.Instance?.World.Name ?? "";
        StartRoutine(ExitWorldRequest());
        RequireDependency<IGameEvents>().ExitWorld(worldName);
    }

    private IEnumerator ExitWorldRequest()
    {
        var waitBox = AppTools!.WaitBox(null);
        var request = _serverApi.ExitWorld();
        yield return request;
        waitBox.Close();
        if (request.IsCompletedSuccessfully)
        {
            AppTools.StateManager.PopAll();
            AppTools.StateManager.PushState<MainMenuState>();
            yield break;
        }
        // Whoever can't leave may try again, or stay.
        AppTools.ConfirmationBox(request.StatusText, null, PopupMessageTypeId.Error).PopupClosed += (_, e) =>
        {
            if (e.Command == PopupCommandId.Ok) StartRoutine(ExitWorldRequest());
        };
    }
}
