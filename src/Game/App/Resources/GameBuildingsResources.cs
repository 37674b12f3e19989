/*
 * Loads the models and preview pictures of buildings as lists in order of level, with index 0 for
 * level 1; models are registered under numbers, pictures are handed out directly.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.App.Resources;

/// <summary>Buildings and their pictures, by level.</summary>
public sealed class GameBuildingsResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Buildings";

    private readonly Dictionary<TileBuildingId, IReadOnlyList<ObjectTemplate>> _models =
        Kinds.Each([TileBuildingId.NeutralCamp, .. Kinds.Buildings], building => content.Templates(building + ".models"));

    private readonly Dictionary<TileBuildingId, IReadOnlyList<Sprite>> _previewImages =
        Kinds.Each(Kinds.Buildings, building => content.Pictures(building + ".previewImages"));

    /// <summary>
    /// With three pictures, level 0 gives index 0 and level 7 gives index 2. A building outside the
    /// table gives null, but an empty list makes Math.Clamp throw, as its upper bound is then below
    /// 1.
    /// </summary>
    public Sprite? GetBuildingPreviewImage(TileBuildingId buildingId, int level) => _previewImages.TryGetValue(buildingId, out var levels)
        ? levels[Math.Clamp(level, 1, levels.Count) - 1]
        : null;

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        foreach (var (building, models) in _models) resourceMap.AddAll(models, i => gameResources.GetTileBuildingTypeId(building, i + 1, 0));
    }
}
