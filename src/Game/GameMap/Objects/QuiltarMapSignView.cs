/*
 * Puts a sign on the tiles that have a MapSign: the collection picks the tiles and creates the
 * views, and a view gives its object type and stands at basement height.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>A sign that a player has put up for others to read.</summary>
public sealed class QuiltarMapSignView : QuiltarMapObject, IMapSignObject
{
    protected override ObjectTypeId ObjectType => ObjectTypeId.MapSign;
    protected override Vector3 Offset => new(0, TavroTileHelpers.BasementHeight, 0);
}

public sealed class QuiltarMapSignViewCollection : QuiltarMapObjectCollection<IMapSignObject>
{
    protected override string GetName() => "MapSignView";

    protected override SceneObject CreateViewScenode() => new("MapSignView") { Layer = Layer.MapObject };

    protected override GameView CreateView(SceneObject scenode) => scenode.Add(new QuiltarMapSignView { MapView = MapView, GameResources = GameResources });

    /// <summary>
    /// Neither the tile's owner nor the display mode counts here, unlike for the resource boxes.
    /// </summary>
    protected override bool IsObjectVisible(TileInfo tile) => tile.MapSign != null;
}
