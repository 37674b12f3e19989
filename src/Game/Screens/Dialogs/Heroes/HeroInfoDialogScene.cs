/*
 * Builds the window that describes a hero: it takes the parts of an info window without the means
 * to improve, hands them to the view, and wires the close button once the view exists.
 * Characteristic rows are made later, through the delegate.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class HeroInfoDialogStateBehaviour : InfoDialogStateBehaviour<HeroInfoDialogState>;

internal static class HeroInfoDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, portrait, rows, description, bottom) = ui.InfoWindow(canImprove: false);
        // Nothing can be bought or improved here, so the lower part is switched off.
        bottom.Host.Active = false;
        var view = new HeroInfoDialogStateBehaviour
        {
            Window = window,
            UnitDescriptionText = description,
            UnitPreviewImage = portrait,
            CharacteristicParent = rows,
            CreateCharacteristic = hasGains => CharacteristicView.Build(rows, hasGains),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }
}
