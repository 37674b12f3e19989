using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>A value between two others, or a bar that shows how far something is.</summary>
public sealed class Slider : Control, IDrag
{
    private float _value;

    public event Action<float>? Changed;
    public event Action? Released;

    public float Value
    {
        get => _value;
        set
        {
            if (SetSilently(value)) Tell(Changed, _value);
        }
    }

    public float Min { get; set => Bound(ref field, value); }
    public float Max { get; set => Bound(ref field, value); } = 1;
    public bool WholeNumbers { get; set => Bound(ref field, value); }

    /// <summary>Grows from the right to the left.</summary>
    public bool IsMirrored { get; set => Bound(ref field, value); }

    /// <summary>Reaches as far as the value, inside the rectangle above it.</summary>
    public UiRect? Fill { get; set => Bound(ref field, value); }

    /// <summary>Stands where the value is, on the rectangle above it.</summary>
    public UiRect? Knob { get; set => Bound(ref field, value); }

    /// <summary>How far the value is on its way from the least to the greatest.</summary>
    public float Part => Max > Min ? (_value - Min) / (Max - Min) : 0;

    public bool TakesDrag => IsInteractable;

    /// <summary>Tells nobody; false when nothing has changed.</summary>
    public bool SetSilently(float value)
    {
        value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, MathF.Max(Min, Max));
        if (value == _value) return false;
        _value = value;
        Show();
        return true;
    }

    public override void OnPointerDown(PointerPress press)
    {
        base.OnPointerDown(press);
        if (IsInteractable) Follow(press);
    }

    public override void OnPointerUp(PointerPress press)
    {
        if (IsPressed) Tell(Released);
        base.OnPointerUp(press);
    }

    public void OnDragBegan(PointerPress press)
    {
    }

    public void OnDragged(PointerPress press)
    {
        if (IsInteractable) Follow(press);
    }

    public void OnDragEnded(PointerPress press)
    {
    }

    private void Follow(PointerPress press)
    {
        if ((Knob ?? Fill)?.Parent is not { } way) return;
        var part = way.FromScreen(press.Position).X / MathF.Max(way.Width, 1);
        Value = Min + Math.Clamp(IsMirrored ? 1 - part : part, 0, 1) * (Max - Min);
    }

    private void Bound<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _value = Math.Clamp(_value, Min, MathF.Max(Min, Max));
        Show();
    }

    private void Show()
    {
        if (Fill is { } fill)
        {
            fill.AnchorMin = new Vector2(IsMirrored ? 1 - Part : 0, 0);
            fill.AnchorMax = new Vector2(IsMirrored ? 1 : Part, 1);
            fill.AnchoredPosition = fill.SizeDelta = Vector2.Zero;
            fill.Host.Active = Part > 0;
        }
        if (Knob is { } knob)
        {
            knob.AnchorMin = knob.AnchorMax = new Vector2(IsMirrored ? 1 - Part : Part, 0.5f);
            knob.AnchoredPosition = Vector2.Zero;
        }
    }
}
