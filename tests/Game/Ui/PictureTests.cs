using Brindlemor.Engine;
using Brindlemor.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Game.Ui;

/// <summary>Writes what a real window shows, to be looked at beside the pictures that the game was designed with.</summary>
public sealed class PictureTests
{
    [Theory]
    [InlineData(1280, 720, false)]
    [InlineData(1920, 1080, false)]
    [InlineData(1280, 720, true)]
    [InlineData(1920, 1080, true)]
    public void Every_widget_is_drawn_on_one_page(int width, int height, bool isRussian)
    {
        var errors = new List<string>();
        using var stage = new Stage(TimeProvider.System, new Random(1));
        stage.Log.Written += (level, text) => errors.Add($"{level}: {text}");
        using var window = new Window(stage, "Widgets", width, height);
        stage.Scenes.Active.Add(new WidgetPage(isRussian).Build());
        do window.Frame(0.05f); while (window.IsLoadingPictures || stage.Time.Frame < 10);
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "../../../../artifacts/pictures")).FullName;
        window.SavePicture(Path.Combine(folder, $"widgets-{height}{(isRussian ? "-ru" : "")}.png"));
        Assert.Empty(errors);
    }
}
