/*
 * Closes all screens and opens the main menu with a login to the chosen server; the view's buttons
 * call LoginToServer with their own ServerId.
 */
namespace Brindlemor.Game.Screens.Menu;

/// <summary>For developers: logs in to another server.</summary>
public sealed class SelectServerState : QuiltarState
{
    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void LoginToServer(ServerId server)
    {
        // Must come before the push, or the new main menu would be taken off too.
        StateManager.PopAll();
        StateManager.PushState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = true, ServerId = server });
    }

    public void LoginToProductionServer() => LoginToServer(ServerId.Production);

    public void LoginToDevelopmentServer() => LoginToServer(ServerId.Development);

    public void LoginToDevelopmentAlternative() => LoginToServer(ServerId.Development2);

    /// <summary>
    /// Custom means the Stage server here.
    /// </summary>
    public void LoginToCustomServer() => LoginToServer(ServerId.Stage);

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var servers = RequireDependency<IServerApi>();
        ContentManager.GetComponent<SelectServerStateBehaviour>()!.Initialize(servers.GetServerUrl);
    }
}
