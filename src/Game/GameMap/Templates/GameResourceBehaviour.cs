using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>
/// Stands on the root of a model and knows its parts, so that views need not look for them. The parts are bound by their names when
/// the model is built.
/// </summary>
public abstract class GameResourceBehaviour : TavroResourceBehaviour
{
    /// <summary>Finds the model's parts. Called once, before the model comes to life.</summary>
    public virtual void Bind()
    {
    }

    /// <summary>Hands back what hangs on these points, one thing on each.</summary>
    protected static void ReleasePivotResources(IReadOnlyList<SceneObject> pivots)
    {
        foreach (var pivot in pivots) pivot.GetInChildren<TavroResourceBehaviour>(includeInactive: true)?.Dispose();
    }

    /// <summary>The first part whose name contains the key.</summary>
    protected SceneObject? FindTransformByName(string key) => Host.Children.FirstOrDefault(child => Has(child, key));

    /// <summary>All parts whose names contain both keys.</summary>
    protected SceneObject[] FindTransformsByName(string key, string key2 = "") => [.. Host.Children.Where(child => Has(child, key) && Has(child, key2))];

    private static bool Has(SceneObject child, string key) => child.Name.Contains(key, StringComparison.OrdinalIgnoreCase);
}
