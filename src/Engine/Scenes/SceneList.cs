namespace Brindlemor.Engine.Scenes;

/// <summary>Something on its way into the game: it ends well, or with an error text.</summary>
public interface ILoad : IWaitable
{
    /// <summary>From 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Empty unless it went wrong.</summary>
    string Error { get; }
}

/// <summary>A scene on its way. It ends in a later frame, with a scene or without one.</summary>
public sealed class SceneLoad : ILoad
{
    internal SceneLoad(string name) => Name = name;

    public string Name { get; }
    public bool IsDone { get; internal set; }
    public float Progress => IsDone ? 1 : 0;
    public string Error => IsDone && Scene == null ? $"The scene '{Name}' could not be loaded" : "";

    /// <summary>None when no scene of that name is known, or when its builder failed.</summary>
    public Scene? Scene { get; internal set; }
}

/// <summary>The scenes that are loaded, and the builders of all that can be.</summary>
public sealed class SceneList
{
    private readonly Stage _stage;
    private readonly List<Scene> _loaded = [];
    private readonly Dictionary<string, Func<IEnumerable<SceneObject>>> _builders = [];
    private readonly Queue<SceneLoad> _loads = new();

    internal SceneList(Stage stage)
    {
        _stage = stage;
        Active = Create("");
    }

    /// <summary>In the order of loading.</summary>
    public IReadOnlyList<Scene> Loaded => _loaded;

    public Scene Active { get; set; }

    public void Register(string name, Func<SceneObject> build) => Register(name, () => [build()]);

    /// <summary>Makes a scene known: its builder returns its root objects, asleep.</summary>
    public void Register(string name, Func<IEnumerable<SceneObject>> build) => _builders[name] = build;

    public Scene? Find(string name) => _loaded.Find(s => s.Name == name);

    public Scene Create(string name)
    {
        var scene = new Scene(_stage, name);
        _loaded.Add(scene);
        return scene;
    }

    /// <summary>Begins to load a scene beside those that are there.</summary>
    public SceneLoad Load(string name)
    {
        var load = new SceneLoad(name);
        _loads.Enqueue(load);
        return load;
    }

    public bool Unload(Scene scene)
    {
        if (!_loaded.Remove(scene)) return false;
        scene.Clear();
        scene.IsLoaded = false;
        if (Active == scene) Active = _loaded[0];
        return true;
    }

    /// <summary>Builds the scenes that were asked for before this frame.</summary>
    internal void Build()
    {
        for (var count = _loads.Count; count > 0; count--)
        {
            var load = _loads.Dequeue();
            try
            {
                if (_builders.TryGetValue(load.Name, out var build))
                {
                    var roots = build().ToList();
                    load.Scene = Create(load.Name);
                    foreach (var root in roots) load.Scene.Add(root);
                }
                else
                {
                    _stage.Log.Error($"There is no scene '{load.Name}'");
                }
            }
            catch (Exception exception)
            {
                _stage.Log.Fault($"Scene '{load.Name}'", exception);
            }
            load.IsDone = true;
        }
    }

    internal void Clear()
    {
        for (var i = _loaded.Count - 1; i >= 0; i--) _loaded[i].Clear();
    }
}
