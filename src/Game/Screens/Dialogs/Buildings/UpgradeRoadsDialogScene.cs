/*
 * Builds the scene of the road dialog: it lays out a short info window, hands its parts to an
 * UpgradeRoadDialogBehaviour and wraps that view in a scene. Tile values and most texts are left
 * to the view.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class UpgradeRoadsDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, portrait, rows, description, bottom) = ui.InfoWindow(canImprove: true, isShort: true);
        var view = new UpgradeRoadDialogBehaviour
        {
            Window = window,
            Header = window.Add(new UpgradeDialogHeaderBehaviour { Window = window }),
            DescriptionText = description,
            PreviewImage = portrait,
            MoveSpeed = rows.Characteristic(0, 0, rows.Width),
            UpgradePanel = UpgradePanel.Build(bottom, 320),
            DestroyButton = window.Button(620, 498, 468, 84, picture: "destroy"),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // The handler belongs to the view, so it can be wired only after the view exists.
        window.Close().Clicked += view.OnClose;
        ui.Tooltip();
        return ui.Scene(view);
    }
}
