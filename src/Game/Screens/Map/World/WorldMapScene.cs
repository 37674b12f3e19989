/*
 * Builds the scene of the world map in code: a camera that looks straight down, a sun, and the
 * behaviour that ties the scene to WorldMapState.
 */
using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>An eye straight above the world, and its light.</summary>
internal static class WorldMapScene
{
    /// <summary>
    /// The slant is reckoned from this height too, and the ground at 0 lies 30 away, between the
    /// near plane at 1 and the far one at 60.
    /// </summary>
    private const float Height = 30;
    /// <summary>
    /// Lies between the limits of 5 and 20 that the gestures of WorldMapState keep.
    /// </summary>
    private const float FirstSize = 8.2f;

    private static readonly Vector3 SunLight = new(0.62f, -0.74f, 0.36f);

    public static SceneObject Build()
    {
        var root = new SceneObject("WorldMap");
        var eye = root.AddChild("Camera");
        eye.Tag = "MainCamera";
        eye.Rotation = Turn.Euler(90, 0, 0);
        eye.Position = new Vector3(0, Height, 0);
        eye.Add(new Camera
        {
            Orthographic = true,
            OrthographicSize = FirstSize,
            Slant = 0.62f,
            SlantFrom = Height - TavroTileHelpers.RootHeight,
            Near = 1,
            Far = 60,
            Sky = Color.Parse("#52A7B2"),
        });
        var sun = root.AddChild("Sun");
        sun.Rotation = Turn.Look(SunLight);
        sun.Add(new Light());
        root.Add(new WorldMapBehaviour());
        return root;
    }
}
