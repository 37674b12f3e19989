using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>The roads of a cell. Alone it shows the middle piece; the sides are switched on one by one.</summary>
public sealed class GameRoadsBehaviour : GameResourceBehaviour, ITileRoadsResource
{
    /// <summary>The middle, then the pieces of sides 0 to 5.</summary>
    private static readonly string[] Pieces = ["center_road", "road_side_04", "road_side_03", "road_side_02", "road_side_01", "road_side_06", "road_side_05"];

    private SceneObject?[] _roads = [];

    public override string TypeName => "TileRoads";

    public override void Bind() => _roads = [.. Pieces.Select(FindTransformByName)];

    public bool SetSideEnabled(int sideIndex, bool enabled)
    {
        if (sideIndex < 0 || sideIndex + 1 >= _roads.Length || _roads[sideIndex + 1] is not { } road || road.Active == enabled) return false;
        road.Active = enabled;
        return true;
    }

    public void SetMaterial(Material material)
    {
        foreach (var road in _roads) road?.Get<MeshPart>()?.Material = material;
    }

    public override void ResetToDefaults()
    {
        base.ResetToDefaults();
        for (var i = 0; i < _roads.Length; i++) _roads[i]?.Active = i == 0;
    }
}
