using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>A window through which a part of its content is seen. It is dragged, glides on, and follows the wheel and its bars.</summary>
public class ScrollView : Widget, IDrag, IWheel, ILateSteps
{
    /// <summary>Canvas units a notch.</summary>
    private const float Notch = 120;

    /// <summary>What is left of a glide after a second.</summary>
    private const float Slide = 0.135f;
    private const float SlowestGlide = 20;

    private Vector2 _speed;
    private Vector2 _wheel;
    private Vector2 _lastPosition;
    private bool _isDragged;
    private bool _followsBars;

    /// <summary>Tells that the content has moved.</summary>
    public event Action? Scrolled;

    /// <summary>What is moved. Its upper rectangle is the window.</summary>
    public UiRect? Content
    {
        get;
        set
        {
            field = value;
            if (value != null) value.KeepsToPixels = value.HoldsRows = true;
        }
    }

    public bool IsHorizontal { get; set; }
    public bool IsVertical { get; set; } = true;

    public Scrollbar? VerticalBar { get; set => Link(ref field, value, OnVerticalBar); }
    public Scrollbar? HorizontalBar { get; set => Link(ref field, value, OnHorizontalBar); }

    /// <summary>1 at the top, 0 at the end.</summary>
    public float VerticalPosition
    {
        get => PartOf(-Place.Min.Y, Place.Size.Y - View.Y);
        set => Move(new Vector2(0, -Place.Min.Y - value * MathF.Max(0, Place.Size.Y - View.Y)));
    }

    /// <summary>0 at the left, 1 at the end.</summary>
    public float HorizontalPosition
    {
        get => PartOf(-Place.Min.X, Place.Size.X - View.X);
        set => Move(new Vector2(-Place.Min.X - value * MathF.Max(0, Place.Size.X - View.X), 0));
    }

    /// <summary>Only where there is something to scroll: elsewhere a click in passing would be lost.</summary>
    public bool TakesDrag => Content != null && (IsVertical && Place.Size.Y > View.Y || IsHorizontal && Place.Size.X > View.X);

    protected Vector2 View => Content?.Parent?.Size ?? Vector2.Zero;

    protected internal override bool IsSolid => true;

    private Bounds Place => Content is { } content ? Bounds.Around(content.Size, content.PlaceIn(View)) : default;

    public void StopMovement() => _speed = _wheel = Vector2.Zero;

    public void OnDragBegan(PointerPress press)
    {
        StopMovement();
        _isDragged = true;
    }

    public void OnDragged(PointerPress press) => Move(press.Delta / (Rect.Canvas?.PixelsPerUnit ?? 1));

    public void OnDragEnded(PointerPress press) => _isDragged = false;

    public bool OnWheel(float notches, float sideways)
    {
        if (Content == null) return false;
        _speed = Vector2.Zero;
        _wheel += IsVertical ? new Vector2(0, -notches * Notch) : new Vector2((notches + sideways) * Notch, 0);
        return true;
    }

    public virtual void LateStep(float seconds)
    {
        if (Content is not { } content) return;
        if (_isDragged)
        {
            var speed = (content.AnchoredPosition - _lastPosition) / MathF.Max(seconds, 1e-3f);
            _speed = Vector2.Lerp(_speed, speed, MathF.Min(1, 10 * seconds));
        }
        else if (_wheel != Vector2.Zero)
        {
            var step = _wheel.Length() < 1 ? _wheel : _wheel * (1 - MathF.Exp(-18 * seconds));
            _wheel -= step;
            Move(step);
        }
        else if (_speed != Vector2.Zero)
        {
            _speed = _speed.Length() > SlowestGlide ? _speed * MathF.Pow(Slide, seconds) : Vector2.Zero;
            Move(_speed * seconds);
        }
        // The content may have grown, or the window.
        Move(Vector2.Zero);
        _lastPosition = content.AnchoredPosition;
        ShowOnBars();
    }

    /// <summary>Every movement of the content ends here.</summary>
    protected virtual void SetContentPosition(Vector2 position)
    {
        if (Content is not { } content || content.AnchoredPosition == position) return;
        content.AnchoredPosition = position;
        Tell(Scrolled);
    }

    private static float PartOf(float past, float most) => most <= 0.01f || past < 0.01f ? 0 : MathF.Min(1, past / most);

    private void Move(Vector2 by)
    {
        if (Content is not { } content) return;
        Bounds place = Place;
        Vector2 view = View, room = place.Size - view;
        // Content that is smaller than the window stays at its upper left corner.
        var x = IsHorizontal && room.X > 0 ? Math.Clamp(place.Min.X + by.X, -room.X, 0) : 0;
        var y = IsVertical && room.Y > 0 ? Math.Clamp(place.Min.Y + by.Y, -room.Y, 0) : -room.Y;
        var moved = new Vector2(IsHorizontal ? x - place.Min.X : 0, IsVertical ? y - place.Min.Y : 0);
        if (moved != Vector2.Zero) SetContentPosition(content.AnchoredPosition + moved);
        if (by != Vector2.Zero && moved == Vector2.Zero) StopMovement();
    }

    private void ShowOnBars()
    {
        _followsBars = false;
        var place = Place;
        Show(VerticalBar, VerticalPosition, View.Y / MathF.Max(place.Size.Y, 1));
        Show(HorizontalBar, HorizontalPosition, View.X / MathF.Max(place.Size.X, 1));
        _followsBars = true;

        static void Show(Scrollbar? bar, float value, float part)
        {
            if (bar == null) return;
            bar.Part = part;
            bar.Value = value;
            bar.Host.Active = part < 1;
        }
    }

    private void OnVerticalBar(float value)
    {
        if (_followsBars) VerticalPosition = value;
    }

    private void OnHorizontalBar(float value)
    {
        if (_followsBars) HorizontalPosition = value;
    }

    private static void Link(ref Scrollbar? field, Scrollbar? bar, Action<float> follow)
    {
        if (field != null) field.Changed -= follow;
        field = bar;
        if (field != null) field.Changed += follow;
    }
}
