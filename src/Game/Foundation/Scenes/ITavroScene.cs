using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Scenes;

public interface ITavroComponentContainer
{
    /// <summary>The first component of this kind on one of the root objects.</summary>
    T? GetComponent<T>()
        where T : class;

    /// <summary>The first one on a root object or anything below.</summary>
    T? GetComponentRecursive<T>(bool includeInactive)
        where T : class;
}

/// <summary>A loaded scene, and to whom it belongs.</summary>
public interface ITavroScene : ITavroComponentContainer, INamedContext
{
    object? Owner { get; }
    bool IsLoaded { get; }

    /// <summary>The root objects.</summary>
    IReadOnlyList<SceneObject> Content { get; }

    bool SetActive();
    bool Unload();
}

public interface ITavroSceneManager : IServiceManager
{
    /// <summary>Loads a scene beside those that are there. The owner is as a rule the screen that shows it.</summary>
    IAsyncOperation<ITavroScene> LoadScene(string sceneName, object? owner);

    bool SetActiveScene(string sceneName);
}
