using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.States;

/// <summary>A screen with scenes of its own, input of its own, and if need be services and substates of its own.</summary>
public abstract class TavroAppState : TavroAppStateBase
{
    private IDependencyContainer? _scope;
    private TavroAppSubstateManager? _substates;

    /// <summary>The screen's own scope: what is registered here is seen by the screen and by its scenes.</summary>
    protected IDependencyContainer DependencyContainer => _scope ??= TavroAppRoot.CreateDependencyContainer(Host);

    public TavroAppSubstateManager SubstateManager
    {
        get
        {
            if (_substates != null) return _substates;
            _substates = Host.AddChild("Substates").Add(new TavroAppSubstateManager(this));
            _substates.IsEnabled = IsActive;
            return _substates;
        }
    }

    public virtual Vector3 GetLevelSize() => Vector3.Zero;

    /// <summary>The scene that counts as the screen itself.</summary>
    public virtual string GetLevelName() => Name;

    public virtual IReadOnlyList<string> GetSceneNames() => GetLevelName() is { Length: > 0 } name ? [name] : [];

    protected virtual void OnAddContent(SceneObject content)
    {
    }

    protected virtual void OnInitMainCamera(Camera camera)
    {
    }

    protected virtual void OnLevelRootLoaded(ITavroScene scene)
    {
    }

    protected virtual void OnSceneLoaded(ITavroScene scene)
    {
    }

    protected virtual void OnLevelLoaded()
    {
    }

    protected override void OnPop()
    {
        if (GetFlags().HasFlag(TavroAppStateFlags.ForceUnloadUnusedAssets)) Stage.UnloadUnusedAssets();
        ContentManager.RemoveAll();
        base.OnPop();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        if (!firstActivate && PresentationMode == StatePresentationModeId.Exclusive) LevelScene?.SetActive();
        _substates?.IsEnabled = true;
    }

    protected override void OnDeactivate()
    {
        _substates?.IsEnabled = false;
        base.OnDeactivate();
    }

    protected internal override IEnumerator? LoadContent()
    {
        var loads = new List<IAsyncOperation<ITavroScene>>();
        foreach (var name in GetSceneNames())
        {
            if (string.IsNullOrEmpty(name)) Console.LogWarning(this, "Invalid scene name specified for loading; skipping..");
            else loads.Add(AppTools!.SceneManager.LoadScene(name, this));
        }
        foreach (var load in loads)
        {
            if (!load.IsDone) yield return load.WaitHandle;
            var name = ((INamedContext)load).Name;
            if (load is not { IsCompletedSuccessfully: true, Result: { } scene })
            {
                Console.LogWarning(this, "Failed to load scene '{0}': {1}", name, load.StatusText);
                continue;
            }
            ContentManager.Add(scene);
            OnSceneLoaded(scene);
            if (name != GetLevelName()) continue;
            LevelScene = scene;
            OnLevelRootLoaded(scene);
        }
        if (LevelScene == null && GetSceneNames().Contains(GetLevelName())) throw new InvalidOperationException($"{Name} has no scene to show itself in");
        if (PresentationMode == StatePresentationModeId.Exclusive) LevelScene?.SetActive();
        if (loads.Count > 0) OnLevelLoaded();
        SetCameraDepths();
    }

    protected internal override void DeactivateSubstates() => _substates?.DeactivateTopState();

    protected internal override IEnumerator? PopAllSubstates() => _substates?.PopAllEx();

    protected internal override void SetEnabled(bool enabled)
    {
        base.SetEnabled(enabled);
        ContentManager.Enabled = enabled;
    }

    internal override void PopSubstates() => _substates?.PopAllAtOnce();

    /// <summary>Makes an object that has joined the screen part of it: its cameras draw over what is below, its buttons follow the screen's input.</summary>
    internal void AddContentGo(SceneObject content)
    {
        foreach (var camera in content.GetAllInChildren<Camera>(true))
        {
            if (PresentationMode != StatePresentationModeId.Exclusive) camera.Clear = Clear.Depth;
            if (camera.Host.Tag != "MainCamera" || MainCamera != null) continue;
            SetMainCamera(camera);
            OnInitMainCamera(camera);
        }
        TavroUtility.EnableUiInput(content, InputManager.Enabled);
        OnAddContent(content);
    }

    /// <summary>The level's own scene, which for a second copy of a screen has another name than the level.</summary>
    private ITavroScene? LevelScene { get; set; }

    // A screen draws over those below it, and its canvases over its world.
    private void SetCameraDepths()
    {
        foreach (var camera in ContentManager.Content.SelectMany(c => c.GetAllInChildren<Camera>()))
        {
            var own = camera.Depth >= 0 ? camera.Depth : camera.Host.Layer == Layer.UI ? 9 : 0;
            camera.Depth = own + StackIndex * 10;
        }
    }
}
