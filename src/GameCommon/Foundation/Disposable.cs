namespace Brindlemor.GameCommon.Foundation;

/// <summary>Releases its resources once, however often it is disposed.</summary>
public abstract class Disposable : IDisposable
{
    private bool _disposing;
    private bool _disposed;

    public bool IsDisposed => _disposed;

    public void Dispose()
    {
        // What is released may dispose this object again on its way.
        if (_disposing) return;

        _disposing = true;
        Dispose(true);
        _disposed = true;
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);
}
