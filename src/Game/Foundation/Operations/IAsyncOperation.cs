using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Operations;

public enum AsyncOperationStatusId
{
    Initialized = 0,
    Pending = 1,
    Success = 2,
    Failure = 3,
}

/// <summary>What a routine can wait for: the handle of the running work, or simply this object.</summary>
public interface IAsyncWaitHandle : IWaitable
{
    /// <summary>The running work; none before it starts.</summary>
    object? WaitHandle { get; }

    bool IsCompleted { get; }

    bool IWaitable.IsDone => IsCompleted;
}

public interface IAsyncOperation : IAsyncWaitHandle
{
    AsyncOperationStatusId Status { get; }

    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Why the operation failed; empty otherwise.</summary>
    string StatusText { get; }

    bool IsCompletedSuccessfully { get; }
}

public interface IAsyncOperation<out T> : IAsyncOperation
{
    T? Result { get; }
}
