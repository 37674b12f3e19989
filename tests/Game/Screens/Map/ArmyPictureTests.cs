/*
 * Plays one order to an army in a real window and saves a picture at five moments, from the
 * selection to the march. The local Save waits until the pictures in the window are loaded, writes
 * the file and checks that the game has logged no error so far. Without a display the test is
 * skipped.
 */
using Brindlemor.Engine.Platform;
using Brindlemor.Game.GameUi;
using Brindlemor.GameCommon.Map;
using Brindlemor.GameCommon.Units;
using Brindlemor.Tests.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>An army under command as the player sees it.</summary>
[Collection(nameof(OneWindow))]
public sealed class ArmyPictureTests
{
    [Fact]
    public void An_army_is_selected_and_sent()
    {
        Assert.SkipUnless(Display.IsThere, "There is no display");
        using var game = new TestGame();
        var player = new MapPlayer(game);
        using var window = new Window(game.Stage, "army");
        var army = game.World.UnitManager.Groups.First(group => group.UserId == game.World.Player.Id);
        var home = game.World.Map[army.Position];
        player.Tap(home);
        game.Step(1);
        Save("selected");
        // The goal must be near the middle, since Tap does not move the map there first. Three
        // cells make the march long enough to be caught on the way.
        var goal = game.World.Map.First(tile => TileHelpers.GetTileDistance(tile.Position, army.Position) == 3 && player.IsInMiddle(tile) && tile is { IsPassable: true, HasBuilding: false });
        player.Tap(goal);
        game.Step(0.5);
        Save("route");
        // The first tap on the goal shows the way, the second one on the same cell sends the army.
        player.Tap(goal);
        game.Step(0.3);
        Save("sent");
        game.Step(3);
        Save("march");
        game.Step(8);
        Save("march2");

        void Save(string what)
        {
            // At least one frame is drawn, even if nothing is loading, so the picture shows the
            // latest state.
            do game.Step(); while (window.IsLoadingPictures);
            var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "../../../../artifacts/pictures")).FullName;
            window.SavePicture(Path.Combine(folder, $"army-{what}.png"));
            Assert.Empty(game.Errors);
        }
    }
}
