using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>The sun: it shines along the z axis of its object, on everything that the cameras of its scene see.</summary>
public sealed class Light : Component
{
    /// <summary>Whether what it shines on throws shadows. Nothing does from far away, where they are part of the models.</summary>
    public bool CastsShadows { get; set; }

    protected override void OnEnabled() => Stage.Scenery.Lights.Add(this);

    protected override void OnDisabled() => Stage.Scenery.Lights.Remove(this);
}
