using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui;

/// <summary>
/// A dialog in the middle of the screen. Its content begins 52 from the sides and the lower edge and 152 from the top. The header and what
/// hangs at the lower edge follow when the window grows.
/// </summary>
public class Window : Area
{
    public const float Side = 52;
    public const float Top = 152;

    /// <summary>Seconds in which it fades.</summary>
    public const float PopOutTime = 0.12f;

    private const float HeaderMiddle = 66;
    private const float HexWidth = 84;

    private readonly AlphaGroup _alpha;
    private Label? _title;
    private Label? _level;
    private float _headerRight = 60;

    public Window(Kit ui, SceneObject host)
        : base(ui, host)
    {
        host.Add(new Picture { Sprite = ui.Sprites["frames/window"], CatchesPointers = true });
        _alpha = host.Add(new AlphaGroup());
    }

    /// <summary>Lies behind it, where it has one.</summary>
    public Veil? Veil { get; init; }

    /// <summary>How wide the content is.</summary>
    public float Inside => Width - 2 * Side;

    /// <summary>Buttons along the lower edge that share its width, the agreeing one last.</summary>
    public Footer Footer => field ??= new Footer(Ui, Bottom(FooterHeight));

    /// <summary>The one big button of a window is 112 high, those of questions 96.</summary>
    public float FooterHeight { get; init; } = 112;

    /// <summary>The title in the header.</summary>
    public Label Header()
    {
        if (_title != null) return _title;
        Frame("header", 21, 19, Width - 42, 104).Rect.SpanWidth();
        _title = Text(Theme.Title, 0, HeaderMiddle, 100);
        FitTitle();
        return _title;
    }

    /// <summary>The level of what the window is about, before the title.</summary>
    public Label Level()
    {
        Header();
        _level ??= Level(92, HeaderMiddle, 78);
        FitTitle();
        return _level;
    }

    /// <summary>Without a level the title takes its place.</summary>
    public void ShowLevel(bool isShown)
    {
        Level().IsVisible = isShown;
        FitTitle();
    }

    /// <summary>The way out. Without a header it stands on the upper right corner.</summary>
    public Button Close() => _title == null ? Hex(Width - 30, 30, "close", HexWidth, part: 0.44f) : HeaderButton("close", 0.44f);

    /// <summary>Another button in the header, left of those that are there.</summary>
    public Button HeaderButton(string picture, float part = 0.54f)
    {
        Header();
        var middle = _headerRight == 60 ? 80 : _headerRight + 26;
        _headerRight = middle + 70;
        FitTitle();
        var button = Hex(Width - middle, HeaderMiddle, picture, HexWidth, part: part);
        button.Rect.KeepRight();
        return button;
    }

    /// <summary>The way out by name.</summary>
    public Button Back()
    {
        Header();
        _headerRight = 300;
        FitTitle();
        var back = BackButton(0, 33);
        back.Rect.Pin(Alignment.UpperRight).AnchoredPosition = new Vector2(-38, -33);
        return back;
    }

    /// <summary>A line at the right of the header.</summary>
    public Label Note() => Text(new TextStyle(26, FontWeight.SemiBold, Theme.Bright), Width - _headerRight - 10, HeaderMiddle + 2, 560, TextAlign.Right);

    /// <summary>As wide as the content, standing on its lower edge.</summary>
    public Area Bottom(float height)
    {
        var area = Part(0, 0, Inside, height);
        area.Rect.Pin(Alignment.LowerCenter).AnchoredPosition = new Vector2(0, Side);
        area.Rect.SpanWidth();
        return area;
    }

    /// <summary>Makes the window higher when a text needs more lines than it has room for.</summary>
    public GrowingWindow GrowWith(LongText text) => Add(new GrowingWindow { Text = text });

    /// <summary>How the window appears; it does so by itself when it is opened.</summary>
    public UiAnimation PopIn() => Add(new WindowMotion
    {
        Alpha = _alpha,
        Duration = 0.2f,
        FromScale = 0.92f,
        FromAlpha = 0,
        Curve = Curve.Overshoot,
        Mode = UiAnimationStartId.Imidiatly,
    });

    public UiAnimation PopOut() => Add(new WindowMotion { Alpha = _alpha, Veil = Veil, Duration = PopOutTime, ToAlpha = 0 });

    private void FitTitle()
    {
        var left = _level is { IsVisible: true } ? 146 : 60;
        _title?.Rect.Place(left, HeaderMiddle - 27, Width - left - _headerRight, 54).SpanWidth();
    }
}

/// <summary>Buttons side by side. Hidden ones leave their room to the others.</summary>
public sealed class Footer : Area
{
    internal Footer(Kit ui, SceneObject host)
        : base(ui, host) => host.Add(new HorizontalLayout { Shares = true, Spacing = 20 });

    public Button Button(ButtonStyle? style = null) => Button(0, 0, Width, Height, style, Height > 100 ? 36 : 30);
}
