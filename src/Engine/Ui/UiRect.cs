using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>
/// A rectangle of the screen. Its corners hang at two places of the rectangle above it (the anchors, as parts from 0 to 1) and keep
/// their distance from there. Lengths are canvas units, y grows upward.
/// </summary>
public sealed class UiRect : Component
{
    private static readonly Vector2 Middle = new(0.5f);

    public Vector2 AnchorMin { get; set => Set(ref field, value); } = Middle;
    public Vector2 AnchorMax { get; set => Set(ref field, value); } = Middle;

    /// <summary>The point of this rectangle that is placed, and round which it turns and grows.</summary>
    public Vector2 Pivot { get; set => Set(ref field, value); } = Middle;

    /// <summary>Where the pivot is, seen from the anchors.</summary>
    public Vector2 AnchoredPosition { get; set; }

    /// <summary>How much larger the rectangle is than the part of the upper one between the anchors.</summary>
    public Vector2 SizeDelta { get; set => Set(ref field, value); } = new(100);

    /// <summary>Below 0 it is mirrored.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>In degrees, against the clock.</summary>
    public float Turn { get; set; }

    /// <summary>Moves by whole pixels. What lies on a rectangle that is moved all the time would else tremble against it.</summary>
    public bool KeepsToPixels { get; set; }

    /// <summary>Its children are rows of a list, of which only those in sight are drawn.</summary>
    internal bool HoldsRows { get; set; }

    /// <summary>The nearest rectangle above.</summary>
    public UiRect? Parent => Host?.GetInParents<UiRect>(skipSelf: true);

    public Canvas? Canvas => Host.GetInParents<Canvas>();

    public Vector2 Size
    {
        get => AnchorMin == AnchorMax ? SizeDelta : SizeIn(Parent?.Size ?? Vector2.Zero);
        set => SizeDelta += value - Size;
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    /// <summary>Leads from this rectangle's lower left corner to that of the canvas.</summary>
    public Matrix3x2 ToCanvas => Parent is { } parent ? PlaceIn(parent.Size) * parent.ToCanvas : Matrix3x2.Identity;

    /// <summary>The middle, in canvas units from the canvas's lower left corner.</summary>
    public Vector2 CenterOnCanvas => Vector2.Transform(Size / 2, ToCanvas);

    /// <summary>From the corner at the lower left (0, 0) to the one at the upper right (1, 1) of the window.</summary>
    public Vector2 CenterInViewport => Canvas is { } canvas ? CenterOnCanvas / canvas.Size : Vector2.Zero;

    /// <summary>The rectangle of a component that can't do without one.</summary>
    public static UiRect Of(Component part) =>
        part.Host.Get<UiRect>() ?? throw new InvalidOperationException($"'{part.Host.Name}' has a {part.GetType().Name} but no rectangle");

    /// <summary>Hangs this rectangle at one place of the upper one, by the same place of its own.</summary>
    public UiRect Pin(Alignment alignment)
    {
        AnchorMin = AnchorMax = Pivot = alignment.ToAnchor();
        AnchoredPosition = Vector2.Zero;
        return this;
    }

    /// <summary>Covers the upper rectangle, up to a margin.</summary>
    public UiRect Fill(float margin = 0)
    {
        (AnchorMin, AnchorMax) = (Vector2.Zero, Vector2.One);
        (AnchoredPosition, SizeDelta) = (Vector2.Zero, new Vector2(-2 * margin));
        return this;
    }

    /// <summary>Lies at this distance from the left and the upper side of the upper rectangle.</summary>
    public UiRect Place(float left, float top, float width, float height)
    {
        AnchorMin = AnchorMax = Alignment.UpperLeft.ToAnchor();
        SizeDelta = new Vector2(width, height);
        AnchoredPosition = new Vector2(left + Pivot.X * width, -top - (1 - Pivot.Y) * height);
        return this;
    }

    /// <summary>From here on it keeps its distance from both sides of the upper rectangle when that grows wider.</summary>
    public UiRect SpanWidth()
    {
        if (Parent is not { } parent) return this;
        var (width, pivot) = (Width, parent.Width * AnchorMin.X + AnchoredPosition.X);
        (AnchorMin, AnchorMax) = (AnchorMin with { X = 0 }, AnchorMax with { X = 1 });
        SizeDelta = SizeDelta with { X = width - parent.Width };
        AnchoredPosition = AnchoredPosition with { X = pivot - Pivot.X * parent.Width };
        return this;
    }

    /// <summary>From here on it keeps its distance from the upper and the lower side of the upper rectangle.</summary>
    public UiRect SpanHeight()
    {
        if (Parent is not { } parent) return this;
        var (height, pivot) = (Height, parent.Height * AnchorMin.Y + AnchoredPosition.Y);
        (AnchorMin, AnchorMax) = (AnchorMin with { Y = 0 }, AnchorMax with { Y = 1 });
        SizeDelta = SizeDelta with { Y = height - parent.Height };
        AnchoredPosition = AnchoredPosition with { Y = pivot - Pivot.Y * parent.Height };
        return this;
    }

    /// <summary>From here on it keeps its distance from the right side of the upper rectangle.</summary>
    public UiRect KeepRight()
    {
        if (Parent is not { } parent) return this;
        AnchoredPosition = AnchoredPosition with { X = AnchoredPosition.X - (1 - AnchorMin.X) * parent.Width };
        (AnchorMin, AnchorMax) = (AnchorMin with { X = 1 }, AnchorMax with { X = 1 });
        return this;
    }

    /// <summary>Hangs the object elsewhere, without a visible change.</summary>
    public void MoveTo(SceneObject parent)
    {
        Vector2 size = Size, pivot = Vector2.Transform(Pivot * size, ToCanvas);
        Host.Parent = parent;
        Size = size;
        if (Parent is { } above && Matrix3x2.Invert(above.ToCanvas, out var toAbove))
            AnchoredPosition = Vector2.Transform(pivot, toAbove) - AnchorIn(above.Size);
    }

    /// <summary>Whether a point of the canvas lies inside.</summary>
    public bool Contains(Vector2 pointOnCanvas) =>
        Matrix3x2.Invert(ToCanvas, out var fromCanvas) && new Bounds(Vector2.Zero, Size).Contains(Vector2.Transform(pointOnCanvas, fromCanvas));

    /// <summary>Where a pixel of the window lies, in canvas units from this rectangle's lower left corner.</summary>
    public Vector2 FromScreen(Vector2 pixel) =>
        Canvas is { } canvas && Matrix3x2.Invert(ToCanvas, out var fromCanvas) ? Vector2.Transform(pixel / canvas.PixelsPerUnit, fromCanvas) : pixel;

    internal Vector2 SizeIn(Vector2 parentSize) => SizeDelta + (AnchorMax - AnchorMin) * parentSize;

    /// <summary>Leads from this rectangle's lower left corner to that of the upper one.</summary>
    internal Matrix3x2 PlaceIn(Vector2 parentSize)
    {
        Vector2 pivot = Pivot * SizeIn(parentSize), position = AnchorIn(parentSize) + AnchoredPosition;
        if (Scale == Vector2.One && Turn == 0) return Matrix3x2.CreateTranslation(position - pivot);
        return Matrix3x2.CreateTranslation(-pivot) * Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateRotation(Turn * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(position);
    }

    /// <summary>Tells the layouts that arrange this rectangle, or are arranged by it.</summary>
    internal void LayoutChanged()
    {
        for (var each = Host; each != null; each = each.Parent)
        {
            if (!LayoutPart.Outdate(each) && each != Host) return;
        }
    }

    protected override void OnEnabled() => LayoutChanged();

    protected override void OnDisabled() => LayoutChanged();

    private Vector2 AnchorIn(Vector2 parentSize) => parentSize * (AnchorMin + (AnchorMax - AnchorMin) * Pivot);

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        LayoutChanged();
    }
}
