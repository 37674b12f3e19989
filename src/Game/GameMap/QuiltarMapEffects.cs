/*
 * Adds two drifting layers, mist and leaves, under one child object and binds both to the given
 * map view. The mist keeps the effect's own density and velocity, while the leaves set theirs.
 */
namespace Brindlemor.Game.GameMap;

/// <summary>What is in the air over the realm map.</summary>
public sealed class QuiltarMapEffects : TavroScenelet
{
    public void Initialize(IQuiltarMapView mapView)
    {
        var resources = RequireDependency<IGameResources>();
        var root = Host.AddChild("Effects");
        Add(new QuiltarMapEffect { ResourceType = resources.GetObjectTypeId(ObjectTypeId.MapMist), UseWindDirection = true });
        Add(new QuiltarMapEffect
        {
            ResourceType = resources.GetObjectTypeId(ObjectTypeId.MapLeaves),
            EffectDensity = 8,
            EffectVelocity = 0.2f,
            UseWindDirection = true,
        });

        // The effect joins the scene first, so it already has its host when Initialize runs.
        void Add(QuiltarMapEffect effect) => root.Add(effect).Initialize(resources, mapView);
    }
}
