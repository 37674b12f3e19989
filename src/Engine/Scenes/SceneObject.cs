namespace Brindlemor.Engine.Scenes;

/// <summary>
/// A node of a scene: a name, a place, and components that make it do something. An object that hangs in no scene yet is asleep:
/// its components are created when it is hung under one that lives, so a builder can put a whole tree together first.
/// </summary>
public sealed partial class SceneObject
{
    private readonly List<SceneObject> _children = [];
    private SceneObject? _parent;
    private Scene? _scene;
    private bool _active = true;

    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        if (parent != null) Parent = parent;
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public Layer Layer { get; set; }

    /// <summary>The game that this object lives in.</summary>
    public Stage Stage => Scene?.Stage ?? throw new InvalidOperationException($"'{Name}' hangs in no scene yet");

    /// <summary>The scene that this object lives in; none while it is asleep and after its destruction.</summary>
    public Scene? Scene => _parent == null ? _scene : _parent.Scene;

    public IReadOnlyList<SceneObject> Children => _children;

    public bool IsDestroyed { get; private set; }

    /// <summary>
    /// The object above. Setting it keeps the local placement and puts this object behind its new siblings;
    /// none makes it a root of its scene.
    /// </summary>
    public SceneObject? Parent
    {
        get => _parent;
        set
        {
            if (value == _parent || IsDestroyed) return;
            if (value is { IsDestroyed: true }) throw new InvalidOperationException($"'{Name}' can't hang under '{value.Name}', which is destroyed");
            for (var above = value; above != null; above = above._parent)
            {
                if (above == this) throw new InvalidOperationException($"'{Name}' can't hang under itself");
            }
            Move(value, value == null ? Scene : null);
        }
    }

    /// <summary>The place among the siblings: lists and drawing follow it.</summary>
    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is not { } siblings) return;
            value = Math.Clamp(value, 0, siblings.Count - 1);
            if (siblings[value] == this) return;
            siblings.Remove(this);
            siblings.Insert(value, this);
            _parent?.ChildrenChanged();
        }
    }

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => _active && !IsDestroyed;
        set
        {
            if (_active == value) return;
            _active = value;
            if (_parent == null || _parent.ActiveInTree) RefreshTree();
        }
    }

    /// <summary>Switched on, and so are all objects above it.</summary>
    public bool ActiveInTree
    {
        get
        {
            for (var each = this; each != null; each = each._parent)
            {
                if (!each._active || each.IsDestroyed) return false;
                if (each._parent == null) return each._scene != null;
            }
            return false;
        }
    }

    /// <summary>Counts up whenever children come, go or change places.</summary>
    public int ChildrenStamp { get; private set; }

    private List<SceneObject>? Siblings => _parent?._children ?? _scene?.RootList;

    /// <summary>This object or the first one below it that has the name, depth first.</summary>
    public SceneObject? Find(string name)
    {
        if (Name == name) return this;
        foreach (var child in _children)
        {
            if (child.Find(name) is { } found) return found;
        }
        return null;
    }

    public SceneObject AddChild(string name = "") => new(name, this);

    public void SetLayerOfTree(Layer layer)
    {
        Layer = layer;
        foreach (var child in _children) child.SetLayerOfTree(layer);
    }

    /// <summary>Takes the object and all below it out of the game at once; the last hooks run at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        var wasAwake = Scene != null;
        using var components = ComponentWalk.Of(this);
        // Last come, first gone: what others stand on outlives them.
        components.Reverse();
        MarkDestroyed();
        if (wasAwake)
        {
            foreach (var component in components) component.Retire();
        }
        Siblings?.Remove(this);
        _parent?.ChildrenChanged();
    }

    public void DestroyChildren()
    {
        while (_children is [.., var last]) last.Destroy();
    }

    public override string ToString() => Name;

    /// <summary>Hangs the object elsewhere and wakes it when it was asleep.</summary>
    internal void Move(SceneObject? parent, Scene? scene)
    {
        var wasAwake = Scene != null;
        Siblings?.Remove(this);
        _parent?.ChildrenChanged();
        _parent = parent;
        _scene = scene;
        Siblings?.Add(this);
        _parent?.ChildrenChanged();
        PlacementChanged();

        if (Scene == null) return;
        if (!wasAwake) Wake();
        RefreshTree();
    }

    private void Wake()
    {
        using var components = ComponentWalk.Of(this);
        components.SortByAge();
        foreach (var component in components) component.Create();
    }

    private void RefreshTree()
    {
        using var components = ComponentWalk.Of(this);
        foreach (var component in components) component.Refresh();
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in _children) child.MarkDestroyed();
    }

    private void ChildrenChanged() => ChildrenStamp++;
}
