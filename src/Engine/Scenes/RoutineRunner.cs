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
        int count = _running.Count, kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = _running[i];
            if (!routine.HasEnded && routine.WaitsForEndOfFrame == atEndOfFrame) routine.Step();
            if (!routine.HasEnded) _running[kept++] = routine;
        }
        _running.RemoveRange(kept, count - kept);
    }
}
