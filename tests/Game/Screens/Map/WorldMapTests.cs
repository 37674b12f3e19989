/*
 * Checks the world map: how it opens and leads back, how it is dragged, zoomed and tapped, and how
 * it shows armies, owners and camps. The constructor waits for the realm map, remembers its place
 * and then opens the world map, so each test begins there. The properties look up the screen, view
 * and camera on each use, and Drag, Tap and CellAt translate between pixels and cells for the
 * tests. Some tests change the server's land and push it, to see whether the picture follows.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Foundation.Views;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameMap;
using Brindlemor.Game.GameUnits.World;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Users;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>The player looks at the whole world and comes back.</summary>
public sealed class WorldMapTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GameMapState _realm;
    private readonly Vector2 _place;

    public WorldMapTests()
    {
        _realm = _game.Await<GameMapState>();
        _game.Await<GameMapController>();
        // Read before the world map opens, because the first test compares it with where the new
        // map begins.
        _place = Realm.Offset;
        _realm.OpenWorldMap();
        _game.Await<WorldMapState>();
        _game.Step(0.5);
    }

    private IQuiltarMapView Realm => _realm.Host.GetInChildren<IQuiltarMapView>()!;
    /// <summary>
    /// The cast holds only while the world map is on top; after going back a test has to use Realm
    /// instead.
    /// </summary>
    private WorldMapState Screen => (WorldMapState)_game.Screens.TopState!;
    private IQuiltarWorldMapView World => Screen.Host.GetInChildren<IQuiltarWorldMapView>()!;
    private Camera Eye => _game.Stage.Cameras.First(camera => camera.Orthographic);
    private int CapitalModel => _game.Resources.GetTileWorldTypeId(default, 0, isCapital: true, isNeutralCamp: false);
    private int CampModel => _game.Resources.GetTileWorldTypeId(default, 0, isCapital: false, isNeutralCamp: true);
    /// <summary>
    /// Name and coordinates as the player reads them, for instance "Ann (3,4)".
    /// </summary>
    private string Told => $"{_game.View<WorldMapUi>().DescriptionTileText.Text} {_game.View<WorldMapUi>().CoordinatesTileText.Text}";

    public void Dispose()
    {
        var errors = _game.Errors.ToList();
        _game.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void It_begins_where_the_realm_map_was_and_leads_back_to_the_chosen_cell()
    {
        var capital = _game.World.Map.CapitalTile!;
        Assert.Equal((_place, capital.Position), (World.Offset, World.SelectedTileId));
        Assert.Equal($"{_game.World.Player.Name} ({capital.Position.X},{capital.Position.Y})", Told);

        // Only a camp that is in view already can be tapped without moving the map first.
        var camp = _game.World.Map.First(tile => tile.IsNeutralCamp && World.VisibleTileRect.Contains(tile.Position));
        Tap(camp.Position);
        Assert.Equal(camp.Position, World.SelectedTileId);
        _game.Click(_game.View<WorldUiBehaviour>().GameView);
        _game.Await<GameMapController>();
        _game.Step(1);
        Assert.Equal(camp.Position, Realm.SelectedTileId);
    }

    [Fact]
    public void Land_stays_under_the_pointer_that_drags_it_and_under_the_wheel()
    {
        var from = new Vector2(900, 500);
        var cell = CellAt(from);
        Drag(from);
        // Drag moves the pointer by 200 pixels each way, so the land that was under (900, 500) has
        // to be under (700, 300) now.
        Assert.Equal(cell, CellAt(from - new Vector2(200, 200)));

        var size = Eye.OrthographicSize;
        // More turns than the way to the limit needs: the view has to stop at 20, and the cell
        // must still be in sight there.
        for (var i = 0; i < 40; i++)
        {
            _game.Stage.Input.TurnWheel(-1);
            _game.Step();
        }
        Assert.True(Eye.OrthographicSize > size);
        Assert.Equal(20, Eye.OrthographicSize, 0.01f);
        Assert.True(World.VisibleTileRect.Contains(cell));
    }

    [Fact]
    public void A_flight_to_where_the_map_is_already_leaves_it_free_to_be_dragged()
    {
        var home = _game.View<WorldUiBehaviour>().HomeCapital;
        _game.Click(home);
        _game.Step(1);
        // The second click asks for a flight to where the map already is. It mustn't keep hold of
        // the map, which the drag below finds out.
        _game.Click(home);
        _game.Step(1);
        var place = World.Offset;
        Drag(new Vector2(900, 500));
        Assert.NotEqual(place, World.Offset);
    }

    [Fact]
    public void Armies_show_their_way_until_they_have_gone_it()
    {
        var army = _game.World.UnitManager.Groups.First(group => group.UserId == _game.World.Player.Id);
        var path = new List<TileId> { army.Position };
        // Three steps in one direction from the army's cell, so the path has four cells with the
        // start as its first.
        for (var i = 0; i < 3; i++) path.Add(TileHelpers.GetTileNeighborId(path[^1], 3));
        _game.Commands.Units!.Move(army, [.. path]);
        _game.Step(0.5);
        var routes = Screen.Host.GetInChildren<WorldRouteViewManager>()!;
        Assert.Equal(1, routes.GetViewsCount());
        // The route has to last as long as the task, so it is counted once while the army is under
        // way and again when the task is gone.
        _game.Until(() => army.Task == null, "the army arrives");
        _game.Step(0.5);
        Assert.Equal(0, routes.GetViewsCount());
    }

    [Fact]
    public void What_falls_or_settles_is_seen_at_once()
    {
        var server = _game.Servers.World;
        var enemy = server.State.Users.First(user => user.Relation == UserRelationTypeId.Enemy);
        var capital = enemy.RealmInfo!.Capital;
        Screen.MoveCameraOnTile(capital, 0);
        Screen.SelectTile(capital);
        _game.Step(1);
        Assert.Equal((true, $"{enemy.Name} ({capital.X},{capital.Y})"), (Shows(capital, CapitalModel), Told));
        Assert.Contains(enemy.Name, Texts());

        // The cells that fall are collected into a list and pushed under the same lock, so the
        // game gets the land as it is after the fall.
        lock (server.Gate) server.PushCells([.. server.Neighbors.Fall(enemy.Id, 1)]);
        _game.Step(0.5);
        Assert.False(Shows(capital, CapitalModel));
        Assert.DoesNotContain(enemy.Name, Texts());

        var camp = server.Land.Around(capital, 3).First(server.Wilds.IsFree);
        // The cell goes to the bandits and then to nobody, so the camp has to appear and vanish
        // again without the map being reopened.
        foreach (var owner in new[] { UserIds.Bandits, UserIds.Nobody })
        {
            camp.UserId = owner;
            lock (server.Gate)
            {
                server.Touch(camp);
                server.PushCells(camp);
            }
            _game.Step(0.5);
            Assert.Equal(owner == UserIds.Bandits, Shows(camp.Position, CampModel));
        }
    }

    /// <summary>
    /// In these cases the shape is the number of steps between the two sides, counted the shorter
    /// way round six: 1 to 4 is 3, and 0 to 5 is 1. Going the other way, from 4 to 1, keeps the
    /// shape and changes only the side it starts from.
    /// </summary>
    [Theory]
    [InlineData(1, 4, 3, 1)]
    [InlineData(4, 1, 3, 4)]
    [InlineData(0, 5, 1, 5)]
    public void A_way_passes_a_cell_from_side_to_side(int previous, int next, int shape, int side) =>
        Assert.Equal((shape, side), WorldRouteWaypoint.FindPassage(previous, next));

    /// <summary>
    /// Looks through what is built under the cell on the map, so it tells what is drawn and not
    /// what the data says.
    /// </summary>
    private bool Shows(TileId cell, int model) => World[cell].RootTransform!.GetAllInChildren<TavroResourceBehaviour>().Any(shown => shown.TypeId == model);

    private IEnumerable<string> Texts() => _game.Stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<Label>()).Select(label => label.Text);

    private void Drag(Vector2 from)
    {
        _game.Stage.Input.MovePointer(from);
        _game.Stage.Input.Press(MouseButton.Left);
        _game.Step();
        // The pointer moves in several stages with a step after each, so the game sees a drag and
        // not a single jump.
        foreach (var way in new[] { 20, 100, 200 })
        {
            _game.Stage.Input.MovePointer(from - new Vector2(way, way));
            _game.Step();
        }
        _game.Stage.Input.Release(MouseButton.Left);
        _game.Step();
    }

    private void Tap(TileId cell)
    {
        // The viewport gives shares of the screen, which the next line turns into pixels: 0.5 on a
        // width of 1280 is 640.
        var seen = Eye.WorldToViewport(World[cell].RootTransform!.WorldPosition);
        _game.Stage.Input.MovePointer(new Vector2(seen.X * _game.Stage.Screen.Width, seen.Y * _game.Stage.Screen.Height));
        _game.Stage.Input.Press(MouseButton.Left);
        _game.Step();
        _game.Stage.Input.Release(MouseButton.Left);
        _game.Step(0.5);
    }

    /// <summary>
    /// A ray that meets no cell gives Invalid, so two misses would count as equal.
    /// </summary>
    private TileId CellAt(Vector2 pixel) => World.Raycast(Eye.ScreenRay(pixel), out var view) ? view.Model!.Position : TileId.Invalid;
}
