using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameUnits.Marks;

/// <summary>A mark on the ground of a cell, in a colour of its own.</summary>
internal sealed class GroundMark(TileId position, ObjectTypeId type, Vector3 place) : IDisposable
{
    private ModelSlot _model;

    public TileId Position => position;
    public bool IsShown => _model.Model != null;
    public SceneObject? Root => _model.Model?.RootTransform;

    /// <summary>What a mark that the game puts on a cell lies on.</summary>
    public static Vector3 PlaceOn(TileMap map, TileId position) => TavroTileHelpers.CalcTileBasementPosition3d(map, position) + new Vector3(0, 0.05f, 0);

    public void Show(IGameResources resources, SceneObject parent) => _model.Show(resources, resources.GetObjectTypeId(type), parent, place: place);

    /// <summary>Marks are used again for others, so their look is set whenever they are shown.</summary>
    public void Paint(Material? material, float alpha = 1)
    {
        if (Root?.Get<MeshPart>() is not { } shape) return;
        shape.Material = material ?? Material.Plain;
        shape.Alpha = alpha;
    }

    public void Dispose() => _model.Release();
}
