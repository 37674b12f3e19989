/*
 * Passes button clicks on to the state of the map screen and gives that state access to the
 * resource counters. GameUiScene creates the object, fills its three required parts and binds most
 * buttons to its click methods. Each of these methods calls one method of ParentState and does
 * nothing while that is null. The two purchase buttons take another way, through events that
 * HudContainer holds.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Leads from the buttons round the realm map to what the map's screen does.</summary>
public sealed class GameUiBehaviour : QuiltarBehaviour<GameMapState>, IResourcesHudContainer
{
    /// <summary>
    /// Keeps no list of handlers of its own: adding and removing go straight to HudContainer, so a
    /// handler must be removed with the same delegate that was added.
    /// </summary>
    public event Action? BuyBuildersClicked
    {
        add => HudContainer.BuyBuildersClicked += value;
        remove => HudContainer.BuyBuildersClicked -= value;
    }

    public event Action? BuyQuilniteClicked
    {
        add => HudContainer.BuyQuilniteClicked += value;
        remove => HudContainer.BuyQuilniteClicked -= value;
    }

    public required ResourcesHudContainerBehaviour HudContainer { get; init; }
    /// <summary>
    /// GameUiScene puts the same two areas into the controller's HideIfRealmNotCreated list, so
    /// their Active flag is not the business of this class alone.
    /// </summary>
    public required SceneObject LimitBox { get; init; }
    public required SceneObject RealmSizeBox { get; init; }

    public Canvas HudCanvas => HudContainer.HudCanvas;
    public SceneObject QuilnitesPivot => HudContainer.QuilnitesPivot;

    /// <summary>Whether the counter of soldiers is shown.</summary>
    public bool IsLimitBoxLocked
    {
        get => LimitBox.Active;
        set => LimitBox.Active = value;
    }

    /// <summary>Whether the counter of cells is shown.</summary>
    public bool IsRealmSizeBoxLocked
    {
        get => RealmSizeBox.Active;
        set => RealmSizeBox.Active = value;
    }

    public void OnOpenWorldMapClick() => ParentState?.OpenWorldMap();

    public void OnGoToCapitalClicked() => ParentState?.MoveCameraToCapitalTile();

    public void OnAvatarClicked() => ParentState?.ShowUserProfileDialog();

    public void OnExitClicked() => ParentState?.ShowPauseMenu();

    public void OnMailboxClicked() => ParentState?.OpenNews();

    public void OnOpenWorldInfoDialogClicked() => ParentState?.OpenWorldInfoDialog();

    public void OnStorageInfoClicked() => ParentState?.OpenGlobalStorageDialog();

    public void OnOpenDailyQuestClicked() => ParentState?.OpenDailyQuestDialog();

    public void OnOpenDailyBonusClicked() => ParentState?.OpenDailyBonusDialog();

    public void OnRatingButtonClicked() => ParentState?.OpenRatingDialog();
}
