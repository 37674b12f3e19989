/*
 * Joins the chat and army panels, their two buttons and the notices into one surface for the map
 * screens. MapBaseState calls Initialize from its OnActivate, so it can run repeatedly on the same
 * object, and _hasPanels tells the first run from later ones. Clicks of both panels and both
 * buttons come out of the single ButtonClickEvent, while SetDisplayMode switches groups of
 * elements on and off.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What the shared surface needs of the map screen that shows it.</summary>
public readonly record struct SharedUiInitData(
    IGameResources GameResources,
    IGameCommands_Messages MessageCommands,
    IMapNavigationTools MapNavigationTools,
    IGameAppTools GameAppTools,
    GameInfo GameInfo);

/// <summary>The surface that both map screens show: notices, the chat and the armies at the sides, and the speech bubble.</summary>
public sealed class SharedUiBehaviour : TavroScenelet, IButtonClickEvent, ISharedGameUi
{
    private INotificationService? _notifications;
    private bool _hasPanels;

    public event Action<ButtonClickId>? ButtonClickEvent;

    public IReadOnlyList<SceneObject> HudElements { get; init; } = [];
    public IReadOnlyList<SceneObject> HideIfRealmNotCreated { get; init; } = [];
    public IReadOnlyList<SceneObject> HideInTutorial2World { get; init; } = [];
    public required Button ArmyButton { get; init; }
    public required Button ChatButton { get; init; }
    public required UnitUiGroupViewManager ArmyPanel { get; init; }
    public required Social.ChatManager ChatPanel { get; init; }
    public required IUiTooltip? Tooltip { get; init; }

    /// <summary>
    /// Looked up at first use and then kept, so the service must be registered by that time.
    /// </summary>
    public INotificationService Notifications => _notifications ??= RequireDependency<INotificationService>();
    public IChatService Chat => ChatPanel;
    public IUiUnitViewManager ArmyManager => ArmyPanel;

    /// <summary>Called whenever a map screen is entered; the panels keep what they show from the first time on.</summary>
    public void Initialize(in SharedUiInitData initData)
    {
        (Notifications as GameNotificationService)?.Initialize(initData.GameAppTools, ArmyPanel.Sliding);
        // Later runs give the chat just the tools of the screen being entered. Going through the
        // other branch again would subscribe Raise a second time, and one click would be reported
        // twice.
        if (_hasPanels)
        {
            ChatPanel.Initialize(initData.GameAppTools);
        }
        else
        {
            _hasPanels = true;
            ArmyPanel.Initialize(initData.GameInfo, initData.GameResources);
            ArmyPanel.ButtonClickEvent += Raise;
            ChatPanel.Initialize(initData.GameInfo, initData.MessageCommands, initData.GameAppTools);
            ChatPanel.ButtonClickEvent += Raise;
        }
        // Stands outside the branches because the navigation tools are those of the screen being
        // entered, which may differ from last time.
        ArmyPanel.Initialize(initData.MapNavigationTools);
    }

    public void SetDisplayMode(UiDisplayMode displayMode)
    {
        // Each group of modes sets its own list and leaves the other two as they were: after
        // HideAll, RealmCreated activates HideIfRealmNotCreated but HudElements stays off.
        switch (displayMode)
        {
            case UiDisplayMode.RealmNotCreated or UiDisplayMode.RealmCreated:
                HideIfRealmNotCreated.SetActive(displayMode == UiDisplayMode.RealmCreated);
                break;
            case UiDisplayMode.HideAll or UiDisplayMode.NoHud or UiDisplayMode.ShowAll:
                HudElements.SetActive(displayMode == UiDisplayMode.ShowAll);
                break;
            case UiDisplayMode.Tutorial2 or UiDisplayMode.Tutorial3 or UiDisplayMode.Tutorial3Completed:
                HideInTutorial2World.SetActive(displayMode == UiDisplayMode.Tutorial3Completed);
                break;
        }
    }

    protected override void OnFirstFrame()
    {
        ArmyButton.Clicked += OnButtonClick;
        ChatButton.Clicked += OnButtonClick;
    }

    /// <summary>
    /// Both buttons report Default, so a listener can't tell from the id which one was clicked.
    /// </summary>
    private void OnButtonClick() => Raise(ButtonClickId.Default);

    private void Raise(ButtonClickId click) => Stage.Log.Raise(ButtonClickEvent, click, nameof(SharedUiBehaviour));
}
