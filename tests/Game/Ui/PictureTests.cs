/*
 * Draws the widget page in a real window, at two sizes and in two languages, and saves each result
 * as a picture for somebody to look at. Draw steps the window until the page has settled, saves
 * it, and then checks what can be told without eyes: the stage has logged nothing, and no label
 * reports its text as too long.
 */
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Tests.Engine.Platform;
using Xunit;
using Window = Brindlemor.Engine.Platform.Window;

namespace Brindlemor.Tests.Game.Ui;

/// <summary>Writes what a real window shows, to be looked at beside the pictures that the game was designed with.</summary>
[Collection(nameof(OneWindow))]
[Trait("Kind", Pictures.Kind)]
public sealed class PictureTests
{
    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(1920, 1080, false)]
    [InlineData(1280, 720, true)]
    [InlineData(1920, 1080, true)]
    public void Every_widget_is_drawn_on_one_page(int width, int height, bool isRussian) =>
        Draw($"widgets-{height}{(isRussian ? "-ru" : "")}", width, height, new WidgetPage(isRussian).Build());

    private static void Draw(string name, int width, int height, SceneObject scene)
    {
        Pictures.SkipUnlessWanted();
        var errors = new List<string>();
        using var stage = new Stage(TimeProvider.System, new Random(1));
        // Messages of every level are kept, so even plain information fails the test, unlike on a
        // TestScreen.
        stage.Log.Written += (level, text) => errors.Add($"{level}: {text}");
        using var window = new Window(stage, name, width, height);
        stage.Scenes.Active.Add(scene);
        // One frame runs before loading is asked about, and the frame counter must reach 12 even
        // if nothing is loading.
        do window.Frame(0.05f); while (window.IsLoadingPictures || stage.Time.Frame < 12);
        window.SavePicture(Pictures.FileFor(name));
        Assert.Empty(errors);
        Assert.Empty(stage.Ui.Canvases.SelectMany(canvas => canvas.Host.GetAllInChildren<Label>()).Where(label => label.IsTooLong).Select(label => label.Text));
    }
}
