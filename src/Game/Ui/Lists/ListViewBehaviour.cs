using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Lists;

/// <summary>The heading of a column; clicking it sorts the list.</summary>
public sealed class ListViewColumnHeaderBehaviour : Component
{
    public required Button Button { get; init; }
    public required Label CaptionText { get; init; }
    public Picture? Image { get; init; }
    public Sprite? EnabledSprite { get; init; }
    public Sprite? DisabledSprite { get; init; }

    /// <summary>The direction in which the column was last sorted.</summary>
    public bool IsSortedAscState
    {
        get;
        set
        {
            field = value;
            Image?.Rect.Turn = value ? 0 : 180;
        }
    }

    public string Caption
    {
        get => CaptionText.Text;
        set => CaptionText.Text = value;
    }

    public void Enable()
    {
        Show(EnabledSprite);
        CaptionText.Color = Theme.White;
    }

    public void Disable()
    {
        Show(DisabledSprite);
        CaptionText.Color = Theme.Peach;
    }

    private void Show(Sprite? sprite)
    {
        Image?.Sprite = sprite;
        Image?.IsVisible = sprite != null;
    }
}

/// <summary>A table whose rows are sorted by a click on the heading of a column. Rows are numbered in the order in which they were added.</summary>
public abstract class ListViewBehaviour<TRow> : Component
    where TRow : Component
{
    private readonly List<TRow> _rows = new(16);
    private readonly List<List<(int Row, IComparable Content)>> _columns = new(16);
    private int _activeColumnIndex;

    /// <summary>Rows hang here, in the order in which they are shown.</summary>
    public required SceneObject ContentRoot { get; init; }

    /// <summary>Makes a fresh row on this parent.</summary>
    public required Func<SceneObject, TRow> RowBlueprint { get; init; }

    public required IReadOnlyList<ListViewColumnHeaderBehaviour> Headers { get; init; }

    public int RowCount => _rows.Count;

    public TRow AddRow(out int addedRowId)
    {
        addedRowId = _rows.Count;
        var row = RowBlueprint(ContentRoot);
        row.Host.Name = $"{addedRowId}";
        _rows.Add(row);
        while (_columns.Count < Headers.Count) _columns.Add([]);
        return row;
    }

    /// <summary>Says what a row has in a column; each needs something in each.</summary>
    public void AddColumn(int rowIndex, int columnIndex, IComparable content) => _columns[columnIndex].Add((rowIndex, content));

    /// <summary>The row at this place, from the top.</summary>
    public TRow GetElementAt(int index) => ContentRoot.Children[index].Get<TRow>()!;

    public void Clear()
    {
        foreach (var row in _rows) row.Host.Destroy();
        _rows.Clear();
        _columns.Clear();
        // New rows stand in the order in which they are added.
        foreach (var header in Headers) header.Disable();
        _activeColumnIndex = -1;
    }

    /// <summary>Sorts by this column, or the other way round when the list is sorted by it already.</summary>
    public void OnColumnHeaderClicked(int columnIndex)
    {
        var header = Headers[columnIndex];
        foreach (var each in Headers)
        {
            if (each != header) each.Disable();
        }
        header.Enable();
        header.IsSortedAscState = columnIndex != _activeColumnIndex || !header.IsSortedAscState;
        SortElementsByColumn(columnIndex, header.IsSortedAscState);
        _activeColumnIndex = columnIndex;
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Headers.Count; i++)
        {
            var index = i;
            Headers[i].Disable();
            Headers[i].Button.Clicked += () => OnColumnHeaderClicked(index);
        }
    }

    private void SortElementsByColumn(int columnIndex, bool ascending)
    {
        if (_columns.Count == 0) return;
        var cells = _columns[columnIndex];
        // Rows that are equal keep their order.
        List<(int Row, IComparable Content)> sorted = [.. ascending ? cells.OrderBy(cell => cell.Content) : cells.OrderByDescending(cell => cell.Content)];
        _columns[columnIndex] = sorted;
        for (var place = 0; place < sorted.Count; place++) _rows[sorted[place].Row].Host.SiblingIndex = place;
    }
}
