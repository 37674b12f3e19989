namespace Brindlemor.Engine.Scenes;

public sealed partial class SceneObject
{
    private readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    public T Add<T>()
        where T : Component, new() => Add(new T());

    /// <summary>Gives the object a component. In a living object it is created, and switched on, before the call returns.</summary>
    public T Add<T>(T component)
        where T : Component
    {
        if (IsDestroyed) throw new InvalidOperationException($"'{Name}' is destroyed and takes no {typeof(T).Name}");
        if (component.Host != null)
            throw new InvalidOperationException($"The {component.GetType().Name} for '{Name}' already belongs to '{component.Host.Name}'");
        component.Host = this;
        _components.Add(component);
        if (Scene == null) return component;
        component.Create();
        component.Refresh();
        return component;
    }

    /// <summary>The object's first component of this class or interface.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found) return found;
        }
        return null;
    }

    /// <summary>The nearest one on this object and those above.</summary>
    public T? GetInParents<T>(bool includeInactive = true, bool skipSelf = false)
        where T : class
    {
        for (var each = skipSelf ? _parent : this; each != null; each = each._parent)
        {
            if ((includeInactive || each.ActiveInTree) && each.Get<T>() is { } found) return found;
        }
        return null;
    }

    /// <summary>The first one on this object and those below, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !Active) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in _children)
        {
            if (child.GetInChildren<T>(includeInactive) is { } found) return found;
        }
        return null;
    }

    /// <summary>All of them on this object and those below, depth first.</summary>
    public IEnumerable<T> GetAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !Active) yield break;
        foreach (var component in _components)
        {
            if (component is T found) yield return found;
        }
        foreach (var child in _children)
        {
            foreach (var found in child.GetAllInChildren<T>(includeInactive)) yield return found;
        }
    }

    internal void Remove(Component component) => _components.Remove(component);
}
