using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.App.Resources;

/// <summary>Something that another thread works out, while a routine waits for it.</summary>
internal sealed class BackgroundWork<T>(Func<T> work) : IWaitable
{
    private readonly System.Threading.Tasks.Task<T> _task = System.Threading.Tasks.Task.Run(work);

    public bool IsDone => _task.IsCompleted;

    /// <summary>What came of it. An error of the work appears here.</summary>
    public T Result => _task.GetAwaiter().GetResult();
}
