/*
 * Carries one value of any type to event handlers, read-only.
 */
namespace Brindlemor.GameCommon.Foundation;

public class DataEventArgs<T>(T arg) : EventArgs
{
    public T Value { get; } = arg;

    public override string ToString() => $"EventArgs: {Value}";
}
