namespace Brindlemor.Game.App.Resources;

/// <summary>The figures of heroes.</summary>
public sealed class GameHeroesResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Heroes";

    private readonly Dictionary<HeroTypeId, (ObjectTemplate MapModel, ObjectTemplate TileModel)> _heroes = new()
    {
        [HeroTypeId.Alchemist] = (content.Template("alchemist.mapModel"), content.Template("alchemist.tileModel")),
        [HeroTypeId.Assassin] = (content.Template("assassin.mapModel"), content.Template("assassin.tileModel")),
        [HeroTypeId.Defender] = (content.Template("defender.mapModel"), content.Template("defender.tileModel")),
        [HeroTypeId.Engineer] = (content.Template("engineer.mapModel"), content.Template("engineer.tileModel")),
        [HeroTypeId.General] = (content.Template("general.mapModel"), content.Template("general.tileModel")),
        [HeroTypeId.Hunter] = (content.Template("hunter.mapModel"), content.Template("hunter.tileModel")),
        [HeroTypeId.Barbarian] = (content.Template("barbarian.mapModel"), content.Template("barbarian.tileModel")),
    };

    private readonly ObjectTemplate _worldHero = content.Template("worldHero");

    public float Get3dModelHeight(HeroTypeId type) => _heroes.TryGetValue(type, out var hero) ? hero.MapModel.Height : throw UnknownType(type);

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var (type, (mapModel, tileModel)) in _heroes)
        {
            resourceMap.Add(gameResources.GetUnitTypeId(type, mapView: true), mapModel);
            resourceMap.Add(gameResources.GetUnitTypeId(type, mapView: false), tileModel);
        }
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldHero), _worldHero);
    }
}
