using System.Numerics;
using Brindlemor.Engine;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A button of the dock, with its name below it.</summary>
/// <param name="IsApart">Stands behind a thin line: it belongs to the cell and not to what is on it.</param>
public sealed record DockButton(Button Button, Area Area, bool IsApart)
{
    public bool IsVisible
    {
        get => Area.Host.Active;
        set => Area.Host.Active = value;
    }

    /// <summary>Comes and goes in nobody's place: it stands right of all others, and these stay where they are.</summary>
    public bool IsExtra { get; set; }
}

/// <summary>
/// The panel at the lower edge for whatever is selected. It is as wide as the buttons that are shown, and higher when there is a name over
/// it or work going on.
/// </summary>
public sealed class Dock : Component, ILateSteps
{
    private const float Pitch = 152;
    private const float Gap = 28;
    private const float Margin = 64;
    private const float HexWidth = 108;
    private const float HexMiddle = 974;
    private const float CaptionMiddle = 1050;

    /// <summary>What a name, or the first button, stands out over the upper edge.</summary>
    private const float NameHeight = 36;

    // The frame reaches below the screen's edge, so that only its upper corners are seen.
    private const float Bottom = 1084;

    private const float RiseTime = 0.14f;
    private const float RiseHeight = 90;

    /// <summary>The first frames in which names and buttons are still finding their places. Nobody sees these.</summary>
    private const int SettlingFrames = 2;

    private readonly List<DockButton> _buttons = [];
    private readonly List<Nameplate> _names = [];
    private SceneObject? _progress;
    private int _framesShown;
    private float _risen;

    public required Kit Ui { get; init; }

    /// <summary>1920 x 1080 units at the middle of the lower edge.</summary>
    public required Area Ground { get; init; }
    public required Area Frame { get; init; }
    public required ColorRect Line { get; init; }
    public required AlphaGroup Alpha { get; init; }

    /// <summary>The group whose first button is golden: it is what the player came for.</summary>
    public SceneObject? Leading { get; set; }

    /// <summary>How much of the middle of the screen it takes now, with the name on its edge.</summary>
    public Vector2 Size { get; private set; }

    public static Dock Build(Kit ui, SceneObject layer)
    {
        var ground = ui.Pinned(Alignment.LowerCenter, layer);
        var frame = ground.Frame("dock", 0, 0, 0, 0);
        return ground.Add(
            new Dock { Ui = ui, Ground = ground, Frame = frame, Line = ground.Fill(Theme.High, 0, 928, 3, 128), Alpha = ground.Add(new AlphaGroup()) });
    }

    /// <summary>What can be switched as one.</summary>
    /// <param name="upper">The group that it belongs to, if any.</param>
    public Area Group(Area? upper = null)
    {
        var group = (upper ?? Ground).Part(0, 0, 0, 0);
        group.Rect.Fill();
        return group;
    }

    public Nameplate AddName(Area group)
    {
        var name = group.Nameplate(0, 0);
        _names.Add(name);
        return name;
    }

    /// <summary>A part along the upper edge of the dock, which is higher while it is shown.</summary>
    public Area AddProgress(Area group)
    {
        var progress = group.Part(0, 0, 0, 100);
        _progress = progress.Host;
        return progress;
    }

    /// <summary>Buttons stand in the order in which they were added.</summary>
    public DockButton AddButton(Area group, string picture, string caption, bool isApart = false)
    {
        var area = group.Part(0, HexMiddle - 64, Pitch, Bottom - HexMiddle + 60);
        var hex = area.Hex(Pitch / 2, 64, picture, HexWidth);
        // The name lies on the button, so that a click on it counts.
        var name = Ui.In(hex).Text(Theme.Small, HexWidth / 2, CaptionMiddle - HexMiddle + 0.442f * HexWidth, Pitch - 6, TextAlign.Center);
        name.Text = caption;
        name.CatchesPointers = true;
        var button = new DockButton(hex, area, isApart);
        _buttons.Add(button);
        return button;
    }

    public void LateStep(float seconds)
    {
        var (count, extra, hasApart, first) = CountButtons();
        var name = FindName();
        var isShown = count > 0 || name != null;
        Frame.Host.Active = isShown;
        Line.IsVisible = hasApart && count > 0;
        Rise(isShown, seconds);
        if (!isShown)
        {
            Size = Vector2.Zero;
            return;
        }

        var gap = hasApart ? Gap : 0;
        var nameWidth = name == null ? 0 : name.Name.PreferredWidth + (name.Level.IsVisible ? 112 : 64);
        var width = MathF.Max(count * Pitch + Margin + gap, name == null ? 0 : nameWidth + 120);
        var top = count == 0 ? 1032 : _progress is { ActiveInTree: true } ? 824 : name == null ? 896 : 876;
        Size = new Vector2(width + extra * Pitch, _risen * (Ground.Height - top + NameHeight));
        var middle = (Ground.Width + extra * Pitch) / 2;
        Frame.Rect.Place(middle - width / 2, top, width, Bottom - top);
        _progress?.Get<UiRect>()!.Place(middle - width / 2, top, width, 100);
        if (name != null) PutAt(name.Host.Get<UiRect>()!, middle, top + 4);

        var x = middle - (count * Pitch + gap) / 2;
        var extraX = x + (count - extra) * Pitch + gap;
        var isBehindLine = !hasApart;
        foreach (var button in _buttons)
        {
            if (!button.Area.Host.ActiveInTree) continue;
            if (button.IsApart && !isBehindLine)
            {
                isBehindLine = true;
                PutAt(Line.Rect, x + Gap / 2, 992);
                x += Gap;
            }
            ref var place = ref button.IsExtra ? ref extraX : ref x;
            PutAt(button.Area.Rect, place + Pitch / 2, HexMiddle - 64 + button.Area.Height / 2);
            button.Button.Host.Get<Picture>()!.Sprite = (button == first ? ButtonStyle.HexPrimary : ButtonStyle.Hex).Frame;
            place += Pitch;
        }
    }

    private void Rise(bool isShown, float seconds)
    {
        if (!isShown) (_framesShown, _risen) = (0, 0);
        else if (_framesShown < SettlingFrames) _framesShown++;
        else _risen = MathF.Min(1, _risen + seconds / RiseTime);
        Alpha.Alpha = _risen;
        Ground.Rect.AnchoredPosition = new Vector2(0, (Curve.EaseOut.Evaluate(_risen) - 1) * RiseHeight);
    }

    private (int Count, int Extra, bool HasApart, DockButton? First) CountButtons()
    {
        var (count, extra, apart) = (0, 0, 0);
        DockButton? first = null;
        foreach (var button in _buttons)
        {
            if (!button.Area.Host.ActiveInTree) continue;
            count++;
            if (button.IsExtra) extra++;
            else if (button.IsApart) apart++;
            else if (button.Area.Host.Parent == Leading) first ??= button;
        }
        return (count, extra, apart > 0 && apart < count, first);
    }

    private Nameplate? FindName()
    {
        foreach (var name in _names)
        {
            if (name.Host.ActiveInTree) return name;
        }
        return null;
    }

    /// <summary>Puts the middle of a rectangle at a place counted from the ground's upper left corner.</summary>
    private static void PutAt(UiRect rect, float x, float y)
    {
        rect.AnchorMin = rect.AnchorMax = Vector2.UnitY;
        rect.AnchoredPosition = new Vector2(x, -y) + (rect.Pivot - new Vector2(0.5f)) * rect.Size;
    }
}
