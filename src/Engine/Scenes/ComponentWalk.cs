namespace Brindlemor.Engine.Scenes;

/// <summary>
/// The components of a tree as they stood when the walk began, since hooks add and remove some on the way.
/// The lists are used again: views are switched on and off all the time.
/// </summary>
internal readonly struct ComponentWalk : IDisposable
{
    [ThreadStatic]
    private static Stack<List<Component>>? _free;

    private readonly List<Component> _components;

    private ComponentWalk(List<Component> components) => _components = components;

    public static ComponentWalk Of(SceneObject root)
    {
        var list = _free is { Count: > 0 } ? _free.Pop() : [];
        Collect(root, list);
        return new ComponentWalk(list);
    }

    public void SortByAge() => _components.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));

    public void Reverse() => _components.Reverse();

    public List<Component>.Enumerator GetEnumerator() => _components.GetEnumerator();

    public void Dispose()
    {
        _components.Clear();
        (_free ??= new()).Push(_components);
    }

    private static void Collect(SceneObject root, List<Component> list)
    {
        foreach (var component in root.Components) list.Add(component);
        foreach (var child in root.Children) Collect(child, list);
    }
}
