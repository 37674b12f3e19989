using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>
/// The surface that rectangles lie on. It covers the window and is measured in units that grow with it, so that at least the
/// reference size is always seen.
/// </summary>
public sealed class Canvas : Component
{
    public static readonly Vector2 ReferenceSize = new(1920, 1080);

    /// <summary>How far something may reach over the sides of its row, in pixels.</summary>
    private const float RowReach = 60;

    private readonly List<(Widget Widget, PaintState State)> _painted = [];

    /// <summary>Draws this canvas over what it sees, as long as it is active; without one the canvas lies over everything.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Lies also over the other canvases without a camera.</summary>
    public bool IsTopmost { get; init; }

    /// <summary>Everything behind it is dark: it may move in fewer pictures while the player does nothing.</summary>
    public bool DarkensRest { get; set; }

    /// <summary>In canvas units.</summary>
    public Vector2 Size => Stage.Screen.Size / PixelsPerUnit;

    public float PixelsPerUnit => PixelsPerUnitOf(Stage.Screen);

    internal bool IsShown => IsActive && Camera is null or { IsActive: true };

    /// <summary>Its place among all canvases, from back to front.</summary>
    internal int Order { get; set; }

    internal static float PixelsPerUnitOf(ScreenSize screen) => MathF.Min(screen.Width / ReferenceSize.X, screen.Height / ReferenceSize.Y);

    /// <summary>Takes the size of the window.</summary>
    internal void Fit()
    {
        if (Host.Get<UiRect>() is { } rect) rect.SizeDelta = Size;
    }

    /// <summary>Notes what is to be drawn, from back to front. Pointers hit what was drawn last.</summary>
    internal void Prepare()
    {
        _painted.Clear();
        var state = new PaintState
        {
            ToScreen = Matrix3x2.CreateScale(PixelsPerUnit),
            Size = Size,
            Clip = new Bounds(Vector2.Zero, Stage.Screen.Size),
            Alpha = 1,
            Tint = Color.White,
        };
        Collect(Host, state, isRoot: true);
    }

    internal void Paint(Painter painter)
    {
        painter.PixelsPerUnit = PixelsPerUnit;
        foreach (var (widget, state) in _painted)
        {
            try
            {
                widget.Paint(painter, state);
            }
            catch (Exception exception)
            {
                Stage.Log.Fault($"{widget.GetType().Name} '{widget.Host.Name}'", exception);
            }
        }
    }

    /// <summary>Adds everything solid at this pixel of the window, front first.</summary>
    internal void Hit(Vector2 pixel, List<UiHit> hits)
    {
        if (!IsShown) return;
        for (var i = _painted.Count - 1; i >= 0; i--)
        {
            var (widget, state) = _painted[i];
            if (!widget.IsSolid || !widget.IsActive || !state.Clip.Contains(pixel)) continue;
            if (!Matrix3x2.Invert(state.ToScreen, out var fromScreen) || !new Bounds(Vector2.Zero, state.Size).Contains(Vector2.Transform(pixel, fromScreen)))
                continue;
            hits.Add(new UiHit(widget.Host, this, pixel, i));
        }
    }

    protected override void OnEnabled() => Stage.Ui.CanvasList.Add(this);

    protected override void OnDisabled() => Stage.Ui.CanvasList.Remove(this);

    private void Collect(SceneObject host, PaintState state, bool isRoot = false)
    {
        if (!host.Active) return;
        var components = host.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is UiRect rect && !isRoot)
            {
                state.ToScreen = rect.PlaceIn(state.Size) * state.ToScreen;
                state.Size = rect.SizeIn(state.Size);
                if (rect.KeepsToPixels) state.ToScreen.Translation = new Vector2(MathF.Round(state.ToScreen.M31), MathF.Round(state.ToScreen.M32));
            }
            else if (components[i] is Widget { IsActive: true } widget)
            {
                widget.Affect(ref state);
            }
            else if (components[i] is Canvas && !isRoot)
            {
                // It is drawn by itself, and at its own time.
                return;
            }
        }

        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Widget { IsActive: true } widget) _painted.Add((widget, state));
        }
        state.Frame = null;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Widget { IsActive: true } widget) widget.AffectChildren(ref state);
        }
        var holdsRows = host.Get<UiRect>() is { HoldsRows: true };
        for (var i = 0; i < host.Children.Count; i++)
        {
            if (!holdsRows || IsInSight(host.Children[i], state)) Collect(host.Children[i], state);
        }
    }

    private static bool IsInSight(SceneObject row, in PaintState state) =>
        row.Get<UiRect>() is not { } rect
            || Bounds.Around(rect.SizeIn(state.Size), rect.PlaceIn(state.Size) * state.ToScreen).Inset(-RowReach).Overlaps(state.Clip);
}
