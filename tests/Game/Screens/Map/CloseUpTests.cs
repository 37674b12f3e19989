/*
 * Plays the close-up view with drags, taps and the wheel, and checks the camera, the cell it
 * shows, the compass, the menu and the soldiers. The tests start from the game and army of the
 * fixture, go down by Enter or BeginFlight, and step the game by hand, so that they can look at it
 * in the middle of a flight or a fade. The last test builds its own check of who is in a house:
 * FindWalls gathers triangles, and IsInside sends rays at them through SeesInnerSide.
 */
using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Input;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.GameControllers;
using Brindlemor.Game.GameUi;
using Brindlemor.Game.GameUnits.CloseUp;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Map;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

public sealed class CloseUpTests : CloseUpFixture
{
    [Fact]
    public void A_drag_turns_the_view_and_a_tap_flies_to_the_neighbor()
    {
        Enter();
        var closeUp = CloseUp!;
        Assert.Equal((3.4f, 35f), (closeUp.CameraDistance, Pitch()), Near);
        var middle = new Vector2(640, 360);
        // 300 pixels raise the pitch from 35 to 72.5 degrees, an eighth of a degree for each. At
        // that rate the 350 pixels back would lead to 28.75, but the view stops at 30.
        Player.Drag(middle, middle + new Vector2(320, -300), steps: 10);
        Assert.Equal((3.4f, 72.5f), (closeUp.CameraDistance, Pitch()), Near);
        Player.Drag(middle, middle + new Vector2(0, 350), steps: 10);
        Assert.Equal(30, Pitch(), 0.1f);

        Player.Tap(middle);
        Assert.Equal(Capital, closeUp.Tile!.Model);
        // The edge of the window shows a strip of the neighbors.
        Player.Tap(new Vector2(1270, 400));
        // On the way there, the menu would still act on the last cell.
        Assert.False(Player.Offers(SubtileButtonId.Info));
        // The second half of a calm double click comes after the flight.
        Play.Step(0.1);
        Player.Tap(new Vector2(1270, 400));
        Play.Step(1);
        // A distance of 1 shows that the second tap, at the same place, didn't lead on to a
        // further cell.
        var neighbor = closeUp.Tile!.Model!;
        Assert.Equal(1, TileHelpers.GetTileDistance(Capital.Position, neighbor.Position));
        Assert.True(Vector2.Distance(Player.PixelOf(neighbor), middle) < 5, $"{Player.PixelOf(neighbor)}");

        // The angle by which the camera looks down: a view direction with a Y of -0.5 gives 30
        // degrees.
        float Pitch() => MathF.Asin(-Vector3.Transform(Vector3.UnitZ, closeUp.CameraRotation).Y) * 180 / MathF.PI;
    }

    [Fact]
    public void A_tap_at_a_wall_means_the_house_next_door_but_where_that_is_too_near_to_be_seen_the_land_behind_it()
    {
        // Has the id and the cell of the capital's building, so it stands for that same building,
        // grown to level 10. No later stamp can be higher than long.MaxValue.
        var grown = new TileBuildingInfoData { Id = Capital.Building!.Id, TileId = Capital.Id, Type = TileBuildingId.Palace, Level = 10 };
        Play.World.Map.Buildings.AddOrUpdate(grown, long.MaxValue);
        var farm = Play.World.Map[new TileId(Capital.Position.X + 1, Capital.Position.Y - 1)];
        Player.Enter(farm);
        // From down here the palace is before the farm, and the camera in the palace.
        Player.Drag(new Vector2(640, 400), new Vector2(640, 440));
        // Both taps have the same X. At 355 the palace is passed over and the farm behind it
        // counts; at 240 the tap means the palace, and the view goes to the capital.
        Player.Tap(new Vector2(264, 355));
        Assert.Equal(farm, CloseUp!.Tile!.Model);
        Player.Tap(new Vector2(264, 240));
        Assert.Equal(Capital, CloseUp.Tile!.Model);
    }

    [Fact]
    public void The_needle_points_north_also_while_the_camera_flies_back()
    {
        Enter();
        Player.Drag(new Vector2(640, 400), new Vector2(890, 400));
        AssertNorth();
        Play.Stage.Input.TurnWheel(-1);
        for (var i = 0; i < 10; i++)
        {
            Play.Step(0.05);
            AssertNorth();
        }

        void AssertNorth()
        {
            var (home, map) = (Capital.Position, Play.World.Map);
            // The rows of the map are counted from the north.
            var north = Player.PixelOf(map[new TileId(home.X, home.Y - 2)]) - Player.PixelOf(map[new TileId(home.X, home.Y + 2)]);
            var shown = Player.Ui.CompassControl.Arrow.Turn;
            // Brings the difference into -180 to 180, so that 350 against -8 degrees is an error
            // of -2 and not of 358. A north of (0, 100) gives an angle of 0, and one of (-100, 0)
            // gives 90.
            var error = MathF.IEEERemainder(shown - MathF.Atan2(-north.X, north.Y) * 180 / MathF.PI, 360);
            // Perspective moves it a little.
            Assert.True(MathF.Abs(error) < 30, $"The needle is turned by {shown:0} degrees, which is {error:0} too many");
        }
    }

    [Fact]
    public void A_click_at_the_compass_leads_nowhere_as_long_as_it_is_seen_but_a_drag_from_there_turns_the_view()
    {
        Enter();
        var (compass, closeUp) = (Player.Ui.CompassControl, CloseUp!);
        // The rectangle is measured in canvas units and the mouse in pixels, hence the factor.
        var place = compass.Root.Rect.CenterOnCanvas * compass.Root.Rect.Canvas!.PixelsPerUnit;
        // The button stays down, so the storage screen opens in the middle of a drag and the
        // release below no longer reaches the close-up.
        Player.Drag(new Vector2(640, 400), new Vector2(660, 400), release: false);
        // The window takes the drag away.
        Play.Open<StorageState>(Play.World, Play.Commands);
        Play.Stage.Input.Release(MouseButton.Left);
        Play.Screens.PopState();
        Play.Await<GameTileController>();
        // Long enough for the compass to be fading but not gone, which the range of its alpha
        // makes sure of. After 3 more seconds it is at 0, and the same tap goes through to a
        // neighbor.
        Play.Step(1.4);
        Assert.InRange(compass.Root.Alpha, 0.1f, 0.9f);
        Player.Tap(place);
        Assert.Equal(Capital, closeUp.Tile!.Model);

        var before = closeUp.CameraRotation;
        Player.Drag(place, place - new Vector2(20, 0));
        Assert.NotEqual(before, closeUp.CameraRotation);
        Play.Step(3);
        Assert.Equal(0, compass.Root.Alpha);
        Player.Tap(place);
        Assert.NotEqual(Capital, closeUp.Tile!.Model);
        // Whoever goes on clicking there goes on, too.
        Assert.Equal(0, compass.Root.Alpha);
    }

    [Fact]
    public void A_screen_that_opens_during_the_flight_costs_neither_the_view_nor_the_menu()
    {
        Point();
        // Returns as soon as the close-up is active, so the storage opens while the camera is
        // still on its way.
        BeginFlight(secondsPerNotch: 0.05);
        Play.Open<StorageState>(Play.World, Play.Commands);
        Play.Step(1);
        Play.Screens.PopState();
        Play.Await<GameTileController>();
        Play.Step(1.5);
        Assert.Equal(3.4f, CloseUp!.CameraDistance, 0.01f);
        Assert.True(Player.Offers(SubtileButtonId.Info));
    }

    [Fact]
    public void Who_looks_closer_while_the_map_scrolls_can_send_it_elsewhere_afterwards()
    {
        var (screen, home) = ((GameMapState)Play.Screens.TopState!, Capital.Position);
        screen.MoveCameraOnTile(new TileId(home.X + 6, home.Y), 0.5f);
        // At 0.03 seconds a notch, sixteen notches fit into the half second of scrolling, so the
        // flight can begin before the scrolling ends.
        BeginFlight(secondsPerNotch: 0.03);
        Play.Step(1);
        Player.TurnWheel(-1);
        Assert.False(Player.IsInMiddle(Capital));
        Player.LookAt(home);
        Assert.True(Player.IsInMiddle(Capital));
    }

    /// <summary>Nothing else tells of them until the next news.</summary>
    [Fact]
    public void Soldiers_whose_training_was_sped_up_are_seen_at_once()
    {
        Enter();
        // Goes straight into the client's groups, without an army in the server's world. The
        // fixture adds only warriors and archers, so a wizard at home can only come from here.
        var recruits = new UnitGroupData
        {
            Id = 9000, Version = 1, UserId = Play.World.Player.Id, Position = Capital.Position, Units = new UnitArray(new UnitTypeCountPair(UnitTypeId.Wizard, 1)),
        };
        Play.World.UnitManager.Groups.AddOrUpdate(recruits, Play.Servers.World.NextStamp());
        Play.Step(1);
        Assert.Single(PeopleAtHome, soldier => soldier.Id.UnitType == UnitTypeId.Wizard);
    }

    [Fact]
    public void Nobody_walks_through_a_house_or_on_the_spot()
    {
        Enter();
        var walls = FindWalls(CloseUp!.Tile!.BasementPivot!);
        // Tries the check itself first: the middle of the capital must count as inside, and a
        // place near the edge as outside. Otherwise the loop below would prove nothing.
        Assert.True(IsInside(walls, Vector3.Zero));
        Assert.False(IsInside(walls, new Vector3(0, 0, 0.8f)));
        var walked = 0;
        for (var moment = 0; moment < 2000; moment++)
        {
            var before = PeopleAtHome.ToDictionary(soldier => soldier.Id, soldier => (soldier.Position, soldier.CurrentAction));
            Play.Step();
            foreach (var soldier in PeopleAtHome)
            {
                var place = soldier.Position;
                Assert.True((place with { Y = 0 }).Length() < 1 && !IsInside(walls, place),
                    $"{soldier.Id.UnitType} is at {place}, which is in a house or off the cell");
                // Only who walks both before and after the step is measured, since one who sets
                // off or arrives may cover less. Below 0.0001 he walks on the spot, above 0.012 he
                // jumps.
                if (before[soldier.Id].CurrentAction != ActionForUnit.GoTo || soldier.CurrentAction != ActionForUnit.GoTo) continue;
                Assert.InRange(((place - before[soldier.Id].Position) with { Y = 0 }).Length(), 0.0001f, 0.012f);
                walked++;
            }
        }
        // Without enough steps measured, the range above would hold for want of walkers.
        Assert.True(walked > 200, $"They went {walked} steps in all");
    }

    /// <summary>Turns the wheel until the flight down to a cell begins.</summary>
    private void BeginFlight(double secondsPerNotch)
    {
        // Gives up after 100 notches, so a wheel without effect fails the assertion instead of
        // turning forever.
        for (var notch = 0; notch < 100 && CloseUp == null; notch++)
        {
            Play.Stage.Input.TurnWheel(1);
            Play.Step(secondsPerNotch);
        }
        Assert.NotNull(CloseUp);
    }

    /// <summary>All that is solid on a cell at the height of a man's chest, in the space of the ground: three corners for each face.</summary>
    private static List<Vector3> FindWalls(SceneObject ground)
    {
        // Faces of all heights are kept; it is the height of the eye in IsInside that picks the
        // chest. Other surfaces than solid ones don't count as walls.
        List<Vector3> walls = [];
        foreach (var part in ground.GetAllInChildren<MeshPart>())
        {
            foreach (var surface in part.Mesh.Surfaces)
            {
                if (surface.Surface != Surface.Solid) continue;
                foreach (var index in surface.Indices) walls.Add(ground.InverseTransformPoint(part.Host.TransformPoint(surface.Corners[index].Position)));
            }
        }
        return walls;
    }

    /// <summary>Whoever is in a house looks at the inner side of a wall wherever he turns.</summary>
    private static bool IsInside(List<Vector3> walls, Vector3 place)
    {
        const int directions = 12;
        var (eye, inner) = (place with { Y = 0.08f }, 0);
        for (var i = 0; i < directions; i++)
        {
            // The 0.37 turns the rays off the axes, to 11.1, 41.1, 71.1 degrees and so on, so that
            // none runs along a wall that is parallel to one.
            var (sin, cos) = MathF.SinCos((i + 0.37f) * MathF.Tau / directions);
            if (SeesInnerSide(walls, eye, new Vector3(sin, 0, cos))) inner++;
        }
        // More than 8 of the 12 rays must meet an inner side, so up to three may leave by a gap
        // such as a door.
        return inner > directions * 2 / 3;
    }

    /// <summary>
    /// Finds the nearest triangle that the ray meets and tells which side of it is seen; a ray that
    /// meets nothing gives false.
    /// </summary>
    private static bool SeesInnerSide(List<Vector3> walls, Vector3 eye, Vector3 way)
    {
        var (nearest, isInner) = (float.MaxValue, false);
        for (var i = 0; i < walls.Count; i += 3)
        {
            Vector3 ab = walls[i + 1] - walls[i], ac = walls[i + 2] - walls[i], normal = Vector3.Cross(ab, ac);
            var slope = Vector3.Dot(normal, way);
            // A face parallel to the ray, or one without area, would lead to a division by zero or
            // nearly so.
            if (MathF.Abs(slope) < 1e-9f) continue;
            var distance = Vector3.Dot(normal, walls[i] - eye) / slope;
            if (distance < 0 || distance >= nearest) continue;
            var hit = eye + distance * way - walls[i];
            // The hit is u times ab plus v times ac. The middle of ab has u 0.5 and v 0; with 0.6
            // for both, the sum is 1.2 and the hit lies outside the triangle.
            var (u, v) =
                (Vector3.Dot(Vector3.Cross(hit, ac), normal) / normal.LengthSquared(), Vector3.Dot(Vector3.Cross(ab, hit), normal) / normal.LengthSquared());
            // Faces run the other way round here than in their files.
            if (u >= 0 && v >= 0 && u + v <= 1) (nearest, isInner) = (distance, slope < 0);
        }
        return isInner;
    }

    /// <summary>
    /// Allows 0.02 for the distance and 0.2 degrees for the pitch.
    /// </summary>
    private static bool Near((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < 0.02f && MathF.Abs(a.Item2 - b.Item2) < 0.2f;
}
