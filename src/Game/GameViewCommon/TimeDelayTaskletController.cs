namespace Brindlemor.Game.GameViewCommon;

/// <summary>
/// Runs small routines that yield the seconds until their next step. Their owner moves their time, so they rest when it does.
/// </summary>
public sealed class TimeDelayTaskletController : IDisposable
{
    private readonly List<Tasklet> _tasklets = [];
    private Tasklet? _running;

    /// <summary>Runs the routine up to its first delay.</summary>
    public void Start(IEnumerator<float> routine)
    {
        if (routine.MoveNext()) _tasklets.Add(new Tasklet(routine));
        else routine.Dispose();
    }

    /// <summary>Each routine takes one step at most, however much time has passed.</summary>
    public void Update(float frameTime)
    {
        for (var i = _tasklets.Count - 1; i >= 0; i--)
        {
            // A step may have stopped everything.
            if (i >= _tasklets.Count) continue;
            var tasklet = _tasklets[i];
            tasklet.Elapsed += frameTime;
            if (tasklet.Elapsed < tasklet.Routine.Current) continue;
            tasklet.Elapsed = 0;
            _running = tasklet;
            var goesOn = tasklet.Routine.MoveNext();
            _running = null;
            if (goesOn && _tasklets.Contains(tasklet)) continue;
            tasklet.Routine.Dispose();
            _tasklets.Remove(tasklet);
        }
    }

    /// <summary>Ends all routines where they are, so that what they hold is let go. One that calls this itself ends with its step.</summary>
    public void StopAll()
    {
        foreach (var tasklet in _tasklets)
        {
            if (tasklet != _running) tasklet.Routine.Dispose();
        }
        _tasklets.Clear();
    }

    public void Dispose() => StopAll();

    private sealed class Tasklet(IEnumerator<float> routine)
    {
        public IEnumerator<float> Routine { get; } = routine;
        public float Elapsed { get; set; }
    }
}
