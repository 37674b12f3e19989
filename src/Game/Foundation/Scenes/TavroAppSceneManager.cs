using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Scenes;

/// <summary>Loads scenes by name, links each to its owner, and gives further copies of a loaded one names of their own.</summary>
public sealed class TavroAppSceneManager : TavroServiceManager, ITavroSceneManager
{
    // Names of scenes on their way, so that two copies begun in one frame don't get the same one.
    private readonly HashSet<string> _reserved = [];

    public override string Name => "SceneManager";

    public IEnumerable<ITavroScene> Scenes => Stage.Scenes.Loaded.Select(Wrap);

    public ITavroScene GetActiveScene() => Wrap(Stage.Scenes.Active);

    public ITavroScene? GetScene(string sceneName) => Find(sceneName) is { } scene ? Wrap(scene) : null;

    public bool IsSceneLoaded(string sceneName) => Find(sceneName) != null;

    public bool SetActiveScene(string sceneName) => GetScene(sceneName)?.SetActive() ?? false;

    public bool UnloadScene(string sceneName) => Find(sceneName) is { } scene && UnloadScene(scene);

    public IAsyncOperation<ITavroScene> LoadScene(string sceneName, object? owner)
    {
        if (string.IsNullOrEmpty(sceneName)) throw new ArgumentException("Invalid scene name", nameof(sceneName));
        var name = sceneName;
        for (var copy = 2; IsSceneLoaded(name) || _reserved.Contains(name); copy++) name = sceneName + copy;
        _reserved.Add(name);
        var operation = new LoadSceneOperation(this, sceneName, name, owner);
        operation.Start(this);
        return operation;
    }

    /// <summary>The component that says to whom these root objects belong.</summary>
    internal static TavroSceneBehaviour? FindBehaviour(IReadOnlyList<SceneObject> roots, bool create)
    {
        foreach (var root in roots)
        {
            if (root.Get<TavroSceneBehaviour>() is { } behaviour) return behaviour;
        }
        return create && roots.Count > 0 ? roots[0].Add<TavroSceneBehaviour>() : null;
    }

    internal bool UnloadScene(Scene scene)
    {
        if (!Stage.Scenes.Unload(scene)) return false;
        Console.Log(this, "Scene unloaded: '{0}'", scene.Name);
        return true;
    }

    /// <summary>Takes over a scene that has just been loaded; none when nobody wants it any more.</summary>
    internal ITavroScene? Receive(Scene scene, string requestedName, string name, object? owner)
    {
        _reserved.Remove(name);
        scene.Name = name;
        if (owner is Component { IsDestroyed: true })
        {
            UnloadScene(scene);
            return null;
        }
        if (owner != null && FindBehaviour(scene.Roots, create: true) is { } behaviour) behaviour.Owner = owner;
        if (name == requestedName) Console.Log(this, "Scene loaded: '{0}'", requestedName);
        else Console.Log(this, "Scene loaded: '{0}' ({1})", requestedName, name);
        return Wrap(scene);
    }

    internal void Miss(string requestedName, string name, string error)
    {
        _reserved.Remove(name);
        Console.LogError(this, "Failed to load scene '{0}': {1}", requestedName, error);
    }

    private Scene? Find(string name) => string.IsNullOrEmpty(name) ? null : Stage.Scenes.Find(name);

    private TavroAppScene Wrap(Scene scene) => new(this, scene);
}
