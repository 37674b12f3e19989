namespace Brindlemor.Engine.Ui;

/// <summary>Tells others what pointers do to its object. Switched off, it tells nothing.</summary>
public sealed class PointerTrigger : Scenes.Component, IPointerDown, IPointerUp, IPointerExit, IPointerClick, IDrag
{
    public event Action<PointerPress>? Pressed;
    public event Action<PointerPress>? Released;
    public event Action<PointerPress>? Left;
    public event Action<PointerPress>? Clicked;
    public event Action<PointerPress>? DragBegan;
    public event Action<PointerPress>? Dragged;
    public event Action<PointerPress>? DragEnded;

    public bool TakesDrag => DragBegan != null || Dragged != null || DragEnded != null;

    public void OnPointerDown(PointerPress press) => Raise(Pressed, press);
    public void OnPointerUp(PointerPress press) => Raise(Released, press);
    public void OnPointerExit(PointerPress press) => Raise(Left, press);
    public void OnPointerClick(PointerPress press) => Raise(Clicked, press);
    public void OnDragBegan(PointerPress press) => Raise(DragBegan, press);
    public void OnDragged(PointerPress press) => Raise(Dragged, press);
    public void OnDragEnded(PointerPress press) => Raise(DragEnded, press);

    private void Raise(Action<PointerPress>? handlers, PointerPress press) => Stage.Log.Raise(handlers, press, $"'{Host.Name}'");
}
