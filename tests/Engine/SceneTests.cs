/*
 * Runs a Stage without a window, one Frame call at a time, and checks hooks, routines, errors,
 * placement and the loading of scenes. Teller components and the routines in the tests write short
 * words to _told, and Taken hands these over and empties the list, so each check sees what came
 * since the last one. What the stage logs as an error gathers in _errors. Much depends on whether
 * something happens within a call or in the next Frame, so the order of calls and checks matters.
 */
using System.Collections;
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Xunit;

namespace Brindlemor.Tests.Engine;

public sealed class SceneTests : IDisposable
{
    private readonly List<string> _told = [];
    private readonly List<string> _errors = [];
    private readonly Stage _stage = new(TimeProvider.System, new Random(1));

    /// <summary>
    /// Listens before any test body runs. Other levels are dropped, so counts of _errors are not
    /// disturbed by plain messages.
    /// </summary>
    public SceneTests() => _stage.Log.Written += (level, text) =>
    {
        if (level == LogLevel.Error) _errors.Add(text);
    };

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Hooks_come_in_order_and_a_built_tree_wakes_in_the_order_of_adding()
    {
        var root = new SceneObject("root");
        var child = root.AddChild("child");
        // An inactive object is still created with the tree, but it is not enabled and takes no
        // steps until it becomes active.
        child.Active = false;
        child.Add(new Teller(_told, "child"));
        root.Add(new Teller(_told, "root"));
        // A tree that belongs to no scene calls no hooks at all.
        Assert.Empty(_told);

        _stage.Scenes.Active.Add(root);
        // The child's Teller was added before the root's, so it is created first, although its
        // object lies deeper.
        Assert.Equal(["child created", "root created", "root enabled"], Taken());
        _stage.Frame(0.1f);
        Assert.Equal(["root first", "root step", "root late"], Taken());
        // Enables the child at once, while its first frame and its first step wait for the next
        // Frame.
        child.Active = true;
        _stage.Frame(0.1f);
        Assert.Equal(["child enabled", "child first", "root step", "child step", "root late", "child late"], Taken());

        // Disables and leaves the scene within the call. The destroyed hooks come with the next
        // Frame.
        root.Destroy();
        Assert.Equal(["child disabled", "root disabled"], Taken());
        Assert.Empty(_stage.Scenes.Active.Roots);
        _stage.Frame(0.1f);
        Assert.Equal(["child destroyed", "root destroyed"], Taken());
    }

    [Fact]
    public void Routines_wait_for_what_they_yield_and_end_with_their_object()
    {
        // This Teller writes to a list of its own, so that its hooks do not mix with the words of
        // the routines.
        var owner = _stage.Scenes.Active.Add("owner").Add(new Teller([], ""));
        // Runs up to the first yield within the call, which is why both beginnings are told before
        // any frame.
        var inner = owner.StartRoutine(Inner());
        var outer = owner.StartRoutine(Outer(inner));
        Assert.Equal(["inner begins", "outer begins"], Taken());
        _stage.Frame(0.1f);
        Assert.Equal(["end of frame"], Taken());
        // The wait is 0.5 s: one frame of 0.3 is too short, two make 0.6. Outer goes on in the
        // same frame in which inner ends.
        _stage.Frame(0.3f);
        _stage.Frame(0.3f);
        Assert.Equal(["inner is over", "outer goes on", "nested"], Taken());
        Assert.True(inner.IsDone);

        // A disabled component keeps its routines. They stop when its object becomes inactive, and
        // then the finally block runs at once. Such a routine counts as stopped and not as done.
        owner.IsEnabled = false;
        _stage.Frame(0.1f);
        Assert.False(outer.IsStopped);
        owner.Host.Active = false;
        Assert.Equal(["outer cleans up"], Taken());
        Assert.True(outer is { IsStopped: true, IsDone: false });

        IEnumerator Inner()
        {
            _told.Add("inner begins");
            yield return Wait.EndOfFrame;
            _told.Add("end of frame");
            yield return Wait.Seconds(0.5f);
            _told.Add("inner is over");
        }

        IEnumerator Outer(Routine other)
        {
            try
            {
                _told.Add("outer begins");
                // Waits for a routine that already runs by itself, whereas the plain enumerator
                // yielded below is run as a part of this one.
                yield return other;
                _told.Add("outer goes on");
                yield return Nested();
            }
            finally
            {
                _told.Add("outer cleans up");
            }
        }

        // Never ends by itself, so outer is still under way when its object is switched off.
        IEnumerator Nested()
        {
            _told.Add("nested");
            while (true) yield return null;
        }
    }

    [Fact]
    public void Whoever_throws_is_logged_once_and_the_frame_goes_on()
    {
        // Added before the good one, so an exception that got through would keep the good one from
        // its step.
        _stage.Scenes.Active.Add("bad").Add<Thrower>();
        _stage.Scenes.Active.Add("good").Add(new Teller(_told, "good"));
        for (var i = 0; i < 5; i++) _stage.Frame(0.1f);
        Assert.Equal(5, _told.Count(t => t == "good step"));
        // Five frames and two errors: one from the step and one from the routine, with no repeats.
        Assert.Equal(2, _errors.Count);
        Assert.Contains(_errors, e => e.Contains("step is broken"));
        Assert.Contains(_errors, e => e.Contains("routine is broken"));
    }

    [Fact]
    public void Placement_follows_the_parents_and_reparenting_keeps_the_local_one()
    {
        var map = _stage.Scenes.Active.Add("map");
        var cell = map.AddChild("cell");
        cell.Position = new Vector3(0, 0, 2);
        // A quarter turn about Y carries (0, 0, 2) to (2, 0, 0).
        map.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2);
        Near(new Vector3(2, 0, 0), cell.WorldPosition);
        map.Position = new Vector3(10, 0, 0);
        Near(new Vector3(12, 0, 0), cell.WorldPosition);
        // Worked back through the parent: less the map's position it is (0, 1, 5), and with the
        // turn undone (-5, 1, 0).
        cell.WorldPosition = new Vector3(10, 1, 5);
        Near(new Vector3(-5, 1, 0), cell.Position);
        // The local position stays as it was, so without a parent it becomes the place in the
        // world and the cell jumps.
        cell.Parent = null;
        Near(new Vector3(-5, 1, 0), cell.WorldPosition);

        static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{expected} <> {actual}");
    }

    [Fact]
    public void A_scene_is_there_in_the_next_frame_and_a_missing_or_broken_one_ends_without_it()
    {
        _stage.Scenes.Register("Box", () => new SceneObject("window"));
        _stage.Scenes.Register("Broken", SceneObject () => throw new InvalidOperationException("no window"));
        // The same name twice, then one whose maker throws, then one that nobody registered. None
        // of them throws here.
        var loads = new[] { _stage.Scenes.Load("Box"), _stage.Scenes.Load("Box"), _stage.Scenes.Load("Broken"), _stage.Scenes.Load("Missing") };
        Assert.False(loads[0].IsDone);
        _stage.Frame(0.1f);
        Assert.All(loads, l => Assert.True(l.IsDone));
        Assert.Equal([true, true, false, false], loads.Select(l => l.Scene != null));
        // The maker runs for each load, so the two do not share a scene.
        Assert.NotSame(loads[0].Scene, loads[1].Scene);
        Assert.True(_stage.Scenes.Unload(loads[0].Scene!));
        Assert.False(loads[0].Scene!.IsLoaded);
        // One error for each of the two loads that ended without a scene.
        Assert.Equal(2, _errors.Count);
    }

    private List<string> Taken()
    {
        // A copy, because the list itself is emptied next and goes on being written to.
        var taken = _told.ToList();
        _told.Clear();
        return taken;
    }

    /// <summary>
    /// Writes each hook under its name to a list given from outside, so several of them show their
    /// common order.
    /// </summary>
    private sealed class Teller(List<string> told, string name) : Component, ISteps, ILateSteps
    {
        public void Step(float seconds) => told.Add($"{name} step");
        public void LateStep(float seconds) => told.Add($"{name} late");
        protected override void OnCreated() => told.Add($"{name} created");
        protected override void OnEnabled() => told.Add($"{name} enabled");
        protected override void OnFirstFrame() => told.Add($"{name} first");
        protected override void OnDisabled() => told.Add($"{name} disabled");
        protected override void OnDestroyed() => told.Add($"{name} destroyed");
    }

    private sealed class Thrower : Component, ISteps
    {
        public void Step(float seconds) => throw new InvalidOperationException("step is broken");
        protected override void OnEnabled() => StartRoutine(Broken());

        private static IEnumerator Broken()
        {
            // Lets the routine start without harm, so that the exception comes from a later frame
            // and not from within StartRoutine.
            yield return null;
            throw new InvalidOperationException("routine is broken");
        }
    }
}
