/*
 * Creates the managers that show armies and routes, each on a named child of its own under the
 * given content root. A manager is added to its object first and initialised after that, so that
 * it has a host when it looks for dependencies and subscribes to the game. Nothing checks for an
 * earlier manager: a second call adds another one with its own subscriptions.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameUnits.World;

namespace Brindlemor.Game.GameUnits;

/// <summary>Puts armies on maps.</summary>
public static class GameUnitsRoot
{
    public static IUnitMapViewManager InitializeUnitGroupManager(SceneObject contentRoot, GameInfo gameInfo, IQuiltarMapView mapView)
    {
        var manager = contentRoot.AddChild("UnitGroup").Add(new UnitMapViewManager());
        manager.Initialize(gameInfo, mapView);
        return manager;
    }

    public static IWorldUnitViewManager InitializeWorldUnitManager(SceneObject contentRoot, GameInfo gameInfo, IQuiltarWorldMapView mapView)
    {
        var manager = contentRoot.AddChild("Units").Add(new WorldUnitViewManager());
        manager.Initialize(gameInfo, mapView);
        return manager;
    }

    public static void InitializeWorldRoutManager(SceneObject contentRoot, GameInfo gameInfo, IQuiltarWorldMapView mapView) =>
        contentRoot.AddChild("WorldRouts").Add(new WorldRouteViewManager()).Initialize(gameInfo, mapView);

    /// <summary>The people who are seen when a cell is shown from close up.</summary>
    public static IUnitTileViewManager InitializeUnitTileManager(SceneObject contentRoot, GameInfo gameInfo, IQuiltarMapView mapView)
    {
        var manager = contentRoot.AddChild("UnitsTile").Add(new UnitTileViewManager());
        // From here on cells that are added get a view. Those already shown get theirs only when
        // Enabled goes from false to true.
        manager.Initialize(gameInfo, mapView);
        return manager;
    }
}
