namespace Brindlemor.Game.Screens.Menu;

[Flags]
public enum DisconnectDialogButtonId
{
    None = 0,
    Ok = 1,

    /// <summary>To the main menu; the world waits.</summary>
    Menu = 2,

    /// <summary>Begins anew in the same world.</summary>
    Reset = 4,

    /// <summary>Back to the login.</summary>
    Reload = 8,
}

/// <summary>Something ended the game in a world against the player's will. Whoever opens it says what, and what can be done.</summary>
public sealed class DisconnectDialogState : QuiltarState
{
    private PushParams _pushParams = null!;
    private DisconnectDialogBehaviour? _view;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>The end of the session may come while the loss of the realm is being read.</summary>
    public override TavroAppStateFlags GetFlags() => TavroAppStateFlags.EnableMultipleInstances;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.FirstOrDefault() as PushParams
            ?? throw new ArgumentException("DisconnectDialogState.PushParams is expected as state argument", nameof(args));
    }

    protected override void OnPop()
    {
        base.OnPop();
        _view?.DialogButtonClicked -= OnDialogButtonClicked;
        _view = null;
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<DisconnectDialogBehaviour>()!;
        _view.SetCaption(_pushParams.Caption);
        _view.SetMessageCaption(_pushParams.MessageCaption);
        _view.SetMessageDescription(_pushParams.MessageDescription);
        _view.SetButtons(_pushParams.Buttons);
        _view.DialogButtonClicked += OnDialogButtonClicked;
    }

    private void OnDialogButtonClicked(DisconnectDialogButtonId button)
    {
        switch (button)
        {
            case DisconnectDialogButtonId.Ok when IsActive:
                Exit();
                break;
            case DisconnectDialogButtonId.Menu:
                StateManager.SetState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = false });
                break;
            case DisconnectDialogButtonId.Reset:
                StartRoutine(GameReset.Run(RequireDependency<IServerApi>(), RequireDependency<IGameSettings>()));
                break;
            case DisconnectDialogButtonId.Reload:
                StateManager.PopAll();
                StateManager.PushState<MainMenuState>();
                break;
        }
    }

    /// <summary>All texts are in the player's language already.</summary>
    public sealed record PushParams(DisconnectDialogButtonId Buttons, string Caption, string MessageCaption, string MessageDescription);
}
