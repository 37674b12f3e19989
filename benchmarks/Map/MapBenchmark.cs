/*
 * Runs the game's own map through a series of races: still, scrolling, zoomed out, and with moving
 * armies both still and scrolling. One scroll action serves the scrolling races and shares its way
 * and the parade with them, so each race goes on where the last one stopped. TakeBare copies the
 * view once at the start and again when the armies have arrived.
 */
using System.Diagnostics;
using System.Numerics;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Engine.Drawing;
using Brindlemor.Game.GameControllers;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks.Map;

/// <summary>The real game on its map: at rest, and along a fixed way over the land, beside the bare picture of the same view.</summary>
internal static class MapBenchmark
{
    private const float FrameTime = 1 / 60f;

    public static void Run() => Visit.Repeat("map", 2, static game =>
    {
        for (var i = 0; i < 120; i++) game.Window.Frame(FrameTime);
        var (controller, map) = (game.Controller, game.Controller.View);
        var bare = TakeBare(game);
        FrameRace.Run("still", () => game.Window.Frame(FrameTime), bare.Frame);

        var (home, way) = (map.Offset, 0f);
        Parade? parade = null;
        // The parade is empty in the first scrolling races and set later, so the same action then
        // moves the armies too.
        Action scroll = () =>
        {
            parade?.Step();
            way += 0.02f;
            // A circle of radius 4 that starts at home: after half a round the map is 8 away, and
            // after about 314 frames it is back.
            map.Offset = home + 4 * new Vector2(MathF.Sin(way), 1 - MathF.Cos(way));
            controller.UpdateMapView();
            game.Window.Frame(FrameTime);
        };
        FrameRace.Run("scrolling", scroll, bare.Frame);
        controller.SetCameraDistance(GameController.MaximumCameraDistance);
        FrameRace.Run("scrolling, zoomed out", scroll, bare.Frame);

        // Back to the start for the second bare picture, but still at the largest camera distance.
        map.Offset = home;
        controller.UpdateMapView();
        parade = new Parade(GameInfo.Instance!, GameInfo.Instance!.Map.CapitalTileId);
        // Gives the new armies half a second of frames before the bare program copies them.
        for (var i = 0; i < 30; i++) game.Window.Frame(FrameTime);
        bare = TakeBare(game);
        FrameRace.Run("40 armies on the move", () =>
        {
            parade.Step();
            game.Window.Frame(FrameTime);
        }, bare.Frame);
        FrameRace.Run("the same, scrolling", scroll, bare.Frame);
        Console.WriteLine($"  {Process.GetCurrentProcess().PeakWorkingSet64 / 1_000_000} MB of memory at most");
    });

    /// <summary>What the player sees now, and nothing else.</summary>
    private static BareProgram TakeBare(Visit game)
    {
        // Throws if no camera has this tag. A missing light is allowed and gives a bare picture in
        // plain colours.
        var camera = game.Stage.Cameras.First(camera => camera.Host.Tag == "MainCamera");
        var land = game.Controller.View.ObjectsTransform.Parent!.Parent!;
        var bare = new BareProgram(land, camera, camera.Host.Parent!.GetInChildren<Light>());
        Console.WriteLine($"  {bare.Instances} instances with {bare.Triangles} triangles are in view");
        return bare;
    }
}
