/*
 * Keeps a screen's contents in two places: objects that joined it hang under the host, while
 * loaded scenes stay in a list. Each newly added root goes back to the screen, which sets up its
 * cameras and buttons. Showing, searching and clearing go over both places, but clearing unloads
 * only scenes that the screen owns.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.States;

public interface ITavroAppStateContentManager : ITavroComponentContainer
{
    bool Enabled { get; set; }
    SceneObject Root { get; }

    /// <summary>The screen's own objects, then the roots of its scenes.</summary>
    IEnumerable<SceneObject> Content { get; }

    void Add(ITavroScene scene);
    void Add(SceneObject content);
    bool RemoveAll();
}

/// <summary>What a screen shows: the scenes loaded for it, and objects that joined it later.</summary>
public sealed class TavroAppStateContentManager(TavroAppState parentState) : TavroScenelet, ITavroAppStateContentManager
{
    private readonly List<ITavroScene> _scenes = [];

    public SceneObject Root => Host;

    public bool Enabled
    {
        get => Host.Active;
        set
        {
            // Scene roots are not among the host's children, so each is switched here; the getter
            // reads the host alone.
            foreach (var root in _scenes.SelectMany(s => s.Content)) root.Active = value;
            Host.Active = value;
        }
    }

    public IReadOnlyList<ITavroScene> Scenes => _scenes;

    public IEnumerable<SceneObject> Content => Host.Children.Concat(_scenes.SelectMany(s => s.Content));

    public void Add(ITavroScene scene)
    {
        ArgumentNullException.ThrowIfNull(scene);
        if (!scene.IsLoaded) throw new InvalidOperationException($"Cannot add scene that is not loaded ('{scene.Name}')");
        // Scenes are told apart by name alone: a second one of the same name is skipped without an
        // error.
        if (Contains(scene)) return;
        SetupScene(scene);
        _scenes.Add(scene);
        // The scene is listed before this loop, so the screen's hooks already find it in the
        // content; the copied list lets them change the roots meanwhile.
        foreach (var root in scene.Content.ToList()) parentState.AddContentGo(root);
    }

    public void Add(SceneObject content)
    {
        ArgumentNullException.ThrowIfNull(content);
        content.Parent = Host;
        content.ResetPlacement();
        parentState.AddContentGo(content);
    }

    public bool Contains(ITavroScene? scene) => scene != null && _scenes.Exists(s => s.Name == scene.Name);

    public bool Remove(ITavroScene? scene)
    {
        if (scene == null) return false;
        var name = scene.Name;
        // A scene with another owner is only forgotten, not unloaded.
        if (scene.Owner == parentState) scene.Unload();
        return _scenes.RemoveAll(s => s.Name == name) > 0;
    }

    public bool Remove(SceneObject content)
    {
        if (content.Parent != Host) return false;
        content.Destroy();
        return true;
    }

    public bool RemoveAll()
    {
        Host.DestroyChildren();
        foreach (var scene in _scenes)
        {
            if (scene.Owner == parentState) scene.Unload();
        }
        _scenes.Clear();
        return true;
    }

    public T? GetComponent<T>()
        where T : class => Find(o => o.Get<T>(), s => s.GetComponent<T>());

    public T? GetComponentRecursive<T>(bool includeInactive)
        where T : class => Find(o => o.GetInChildren<T>(includeInactive), s => s.GetComponentRecursive<T>(includeInactive));

    /// <summary>
    /// Objects under the host win over scenes, which are asked in the order they were added.
    /// </summary>
    private T? Find<T>(Func<SceneObject, T?> inObject, Func<ITavroScene, T?> inScene)
        where T : class => Host.Children.Select(inObject).FirstOrDefault(c => c != null) ?? _scenes.Select(inScene).FirstOrDefault(c => c != null);

    private void SetupScene(ITavroScene scene)
    {
        if (TavroAppSceneManager.FindBehaviour(scene.Content, create: true) is not { } behaviour) return;
        behaviour.Owner ??= parentState;
        // A scene already claimed by another owner is neither moved nor started here, yet it still
        // joins the list.
        if (behaviour.Owner != parentState) return;
        foreach (var root in scene.Content)
        {
            root.WorldPosition = parentState.Host.WorldPosition;
            root.WorldRotation = parentState.Host.WorldRotation;
        }
        behaviour.OnStart();
    }
}
