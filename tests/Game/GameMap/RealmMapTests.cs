/*
 * Checks that the views of the realm map follow the world model: walls, buildings, plants, armies,
 * ridges and boxes. A test changes the world with a rising time stamp, runs frames of a tenth of a
 * second so that the views catch up and their animations play, and then looks at models, positions
 * or animation states. The constructor sets up a fresh stage and map for each test, and Dispose
 * fails the test if an error was logged along the way. Frame counts are part of what is tested,
 * because they separate what must happen at once from what takes time.
 */
using System.Numerics;
using Brindlemor.Benchmarks.Map;
using Brindlemor.Engine;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.App.Resources;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameMap.Templates;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameUnits;
using Brindlemor.Game.GameViewCommon;
using Brindlemor.GameCommon.Battles;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Tasks;
using Brindlemor.GameCommon.Units;
using Brindlemor.GameCommon.Users;
using Brindlemor.GameCommon.World;
using Brindlemor.Tests.GameCommon;
using Xunit;

namespace Brindlemor.Tests.Game.GameMap;

/// <summary>The realm map with its real models follows what happens in the world. Nothing is drawn.</summary>
public sealed class RealmMapTests : IDisposable
{
    private readonly List<string> _errors = [];
    private readonly Stage _stage = new(new TestClock(), new Random(1));
    private readonly MapStage _map;
    /// <summary>
    /// Stamp of the last change. It is raised before use, so the first change carries 11 and each
    /// one after it is later than the one before.
    /// </summary>
    private long _time = 10;

    public RealmMapTests()
    {
        // Listens before the map is built, so that errors while its models load are caught as
        // well.
        _stage.Log.Written += (level, text) =>
        {
            if (level == LogLevel.Error) _errors.Add(text);
        };
        _map = new MapStage(_stage);
        _map.LookAt(SampleLand.Capital);
        Frames();
    }

    private GameInfo World => _map.World;
    private GameResources Resources => _map.Resources;

    /// <summary>
    /// The stage goes first, so that errors logged while it is torn down still fail the test.
    /// </summary>
    public void Dispose()
    {
        _stage.Dispose();
        Assert.Empty(_errors);
    }

    [Fact]
    public void A_cell_that_changes_hands_gets_the_new_owners_walls_in_his_colour()
    {
        TileId lost = new(8, 10), wild = new(6, 12);
        Assert.Equal([Wall(7, UserRelationTypeId.Player), Wall(7, UserRelationTypeId.Player)], WallsOf(lost));

        Change(lost, tile => tile.UserId = SampleLand.Enemy);
        // The cell had two walls while the player held the land beside it. As a lone enemy cell it
        // needs one on each of its six sides, in the enemy's wall level 3, and the player's
        // neighbouring cell gets a wall of its own.
        Assert.Equal(Enumerable.Repeat(Wall(3, UserRelationTypeId.Enemy), 6), WallsOf(lost));
        Assert.Contains(Wall(7, UserRelationTypeId.Player), WallsOf(new(8, 11)));

        var trees = Resources.GetTileBuildingPlaceholderTypeId(World.Map[wild].Type, 0, isNeutral: true);
        Assert.Empty(WallsOf(wild));
        Assert.Contains(trees, ModelsOn(wild));
        Change(wild, tile => tile.UserId = SampleLand.Player);
        Assert.DoesNotContain(trees, ModelsOn(wild));

        // No cell changes here, just the relation to its owner, yet the six walls have to take the
        // ally's colour. Their level stays 3.
        World.Users.AddOrUpdate(new UserInfoData { Id = SampleLand.Enemy, Relation = UserRelationTypeId.Ally }, ++_time);
        Frames();
        Assert.Equal(Enumerable.Repeat(Wall(3, UserRelationTypeId.Ally), 6), WallsOf(lost));
    }

    [Fact]
    public void A_building_goes_up_behind_scaffolding_and_the_fields_grow_with_it()
    {
        TileId place = new(7, 11);
        var cell = SampleLand.CellId(place);
        int scaffolding = Resources.GetObjectTypeId(ObjectTypeId.SubtileScaffolding), farm = Resources.GetTileBuildingTypeId(TileBuildingId.Farm, 1, 0);
        var empty = ModelsOn(place);

        World.Map[place].BeginCreateBuilding(TileBuildingId.Farm, 1);
        World.Map[place].NotifyBuildingChanged();
        Frames();
        Assert.Contains(scaffolding, ModelsOn(place));
        Assert.DoesNotContain(farm, ModelsOn(place));

        World.Map[place].EndCreateBuilding(success: true);
        World.Map.Buildings.Add(World.Map[place].Building, new TileBuildingInfoData { Id = cell, TileId = cell, Type = TileBuildingId.Farm }, ++_time);
        Frames();
        // The building has been added without a level, so scaffolding and the level 1 farm model
        // stand together. The scaffolding goes when level 1 is reported.
        Assert.Superset(new HashSet<int> { scaffolding, farm }, ModelsOn(place));

        World.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = cell, TileId = cell, Type = TileBuildingId.Farm, Level = 1 }, ++_time);
        Frames();
        Assert.Contains(farm, ModelsOn(place));
        Assert.DoesNotContain(scaffolding, ModelsOn(place));

        World.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = cell, TileId = cell, Type = TileBuildingId.Farm, Level = 10 }, ++_time);
        // One frame is enough for the new model to be known but not for its growth to end. The
        // roof offset has to have its final value already, and six more frames may not move it.
        Frames(1);
        // What hangs over the roof needn't move when the house has grown.
        var roof = _map.Map[place].Building.RoofOffset;
        Frames(6);
        Assert.Equal(roof, _map.Map[place].Building.RoofOffset, 0.01f);
        Assert.Superset(
            new HashSet<int> { Resources.GetTileBuildingTypeId(TileBuildingId.Farm, 10, 0), Resources.GetTilePatchTypeId(TileTypeId.FarmingLand, 3, 0) },
            ModelsOn(place));

        World.Map.Buildings.Remove(cell);
        Frames();
        Assert.Equal(empty, ModelsOn(place));
    }

    [Fact]
    public void Nothing_grows_before_the_tents_of_a_camp_on_a_meadow()
    {
        TileId place = new(7, 11);
        var cell = SampleLand.CellId(place);
        // Which plant grows on a meadow depends on a seed that the test doesn't know, so it
        // gathers the models for seeds 1 to 10 and looks for an overlap.
        HashSet<int> plants = [.. Enumerable.Range(1, 10).Select(seed => Resources.GetTilePatchTypeId(TileTypeId.FarmingLand, 0, seed))];
        var meadow = ModelsOn(place);
        Assert.True(plants.Overlaps(meadow));

        World.Map.Buildings.AddOrUpdate(new TileBuildingInfoData { Id = cell, TileId = cell, Type = TileBuildingId.NeutralCamp, Level = 1 }, ++_time);
        Frames(6);
        Assert.False(plants.Overlaps(ModelsOn(place)));

        World.Map.Buildings.Remove(cell);
        Frames(6);
        // The very same plants must return, so the choice for a cell may not change from one build
        // to the next.
        Assert.Equal(meadow, ModelsOn(place));
    }

    [Fact]
    public void An_army_walks_to_its_new_cell()
    {
        var army = World.UnitManager.Groups[2];
        var view = _map.Armies.GetView(army.Id)!;
        var from = view.OnHeadWorldPosition;
        var figure = Figure(army.Id);
        var start = figure.WorldPosition;

        var units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Archer, 12));
        World.UnitManager.Groups.AddOrUpdate(new UnitGroupData { Id = 2, UserId = SampleLand.Player, Position = new(8, 11), Units = units }, ++_time);
        // After two frames the view already names the new cell, while the figure has hardly left
        // the old one.
        Frames(2);
        Assert.Equal(new TileId(8, 11), view.MapPosition);
        Assert.True(Vector3.Distance(start, figure.WorldPosition) < 0.2f);
        Frames(20);
        Assert.Equal(UnitAnimationStates.Walk, view.CurrentAnimationState);
        Frames(40);
        Assert.Equal(UnitAnimationStates.Idle, view.CurrentAnimationState);
        // The point above the head must have moved by the same distance as the figure, which keeps
        // what hangs there over the army.
        Assert.Equal(view.OnHeadWorldPosition - from, figure.WorldPosition - start, (a, b) => Vector3.Distance(a, b) < 0.001f);
    }

    [Fact]
    public void Who_falls_in_battle_is_seen_to_fall()
    {
        World.TaskManager.Battles.AddOrUpdate(
            new UnitBattleData
            {
                Id = 1,
                GroupId = 2,
                TargetGroupId = 3,
                Position = new(8, 12),
                TargetPosition = new(8, 10),
                Status = TaskStatusId.InProgress,
                TotalTime = 60,
            }, ++_time);
        // Four seconds pass before the check, so that the armies have time to take up the fight.
        Frames(40);
        Assert.Equal(UnitAnimationStates.Fight, _map.Armies.GetView(3)!.CurrentAnimationState);

        World.TaskManager.Battles.AddOrUpdate(
            new UnitBattleData
            {
                Id = 1,
                GroupId = 2,
                TargetGroupId = 3,
                Position = new(8, 12),
                TargetPosition = new(8, 10),
                Status = TaskStatusId.Complete,
                Result = new BattleResult { Status = BattleResultStatusId.AttackerWins },
                TotalTime = 60,
            }, ++_time);
        // The fallen group leaves the world at once, but its view has to outlive it: it still
        // plays its death after three frames and is gone twenty frames later.
        World.UnitManager.Groups.Remove(3);
        Frames(3);
        Assert.Equal(UnitAnimationStates.Die, _map.Armies.GetView(3)?.CurrentAnimationState);
        Assert.Equal(UnitAnimationStates.Win, _map.Armies.GetView(2)!.CurrentAnimationState);
        Frames(20);
        Assert.Null(_map.Armies.GetView(3));
    }

    [Fact]
    public void An_army_stands_before_the_building_of_its_cell_however_the_map_is_turned()
    {
        TileId farm = World.Map.First(tile => tile is { BuildingType: TileBuildingId.Farm, UserId: SampleLand.Player }).Position;
        World.UnitManager.Groups.AddOrUpdate(
            new UnitGroupData { Id = 9, UserId = SampleLand.Player, Position = farm, Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Archer, 12)) },
            ++_time);
        // Heights are set to zero here and below, so that the distance is measured on the ground
        // alone.
        var middle = TavroTileHelpers.CalcTileBasementPosition3d(World.Map, farm) with { Y = 0 };
        foreach (var turn in new[] { 0f, 90, 200 })
        {
            _map.LookAt(farm, turn: turn);
            Frames();
            // The cell's middle is in the map's own space and must be brought into world space
            // before it can be compared with the figure.
            var way = Figure(9).WorldPosition with { Y = 0 } - _map.Map.ObjectsTransform.TransformPoint(middle) with { Y = 0 };
            var viewer = Vector3.Transform(-Vector3.UnitZ, Turn.Yaw(turn));
            // The army has to stand between 0.5 and 0.8 towards the viewer, whichever way the map
            // is turned; a fixed offset would pass for one of the three turns and fail for
            // another.
            Assert.True(Vector3.Dot(way, viewer) is > 0.5f and < 0.8f, $"{turn}: {way}");
        }
    }

    [Fact]
    public void Who_joins_another_army_is_seen_to_go_there()
    {
        Merge(TaskStatusId.InProgress);
        Frames(20);
        var figure = Figure(2);
        // The joining group is removed before its merge is reported complete, so the view has to
        // carry on without a group behind it.
        World.UnitManager.Groups.Remove(2);
        Merge(TaskStatusId.Complete);
        Frames(5);
        Assert.Equal(UnitAnimationStates.Marge, _map.Armies[1].CurrentAnimationState);
        Frames(5);
        Assert.Equal(UnitAnimationStates.Walk, _map.Armies.GetView(2)?.CurrentAnimationState);
        var place = figure.WorldPosition;
        // The limit of 100 frames, ten seconds, turns a view that stays for ever into a failed
        // check instead of an endless loop. The place is read before each frame, so it ends as the
        // last one known while the view was still there.
        for (var i = 0; i < 100 && _map.Armies.GetView(2) != null; i++)
        {
            place = figure.WorldPosition;
            Frames(1);
        }
        Assert.Null(_map.Armies.GetView(2));
        Assert.True(Vector3.Distance(place, Figure(1).WorldPosition) < 0.1f);

        // Both calls use id 1, so the second one updates the running merge and does not start
        // another.
        void Merge(TaskStatusId status) => World.TaskManager.Merges.AddOrUpdate(
            new UnitMergeData
            {
                Id = 1,
                GroupId = 2,
                TargetGroupId = 1,
                Position = new(8, 12),
                TargetPosition = new(10, 12),
                Status = status,
                TotalTime = 60,
            }, ++_time);
    }

    [Fact]
    public void A_map_that_is_scrolled_far_away_gives_back_what_it_leaves()
    {
        var cells = _map.Map.VisibleTileRect.TileCount;
        var objects = CountObjects();
        // Goes out to an offset of 9.9 in steps of 0.1, then back from 10 to exactly 0. Equal
        // counts at the end show that views let go on the way were neither kept nor left unbuilt.
        for (var way = 0; way < 100; way++) Scroll(way * 0.1f);
        Assert.False(_map.Map.ContainsView(SampleLand.Capital));
        for (var way = 100; way >= 0; way--) Scroll(way * 0.1f);
        Assert.True(_map.Map.ContainsView(SampleLand.Capital));
        Assert.Equal(objects, CountObjects());
        Assert.Equal(cells, _map.Map.VisibleTileRect.TileCount);

        void Scroll(float way)
        {
            _map.Map.Offset = new Vector2(way, -way);
            _map.Map.UpdateView(_map.Camera, releaseInvisibleTiles: true);
            Frames(1);
        }

        int CountObjects() => _map.Content.GetAllInChildren<Component>().Count();
    }

    [Fact]
    public void A_ridge_is_seen_as_long_as_one_of_its_cells_is()
    {
        TileId pivot = new(12, 13), last = new(14, 13);
        // The three cells name the same pivot, and the ridge's single model hangs on that one.
        for (var x = pivot.X; x <= last.X; x++) Change(new(x, 13), tile => (tile.Type, tile.RidgeId, tile.RidgePivot) = (TileTypeId.Hills, 6, pivot));
        var ridge = Resources.GetRidgeTypeId(6, 0);
        Assert.Contains(ridge, ModelsOn(pivot));
        Assert.DoesNotContain(ridge, ModelsOn(last));

        // Moves on until the pivot has just left the visible rectangle, 20 units at the utmost, so
        // the last cell is still in sight.
        for (var i = 0; i < 200 && _map.Map.VisibleTileRect.Contains(pivot); i++)
        {
            _map.Map.Offset -= new Vector2(0.1f, 0);
            _map.Map.UpdateView(_map.Camera, releaseInvisibleTiles: true);
        }
        Assert.Equal((false, true), (_map.Map.VisibleTileRect.Contains(pivot), _map.Map.VisibleTileRect.Contains(last)));
        // The pivot's view has to be kept beyond the edge, since the model that covers the visible
        // cells belongs to it.
        Assert.Contains(ridge, ModelsOn(pivot));
    }

    [Fact]
    public void Cells_side_by_side_share_two_corners_and_meet_in_their_bounds()
    {
        var cell = (QuiltarView)_map.Map[SampleLand.Capital];
        var right = (QuiltarView)_map.Map[TileHelpers.GetTileNeighborId(SampleLand.Capital, 1)];
        // The shared side runs between corners 1 and 2 of the left cell and between 5 and 4 of the
        // right one, so the numbers run in opposite directions along it.
        Assert.Equal(0, Vector3.Distance(cell.GetVertexPosition(1), right.GetVertexPosition(5)), 0.001f);
        Assert.Equal(0, Vector3.Distance(cell.GetVertexPosition(2), right.GetVertexPosition(4)), 0.001f);
        Assert.Equal(cell.WorldBounds.Max.X, right.WorldBounds.Min.X, 0.001f);
        Assert.Equal(_map.Map.ObjectsTransform.TransformPoint(cell.GetVertexPosition(0)).Z, cell.WorldBounds.Max.Z, 0.001f);
    }

    [Fact]
    public void The_player_points_at_cells_and_at_what_stands_on_them()
    {
        foreach (var tileId in new TileId[] { new(9, 11), new(10, 12), new(8, 10), new(11, 9) })
        {
            var middle = TavroTileHelpers.CalcTileBasementPosition3d(World.Map, tileId);
            // Near a corner, where the rows overlap.
            foreach (var step in new[] { Vector3.Zero, new(0, 0, 0.93f), new(0.8f, 0, -0.4f), new(-0.8f, 0, 0.4f) })
            {
                Assert.True(_map.Map.Raycast(RayTo(middle + step), out var tile));
                Assert.Equal(tileId, tile.Model!.Position);
            }
        }

        var box = _map.Objects.ResourceBoxes.GetView(new(11, 12))!;
        Assert.True(box.Interactable);
        // Aims 0.1 above the box's foot, so that the ray meets the box itself.
        Assert.True(_map.Objects.Raycast(RayTo(box.WorldPosition + new Vector3(0, 0.1f, 0)), out var found));
        Assert.Same(box, found);
        box.PlayCollectAnimation();
        // A box that is being collected may not be clicked again, so the ray has to pass through
        // it although it can still be seen.
        Assert.False(box.Interactable);
        Frames(5);
        Assert.False(_map.Objects.Raycast(RayTo(box.WorldPosition + new Vector3(0, 0.1f, 0)), out _));
        World.RealmStats.Sync(new());
        Frames(3);
        // New stock does not make the box vanish at once: it is still the same one after three
        // frames and gone ten later.
        Assert.Same(box, _map.Objects.ResourceBoxes.GetView(new(11, 12)));
        Frames(10);
        Assert.Null(_map.Objects.ResourceBoxes.GetView(new(11, 12)));
    }

    private void Frames(int count = 3)
    {
        for (var i = 0; i < count; i++) _stage.Frame(0.1f);
    }

    /// <summary>
    /// Starts from the sample payload and not from the world, so an earlier change to the same cell
    /// is lost unless it is made again.
    /// </summary>
    private void Change(TileId position, Action<TileInfoData> change)
    {
        var tile = SampleLand.Payload().TileData.Tiles[SampleLand.CellId(position)];
        change(tile);
        World.Map.AddOrUpdate(tile, ++_time);
        // What was there takes its time to sink.
        Frames(6);
    }

    private Ray RayTo(Vector3 place) => new(_map.Camera.Host.WorldPosition, Vector3.Normalize(place - _map.Camera.Host.WorldPosition));

    /// <summary>
    /// A set of model types: the same model standing twice on a cell counts once, and comparisons
    /// ignore order.
    /// </summary>
    private HashSet<int> ModelsOn(TileId position) =>
        [.. _map.Map[position].RootTransform!.GetAllInChildren<TavroResourceBehaviour>().Select(model => model.TypeId)];

    /// <summary>
    /// Returns the live scene object, so a caller that keeps it sees its position move with later
    /// frames.
    /// </summary>
    private SceneObject Figure(int groupId) => ((UnitGroupView)_map.Armies[groupId]).Host.GetInChildren<TavroResourceBehaviour>()!.Host;

    private (int, string) Wall(int level, UserRelationTypeId owner) => (Resources.GetBorderWallTypeId(level), Resources.GetBorderMaterial(owner).Name);

    /// <summary>The walls that stand on a cell, by model and colour.</summary>
    private List<(int, string)> WallsOf(TileId position)
    {
        var middle = TavroTileHelpers.CalcTileBasementPosition3d(World.Map, position);
        // A wall piece has its position at the middle of its cell and not at the side it guards,
        // so closeness to the middle tells whose it is. Types from the first tower upwards are
        // left out.
        return [.. _map.Content.GetAllInChildren<GameBordersBehaviour>()
            .Where(piece => piece.TypeId < Resources.GetBorderTowerTypeId(0) && Vector3.Distance(piece.Position, middle) < 0.1f)
            .Select(piece => (piece.TypeId, piece.Host.Children[0].Get<MeshPart>()!.Material.Name))];
    }
}
