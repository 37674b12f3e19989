/*
 * Fills the two labels of the maintenance screen with localized text on creation; the waiting and
 * the new login are left to QuiltarMaintenanceSubstate.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class QuiltarMaintenanceBehaviour : QuiltarSubstateBehaviour
{
    public required Label Message { get; init; }
    public required Label BottomMessage { get; init; }

    protected override void OnCreated()
    {
        Message.Text = "main_menu.maintenance.maintenance_message".Localized();
        BottomMessage.Text = "main_menu.maintenance.making_game_better".Localized();
    }
}
