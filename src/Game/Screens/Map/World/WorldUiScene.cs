/*
 * Builds the screen round the world map: three buttons in the lower left corner and a plate for
 * the chosen cell in the lower middle. The buttons go to WorldUiBehaviour, which acts on clicks,
 * and the plate's two labels to WorldMapUi, which fills them.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Map;

internal static class WorldUiScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        Area frames = ui.Layer("frames"), hud = ui.Layer("hud"), menu = ui.Layer("menu");
        var corner = ui.Pinned(Alignment.LowerLeft, hud);
        var home = GameUiScene.Explained(corner.Hex(190, 1004, "home", style: ButtonStyle.HexPrimary), "tooltips.world_map_home");
        var capital = GameUiScene.Explained(corner.Hex(304, 1004, "capital"), "tooltips.capital");
        var search = GameUiScene.Explained(corner.Hex(418, 1004, "search"), "tooltips.world_map_search");

        var plate = ui.Pinned(Alignment.LowerCenter, hud).Frame("dock", 704, 984, 512, 110);
        var style = Theme.Text.Of(30).In(Theme.White) with { Weight = FontWeight.Bold };
        // WorldMapUi.FindRoom takes the parent of this label for the plate, so the label has to
        // lie directly in it.
        var name = plate.Text(style, 36, 44, 300);
        name.MinFontSize = 0;
        // The widths 300 and 140 make 440, just what the plate's 512 leave between two margins of
        // 36.
        var place = plate.Text(style, 476, 44, 140, TextAlign.Right);

        ui.Screen.Add(new WorldUiBehaviour { GameView = home, HomeCapital = capital, Search = search });
        return ui.Scene(new WorldMapUi
        {
            Ui = ui,
            FramesLayerRoot = frames,
            HudLayerRoot = hud,
            MenuLayerRoot = menu,
            UiCamera = ui.Screen.Host.Get<Engine.Drawing.Camera>()!,
            TooltipHolder = ui.Screen.Add(new GameCanvasSharedUiData()),
            HudElements = [hud],
            DescriptionTileText = name,
            CoordinatesTileText = place,
        });
    }
}
