/*
 * Pairs the map model and the tile model of each soldier kind and level, and registers them under
 * the ids by which GameResources.CreateResource finds them. The templates are taken from the
 * catalogue at construction; RegisterResourcesToMap runs later, once all holders of the phase are
 * loaded. Levels beyond the last model share that model.
 */
namespace Brindlemor.Game.App.Resources;

/// <summary>A figure: the small one of the realm map, and that of the close-up.</summary>
public readonly record struct GameUnitResourceData(ObjectTemplate MapModel, ObjectTemplate TileModel)
{
    /// <summary>How high it reaches above the ground.</summary>
    public float Height => MapModel.Height;
}

/// <summary>The figures of soldiers, by level.</summary>
public sealed class GameUnitsResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Units";

    /// <summary>
    /// Ids are registered up to this level even when a kind has fewer models, and none here for a
    /// higher one.
    /// </summary>
    private const int HighestLevel = 10;

    private readonly Dictionary<UnitTypeId, IReadOnlyList<GameUnitResourceData>> _units = Kinds.Each(Kinds.Soldiers, unit => Levels(content, unit));

    private readonly ObjectTemplate _worldUnit = content.Template("worldUnit");
    private readonly ObjectTemplate _autoBattleFriendlyGroup = content.Template("autoBattleFriendlyGroup");
    private readonly ObjectTemplate _autoBattleEnemyGroup = content.Template("autoBattleEnemyGroup");

    public float Get3dModelHeight(UnitTypeId type, int level) => GetGameUnitResourceData(type, level).Height;

    /// <summary>
    /// Levels start at 1; with four models, level 3 takes index 2 and level 9 index 3.
    /// </summary>
    public GameUnitResourceData GetGameUnitResourceData(UnitTypeId type, int level) => _units.TryGetValue(type, out var levels)
        ? levels[Math.Min(level, levels.Count) - 1] // spies and bandits look the same at every level
        : throw UnknownType(type);

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var type in _units.Keys)
        {
            for (var level = 1; level <= HighestLevel; level++)
            {
                // Several levels may get the same template, but each id must be new, as Add throws
                // on a duplicate.
                var unit = GetGameUnitResourceData(type, level);
                resourceMap.Add(gameResources.GetUnitTypeId(type, level, mapView: true), unit.MapModel);
                resourceMap.Add(gameResources.GetUnitTypeId(type, level, mapView: false), unit.TileModel);
            }
        }
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldUnit), _worldUnit);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.AutoBattleFriendlyGroup), _autoBattleFriendlyGroup);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.AutoBattleEnemyGroup), _autoBattleEnemyGroup);
    }

    /// <summary>
    /// Models are paired by position, so there must be a tile model for each map model; surplus
    /// tile models are ignored.
    /// </summary>
    private static IReadOnlyList<GameUnitResourceData> Levels(HolderContent content, string unit)
    {
        var tileModels = content.Templates(unit + ".tileModels");
        return [.. content.Templates(unit + ".mapModels").Select((model, level) => new GameUnitResourceData(model, tileModels[level]))];
    }
}
