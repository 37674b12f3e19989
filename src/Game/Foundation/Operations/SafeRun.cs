using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Operations;

/// <summary>
/// A routine within a routine whose error is reported and ends only itself. It is not disposed when the routine that steps it
/// is cut off, so another one can carry on with it.
/// </summary>
internal sealed class SafeRun(IEnumerator? body, Action<Exception> report) : IEnumerator
{
    private readonly Stack<IEnumerator> _bodies = body == null ? new() : new([body]);

    public bool HasFailed { get; private set; }

    public object? Current { get; private set; }

    public bool MoveNext()
    {
        try
        {
            while (_bodies.TryPeek(out var top))
            {
                if (!top.MoveNext())
                {
                    (_bodies.Pop() as IDisposable)?.Dispose();
                }
                else if (top.Current is IEnumerator inner)
                {
                    _bodies.Push(inner);
                }
                else
                {
                    // What was stopped never becomes done, and nobody may wait for it for ever.
                    Current = top.Current is Routine routine ? new Ending(routine) : top.Current;
                    return true;
                }
            }
        }
        catch (Exception exception)
        {
            HasFailed = true;
            report(exception);
            Abandon();
        }
        return false;
    }

    /// <summary>For a run that nobody will carry on with: what it holds is let go.</summary>
    public void Abandon()
    {
        while (_bodies.TryPop(out var left))
        {
            try
            {
                if (left is SafeRun run) run.Abandon();
                else (left as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                report(exception);
            }
        }
    }

    public void Reset() => throw new NotSupportedException();

    private sealed class Ending(Routine routine) : IWaitable
    {
        public bool IsDone => routine.IsDone || routine.IsStopped;
    }
}
