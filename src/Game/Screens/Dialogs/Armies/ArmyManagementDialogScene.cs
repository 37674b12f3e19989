/*
 * Builds the army window with its grid of entries, an arrow at either side and a close button, and
 * ties them to an ArmyManagementDialogBehaviour. The grid starts empty: the behaviour calls
 * CreateContent for each entry, and Cell lays out its picture, name, count and info button.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class ArmyManagementDialogScene
{
    private const float Gap = 16;
    private const float CellWidth = 334;
    private const float CellHeight = 295;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1140, 810);
        window.Header();
        // Room for two rows: 2 * 295 + 16 = 606. Three columns take 3 * 334 + 2 * 16 = 1034 in
        // width.
        var cells = window.Part(Window.Side, Window.Top, window.Inside, 2 * CellHeight + Gap);
        cells.Add(new GridLayout
        {
            CellSize = new Vector2(CellWidth, CellHeight),
            Spacing = new Vector2(Gap),
            ChildAlignment = Alignment.UpperCenter,
            Limit = GridLimit.Columns,
            LimitCount = 3,
        });
        // Each new row is made inside the same area that serves as ContentRoot, so the behaviour
        // can count the entries and destroy them through it.
        var view = new ArmyManagementDialogBehaviour
        {
            Window = window,
            ContentRoot = cells,
            CreateContent = () => Cell(ui.Row(cells, "row", CellWidth, CellHeight)),
            LeftButton = Arrow(window, "arrow_left", Alignment.MiddleLeft, -64),
            RightButton = Arrow(window, "arrow_right", Alignment.MiddleRight, 64),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    /// <summary>Half outside the window, in the middle of what is below its header.</summary>
    private static Button Arrow(Window window, string picture, Alignment side, float x)
    {
        var arrow = window.Hex(0, 0, picture, 112);
        // Pinning replaces the zero position given before; x then counts from the chosen edge,
        // hence negative at the left and positive at the right.
        arrow.Rect.Pin(side).AnchoredPosition = new Vector2(x, -50);
        return arrow;
    }

    /// <summary>
    /// Positions at the middle, right and bottom follow from the cell's size, such as 334 - 42 =
    /// 292 for the info button. The other heights are fixed and need a look when CellHeight
    /// changes.
    /// </summary>
    private static ArmyManagementContentBehaviour Cell(Area cell)
    {
        const float middle = CellWidth / 2;
        cell.Halo(middle, 116, 110);
        return cell.Add(new ArmyManagementContentBehaviour
        {
            PreviewImage = cell.Picture(middle, 120, 214),
            CountText = cell.Count(CellWidth - 16, 212, 30),
            NameText = cell.Text(Theme.Text.Of(28) with { Weight = FontWeight.Bold }, middle, CellHeight - 32, CellWidth - 32, TextAlign.Center),
            InfoButton = cell.Info(CellWidth - 42, 42, 56),
        });
    }
}
