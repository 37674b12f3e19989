/*
 * Holds a map model and a tile model for each hero, plus the single hero figure of the world map,
 * and registers them all under their numbers; heights are read from the same pair.
 */
namespace Brindlemor.Game.App.Resources;

/// <summary>The figures of heroes.</summary>
public sealed class GameHeroesResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Heroes";

    private readonly Dictionary<HeroTypeId, GameUnitResourceData> _heroes = Kinds.Each(Kinds.Heroes, hero => Hero(content, hero));

    private readonly ObjectTemplate _worldHero = content.Template("worldHero");

    public float Get3dModelHeight(HeroTypeId type) => GetGameUnitResourceData(type).Height;

    public GameUnitResourceData GetGameUnitResourceData(HeroTypeId type) => _heroes.TryGetValue(type, out var hero) ? hero : throw UnknownType(type);

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        // Hero 2 gets 103002 for the map and 103012 for the tile. Hero values have to stay below
        // 10, or one hero's map number would meet another's tile number and Add would throw.
        foreach (var (type, (mapModel, tileModel)) in _heroes)
        {
            resourceMap.Add(gameResources.GetUnitTypeId(type, mapView: true), mapModel);
            resourceMap.Add(gameResources.GetUnitTypeId(type, mapView: false), tileModel);
        }
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldHero), _worldHero);
    }

    private static GameUnitResourceData Hero(HolderContent content, string hero) =>
        new(content.Template(hero + ".mapModel"), content.Template(hero + ".tileModel"));
}
