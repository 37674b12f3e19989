namespace Brindlemor.Engine.Scenes;

/// <summary>A named group of objects that comes and goes as one. Its name is a label: a copy of a loaded scene is simply renamed.</summary>
public sealed class Scene
{
    internal Scene(Stage stage, string name)
    {
        Stage = stage;
        Name = name;
    }

    public Stage Stage { get; }
    public string Name { get; set; }
    public bool IsLoaded { get; internal set; } = true;
    public IReadOnlyList<SceneObject> Roots => RootList;

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Brings an object to life as a root of this scene.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (!IsLoaded) throw new InvalidOperationException($"The scene '{Name}' is no longer loaded");
        root.Move(null, this);
        return root;
    }

    public SceneObject Add(string name = "") => Add(new SceneObject(name));

    internal void Clear()
    {
        while (RootList is [.., var last]) last.Destroy();
    }
}
