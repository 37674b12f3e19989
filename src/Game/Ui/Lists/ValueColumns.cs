/*
 * Gives the cells of a sortable list their order and their text. CompareTo lets only two cells of
 * exactly the same type through to CompareWith, so the casts there hold; one column must therefore
 * not mix types.
 */
namespace Brindlemor.Game.Ui.Lists;

/// <summary>What stands in a column of a sortable list: it can be compared with its own kind, and printed.</summary>
#pragma warning disable CA1036 // Lists sort these; nobody writes "a < b".
public abstract record ValueColumn : IComparable
#pragma warning restore CA1036
{
    public int CompareTo(object? obj)
    {
        // A null throws here, where IComparable by convention sorts it first.
        ArgumentNullException.ThrowIfNull(obj);
        return obj.GetType() == GetType() ? CompareWith(obj) : throw new ArgumentException($"Invalid type {obj.GetType().Name}");
    }

    protected abstract int CompareWith(object other);
}

public sealed record RangeValueColumn(int From, int To) : ValueColumn
{
    public override string ToString() => $"{From} - {To}";

    /// <summary>
    /// From decides and To only breaks ties: 1 - 9 comes before 2 - 3.
    /// </summary>
    protected override int CompareWith(object other) => (From, To).CompareTo((((RangeValueColumn)other).From, ((RangeValueColumn)other).To));
}

public sealed record LimitedValueColumn(LimitedValue Data) : ValueColumn
{
    public override string ToString() => $"{Data.Value}/{Data.MaxValue}";

    /// <summary>
    /// Compares the amounts, not how full they are: 4/4 comes before 5/100.
    /// </summary>
    protected override int CompareWith(object other) =>
        (Data.Value, Data.MaxValue).CompareTo((((LimitedValueColumn)other).Data.Value, ((LimitedValueColumn)other).Data.MaxValue));
}

public sealed record TimeValueColumn(long TimeInSeconds) : ValueColumn
{
    public override string ToString() => MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(TimeInSeconds)).ToString();

    protected override int CompareWith(object other) => TimeInSeconds.CompareTo(((TimeValueColumn)other).TimeInSeconds);
}
