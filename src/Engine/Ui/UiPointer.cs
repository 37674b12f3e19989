using System.Numerics;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Ui;

/// <summary>Follows the mouse or one finger, and tells what is under it.</summary>
internal sealed class UiPointer(Stage stage, int pointerId)
{
    private readonly List<UiHit> _hits = [];
    private SceneObject? _hovered;
    private SceneObject? _pressed;
    private SceneObject? _clicked;
    private SceneObject? _dragged;

    private object? _lastClicked;
    private Vector2 _lastPlace;
    private double _lastClick = double.MinValue;

    /// <summary>Where and when the mouse was last over what was clicked.</summary>
    private (Vector2 Place, double Time) _lastSeen = (default, double.MinValue);

    public PointerPress Press { get; } = new(pointerId);

    public bool IsOverUi => _hits.Count > 0;

    /// <summary>The last press was the rest of a double click on something else: it can drag, but not click.</summary>
    public bool OnlyDrags { get; private set; }

    public void Follow(PlayerInput input)
    {
        MoveTo(input.Pointer);
        if (input.Wheel != 0 || input.SidewaysWheel != 0) Turn(input.Wheel, input.SidewaysWheel);
        if (input.WentDown(MouseButton.Left)) GoDown();
        Drag();
        if (input.WentUp(MouseButton.Left)) GoUp();
        else if (Press.IsDown && !input.IsHeld(MouseButton.Left)) Drop();
    }

    public void Follow(Touch touch)
    {
        MoveTo(touch.Position);
        if (touch.Phase == TouchPhase.Began) GoDown();
        Drag();
        if (touch.Phase is not (TouchPhase.Ended or TouchPhase.Cancelled)) return;
        if (touch.Phase == TouchPhase.Ended) GoUp();
        else Drop();
        // A finger that has left is over nothing.
        _hits.Clear();
        Hover(null);
    }

    /// <summary>Lets go without a click, and leaves whatever it was over.</summary>
    public void Release()
    {
        OnlyDrags = false;
        Drop();
        _hits.Clear();
        Hover(null);
    }

    private void Drop()
    {
        Press.CanClick = false;
        GoUp();
    }

    private void MoveTo(Vector2 position)
    {
        Press.Delta = position - Press.Position;
        Press.Position = position;
        // Windows close and rows move up under a mouse that clicks twice, but whoever does so means one thing. Fingers tap what they see.
        Press.IsSecond = IsSecond();
        _hits.Clear();
        var raycasters = stage.Ui.Raycasters;
        for (var i = 0; i < raycasters.Count; i++)
        {
            try
            {
                raycasters[i].Raycast(Press, _hits);
            }
            catch (Exception exception)
            {
                stage.Log.Fault($"{raycasters[i].GetType().Name} of '{raycasters[i].Host.Name}'", exception);
            }
        }
        UiHit.Sort(_hits);
        Hover(Front);
        // Until an answer has come, nobody sees that his click has worked. The map shows it at once.
        if (_lastClicked != null && SubjectOf(Find<IPointerClick>(Front)) == _lastClicked) _lastSeen = (position, stage.Time.Now);
    }

    private bool HasMoved => Vector2.Distance(Press.Start, Press.Position) >= stage.Ui.DragDistance;

    private bool IsSecond(bool isSlow = false)
    {
        var (place, time) = isSlow ? _lastSeen : (_lastPlace, _lastClick);
        return Press.PointerId == PointerPress.Mouse && stage.Ui.IsDoubleClick(place, time, isSlow);
    }

    private SceneObject? Front => _hits.Count > 0 ? _hits[0].Object : null;

    /// <summary>Enters what is newly under the pointer with all that holds it, and leaves what no longer is.</summary>
    private void Hover(SceneObject? front)
    {
        if (front == _hovered) return;
        var last = _hovered;
        _hovered = front;
        for (var each = last; each != null && !Holds(each, front); each = each.Parent)
            Tell<IPointerExit>(each, static (handler, press) => handler.OnPointerExit(press));
        for (var each = front; each != null && !Holds(each, last); each = each.Parent)
            Tell<IPointerEnter>(each, static (handler, press) => handler.OnPointerEnter(press));

        static bool Holds(SceneObject each, SceneObject? below)
        {
            for (; below != null; below = below.Parent)
            {
                if (below == each) return true;
            }
            return false;
        }
    }

    private void GoDown()
    {
        _clicked = Find<IPointerClick>(Front);
        OnlyDrags = SubjectOf(_clicked) != _lastClicked && _clicked?.Get<Control>() switch
        {
            { TakesEveryClick: true } => false,
            { IsCostly: true } => IsSecond(isSlow: true),
            _ => Press.IsSecond,
        };
        Press.IsDown = true;
        Press.CanClick = !OnlyDrags;
        Press.IsDragging = false;
        Press.Start = Press.Position;
        _dragged = FindDragged(Front);
        if (OnlyDrags) return;
        if (stage.Ui.Focus is { } field && Find<IPointerDown>(Front) != field.Host) stage.Ui.Focus = null;
        _pressed = Find<IPointerDown>(Front);
        Tell<IPointerDown>(_pressed, static (handler, press) => handler.OnPointerDown(press));
        // Whoever presses what can't be pressed yet has not clicked what it is by the time he lets go.
        if (_clicked?.Get<Control>() is { IsInteractable: false }) Press.CanClick = false;
        if (_pressed == _clicked && _pressed?.Get<Control>() is { IsActive: true, IsInteractable: true } control) stage.Ui.TellPressed(control);
    }

    private static object? SubjectOf(SceneObject? clicked) => clicked?.Get<Control>()?.Subject ?? clicked;

    private void Drag()
    {
        if (!Press.IsDown || _dragged == null) return;
        if (!Press.IsDragging)
        {
            if (!HasMoved) return;
            Press.IsDragging = true;
            if (OnlyDrags) Tell<IPointerDown>(_pressed = _dragged, static (handler, press) => handler.OnPointerDown(press));
            // Whoever was pressed on the way to a drag of something else has not been clicked.
            if (_pressed != _dragged)
            {
                Press.CanClick = false;
                LetGo();
            }
            Tell<IDrag>(_dragged, static (handler, press) => handler.OnDragBegan(press));
        }
        if (Press.Delta != Vector2.Zero) Tell<IDrag>(_dragged, static (handler, press) => handler.OnDragged(press));
    }

    private void GoUp()
    {
        if (!Press.IsDown) return;
        Press.IsDown = false;
        LetGo();
        var (clicked, dragged) = (_clicked, _dragged);
        (_clicked, _dragged) = (null, null);
        if (Press.CanClick && clicked == Find<IPointerClick>(Front) && (clicked != null || !HasMoved))
        {
            (_lastClicked, _lastPlace, _lastClick) = (SubjectOf(clicked), Press.Position, stage.Time.Now);
            _lastSeen = (_lastPlace, _lastClick);
            stage.Ui.Clicked = clicked?.Get<Control>();
            Tell<IPointerClick>(clicked, static (handler, press) => handler.OnPointerClick(press));
            stage.Ui.Clicked = null;
        }
        if (Press.IsDragging) Tell<IDrag>(dragged, static (handler, press) => handler.OnDragEnded(press));
        Press.IsDragging = false;
    }

    private void LetGo()
    {
        var pressed = _pressed;
        _pressed = null;
        Tell<IPointerUp>(pressed, static (handler, press) => handler.OnPointerUp(press));
    }

    private void Turn(float notches, float sideways)
    {
        for (var each = Front; each != null; each = each.Parent)
        {
            if (each.Get<IWheel>() is { } wheel && ((Component)wheel).IsActive && wheel.OnWheel(notches, sideways)) return;
        }
    }

    private static SceneObject? FindDragged(SceneObject? from)
    {
        for (var each = from; each != null; each = each.Parent)
        {
            for (var i = 0; i < each.Components.Count; i++)
            {
                if (each.Components[i] is IDrag { TakesDrag: true } && each.Components[i].IsActive) return each;
            }
        }
        return null;
    }

    /// <summary>The first object upward that has an active component of this kind.</summary>
    private static SceneObject? Find<T>(SceneObject? from)
    {
        for (var each = from; each != null; each = each.Parent)
        {
            for (var i = 0; i < each.Components.Count; i++)
            {
                if (each.Components[i] is T && each.Components[i].IsActive) return each;
            }
        }
        return null;
    }

    private void Tell<T>(SceneObject? host, Action<T, PointerPress> tell)
    {
        if (host == null) return;
        for (var i = 0; i < host.Components.Count; i++)
        {
            var component = host.Components[i];
            if (component is not T handler || !component.IsActive) continue;
            try
            {
                tell(handler, Press);
            }
            catch (Exception exception)
            {
                stage.Log.Fault($"{component.GetType().Name} of '{host.Name}'", exception);
            }
        }
    }
}
