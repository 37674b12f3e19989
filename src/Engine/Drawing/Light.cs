using Brindlemor.Engine.Scenes;

namespace Brindlemor.Engine.Drawing;

/// <summary>The sun: it shines along the z axis of its object, on everything that the cameras of its scene see.</summary>
public sealed class Light : Component, IAnimates
{
    /// <summary>How often shadows could come or go in a second.</summary>
    private const float FadeSpeed = 4;

    /// <summary>
    /// Whether what it shines on throws shadows. Nothing does from far away, where they are part of the models. One kind fades into the
    /// other.
    /// </summary>
    public bool CastsShadows { get; set; }

    /// <summary>The height of the ground on which they fall, as seen from what the sun hangs on.</summary>
    public float Ground { get; set; }

    /// <summary>Beyond this distance from the eye nothing throws a shadow.</summary>
    public float ShadowReach { get; set; } = 9;

    /// <summary>How much of its light is kept away where a shadow falls, from 0 to 1.</summary>
    internal float ShadowStrength { get; private set; }

    public void Animate(float seconds) =>
        ShadowStrength = CastsShadows ? MathF.Min(1, ShadowStrength + FadeSpeed * seconds) : MathF.Max(0, ShadowStrength - FadeSpeed * seconds);

    protected override void OnEnabled() => Stage.Scenery.Lights.Add(this);

    protected override void OnDisabled() => Stage.Scenery.Lights.Remove(this);
}
