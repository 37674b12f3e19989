/*
 * Gives tests of the screen stack a running stage, an application root and small screens that note
 * each step of their life. The screens write to the Told list, which a test reads and empties with
 * Taken, while errors from the log gather in Errors. A test pushes screens on Stack, runs Frames
 * to let loading and animations proceed, and compares Taken or Shown. Some screens throw at a
 * chosen step, for tests of how the stack copes.
 */
using System.Collections;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.Foundation.Popups;
using Brindlemor.Game.Foundation.Scenes;
using Brindlemor.Game.Foundation.States;
using Xunit;

namespace Brindlemor.Tests.Game.Foundation;

/// <summary>An application with placeholder screens that write down what happens to them.</summary>
public abstract class FrameworkFixture : IDisposable
{
    protected FrameworkFixture()
    {
        // The stack creates screens by their type, so they cannot be handed the list; they reach
        // it through this static property.
        Screen.Told = Told;
        Stage.Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error) Errors.Add(text);
        };
        // SceneFails is not in this list, so no scene is registered under its name.
        foreach (var name in new[] { nameof(A), nameof(B), nameof(Menu), nameof(Box) })
        {
            Stage.Scenes.Register(name, () =>
            {
                var root = new SceneObject(name);
                var camera = root.AddChild("camera");
                camera.Tag = "MainCamera";
                camera.Add(new Camera { Depth = -1 });
                return root;
            });
        }
        // Comes after the registration, so the scenes are known by the time the root is created.
        Root = Stage.Scenes.Active.Add("Root").Add<TestRoot>();
    }

    protected Stage Stage { get; } = new(TimeProvider.System, new Random(1));
    protected List<string> Told { get; } = [];
    protected List<string> Errors { get; } = [];
    protected TestRoot Root { get; }
    protected TavroAppStateManager Stack => (TavroAppStateManager)TavroAppRoot.AppTools!.StateManager;
    /// <summary>
    /// A star marks an active screen, a minus one whose host is switched off, and a bare name one
    /// that is seen but not active. "A- B*" is a hidden A below an active B.
    /// </summary>
    protected string Shown => string.Join(' ', Stack.States.Select(s => s.Name + (s.IsActive ? "*" : s.Host.Active ? "" : "-")));

    public void Dispose()
    {
        Stage.Dispose();
        // The root is reached through static members, so it must be gone with the stage before
        // another test creates its own.
        Assert.False(TavroAppRoot.IsCreated);
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Six frames of 0.02 seconds make 0.12, just enough for the 0.1 second animation of Sub.
    /// </summary>
    protected void Frames(int count = 6)
    {
        for (var i = 0; i < count; i++) Stage.Frame(0.02f);
    }

    /// <summary>
    /// Empties the list, so each call returns what happened since the one before.
    /// </summary>
    protected string Taken()
    {
        var taken = string.Join(", ", Told);
        Told.Clear();
        return taken;
    }

    public sealed class TestRoot : TavroAppRoot
    {
        protected override void OnCreated()
        {
            base.OnCreated();
            InitPopups(typeof(Box), typeof(Box), typeof(Box));
        }
    }

    public abstract class Screen : TavroAppState
    {
        /// <summary>
        /// Static but kept per asynchronous flow, so tests running side by side do not write into
        /// each other's lists.
        /// </summary>
        private static readonly AsyncLocal<List<string>?> Heard = new();

        internal static List<string> Told
        {
            get => Heard.Value ??= [];
            set => Heard.Value = value;
        }

        protected override void OnPush(object?[] args)
        {
            // Told before the base call, so that this entry comes ahead of any that the base call
            // brings about.
            Tell("push");
            base.OnPush(args);
        }

        protected override void OnPop()
        {
            Tell("pop");
            base.OnPop();
        }

        protected override void OnActivate(bool firstActivate)
        {
            Tell(firstActivate ? "first" : "again");
            base.OnActivate(firstActivate);
        }

        protected override void OnDeactivate()
        {
            Tell("leave");
            base.OnDeactivate();
        }

        protected void Tell(string what) => Told.Add($"{Name} {what}");
    }

    public sealed class A : Screen
    {
        public ITavroAppStateInputManager Input => InputManager;
    }

    public sealed class B : Screen;

    public sealed class Menu : Screen
    {
        public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;
    }

    public sealed class Box : TavroPopupState;

    public sealed class PushFails : Screen
    {
        protected override void OnPush(object?[] args) => throw new InvalidOperationException("push is broken");
    }

    public sealed class ContentFails : Screen
    {
        /// <summary>
        /// Borrows the registered scene of A, so that loading succeeds and the failure comes from
        /// the content step. ActivationFails does the same to get as far as its activation.
        /// </summary>
        public override string GetLevelName() => nameof(A);
        protected override void OnSceneLoaded(ITavroScene scene) => throw new InvalidOperationException("content is broken");
    }

    public sealed class SceneFails : Screen;

    public sealed class ActivationFails : Screen
    {
        public override string GetLevelName() => nameof(A);
        protected override void OnActivate(bool firstActivate) => throw new InvalidOperationException("activation is broken");
    }

    public sealed class Sub : TavroAppSubstate
    {
        protected override void OnPush(object?[] args) => Screen.Told.Add("sub push");
        protected override void OnActivate(bool firstActivate) => Screen.Told.Add("sub active");
        protected override void OnDeactivate() => Screen.Told.Add("sub leave");

        protected override void OnPop()
        {
            Screen.Told.Add("sub pop");
            base.OnPop();
        }

        protected internal override IEnumerator? PlayPushAnimation(PdaStackOperationId op)
        {
            yield return Wait.Seconds(0.1f);
            // Reached only when the animation runs to its end; one that is broken off leaves no
            // entry.
            Screen.Told.Add("sub animated");
        }
    }
}
