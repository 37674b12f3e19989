namespace Brindlemor.Game.App.Resources;

/// <summary>Keeps one part of the game's art, and says under which ids its models are known.</summary>
public abstract class ScenodesResourcesBase
{
    /// <exception cref="ArgumentException">An id is taken already: there are more models of a kind than its ids reach.</exception>
    public virtual void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
    }

    protected static Exception UnknownType<T>(T type)
        where T : struct, Enum => new InvalidOperationException($"Unknown {typeof(T).Name} type {type}");
}
