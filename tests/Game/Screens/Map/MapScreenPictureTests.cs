/*
 * Plays a short visit to the realm map in a real window and saves a picture at each stop, once for
 * each language. The test is skipped unless pictures are wanted. The stops build on each other: a
 * box must wait over the farm before it is collected, and the field is chosen before something is
 * built on it. Save also fails the test if the game has gathered errors by then.
 */
using System.Globalization;
using Brindlemor.Engine.Input;
using Brindlemor.Game.GameLogic;
using Brindlemor.GameCommon.Map;
using Brindlemor.Tests.Engine.Platform;
using Xunit;
using Window = Brindlemor.Engine.Platform.Window;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>The running realm map as a player sees it, kept as files to be held beside the pictures that the game was designed with.</summary>
[Collection(nameof(OneWindow))]
[Trait("Kind", Pictures.Kind)]
public sealed class MapScreenPictureTests
{
    [Theory]
    [InlineData("en-US", "hud")]
    [InlineData("ru-RU", "hud-ru")]
    public void The_realm_map_is_drawn_with_all_that_lies_over_it(string language, string name)
    {
        Pictures.SkipUnlessWanted();
        using var game = new TestGame();
        // Set before MapPlayer enters the world and loads the content, so that the map's texts are
        // made in this language from the start.
        game.Root.ResolveDependency<IGameSettings>()!.CurrentLocalization = CultureInfo.GetCultureInfo(language);
        var player = new MapPlayer(game);
        var farm = game.World.Map.First(tile => tile.UserId == game.World.Player.Id && tile.BuildingType == TileBuildingId.Farm);
        player.AwaitBox(farm);
        using var window = new Window(game.Stage, name);
        Save("boxes");
        game.Click(player.Ui.GameHud.CollectAllResources);
        game.Step(2);
        game.Point(player.Ui.GameHud.StorageCounter);
        game.Stage.Input.Press(MouseButton.Left);
        game.Step(0.8);
        Save("tooltip");
        game.Stage.Input.Release(MouseButton.Left);

        var own = game.World.Map.Where(tile => tile.UserId == game.World.Player.Id).ToList();
        player.Tap(farm);
        Save("farm");
        var field = own.First(tile => !tile.HasBuilding && tile.Type == TileTypeId.FarmingLand);
        player.Tap(field);
        Save("field");
        game.Commands.Tiles!.CreateBuilding(field, TileBuildingId.Farm, 1);
        game.Step(5);
        Save("work");

        void Save(string what)
        {
            // The menu of a cell fades in.
            game.Step(0.5);
            // Steps at least once, and then until no picture is still loading.
            do game.Step(); while (window.IsLoadingPictures);
            // The farm's picture bears the bare name, as in "hud"; the others add their stop, as
            // in "hud-field".
            window.SavePicture(Pictures.FileFor(what == "farm" ? name : $"{name}-{what}"));
            Assert.Empty(game.Errors);
        }
    }
}
