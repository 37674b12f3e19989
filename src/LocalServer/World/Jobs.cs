namespace Brindlemor.LocalServer.World;

/// <summary>The clock of all that takes time.</summary>
internal static class Jobs
{
    /// <summary>How long a finished job is still listed for the game that did not hear of its end.</summary>
    private const int Afterglow = 60;

    /// <summary>Enters a job that begins now, or waits for the one before it.</summary>
    public static T Begin<T>(this Dictionary<int, T> jobs, T job, int seconds, bool waits = false)
        where T : TaskData
    {
        job.Status = waits ? TaskStatusId.Paused : TaskStatusId.InProgress;
        job.TotalTime = job.TimeLeft = seconds;
        jobs.Add(job.Id, job);
        return job;
    }

    /// <summary>Lets a second pass and gives the jobs that end with it.</summary>
    public static T[] PlaySecond<T>(this Dictionary<int, T> jobs)
        where T : TaskData
    {
        List<T>? ended = null;
        foreach (var job in jobs.Values)
        {
            if (job.Status == TaskStatusId.InProgress && --job.TimeLeft <= 0) (ended ??= []).Add(job);
            else if (job.Status == TaskStatusId.Complete && --job.TimeLeft < -Afterglow) jobs.Remove(job.Id);
        }
        return ended?.ToArray() ?? [];
    }

    /// <summary>Ends a job. The record goes to the game once more; the world forgets it.</summary>
    public static T End<T>(this Dictionary<int, T> jobs, T job, TaskStatusId status = TaskStatusId.Complete)
        where T : TaskData
    {
        jobs.Remove(job.Id);
        job.Status = status;
        job.TimeLeft = 0;
        return job;
    }

    /// <summary>Lets the job begin that has waited longest in a building, unless another one still runs there.</summary>
    public static T? WakeNext<T>(this Dictionary<int, T> jobs, int buildingId)
        where T : TileBuildingTaskData
    {
        var queue = jobs.Values.Where(job => job.BuildingId == buildingId && job.Status != TaskStatusId.Complete).OrderBy(job => job.Id).ToArray();
        if (queue.Length == 0 || queue.Any(job => job.Status == TaskStatusId.InProgress)) return null;

        queue[0].Status = TaskStatusId.InProgress;
        return queue[0];
    }

    /// <summary>The job, which may still wait; a refusal when it is over.</summary>
    public static T Get<T>(this Dictionary<int, T> jobs, int id)
        where T : TaskData =>
        jobs.TryGetValue(id, out var job) && job.Status is TaskStatusId.InProgress or TaskStatusId.Paused
            ? job
            : throw new Refusal($"There is no {typeof(T).Name} {id} any more");
}
