using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Lists;

/// <summary>
/// Keeps the rows of a scrolling list only where they are seen, so that thousands cost little more than ten. All others are empty places
/// of the right height.
/// </summary>
public sealed class LongList : Component, ILateSteps
{
    /// <summary>Rows are there a little before they come into the window.</summary>
    private const float Reach = 200;

    private int _children = -1;

    public required ScrollList List { get; init; }

    public IEnumerable<RowPlace> Places => List.Content.Children.Select(child => child.Get<RowPlace>()!);

    public int Count => List.Content.Children.Count;

    /// <summary>Makes room for a row below all others.</summary>
    /// <param name="height">Of the row; where that depends on what it shows, a good guess.</param>
    /// <param name="build">Hangs the row on the object that it is given.</param>
    public RowPlace Add(float height, Action<SceneObject> build)
    {
        var host = List.Content.AddChild();
        host.Layer = List.Content.Layer;
        var width = List.Content.Get<UiRect>()!.Width;
        host.Add(new UiRect()).Place(0, 0, width, height);
        return host.Add(new RowPlace { Build = build, Height = host.Add(new LayoutElement { PreferredWidth = width, PreferredHeight = height }) });
    }

    public void LateStep(float seconds)
    {
        // Until new rows are arranged nobody knows which of them are seen.
        if (_children != List.Content.ChildrenStamp) List.Layout.LayoutNow();
        _children = List.Content.ChildrenStamp;

        float window = List.View.Rect.Height, hidden = MathF.Max(0, List.View.Content!.Height - window);
        var from = (1 - List.View.VerticalPosition) * hidden - Reach;
        var to = from + window + 2 * Reach;
        for (var i = 0; i < List.Content.Children.Count; i++)
        {
            var place = List.Content.Children[i].Get<RowPlace>()!;
            var top = place.Top;
            place.IsBuilt = top < to && top + place.Rect.Height > from;
        }
    }
}

/// <summary>Where a row of a long list is, or will be when it is seen.</summary>
public sealed class RowPlace : Component
{
    private VerticalLayout? _layout;

    public required Action<SceneObject> Build { get; set; }
    public required LayoutElement Height { get; init; }

    public UiRect Rect => field ??= Host.Get<UiRect>()!;

    /// <summary>How far it is below the upper end of the list.</summary>
    internal float Top => -Rect.AnchoredPosition.Y - (1 - Rect.Pivot.Y) * Rect.Height;

    internal bool IsBuilt
    {
        get;
        set
        {
            if (field == value || !Host.Active) return;
            field = value;
            _layout ??= Host.Add(new VerticalLayout { Stretches = true });
            if (value)
            {
                Build(Host);
            }
            else
            {
                Height.PreferredHeight = Rect.Height;
                Host.DestroyChildren();
            }
            // The row itself knows best how high it is.
            _layout.IsEnabled = value;
            if (value) Height.PreferredHeight = null;
        }
    }

    /// <summary>The component of the row; none while the row isn't there.</summary>
    public T? Row<T>()
        where T : class => Host.Children is [var row, ..] ? row.Get<T>() : null;

    /// <summary>Lets the row be built anew, for something else to show.</summary>
    public void Renew() => IsBuilt = false;
}
