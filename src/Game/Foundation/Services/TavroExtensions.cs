using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Foundation.Services;

public static class TavroExtensions
{
    /// <summary>The text of this id in the player's language; what is no id comes back unchanged.</summary>
    public static string Localized(this string text) => TavroAppRoot.GetLocalizedString(text);

    /// <summary>Makes a service, as a rule on an object of its own below this one.</summary>
    public static T CreateServiceManager<T>(this SceneObject go, bool attachToChildGo = true)
        where T : Component, new() => go.CreateServiceManager(new T(), attachToChildGo);

    /// <inheritdoc cref="CreateServiceManager{T}(SceneObject, bool)"/>
    public static T CreateServiceManager<T>(this SceneObject go, T service, bool attachToChildGo = true)
        where T : Component
    {
        ArgumentNullException.ThrowIfNull(go);
        var host = attachToChildGo ? go.AddChild() : go;
        host.Add(service);
        if (service is INamedContext named) host.Name = named.Name;
        host.Tag = "GameController";
        (service as TavroServiceManager)?.Initialize();
        return service;
    }
}
