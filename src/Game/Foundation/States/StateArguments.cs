namespace Brindlemor.Game.Foundation.States;

/// <summary>What a screen can't do without among the arguments with which it is pushed.</summary>
internal static class StateArguments
{
    /// <summary>For a screen that takes one argument, and no other beside it.</summary>
    /// <exception cref="ArgumentException">There is something else, or nothing.</exception>
    public static T NeedOnly<T>(this object?[] args, string complaint)
        where T : class => args is [T only] ? only : throw new ArgumentException(complaint);

    /// <summary>Finds an argument wherever it stands; of several, the last counts.</summary>
    /// <param name="complaint">Names all that is expected.</param>
    /// <exception cref="ArgumentException">Something of it is missing.</exception>
    public static T Need<T>(this object?[] args, string complaint)
        where T : class => args.OfType<T>().LastOrDefault() ?? throw new ArgumentException(complaint);

    /// <inheritdoc cref="Need{T}"/>
    public static (T1 First, T2 Second) Need<T1, T2>(this object?[] args, string complaint)
        where T1 : class
        where T2 : class => (args.Need<T1>(complaint), args.Need<T2>(complaint));

    /// <inheritdoc cref="Need{T}"/>
    public static (T1 First, T2 Second, T3 Third) Need<T1, T2, T3>(this object?[] args, string complaint)
        where T1 : class
        where T2 : class
        where T3 : class => (args.Need<T1>(complaint), args.Need<T2>(complaint), args.Need<T3>(complaint));
}
