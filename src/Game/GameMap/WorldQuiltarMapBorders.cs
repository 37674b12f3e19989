using System.Numerics;
using Brindlemor.Engine.Drawing;

namespace Brindlemor.Game.GameMap;

/// <summary>The borders on the map of the whole world: flat strips in the colours of friend and foe.</summary>
public sealed class WorldQuiltarMapBorders : MapBorders<IQuiltarWorldTileView>
{
    // Just above the cells, with which they would flicker.
    private static readonly Vector3 AboveCell = new(0, 0.001f, 0);

    private protected override void ShowBorder(TileInfo tile, int side, BorderPiece border)
    {
        var place = TavroTileHelpers.CalcTilePosition3d(tile) + AboveCell;
        border.Wall.Show(GameResources, GameResources.GetWorldMapBorderTypeId(), BordersRoot, TurnTo(side), place: place);
        border.Wall.Model?.RootTransform?.Get<MeshPart>()?.Material = GameResources.GetOwnerMaterial(tile.UserId);
    }
}
