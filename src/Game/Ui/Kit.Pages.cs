using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

public sealed partial class Kit
{
    /// <summary>A screen that hides everything behind it.</summary>
    public Page Page()
    {
        var ground = Layer("ground");
        ground.Add(new ColorRect { Color = Theme.Window, CatchesPointers = true });
        var strips = Layer("edges");
        return new Page(this, Pinned(Alignment.UpperCenter), strips);
    }

    /// <summary>A reward needs no window: it stands on its own before turning rays.</summary>
    /// <param name="cy">The middle of the rays.</param>
    public Area Reward(float cy)
    {
        Veil();
        var stage = Pinned(Alignment.MiddleCenter);
        Rays(stage, 960, cy);
        return stage;
    }

    /// <summary>Rays that turn behind a reward.</summary>
    public void Rays(Area area, float cx, float cy)
    {
        var rays = area.Picture(cx, cy, 2600, "large/rays");
        rays.Color = Theme.Bright.WithAlpha(0.1f);
        rays.Host.Add(new Turning { DegreesPerSecond = 6 });
    }

    /// <summary>Four weeks of days; the seventh of each is wider.</summary>
    public (Window Window, IReadOnlyList<Area> Days) Calendar()
    {
        const float gap = 14, week = 250;
        var window = Window(1600, 1000);
        window.Header();
        float day = (window.Inside - week - 28 - 5 * gap) / 6, height = (window.Height - 204 - 3 * gap) / 4;
        var days = Enumerable.Range(0, 28).Select(i => i % 7 == 6
            ? window.Part(Ui.Window.Side + window.Inside - week, Ui.Window.Top + i / 7 * (height + gap), week, height)
            : window.Part(Ui.Window.Side + i % 7 * (day + gap), Ui.Window.Top + i / 7 * (height + gap), day, height));
        return (window, [.. days]);
    }
}
