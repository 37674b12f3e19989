using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Lists;

/// <summary>Keeps the rows of a scrolling list only where they are seen, so that thousands cost little more than ten.</summary>
public sealed class LongList : Component, ILateSteps
{
    /// <summary>Rows are there a little before they come into the window.</summary>
    private const float Reach = 200;

    private readonly List<RowPlace> _places = [];
    private bool _isOld;

    /// <summary>How much has been added at the end while the player looked at something earlier.</summary>
    private float _newBelow;

    /// <summary>How high the window was when the rows were arranged.</summary>
    private float _window;

    public required ScrollList List { get; init; }

    /// <summary>For conversations: the list stands on its newest row, and grows upward.</summary>
    public bool StandsOnEnd { get; init; }

    public IReadOnlyList<RowPlace> Places => _places;

    /// <summary>Where there are rows at this moment.</summary>
    public IEnumerable<RowPlace> Built => _places.Where(place => place.Host != null);

    private UiRect Content => List.View.Content!;

    /// <summary>The player looks at something above the newest rows, and it must stay where it is.</summary>
    private bool IsEarlierSeen => StandsOnEnd && List.View.VerticalPosition > 0.001f;

    /// <summary>Makes room for a row below all others.</summary>
    /// <param name="height">Of the row; where that depends on what it shows, a good guess.</param>
    /// <param name="build">Hangs the row on the object that it is given.</param>
    public RowPlace Add(float height, Action<SceneObject> build)
    {
        if (IsEarlierSeen) _newBelow += height + List.Layout.Spacing;
        return Insert(_places.Count, height, build);
    }

    /// <inheritdoc cref="Add"/>
    public RowPlace Insert(int index, float height, Action<SceneObject> build)
    {
        var place = new RowPlace(this, build, height);
        _places.Insert(index, place);
        _isOld = true;
        return place;
    }

    public void Remove(RowPlace place)
    {
        if (_places.IndexOf(place) is >= 0 and var index) RemoveFrom(index, 1);
    }

    public void RemoveFrom(int index, int count)
    {
        for (var i = index; i < index + count; i++)
        {
            if (IsEarlierSeen) _newBelow -= _places[i].Height + List.Layout.Spacing;
            _places[i].Drop();
        }
        _places.RemoveRange(index, count);
        _isOld = true;
    }

    /// <summary>Moves the rows together where some have left their room.</summary>
    public void Close()
    {
        if (_places.RemoveAll(place => place.IsEmpty) > 0) _isOld = true;
    }

    /// <summary>Brings a place to the upper end of the window, or as near as the list reaches.</summary>
    public void ShowPlace(RowPlace place)
    {
        if (_isOld) Arrange();
        var hidden = Content.Height - List.View.Rect.Height;
        if (hidden > 0) List.View.VerticalPosition = 1 - MathF.Min(1, place.Top / hidden);
    }

    public void LateStep(float seconds)
    {
        _isOld |= _window != List.View.Rect.Height;
        foreach (var place in _places) _isOld |= place.HasNewHeight();
        if (_isOld) Arrange();

        float window = List.View.Rect.Height, from = (1 - List.View.VerticalPosition) * MathF.Max(0, Content.Height - window) - Reach;
        foreach (var place in _places)
        {
            if (place.IsVisible && place.Top < from + window + 2 * Reach && place.Top + place.Height > from) place.BuildRow();
            else place.Drop();
            _isOld |= place.HasNewHeight();
        }
        if (_isOld) Arrange();
    }

    internal void Outdate() => _isOld = true;

    protected override void OnCreated()
    {
        List.Layout.IsEnabled = List.Content.Get<ContentFitter>()!.IsEnabled = false;
        if (!StandsOnEnd) return;
        (Content.AnchorMin, Content.AnchorMax, Content.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        Content.AnchoredPosition = Vector2.Zero;
    }

    private void Arrange()
    {
        (_isOld, _window) = (false, List.View.Rect.Height);
        var length = 0f;
        foreach (var place in _places)
        {
            place.Top = length;
            if (place.IsVisible) length += place.Height + List.Layout.Spacing;
        }
        length -= length > 0 ? List.Layout.Spacing : 0;
        var free = StandsOnEnd ? MathF.Max(0, _window - length) : 0;
        Content.Height = length + free;
        // When the window grows, the view moves the content up, for it isn't as high as that yet.
        Content.AnchoredPosition = free > 0 ? Vector2.Zero : Content.AnchoredPosition - new Vector2(0, _newBelow);
        _newBelow = 0;
        foreach (var place in _places) place.MoveTo(place.Top + free);
    }
}

/// <summary>Where a row of a long list is, or will be when it is seen.</summary>
public sealed class RowPlace
{
    private readonly LongList _list;
    private readonly Action<SceneObject> _build;
    private UiRect? _rect;

    internal RowPlace(LongList list, Action<SceneObject> build, float height) => (_list, _build, Height) = (list, build, height);

    /// <summary>Takes no room while it is hidden.</summary>
    public bool IsVisible
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _list.Outdate();
        }
    } = true;

    /// <summary>Holds the row; none while nobody sees it.</summary>
    internal SceneObject? Host => _rect?.Host;

    /// <summary>The row has gone, and left its room.</summary>
    internal bool IsEmpty { get; private set; }

    internal float Height { get; private set; }

    /// <summary>How far it is below the upper end of the list.</summary>
    internal float Top { get; set; }

    /// <summary>The component of the row; none while the row isn't there.</summary>
    public T? Row<T>()
        where T : class => Host is { Children: [var row, ..] } ? row.Get<T>() : null;

    /// <summary>Takes the row away, but leaves its room until the list is closed up: no other one comes under the pointer.</summary>
    public void Empty()
    {
        IsEmpty = true;
        Drop();
    }

    internal void BuildRow()
    {
        if (_rect != null || IsEmpty) return;
        var content = _list.List.Content;
        var host = content.AddChild();
        host.Layer = content.Layer;
        _rect = host.Add(new UiRect());
        _rect.Place(0, Top, _list.List.View.Content!.Width, Height);
        host.Add(new ContentFitter { FitsHeight = true });
        var layout = host.Add(new VerticalLayout { Stretches = true });
        _build(host);
        layout.LayoutNow();
    }

    internal void Drop()
    {
        _rect?.Host.Destroy();
        _rect = null;
    }

    /// <summary>The row itself knows best how high it is, and may change its mind.</summary>
    internal bool HasNewHeight()
    {
        if (_rect == null || MathF.Abs(_rect.Height - Height) < 0.01f) return false;
        Height = _rect.Height;
        return true;
    }

    internal void MoveTo(float top)
    {
        Top = top;
        _rect?.Place(0, top, _rect.Width, Height);
    }
}
