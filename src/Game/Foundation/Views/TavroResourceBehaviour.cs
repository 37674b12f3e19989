using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Views;

/// <summary>An object that is used again and again: disposing it hands it back.</summary>
public interface ITavroResource : ITavroGameView
{
    int Id { get; }
    int TypeId { get; }
    string TypeName { get; }
    bool IsReusable { get; }
}

public class TavroResourceBehaviour : TavroGameViewBehaviour, ITavroResource
{
    private ITavroResourceManager? _resourceManager;

    /// <summary>From 1; 0 for an object that no pool has made.</summary>
    public int Id { get; private set; }

    public int TypeId { get; private set; }

    public virtual string TypeName => "Resource";

    public virtual bool IsReusable => true;

    /// <summary>The layer that the object was made for.</summary>
    protected Layer DefaultLayer { get; private set; }

    /// <summary>Puts back what the last user may have changed.</summary>
    public virtual void ResetToDefaults() => Host.Layer = DefaultLayer;

    internal void HandOut(ITavroResourceManager manager)
    {
        _resourceManager = manager;
        ResetDisposed();
    }

    internal void Register(int id, int typeId)
    {
        Id = id;
        TypeId = typeId;
        Host.Name = TypeName + id;
    }

    protected override void OnCreated()
    {
        DefaultLayer = Host.Layer;
        ResetToDefaults();
    }

    protected override void Dispose(bool disposing)
    {
        var manager = _resourceManager;
        _resourceManager = null;
        // An object that is being destroyed has no place in the pool.
        if (!Host.IsDestroyed) manager?.ReleaseResource(this);
    }
}
