using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>Which parts of a map screen's surface show.</summary>
public enum UiDisplayMode
{
    RealmNotCreated = 0,
    RealmCreated = 1,
    HideAll = 2,
    ShowAll = 3,
    NoHud = 4,
    Tutorial2 = 5,
    Tutorial3 = 6,
    Tutorial3Completed = 7,
}

/// <summary>What both map screens show.</summary>
public interface ISharedGameUi
{
    INotificationService Notifications { get; }
    IChatService Chat { get; }
    IUiUnitViewManager ArmyManager { get; }
    IUiTooltip? Tooltip { get; }

    void SetDisplayMode(UiDisplayMode displayMode);
}

/// <summary>Where a notice appears.</summary>
public enum NotificationScreenPositionId
{
    MiddleRight = 0,
    MiddleBottom = 1,

    /// <summary>The line of running news.</summary>
    MiddleTop = 2,
}

public interface INotificationService
{
    bool Enabled { set; }

    void ShowNotification(string text, NotificationScreenPositionId position);

    void ShowNotification(NotificationArgs args, NotificationScreenPositionId position);

    void Clear();
}

/// <summary>The chat panel at the side of the map screens.</summary>
public interface IChatService
{
    void OpenPrivateChat(int userId);

    void ClearNotifications();
}

/// <summary>The one speech bubble of a canvas. Its text places it, so the anchor comes first.</summary>
public interface IUiTooltip : ITavroGameView
{
    string Text { set; }

    /// <summary>What it points at.</summary>
    UiRect? Anchor { get; set; }
}

public enum ContainerStateId
{
    Closed = 0,
    Closing = 1,
    Opened = 2,
    Opening = 3,
}

/// <summary>A panel that slides in and out.</summary>
public interface IHideablePanel
{
    ContainerStateId Stat { get; }

    /// <summary>Opens it when it is closed.</summary>
    void Show();

    /// <summary>Closes it when it is open.</summary>
    void Hide();
}

/// <summary>The list of the player's armies.</summary>
public interface IUiUnitViewManager : IMvcView<UnitManager>;

/// <summary>The resource counters of a screen.</summary>
public interface IResourcesHudContainer
{
    event Action? BuyQuilniteClicked;
    event Action? BuyBuildersClicked;

    Canvas HudCanvas { get; }

    /// <summary>The counter of Quilnite, where what flies there lands.</summary>
    SceneObject QuilnitesPivot { get; }
}

/// <summary>A view with a button that speeds something up.</summary>
public interface IBoostButtonHolder
{
    event Action? BoostClicked;
}
