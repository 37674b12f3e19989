namespace Brindlemor.Game.App.Resources;

/// <summary>The figures of soldiers, by level.</summary>
public sealed class GameUnitsResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Units";

    private const int Levels = 10;

    private readonly Dictionary<UnitTypeId, UnitModels> _units = new()
    {
        [UnitTypeId.Archer] = new(content, "archer"),
        [UnitTypeId.Wizard] = new(content, "wizard"),
        [UnitTypeId.Warrior] = new(content, "warrior"),
        [UnitTypeId.Cavalry] = new(content, "cavalry"),
        [UnitTypeId.Spy] = new(content, "spy"),
        [UnitTypeId.Bandit] = new(content, "bandit"),
    };

    private readonly ObjectTemplate _worldUnit = content.Template("worldUnit");
    private readonly ObjectTemplate _autoBattleFriendlyGroup = content.Template("autoBattleFriendlyGroup");
    private readonly ObjectTemplate _autoBattleEnemyGroup = content.Template("autoBattleEnemyGroup");

    public float Get3dModelHeight(UnitTypeId type, int level) => _units.TryGetValue(type, out var unit)
        ? unit.MapModels[level - 1].Height
        : throw UnknownType(type);

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var (type, unit) in _units)
        {
            // Spies and bandits look the same at every level.
            var isPlain = type is UnitTypeId.Spy or UnitTypeId.Bandit;
            for (var level = 1; level <= (isPlain ? Levels : unit.MapModels.Count); level++)
            {
                resourceMap.Add(gameResources.GetUnitTypeId(type, level, mapView: true), unit.MapModels[isPlain ? 0 : level - 1]);
                resourceMap.Add(gameResources.GetUnitTypeId(type, level, mapView: false), unit.TileModels[isPlain ? 0 : level - 1]);
            }
        }
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.WorldUnit), _worldUnit);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.AutoBattleFriendlyGroup), _autoBattleFriendlyGroup);
        resourceMap.Add(gameResources.GetObjectTypeId(ObjectTypeId.AutoBattleEnemyGroup), _autoBattleEnemyGroup);
    }

    private sealed class UnitModels(HolderContent content, string unit)
    {
        public IReadOnlyList<ObjectTemplate> MapModels { get; } = content.Templates(unit + ".mapModels");
        public IReadOnlyList<ObjectTemplate> TileModels { get; } = content.Templates(unit + ".tileModels");
    }
}
