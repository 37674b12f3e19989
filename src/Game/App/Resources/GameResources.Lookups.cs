/*
 * Answers questions about pictures, colours, materials, heights and models from one place. Most
 * members only forward to one of the holder fields. A few do work of their own: they turn a level
 * or a type into a list index, or build the name of a head picture. Models go another way, by
 * number through the resource manager, which is fetched on first use.
 */
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <content>Each question goes to the holder that knows. Nobody may ask before the phase that loads it is over.</content>
public sealed partial class GameResources
{
    /// <summary>
    /// The holders start as null despite their types, and the compiler is told not to warn. Reading
    /// one before it is assigned ends in a NullReferenceException.
    /// </summary>
    private GameProfileResources _profileResources = null!;
    private GameUiResources _uiResources = null!;
    private GameMapResources _mapResources = null!;
    private GameUnitsResources _unitResources = null!;
    private GameHeroesResources _heroResources = null!;
    private GameBuildingsResources _buildingsResources = null!;
    private GameWorldMapResources _worldMapResources = null!;
    private GameEffectsResources _effectsResources = null!;
    private GameMapObjectsResources _mapObjectsResources = null!;
    /// <summary>
    /// Stays null until the first GetResource call, which fetches it and keeps it for later ones.
    /// </summary>
    private ITavroResourceManager? _resourceManager;

    public IReadOnlyList<Sprite> UserEmblems => _profileResources.UserEmblems;
    public IReadOnlyList<Sprite> UserAvatars => _profileResources.UserAvatars;
    public IReadOnlyList<Sprite> WorldIcons => _uiResources.WorldIcons;
    public Sprite BanditsAvatar => _profileResources.BanditsAvatar;
    public Mesh TileMesh => _mapResources.TileMesh;
    public Mesh WorldTileMesh => _mapResources.WorldTileMesh;
    public Sprite XpIcon => _uiResources.XpIcon;
    public Sprite RatingIcon => _uiResources.RatingIcon;

    /// <summary>Gives the direct parts of an object this look.</summary>
    public static void SetChildMaterial(SceneObject root, Material material)
    {
        // Children without a Painted part are skipped, and deeper descendants keep their look.
        foreach (var child in root.Children) child.Get<Painted>()?.Material = material;
    }

    public Color GetUserColor(UserRelationTypeId colorId) => _mapResources.GetUserColor(colorId);

    public Material? GetWaypointMaterial(WaypointMaterialTypeId materialType) => _mapObjectsResources.GetWaypointMaterial(materialType);

    public Material GetRealmSelectMaterial(RealmSelectPointMaterialTypeId materialType) => _mapObjectsResources.GetRealmSelectMaterial(materialType);

    public Material GetBorderMaterial(UserRelationTypeId relation) => _mapObjectsResources.GetBorderMaterial(relation);

    public Material GetNeutralCampBorderMaterial() => _mapObjectsResources.GetNeutralCampBorderMaterial();

    public Sprite? GetBuildingPreviewImage(TileBuildingId buildingId, int level) => _buildingsResources.GetBuildingPreviewImage(buildingId, level);

    /// <summary>
    /// The icons follow the order of the land types from Water on, so Water reads index 0 and the
    /// type after it index 1. Types before Water or past the end give null, so reordering the enum
    /// would shift the pictures.
    /// </summary>
    public Sprite? GetLandPreviewImage(TileTypeId type) => _uiResources.LandIcons.ElementAtOrDefault(type - TileTypeId.Water);

    /// <summary>
    /// Camps count from level 1: with five icons, level 2 reads index 1, and levels 0 and 9 give
    /// the first and the last. An empty list makes Math.Clamp throw.
    /// </summary>
    public Sprite GetCampPreviewImage(int level) => _uiResources.CampIcons[Math.Clamp(level, 1, _uiResources.CampIcons.Count) - 1];

    public Sprite GetChestPreviewImage() => _uiResources.ChestIcon;

    /// <summary>
    /// Roads have a picture for level 0 too, so the level is the index itself: with five icons,
    /// level 2 reads index 2 and level 9 reads index 4.
    /// </summary>
    public Sprite GetRoadPreviewImage(int level) => _uiResources.RoadIcons[Math.Clamp(level, 0, _uiResources.RoadIcons.Count - 1)];

    public Sprite? GetRealmUpgradePreviewImage(RealmUpgradeId realmUpgradeId, int level) => _uiResources.GetUpgradeIcon(realmUpgradeId, level);

    /// <summary>The icon of what an upgrade improves; none for an upgrade without one.</summary>
    public Sprite? GetRealmUpgradeMultiplierIcon(RealmUpgradeId realmUpgradeId) => _uiResources.GetRealmUpgradeStatIcon(realmUpgradeId);

    public float GetHero3dModelHeight(HeroTypeId type) => _heroResources.Get3dModelHeight(type);

    public Sprite GetHeroPreviewImage(HeroTypeId type) => _uiResources.GetHeroPreviewImage(type);

    public Sprite GetHeroIcon(HeroTypeId type) => _uiResources.GetHeroIcon(type);

    /// <summary>
    /// Heroes and soldiers draw from the same set of heads by the name of their enum value, so
    /// renaming a value also changes which picture is sought.
    /// </summary>
    public Sprite GetHead(HeroTypeId type, bool isFoe) => FindHead(type.ToString(), isFoe);

    public Sprite GetHead(UnitTypeId type, bool isFoe) => FindHead(type.ToString(), isFoe);

    public float GetUnit3dModelHeight(UnitTypeId type, int level) => _unitResources.Get3dModelHeight(type, level);

    public Sprite GetUnitIcon(UnitTypeId type, int level) => _uiResources.GetUnitIcon(type, level);

    public Sprite GetUnitPreview(UnitTypeId type, int level) => _uiResources.GetUnitPreview(type, level);

    public Sprite GetUnitArmorImage(UnitTypeId type, int level) => _uiResources.GetUnitArmorImage(type, level);

    public Sprite GetResourceIcon(ResourceTypeId resourceType) => _uiResources.GetResourceIcon(resourceType);

    public Sprite? GetUnitStatIcon(BattleStatId stat) => _uiResources.GetUnitStatIcon(stat);

    /// <summary>
    /// The manager is required only here, so the picture and colour lookups work without it.
    /// </summary>
    public ITavroResource GetResource(int resourceTypeId) => (_resourceManager ??= RequireDependency<ITavroResourceManager>()).GetResource(resourceTypeId);

    /// <summary>
    /// The cast is unchecked by the compiler: a number that belongs to another sort of resource
    /// throws InvalidCastException.
    /// </summary>
    public T GetResource<T>(int resourceTypeId)
        where T : class => (T)GetResource(resourceTypeId);

    /// <summary>
    /// A foe of a type called Abc is sought as "heads/abc-foe", a friend as "heads/abc". The
    /// invariant lower case keeps the key the same whatever language the player's system uses.
    /// </summary>
    private Sprite FindHead(string type, bool isFoe) => Pictures[$"heads/{type.ToLowerInvariant()}{(isFoe ? "-foe" : "")}"];
}
