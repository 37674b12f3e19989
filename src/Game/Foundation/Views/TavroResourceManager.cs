/*
 * Lends out scene objects by type id and takes them back, asking the factory only when no unused
 * one is left. GetResource ties the object to this manager, so that its Dispose leads to
 * ReleaseResource, which files it under its type's group below the inactive pool root. The factory
 * must be set before the first object has to be made, or Create throws.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Views;

public interface ITavroResourceFactory
{
    SceneObject CreateResource(int resourceTypeId);
}

/// <summary>The pool of objects that come and go with what they show.</summary>
public interface ITavroResourceManager : IServiceManager, INamedContext
{
    ITavroResourceFactory? ResourceFactory { set; }

    /// <summary>An object of this type. It stays inactive in the pool until its user gives it a parent.</summary>
    ITavroResource GetResource(int resourceTypeId);

    void ReleaseResource(ITavroResource? resource);
    void ClearResourcePool();
}

public sealed class TavroResourceManager : TavroServiceManager, ITavroResourceManager
{
    private readonly Dictionary<int, SceneObject> _unusedResources = [];

    // Handed out, but not yet moved out of the pool.
    private readonly HashSet<SceneObject> _handedOut = [];
    private SceneObject _poolRoot = null!;
    private int _lastId;

    public override string Name => "ResourceManager";

    public ITavroResourceFactory? ResourceFactory { get; set; }

    public ITavroResource GetResource(int resourceTypeId)
    {
        var resource = TakeUnused(resourceTypeId) ?? Create(resourceTypeId);
        // Clears the disposed state of the last use; without that, the next Dispose would return
        // early and the object would never come back.
        resource.HandOut(this);
        resource.ResetToDefaults();
        return resource;
    }

    public T GetResource<T>(int resourceTypeId)
        where T : class => (T)GetResource(resourceTypeId);

    public void ReleaseResource(ITavroResource? resource)
    {
        if (resource?.RootTransform is not { } released) return;
        // Id 0 means that Register never ran, so there is no type to file the object under.
        if (!resource.IsReusable || resource.Id < 1)
        {
            released.Destroy();
            return;
        }
        if (!_unusedResources.TryGetValue(resource.TypeId, out var group))
        {
            group = _unusedResources[resource.TypeId] = _poolRoot.AddChild(resource.TypeName + resource.TypeId);
        }
        _handedOut.Remove(released);
        // An object that never left its group has the right parent already, so only its place
        // among the siblings changes.
        if (released.Parent == group) released.SiblingIndex = int.MaxValue;
        else released.Parent = group;
    }

    /// <summary>
    /// Objects already moved into the world survive this; when released, they find no group and get
    /// a new one under the new root.
    /// </summary>
    public void ClearResourcePool()
    {
        _poolRoot.Destroy();
        _unusedResources.Clear();
        _handedOut.Clear();
        CreatePoolRoot();
    }

    protected override void OnCreated() => CreatePoolRoot();

    private void CreatePoolRoot()
    {
        _poolRoot = new SceneObject("Pool") { Active = false };
        _poolRoot.Parent = Host;
    }

    private TavroResourceBehaviour? TakeUnused(int typeId)
    {
        if (!_unusedResources.TryGetValue(typeId, out var group)) return null;
        foreach (var unused in group.Children)
        {
            // Add is false for a child that is already lent but still lies here, so two calls in a
            // row get different objects.
            if (_handedOut.Add(unused)) return unused.Get<TavroResourceBehaviour>();
        }
        return null;
    }

    private TavroResourceBehaviour Create(int typeId)
    {
        if (ResourceFactory == null) throw new InvalidOperationException($"Cannot create resource of type {typeId}");
        var created = ResourceFactory.CreateResource(typeId);
        // New or used, an object waits in the pool until somebody has a place for it.
        created.Parent = _poolRoot;
        var resource = created.Get<TavroResourceBehaviour>() ?? created.Add<TavroResourceBehaviour>();
        // Counts up before use: the first id is 1, and 0 stays free for objects from elsewhere.
        resource.Register(++_lastId, typeId);
        return resource;
    }
}
