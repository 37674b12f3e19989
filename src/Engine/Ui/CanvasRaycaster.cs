using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>Something solid under a pointer.</summary>
/// <param name="Depth">Grows from the back of its canvas to the front.</param>
public readonly record struct UiHit(SceneObject Object, Canvas Canvas, Vector2 Position, int Depth)
{
    /// <summary>Orders the hits of several canvases, front first.</summary>
    public static void Sort(List<UiHit> hits) =>
        hits.Sort(static (a, b) => a.Canvas == b.Canvas ? b.Depth.CompareTo(a.Depth) : b.Canvas.Order.CompareTo(a.Canvas.Order));
}

/// <summary>Lets pointers reach the canvas on its object, or above it. Switched off, they go through to what lies behind.</summary>
public class CanvasRaycaster : Component
{
    protected Canvas Canvas => Nearest ?? throw new InvalidOperationException($"'{Host.Name}' belongs to no canvas");

    internal int Order => Nearest?.Order ?? 0;

    private Canvas? Nearest => field ??= Host.GetInParents<Canvas>();

    /// <summary>Adds what the pointer hits on this canvas, front first. The list holds the hits of the canvases in front of it.</summary>
    protected internal virtual void Raycast(PointerPress pointer, List<UiHit> hits) => Canvas.Hit(pointer.Position, hits);

    protected override void OnEnabled() => Stage.Ui.Raycasters.Add(this);

    protected override void OnDisabled() => Stage.Ui.Raycasters.Remove(this);
}
