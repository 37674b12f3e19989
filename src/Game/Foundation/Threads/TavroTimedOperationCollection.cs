/*
 * Repeats work at intervals, driven by the thread manager, whose own step passes in the elapsed
 * seconds and the console. Disposing an operation comes back here as Remove. A fault in one
 * operation is logged, and the others still get their step.
 */
using System.Collections;

namespace Brindlemor.Game.Foundation.Threads;

public sealed class TavroTimedOperationCollection : ITimedOperationCollection
{
    // Replaced as a whole, so that an operation can end itself or others during its step.
    private TavroTimedOperation[] _operations = [];

    public int Count => _operations.Length;
    public bool IsEmpty => Count == 0;

    public ITimedOperation Add(int repeatTimeout, int minRepeatTimeout, ITimedOperationDelegate op, TimedOperationFlags flags = TimedOperationFlags.Default)
    {
        var operation = new TavroTimedOperation(this, repeatTimeout, minRepeatTimeout, op);
        // A repeatTimeout of 60 starts the count at 60, so the next step finds the period over.
        if (flags.HasFlag(TimedOperationFlags.ExecuteOnRun)) operation.CountFromPeriod();
        _operations = [.. _operations, operation];
        return operation;
    }

    public void Clear() => _operations = [];

    public IEnumerator<ITimedOperation> GetEnumerator() => _operations.AsEnumerable().GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void Remove(TavroTimedOperation operation) => _operations = [.. _operations.Where(o => o != operation)];

    internal void Step(float seconds, IConsole console)
    {
        var operations = _operations;
        foreach (var operation in operations)
        {
            // If A of A, B and C disposes C, the arrays differ: B is still found and stepped, C is
            // skipped. One added meanwhile waits for the next step.
            if (_operations != operations && !_operations.Contains(operation)) continue;
            try
            {
                operation.Step(seconds);
            }
            catch (Exception exception)
            {
                console.LogException(exception);
            }
        }
    }
}
