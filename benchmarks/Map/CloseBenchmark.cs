/*
 * Fills two neighbouring cells with people, moves the camera close to the first and races the
 * engine against bare draw calls, with shadows on both sides. Run places the groups before it
 * makes the view of the people, and takes the bare program last, after two seconds of frames, so
 * that it copies a finished scene.
 */
using System.Numerics;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameUnits;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;

namespace Brindlemor.Benchmarks.Map;

/// <summary>What a cell with 150 people costs, seen from close up with shadows, beside its bare picture with the same passes.</summary>
internal static class CloseBenchmark
{
    /// <summary>
    /// Has to be divisible by the two cells times the five kinds, or whole-number division drops
    /// the rest: 150 / 2 / 5 makes 15 of each kind in a cell.
    /// </summary>
    private const int People = 150;

    private static readonly UnitTypeId[] Kinds = [UnitTypeId.Warrior, UnitTypeId.Archer, UnitTypeId.Wizard, UnitTypeId.Cavalry, UnitTypeId.Spy];

    public static void Run()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "Close");
        var map = new MapStage(stage);
        // Half of them on the cell that is looked at, the others on the next one.
        TileId[] cells = [SampleLand.Capital, TileHelpers.GetTileNeighborId(SampleLand.Capital, 1)];
        foreach (var (i, cell) in cells.Index())
        {
            map.World.UnitManager.Groups.AddOrUpdate(new UnitGroupData
            {
                Id = 100 + i, Version = 1, UserId = SampleLand.Player, Position = cell,
                Units = new UnitArray([.. Kinds.Select(kind => new UnitTypeCountPair(kind, People / cells.Length / Kinds.Length))]),
            }, 1);
        }
        var people = GameUnitsRoot.InitializeUnitTileManager(map.Content, map.World, map.Map);
        // The people stay off until the display mode, the camera and the tiles are set. The
        // armies' view stays off for the whole run.
        people.Enabled = false;
        map.Armies.Enabled = false;
        map.Map.DisplayMode = GameViewModeId.TileView;
        map.LookAt(SampleLand.Capital, 3.4f);
        map.Camera.Host.Rotation = Turn.Euler(35, 0, 0);
        // Replaces the placement by LookAt with a steeper one that aims 0.2 above the ground. The
        // tiles in view depend on the camera, so the map's view is updated again afterwards.
        map.Camera.Host.Position = new Vector3(0, 0.2f, 0) - 3.4f * Vector3.Transform(Vector3.UnitZ, map.Camera.Host.Rotation);
        map.Map.UpdateView(map.Camera, releaseInvisibleTiles: true);
        people.Enabled = true;
        var sun = map.Content.GetInChildren<Light>()!;
        // Has to be set before the bare program is made, which otherwise leaves out its shadow
        // pass.
        sun.CastsShadows = true;
        for (var i = 0; i < 120; i++) window.Frame(1 / 60f);

        var bare = new BareProgram(map.Content, map.Camera, sun);
        Console.WriteLine($"{people.Sum(view => view.Count())} people; {bare.Instances} instances with {bare.Triangles} triangles are in view");
        FrameRace.Run("close-up", () => window.Frame(1 / 60f), bare.Frame);
    }
}
