using Brindlemor.Engine.Scenes;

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

    /// <summary>The people who are seen when a cell is shown from close up.</summary>
    public static IUnitTileViewManager InitializeUnitTileManager(SceneObject contentRoot, GameInfo gameInfo, IQuiltarMapView mapView)
    {
        var manager = contentRoot.AddChild("UnitsTile").Add(new UnitTileViewManager());
        manager.Initialize(gameInfo, mapView);
        return manager;
    }
}
