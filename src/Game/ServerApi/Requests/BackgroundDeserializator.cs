using System.Collections;
using System.Collections.Concurrent;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.ServerApi.Requests;

/// <summary>
/// Reads answers on a thread of its own, so that large ones don't hold up a frame. They come back in the order of their arrival,
/// each to its own request.
/// </summary>
internal sealed class BackgroundDeserializator : IDisposable
{
    private const float TimeToLive = 30;

    private readonly BlockingCollection<BackgroundDeserializationArgs> _incomeQueue = [];
    private readonly Queue<BackgroundDeserializationArgs> _readyQueue = new();
    private readonly FrameTime _time;
    private volatile bool _isDisposed;
    private int _unread;

    public BackgroundDeserializator(FrameTime time)
    {
        _time = time;
        new Thread(ReadAnswers) { IsBackground = true, Name = "Answers" }.Start();
    }

    /// <summary>Whether every answer has been read.</summary>
    public bool IsIdle => _isDisposed || Volatile.Read(ref _unread) == 0;

    /// <summary>Whether an answer that has been read waits for the frame that takes it.</summary>
    public bool IsWaiting
    {
        get
        {
            lock (_readyQueue) return !_isDisposed && _readyQueue.Any(job => !job.IsGivenUp);
        }
    }

    /// <summary>Waits until the job has been done; one that takes too long is given up and stays unsuccessful.</summary>
    public IEnumerator DeserializeAsync(BackgroundDeserializationArgs job)
    {
        Interlocked.Increment(ref _unread);
        _incomeQueue.Add(job);
        for (var waited = 0f; waited < TimeToLive && !_isDisposed; waited += _time.Delta)
        {
            yield return Wait.EndOfFrame;
            if (TryTake(job)) yield break;
        }
        job.IsGivenUp = true;
    }

    public void Dispose()
    {
        if (_isDisposed) return;
        _isDisposed = true;
        _incomeQueue.CompleteAdding();
    }

    private bool TryTake(BackgroundDeserializationArgs job)
    {
        lock (_readyQueue)
        {
            // Nobody comes for a job that was given up, and it must not stand in the way of others.
            while (_readyQueue.TryPeek(out var first) && (first == job || first.IsGivenUp))
            {
                _readyQueue.Dequeue();
                if (first == job) return true;
            }
            return false;
        }
    }

    private void ReadAnswers()
    {
        foreach (var job in _incomeQueue.GetConsumingEnumerable())
        {
            if (_isDisposed) break;
            job.Run();
            lock (_readyQueue) _readyQueue.Enqueue(job);
            Interlocked.Decrement(ref _unread);
        }
        _incomeQueue.Dispose();
    }
}

/// <summary>One answer to be read. Its outcome counts once the job has come back.</summary>
internal sealed class BackgroundDeserializationArgs(Func<ServerDataContext> read)
{
    public ServerDataContext DataContext { get; private set; }

    public bool IsGivenUp { get; set; }

    public void Run()
    {
        try
        {
            DataContext = read();
        }
        catch (Exception exception)
        {
            DataContext = new ServerDataContext { Error = exception.Message };
        }
    }
}
