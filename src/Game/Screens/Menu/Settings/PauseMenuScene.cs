/*
 * Builds the pause menu as a veil and one column of buttons, and hands both the column's layout
 * and the buttons to PauseMenuBehaviour.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class PauseMenuScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        ui.Veil();
        var column = ui.MenuColumn();
        // The initializers run in the order written, so the buttons join the column in it:
        // ResetOnly directly follows Continue, whose place it takes.
        return ui.Scene(new PauseMenuBehaviour
        {
            Buttons = column.Host.Get<LayoutGroup>()!,
            Continue = ui.MenuButton(column, "play", isMain: true),
            ResetOnly = ui.MenuButton(column, "reset", isMain: true),
            Settings = ui.MenuButton(column, "settings"),
            MyCamp = ui.MenuButton(column, "home"),
            Reset = ui.MenuButton(column, "reset"),
            Exit = ui.MenuButton(column, "exit"),
        });
    }
}
