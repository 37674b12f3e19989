/*
 * Serves two kinds of request about what stands on the map. Models, such as scaffolding, tents,
 * walls, towers and route pieces, are registered under numbers and fetched through those.
 * Materials for borders, waypoints and realm selection have no number and are returned directly by
 * the Get methods, which choose by relation or by type. Everything is loaded while the holder is
 * built, so registration only hands out what is already there.
 */
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.App.Resources;

/// <summary>What stands on the land and along its borders, and the colours of borders, routes and marks.</summary>
public sealed class GameMapObjectsResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "MapObjects";

    /// <summary>
    /// The level that the last tower model is matched to. It only shifts tower numbers; the count
    /// of wall models comes from the catalogue list.
    /// </summary>
    private const int HighestWall = 10;

    private readonly (ObjectTypeId Type, ObjectTemplate Template)[] _objects =
    [
        (ObjectTypeId.SubtileScaffolding, content.Template("scaffoldings")),
        (ObjectTypeId.DestroyBuildingEffect, content.Template("destroyBuildingScaffoldings")),
        (ObjectTypeId.TileScaffolding, content.Template("roadScaffoldings")),
        (ObjectTypeId.TileStorage, content.Template("storage")),
        (ObjectTypeId.GarrisonFrame, content.Template("garrisonFrame")),
        (ObjectTypeId.MapSign, content.Template("mapSign")),
        (ObjectTypeId.BonusChest, content.Template("bonusChest")),
        (ObjectTypeId.WallsScaffolding, content.Template("wallsScaffolding")),
        (ObjectTypeId.UnitRouteSegmentNode, content.Template("routeBig")),
        (ObjectTypeId.UnitRouteSegment, content.Template("routeSmall")),
        (ObjectTypeId.UnitRealmSelectSegment, content.Template("realmSelectTileHighlight")),
        (ObjectTypeId.MoveInstantlyPoint, content.Template("moveInstantlyPointModel")),
        (ObjectTypeId.DamageRangeIntermediateSelection, content.Template("realmDamageRangeIntermediateSelection")),
        (ObjectTypeId.DamageRangeFinalSelection, content.Template("realmDamageRangeFinalSelection")),
    ];

    /// <summary>
    /// Keyed by the kind of tent, not by the soldier who sleeps in it, so soldiers whose UnitKind
    /// names the same tent share one template. GetTent makes that step.
    /// </summary>
    private readonly Dictionary<UnitTypeId, ObjectTemplate> _tents = Kinds.Each(Kinds.Tents, unit => content.Template(unit + "Tent"));

    private readonly ObjectTemplate _worldMapBorder = content.Template("worldMapBorder");
    private readonly ObjectTemplate _buildingWall = content.Template("buildingWall");
    private readonly IReadOnlyList<ObjectTemplate> _borderWall = content.Templates("borderWall");
    private readonly IReadOnlyList<ObjectTemplate> _borderTower = content.Templates("borderTower");
    private readonly IReadOnlyList<ObjectTemplate> _worldRouteWaypoint = content.Templates("worldRouteWaypoint");

    private readonly Material _playerBorder = content.Material("playerColor");
    private readonly Material _allyBorder = content.Material("allyColor");
    private readonly Material _neutralBorder = content.Material("neutralColor");
    private readonly Material _enemyBorder = content.Material("enemyColor");
    private readonly Material _enemyCampBorder = content.Material("enemyCampColor");

    private readonly Dictionary<WaypointMaterialTypeId, Material> _waypoints = new()
    {
        [WaypointMaterialTypeId.Default] = content.Material("waypointDefault"),
        [WaypointMaterialTypeId.DefaultPreview] = content.Material("waypointDefaultPreview"),
        [WaypointMaterialTypeId.Highlight] = content.Material("waypointHighlight"),
        [WaypointMaterialTypeId.Warning] = content.Material("waypointWarning"),
        [WaypointMaterialTypeId.DefaultTransperent] = content.Material("waypointDefaultTransparent"),
    };

    private readonly Material _realmSelectInnerCircle = content.Material("realmSelectInnerCircle");
    private readonly Material _realmSelectOuterCircle = content.Material("realmSelectOuterCircle");
    private readonly Material _realmSelectWarning = content.Material("realmSelectWarning");

    /// <summary>
    /// Any relation without a case of its own, Undefined included, gets the neutral border. A new
    /// relation therefore shows as neutral until it is given a case.
    /// </summary>
    public Material GetBorderMaterial(UserRelationTypeId relation) => relation switch
    {
        UserRelationTypeId.Player => _playerBorder,
        UserRelationTypeId.Ally => _allyBorder,
        UserRelationTypeId.Enemy => _enemyBorder,
        _ => _neutralBorder,
    };

    public Material GetNeutralCampBorderMaterial() => _enemyCampBorder;

    /// <summary>
    /// Gives null for a type missing from the table, unlike the border and realm selection lookups,
    /// which fall back to a material. Callers have to handle that.
    /// </summary>
    public Material? GetWaypointMaterial(WaypointMaterialTypeId materialType) => _waypoints.GetValueOrDefault(materialType);

    /// <summary>
    /// Only the inner circle and the warning are matched by name; every other value gets the outer
    /// circle.
    /// </summary>
    public Material GetRealmSelectMaterial(RealmSelectPointMaterialTypeId materialType) => materialType switch
    {
        RealmSelectPointMaterialTypeId.DefaultInerCircle => _realmSelectInnerCircle,
        RealmSelectPointMaterialTypeId.Warning => _realmSelectWarning,
        _ => _realmSelectOuterCircle,
    };

    /// <summary>
    /// The unit is first translated to its kind of tent. A missing tent throws here, which also
    /// stops registration at the first soldier without one.
    /// </summary>
    public ObjectTemplate GetTent(UnitTypeId unitTypeId) => _tents.GetValueOrDefault(UnitKind.Of(unitTypeId).Tent)
        ?? throw new ArgumentException("Invalid unitTent identifier", nameof(unitTypeId));

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        // Each soldier gets a number of its own even where the tent is shared: unit 4 is found
        // under 106004.
        foreach (var unit in Kinds.Soldiers) resourceMap.Add(gameResources.GetUnitTentTypeId(unit), GetTent(unit));
        foreach (var (type, template) in _objects) resourceMap.Add(gameResources.GetObjectTypeId(type), template);
        resourceMap.Add(gameResources.GetWorldMapBorderTypeId(), _worldMapBorder);
        resourceMap.Add(gameResources.GetBorderConstructionTypeId(), _buildingWall);
        // The index is used as the number of sides directly, so the first waypoint model is 105000
        // and the order of the catalogue list matters.
        resourceMap.AddAll(_worldRouteWaypoint, gameResources.GetWorldMapRouteTypeId);
        // Low walls have no towers: the last one belongs to the highest.
        resourceMap.AddAll(_borderTower, i => gameResources.GetBorderTowerTypeId(i + HighestWall + 1 - _borderTower.Count));
        // Index 0 is level 0 here, so walls start at 203010. At most eleven models fit, for levels
        // 0 to 10, because 203021 is already taken by the building wall added above.
        resourceMap.AddAll(_borderWall, gameResources.GetBorderWallTypeId);
    }
}
