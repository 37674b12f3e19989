namespace Brindlemor.Game.App.Resources;

internal static class ResourceMapExtensions
{
    /// <summary>Adds the models of a list, each under the id of its place there.</summary>
    public static void AddAll(this Dictionary<int, ObjectTemplate> resourceMap, IReadOnlyList<ObjectTemplate> templates, Func<int, int> idOf)
    {
        for (var i = 0; i < templates.Count; i++) resourceMap.Add(idOf(i), templates[i]);
    }
}
