using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>A picture and its amount.</summary>
public sealed record Amount(Picture Icon, Label Text)
{
    /// <summary>What belongs to both, to hide them together.</summary>
    public required Area Area { get; init; }
}

/// <summary>One characteristic: its name, its value and what will be added to it.</summary>
public sealed record CharacteristicUiData(Picture Icon, Label DescriptionText, Label ValueText, Label NextLevelValueText)
{
    public required Area Root { get; init; }
}

/// <summary>A name, and a level before it as long as that is shown.</summary>
public sealed class Nameplate : Component, ILateSteps
{
    public required Label Name { get; init; }
    public required Label Level { get; init; }
    internal HorizontalLayout Layout { get; init; } = null!;

    public void LateStep(float seconds)
    {
        var scale = Name.FontSize / 30;
        Layout.Padding = Level.IsVisible ? new Padding(66 * scale, 0, 46 * scale, 0) : new Padding(32 * scale, 0, 32 * scale, 0);
    }
}

/// <summary>What something costs, and how long it takes.</summary>
/// <param name="Prices">Takes amounts, side by side.</param>
public sealed record Costs(Area Prices, Label Time)
{
    public required Area Area { get; init; }
}

public partial class Area
{
    internal const float LongestName = 380;

    /// <summary>A level, and nothing else, stands in this hexagon.</summary>
    public Label Level(float cx, float cy, float width = 64)
    {
        var height = 0.9375f * width;
        var level = Part(cx - width / 2, cy - height / 2, width, height);
        level.Add(new Picture { Sprite = Ui.Sprites["frames/level"] });
        var label = level.Add(LabelOf(new TextStyle(0.45f * width, FontWeight.Bold, Theme.White), Alignment.MiddleCenter));
        // A third digit stays within the rim.
        label.MaxWidth = 0.68f * width;
        return label;
    }

    /// <summary>A number over the lower right of a picture; it grows to the left.</summary>
    public Label Count(float right, float cy, float size = 26) =>
        Plate("plate", right, cy, 42, new TextStyle(size, FontWeight.Bold, Theme.White), TextAlign.Right, 28);

    /// <summary>A text over the map, as wide as it needs.</summary>
    public Label Plate(float cx, float cy, float size = 24) =>
        Plate("plate", cx, cy, 1.84f * size, new TextStyle(size, FontWeight.Bold, Theme.White), TextAlign.Center, 36);

    /// <summary>The name of a player, for a frame that is as wide as it. Some would reach over half the map.</summary>
    internal static Label NameOf(TextStyle style)
    {
        var label = LabelOf(style, Alignment.MiddleLeft);
        label.MaxWidth = LongestName;
        return label;
    }

    /// <summary>A text in a frame that is as wide as it needs. Hiding the text hides the frame.</summary>
    public Label Plate(string frame, float x, float cy, float height, TextStyle style, TextAlign align, float margin)
    {
        var plate = Part(x, cy - height / 2, 0, height);
        plate.Rect.Pivot = new Vector2((int)align / 2f, 0.5f);
        plate.Rect.Place(x, cy - height / 2, 0, height);
        plate.Add(new Picture { Sprite = Ui.Sprites["frames/" + frame] });
        plate.Add(new ContentFitter { FitsWidth = true, Margin = new(margin, 0) });
        var label = plate.Add(LabelOf(style, Alignment.MiddleCenter));
        label.MinFontSize = 0;
        return label;
    }

    /// <summary>The name of what is selected, with its level before it.</summary>
    public Nameplate Nameplate(float cx, float cy, float size = 30)
    {
        var scale = size / 30;
        var plate = Part(cx, cy - 32 * scale, 0, 64 * scale);
        plate.Add(new Picture { Sprite = Ui.Sprites["frames/title"] });
        plate.Add(new ContentFitter { FitsWidth = true });
        var layout = plate.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleLeft });
        var name = plate.Part(0, 0, 0, 64 * scale).Add(LabelOf(new TextStyle(size, FontWeight.Bold, Theme.Cream), Alignment.MiddleLeft));
        var level = plate.Level(18 * scale, 32 * scale, 76 * scale);
        level.Host.Add(new LayoutElement { IsIgnored = true });
        return plate.Add(new Nameplate { Name = name, Level = level, Layout = layout });
    }

    public Amount Amount(float x, float cy, float picture = 44, TextStyle? style = null, float room = 160, string? name = null)
    {
        var height = MathF.Max(picture, 40);
        var area = Part(x, cy - height / 2, picture + 8 + room, height);
        return new Amount(area.Picture(picture / 2, height / 2, picture, name),
            area.Text(style ?? Theme.Number.Of(28), picture + 8, height / 2, room)) { Area = area };
    }

    /// <summary>For a row of amounts that stand close together, as wide as they are.</summary>
    public Area AmountLine(float x, float cy, float width, float gap = 26, Alignment alignment = Alignment.MiddleLeft)
    {
        var line = Part(x, cy - 40, width, 80);
        line.Add(new HorizontalLayout { Spacing = gap, ChildAlignment = alignment });
        return line;
    }

    /// <summary>For amounts of which there may be more than one row can hold.</summary>
    public Area AmountLines(float x, float cy, float width, float gap = 26, Alignment alignment = Alignment.MiddleLeft)
    {
        var lines = Part(x, cy - 40, width, 80);
        lines.Add(new FlowLayout { Spacing = new Vector2(gap, 8), ChildAlignment = alignment });
        return lines;
    }

    /// <summary>The same in one row, which scrolls.</summary>
    public Area AmountStrip(float x, float cy, float width, float gap = 26)
    {
        var line = Ui.In(Strip(x, cy - 40, width, 80, gap).Content);
        line.Host.Get<HorizontalLayout>()!.ChildAlignment = Alignment.MiddleLeft;
        return line;
    }

    /// <summary>Another amount in such a row.</summary>
    public Amount NextAmount(float picture = 58, TextStyle? style = null, string? name = null)
    {
        var area = Part(0, 0, 100, 80);
        area.Add(new HorizontalLayout { Spacing = 8, ChildAlignment = Alignment.MiddleLeft });
        area.Add(new ContentFitter { FitsWidth = true });
        var icon = area.Picture(0, 40, picture, name);
        var label = area.Part(0, 0, 100, 80).Add(LabelOf(style ?? Theme.Number, Alignment.MiddleLeft));
        return new Amount(icon, label) { Area = area };
    }

    /// <summary>Prices at the left and, behind a thin line, the time at the right.</summary>
    public Costs Costs(float x, float y, float width, float height)
    {
        var well = Frame("well", x, y, width, height);
        var time = well.Part(0, 0, 100, height);
        time.Rect.Pin(Alignment.MiddleRight).AnchoredPosition = new Vector2(-18, 0);
        time.Add(new HorizontalLayout { Spacing = 5, ChildAlignment = Alignment.MiddleRight });
        time.Add(new ContentFitter { FitsWidth = true });
        time.Part(0, 0, 18, 0.54f * height).Fill(Theme.Raised, 0, 0, 3, 0.54f * height);
        time.Picture(0, 0, 50, "time");
        var label = time.Part(0, 0, 100, height).Add(LabelOf(new TextStyle(28, FontWeight.SemiBold, Theme.Cream), Alignment.MiddleLeft));
        return new Costs(well.AmountLine(18, height / 2, width - 40), label) { Area = well };
    }

    /// <summary>Rows of characteristics are 76 high and 8 apart.</summary>
    /// <param name="hasGains">Leaves a column free for what will be added; one for all rows of a list.</param>
    public CharacteristicUiData Characteristic(float x, float y, float width, float height = 76, bool hasGains = true)
    {
        var row = Frame("row", x, y, width, height);
        var icon = row.Picture(42, height / 2, 50);
        var line = row.Part(82, 0, width - 82 - (hasGains ? 126 : 24), height);
        line.Add(new HorizontalLayout { Spacing = 12, ChildAlignment = Alignment.MiddleLeft });
        var name = line.Part(0, 0, 100, height).Add(LabelOf(Theme.Text, Alignment.MiddleLeft));
        name.Host.Add(new LayoutElement { TakesRest = true });
        var value = line.Part(0, 0, 100, height).Add(LabelOf(Theme.Number, Alignment.MiddleRight));
        return new CharacteristicUiData(icon, name, value, row.Text(Theme.Number.In(Theme.Good), width - 24, height / 2, 100, TextAlign.Right)) { Root = row };
    }

    /// <summary>Shows how far something is, from 0 to 1.</summary>
    public Slider Bar(float x, float y, float width, float height, Color? color = null, bool isMirrored = false)
    {
        var bar = Part(x, y, width, height);
        bar.Add(new Picture { Sprite = Ui.Sprites["frames/bar"] });
        var inside = bar.Part(0, 0, 0, 0);
        inside.Rect.Fill(3);
        var fill = inside.Frame("bar_fill", 0, 0, 0, 0, color ?? Theme.Work);
        return bar.Add(new Slider { Fill = fill.Rect, IsMirrored = isMirrored, IsInteractable = false });
    }
}
