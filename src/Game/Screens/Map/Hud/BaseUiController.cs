/*
 * Switches the parts of a map screen by display mode and hands out the services that both screens
 * share. Initialize must come first, because the services and SetDisplayMode all go through
 * SharedUi, which throws until then. SetDisplayMode changes its own lists of objects, then passes
 * the mode on to the shared surface, and sets the HUD root last.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Map;

/// <summary>
/// The surface of a map screen. Parts of it come and go with the state of the realm and in the tutorials; what both map screens share
/// is reached through it.
/// </summary>
public abstract class BaseUiController : TavroUiController, ISharedGameUi
{
    /// <summary>
    /// Null until Initialize; read it through SharedUi, whose exception names the concrete screen.
    /// </summary>
    private ISharedGameUi? _sharedUi;

    public IReadOnlyList<SceneObject> HudElements { get; init; } = [];
    public IReadOnlyList<SceneObject> HideIfRealmNotCreated { get; init; } = [];
    public IReadOnlyList<SceneObject> HideInTutorial2World { get; init; } = [];
    public IReadOnlyList<Button> NotInteractableButtonsInTutorial2World { get; init; } = [];
    public IReadOnlyList<SceneObject> HideInTutorial3World { get; init; } = [];

    /// <summary>What all counters and buttons hang on.</summary>
    public SceneObject? HudRoot { get; init; }

    public required GameCanvasSharedUiData TooltipHolder { get; init; }

    public virtual INotificationService Notifications => SharedUi.Notifications;
    public virtual IChatService Chat => SharedUi.Chat;
    public virtual IUiUnitViewManager ArmyManager => SharedUi.ArmyManager;
    public virtual IUiTooltip? Tooltip => SharedUi.Tooltip;

    private ISharedGameUi SharedUi => _sharedUi ?? throw new InvalidOperationException($"{GetType().Name} is not initialized");

    public void Initialize(Camera mainCamera, ISharedGameUi sharedUi)
    {
        MainCamera = mainCamera;
        _sharedUi = sharedUi;
        // The holder gets its tooltip here, so it has none before this call.
        TooltipHolder.Tooltip = sharedUi.Tooltip;
    }

    public virtual void SetDisplayMode(UiDisplayMode displayMode)
    {
        switch (displayMode)
        {
            // One list serves both modes: it is shown for RealmCreated and hidden for
            // RealmNotCreated. HideAll and ShowAll work the same way on HudElements.
            case UiDisplayMode.RealmNotCreated or UiDisplayMode.RealmCreated:
                HideIfRealmNotCreated.SetActive(displayMode == UiDisplayMode.RealmCreated);
                break;
            case UiDisplayMode.HideAll or UiDisplayMode.ShowAll:
                HudElements.SetActive(displayMode == UiDisplayMode.ShowAll);
                break;
            case UiDisplayMode.Tutorial2:
                HideInTutorial2World.SetActive(false);
                // Locked as well as hidden, so that showing such a button again doesn't yet make
                // it usable.
                foreach (var button in NotInteractableButtonsInTutorial2World) button.IsInteractable = button.IsVisible = false;
                break;
            case UiDisplayMode.Tutorial3:
                HideInTutorial3World.SetActive(false);
                break;
            case UiDisplayMode.Tutorial3Completed:
                // Completing the tutorial also brings back what waits for a realm, not only what
                // the tutorial hid.
                HideIfRealmNotCreated.SetActive(true);
                HideInTutorial3World.SetActive(true);
                break;
        }
        SharedUi.SetDisplayMode(displayMode);
        // Any mode but NoHud turns the root on again, so there is no separate mode for leaving
        // NoHud. A screen without a root skips this.
        HudRoot?.Active = displayMode != UiDisplayMode.NoHud;
    }
}

internal static class SceneObjectListExtensions
{
    public static void SetActive(this IReadOnlyList<SceneObject> objects, bool isActive)
    {
        foreach (var each in objects) each.Active = isActive;
    }
}
