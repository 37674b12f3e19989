using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Lists;

/// <summary>
/// A scroll view for long lists: only the rows that are seen hang under the content, the others are parked, and the padding of the
/// layout takes their room. Whoever adds, removes or changes rows calls <see cref="UpdateContent"/>.
/// </summary>
public sealed class ExtendedScrollRect : ScrollView
{
    private readonly List<(UiRect Rect, float Top, float Bottom)> _rows = [];
    private SceneObject? _pool;
    private bool _needUpdate;
    private bool _goesToEnd;

    /// <summary>What is free above the first row.</summary>
    public float DefaultTopPadding { get; init; }

    private SceneObject Pool => _pool ??= new SceneObject("Pool", Host) { Active = false };

    private VerticalLayout Layout => field ??= Content?.Host.Get<VerticalLayout>()
        ?? throw new InvalidOperationException($"The content of '{Host.Name}' has no vertical layout");

    /// <summary>Puts all rows back under the content; they are measured anew before the frame is drawn.</summary>
    public void UpdateContent()
    {
        if (_needUpdate) return;
        _needUpdate = true;
        var place = 0;
        foreach (var (row, _, _) in _rows)
        {
            if (IsGone(row)) continue;
            row.Host.Parent = Content!.Host;
            row.Host.SiblingIndex = place++;
        }
        Pad(DefaultTopPadding, 0);
    }

    /// <summary>Jumps to the end, where a chat has its newest line.</summary>
    public void ResetPosition()
    {
        StopMovement();
        VerticalPosition = 0;
        _goesToEnd = _needUpdate;
    }

    public override void LateStep(float seconds)
    {
        if (_needUpdate) Measure();
        base.LateStep(seconds);
    }

    protected override void SetContentPosition(Vector2 position)
    {
        base.SetContentPosition(position);
        if (!_needUpdate) ShowRowsAt(position.Y);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        UpdateContent();
    }

    private void Measure()
    {
        Layout.LayoutNow();
        _rows.Clear();
        var bottom = DefaultTopPadding;
        foreach (var child in Content!.Host.Children)
        {
            if (!child.Active || child.Get<UiRect>() is not { } row) continue;
            var top = bottom;
            bottom += row.Height + Layout.Spacing;
            _rows.Add((row, top, bottom));
        }
        _needUpdate = false;
        if (_goesToEnd) VerticalPosition = 0;
        _goesToEnd = false;
        ShowRowsAt(Content.AnchoredPosition.Y);
    }

    /// <param name="upperEdge">How much of the content lies above the window.</param>
    private void ShowRowsAt(float upperEdge)
    {
        if (_rows.Count == 0) return;
        var lowerEdge = upperEdge + View.Y;
        var place = 0;
        float start = DefaultTopPadding, end = DefaultTopPadding;
        foreach (var (row, top, bottom) in _rows)
        {
            if (IsGone(row)) continue;
            if (bottom < upperEdge || top > lowerEdge)
            {
                row.Host.Parent = Pool;
                continue;
            }
            row.Host.Parent = Content!.Host;
            row.Host.SiblingIndex = place++;
            if (place == 1) start = top;
            end = bottom;
        }
        Pad(start, _rows[^1].Bottom - end);
    }

    private void Pad(float top, float bottom) => Layout.Padding = Layout.Padding with { Top = top, Bottom = bottom };

    /// <summary>Whoever made the rows may have taken one away or keep it elsewhere.</summary>
    private bool IsGone(UiRect row) => row.IsDestroyed || row.Host.Parent != Content?.Host && row.Host.Parent != _pool;
}
