/*
 * Drives the panel of the selected army: its name, its three buttons and the events they raise.
 * The properties hold no state of their own but read and write the parts of the dock directly, so
 * the parts are the only place where it is kept. Clicks are bound in OnCreated, while actions on
 * the frames over armies come in through OnGroupFrameAction; both leave as events through
 * Stage.Log.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What can be done with the selected army.</summary>
public sealed class GameUiController_UnitView : Component, IGameUi_UnitView
{
    public event Action? Stopped;
    public event Action? ShowArmyManagement;
    public event Action? ShowGarrisonDialog;
    public event Action<GroupFrameEventArgs>? GroupFrameAction;

    public required SceneObject Root { get; init; }
    public required Nameplate Nameplate { get; init; }
    public required DockButton Stop { get; init; }
    public required DockButton Garrison { get; init; }
    public required DockButton ArmyManagement { get; init; }

    public Button StopButton => Stop.Button;
    public Button ArmyButton => ArmyManagement.Button;
    public Button GarrisonButton => Garrison.Button;

    public bool Visible
    {
        get => Root.Active;
        set => Root.Active = value;
    }

    /// <summary>
    /// Independent of ShowStopButton: a button can be visible and yet take no clicks, and setting
    /// one doesn't touch the other.
    /// </summary>
    public bool EnableStopButton
    {
        get => Stop.Button.IsInteractable;
        set => Stop.Button.IsInteractable = value;
    }

    public bool ShowStopButton
    {
        get => Stop.IsVisible;
        set => Stop.IsVisible = value;
    }

    public bool ShowGarrisonButton
    {
        get => Garrison.IsVisible;
        set => Garrison.IsVisible = value;
    }

    public bool ShowArmyManagementButton
    {
        get => ArmyManagement.IsVisible;
        set => ArmyManagement.IsVisible = value;
    }

    public string ArmyName
    {
        get => Nameplate.Name.Text;
        set => Nameplate.Name.Text = value;
    }

    /// <summary>
    /// Hides the whole nameplate but keeps the text, so ArmyName can be set before the plate is
    /// shown.
    /// </summary>
    public bool ShowArmyName
    {
        get => Nameplate.Host.Active;
        set => Nameplate.Host.Active = value;
    }

    /// <summary>Called by the frames over the armies.</summary>
    public void OnGroupFrameAction(GroupFrameEventArgs args) => Stage.Log.Raise(GroupFrameAction, args, nameof(GroupFrameAction));

    protected override void OnCreated()
    {
        // The same kind of plate shows a level for buildings; here only the name is ever written.
        Nameplate.Level.IsVisible = false;
        StopButton.Clicked += () => Stage.Log.Raise(Stopped, nameof(Stopped));
        ArmyButton.Clicked += () => Stage.Log.Raise(ShowArmyManagement, nameof(ShowArmyManagement));
        GarrisonButton.Clicked += () => Stage.Log.Raise(ShowGarrisonDialog, nameof(ShowGarrisonDialog));
    }
}
