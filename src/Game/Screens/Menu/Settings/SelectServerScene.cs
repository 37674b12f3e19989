/*
 * Builds the window for choosing a server, with a button for each entry of one list.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

internal static class SelectServerScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(900, 500);
        // The index sets the height: the third entry stands at 52 + 100 * 2 = 252. A fifth would
        // end at 536, beyond the 500 given to the window.
        ServerId[] servers = [ServerId.Production, ServerId.Development, ServerId.Development2, ServerId.Stage];
        return ui.Scene(new SelectServerStateBehaviour
        {
            Servers = servers.Index().ToDictionary(each => each.Item, each => window.Button(Window.Side, 52 + 100 * each.Index, window.Inside, 84)),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        });
    }
}
