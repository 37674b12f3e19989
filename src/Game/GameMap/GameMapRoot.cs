/*
 * Builds the realm map, the world map and what goes with them by adding components to new scene
 * objects and initializing each at once; the realm map has to come first, since its view is handed
 * to the effects and the object manager.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameMap.World;

namespace Brindlemor.Game.GameMap;

/// <summary>Puts maps together.</summary>
public static class GameMapRoot
{
    public static IQuiltarMapView InitializeGameMap(SceneObject contentRoot, GameInfo gameInfo)
    {
        var root = contentRoot.AddChild("Map");
        var map = root.Add(new QuiltarMap());
        map.Initialize(gameInfo);
        // Borders and frames share the map's scene object and come after its initialization,
        // because the frames look up the views of their cells in it.
        root.Add(new QuiltarMapBorders()).Initialize(gameInfo, map);
        root.Add(new CapitalTileMapUiFrameCollection()).Initialize(gameInfo, map);
        root.Add(new BattleMapUiFrameCollection()).Initialize(gameInfo, map);
        return map;
    }

    public static IQuiltarWorldMapView InitializeWorldMap(SceneObject contentRoot, GameInfo gameInfo, IWorldMapUi mapUi)
    {
        var root = contentRoot.AddChild("Map");
        var map = root.Add(new WorldQuiltarMap());
        map.Initialize(gameInfo.Map, mapUi);
        root.Add(new WorldQuiltarMapBorders()).Initialize(gameInfo, map);
        return map;
    }

    /// <summary>What drifts over the land moves with it.</summary>
    public static void InitializeMapEffects(IQuiltarMapView mapView) =>
        mapView.ObjectsTransform.AddChild("Air").Add(new QuiltarMapEffects()).Initialize(mapView);

    public static IQuiltarMapObjectManager InitializeGameMapObjectsManager(SceneObject contentRoot, IQuiltarMapView mapView, GameInfo gameInfo)
    {
        // The manager gets a scene object of its own directly below the content root, so its link
        // to the map is the view passed in.
        var manager = contentRoot.AddChild("MapObjects").Add(new QuiltarMapObjectManager());
        manager.Initialize(gameInfo, mapView);
        return manager;
    }
}
