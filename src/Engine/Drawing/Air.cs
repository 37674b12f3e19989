using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>What light, air and water are like at this moment for one camera. Without a light things show their plain colours.</summary>
internal readonly record struct Air(
    Light? Light, Vector3 Sky, Vector3 Haze, float FogEnd, WaterPatterns Water, float Cloud, float Wind, float Shadows, float CastShadows)
{
    // Shadows are those that models bring along, cast ones those that the sun throws.

    /// <summary>The way to the sun.</summary>
    public Vector3 Sun => Light == null ? Vector3.UnitY : -Vector3.Transform(Vector3.UnitZ, Light.Host.WorldRotation);

    public static Air Of(Camera camera)
    {
        var stage = camera.Stage;
        var now = stage.Time.Now;
        var light = LightOf(camera, stage.Scenery.Lights);
        var cast = (light?.ShadowStrength ?? 0) * MathF.Min(camera.Shadows, 1);
        return new Air(
            light, Rgb(camera.Sky), Rgb(camera.Haze), camera.FogEnd,
            stage.Water, (float)(now * 0.05 % Math.Tau), (float)(now * Math.PI % (2 * Math.Tau)),
            // Where the sun throws shadows, those that models bring along would be a second one.
            camera.Shadows * (1 - cast), cast);
    }

    /// <summary>The light of the camera's own scene; scenes without one are lit by whatever shines.</summary>
    private static Light? LightOf(Camera camera, List<Light> lights)
    {
        foreach (var light in lights)
        {
            if (light.Host.Scene == camera.Host.Scene) return light;
        }
        return lights.Count > 0 ? lights[0] : null;
    }

    private static Vector3 Rgb(Color color) => new Vector3(color.R, color.G, color.B) / 255;
}
