using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>The building of a cell on its yard, and the works on it.</summary>
public sealed class QuiltarSubtile : TavroScenelet, IQuiltarSubtileView
{
    private const float RoofOffsetOfNothing = 0.5f;

    private ModelSlot _yard;
    private ModelSlot _building;
    private ModelSlot _scaffolding;

    /// <summary>The map, once the player has seen how it was: what is new now comes before his eyes.</summary>
    private SceneObject? _seenOn;

    /// <summary>The building hangs there as long as there is no ground.</summary>
    public required Quiltar TileView { get; init; }

    public required IGameResources GameResources { get; init; }

    public ITileBuilding? Model => TileView.Model?.Building;

    public float RoofOffset => (_building.Model as ISubtileBuildingResource)?.RoofOffset ?? RoofOffsetOfNothing;

    /// <summary>Moves to the ground's place for buildings. Without one there is nothing to see.</summary>
    public void ResetPivot(SceneObject? pivot)
    {
        if (pivot == null)
        {
            _scaffolding.Release();
            ReleaseBuilding();
        }
        Host.Parent = pivot ?? TileView.Host;
        _seenOn = null;
    }

    public void UpdateView(TileInfo tile, Color regionTint)
    {
        if (Host.Parent == TileView.Host) return;
        var building = tile.Building;
        if (building == null || building.Type == TileBuildingId.None) ReleaseBuilding(_seenOn);
        else UpdateBuilding(tile, building, regionTint);

        // A building that has been ordered has no type yet, but there is already work on it.
        var isWorkedOn = building?.Task is TileBuildingConstruction;
        ShowScaffolding(isWorkedOn);
        (_building.Model as ISubtileBuildingResource)?.IsIdleAnimationEnabled = !isWorkedOn;
        _seenOn = TileView.Map.ObjectsTransform;
    }

    /// <summary>Puts up what the work on the building needs, as long as there is any.</summary>
    public void ShowScaffolding(bool show)
    {
        if (!show || Model?.Task is not TileBuildingConstruction construction)
        {
            _scaffolding.Release(_seenOn);
            return;
        }
        var works = construction.BuildingType == TileBuildingId.None ? ObjectTypeId.DestroyBuildingEffect : ObjectTypeId.SubtileScaffolding;
        _scaffolding.Show(GameResources, GameResources.GetObjectTypeId(works), Host.Parent!, seenOn: _seenOn);
    }

    /// <summary>Lets resources fly from the building to the counters.</summary>
    public void PlayCollectResourcesAnimation(ResourceArray resources)
    {
        if (_building.Model?.RootTransform?.Parent is { } place)
            TileView.GameUi?.MapFrames.CreateLootToHud(place, GameResources, new RewardInfo { Resources = resources });
    }

    private void UpdateBuilding(TileInfo tile, ITileBuilding building, Color regionTint)
    {
        var typeId = GameResources.GetTileBuildingTypeId(building.Type, building.Level, building.Seed);
        if (_building.Model?.TypeId != typeId)
        {
            ReleaseBuilding(_seenOn);
            var turn = building.Seed % 6 * 60;
            Host.Scale = Vector3.One;
            var place = Host;
            if (!tile.IsStronghold && building.Type is not (TileBuildingId.Academy or TileBuildingId.NeutralCamp))
            {
                _yard.Show(GameResources, GameResources.GetTileBuildingBasementTypeId(tile.Type, building.Seed), Host, turn, regionTint);
                place = (_yard.Model as ITileBuildingBasement)?.BuildingPivot ?? Host;
            }
            place.Scale = new Vector3(GetScale(building.Type));
            _building.Show(GameResources, typeId, place, building.Type switch { TileBuildingId.Palace => 0, TileBuildingId.NeutralCamp => 180, _ => turn },
                seenOn: _seenOn);
        }
        _building.Paint(GameResources.GetOwnerMaterial(tile.UserId).Color);
    }

    private void ReleaseBuilding(SceneObject? seenOn = null)
    {
        _building.Release(seenOn);
        _yard.Release();
    }

    /// <summary>Content servers keep the models of these smaller than they are seen.</summary>
    private static float GetScale(TileBuildingId building) => building switch
    {
        TileBuildingId.Market or TileBuildingId.Barracks or TileBuildingId.Academy or TileBuildingId.Blacksmith or TileBuildingId.Garrison => 1.5f,
        _ => 1,
    };
}
