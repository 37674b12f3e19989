/*
 * Supplies the models of the world map by terrain, and registers them with the capital, the camp,
 * the chest and the sign under the ids that GameResources.CreateResource looks up. A terrain may
 * have several variants, told apart by their index.
 */
namespace Brindlemor.Game.App.Resources;

/// <summary>The map of the whole world: one small model for each cell.</summary>
public sealed class GameWorldMapResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "WorldMap";

    private readonly IReadOnlyList<ObjectTemplate> _undefined = content.Templates("undefined.basement");

    private readonly Dictionary<TileTypeId, IReadOnlyList<ObjectTemplate>> _basements =
        Kinds.Each(Kinds.From(TileTypeId.Water), land => content.Templates(land + ".basement"));

    private readonly ObjectTemplate _capital = content.Template("capital");
    private readonly ObjectTemplate _neutralCamp = content.Template("neutralCamp");
    private readonly ObjectTemplate _mapSign = content.Template("mapSign");
    private readonly ObjectTemplate _bonusChest = content.Template("bonusChest");

    public int GetBasementLength(TileTypeId type) => GetTileData(type).Count;

    /// <summary>
    /// Unreachable cells look like water, and a terrain without an entry takes the undefined
    /// models.
    /// </summary>
    public IReadOnlyList<ObjectTemplate> GetTileData(TileTypeId type) =>
        _basements.GetValueOrDefault(type == TileTypeId.Unreachable ? TileTypeId.Water : type) ?? _undefined;

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var type in Enum.GetValues<TileTypeId>())
        {
            // Unreachable gets ids of its own here, though they lead to the templates of Water.
            resourceMap.AddAll(GetTileData(type), i => gameResources.GetTileWorldTypeId(type, i, isCapital: false, isNeutralCamp: false));
        }
        // Capital and camp belong to no terrain, so both use Undefined with index 0. Only the two
        // flags keep their ids apart from each other and from the first undefined model.
        resourceMap.Add(gameResources.GetTileWorldTypeId(TileTypeId.Undefined, 0, isCapital: true, isNeutralCamp: false), _capital);
        resourceMap.Add(gameResources.GetTileWorldTypeId(TileTypeId.Undefined, 0, isCapital: false, isNeutralCamp: true), _neutralCamp);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldBonusChest), _bonusChest);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldMapSign), _mapSign);
    }
}
