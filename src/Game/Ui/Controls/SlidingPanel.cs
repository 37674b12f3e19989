using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>Lets a panel slide in at a side of the screen and out again, from wherever it is at that moment.</summary>
public sealed class SlidingPanel : Component, ISteps
{
    private const float Duration = 0.3f;

    private Vector2 _closed;

    /// <summary>The panel has arrived.</summary>
    public event Action? Arrived;

    /// <summary>From where it is out of sight to where it is open.</summary>
    public required Vector2 Way { get; init; }

    public ContainerStateId Stat { get; private set; }
    public bool IsOpen => Stat is ContainerStateId.Opened or ContainerStateId.Opening;

    private UiRect Rect => field ??= Host.Get<UiRect>()!;
    private MoveUIAnimation Motion => field ??= Host.Add(new MoveUIAnimation { Duration = Duration });

    public void Open() => SlideTo(_closed + Way, ContainerStateId.Opening);

    public void Close() => SlideTo(_closed, ContainerStateId.Closing);

    /// <summary>Without sliding, and without telling anybody.</summary>
    public void CloseAtOnce()
    {
        Motion.Stop();
        Rect.AnchoredPosition = _closed;
        Stat = ContainerStateId.Closed;
    }

    public void Step(float seconds)
    {
        if (Stat is ContainerStateId.Closed or ContainerStateId.Opened || !Motion.IsFinished) return;
        Stat = IsOpen ? ContainerStateId.Opened : ContainerStateId.Closed;
        Arrived?.Invoke();
    }

    protected override void OnCreated() => _closed = Rect.AnchoredPosition;

    private void SlideTo(Vector2 place, ContainerStateId stat)
    {
        Motion.Initialize(Rect.AnchoredPosition, place);
        Motion.Play();
        Stat = stat;
    }
}
