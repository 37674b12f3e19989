using System.Diagnostics.CodeAnalysis;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap.Objects;

/// <summary>The small things on the realm map: boxes to collect, chests, signs, the boards of garrisons, and what a building's shots reach.</summary>
public sealed class QuiltarMapObjectManager : TavroScenelet, IQuiltarMapObjectManager
{
    private const float RayLength = 100;

    private GameInfo _gameInfo = null!;
    private IQuiltarMapView _mapView = null!;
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
        get => _resourceBoxes.Enabled;
        set => _resourceBoxes.Enabled = _garrisonFrames.Enabled = value;
    }

    public void Initialize(GameInfo gameInfo, IQuiltarMapView mapView)
    {
        (_gameInfo, _mapView) = (gameInfo, mapView);
        var resources = RequireDependency<IGameResources>();
        _resourceBoxes = Host.AddChild().Add(new QuiltarMapResourceBoxCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _garrisonFrames = Host.AddChild().Add(new QuiltarMapGarrisonFrameCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _mapSigns = Host.AddChild().Add(new QuiltarMapSignViewCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _bonusChests = Host.AddChild().Add(new QuiltarMapBonusChestCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });
        _mapRadius = Host.AddChild().Add(new QuiltarMapRangeItemCollection { GameInfo = gameInfo, MapView = mapView, GameResources = resources });

        mapView.Changed += OnChanged;
        gameInfo.RealmStats.Synced += OnChanged;
        gameInfo.Map.ObjectChanged += OnChanged;
        gameInfo.Map.BonusChests.ObjectAdded += OnChanged;
        gameInfo.Map.BonusChests.ObjectRemoved += OnChanged;
        gameInfo.Map.MapSigns.ObjectAdded += OnChanged;
        gameInfo.Map.MapSigns.ObjectRemoved += OnChanged;
        gameInfo.UnitManager.Groups.ObjectAdded += OnArmyChanged;
        gameInfo.UnitManager.Groups.ObjectChanged += OnArmyChanged;
        gameInfo.UnitManager.Groups.ObjectRemoved += OnArmyChanged;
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
        if (Hitbox.Pick(Stage, ray, RayLength, Layer.MapObject) is { } hit && hit.Point.Y >= Host.WorldPosition.Y)
            mapObject = hit.Object.GetInParents<IMapObject>(includeInactive: false);
        return mapObject != null;
    }

    /// <summary>Takes everything off the map.</summary>
    public void Dispose()
    {
        if (!IsDestroyed) Host.Destroy();
    }

    protected override void OnDestroyed()
    {
        if (_mapView == null) return;
        _mapView.Changed -= OnChanged;
        _gameInfo.RealmStats.Synced -= OnChanged;
        _gameInfo.Map.ObjectChanged -= OnChanged;
        _gameInfo.Map.BonusChests.ObjectAdded -= OnChanged;
        _gameInfo.Map.BonusChests.ObjectRemoved -= OnChanged;
        _gameInfo.Map.MapSigns.ObjectAdded -= OnChanged;
        _gameInfo.Map.MapSigns.ObjectRemoved -= OnChanged;
        _gameInfo.UnitManager.Groups.ObjectAdded -= OnArmyChanged;
        _gameInfo.UnitManager.Groups.ObjectChanged -= OnArmyChanged;
        _gameInfo.UnitManager.Groups.ObjectRemoved -= OnArmyChanged;
    }

    private void OnChanged(object? sender, EventArgs args) => UpdateView();

    /// <summary>A box makes room for the army below it.</summary>
    private void OnArmyChanged(object? sender, EventArgs args) => _resourceBoxes.UpdateView();
}
