using System.Numerics;
using Brindlemor.Engine.Drawing;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>
/// A full screen: a bar with the way back, its name and what the player has, and below it 1920 x 1080 units in the middle of the window,
/// counted from the window's upper edge.
/// </summary>
public sealed class Page : Area
{
    public const float CardsTop = 126;
    public const float CardHeight = 690;

    private const float BarHeight = 92;

    private readonly Area _ground;
    private readonly Area _counters;

    internal Page(Kit ui, SceneObject host, Area ground)
        : base(ui, host)
    {
        _ground = ground;
        var bar = Strip(Alignment.UpperCenter, BarHeight, Theme.Edge);
        var left = bar.Part(20, 0, 900, BarHeight);
        left.Add(new HorizontalLayout { Spacing = 32, ChildAlignment = Alignment.MiddleLeft });
        Back = left.BackButton(0, 10);
        Title = left.Part(0, 0, 0, BarHeight).Add(LabelOf(Theme.Large with { IsCapitals = true }, Alignment.MiddleLeft));
        _counters = bar.Part(0, 0, 900, BarHeight);
        _counters.Rect.Pin(Alignment.UpperRight).AnchoredPosition = new Vector2(-28, 0);
        _counters.Add(new HorizontalLayout { Spacing = 40, ChildAlignment = Alignment.MiddleRight });
    }

    public Button Back { get; }
    public Label Title { get; }

    /// <summary>The next counter in the bar, from the left.</summary>
    public Counter NextCounter(string picture, bool canBuy = false)
    {
        var area = _counters.Part(0, 0, 100, BarHeight);
        area.Add(new HorizontalLayout { Spacing = 8, ChildAlignment = Alignment.MiddleLeft });
        area.Add(new ContentFitter { FitsWidth = true });
        var icon = area.Picture(0, 0, 62, picture);
        var text = area.Part(0, 0, 0, BarHeight).Add(LabelOf(Theme.Number.Ticking, Alignment.MiddleLeft));
        return new Counter(icon, text, null, canBuy ? area.Plus(0, 0) : null) { Area = area };
    }

    /// <summary>A part along the lower edge: the running task, or the stock.</summary>
    /// <param name="height">232 below a row of cards, 72 for one line.</param>
    public Area Panel(float height)
    {
        var panel = Strip(Alignment.LowerCenter, height, height < 100 ? Theme.DarkEdge : Theme.Edge).Part(0, 0, Canvas.ReferenceSize.X, height);
        panel.Rect.Pin(Alignment.UpperCenter);
        return panel;
    }

    /// <summary>Two rows of cards. They are only seen between the bar and what stands at the lower edge.</summary>
    public Area CardGrid(int columns = 6, float width = 292, float height = 426)
    {
        const float gap = 20;
        var all = columns * (width + gap) - gap;
        var window = Part((Canvas.ReferenceSize.X - all) / 2, 100, all, 904);
        window.Add(new Mask { Reach = 4 });
        var grid = window.Part(0, 0, all, 904);
        grid.Add(new GridLayout
        {
            CellSize = new Vector2(width, height),
            Spacing = new Vector2(gap, 16),
            Padding = new Padding(0, 18, 0, 0),
            Limit = GridLimit.Columns,
            LimitCount = columns,
        });
        return grid;
    }

    /// <summary>One row of cards in the middle, 690 high and 20 apart; more than find room scroll sideways.</summary>
    public (ScrollView View, SceneObject Content) CardRow()
    {
        // Cards that fall into their places come from behind the bar.
        const float top = BarHeight + 4;
        var row = Strip(34, top, 1852, CardsTop + CardHeight + 10 - top);
        row.Content.Get<ContentFitter>()!.MinSize = new Vector2(1852, 0);
        var layout = row.Content.Get<HorizontalLayout>()!;
        (layout.ChildAlignment, layout.Padding) = (Alignment.UpperCenter, new Padding(0, CardsTop - top, 0, 0));
        return row;
    }

    /// <summary>A bar over the whole width of the window, with a line at its inner side.</summary>
    private Area Strip(Alignment edge, float height, Color line)
    {
        var strip = _ground.Part(0, 0, 0, height);
        var y = edge.ToAnchor().Y;
        (strip.Rect.AnchorMin, strip.Rect.AnchorMax, strip.Rect.Pivot) = (new Vector2(0, y), new Vector2(1, y), new Vector2(0.5f, y));
        (strip.Rect.AnchoredPosition, strip.Rect.SizeDelta) = (Vector2.Zero, new Vector2(0, height));
        strip.Add(new ColorRect { Color = Theme.Deep, CatchesPointers = true });
        var edgeLine = strip.Fill(line, 0, 0, 0, 4).Rect;
        (edgeLine.AnchorMin, edgeLine.AnchorMax, edgeLine.Pivot) = (new Vector2(0, 1 - y), new Vector2(1, 1 - y), new Vector2(0.5f, y));
        (edgeLine.AnchoredPosition, edgeLine.SizeDelta) = (Vector2.Zero, new Vector2(0, 4));
        return strip;
    }
}
