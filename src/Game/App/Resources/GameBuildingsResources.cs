using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <summary>Buildings and their pictures, by level.</summary>
public sealed class GameBuildingsResources : ScenodesResourcesBase
{
    public const string FileName = "Buildings";

    private static readonly (TileBuildingId Building, string Name)[] Buildings =
    [
        (TileBuildingId.Altar, "altar"), (TileBuildingId.Barracks, "barracks"), (TileBuildingId.Blacksmith, "blacksmith"), (TileBuildingId.Embassy, "embassy"),
        (TileBuildingId.Farm, "farm"), (TileBuildingId.Garrison, "garrison"), (TileBuildingId.Market, "market"), (TileBuildingId.Mine, "mine"),
        (TileBuildingId.NeutralCamp, "neutralCamp"), (TileBuildingId.Palace, "palace"), (TileBuildingId.Sawmill, "sawmill"),
        (TileBuildingId.Storage, "storage"), (TileBuildingId.Watchtower, "watchtower"),
    ];

    private readonly Dictionary<TileBuildingId, IReadOnlyList<ObjectTemplate>> _models = [];
    private readonly Dictionary<TileBuildingId, IReadOnlyList<Sprite>> _previewImages = [];

    public GameBuildingsResources(HolderContent content)
    {
        foreach (var (building, name) in Buildings)
        {
            _models[building] = content.Templates(name + ".models");
            // Nobody builds a bandits' camp, so no dialog shows one.
            if (building != TileBuildingId.NeutralCamp) _previewImages[building] = content.Pictures(name + ".previewImages");
        }
    }

    public Sprite? GetBuildingPreviewImage(TileBuildingId buildingId, int level) => _previewImages.TryGetValue(buildingId, out var levels)
        ? levels[level - 1]
        : null;

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var (building, models) in _models) resourceMap.AddAll(models, i => gameResources.GetTileBuildingTypeId(building, i + 1, 0));
    }
}
