/*
 * Races the frames of the real world map against those of a BareProgram made from the same
 * content, first at rest and then while scrolling. Run loads the scene, fills the map from
 * CreateWorld and lets some frames pass before it builds the bare program, which both races share.
 * CreateWorld works out each tile from its position alone, so every run shows the same land.
 */
using System.Diagnostics;
using System.Numerics;
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameUi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;

namespace Brindlemor.Benchmarks.Map;

/// <summary>The map of a world of 250,000 cells, seen from as far away as the player can go, beside its bare picture.</summary>
internal static class WorldBenchmark
{
    private const int Side = 500;
    private const float Farthest = 20;

    private static readonly TileTypeId[] Lands =
    [
        TileTypeId.FarmingLand, TileTypeId.Forest, TileTypeId.Hills, TileTypeId.Mountains,
        TileTypeId.Swamp, TileTypeId.Desert, TileTypeId.Jungle, TileTypeId.Water,
    ];

    public static void Run()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "World");
        // The realm map only lends its models.
        new MapStage(stage).Content.Active = false;
        // Loading advances with the frames of the stage, so the loop below has to drive them; the
        // roots are read only once it is done.
        var scene = stage.Scenes.Load("WorldMap");
        while (!scene.IsDone) stage.Frame(0);
        var content = scene.Scene!.Roots[0];
        var (camera, sun) = (content.GetInChildren<Camera>()!, content.GetInChildren<Light>()!);
        camera.OrthographicSize = Farthest;

        var map = GameMapRoot.InitializeWorldMap(content, CreateWorld(stage.Clock), new NoUi());
        map.UpdateView(camera, releaseInvisibleTiles: true);
        for (var i = 0; i < 30; i++) window.Frame(1 / 60f);
        var bare = new BareProgram(content, camera, sun);
        Console.WriteLine($"{Side * Side} cells; {bare.Instances} instances with {bare.Triangles} triangles are in view");
        FrameRace.Run("still", () => window.Frame(1 / 60f), bare.Frame);
        var way = 0f;
        FrameRace.Run("scrolling", () =>
        {
            // Moves on a circle of radius 12 around (0, 12), in about 314 frames a round. The sine
            // is worked out first and advances way, so the cosine already sees the new value.
            map.Offset = 12 * new Vector2(MathF.Sin(way += 0.02f), 1 - MathF.Cos(way));
            map.UpdateView(camera, releaseInvisibleTiles: true);
            window.Frame(1 / 60f);
        }, bare.Frame);
        // The peak covers the whole process, with loading and both races.
        Console.WriteLine($"Peak memory {Process.GetCurrentProcess().PeakWorkingSet64 / 1_000_000} MB");
    }

    private static GameInfo CreateWorld(TimeProvider clock)
    {
        var size = new TileIdRect(0, 0, Side - 1, Side - 1);
        var player =
            new UserInfoData { Id = 1, Relation = UserRelationTypeId.Player, RealmInfo = new UserRealmInfo { Capital = new TileId(Side / 2, Side / 2) } };
        var world = new GameInfo(player, new WorldInfo { Id = 1, Size = size }, 1, clock);
        // Land changes every 6 cells across and 5 down: (13, 11) gives 2 + 2 * 3 = 8, modulo 8 the
        // first entry, FarmingLand. In each square of 12 by 12 cells, the 5 by 5 in the low corner
        // have an owner, who depends on x alone: (25, 3) belongs to user 2 + 2 = 4. Owners start
        // at 2, so the player has no tile.
        world.Map.AddOrUpdate(size.Select(cell => new TileInfoData
        {
            Id = 1 + cell.X + cell.Y * Side,
            Position = cell,
            Seed = (cell.X * 31 + cell.Y * 17) % 100,
            Type = Lands[(cell.X / 6 + cell.Y / 5 * 3) % Lands.Length],
            // Realms of some twenty cells, so that there are borders everywhere.
            UserId = cell.X % 12 < 5 && cell.Y % 12 < 5 ? 2 + cell.X / 12 : UserIds.Nobody,
        }), 1);
        return world;
    }

    /// <summary>The benchmark looks at the land alone.</summary>
    private sealed class NoUi : IWorldMapUi
    {
        /// <summary>
        /// A getter that throws shows at once if the map starts to need this part of the interface;
        /// only Tooltip may be asked for, and gives null.
        /// </summary>
        public IWorldUi_Frames WorldMapFrames => throw new NotSupportedException();
        public INotificationService Notifications => throw new NotSupportedException();
        public IChatService Chat => throw new NotSupportedException();
        public IUiUnitViewManager ArmyManager => throw new NotSupportedException();
        public IUiTooltip? Tooltip => null;

        public void ShowTileInfo(TileId tileId)
        {
        }

        public void UpdateFrames()
        {
        }

        public void SetDisplayMode(UiDisplayMode displayMode)
        {
        }
    }
}
