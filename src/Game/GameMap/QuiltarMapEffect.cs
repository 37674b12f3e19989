using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.GameMap;

/// <summary>
/// Something that drifts over the land, as mist or leaves do: some clouds of it, each over another cell that is shown. When one has lived
/// long enough it fades, and begins anew elsewhere.
/// </summary>
public sealed class QuiltarMapEffect : Component, ISteps
{
    private readonly List<EffectData> _effectList = new(8);
    private IGameResources _gameResources = null!;
    private ITileMapView _mapView = null!;
    private int _quality = -1;

    public required int ResourceType { get; init; }

    /// <summary>How many there are for 100 cells, at the lowest quality of graphics. The others show twice and three times as many.</summary>
    public float EffectDensity { get; init; } = 4;

    /// <summary>How fast they drift at most, in map units a second.</summary>
    public float EffectVelocity { get; init; } = 0.1f;

    /// <summary>All go the same way, else each its own.</summary>
    public bool UseWindDirection { get; init; }

    public void Initialize(IGameResources gameResources, ITileMapView mapView) => (_gameResources, _mapView) = (gameResources, mapView);

    public void Step(float seconds)
    {
        if (_quality != Stage.Device.Quality && !_mapView.VisibleTileRect.IsEmpty) MakeEffects();
        for (var i = 0; i < _effectList.Count; i++)
        {
            var effect = _effectList[i];
            effect.Resource.Position += effect.Velocity * seconds;
            effect.Lifetime -= seconds;
            if (effect.Lifetime <= 0)
            {
                effect.Cloud.Stop();
                // What is in the air comes down first.
                if (!effect.Cloud.AnyAlive) effect = SpawnEffect(effect.Resource, effect.Cloud);
            }
            _effectList[i] = effect;
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var effect in _effectList) effect.Resource.Dispose();
    }

    private int CalcEffectsCount() => (int)MathF.Ceiling(EffectDensity * (1 + _quality) * _mapView.VisibleTileRect.TileCount / 100);

    private void MakeEffects()
    {
        _quality = Stage.Device.Quality;
        var count = CalcEffectsCount();
        for (var i = _effectList.Count - 1; i >= count; i--)
        {
            _effectList[i].Resource.Dispose();
            _effectList.RemoveAt(i);
        }
        while (_effectList.Count < count)
        {
            var resource = _gameResources.GetResource(ResourceType);
            resource.ParentTransform = Host;
            _effectList.Add(SpawnEffect(resource, resource.RootTransform!.Get<Particles>()!));
        }
    }

    private EffectData SpawnEffect(ITavroResource resource, Particles cloud)
    {
        var random = Stage.Random;
        var rect = _mapView.VisibleTileRect;
        _mapView.Model!.CalcTilePosition(new TileId(random.Next(rect.Min.X, rect.Max.X + 1), random.Next(rect.Min.Y, rect.Max.Y + 1)), out var x, out var y);
        resource.Position = TavroTileHelpers.Tile2TavroPosition(new Vector2(x, y), resource.Position.Y);
        cloud.Play();
        var speed = EffectVelocity * (0.5f + 0.5f * random.NextSingle());
        var way = UseWindDirection ? GameViewConstants.WindDirection : Vector3.Transform(Vector3.UnitZ, Engine.Turn.Yaw(360 * random.NextSingle()));
        return new EffectData(resource, cloud, way * speed, random.Next(30, 120));
    }

    private record struct EffectData(ITavroResource Resource, Particles Cloud, Vector3 Velocity, float Lifetime);
}
