using System.Collections;

namespace Brindlemor.Engine.Scenes;

/// <summary>All running routines of a game.</summary>
internal sealed class RoutineRunner
{
    private readonly List<Routine> _running = [];

    public Routine Start(Component owner, IEnumerator body)
    {
        var routine = new Routine(owner, body);
        if (!owner.Host.ActiveInTree || owner.IsDestroyed)
        {
            owner.Stage.Log.Warn($"{owner.GetType().Name} is switched off and can't start {body.GetType().Name}");
            routine.Stop();
            return routine;
        }

        (owner.Routines ??= []).Add(routine);
        routine.Step();
        if (!routine.HasEnded) _running.Add(routine);
        return routine;
    }

    public static void StopAll(Component owner)
    {
        while (owner.Routines is [.., var last]) last.Stop();
    }

    public void Run(bool atEndOfFrame)
    {
        // Whatever is started during the pass has had its first step already and stands behind the others.
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = _running[i];
            if (!routine.HasEnded && routine.WaitsForEndOfFrame == atEndOfFrame) routine.Step();
        }
        if (!atEndOfFrame) WakeWaiting();
        _running.RemoveAll(static routine => routine.HasEnded);
    }

    /// <summary>
    /// Who waited for a routine that stands behind it goes on in this frame, too: a screen is filled before the first picture of it is drawn.
    /// </summary>
    private void WakeWaiting()
    {
        for (var hasWoken = true; hasWoken;)
        {
            hasWoken = false;
            for (var i = 0; i < _running.Count; i++)
            {
                if (!_running[i].CanGoOn) continue;
                _running[i].Step();
                hasWoken = true;
            }
        }
    }
}
