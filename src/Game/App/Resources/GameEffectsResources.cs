/*
 * Loads the templates for map effects, selection marks and the battle scene, then files them in
 * the shared map from number to template. Objects and battlefield parts are pairs with one number
 * each, whereas a few dust and mark templates are shared by many units. RegisterResourcesToMap
 * joins the two by asking GameResources for the numbers of each soldier and hero.
 */
namespace Brindlemor.Game.App.Resources;

/// <summary>Water, marks under what is selected, dust and fire, and the field of a battle.</summary>
public sealed class GameEffectsResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Effects";

    /// <summary>
    /// Each pair goes into the map through Dictionary.Add, so a type may appear only once here, and
    /// no other holder may register it in the same map: a second entry throws ArgumentException.
    /// </summary>
    private readonly (ObjectTypeId Type, ObjectTemplate Template)[] _objects =
    [
        (ObjectTypeId.MapWater, content.Template("water")),
        (ObjectTypeId.WallExplosionEffect, content.Template("wallDamage")),
        (ObjectTypeId.FriendlyUnitExplosionEffect, content.Template("friendlyUnitExplosion")),
        (ObjectTypeId.EnemyUnitExplosionEffect, content.Template("enemyUnitExplosion")),
        (ObjectTypeId.ArrowEffect, content.Template("arrow")),
        (ObjectTypeId.FireballEffect, content.Template("fireball")),
        (ObjectTypeId.TileSelection, content.Template("tileSelectionMark")),
        (ObjectTypeId.WorldTileSelection, content.Template("worldTileSelectionMark")),
        (ObjectTypeId.MapMist, content.Template("mapMist")),
        (ObjectTypeId.MapLeaves, content.Template("mapLeaves")),
        (ObjectTypeId.TileBattleDust, content.Template("battleFog")),
    ];

    private readonly (BattlefieldPartId Part, ObjectTemplate Template)[] _battlefield =
    [
        (BattlefieldPartId.Ground, content.Template("battleGround")),
        (BattlefieldPartId.Wall, content.Template("battleWall")),
        (BattlefieldPartId.DestroyedWallTop, content.Template("battleWallTop")),
        (BattlefieldPartId.DestroyedWallBottom, content.Template("battleWallBottom")),
    ];

    private readonly ObjectTemplate _footDust = content.Template("mapWarriorDust");
    private readonly ObjectTemplate _mountedDust = content.Template("mapCavalryDust");
    private readonly ObjectTemplate _footMark = content.Template("unitWarriorSelectionMark");
    private readonly ObjectTemplate _mountedMark = content.Template("unitKnightSelectionMark");
    private readonly ObjectTemplate _heroMark = content.Template("heroSelectionMark");

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var (type, template) in _objects) resourceMap.Add(gameResources.GetObjectTypeId(type), template);
        foreach (var (part, template) in _battlefield) resourceMap.Add(gameResources.GetBattlefieldTypeId(part), template);
        foreach (var unit in Kinds.Soldiers)
        {
            // Riders get the cavalry dust and the knight mark, others the warrior pair. The
            // templates are shared but the numbers are not: unit 3 has dust 102003 and mark
            // 108003.
            var isMounted = UnitKind.Of(unit).IsMounted;
            resourceMap.Add(gameResources.GetBattleDustTypeId(unit), isMounted ? _mountedDust : _footDust);
            resourceMap.Add(gameResources.GetUnitSelectionMarkTypeId(unit), isMounted ? _mountedMark : _footMark);
        }
        foreach (var hero in Kinds.Heroes)
        {
            // Heroes get the foot dust without a look at whether they ride, and one common mark.
            // Their numbers lie apart from those of soldiers: hero 3 has dust 104003 and mark
            // 108103.
            resourceMap.Add(gameResources.GetBattleDustTypeId(hero), _footDust);
            resourceMap.Add(gameResources.GetUnitSelectionMarkTypeId(hero), _heroMark);
        }
    }
}
