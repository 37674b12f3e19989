/*
 * Wraps an engine scene and reads from it on each call instead of keeping copies. The owner is
 * looked up on the root objects, and unloading goes through the scene manager, which logs it.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Scenes;

public sealed class TavroAppScene(TavroAppSceneManager sceneManager, Scene scene) : ITavroScene
{
    /// <summary>
    /// Reading the owner must not add a component, hence no creation here.
    /// </summary>
    public object? Owner => TavroAppSceneManager.FindBehaviour(Content, create: false)?.Owner;
    public bool IsLoaded => scene.IsLoaded;
    /// <summary>
    /// An unloaded scene counts as empty, so Owner and both component searches then give null.
    /// </summary>
    public IReadOnlyList<SceneObject> Content => scene.IsLoaded ? scene.Roots : [];
    public string Name => scene.Name;

    public bool SetActive()
    {
        if (!scene.IsLoaded) return false;
        scene.Stage.Scenes.Active = scene;
        return true;
    }

    public bool Unload() => sceneManager.UnloadScene(scene);

    public T? GetComponent<T>()
        where T : class => Content.Select(o => o.Get<T>()).FirstOrDefault(c => c != null);

    /// <summary>
    /// Goes root by root in order: a match deep below the first root wins over one on the second
    /// root itself.
    /// </summary>
    public T? GetComponentRecursive<T>(bool includeInactive)
        where T : class => Content.Select(o => o.GetInChildren<T>(includeInactive)).FirstOrDefault(c => c != null);
}
