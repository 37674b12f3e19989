/*
 * Drives asynchronous work by hand, one frame at a time, and checks what has happened after a
 * known number of frames. The scripted Job is the work in the queue, failure and timer tests: its
 * name and its error text choose how it ends. Timed is the client of the timed operations; it
 * notes the time passed to it at every start and hands back the Job or task that must end before
 * time counts again. The thread tests send actions from elsewhere to the main thread, where they
 * wait until a frame is run.
 */
using System.Collections;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Operations;
using Brindlemor.Game.Foundation.Threads;
using Xunit;

namespace Brindlemor.Tests.Game.Foundation;

public sealed class OperationTests : FrameworkFixture
{
    [Fact]
    public void A_queue_runs_its_items_side_by_side_and_tells_which_one_failed()
    {
        // The slow job succeeds after three waits and the bad one fails after one, so a failure is
        // already there while its neighbour still runs.
        var queue = new TavroAsyncQueue("load", Root);
        var isChildStarted = false;
        queue.CreateItem("good", () => Started(new Job("slow", 3, null))).OperationCompleted += (_, _) => Told.Add("slow is over");
        // An item is itself a queue, so it can have children that depend on its success.
        var bad = (TavroAsyncQueue)queue.CreateItem("bad", () => Started(new Job("bad", 1, "no server")));
        bad.CreateItem("after it", () => isChildStarted = true);
        Assert.Equal(0, queue.Progress);

        // The getter is read for its effect, as the discard shows: no other call here sets the
        // queue going.
        _ = queue.WaitHandle;
        Frames(2);
        // A failed item does not end the queue early; it completes when the slow one is over too.
        Assert.False(queue.IsCompleted);
        Assert.InRange(queue.Progress, 0.1f, 0.9f);
        Frames(4);
        Assert.Equal(AsyncOperationStatusId.Failure, queue.Status);
        Assert.Same(bad, queue.FailedItem);
        Assert.Equal("no server", queue.FailedItem!.Operation!.StatusText);
        Assert.Equal("slow is over", Taken());
        Assert.False(isChildStarted);

        // Starts the job before handing it over, so the queue receives an operation that is
        // already running.
        Job Started(Job job)
        {
            job.Start(Root);
            return job;
        }
    }

    [Theory]
    [InlineData("throw", "broken")]
    [InlineData("nothing", "The operation ended without a result")]
    public void Work_that_ends_without_an_outcome_has_failed(string how, string text)
    {
        var job = new Job(how, 1, null);
        job.Start(Root);
        Frames(3);
        Assert.Equal((AsyncOperationStatusId.Failure, text), (job.Status, job.StatusText));
        // An operation has one life: after its end it can neither be started again nor change its
        // outcome.
        Assert.Throws<InvalidOperationException>(() => job.Start(Root));
        Assert.Throws<InvalidOperationException>(job.Success);
    }

    [Fact]
    public void A_timed_operation_keeps_its_period_its_minimum_and_its_turn()
    {
        var user = new Timed();
        // The period is 30 seconds and the minimum between runs is 10.
        var operation = TavroAppRoot.AppTools!.ThreadManager.TimedOperations.Add(30, 10, user);
        Seconds(29);
        Assert.Empty(user.Runs);
        Seconds(1);
        Assert.Equal([30], user.Runs);

        // While the request is pending no time is counted, and a wish for another run waits.
        operation.Run();
        Seconds(50);
        user.Pending!.Finish();
        // The 50 seconds of waiting are left out. The second run reports 11, past the minimum of
        // 10 and far short of the period of 30, so the wish caused it.
        Seconds(12);
        Assert.Single(user.Runs);
        Seconds(1);
        Assert.Equal([30, 11], user.Runs);

        // One wish is one run.
        user.Pending!.Finish();
        // A wish that was still remembered would fire soon after the minimum of 10, well within
        // these 29 seconds.
        Seconds(29);
        Assert.Equal(2, user.Runs.Count);
        operation.Dispose();
        Seconds(100);
        Assert.Equal(2, user.Runs.Count);

        void Seconds(int count)
        {
            for (var i = 0; i < count; i++) Stage.Frame(1);
        }
    }

    [Fact]
    public void A_timed_operation_waits_for_tasks_of_the_standard_library_too()
    {
        var work = new System.Threading.Tasks.TaskCompletionSource();
        var user = new Timed { Work = work.Task };
        TavroAppRoot.AppTools!.ThreadManager.TimedOperations.Add(1, 0, user, TimedOperationFlags.ExecuteOnRun);
        for (var i = 0; i < 5; i++) Stage.Frame(1);
        // Five frames with a period of 1 give a single run, because the unfinished task holds back
        // the next one.
        Assert.Equal([2], user.Runs);
        work.SetResult();
        for (var i = 0; i < 2; i++) Stage.Frame(1);
        Assert.Equal([2, 1], user.Runs);
    }

    [Fact]
    public void Work_beside_the_game_tells_of_its_errors_and_ends_with_the_game()
    {
        var threads = (TavroThreadManager)TavroAppRoot.AppTools!.ThreadManager;
        using var done = new ManualResetEventSlim();
        threads.RunAsync(() => threads.RunOnMainThread(done.Set));
        threads.RunAsync(() => throw new InvalidOperationException("broken"));
        // The frame is run inside the condition because done is set by an action on the main
        // thread, which needs frames to get its turn.
        Assert.True(Patience.Sees(() =>
        {
            Frames(1);
            return done.IsSet && Errors.Count > 0;
        }));
        Assert.Contains("broken", Assert.Single(Errors));
    }

    [Fact]
    public void Actions_of_other_threads_run_in_order_and_a_broken_one_stops_nobody()
    {
        var threads = TavroAppRoot.AppTools!.ThreadManager;
        var thread = new Thread(() =>
        {
            threads.RunOnMainThread(() => Told.Add("one"));
            threads.RunOnMainThread(() => throw new InvalidOperationException("broken"));
            threads.RunOnMainThread(() => threads.RunOnMainThread(() => Told.Add("later")));
            threads.RunOnMainThread(() => Told.Add("two"));
        });
        thread.Start();
        // Joining first puts the four actions in the queue in a known order, and shows that none
        // of them ran on the calling thread.
        thread.Join();
        Assert.Empty(Told);
        Frames(1);
        Assert.Equal("one, two", Taken());
        // An action queued by another action waits for the next frame, so actions that queue
        // themselves again cannot hold up a frame.
        Frames(1);
        Assert.Equal("later", Taken());
        Assert.Single(Errors);
    }

    private sealed class Job(string name, int frames, string? error) : TavroAsyncOperation(name)
    {
        /// <summary>
        /// Read for the name "request" alone; other jobs end by themselves.
        /// </summary>
        private bool _isFinished;

        public void Finish() => _isFinished = true;

        protected override IEnumerator Execute()
        {
            for (var i = 0; i < frames; i++)
            {
                // With three frames this gives 0, 0.33 and 0.67, so the steps alone do not reach
                // 1. With zero frames the loop is skipped and nothing is divided by zero.
                Progress = (float)i / frames;
                yield return null;
            }
            while (Name == "request" && !_isFinished) yield return null;
            if (Name == "throw") throw new InvalidOperationException("broken");
            if (error != null) Fail(error);
            else if (Name != "nothing") Success();
        }
    }

    private sealed class Timed : ITimedOperationDelegate
    {
        public List<float> Runs { get; } = [];
        public Job? Pending { get; private set; }
        public object? Work { get; init; }

        /// <summary>
        /// The returned object is what the timed operation waits for. A given Work comes back at
        /// every run, while without it a new Job is made, which the test ends through Pending.
        /// </summary>
        public object? OnOperationStarted(float timeSinceLastExecution)
        {
            Runs.Add(timeSinceLastExecution);
            if (Work != null) return Work;
            Pending = new Job("request", 0, null);
            Pending.Start(((TavroThreadManager)TavroAppRoot.AppTools!.ThreadManager));
            return Pending;
        }

        public void OnOperationCompleted(object asyncHandle) => Assert.True(asyncHandle == Work || ((Job)asyncHandle).IsCompletedSuccessfully);
    }
}
