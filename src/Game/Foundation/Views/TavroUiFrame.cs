using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Foundation.Views;

public interface ITavroUiControl : IDisposable
{
    bool Visible { set; }
}

public interface ITavroUiFrame : ITavroUiControl
{
    /// <summary>What the frame follows.</summary>
    SceneObject? Anchor { get; set; }

    void UpdateFrame();
}

/// <summary>Something on the canvas of a world, gone for good when it is disposed.</summary>
public abstract class TavroUiControl : TavroDisposableBehaviour, ITavroUiControl
{
    protected TavroUiController? UiManager { get; private set; }

    public virtual bool Visible
    {
        get => Host.Active;
        set => Host.Active = value;
    }

    public void Initialize(TavroUiController manager) => UiManager = manager;

    protected override void Dispose(bool disposing)
    {
        UiManager?.ReleaseControl(this);
        UiManager = null;
        Host.Active = false;
        Host.Destroy();
    }
}

/// <summary>
/// A piece of the canvas that stays over a point of the world. Its rectangle hangs at the canvas's lower left corner. As long as that point
/// is in the window, no part of the frame slides under the panels along its edges; beyond the edge the parts follow it.
/// </summary>
public abstract class TavroUiFrame : TavroUiControl, ITavroUiFrame
{
    private readonly List<UiRect> _placed = [];
    private SceneObject? _anchor;
    private Camera? _camera;
    private Canvas? _canvas;

    public virtual SceneObject? Anchor
    {
        get => _anchor is { IsDestroyed: false } ? _anchor : null;
        set
        {
            if (_anchor == value) return;
            _anchor = value;
            UpdateFrame();
        }
    }

    public void Initialize(TavroUiController uiManager, SceneObject parent, SceneObject? anchor)
    {
        ArgumentNullException.ThrowIfNull(parent);
        Initialize(uiManager);
        Host.Parent = parent;
        uiManager.AddFrame(this);
        _anchor = anchor;
        _camera = uiManager.MainCamera;
        _canvas = Host.GetInParents<Canvas>();
        if (Host.Get<UiRect>() is { } rect) rect.KeepsToPixels = true;
    }

    public virtual void UpdateFrame()
    {
        if (Anchor is not { } anchor) return;
        _placed.Clear();
        OnUpdateFrame(anchor);
        KeepClear(CalcAnchorPosition(anchor.WorldPosition));
    }

    /// <summary>Finds the frame's place, as a rule by <see cref="SetAnchorPosition(Vector3)"/>.</summary>
    protected abstract void OnUpdateFrame(SceneObject anchor);

    protected void SetAnchorPosition(Vector3 worldPosition) => SetAnchorPosition(Host, worldPosition);

    protected void SetAnchorPosition(SceneObject element, Vector3 worldPosition)
    {
        if (element.Get<UiRect>() is not { } rect) return;
        rect.AnchoredPosition = CalcAnchorPosition(worldPosition);
        if (!_placed.Contains(rect)) _placed.Add(rect);
    }

    /// <summary>Where the camera sees a point of the world, in canvas units from the lower left corner.</summary>
    protected Vector2 CalcAnchorPosition(Vector3 worldPosition)
    {
        if (_camera == null || _canvas == null) return Vector2.Zero;
        var seen = _camera.WorldToViewport(worldPosition);
        return _canvas.Size * new Vector2(seen.X, seen.Y);
    }

    /// <summary>Whether a panel hides this point of the world.</summary>
    protected bool IsCovered(Vector3 worldPosition)
    {
        var place = CalcAnchorPosition(worldPosition);
        return _canvas != null && UiManager?.FindRoom(_canvas.Size, place.X, place.X) is { } room
            && (place.X < room.Left || place.Y < room.Bottom || place.Y > room.Top);
    }

    /// <summary>Who is held at a panel pushes those whom he would cover.</summary>
    private void KeepClear(Vector2 place)
    {
        if (_canvas == null || UiManager?.FindRoom(_canvas.Size, place.X, place.X) == null) return;
        // How far beyond each side the place is.
        var (left, right) = (MathF.Min(0, place.X), MathF.Max(0, place.X - _canvas.Size.X));
        var (below, above) = (MathF.Min(0, place.Y), MathF.Max(0, place.Y - _canvas.Size.Y));
        foreach (var part in _placed)
        {
            var x = part.AnchoredPosition.X - part.Pivot.X * part.Width;
            var inside = MathF.Min(MathF.Max(x, RoomFor(part).Left + left), _canvas.Size.X + right - part.Width);
            part.AnchoredPosition += new Vector2(inside - x, 0);
        }
        _placed.Sort(static (a, b) => Top(b).CompareTo(Top(a)));
        var limit = float.MaxValue;
        foreach (var part in _placed)
        {
            if (!part.Host.Active) continue;
            limit = MathF.Min(limit, RoomFor(part).Top + above);
            if (Top(part) <= limit) break;
            part.AnchoredPosition -= new Vector2(0, Top(part) - limit);
            limit = Top(part) - part.Height;
        }
        limit = float.MinValue;
        for (var i = _placed.Count - 1; i >= 0; i--)
        {
            var part = _placed[i];
            if (!part.Host.Active) continue;
            limit = MathF.Max(limit, RoomFor(part).Bottom + below);
            var bottom = Top(part) - part.Height;
            if (bottom >= limit) break;
            part.AnchoredPosition += new Vector2(0, limit - bottom);
            limit = Top(part);
        }

        static float Top(UiRect part) => part.AnchoredPosition.Y + (1 - part.Pivot.Y) * part.Height;
    }

    private FrameRoom RoomFor(UiRect part)
    {
        var left = part.AnchoredPosition.X - part.Pivot.X * part.Width;
        return UiManager!.FindRoom(_canvas!.Size, left, left + part.Width)!.Value;
    }
}
