/*
 * Passes clicks on the main menu's common buttons to its state. The handlers are public because
 * MainMenuScene connects them to buttons that lie in other views; each reports the click first and
 * then calls the state.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class MainMenuBehaviour : QuiltarBehaviour<MainMenuState>
{
    /// <summary>Seen from the first frame on, since nearly everybody begins with a login.</summary>
    public required SceneObject LoadingPanel { get; init; }

    /// <summary>For developers.</summary>
    public required Button SelectServer { get; init; }

    /// <summary>
    /// Needs ParentState, so it can run only once the view belongs to its state.
    /// </summary>
    public void Initialize() => SelectServer.IsVisible = ParentState!.IsDebugMode;

    public void HideLoadingPanel() => LoadingPanel.Active = false;

    public void OnSettingsButtonClicked()
    {
        OnButtonClick();
        ParentState!.OpenSettingsDialog();
    }

    public void OnOpenRatingDialogClicked()
    {
        OnButtonClick();
        ParentState!.OpenRatingDialog();
    }

    public void OnSelectServerButtonClicked()
    {
        OnButtonClick();
        ParentState!.ShowSelectServerDialog();
    }

    public void OnResetButtonClicked()
    {
        OnButtonClick();
        ParentState!.ResetGame();
    }
}
