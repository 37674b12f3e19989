using System.Numerics;

namespace Brindlemor.Engine.Drawing;

/// <summary>What light, air and water are like at this moment for one camera. Sun: the way to it; without one things show their plain colours.</summary>
internal readonly record struct Air(Vector3? Sun, Vector3 Sky, Vector3 Haze, float FogEnd, float Wave, float Cloud, float Wind, float Shadows)
{
    public static Air Of(Camera camera)
    {
        var stage = camera.Stage;
        var now = stage.Time.Now;
        return new Air(
            SunOf(camera, stage.Scenery.Lights), Rgb(camera.Sky), Rgb(camera.Haze), camera.FogEnd,
            (float)(now * 0.9 % Math.Tau), (float)(now * 0.05 % Math.Tau), (float)(now * Math.PI % Math.Tau), camera.Shadows);
    }

    /// <summary>The light of the camera's own scene; scenes without one are lit by whatever shines.</summary>
    private static Vector3? SunOf(Camera camera, List<Light> lights)
    {
        if (lights.Count == 0) return null;
        var sun = lights[0];
        foreach (var light in lights)
        {
            if (light.Host.Scene != camera.Host.Scene) continue;
            sun = light;
            break;
        }
        return -Vector3.Transform(Vector3.UnitZ, sun.Host.WorldRotation);
    }

    private static Vector3 Rgb(Color color) => new Vector3(color.R, color.G, color.B) / 255;
}
