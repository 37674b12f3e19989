using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>The sun: it shines along the z axis of its object, on everything that the cameras of its scene see.</summary>
public sealed class Light : Component
{
    protected override void OnEnabled() => Stage.Scenery.Lights.Add(this);

    protected override void OnDisabled() => Stage.Scenery.Lights.Remove(this);
}
