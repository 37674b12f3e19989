/*
 * Shows the dialog as a modal popup and carries out what its buttons ask for. The view gets its
 * text once the level is loaded. The menu is pushed on top of this state, while a restart runs as
 * a routine of it.
 */
namespace Brindlemor.Game.Screens.Menu;

/// <summary>Greets a player whose realm has fallen.</summary>
public sealed class WelcomeDialogSate : QuiltarState
{
    public override string Name => "WelcomeDialog";

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>The world waits below the menu.</summary>
    public void OpenMainMenu() => StateManager.PushState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = false });

    public void Restart() => StartRoutine(GameReset.Run(RequireDependency<IServerApi>(), RequireDependency<IGameSettings>()));

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        ContentManager.GetComponent<WelcomeDialogBehaviour>()!.Initialize(killerName: "");
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // Undoes the lock that the view sets before it opens the menu.
        ContentManager.GetComponent<WelcomeDialogBehaviour>()?.SetActiveButtons(true);
    }
}
