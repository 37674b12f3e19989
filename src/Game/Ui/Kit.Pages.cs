using System.Numerics;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>A short notice at the edge of the map.</summary>
public sealed record Toast(Window Window, Picture Icon, Label Text, Button Agree, Button Ignore);

/// <summary>Somebody speaks to the player.</summary>
/// <param name="Next">Says how to go on.</param>
public sealed record Speech(Area Area, Picture Speaker, Label Text, Label Next);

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

    /// <summary>A frame at a side of the map, without a header. It reaches a little further out than its area.</summary>
    public Area Panel(Alignment side, float x, float y, float width, float height)
    {
        var panel = Pinned(side).Part(x, y, width, height);
        var frame = panel.Frame("window", 0, 0, 0, 0).Rect.Fill();
        frame.SizeDelta = new Vector2(42, 42);
        frame.AnchoredPosition = new Vector2(0, -2);
        return panel;
    }

    /// <summary>A notice at the right side. It grows with its text.</summary>
    public Toast Toast()
    {
        var window = new Window(this, Pinned(Alignment.MiddleRight).Part(1302, 520, 614, 236));
        window.Rect.Pivot = new Vector2(0.5f, 1);
        window.Rect.Place(1302, 520, 614, 236);
        var icon = window.Picture(78, 82, 96);
        var text = window.LongText(Theme.Text, 146, 30, 424, lines: 3);
        window.GrowWith(text);
        var buttons = window.Part(0, 0, 424, 68);
        buttons.Rect.Pin(Alignment.LowerLeft).AnchoredPosition = new Vector2(146, 30);
        buttons.Add(new HorizontalLayout { Spacing = 16 });
        return new Toast(window, icon, text.Label, buttons.Button(0, 0, 204, 68, ButtonStyle.Primary, 26), buttons.Button(0, 0, 204, 68, size: 26));
    }

    /// <summary>A notice in one line above the lower edge.</summary>
    public (Window Window, Picture Icon, Label Text, Button Agree) LowerToast(float y)
    {
        var window = new Window(this, Pinned(Alignment.LowerCenter).Part(620, y, 680, 116));
        var text = window.Paragraph(Theme.Text, 120, 14, 380, 88);
        text.Alignment = Alignment.MiddleLeft;
        return (window, window.Picture(68, 58, 72), text, window.Button(512, 22, 140, 68, size: 26));
    }

    /// <summary>The speaker stands before the left end of the frame.</summary>
    public Speech Speech()
    {
        var area = Pinned(Alignment.LowerCenter).Part(420, 736, 1340, 296);
        area.Frame("window", 0, 0, 1340, 296);
        var speaker = area.Part(-324, -176, 476, 524).Add(new Picture());
        var text = area.Paragraph(new TextStyle(34, FontWeight.Medium, Theme.Cream), 220, 38, 1028, 188);
        text.MinFontSize = 28;
        text.Alignment = Alignment.MiddleLeft;
        area.Picture(1282, 244, 28, "arrow_right");
        return new Speech(area, speaker, text, area.Text(Theme.Label, 1256, 244, 600, TextAlign.Right));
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
