/*
 * Stages a battle between two equally strong armies on the realm map, lets it run until it has
 * settled and then races the engine's frames against plain draw calls for the same view. Run
 * builds the map first, because the battle's view and field take their world and resources from
 * it, and syncs the rules made by Reach before the field exists. Describe supplies the battle,
 * with one result of Army for each side.
 */
using Brindlemor.Benchmarks.Drawing;
using Brindlemor.Benchmarks.Map;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.GameBattle;
using Brindlemor.Game.Screens.Battle;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Rules;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;

namespace Brindlemor.Benchmarks.Battle;

/// <summary>The largest battle that there can be, over the realm map, beside its bare picture: more soldiers than these find no room on the field.</summary>
internal static class BattleBenchmark
{
    private const float FrameTime = 1 / 60f;

    public static void Run()
    {
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += static (_, text) => Console.WriteLine(text);
        using var window = new Window(stage, "Battle");
        var map = new MapStage(stage);
        map.LookAt(SampleLand.Capital);
        map.World.Rules.Sync(new GameRulesData { UnitEstimations = new UnitEstimations { TypeEstimations = [.. Enum.GetValues<UnitTypeId>().Select(Reach)] } });

        var loading = stage.Scenes.Load("GameAutoBattle");
        while (!loading.IsDone) window.Frame(0);
        var view = loading.Scene!.Roots[0].Get<GameAutoBattleBehaviour>()!;
        var camera = view.MapPlane.GetInChildren<Camera>()!;
        (camera.Clear, camera.Depth) = (Clear.Sky, 10);
        // The root's own camera gets a depth one above that of the field's camera, 11 against 10,
        // so the two keep a fixed order.
        loading.Scene.Roots[0].Get<Camera>()!.Depth = 11;
        // As the battle's screen does it: the map is covered.
        map.Content.Active = false;
        var battle = map.World.TaskManager.Battles.AddOrUpdate(Describe(), 2)!;
        view.Prepare(battle, map.World, map.Resources, camera);
        using var field = GameBattleRoot.InitializeAutoBattle(view.MapPlane, battle, map.World, map.Resources, view);
        // Runs for at least 180 frames, three seconds of battle, and longer while pictures are
        // still loading. The bare program copies what it finds at the next step, so a shorter run
        // could leave things out of the comparison.
        for (var i = 0; i < 180 || window.IsLoadingPictures; i++) window.Frame(FrameTime);

        var bare = new BareProgram(view.MapPlane, camera, view.MapPlane.GetInChildren<Light>());
        Console.WriteLine(
            $"{view.MapPlane.GetAllInChildren<Painted>().Count()} things, {bare.Instances} instances with {bare.Triangles} triangles are in view");
        FrameRace.Run("fighting", () => window.Frame(FrameTime), bare.Frame);
    }

    /// <summary>
    /// One level with five stats for each unit type. The first stat is 4 for archers, 3 for wizards
    /// and 1 for other types; the remaining four are 1.
    /// </summary>
    private static UnitTypeEstimations Reach(UnitTypeId unit) => new()
    {
        LevelEstimations =
            [new UnitLevelEstimations { Level = 1, Stats = [unit switch { UnitTypeId.Archer => 4, UnitTypeId.Wizard => 3, _ => 1 }, 1, 1, 1, 1] }],
    };

    /// <summary>
    /// With 3000 of 3600 left, 600 have passed, which is well beyond the preparation of 5.
    /// </summary>
    private static UnitBattleData Describe() => new()
    {
        Id = 1,
        Status = TaskStatusId.InProgress,
        UserId = SampleLand.Player,
        TargetUserId = SampleLand.Enemy,
        InitialPosition = SampleLand.Capital,
        TargetPosition = new TileId(10, 7),
        PreparationTime = 5,
        TotalTime = 3600,
        TimeLeft = 3000,
        State = new BattleState { ArmyState = Army(), TargetArmyState = Army(), WallState = new BattleWallState { Health = 100 } },
    };

    private static BattleArmyState Army()
    {
        // Slot 0 stays empty and six slots hold 400 each, so a side has 2400 soldiers and the
        // field 4800. The initial and the current numbers share one array, but each call makes new
        // arrays, so the two sides share none.
        int[] units = [0, 400, 400, 400, 400, 400, 400], heroes = [0, 1, 0, 0, 1, 1, 0, 1];
        // The enum's values serve as indices, so the array is as long as the enum has values; a
        // value beyond that count would fall outside it.
        var buildings = new int[Enum.GetValues<TileBuildingId>().Length];
        buildings[(int)TileBuildingId.Palace] = buildings[(int)TileBuildingId.Garrison] = 1;
        buildings[(int)TileBuildingId.Watchtower] = 3;
        return new BattleArmyState
        {
            Score = 100,
            InitialUnits = units,
            Units = units,
            InitialHeroes = heroes,
            Heroes = heroes,
            Buildings = buildings,
            TileBuildingId = (int)TileBuildingId.Barracks,
            TileBuildingHealth = 100,
        };
    }
}
