/*
 * Loads the example scenes into a simulated stage and clicks through them, to show that views,
 * rows and panels work together as wired. Load registers a builder, loads the scene and hands back
 * its view, and the tests then reach the controls through the view's properties.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Ui;
using Xunit;

namespace Brindlemor.Tests.Game.Ui;

public sealed class ExampleSceneTests : IDisposable
{
    private readonly TestScreen _screen = new();

    public void Dispose()
    {
        _screen.Dispose();
        Assert.Empty(_screen.Errors);
    }

    [Fact]
    public void Two_copies_of_a_message_box_stand_one_over_the_other()
    {
        // The first one loaded lies below. Only the topmost box darkens what is behind it, hence
        // the veils 0 and 1.
        var (lower, upper) = (Load<MessageBoxView>("Box", ExampleScenes.MessageBox), Load<MessageBoxView>("Box", ExampleScenes.MessageBox));
        Assert.Equal([0, 1], Veils());
        // Both boxes have this button in the same place, so aiming at the lower one hits the upper
        // one.
        _screen.Click(lower.Ok);
        Assert.True(upper.IsDestroyed);
        Assert.False(lower.IsDestroyed);
        // Time for the remaining veil to fade from 0 back to 1.
        _screen.Wait(0.3f);
        Assert.Equal([1], Veils());

        IEnumerable<float> Veils() => _screen.Stage.Ui.Canvases.Select(canvas => canvas.Host.GetInChildren<Veil>()!.Alpha.Alpha);
    }

    [Fact]
    public void A_row_tells_its_dialog_that_it_was_chosen()
    {
        var worlds = Load<WorldsView>("Worlds", ExampleScenes.Worlds);
        var rows = worlds.Rows.GetAllInChildren<WorldRow>().ToList();
        _screen.Click(rows[1]);
        _screen.Click(rows[3]);
        Assert.Same(rows[3], worlds.Chosen);
        // Checks the mark on the rows too: the second choice has to take it from rows[1].
        Assert.Equal([rows[3]], rows.Where(row => row.Button.IsChosen));
    }

    [Fact]
    public void Opening_one_panel_closes_the_other()
    {
        var panels = Load<PanelsView>("Panels", ExampleScenes.Panels);
        // Both panels start closed, so the first click opens the chat and the second has something
        // to close.
        _screen.Click(panels.Chat.Toggle);
        _screen.Click(panels.Army.Toggle);
        Assert.True(panels.Army.Content.Active);
        Assert.False(panels.Chat.Content.Active);
    }

    private T Load<T>(string name, Func<Kit, SceneObject> build)
        where T : Component
    {
        var scenes = _screen.Stage.Scenes;
        // Each load runs the builder with a Kit of its own, so two loads under one name share no
        // objects.
        scenes.Register(name, () => build(new Kit()));
        var load = scenes.Load(name);
        // Lets loading and the opening animation finish; before that the scene may not be there to
        // read.
        _screen.Wait(0.4f);
        return load.Scene!.Roots[0].Get<T>()!;
    }
}
