/*
 * Builds the window about a kind of soldiers by handing the pieces of InfoWindow to its behaviour,
 * with an upgrade panel at the bottom, while the rows of characteristics are made only when the
 * behaviour asks for them through CreateCharacteristic.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class UnitInfoDialogNewScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, portrait, rows, description, bottom) = ui.InfoWindow(canImprove: true);
        var view = new UnitInfoDialogNewStateBehaviour
        {
            Window = window,
            UnitDescriptionText = description,
            UnitPreviewImage = portrait,
            CharacteristicParent = rows,
            CreateCharacteristic = hasGains => CharacteristicView.Build(rows, hasGains),
            UpgradePanel = UpgradePanel.Build(bottom, 320),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        ui.Tooltip();
        return ui.Scene(view);
    }
}
