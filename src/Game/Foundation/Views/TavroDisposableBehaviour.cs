namespace Brindlemor.Game.Foundation.Views;

/// <summary>A component that lets go of what it holds once: when it is told to, or else when it is destroyed.</summary>
public abstract class TavroDisposableBehaviour : TavroScenelet, IDisposable
{
    private bool _isDisposing;

    public bool IsDisposed { get; private set; }

    public virtual void Dispose()
    {
        if (IsDisposed || _isDisposing) return;
        _isDisposing = true;
        try
        {
            Dispose(true);
        }
        finally
        {
            _isDisposing = false;
            IsDisposed = true;
        }
        GC.SuppressFinalize(this);
    }

    protected abstract void Dispose(bool disposing);

    /// <summary>Makes a component that is used again disposable again.</summary>
    protected void ResetDisposed() => IsDisposed = false;

    protected void AssertNotDisposed() => ObjectDisposedException.ThrowIf(IsDisposed, Host);

    protected override void OnDestroyed() => Dispose();
}
