using System.Collections;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Gestures;

public enum GestureRecognizerStateId
{
    Ready = 0,
    Started = 1,

    /// <summary>Waits until another gesture has turned out to be none.</summary>
    Paused = 2,
    Ended = 3,
    Failed = 4,
    Cancelled = 5,
}

/// <summary>
/// Looks for one gesture, of the mouse or of fingers. One that has to wait for another begins late, but from the place where the finger
/// came down.
/// </summary>
public abstract class TavroGestureRecognizer : TavroScenelet, ISteps, IGestureRecognizer, IGestureInfo
{
    private readonly List<TavroGestureRecognizer> _failAcceptors = [];
    private TavroGestureRecognizer? _failTarget;
    private int _steppedIn = -1;

    /// <summary>Lets the mouse, where there is one, stand for fingers.</summary>
    public bool EmulateTouchesWithMouse { get; set; } = true;

    public IGestureInfo TouchInfo => this;
    public Action<IGestureRecognizer>? Delegate { get; set; }
    public GestureRecognizerStateId State { get; private set; }
    public GesturePhaseId Phase { get; private set; }
    public GestureInputSourceId InputSource { get; private set; }
    public float TimeSinceStarted { get; private set; }
    public abstract GestureTouchPosition CenterPoint { get; }
    public abstract int TouchCount { get; }

    /// <summary>It reports again and again while it lasts, not only its end.</summary>
    public virtual bool IsContinuous => false;

    protected PlayerInput Input => Stage.Input;

    public abstract GestureTouchPosition GetTouch(int touchId);

    public IEnumerator<GestureTouchPosition> GetEnumerator() => Enumerable.Range(0, TouchCount).Select(GetTouch).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void RequireGestureRecognizerToFail(IGestureRecognizer? other)
    {
        _failTarget?._failAcceptors.Remove(this);
        _failTarget = other as TavroGestureRecognizer;
        _failTarget?._failAcceptors.Add(this);
    }

    public virtual void Reset()
    {
        State = GestureRecognizerStateId.Ready;
        Phase = GesturePhaseId.Undefined;
        TimeSinceStarted = 0;
    }

    public void Step(float seconds)
    {
        if (Delegate == null || _steppedIn == Stage.Time.Frame) return;
        _steppedIn = Stage.Time.Frame;
        // Whoever waits for another must know what that one makes of this frame.
        if (_failTarget is { IsActive: true }) _failTarget.Step(seconds);

        switch (State)
        {
            case GestureRecognizerStateId.Ready:
                TryStart();
                break;
            case GestureRecognizerStateId.Started:
                TimeSinceStarted += seconds;
                Update(started: false);
                break;
            case GestureRecognizerStateId.Paused:
                TimeSinceStarted += seconds;
                break;
            default:
                Reset();
                break;
        }
    }

    protected override void OnDisabled()
    {
        // Whoever hears of a click may end all input. It was one all the same, and no drag begins in its place.
        if (State != GestureRecognizerStateId.Ready && Phase != GesturePhaseId.Ended) Leave(GestureRecognizerStateId.Cancelled);
        Reset();
    }

    /// <summary>What becomes of the gesture in this frame.</summary>
    protected abstract GestureRecognizerStateId GetNextState();

    protected abstract bool CanStart(GestureInputSourceId source);

    protected abstract void UpdateTouchPosition(bool initial);

    protected virtual void Report() => Delegate?.Invoke(this);

    /// <summary>Whether a finger, or the mouse as -1, is on the world and not on a button above it.</summary>
    protected bool IsWorldTouch(int touchId) => !Stage.Ui.IsPointerOverUi(touchId);

    private void TryStart()
    {
        if (Input.HasMouse && EmulateTouchesWithMouse && CanStart(GestureInputSourceId.Mouse)) InputSource = GestureInputSourceId.Mouse;
        else if (CanStart(GestureInputSourceId.Touchpad)) InputSource = GestureInputSourceId.Touchpad;
        else return;

        UpdateTouchPosition(initial: true);
        if (_failTarget is { State: GestureRecognizerStateId.Started }) State = GestureRecognizerStateId.Paused;
        else Update(started: true);
    }

    private void Update(bool started)
    {
        var next = GetNextState();
        if (started && next != GestureRecognizerStateId.Failed)
        {
            State = GestureRecognizerStateId.Started;
            Phase = GesturePhaseId.Began;
            Report();
        }
        switch (next)
        {
            case GestureRecognizerStateId.Started:
                if (started) return;
                Phase = GesturePhaseId.Updated;
                UpdateTouchPosition(initial: false);
                Report();
                return;
            case GestureRecognizerStateId.Ended:
                Phase = GesturePhaseId.Ended;
                UpdateTouchPosition(initial: false);
                Report();
                End();
                break;
            default:
                Phase = GesturePhaseId.Ended;
                Leave(next == GestureRecognizerStateId.Cancelled ? next : GestureRecognizerStateId.Failed);
                break;
        }
        Reset();
    }

    /// <summary>This gesture was none: whoever waited for that begins now.</summary>
    private void Leave(GestureRecognizerStateId state)
    {
        State = state;
        foreach (var acceptor in _failAcceptors)
        {
            if (acceptor.State == GestureRecognizerStateId.Paused) acceptor.Update(started: true);
        }
    }

    private void End()
    {
        State = GestureRecognizerStateId.Ended;
        foreach (var acceptor in _failAcceptors)
        {
            if (acceptor.State != GestureRecognizerStateId.Ready) acceptor.Leave(GestureRecognizerStateId.Failed);
        }
    }
}
