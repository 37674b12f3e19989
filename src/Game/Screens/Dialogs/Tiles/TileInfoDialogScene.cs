/*
 * Builds the tile dialog with the picture on the left and a column of texts on the right, and
 * returns it as a scene with its behaviour, which fills it later.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class TileInfoDialogScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1140, 800);
        var name = window.Header();
        var portrait = window.Portrait(Window.Side, Window.Top, 540, 596, 540);
        // What goes into this column is placed at 0, 0, since the column stacks it. The order of
        // creation is therefore the order on screen, with the coordinates first and the additional
        // line last.
        var side = window.Column(620, Window.Top, 468, 18);
        var place = side.Part(0, 0, 468, 52);
        place.Picture(26, 26, 52, "world_map");
        var description = side.Paragraph(Theme.Text, 0, 0, 468);
        var heading = side.Paragraph(Theme.Label, 0, 0, 468);
        // Stays empty until Initialize asks CreateCharacteristic for rows.
        var rows = side.Column(0, 0, 468);
        var view = new TileInfoDialogBehaviour
        {
            Window = window,
            Texts = side,
            TileNameText = name,
            TileCoordinatesText = place.Text(Theme.Number, 64, 26, 400),
            TileDescriptionText = description,
            TileImage = portrait,
            CharacteristicHeader = heading,
            Characteristics = rows,
            CreateCharacteristic = () => CharacteristicView.Build(rows, hasGains: false),
            AdditionalRewardsName = side.Paragraph(Theme.Text, 0, 0, 468),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }
}
