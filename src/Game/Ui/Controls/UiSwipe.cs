using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Controls;

/// <summary>Tells of drags to the left or right: once when one ends, and earlier when it is fast.</summary>
public sealed class UiSwipe : Component
{
    private float _epsilon;
    private float _dragStartPosition;

    public event Action<Direction>? DragEvent;
    public event Action? EndDragEvent;

    public enum Direction
    {
        Left = 0,
        Right = 1,
    }

    protected override void OnCreated()
    {
        // A quarter of an inch, in pixels.
        _epsilon = Math.Max((int)Stage.Screen.Dpi / 4, 20);
        var trigger = Host.Get<PointerTrigger>() ?? Host.Add(new PointerTrigger());
        trigger.DragBegan += press => _dragStartPosition = press.Position.X;
        trigger.Dragged += press => Tell(press.Delta.X);
        trigger.DragEnded += OnDragEnded;
    }

    private void OnDragEnded(PointerPress press)
    {
        Tell(press.Position.X - _dragStartPosition);
        Stage.Log.Raise(EndDragEvent, $"'{Host.Name}'");
    }

    private void Tell(float movement)
    {
        if (MathF.Abs(movement) >= _epsilon) Stage.Log.Raise(DragEvent, movement > 0 ? Direction.Right : Direction.Left, $"'{Host.Name}'");
    }
}
