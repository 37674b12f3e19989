/*
 * Puts together the fixed part of the map scene: a tilted camera, the sun, and the
 * GameMapBehaviour that adjusts this camera by its height.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Eye, light and air of the realm map. The map itself is built from the world.</summary>
internal static class GameMapScene
{
    private static readonly Vector3 SunLight = new(0.62f, -0.74f, 0.36f);

    public static SceneObject Build()
    {
        var root = new SceneObject("GameMap");
        var eye = root.AddChild("Camera");
        eye.Tag = "MainCamera";
        eye.Rotation = Turn.Euler(30, 0, 0);
        // Backs off 8 units against the line of sight, so the camera looks at the origin: with a
        // tilt of 30 degrees it stands 4 up and about 6.93 back.
        eye.Position = -8 * Vector3.Transform(Vector3.UnitZ, eye.Rotation);
        var camera = eye.Add(new Camera { Near = 2, Far = 60, Sky = Color.Parse("#F7E6C6"), Haze = Color.Parse("#C3D9BC") });
        eye.Add(new GameCameraBehaviour());

        var sun = root.AddChild("Sun");
        sun.Rotation = Turn.Look(SunLight);
        sun.Add(new Light { Ground = TavroTileHelpers.BasementHeight });
        root.Add(new GameMapBehaviour { MainCamera = camera });
        return root;
    }
}
