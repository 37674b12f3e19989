using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>
/// The ground behind a panel: a click that nothing in front of it takes is told here, and reaches what lies behind all the same. So a
/// panel can close itself without being in the way.
/// </summary>
public sealed class ClickedRaycasterComponent : Widget
{
    private ClickedRaycaster? _raycaster;

    public event Action? ComponentClicked;

    protected override bool IsSolid => true;

    public void InvokeComponentClicked() => Stage.Log.Raise(ComponentClicked, $"'{Host.Name}'");

    protected override void OnCreated()
    {
        _raycaster = Host.GetInParents<ClickedRaycaster>()
            ?? throw new InvalidOperationException($"The canvas of '{Host.Name}' has no {nameof(ClickedRaycaster)}");
        _raycaster.Components.Add(this);
    }

    protected override void OnDestroyed()
    {
        _raycaster?.Components.Remove(this);
        ComponentClicked = null;
    }
}

/// <summary>Lets pointers reach its canvas, except for the grounds behind panels.</summary>
public sealed class ClickedRaycaster : CanvasRaycaster
{
    internal List<ClickedRaycasterComponent> Components { get; } = [];

    protected override void Raycast(PointerPress pointer, List<UiHit> hits)
    {
        var others = hits.Count;
        base.Raycast(pointer, hits);
        if (hits.Count == others) return;
        UiHit.Sort(hits);
        for (var i = 0; i < Components.Count; i++)
        {
            if (hits.Count == 0 || hits[0].Object != Components[i].Host) continue;
            hits.RemoveAt(0);
            if (WentDown(pointer) && !pointer.IsSecond) Components[i].InvokeComponentClicked();
        }
    }

    /// <summary>The mouse, or a finger while no other is there, has just gone down.</summary>
    private bool WentDown(PointerPress pointer) =>
        pointer.PointerId == PointerPress.Mouse ? Stage.Input.WentDown(MouseButton.Left) : Stage.Input.Touches is [{ Phase: TouchPhase.Began }];
}
