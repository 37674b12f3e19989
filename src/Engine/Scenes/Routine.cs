using System.Collections;

namespace Brindlemor.Engine.Scenes;

/// <summary>Something that a routine can wait for.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>What a routine yields, beside nothing (the next frame), another routine, and anything that is <see cref="IWaitable"/>.</summary>
public static class Wait
{
    /// <summary>After everything in this frame, drawing included.</summary>
    public static readonly object EndOfFrame = new();

    public static object Seconds(float seconds) => new Delay(seconds);

    internal sealed record Delay(float Seconds);
}

/// <summary>
/// A piece of work that goes on over many frames. One that was ended early never becomes done:
/// whoever waits for it has lost what it was waiting for, and ends with its own object.
/// </summary>
public sealed class Routine : IWaitable
{
    private readonly Component _owner;
    private readonly Stack<IEnumerator> _bodies = new();
    private IWaitable? _awaited;
    private double _resumeAt;
    private bool _isRunning;
    private bool _isHeldUp;

    internal Routine(Component owner, IEnumerator body)
    {
        _owner = owner;
        _bodies.Push(body);
    }

    public bool IsDone { get; private set; }

    /// <summary>Ended before its time.</summary>
    public bool IsStopped { get; private set; }

    internal bool HasEnded => IsDone || IsStopped;
    internal bool WaitsForEndOfFrame { get; private set; }

    /// <summary>What it had to wait for has come to its end since its last step.</summary>
    internal bool CanGoOn => _isHeldUp && !HasEnded && _awaited is { IsDone: true };

    public void Stop()
    {
        if (HasEnded) return;
        IsStopped = true;
        _owner.Routines?.Remove(this);
        // An iterator can't be disposed while it runs; then its step does it on its way out.
        if (!_isRunning) Close();
    }

    /// <summary>Runs on to the next wait, once the last one is over.</summary>
    internal void Step()
    {
        var body = _bodies.Peek();
        _isRunning = true;
        try
        {
            if (_owner.Stage.Time.Now < _resumeAt || _awaited is { IsDone: false }) return;
            _awaited = null;
            _isHeldUp = false;
            _resumeAt = 0;
            WaitsForEndOfFrame = false;
            while (!IsStopped && _bodies.TryPeek(out body))
            {
                if (!body.MoveNext())
                {
                    (_bodies.Pop() as IDisposable)?.Dispose();
                }
                else if (body.Current is IEnumerator inner)
                {
                    _bodies.Push(inner);
                }
                else
                {
                    Await(body.Current);
                    break;
                }
            }
        }
        catch (Exception exception)
        {
            _owner.Stage.Log.Fault($"{_owner.GetType().Name}, {body?.GetType().Name}", exception);
            Close();
        }
        finally
        {
            _isRunning = false;
        }

        if (IsStopped)
        {
            Close();
        }
        else if (_bodies.Count == 0)
        {
            IsDone = true;
            _owner.Routines?.Remove(this);
        }
    }

    private void Await(object? what)
    {
        switch (what)
        {
            case null:
                break;
            case IWaitable waitable:
                _awaited = waitable;
                _isHeldUp = !waitable.IsDone;
                break;
            case Wait.Delay delay:
                _resumeAt = _owner.Stage.Time.Now + delay.Seconds;
                break;
            default:
                if (what != Wait.EndOfFrame) throw new InvalidOperationException($"A routine can't wait for {what.GetType()}");
                WaitsForEndOfFrame = true;
                break;
        }
    }

    private void Close()
    {
        while (_bodies.TryPop(out var body))
        {
            try
            {
                (body as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                _owner.Stage.Log.Fault($"{_owner.GetType().Name}, end of {body.GetType().Name}", exception);
            }
        }
    }
}
