using System.Numerics;

namespace Brindlemor.Engine.Ui;

/// <summary>All canvases of a game: what pointers and keys do to them, and what they show.</summary>
public sealed class UiSystem
{
    /// <summary>Seconds in which a second press at the same spot belongs to the click before it.</summary>
    private const double DoubleClick = 0.5;

    /// <summary>So long somebody may take who clicks once more because he has seen nothing happen.</summary>
    private const double SlowDoubleClick = 2;

    private readonly Stage _stage;
    private readonly UiPointer _mouse;
    private readonly List<UiPointer> _fingers = [];

    internal UiSystem(Stage stage)
    {
        _stage = stage;
        _mouse = new UiPointer(stage, PointerPress.Mouse);
    }

    /// <summary>A control went down that will be clicked when it is let go.</summary>
    public event Action<Control>? Pressed;

    /// <summary>The control whose click is being told of.</summary>
    public Control? Clicked { get; internal set; }

    /// <summary>Switched off, pointers and keys do nothing on any canvas.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>The field that takes what is typed.</summary>
    public TextField? Focus
    {
        get;
        set
        {
            if (field == value) return;
            var last = field;
            field = value;
            last?.OnFocusLost();
            value?.OnFocusWon();
        }
    }

    public Clipboard Clipboard { get; internal set; } = new();

    /// <summary>From back to front.</summary>
    public IReadOnlyList<Canvas> Canvases => CanvasList;

    internal List<Canvas> CanvasList { get; } = [];
    internal List<CanvasRaycaster> Raycasters { get; } = [];
    internal List<LayoutPart> Layouts { get; } = [];

    /// <param name="pointerId">-1 for the mouse, else the number of the finger.</param>
    public bool IsPointerOverUi(int pointerId = PointerPress.Mouse) => Find(pointerId)?.IsOverUi ?? false;

    /// <summary>The mouse went down for the second half of a double click on something else: what it does is a drag or nothing.</summary>
    public bool OnlyDrags => _mouse.OnlyDrags;

    /// <summary>Pixels: a press that moves further is a drag. Enlarged displays have more of them on the same way.</summary>
    public float DragDistance => 10 * MathF.Max(1, _stage.Screen.Dpi / 96);

    /// <summary>Whether the mouse, if it goes down now, belongs to a click that was there and then.</summary>
    public bool IsDoubleClick(Vector2 place, double time, bool isSlow = false) =>
        Vector2.Distance(place, _stage.Input.Pointer) < DragDistance
        // A long frame learns only at its end what was pressed at its beginning.
        && _stage.Time.Now - _stage.Time.Delta - time < (isSlow ? SlowDoubleClick : DoubleClick);

    internal void TellPressed(Control control) => _stage.Log.Raise(Pressed, control, nameof(Pressed));

    /// <summary>Passes on what the player did since the last frame, to what that frame showed.</summary>
    internal void ReadInput()
    {
        if (!IsEnabled)
        {
            _mouse.Release();
            return;
        }
        if (_stage.Input.HasMouse) _mouse.Follow(_stage.Input);
        for (var i = 0; i < _stage.Input.Touches.Count; i++)
        {
            var touch = _stage.Input.Touches[i];
            if (Find(touch.FingerId) is not { } finger) _fingers.Add(finger = new UiPointer(_stage, touch.FingerId));
            finger.Follow(touch);
        }
        foreach (var finger in _fingers)
        {
            if (finger.Press.IsDown && !IsTouching(finger.Press.PointerId)) finger.Release();
        }
        // One key can hand the focus on, and what follows is for the next field.
        for (var i = 0; i < _stage.Input.Strokes.Count; i++) Focus?.Read(_stage.Input.Strokes[i]);
    }

    /// <summary>Arranges what has changed, and notes what is to be drawn.</summary>
    internal void Prepare()
    {
        SortCanvases();
        foreach (var canvas in CanvasList) canvas.Fit();
        // Layouts switch others on and off at most when they are enabled, not while they arrange.
        for (var i = 0; i < Layouts.Count; i++)
        {
            try
            {
                if (Layouts[i].NeedsLayout) Layouts[i].LayoutNow();
            }
            catch (Exception exception)
            {
                _stage.Log.Fault($"{Layouts[i].GetType().Name} of '{Layouts[i].Host.Name}'", exception);
            }
        }
        for (var i = 0; i < CanvasList.Count; i++)
        {
            CanvasList[i].Order = i;
            if (CanvasList[i].IsShown) CanvasList[i].Prepare();
        }
        // Front first: what a pointer has hit there can be known to the others.
        Raycasters.Sort(static (a, b) => b.Order.CompareTo(a.Order));
    }

    private bool IsTouching(int finger)
    {
        for (var i = 0; i < _stage.Input.Touches.Count; i++)
        {
            if (_stage.Input.Touches[i].FingerId == finger) return true;
        }
        return false;
    }

    private UiPointer? Find(int pointerId)
    {
        if (pointerId == PointerPress.Mouse) return _mouse;
        foreach (var finger in _fingers)
        {
            if (finger.Press.PointerId == pointerId) return finger;
        }
        return null;
    }

    /// <summary>In the order of their cameras; those without one come last. Nearly always sorted already.</summary>
    private void SortCanvases()
    {
        for (var i = 1; i < CanvasList.Count; i++)
        {
            for (var j = i; j > 0 && DepthOf(CanvasList[j]) < DepthOf(CanvasList[j - 1]); j--)
                (CanvasList[j], CanvasList[j - 1]) = (CanvasList[j - 1], CanvasList[j]);
        }

        static float DepthOf(Canvas canvas) => canvas.Camera?.Depth ?? (canvas.IsTopmost ? float.PositiveInfinity : float.MaxValue);
    }
}
