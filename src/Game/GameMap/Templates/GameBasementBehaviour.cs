/*
 * Gives views the named places on a cell's ground and on a building's yard. Bind fills them from
 * the names of the model's parts; before that the lists are empty and the pivots null. Dispose
 * hands back what hangs on certain places before the base class finishes. The two classes differ
 * there: the ground leaves its building alone, the yard releases it.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Templates;

/// <summary>The ground of a cell, with places for a building, for small things and for soldiers.</summary>
public class GameBasementBehaviour : GameResourceBehaviour, ITileBasementResource
{
    public override string TypeName => "TileBasement";

    public SceneObject? BuildingPivot { get; private set; }
    public IReadOnlyList<SceneObject> PropPivotsSmall { get; private set; } = [];
    public IReadOnlyList<SceneObject> PropPivotsMedium { get; private set; } = [];
    public IReadOnlyList<SceneObject> PropPivotsLarge { get; private set; } = [];
    public IReadOnlyList<SceneObject> UnitPivots { get; private set; } = [];

    public override void Bind()
    {
        // Takes the first match, so a part called "prop_pivot" would win if it came before the
        // real pivot.
        BuildingPivot = FindTransformByName("pivot");
        // Both keys must occur, in any order or case: "Prop_01_Small" lands here, but a plain
        // "prop_01" lands in none of the three lists.
        PropPivotsSmall = FindTransformsByName("prop", "small");
        PropPivotsMedium = FindTransformsByName("prop", "mid");
        PropPivotsLarge = FindTransformsByName("prop", "big");
        UnitPivots = FindTransformsByName("unit");
    }

    public override void ResetToDefaults()
    {
        base.ResetToDefaults();
        foreach (var child in Host.Children) child.SetLayerOfTree(Layer.Default);
    }

    // What stands on the building's place belongs to the view, which hands it back itself.
    protected override void Dispose(bool disposing)
    {
        // Only props are handed back; whatever stands on UnitPivots stays untouched, like the
        // building.
        ReleasePivotResources(PropPivotsSmall);
        ReleasePivotResources(PropPivotsMedium);
        ReleasePivotResources(PropPivotsLarge);
        base.Dispose(disposing);
    }
}

/// <summary>The yard under a building.</summary>
public sealed class GameTileBuildingBasement : GameResourceBehaviour, ITileBuildingBasement
{
    public override string TypeName => "TileBuildingBasement";

    public SceneObject? BuildingPivot { get; private set; }

    public override void Bind() => BuildingPivot = FindTransformByName("pivot");

    public override void ResetToDefaults()
    {
        base.ResetToDefaults();
        foreach (var child in Host.Children) child.SetLayerOfTree(Layer.Default);
    }

    protected override void Dispose(bool disposing)
    {
        if (BuildingPivot != null) ReleasePivotResources([BuildingPivot]);
        base.Dispose(disposing);
    }
}
