/*
 * Plays up to 150 random deeds on a test game and fails as soon as the game has collected an
 * error. Each round draws a number that chooses between breaking the connection, letting time
 * pass, visiting a building, leading an army, tapping anywhere and pressing a button. Each deed is
 * noted before it is done, together with the screen on top, so that a failure can tell what led to
 * it.
 */
using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Game.GameControllers;
using Brindlemor.GameCommon.Map;
using Brindlemor.Tests.Game.GameLogic;
using Xunit;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>Somebody presses whatever there is, without waiting for windows to open or to close, on a line that breaks now and then.</summary>
public sealed class RestlessPlayerTests
{
    private readonly List<string> _deeds = [];

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    public void Whatever_is_pressed_nothing_breaks(int seed, bool isRuler)
    {
        using var game = new TestGame();
        if (isRuler) GreatRealm.Found(game.Servers.World);
        // The seed fixes the numbers drawn, so a failing case can be run again with the same
        // choices.
        var random = new Random(seed);
        var player = new MapPlayer(game);
        // Stops at the first error, which keeps the deeds that led to it at the end of the list.
        for (var i = 0; i < 150 && game.Errors.Count == 0; i++)
        {
            // The order of the cases matters: a number whose condition fails drops to the case
            // below 8. A 3 visits a building for a ruler on a map, but taps at random for anybody
            // else. From 8 to 19, twelve numbers of twenty, a button is pressed.
            switch (random.Next(20))
            {
                case 0:
                    Note("the line breaks");
                    game.CutSockets();
                    break;
                case 1:
                    Note("time passes");
                    game.Step(random.Next(1, 40));
                    break;
                case 2 or 3 or 4 when isRuler && game.Screens.TopState is IGameAppTools map:
                    // Needs at least eight buildings of the player, as ElementAt throws when the
                    // index is past the end.
                    var building = game.World.Map.Buildings.Where(building => building.UserId == game.World.Player.Id).ElementAt(random.Next(8));
                    Note($"visits the {building.Type}");
                    Visit(map, building.Tile);
                    game.Step(random.Next(2));
                    break;
                case 5 when game.Screens.TopState is GameMapState map && game.World.UnitManager.Groups.FirstOrDefault(group => group.UserId == 1) is { } army:
                    Note($"leads {army}");
                    map.FocusOnGroup(army, 0);
                    game.Step(random.Next(2));
                    // None to three taps, in the area from 500 to 699 across and 300 to 499 down,
                    // without waiting in between.
                    for (var taps = random.Next(4); taps > 0; taps--) player.Tap(new Vector2(500 + random.Next(200), 300 + random.Next(200)));
                    break;
                case < 8:
                    var pixel = new Vector2(random.Next(game.Stage.Screen.Width), random.Next(game.Stage.Screen.Height));
                    Note($"taps at {pixel}");
                    player.Tap(pixel);
                    break;
                default:
                    // With nothing to press the round passes without a deed or a note.
                    if (FindButtons(game) is not { Count: > 0 } buttons) break;
                    var button = buttons[random.Next(buttons.Count)];
                    Note($"presses '{button.Text}'");
                    game.Click(button);
                    break;
            }
        }
        // Only the last ten deeds are printed, beside the errors.
        Assert.True(game.Errors.Count == 0, $"{string.Join('\n', game.Errors)}\n{string.Join('\n', _deeds.TakeLast(10))}");

        void Note(string deed) => _deeds.Add($"{game.Screens.TopState?.Name}: {deed}");
    }

    private static void Visit(IGameAppTools map, TileInfo tile)
    {
        switch (tile.BuildingType)
        {
            case TileBuildingId.Barracks:
                map.OpenTrainUnitDialog(tile);
                break;
            case TileBuildingId.Blacksmith:
                map.OpenBlacksmithDialog(tile);
                break;
            case TileBuildingId.Garrison:
                map.OpenGarrisonDialog(tile);
                break;
            case TileBuildingId.Altar:
                map.OpenHeroRespawnDialog(tile);
                break;
            // Buildings without a dialog of their own in this switch lead to the realm upgrade.
            default:
                map.OpenRealmUpgradeDialog(tile);
                break;
        }
    }

    /// <summary>What can be pressed on the foremost canvas that has anything to press.</summary>
    private static List<Button> FindButtons(TestGame game) => game.Stage.Ui.Canvases
        .Reverse()
        .Select(canvas => canvas.Host.GetAllInChildren<Button>().Where(button => button is { IsInteractable: true, Host.ActiveInTree: true }).ToList())
        .FirstOrDefault(buttons => buttons.Count > 0, []);
}
