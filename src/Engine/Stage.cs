using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Files;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Platform;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Sound;
using Brindlemor.Engine.Ui;
using Brindlemor.Engine.Web;

namespace Brindlemor.Engine;

/// <summary>One running game: its scenes, its time, and what happens in a frame. Several can live in one process.</summary>
public sealed class Stage : IDisposable
{
    private readonly StepList<IFixedSteps> _fixedSteps = new(Phases.Fixed, static (c, seconds) => c.FixedStep(seconds));
    private readonly StepList<ISteps> _steps = new(Phases.Step, static (c, seconds) => c.Step(seconds));
    private readonly StepList<IAnimates> _animations = new(Phases.Animate, static (c, seconds) => c.Animate(seconds));
    private readonly StepList<ILateSteps> _lateSteps = new(Phases.Late, static (c, seconds) => c.LateStep(seconds));
    private readonly List<Component> _starting = [];
    private readonly List<Component> _dead = [];
    private readonly string? _passingFolder;
    private float _sinceFixedStep;
    private bool _isTidying;
    private WebRequests? _web;

    /// <param name="clock">The wall clock; the game's own time moves with the frames.</param>
    /// <param name="random">Where all chance comes from.</param>
    /// <param name="folders">Where the game keeps its files. Without them nothing outlasts it.</param>
    public Stage(TimeProvider clock, Random random, Folders? folders = null)
    {
        Clock = clock;
        Random = random;
        _passingFolder = folders == null ? Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()) : null;
        Folders = folders ?? Folders.Below(_passingFolder!);
        Device = new Device(Folders, Log);
        Preferences = new Preferences(folders == null ? null : Path.Combine(folders.Data, "preferences.json"), clock, Log);
        Mixer = new Mixer(Log);
        Scenes = new SceneList(this);
        Ui = new UiSystem(this);
    }

    public TimeProvider Clock { get; }
    public Random Random { get; }
    public Folders Folders { get; }
    public Preferences Preferences { get; }
    public Device Device { get; }
    public Analytics Analytics { get; } = new();
    public Log Log { get; } = new();
    public FrameTime Time { get; } = new();
    public SceneList Scenes { get; }
    public PlayerInput Input { get; } = new();
    public ScreenSize Screen { get; } = new();
    public UiSystem Ui { get; }
    public WaterPatterns Water { get; } = new();

    /// <summary>Made when first used: the first picture does not wait for it.</summary>
    public WebRequests Web => _web ??= new WebRequests(Path.Combine(Folders.Cache, "bundles"), TimeSpan.FromSeconds(30), Log);

    /// <summary>What shows the game; none when it runs unseen.</summary>
    public Window? Window { get; internal set; }

    /// <summary>The active cameras, in the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras
    {
        get
        {
            // Nearly always sorted already; equal depths keep the order in which the cameras became active.
            for (var i = 1; i < CameraList.Count; i++)
            {
                for (var j = i; j > 0 && CameraList[j].Depth < CameraList[j - 1].Depth; j--)
                    (CameraList[j], CameraList[j - 1]) = (CameraList[j - 1], CameraList[j]);
            }
            return CameraList;
        }
    }

    internal List<Camera> CameraList { get; } = [];
    internal Scenery Scenery { get; } = new();
    internal List<Hitbox> Hitboxes { get; } = [];
    internal RoutineRunner Routines { get; } = new();
    internal Mixer Mixer { get; }

    /// <summary>One frame, from what the player did to what is seen.</summary>
    public void Frame(float seconds)
    {
        Time.Advance(seconds);
        Input.Advance();
        Ui.ReadInput();
        Scenes.Build();
        StartNewcomers();
        RunFixedSteps();
        _steps.Run(Time.Delta, Log);
        Routines.Run(atEndOfFrame: false);
        // What routines bring, as whole screens are, is complete when it is first drawn.
        StartNewcomers();
        _animations.Run(Time.Delta, Log);
        StartNewcomers();
        _lateSteps.Run(Time.Delta, Log);
        Mixer.EndFrame();
        Ui.Prepare();
        Window?.Draw();
        Routines.Run(atEndOfFrame: true);
        BuryTheDead();
        if (!_isTidying) return;
        _isTidying = false;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }

    /// <summary>Frees what nothing in the game holds any more, once this frame is over.</summary>
    public void UnloadUnusedAssets() => _isTidying = true;

    /// <summary>Tells every component that the computer goes to sleep, or has woken up.</summary>
    public void Pause(bool paused) => TellAll(nameof(Pause), c => c.TellPaused(paused));

    /// <summary>Tells every component that the game ends, then ends it.</summary>
    public void Dispose()
    {
        TellAll("Quit", static c => c.TellQuitting());
        Scenes.Clear();
        BuryTheDead();
        _web?.Dispose();
        Preferences.Dispose();
        if (Directory.Exists(_passingFolder)) Directory.Delete(_passingFolder, recursive: true);
    }

    internal void List(Component component)
    {
        if (!component.HasStarted) _starting.Add(component);
        _fixedSteps.Add(component);
        _steps.Add(component);
        _animations.Add(component);
        _lateSteps.Add(component);
    }

    internal void Bury(Component component) => _dead.Add(component);

    private void StartNewcomers()
    {
        // A first hook may bring further components, which start in the same frame.
        for (var i = 0; i < _starting.Count; i++) _starting[i].Start();
        _starting.Clear();
    }

    private void RunFixedSteps()
    {
        // After a long stop the missed steps are not made up for: nobody saw them.
        _sinceFixedStep = MathF.Min(_sinceFixedStep + Time.Delta, 10 * FrameTime.Fixed);
        for (; _sinceFixedStep >= FrameTime.Fixed; _sinceFixedStep -= FrameTime.Fixed) _fixedSteps.Run(FrameTime.Fixed, Log);
    }

    private void BuryTheDead()
    {
        for (var i = 0; i < _dead.Count; i++) _dead[i].End();
        _dead.Clear();
    }

    private void TellAll(string what, Action<Component> tell)
    {
        foreach (var component in Scenes.Loaded.SelectMany(s => s.Roots).SelectMany(r => r.GetAllInChildren<Component>(true)).ToList())
        {
            try
            {
                tell(component);
            }
            catch (Exception exception)
            {
                Log.Fault($"{component.GetType().Name}.{what}", exception);
            }
        }
    }
}
