/*
 * Turns the pointer calls that reach its object into events, handing on the same press, so that
 * other code can react without a component of its own.
 */
namespace Brindlemor.Engine.Ui;

/// <summary>Tells others what pointers do to its object. Switched off, it tells nothing.</summary>
public sealed class PointerTrigger : Widget, IPointerDown, IPointerUp, IPointerExit, IPointerClick, IDrag
{
    public event Action<PointerPress>? Pressed;
    public event Action<PointerPress>? Released;
    public event Action<PointerPress>? Left;
    public event Action<PointerPress>? Clicked;
    public event Action<PointerPress>? DragBegan;
    public event Action<PointerPress>? Dragged;
    public event Action<PointerPress>? DragEnded;

    /// <summary>
    /// True once one of the three drag events has a listener. With none the drag is for whoever is
    /// above: a trigger with only Clicked, inside a ScrollView, still lets the list scroll.
    /// </summary>
    public bool TakesDrag => DragBegan != null || Dragged != null || DragEnded != null;

    public void OnPointerDown(PointerPress press) => Tell(Pressed, press);
    public void OnPointerUp(PointerPress press) => Tell(Released, press);
    public void OnPointerExit(PointerPress press) => Tell(Left, press);
    public void OnPointerClick(PointerPress press) => Tell(Clicked, press);
    public void OnDragBegan(PointerPress press) => Tell(DragBegan, press);
    public void OnDragged(PointerPress press) => Tell(Dragged, press);
    public void OnDragEnded(PointerPress press) => Tell(DragEnded, press);
}
