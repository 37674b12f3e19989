using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Operations;

/// <summary>A piece of work with an outcome: it succeeds or fails once, and a piece that just stops has failed.</summary>
public abstract class TavroAsyncOperation(string name) : IAsyncOperation, INamedContext
{
    private Routine? _handle;
    private float _progress;

    public virtual AsyncOperationStatusId Status { get; private set; }

    public virtual float Progress
    {
        get => Status == AsyncOperationStatusId.Success ? 1 : _progress;
        protected set => _progress = value;
    }

    public virtual string StatusText { get; private set; } = "";

    public virtual bool IsCompletedSuccessfully => Status == AsyncOperationStatusId.Success;
    public virtual object? WaitHandle => _handle;
    public virtual bool IsCompleted => Status is AsyncOperationStatusId.Success or AsyncOperationStatusId.Failure;
    public virtual string Name => name;

    /// <summary>Whose routine does the work.</summary>
    protected Component Owner { get; private set; } = null!;

    /// <summary>Begins the work as a routine of this component.</summary>
    public void Start(Component component)
    {
        if (Status != AsyncOperationStatusId.Initialized) throw new InvalidOperationException();
        Owner = component;
        Status = AsyncOperationStatusId.Pending;
        _handle = component.StartRoutine(Run(component));
        if (_handle.IsStopped && !IsCompleted) Fail($"{component.GetType().Name} is switched off");
    }

    public void Success()
    {
        if (Status != AsyncOperationStatusId.Pending) throw new InvalidOperationException();
        Status = AsyncOperationStatusId.Success;
        StatusText = "";
    }

    public void Fail(string error)
    {
        if (Status != AsyncOperationStatusId.Pending) throw new InvalidOperationException();
        Status = AsyncOperationStatusId.Failure;
        StatusText = error;
    }

    /// <summary>Does the work, and ends it with <see cref="Success"/> or <see cref="Fail"/>.</summary>
    protected abstract IEnumerator Execute();

    private IEnumerator Run(Component component)
    {
        var error = "The operation ended without a result";
        yield return new SafeRun(Execute(), e =>
        {
            error = e.Message;
            component.Stage.Log.Fault(Name, e);
        });
        if (!IsCompleted) Fail(error);
    }
}
