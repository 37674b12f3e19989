using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>Shows which part of a list is seen, and moves it. An upright one is at 1 at the top and at exactly 0 at the end.</summary>
public sealed class Scrollbar : Control, IDrag
{
    private float _value = 1;
    private float _grip;

    public event Action<float>? Changed;

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == _value) return;
            _value = value;
            Show();
            Tell(Changed, _value);
        }
    }

    /// <summary>The part that is seen, from 0 to 1.</summary>
    public float Part { get; set => Set(ref field, Math.Clamp(value, 0.05f, 1)); } = 1;

    public bool IsHorizontal { get; set => Set(ref field, value); }

    /// <summary>Lies on the way that the rectangle above it gives.</summary>
    public UiRect? Handle { get; set => Set(ref field, value); }

    public bool TakesDrag => IsInteractable;

    public override void OnPointerDown(PointerPress press)
    {
        base.OnPointerDown(press);
        // Taken at its handle it follows the pointer; elsewhere the handle jumps there first.
        var place = PlaceOf(press);
        var start = _value * (1 - Part);
        _grip = place >= start && place <= start + Part ? place - start : Part / 2;
        OnDragged(press);
    }

    public void OnDragBegan(PointerPress press)
    {
    }

    public void OnDragged(PointerPress press)
    {
        if (IsInteractable && Part < 1) Value = (PlaceOf(press) - _grip) / (1 - Part);
    }

    public void OnDragEnded(PointerPress press)
    {
    }

    private float PlaceOf(PointerPress press)
    {
        if (Handle?.Parent is not { } way) return 0;
        var place = way.FromScreen(press.Position) / Vector2.Max(way.Size, Vector2.One);
        return IsHorizontal ? place.X : place.Y;
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Show();
    }

    private void Show()
    {
        if (Handle is not { } handle) return;
        var start = _value * (1 - Part);
        handle.AnchorMin = IsHorizontal ? new Vector2(start, 0) : new Vector2(0, start);
        handle.AnchorMax = IsHorizontal ? new Vector2(start + Part, 1) : new Vector2(1, start + Part);
        handle.AnchoredPosition = handle.SizeDelta = Vector2.Zero;
    }
}
