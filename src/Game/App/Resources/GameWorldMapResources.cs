namespace Brindlemor.Game.App.Resources;

/// <summary>The map of the whole world: one small model for each cell.</summary>
public sealed class GameWorldMapResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "WorldMap";

    private readonly IReadOnlyList<ObjectTemplate> _undefined = content.Templates("undefined.basement");

    private readonly Dictionary<TileTypeId, IReadOnlyList<ObjectTemplate>> _basements = new()
    {
        [TileTypeId.Unreachable] = content.Templates("water.basement"),
        [TileTypeId.Water] = content.Templates("water.basement"),
        [TileTypeId.FarmingLand] = content.Templates("farmingLand.basement"),
        [TileTypeId.Forest] = content.Templates("forest.basement"),
        [TileTypeId.Jungle] = content.Templates("jungle.basement"),
        [TileTypeId.Hills] = content.Templates("hills.basement"),
        [TileTypeId.Mountains] = content.Templates("mountains.basement"),
        [TileTypeId.Swamp] = content.Templates("swamp.basement"),
        [TileTypeId.Desert] = content.Templates("desert.basement"),
        [TileTypeId.Ridge] = content.Templates("ridge.basement"),
    };

    private readonly ObjectTemplate _capital = content.Template("capital");
    private readonly ObjectTemplate _neutralCamp = content.Template("neutralCamp");
    private readonly ObjectTemplate _mapSign = content.Template("mapSign");
    private readonly ObjectTemplate _bonusChest = content.Template("bonusChest");

    public int GetBasementLength(TileTypeId type) => GetTileData(type).Count;

    public IReadOnlyList<ObjectTemplate> GetTileData(TileTypeId type) => _basements.GetValueOrDefault(type) ?? _undefined;

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var type in Enum.GetValues<TileTypeId>())
        {
            resourceMap.AddAll(GetTileData(type), i => gameResources.GetTileWorldTypeId(type, i, isCapital: false, isNeutralCamp: false));
        }
        resourceMap.Add(gameResources.GetTileWorldTypeId(TileTypeId.Undefined, 0, isCapital: true, isNeutralCamp: false), _capital);
        resourceMap.Add(gameResources.GetTileWorldTypeId(TileTypeId.Undefined, 0, isCapital: false, isNeutralCamp: true), _neutralCamp);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldBonusChest), _bonusChest);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldMapSign), _mapSign);
    }
}
