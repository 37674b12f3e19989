/*
 * Builds and refreshes the five collections of small things on the realm map, and finds the one
 * under a ray. Initialize has to run first, since it creates the collections that the properties
 * and UpdateView rely on. After that, changes in the map, the realm's stats, chests and signs
 * refresh all five, while changes in unit groups refresh only the boxes. Destroying the host ends
 * the subscriptions.
 */
using System.Diagnostics.CodeAnalysis;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>The small things on the realm map: boxes to collect, chests, signs, the boards of garrisons, and what a building's shots reach.</summary>
public sealed class QuiltarMapObjectManager : TavroScenelet, IQuiltarMapObjectManager
{
    private const float RayLength = 100;

    private readonly Subscriptions _heard = new();
    private QuiltarMapResourceBoxCollection _resourceBoxes = null!;
    private QuiltarMapGarrisonFrameCollection _garrisonFrames = null!;
    private QuiltarMapSignViewCollection _mapSigns = null!;
    private QuiltarMapBonusChestCollection _bonusChests = null!;
    private QuiltarMapRangeItemCollection _mapRadius = null!;

    public IMapObjectCollection<IResourceBox> ResourceBoxes => _resourceBoxes;
    public IMapObjectCollection<IBonusChestObject> BonusChests => _bonusChests;
    public IMapObjectCollection<IMapSignObject> MapSigns => _mapSigns;
    public IMapObjectCollection<IMapObject> GarrisonFrames => _garrisonFrames;
    public IMapRange MapRadiusView => _mapRadius;

    /// <summary>Boxes and boards come and go with it; signs, chests and ranges stay.</summary>
    public bool Enabled
    {
        // The boxes answer for the boards too, which holds as long as both are switched only
        // through this setter.
        get => _resourceBoxes.Enabled;
        set => _resourceBoxes.Enabled = _garrisonFrames.Enabled = value;
    }

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        var resources = RequireDependency<IGameResources>();
        // Each collection gets a child object of its own, because it renames its host after itself
        // when created.
        _resourceBoxes = Host.AddChild().Add(new QuiltarMapResourceBoxCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _garrisonFrames = Host.AddChild().Add(new QuiltarMapGarrisonFrameCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _mapSigns = Host.AddChild().Add(new QuiltarMapSignViewCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _bonusChests = Host.AddChild().Add(new QuiltarMapBonusChestCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _mapRadius = Host.AddChild().Add(new QuiltarMapRangeItemCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });

        var map = gameInfo.Map;
        // Subscribed after the collections exist, because the handlers use them without a null
        // check.
        _heard.Changed(mapView, UpdateView);
        _heard.Synced(gameInfo.RealmStats, UpdateView);
        _heard.Changed(map, _ => UpdateView());
        _heard.Added(map.BonusChests, _ => UpdateView());
        _heard.Removed(map.BonusChests, _ => UpdateView());
        _heard.Added(map.MapSigns, _ => UpdateView());
        _heard.Removed(map.MapSigns, _ => UpdateView());
        // A box makes room for the army below it.
        _heard.Any(gameInfo.UnitManager.Groups, _ => _resourceBoxes.UpdateView());
    }

    public void UpdateView()
    {
        _resourceBoxes.UpdateView();
        _garrisonFrames.UpdateView();
        _mapSigns.UpdateView();
        _bonusChests.UpdateView();
        _mapRadius.UpdateView();
    }

    public bool Raycast(Ray ray, [NotNullWhen(true)] out IMapObject? mapObject)
    {
        mapObject = null;
        // Only hits at or above the height of this object count. The ray may strike a part of a
        // model, so the thing itself is looked up among the parents; a hit without an active one
        // gives false. Chests are created on this layer, boards on Layer.Unit.
        if (Hitbox.Pick(Stage, ray, RayLength, Layer.MapObject) is { } hit && hit.Point.Y >= Host.WorldPosition.Y)
            mapObject = hit.Object.GetInParents<IMapObject>(includeInactive: false);
        return mapObject != null;
    }

    /// <summary>Takes everything off the map.</summary>
    public void Dispose()
    {
        // The check allows a second call, or one after the scene has already destroyed this
        // object.
        if (!IsDestroyed) Host.Destroy();
    }

    protected override void OnDestroyed() => _heard.End();
}
