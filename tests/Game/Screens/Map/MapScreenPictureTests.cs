using System.Globalization;
using Brindlemor.Engine.Platform;
using Brindlemor.Game.Foundation.Application;
using Brindlemor.Game.GameLogic;
using Brindlemor.Game.Screens.Map;
using Brindlemor.Tests.Engine.Platform;
using Xunit;
using Window = Brindlemor.Engine.Platform.Window;

namespace Brindlemor.Tests.Game.Screens.Map;

/// <summary>The running realm map as a player sees it, kept as files to be held beside the pictures that the game was designed with.</summary>
[Collection(nameof(OneWindow))]
public sealed class MapScreenPictureTests
{
    [Theory]
    [InlineData("en-US", "hud")]
    [InlineData("ru-RU", "hud-ru")]
    public void The_realm_map_is_drawn_with_all_that_lies_over_it(string language, string name)
    {
        Assert.SkipUnless(Display.IsThere, "There is no display");
        using var game = new TestGame();
        using var window = new Window(game.Stage, name);
        game.EnterWorld();
        game.LoadContent();
        game.Root.ResolveDependency<IGameSettings>()!.CurrentLocalization = CultureInfo.GetCultureInfo(language);
        TavroAppRoot.AppTools!.StateManager.PushState<GameMapState>();
        game.Step(3);
        Save("map");

        void Save(string what)
        {
            do game.Step(); while (window.IsLoadingPictures);
            var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "../../../../artifacts/pictures")).FullName;
            window.SavePicture(Path.Combine(folder, $"{name}-{what}.png"));
            Assert.Empty(game.Errors);
        }
    }
}
