/*
 * Builds the window for one realm upgrade and hands its parts to the RealmInfoDialogBehaviour that
 * fills them. The rows of characteristics come from a factory, since their number depends on the
 * upgrade and its level; they go into the same root that the behaviour empties first.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class RealmInfoDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, portrait, rows, description, bottom) = ui.InfoWindow(canImprove: true, isShort: true);
        var view = new RealmInfoDialogBehaviour
        {
            Window = window,
            Header = window.Add(new UpgradeDialogHeaderBehaviour { Window = window }),
            DescriptionText = description,
            PreviewImage = portrait,
            CharacteristicsRoot = rows,
            CreateCharacteristic = () => CharacteristicView.Build(rows, hasGains: true),
            UpgradePanel = UpgradePanel.Build(bottom, 320),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        ui.Tooltip();
        return ui.Scene(view);
    }
}
