using Brindlemor.Engine.Bundles;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.GameUi;

/// <summary>Pictures that are there before any world is.</summary>
public interface ISharedResources
{
    IReadOnlyList<Sprite> UserEmblems { get; }
    IReadOnlyList<Sprite> UserAvatars { get; }
    IReadOnlyList<Sprite> WorldIcons { get; }
}

/// <summary>All that the game shows and hears of: its pictures, colours and materials, and the models on its maps.</summary>
public interface IGameResources : IGameResources_ResourceTypes, ISharedResources
{
    bool IsSharedResourcesInited { get; }
    bool IsGameResourcesInited { get; }

    Sprite BanditsAvatar { get; }

    /// <summary>The shape by which a cell of the realm map is picked.</summary>
    Mesh TileMesh { get; }

    /// <summary>The same for the world map.</summary>
    Mesh WorldTileMesh { get; }

    Sprite XpIcon { get; }
    Sprite RatingIcon { get; }

    void SetAssetBundle(ResourceBundle assetBundle);

    IAsyncOperation LoadAndInitSharedResources();

    IAsyncOperation LoadAndInitGameResources();

    Color GetUserColor(UserRelationTypeId colorId);

    Material? GetWaypointMaterial(WaypointMaterialTypeId materialType);

    Material GetRealmSelectMaterial(RealmSelectPointMaterialTypeId materialType);

    Material GetBorderMaterial(UserRelationTypeId relation);

    Material GetNeutralCampBorderMaterial();

    Sprite? GetBuildingPreviewImage(TileBuildingId buildingId, int level);

    /// <param name="level">0 for a cell without roads.</param>
    Sprite GetRoadPreviewImage(int level);

    /// <summary>A piece of such land; none for what nobody has seen.</summary>
    Sprite? GetLandPreviewImage(TileTypeId type);

    Sprite GetCampPreviewImage(int level);

    Sprite GetChestPreviewImage();

    Sprite? GetRealmUpgradePreviewImage(RealmUpgradeId realmUpgradeId, int level);

    /// <summary>How high the figure reaches above the ground; frames stand over it.</summary>
    float GetHero3dModelHeight(HeroTypeId type);

    Sprite GetHeroPreviewImage(HeroTypeId type);

    Sprite GetHeroIcon(HeroTypeId type);

    /// <summary>A face for small places. The other side wears red.</summary>
    Sprite GetHead(HeroTypeId type, bool isFoe = false);

    /// <inheritdoc cref="GetHero3dModelHeight"/>
    float GetUnit3dModelHeight(UnitTypeId type, int level);

    Sprite GetUnitIcon(UnitTypeId type, int level);

    /// <inheritdoc cref="GetHead(HeroTypeId, bool)"/>
    Sprite GetHead(UnitTypeId type, bool isFoe = false);

    Sprite GetUnitPreview(UnitTypeId type, int level);

    Sprite GetUnitArmorImage(UnitTypeId type, int level);

    Sprite GetResourceIcon(ResourceTypeId resourceType);

    Sprite? GetUnitStatIcon(BattleStatId stat);

    /// <summary>An object from the pool, new or used. It appears when it gets a parent and goes back when it is disposed.</summary>
    ITavroResource GetResource(int resourceTypeId);

    /// <inheritdoc cref="GetResource"/>
    T GetResource<T>(int resourceTypeId)
        where T : class;
}
