/*
 * Builds the scene of the give-up dialog: a grid for what comes back, a section for what is lost,
 * and the confirm and close buttons. The window begins with room for both parts, and the behaviour
 * resizes it when it knows the amounts. Cells are made on demand, in a tall form or a flat one for
 * crowded grids.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class CancelOrDestroyDialogScene
{
    /// <summary>
    /// Both forms of a cell have this width; they differ in height, 188 for a single row and 94 for
    /// each of two.
    /// </summary>
    private const float CellWidth = 207;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1140, 900);
        window.Header();
        var received = window.Cells(Window.Side, Window.Top, window.Inside, "collect");
        // The section has a root of its own so that its heading and cells can be hidden together.
        var lostRoot = window.Part(0, 436, window.Width, 244);
        lostRoot.Rect.SpanWidth();
        var lost = lostRoot.Cells(Window.Side, 0, window.Inside, "storage");
        lost.Heading.Color = Theme.Bad;
        return ui.Scene(new CancelOrDestroyDialogBehaviour
        {
            Window = window,
            UpperCaption = received.Heading,
            BottomCaption = lost.Heading,
            ReceivedResources = received.Cells,
            LostResources = lost.Cells,
            CreateResource = (grid, isCrowded) => isCrowded ? InLine(ui.Child(grid.Host, CellWidth, 94)) : Below(ui.Child(grid.Host, CellWidth, 188)),
            LostResourcesRoot = lostRoot,
            ConfirmButton = window.Footer.Button(ButtonStyle.Danger),
            CloseButton = window.Close(),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        });
    }

    /// <summary>
    /// The picture and the number share the centre line at half the cell's width, with the number
    /// beneath.
    /// </summary>
    private static ResourceValueBehaviour Below(Area cell)
    {
        var text = cell.Text(Theme.Number.Of(36), CellWidth / 2, 148, CellWidth - 16, TextAlign.Center);
        var amount = new Amount(cell.Picture(CellWidth / 2, 66, 96), text) { Area = cell };
        return cell.Add(new ResourceValueBehaviour { Amount = amount });
    }

    /// <summary>
    /// The layout places the icon and the number side by side, so no positions are given here.
    /// </summary>
    private static ResourceValueBehaviour InLine(Area cell)
    {
        cell.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter });
        return cell.Add(new ResourceValueBehaviour { Amount = cell.NextAmount() });
    }
}
