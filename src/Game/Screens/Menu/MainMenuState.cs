/*
 * Loads what the game needs before the player may press Play. Load runs as one routine: login,
 * assets manifest, download of remote resources, then shared and game resources, each started only
 * after the one before has succeeded. Follow feeds the progress of the last three to
 * MainMenuBehaviour. A failure goes to Retry, which shows the cause and runs Load again from the
 * login. MainMenuScene builds the view, whose Play button stays hidden until ShowReady and then
 * opens the map state.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The first screen: logs in and fetches the game's content. So far it leads no further.</summary>
public sealed class MainMenuState : QuiltarFullscreenState
{
    private MainMenuBehaviour? _view;

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<MainMenuBehaviour>();
        _view?.Play.Clicked += () => StateManager.PushState<GameMapState>();
        StartRoutine(Load());
    }

    private IEnumerator Load()
    {
        // Set on each run and not just the first, since Retry comes back here.
        _view?.Play.IsVisible = false;
        var serverApi = RequireDependency<IServerApi>();
        var login = RequireDependency<IGameCommands>().Login(ServerId.Production);
        yield return login;
        if (!login.IsCompletedSuccessfully)
        {
            yield return Retry(login.StatusText);
            // Retry has run a whole new Load by now; without leaving here, the failed attempt
            // would go on after it.
            yield break;
        }

        var manifest = serverApi.LoadAssetsManifest();
        yield return manifest;
        if (!manifest.IsCompletedSuccessfully)
        {
            yield return Retry(manifest.StatusText);
            yield break;
        }

        var loader = new RemoteResourcesLoader(AppTools!, GameResources, serverApi, Stage.Web, manifest.Result.Objects ?? []);
        loader.Initialize();
        var download = loader.CreateLoadingOperation(this);
        yield return Follow(download);
        if (!download.IsCompletedSuccessfully)
        {
            yield return Retry(download.FailedItem?.Operation?.StatusText ?? "");
            yield break;
        }

        // These are method references, so the second phase isn't started until the loop reaches
        // it, after the first has succeeded.
        foreach (var phase in (Func<IAsyncOperation>[])[GameResources.LoadAndInitSharedResources, GameResources.LoadAndInitGameResources])
        {
            var loading = phase();
            yield return Follow(loading);
            if (loading.IsCompletedSuccessfully) continue;
            yield return Retry(loading.StatusText);
            yield break;
        }
        _view?.ShowReady();
    }

    /// <summary>
    /// Ends on failure as well as on success, so the caller must check IsCompletedSuccessfully
    /// afterwards.
    /// </summary>
    private IEnumerator Follow(IAsyncOperation operation)
    {
        while (!operation.IsCompleted)
        {
            _view?.ShowProgress(operation.Progress);
            yield return null;
        }
    }

    private IEnumerator Retry(string cause)
    {
        var box = AppTools!.MessageBox(cause, "", PopupMessageTypeId.Error);
        yield return box;
        yield return Load();
    }

    public sealed class PushParams
    {
        public ServerId ServerId { get; set; }

        /// <summary>Otherwise the player comes from a world that waits below the menu.</summary>
        public bool IsLoginRequired { get; set; }
    }
}

public sealed class MainMenuBehaviour : QuiltarBehaviour<MainMenuState>
{
    public required Label Progress { get; init; }
    public required Button Play { get; init; }

    /// <summary>
    /// The cast cuts off the fraction: 0.996 shows as 99 %, and 100 % comes only at 1.
    /// </summary>
    public void ShowProgress(float progress) => Progress.Write($"{(int)(100 * progress)} %");

    public void ShowReady()
    {
        Progress.Text = "";
        Play.Text = "buttons.play".Localized();
        Play.IsVisible = true;
    }
}

internal static class MainMenuScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        ui.Screen.Add(new Picture { Sprite = ui.Sprites["backgrounds/menu"] });
        ui.Screen.Text(Theme.Banner with { Size = 150, Color = Theme.Ribbon }, 960, 160, 1700, TextAlign.Center).Text = "Brindlemor";
        // Play begins at 760 and is 400 wide, so its middle is at 960, where the texts are
        // centred.
        return ui.Scene(new MainMenuBehaviour
        {
            Progress = ui.Screen.Text(Theme.Large, 960, 980, 600, TextAlign.Center),
            Play = ui.Screen.Button(760, 860, 400, 112, ButtonStyle.Primary),
        });
    }
}
