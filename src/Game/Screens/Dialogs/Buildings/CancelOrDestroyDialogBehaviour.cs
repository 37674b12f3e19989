/*
 * Shows what the player gets back and what is lost in two grids, and passes confirm and close
 * clicks on to the state. ShowResources fills both grids first, because the window's width follows
 * from the wider one and its height from whether anything is lost. Cells are added and none
 * removed, so it is to be called once for a dialog.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class CancelOrDestroyDialogBehaviour : QuiltarBehaviour<CancelOrDestroyDialog>
{
    /// <summary>More of them stand in two lines.</summary>
    private const int ResourcesPerRow = 5;
    private const float MinDialogWidth = 1140;
    private const float MaxDialogWidth = 1835;
    private const float SmallHeight = 640;
    private const float BigHeight = 900;

    public event Action? ConfirmButtonClicked;
    public event Action? CloseButtonClicked;

    public required Window Window { get; init; }
    public required Label UpperCaption { get; init; }
    public required Label BottomCaption { get; init; }
    public required GridLayout ReceivedResources { get; init; }
    public required GridLayout LostResources { get; init; }

    /// <summary>In such a grid, and smaller when that is crowded.</summary>
    public required Func<GridLayout, bool, ResourceValueBehaviour> CreateResource { get; init; }

    /// <summary>With its label.</summary>
    public required SceneObject LostResourcesRoot { get; init; }
    public required Button ConfirmButton { get; init; }
    public required Button CloseButton { get; init; }

    public void SetTexts(string caption, string confirmation)
    {
        Window.Header().Text = caption.Localized();
        ConfirmButton.Text = confirmation.Localized();
    }

    public void ShowResources(ResourceArray received, ResourceArray lost, IGameResources resources)
    {
        var columns = Math.Max(Fill(ReceivedResources, received, resources), Fill(LostResources, lost, resources));
        // The root holds the label as well, so no heading remains above an empty grid.
        LostResourcesRoot.Active = !lost.IsEmpty;
        // A column counts for 1140 / 5 = 228. Up to five columns keep the minimum width, six take
        // 1368, and from nine on, at 2052, the maximum of 1835 holds.
        Window.Rect.SizeDelta = new(
            Math.Clamp(columns * MinDialogWidth / ResourcesPerRow, MinDialogWidth, MaxDialogWidth),
            lost.IsEmpty ? SmallHeight : BigHeight);
    }

    protected internal override void OnStart()
    {
        UpperCaption.Text = "destroy_building_confirm.receive".Localized();
        BottomCaption.Text = "destroy_building_confirm.lost".Localized();
        ConfirmButton.Clicked += OnButtonClick;
        // The event is read at each click, so a handler that removes itself after the first one
        // isn't called again.
        ConfirmButton.Clicked += () => Stage.Log.Raise(ConfirmButtonClicked, nameof(ConfirmButtonClicked));
        CloseButton.Clicked += () => Stage.Log.Raise(CloseButtonClicked, nameof(CloseButtonClicked));
    }

    /// <returns>How many columns there are.</returns>
    private int Fill(GridLayout grid, ResourceArray amounts, IGameResources resources)
    {
        var isCrowded = amounts.Count > ResourcesPerRow;
        // Two rows share the grid's height, so each cell gets half of it.
        grid.CellSize = grid.CellSize with { Y = grid.Host.Get<UiRect>()!.Height / (isCrowded ? 2 : 1) };
        (grid.FillsColumnsFirst, grid.Limit, grid.LimitCount) = (isCrowded, GridLimit.Rows, isCrowded ? 2 : 1);
        foreach (var (type, amount) in amounts) CreateResource(grid, isCrowded).SetResource(resources, type, amount);
        // Rounds up for an odd number: 5 amounts stand in one row of 5 columns, 6 in two rows of
        // 3, and 7 need 4 columns.
        return isCrowded ? (amounts.Count + 1) / 2 : amounts.Count;
    }
}
