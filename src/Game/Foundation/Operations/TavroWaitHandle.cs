using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Operations;

/// <summary>Completes with a routine. When the routine's component goes first, nobody is told any more.</summary>
public sealed class TavroWaitHandle(Routine routine) : IAsyncWaitHandle
{
    public object? WaitHandle => routine.IsDone ? null : routine;

    public bool IsCompleted => routine.IsDone;
}
