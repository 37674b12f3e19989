/*
 * Switches the unit dialog between a tall layout with the upgrade panel and a lower one without
 * it, and passes clicks on the panel's confirm button on as an event.
 */
namespace Brindlemor.Game.Screens.Dialogs;

public sealed class UnitInfoDialogNewStateBehaviour : InfoDialogStateBehaviour<UnitInfoDialogNewState>
{
    private const float InfoHeight = 800;
    private const float NormalHeight = 955;

    public event Action? UpgradeClickEvent;

    public required UpgradePanel UpgradePanel { get; init; }

    /// <summary>Without prices and the button it is lower.</summary>
    public void SetHeight(bool infoOnly)
    {
        UpgradePanel.Host.Active = !infoOnly;
        Window.Rect.Height = infoOnly ? InfoHeight : NormalHeight;
    }

    protected internal override void OnStart()
    {
        var upgrade = UpgradePanel.ConfirmButton;
        upgrade.Text = "building_actions.upgrading".Localized();
        upgrade.Clicked += OnButtonClick;
        // The lambda reads the event at each click, so handlers added after OnStart are reached
        // too.
        upgrade.Clicked += () => Stage.Log.Raise(UpgradeClickEvent, nameof(UpgradeClickEvent));
    }
}
