/*
 * Builds the garrison dialog from the parts of Kit and connects it with its behaviours. Build lays
 * out two rows for army and garrison and a second window that asks for an amount, and hands them
 * to the dialog's behaviour. The rows start without cells: the behaviour calls CreateContent,
 * which leads to Cell, whenever a row is too short.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class GarrisonDialogScene
{
    /// <summary>
    /// Cards, row height and the positions inside a cell depend on these sizes. Six cells must fit
    /// into the inner width of the window, or the gaps in Side become negative.
    /// </summary>
    private const float CellWidth = 208;
    private const float CellHeight = 230;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Window(1450, 900);
        window.Header();
        ui.Tooltip();
        var (armyHeader, army) = Side(window, 212, "army");
        var (garrisonHeader, garrison) = Side(window, 538, "garrison");

        // Slider and view need each other. The slider comes first, and its lambdas capture the
        // variable, not its value, so they find the view that is assigned below. They must not run
        // before that.
        GarrisonDialogBehaviour view = null!;
        var amount = ui.Part("amount");
        var question = amount.AmountWindow();
        var slider = question.Window.Add(new SlideFrameControlBehaviour
        {
            Root = amount.Screen,
            PreviewImage = question.Portrait,
            ValueText = question.Amount,
            Slider = question.Slider,
            CloseButton = question.Cancel,
            ConfirmButton = question.Confirm,
            GetIcon = id => view.GetIcon(id),
            OnConfirmTransmission = (id, count, toGarrison) => view.OnConfirmTransmission(id, count, toGarrison),
        });
        // Hidden until a click on a kind with more than one soldier opens it through the slider's
        // Root.
        amount.Screen.Host.Active = false;

        view = new GarrisonDialogBehaviour
        {
            Window = window,
            DescriptionHeaderText = window.Text(Theme.Text.Of(28).In(Theme.Muted), 60, 164, 1330),
            ArmyHeaderText = armyHeader,
            GarrisonHeaderText = garrisonHeader,
            MoveDialogHeaderText = question.Window.Header(),
            ArmyContentRoot = army,
            GarrisonContentRoot = garrison,
            CreateContent = (parent, side) => Cell(ui.Card(side, CellWidth, CellHeight), parent),
            Slider = slider,
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        // The button goes through OnClose, so it also hands over the division to be saved.
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    /// <summary>A heading, and below it six places; more scroll.</summary>
    private static (Label Heading, SceneObject Cells) Side(Window window, float y, string picture)
    {
        window.Picture(82, y + 14, 54, picture);
        var heading = window.Text(Theme.Name, 122, y + 14, 1200);
        // Six cells take 6 * 208 = 1248, and five gaps share the rest: an inner width of 1348
        // would leave 100, or 20 for each.
        var (_, cells) = window.Strip(Window.Side, y + 56, window.Inside, CellHeight, (window.Inside - 6 * CellWidth) / 5);
        return (heading, cells);
    }

    private static GarrisonContentBehaviour Cell(Area cell, GarrisonDialogBehaviour parent)
    {
        var middle = new Vector2(CellWidth, CellHeight) / 2;
        // The halo has a part of its own, so that Show can switch it off for an empty place
        // without touching the card.
        var halo = cell.Part(0, 0, CellWidth, CellHeight);
        halo.Halo(middle.X, middle.Y, 96);
        return cell.Add(new GarrisonContentBehaviour
        {
            Parent = parent,
            ClickArea = cell.Clickable(),
            Background = cell.Host.Get<Picture>()!,
            Halo = halo,
            PreviewImage = cell.Picture(middle.X, middle.Y, 206),
            CountText = cell.Count(CellWidth - 12, CellHeight - 32, 30),
            Shield = cell.Picture(36, 38, 54, "shield"),
            Lock = cell.Picture(middle.X, 88, 80, "lock"),
            LockText = cell.Text(Theme.Text.In(Theme.Peach) with { Weight = FontWeight.SemiBold }, middle.X, 178, CellWidth - 24, TextAlign.Center),
            Tooltip = cell.Add(new TooltipController()),
        });
    }
}
