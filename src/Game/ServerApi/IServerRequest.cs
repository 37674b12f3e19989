namespace Brindlemor.Game.ServerApi;

/// <summary>
/// One question to a server, already on its way. A routine waits for it and then looks at its status; whatever goes wrong is told
/// there and never thrown.
/// </summary>
public interface IServerRequest : IAsyncOperation, INamedContext
{
    /// <summary>The server's time of the answer.</summary>
    long Timestamp { get; }

    /// <summary>Whether the server has said no. Any other failure leaves open what it has done.</summary>
    bool IsRefused { get; }
}

public interface IServerRequest<out T> : IServerRequest, IAsyncOperation<T>
{
    /// <summary>The answer. Only a successful request has one.</summary>
    new T Result { get; }

    T? IAsyncOperation<T>.Result => Result;
}
