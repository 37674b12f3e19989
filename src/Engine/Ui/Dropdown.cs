using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

public sealed record DropdownOption(string Text, Sprite? Picture = null);

/// <summary>A row of an open list.</summary>
public sealed record DropdownItem(Button Button, Label Caption, Picture? Picture = null)
{
    /// <summary>A hidden one leaves no gap.</summary>
    public bool IsVisible
    {
        get => Button.IsVisible;
        set => Button.IsVisible = value;
    }
}

/// <summary>Shows one of several options, and all of them when it is clicked.</summary>
public sealed class Dropdown : Control, IPointerClick
{
    private readonly List<DropdownItem> _items = [];
    private SceneObject? _ground;
    private int _value;

    /// <summary>Tells the place of the chosen option.</summary>
    public event Action<int>? Changed;
    public event Action? Opened;
    public event Action? Closed;

    public IReadOnlyList<DropdownOption> Options
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = [];

    public int Value
    {
        get => _value;
        set
        {
            if (SetSilently(value)) Tell(Changed, value);
        }
    }

    public required Label Caption { get; init; }
    public Picture? Picture { get; init; }

    /// <summary>Holds the rows, and is seen only while the list is open.</summary>
    public required SceneObject List { get; init; }

    /// <summary>Builds an empty row in the list.</summary>
    public required Func<SceneObject, DropdownItem> Row { get; init; }

    /// <summary>The rows of the open list.</summary>
    public IReadOnlyList<DropdownItem> Items => _items;

    public bool IsOpen => _ground != null;

    /// <summary>Tells nobody; false when nothing has changed.</summary>
    public bool SetSilently(int value)
    {
        if (value == _value) return false;
        _value = value;
        Show();
        return true;
    }

    public void OnPointerClick(PointerPress press)
    {
        if (IsInteractable) Open();
    }

    public void Open()
    {
        if (IsOpen || Rect.Canvas is not { } canvas) return;
        // The list lies over everything, and a click beside it closes it.
        _ground = canvas.Host.AddChild("behind list");
        _ground.Add(new UiRect()).Fill();
        _ground.Add(new ColorRect { Color = Color.Clear, CatchesPointers = true });
        _ground.Add(new Button()).Clicked += Close;
        List.Get<UiRect>()!.MoveTo(canvas.Host);
        for (var i = 0; i < Options.Count; i++)
        {
            var index = i;
            var item = Row(List);
            item.Caption.Text = Options[i].Text;
            if (item.Picture is { } picture)
            {
                picture.Sprite = Options[i].Picture;
                picture.IsVisible = picture.Sprite != null;
            }
            item.Button.Clicked += () => Choose(index);
            _items.Add(item);
        }
        List.Active = true;
        Tell(Opened);
        KeepInSight();
    }

    public void Close()
    {
        if (_ground == null) return;
        _ground.Destroy();
        _ground = null;
        List.Active = false;
        foreach (var item in _items) item.Button.Host.Destroy();
        if (Host.IsDestroyed) List.Destroy();
        else List.Get<UiRect>()!.MoveTo(Host);
        _items.Clear();
        Tell(Closed);
    }

    protected override void OnCreated() => List.Active = false;

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    /// <summary>Where there is too little room below, the list opens upward.</summary>
    private void KeepInSight()
    {
        List.Get<LayoutPart>()?.LayoutNow();
        var list = List.Get<UiRect>()!;
        if (Vector2.Transform(Vector2.Zero, list.ToCanvas).Y < 0) list.AnchoredPosition += new Vector2(0, Rect.Height + list.Height);
    }

    private void Choose(int value)
    {
        Close();
        Value = value;
    }

    private void Show()
    {
        var option = _value >= 0 && _value < Options.Count ? Options[_value] : null;
        Caption.Text = option?.Text ?? "";
        if (Picture is not { } picture) return;
        picture.Sprite = option?.Picture;
        picture.IsVisible = picture.Sprite != null;
    }
}
