/*
 * Lets a developer pick a server from a popup and starts the main menu anew against it.
 * SelectServerScene builds one button for each server, the behaviour writes the address on it, and
 * a click goes through ParentState to LoginToServer.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>For developers: logs in to another server.</summary>
public sealed class SelectServerState : QuiltarState
{
    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void LoginToServer(ServerId server)
    {
        // Everything open is taken off first, so that the main menu with the new server has no
        // screen of the old one below it.
        StateManager.PopAll();
        StateManager.PushState<MainMenuState>(new MainMenuState.PushParams { IsLoginRequired = true, ServerId = server });
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var servers = RequireDependency<IServerApi>();
        // GetServerUrl is passed as a function; the view calls it once for each button.
        ContentManager.GetComponent<SelectServerStateBehaviour>()!.Initialize(servers.GetServerUrl);
    }
}

public sealed class SelectServerStateBehaviour : QuiltarBehaviour<SelectServerState>
{
    /// <summary>One for each server that a player could be on.</summary>
    public required IReadOnlyDictionary<ServerId, Button> Servers { get; init; }

    /// <param name="addressOf">What stands on the buttons.</param>
    public void Initialize(Func<ServerId, string> addressOf)
    {
        foreach (var (server, button) in Servers)
        {
            button.Text = addressOf(server);
            button.Clicked += OnButtonClick;
            // Each turn of the loop has its own server variable, so every button keeps its own.
            // ParentState is read at the click, not here.
            button.Clicked += () => ParentState!.LoginToServer(server);
        }
    }
}

internal static class SelectServerScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(900, 500);
        // The order gives the place from top to bottom: 52, 152, 252 and 352, with 16 free between
        // buttons 84 high.
        ServerId[] servers = [ServerId.Production, ServerId.Development, ServerId.Development2, ServerId.Stage];
        return ui.Scene(new SelectServerStateBehaviour
        {
            Servers = servers.Index().ToDictionary(each => each.Item, each => window.Button(Window.Side, 52 + 100 * each.Index, window.Inside, 84)),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        });
    }
}
