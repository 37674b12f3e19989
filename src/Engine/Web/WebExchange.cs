using System.Text;
using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Web;

/// <summary>
/// One question to a server. It ends with an answer or with an error text, and keeps both after its disposal,
/// which gives up an answer that is still on its way.
/// </summary>
public sealed class WebExchange : ILoad, IDisposable
{
    private readonly CancellationTokenSource _given = new();
    private volatile bool _isDone;
    private long _expectedBytes;
    private long _downloadedBytes;

    internal WebExchange()
    {
    }

    public bool IsDone => _isDone;

    /// <summary>Empty unless it went wrong.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    public string Text => field ??= Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');

    /// <summary>The answer, if a resource bundle was asked for.</summary>
    public ResourceBundle? Bundle { get; private set; }

    /// <summary>What came over the network.</summary>
    public long DownloadedBytes => Interlocked.Read(ref _downloadedBytes);

    /// <summary>From 0 to 1; it stays at 0 where the server does not say how much there is.</summary>
    public float Progress =>
        _isDone && Error == "" ? 1 : Interlocked.Read(ref _expectedBytes) is > 0 and var all ? MathF.Min((float)DownloadedBytes / all, 1) : 0;

    internal CancellationToken GivenUp => _given.Token;

    public void Dispose() => _given.Cancel();

    internal void Report(long downloaded, long? expected)
    {
        Interlocked.Exchange(ref _expectedBytes, expected ?? 0);
        Interlocked.Exchange(ref _downloadedBytes, downloaded);
    }

    internal void Succeed(byte[] bytes, ResourceBundle? bundle = null)
    {
        Bytes = bytes;
        Bundle = bundle;
        _isDone = true;
    }

    internal void Fail(string error)
    {
        Error = error;
        _isDone = true;
    }
}
