using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui.Tweens;

/// <summary>When a tween begins.</summary>
public enum UiAnimationStartId
{
    /// <summary>As soon as it is there.</summary>
    Imidiatly = 0,

    /// <summary>While another one runs, some time after its beginning.</summary>
    WithAnimation = 1,

    /// <summary>When another one has ended, some time later.</summary>
    AfterAnimation = 2,

    /// <summary>When it is told to.</summary>
    Manually = 3,
}

/// <summary>
/// Changes one thing about a widget over a short time. A derived class says what. It is added to the widget's object and started with
/// <see cref="Play"/>; whoever waits for it asks <see cref="IsFinished"/>, or waits for its <see cref="Duration"/>.
/// </summary>
public abstract class UiAnimation : Component, ISteps
{
    private float _timeAccumulator;
    private float _sinceTargetEnded;
    private bool _isStartedManually;
    private bool _isStopped;
    private bool _inProgress;

    /// <summary>Of one run, in seconds.</summary>
    public float Duration { get; set; }

    public UiAnimationStartId Mode { get; set; } = UiAnimationStartId.Manually;

    /// <summary>The other tween that <see cref="UiAnimationStartId.WithAnimation"/> and <see cref="UiAnimationStartId.AfterAnimation"/> watch.</summary>
    public UiAnimation? TargetAnimation { get; set; }

    /// <summary>In seconds, after what the mode waits for.</summary>
    public float StartDelay { get; set; }

    /// <summary>Begins again at its end.</summary>
    public bool Looped { get; set; }

    /// <summary>How far the change is at each moment, from 0 to 1 and beyond.</summary>
    public Curve Curve { get; set; } = Curve.EaseOut;

    public bool IsStarted => Mode switch
    {
        UiAnimationStartId.Imidiatly => !_isStopped,
        UiAnimationStartId.WithAnimation => !_isStopped && Target.IsStarted && Target._timeAccumulator >= StartDelay,
        UiAnimationStartId.AfterAnimation => !_isStopped && Target.IsFinished && _sinceTargetEnded >= StartDelay,
        UiAnimationStartId.Manually => _isStartedManually,
        _ => false,
    };

    /// <summary>It has run to its end or was stopped, and shows its end state.</summary>
    public bool IsFinished => _isStopped;

    /// <summary>From 0 to 1.</summary>
    public float NormalizedTime => Duration > 0 ? Math.Clamp(_timeAccumulator / Duration, 0, 1) : 1;

    protected UiRect Rect => field ??= UiRect.Of(this);

    private UiAnimation Target => TargetAnimation
        ?? throw new InvalidOperationException($"The {GetType().Name} of '{Host.Name}' waits for another animation but knows none");

    /// <summary>Runs it from the beginning. One that follows another tween waits for that one again.</summary>
    public virtual void Play()
    {
        _timeAccumulator = 0;
        _sinceTargetEnded = 0;
        _isStartedManually = true;
        _isStopped = false;
        IsEnabled = true;
    }

    /// <summary>Goes to the end at once.</summary>
    public virtual void Stop()
    {
        _timeAccumulator = 0;
        _isStartedManually = false;
        _inProgress = false;
        _isStopped = true;
        UpdateAnimation(1);
    }

    /// <summary>Goes back to the beginning, and waits there for its start.</summary>
    public void ResetToStartPosition()
    {
        _timeAccumulator = 0;
        _sinceTargetEnded = 0;
        _isStartedManually = false;
        _inProgress = false;
        _isStopped = false;
        UpdateAnimation(0);
    }

    public void Step(float seconds)
    {
        if (_timeAccumulator >= Duration)
        {
            UpdateAnimation(1);
            if (Looped) Play();
            else Stop();
        }
        else if (_inProgress || IsStarted)
        {
            _timeAccumulator += seconds;
            UpdateAnimation(NormalizedTime);
            _inProgress = true;
        }
        else if (Mode == UiAnimationStartId.AfterAnimation)
        {
            _sinceTargetEnded = Target.IsFinished ? _sinceTargetEnded + seconds : 0;
        }
    }

    /// <summary>Shows how the widget looks at a moment from 0 to 1.</summary>
    protected abstract void UpdateAnimation(float normalizedTime);

    /// <summary>How far the change is at this moment; never beyond its ends, whatever the curve does.</summary>
    protected float Clamped(float normalizedTime) => Math.Clamp(Curve.Evaluate(normalizedTime), 0, 1);
}
