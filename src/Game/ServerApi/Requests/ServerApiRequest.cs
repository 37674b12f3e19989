using System.Collections;
using Brindlemor.Engine;

namespace Brindlemor.Game.ServerApi.Requests;

/// <summary>Turns an answer into the result of a request.</summary>
internal delegate ServerDataContext AnswerReader<T>(ReadOnlySpan<byte> answer, ref T result);

internal abstract class ServerApiRequest<T>(WwwServerApi serverApi, string name, T result) : TavroAsyncOperation(name), IServerRequest<T>
{
    /// <summary>There is one for each login.</summary>
    private readonly BackgroundDeserializator? _session = serverApi.Deserializator;

    private ServerDataContext _dataContext;
    private T _result = result;

    public long Timestamp => _dataContext.Timestamp;
    public bool IsRefused => _dataContext.IsRefused;

    public T Result
    {
        get => Status switch
        {
            AsyncOperationStatusId.Success => _result,
            AsyncOperationStatusId.Failure => throw new InvalidOperationException(GetType().Name),
            _ => throw new InvalidOperationException("Request is not complete yet. Use yield statement to wait for it to end"),
        };
        protected set => _result = value;
    }

    protected WwwServerApi ServerApi => serverApi;

    /// <summary>Asks, waits, and ends the request with success or failure.</summary>
    protected abstract IEnumerator ExecuteInternal();

    protected sealed override IEnumerator Execute()
    {
        yield return ExecuteInternal();
        if (Status == AsyncOperationStatusId.Failure) serverApi.Log(LogLevel.Warning, StatusText);
    }

    /// <summary>The connection is lost, unless the player has logged in anew since the question was asked.</summary>
    protected void TellTransportError()
    {
        if (serverApi.Deserializator == _session) serverApi.OnTransportError();
    }

    /// <param name="atOnce">Reads on the main thread: the answer changes where further requests go, or nothing can go on without it.</param>
    protected IEnumerator Read(byte[] answer, AnswerReader<T> reader, bool atOnce)
    {
        var job = new BackgroundDeserializationArgs(() => reader(answer, ref _result));
        if (atOnce) job.Run();
        else yield return serverApi.Deserializator?.DeserializeAsync(job);

        _dataContext = job.IsGivenUp ? default : job.DataContext;
        if (_dataContext is { IsSuccess: true, Error: "" }) Success();
        else Fail($"{Name} response error: {_dataContext.Error}");
    }
}
