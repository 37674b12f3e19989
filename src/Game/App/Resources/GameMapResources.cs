/*
 * Holds the models of the realm map, the colours of players and the meshes of tile colliders. Each
 * kind of land has a TileData with its own lists, while water, coasts, ridges, ruins and roads are
 * common to the map. The list lengths are exposed because GameResources reduces a seed by them
 * when it computes a number. RegisterResourcesToMap calls those same number methods, so
 * GameResources must already hold this object when registration starts; otherwise they would meet
 * a null field.
 */
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.App.Resources;

/// <summary>The land of the realm map.</summary>
public sealed class GameMapResources(HolderContent content) : ScenodesResourcesBase
{
    public const string FileName = "Map";

    /// <summary>
    /// Registration reads exactly this many models from each road set. A shorter list makes it fail
    /// on the index, and further models in a longer one are left out.
    /// </summary>
    private const int RoadLevels = 10;

    private static readonly Color Gray = new(128, 128, 128);

    /// <summary>
    /// Only the kinds in Kinds.Lands have an entry. Water, ridges and the like are handled apart,
    /// which is why GetTileData can give null.
    /// </summary>
    private readonly Dictionary<TileTypeId, TileData> _lands = Kinds.Each(Kinds.Lands, land => new TileData(content, land));

    /// <summary>Of the player, allies, enemies and others.</summary>
    private readonly IReadOnlyList<Color> _playerColors = content.Colours("playerColors");

    private readonly ObjectTemplate _stronghold = content.Template("stronghold.models");
    private readonly ObjectTemplate _ridgeBasement = content.Template("ridgeBasement");
    private readonly IReadOnlyList<ObjectTemplate> _coasts = content.Templates("coasts");
    private readonly IReadOnlyList<ObjectTemplate> _water = content.Templates("water");
    private readonly IReadOnlyList<ObjectTemplate> _undefined = content.Templates("undefined");
    private readonly IReadOnlyList<ObjectTemplate> _ridges = content.Templates("ridges");
    private readonly IReadOnlyList<ObjectTemplate> _ruins = content.Templates("ruins");
    private readonly IReadOnlyList<ObjectTemplate> _capitalRoads = content.Templates("capitalRoads");

    /// <summary>By set, then by level.</summary>
    private readonly IReadOnlyList<IReadOnlyList<ObjectTemplate>> _roads = [content.Templates("roads")];

    /// <summary>
    /// The two colliders are loaded for their meshes only and are not registered under a number.
    /// </summary>
    private readonly ObjectTemplate _tileCollider = content.Template("tileCollider");
    private readonly ObjectTemplate _worldTileCollider = content.Template("worldTileCollider");

    public Mesh TileMesh => _tileCollider.Mesh;
    public Mesh WorldTileMesh => _worldTileCollider.Mesh;

    public int CoastModelsCount => _coasts.Count;
    public int RuinsCount => _ruins.Count;
    /// <summary>
    /// Counts the sets of roads, not the levels within a set, because the seed of a road chooses
    /// the set.
    /// </summary>
    public int RoadsCount => _roads.Count;

    /// <summary>
    /// The list starts with the first relation after Undefined, hence the minus one: a relation
    /// with value 2 reads index 1. The list must reach as far as the highest relation value.
    /// </summary>
    public Color GetUserColor(UserRelationTypeId colorId) => colorId == UserRelationTypeId.Undefined ? Gray : _playerColors[(int)colorId - 1];

    /// <summary>None for what is no land.</summary>
    public TileData? GetTileData(TileTypeId type) => _lands.GetValueOrDefault(type);

    /// <summary>
    /// Unreachable cells share the count of the water models. A type without land data gives
    /// defaultValue, so the caller decides how far a seed may reach there.
    /// </summary>
    public int GetTileModelsCount(TileTypeId type, int defaultValue) => type switch
    {
        TileTypeId.Undefined => _undefined.Count,
        TileTypeId.Unreachable or TileTypeId.Water => _water.Count,
        _ => GetTileData(type)?.Models.Count ?? defaultValue,
    };

    /// <exception cref="ArgumentException">There is no such land.</exception>
    public int GetSubtilesCount(TileTypeId type, int groupId) => Land(type).GetSubtilesCount(groupId);

    /// <inheritdoc cref="GetSubtilesCount"/>
    public int GetBuildingBasementsCount(TileTypeId type) => Land(type).BuildingBasements.Count;

    /// <inheritdoc cref="GetSubtilesCount"/>
    public int GetBuildingPlaceholdersCount(TileTypeId type) => Land(type).BuildingPlaceholders.Count;

    public override void RegisterResourcesToMap(Dictionary<int, ObjectTemplate> resourceMap, GameResources gameResources)
    {
        // Indexes start at 0 while ridges are numbered from 1, so the first ridge model is asked
        // for as ridge 1 and ends up at 205000.
        resourceMap.AddAll(_ridges, i => gameResources.GetRidgeTypeId(i + 1, 0));
        resourceMap.Add(gameResources.GetTileStrongholdTypeId(TileTypeId.Undefined, 0), _stronghold);
        resourceMap.AddAll(_coasts, i => gameResources.GetTileCoastsTypeId(TileTypeId.Undefined, i, 0));
        // In these calls the index stands in for the seed. It is below the count that Variant
        // divides by, so it comes through unchanged and each model gets a number of its own.
        resourceMap.AddAll(_undefined, i => gameResources.GetTileTypeId(TileTypeId.Undefined, i));
        resourceMap.AddAll(_water, i => gameResources.GetTileTypeId(TileTypeId.Water, i));
        resourceMap.AddAll(_ruins, i => gameResources.GetTileDecorationTypeId(TileTypeId.Undefined, TileDecorationTypeId.Ruins, i));
        resourceMap.Add(gameResources.GetTileTypeId(TileTypeId.Ridge, 0), _ridgeBasement);

        for (var set = 0; set < _roads.Count; set++) AddRoads(_roads[set], set, isCapital: false);
        AddRoads(_capitalRoads, 0, isCapital: true);

        foreach (var (type, land) in _lands)
        {
            resourceMap.AddAll(land.BuildingPlaceholders, i => gameResources.GetTileBuildingPlaceholderTypeId(type, i, isNeutral: false));
            // The neutral placeholder takes the base number of its land and the others follow from
            // one above it, so the seed 0 passed here has no effect.
            resourceMap.Add(gameResources.GetTileBuildingPlaceholderTypeId(type, 0, isNeutral: true), land.NeutralPlaceholder);
            resourceMap.AddAll(land.BuildingBasements, i => gameResources.GetTileBuildingBasementTypeId(type, i));
            resourceMap.AddAll(land.Models, i => gameResources.GetTileTypeId(type, i));
            for (var group = 0; group < TileData.GroupCount; group++)
            {
                // A for loop has one variable for all its rounds, so the lambda captures a copy
                // that keeps the group of its own round.
                var groupId = group;
                resourceMap.AddAll(land.GetGroupData(group), i => gameResources.GetTilePatchTypeId(type, groupId, i));
            }
        }

        // Level 3 of the capital becomes 4003 and level 3 of set 0 becomes 4023. Levels start at 1
        // and list indexes at 0, hence the minus one.
        void AddRoads(IReadOnlyList<ObjectTemplate> levels, int set, bool isCapital)
        {
            for (var level = 1; level <= RoadLevels; level++)
            {
                resourceMap.Add(gameResources.GetTileRoadsTypeId(TileTypeId.Undefined, level, set, isCapital), levels[level - 1]);
            }
        }
    }

    /// <summary>
    /// The strict form of GetTileData, for counts that make sense only on land: it throws where the
    /// other gives null.
    /// </summary>
    private TileData Land(TileTypeId type) => GetTileData(type) ?? throw new ArgumentException($"{type} is no land to build on", nameof(type));

    /// <summary>The models of one kind of land.</summary>
    public sealed class TileData(HolderContent content, string land)
    {
        public const int GroupCount = 4;

        private readonly IReadOnlyList<ObjectTemplate>[] _subtiles =
            [.. Enumerable.Range(0, GroupCount).Select(group => content.Templates($"{land}.subtiles{group}"))];

        public IReadOnlyList<ObjectTemplate> Models { get; } = content.Templates(land + ".models");
        public IReadOnlyList<ObjectTemplate> BuildingPlaceholders { get; } = content.Templates(land + ".buildingPlaceholders");
        public IReadOnlyList<ObjectTemplate> BuildingBasements { get; } = content.Templates(land + ".buildingBasements");
        public ObjectTemplate NeutralPlaceholder { get; } = content.Template(land + ".neutralPlaceholder");

        /// <summary>
        /// A group out of range falls back to the models of group 0, whereas GetSubtilesCount
        /// answers 0 for it.
        /// </summary>
        public IReadOnlyList<ObjectTemplate> GetGroupData(int groupId) => _subtiles[groupId is > 0 and < GroupCount ? groupId : 0];

        /// <summary>0 for a group that there is not.</summary>
        public int GetSubtilesCount(int groupId) => groupId is >= 0 and < GroupCount ? _subtiles[groupId].Count : 0;
    }
}
