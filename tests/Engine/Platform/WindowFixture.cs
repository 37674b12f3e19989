using Brindlemor.Engine;
using Brindlemor.Engine.Platform;
using Xunit;

namespace Brindlemor.Tests.Engine.Platform;

/// <summary>The graphics library knows one window, so these tests run one after another.</summary>
[CollectionDefinition(nameof(OneWindow), DisableParallelization = true)]
public sealed class OneWindow;

/// <summary>A stage in a real window. Without a display its tests are skipped.</summary>
[Collection(nameof(OneWindow))]
public abstract class WindowFixture : IDisposable
{
    /// <param name="takesPictures">It only makes pictures to look at. Who skips later leaves the window open.</param>
    protected WindowFixture(TimeProvider? clock = null, int width = 1280, int height = 720, bool takesPictures = false)
    {
        if (takesPictures) Pictures.SkipUnlessWanted();
        Assert.SkipUnless(Display.IsThere, "There is no display");
        Stage = new Stage(clock ?? TimeProvider.System, new Random(1));
        Window = new Window(Stage, GetType().Name, width, height);
    }

    protected Stage Stage { get; }
    protected Window Window { get; }

    public virtual void Dispose()
    {
        Stage.Dispose();
        Window.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Keeps what the window shows as a file, to be looked at.</summary>
    protected string SavePicture(string name)
    {
        // The first picture is lost where the window was fitted to its screen.
        Window.Frame(0);
        var file = Pictures.FileFor(name);
        Window.SavePicture(file);
        return file;
    }

    /// <summary>Goes on frame by frame until something is true.</summary>
    protected void FramesUntil(Func<bool> isTrue, string what)
    {
        for (var began = TimeProvider.System.GetTimestamp(); !isTrue(); Window.Frame(0.01f))
        {
            Assert.True(TimeProvider.System.GetElapsedTime(began) < Patience.Longest,
                $"Never came true: {what}; the window has {Stage.Screen.Width} x {Stage.Screen.Height}, full screen: {Window.IsFullScreen}");
        }
    }
}
