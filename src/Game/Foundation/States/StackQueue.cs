namespace Brindlemor.Game.Foundation.States;

/// <summary>
/// The changes of a stack that wait for the end of the frame. A new one merges with the last: a screen that goes makes room for
/// the next in one step, and one that was never shown never comes.
/// </summary>
internal sealed class StackQueue
{
    private readonly List<PdaStackOperation> _operations = new(4);

    public int Count => _operations.Count;
    public bool HasPopAll => _operations.Exists(o => o.Operation == PdaStackOperationId.PopAll);
    public PdaStackOperation First => _operations[0];

    public PdaStackOperation Take()
    {
        var first = _operations[0];
        _operations.RemoveAt(0);
        return first;
    }

    public void Add(PdaStackOperation next)
    {
        if (next.Operation == PdaStackOperationId.PopAll)
        {
            Clear();
            _operations.Add(next);
            return;
        }
        if (next.Leaving != null && (HasPopAll || _operations.Exists(o => o.Leaving == next.Leaving))) return;

        var last = _operations.Count == 0 ? (PdaStackOperationId?)null : _operations[^1].Operation;
        switch (next.Operation, last)
        {
            case (PdaStackOperationId.Push, PdaStackOperationId.Pop):
                _operations[^1] = next with { Operation = PdaStackOperationId.Set, Leaving = _operations[^1].Leaving };
                break;
            case (PdaStackOperationId.Set, PdaStackOperationId.Push or PdaStackOperationId.Set):
                var replaced = _operations[^1];
                _operations[^1] = next with { Operation = replaced.Operation, Leaving = replaced.Leaving };
                replaced.Drop();
                break;
            case (PdaStackOperationId.Set, PdaStackOperationId.PopAll):
                _operations.Add(next with { Operation = PdaStackOperationId.Push });
                break;

            // Whoever leaves means itself, not the screen that is about to come.
            case (PdaStackOperationId.Pop, PdaStackOperationId.Push) when next.Leaving == null:
                var cancelled = _operations[^1];
                _operations.RemoveAt(_operations.Count - 1);
                cancelled.Drop();
                break;
            case (PdaStackOperationId.Pop, PdaStackOperationId.Set) when next.Leaving == null:
                var undone = _operations[^1];
                _operations[^1] = new PdaStackOperation(PdaStackOperationId.Pop, Leaving: undone.Leaving);
                undone.Drop();
                break;
            case (PdaStackOperationId.Pop, PdaStackOperationId.PopAll):
                break;
            default:
                var place = _operations.Count;
                while (place > 0 && LiesUnder(_operations[place - 1].Leaving, next.Leaving)) place--;
                _operations.Insert(place, next);
                break;
        }
    }

    /// <summary>Of two screens that leave together the upper one goes first: until then the other is seen behind it.</summary>
    private static bool LiesUnder(TavroAppStateBase? earlier, TavroAppStateBase? next) => earlier?.StackIndex < next?.StackIndex;

    public void Clear()
    {
        var dropped = _operations.ToList();
        _operations.Clear();
        foreach (var operation in dropped) operation.Drop();
    }
}
