/*
 * Fills a grid of two rows with pictures and reports the index of the clicked one to SelectCoat,
 * then closes. Initialize makes the cells, and the arrows scroll by whole columns through MoveTo
 * and the Move routine. Scroll positions run from 0 to 1 over the columns that don't fit in sight,
 * so the arithmetic needs more than PageColumns columns; UpdateArrowButtonsState keeps the arrows
 * disabled otherwise.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>Two rows of pictures that scroll sideways, or page by page with the arrows.</summary>
public sealed class SelectCoatBehaviour : QuiltarBehaviour<SelectCoat>
{
    private const float MoveTime = 1;

    /// <summary>Columns in sight.</summary>
    private const int PageColumns = 5;

    private Routine? _move;

    public required Label Caption { get; init; }
    public required Button Back { get; init; }
    public required ScrollView View { get; init; }
    public required SceneObject ContentRoot { get; init; }

    /// <summary>Faces wear a frame of their own.</summary>
    public required Func<bool, (Button Button, Picture Picture)> CreateCell { get; init; }
    public required Button LeftButton { get; init; }
    public required Button RightButton { get; init; }

    /// <summary>The upper row alone.</summary>
    private int Columns => (ContentRoot.Children.Count + 1) / 2;

    public void Initialize(string caption, IReadOnlyList<Sprite> pictures, int chosen, bool isFace)
    {
        Caption.Text = caption.Localized();
        for (var i = 0; i < pictures.Count; i++)
        {
            var (button, picture) = CreateCell(isFace);
            // A copy for the click handler. A for loop has one variable for all its rounds, so
            // capturing i would report the picture count from every cell.
            var id = i;
            picture.Sprite = pictures[i];
            button.IsChosen = i == chosen;
            button.Clicked += OnButtonClick;
            button.Clicked += () => OnImageSelected(id);
        }
        // Comes after the loop because Columns counts the cells.
        UpdateArrowButtonsState(View.HorizontalPosition);
    }

    protected internal override void OnStart()
    {
        Back.Text = "buttons.back".Localized();
        Back.Clicked += OnClose;
        LeftButton.Clicked += OnButtonClick;
        LeftButton.Clicked += () => MoveTo(GetFirstColumn() - PageColumns);
        RightButton.Clicked += OnButtonClick;
        RightButton.Clicked += () => MoveTo(GetFirstColumn() + PageColumns);
        View.HorizontalBar!.Changed += UpdateArrowButtonsState;
    }

    private void OnImageSelected(int imageId)
    {
        // The choice is stored before the window begins to close.
        ParentState!.OnImageSelected(imageId);
        OnClose();
    }

    private void UpdateArrowButtonsState(float place)
    {
        // The margin of 0.001 at both ends absorbs rounding in the scroll position.
        LeftButton.IsInteractable = Columns > PageColumns && place >= 0.001f;
        RightButton.IsInteractable = Columns > PageColumns && place < 0.999f;
    }

    /// <summary>What is cut off at the left doesn't count.</summary>
    private int GetFirstColumn() => (int)MathF.Ceiling(View.HorizontalPosition * (Columns - PageColumns) - 0.01f);

    private void MoveTo(int column)
    {
        // Two running moves would both write the position. The target is clamped: from column 1 of
        // 7, a page to the right asks for 6, gets 2 and ends at 2 / 2 = 1.
        _move?.Stop();
        _move = StartRoutine(Move((float)Math.Clamp(column, 0, Columns - PageColumns) / (Columns - PageColumns)));
    }

    private IEnumerator Move(float target)
    {
        var start = View.HorizontalPosition;
        View.StopMovement();
        for (var time = 0f; time < MoveTime; time += Stage.Time.Delta)
        {
            var part = time / MoveTime;
            // Eases in and out: after a quarter of the time about 0.16 of the way is done, after
            // half of it 0.5.
            View.HorizontalPosition = float.Lerp(start, target, part * part * (3 - 2 * part));
            yield return null;
        }
        // The loop ends before part reaches 1, so the exact target is set here.
        View.HorizontalPosition = target;
    }
}
