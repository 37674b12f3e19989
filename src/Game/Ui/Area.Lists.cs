using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

/// <summary>A list that is longer than its window.</summary>
/// <param name="Content">Rows hang here, one below the other.</param>
public sealed record ScrollList(ScrollView View, SceneObject Content, VerticalLayout Layout);

/// <summary>A text that can be longer than its area, and then scrolls.</summary>
public sealed record LongText(Area Area, Label Label);

/// <summary>A tab: its button shows one of two frames, and its badge the news on its page.</summary>
public sealed record Tab(Button Button, Picture Frame, Label Caption, Label Badge);

public partial class Area
{
    private const float BarWidth = 16;

    /// <summary>Rows that scroll, with a bar at their right. Its width is that of the rows; the bar stands beside them.</summary>
    /// <param name="view">What scrolls them, where a plain scroll view will not do.</param>
    public ScrollList List(float x, float y, float width, float height, float gap = 10, ScrollView? view = null)
    {
        var content = ScrollArea(x, y, width, height, view ??= new ScrollView());
        content.Add(new ContentFitter { FitsHeight = true });
        var layout = content.Add(new VerticalLayout { Spacing = gap });
        view.VerticalBar = ScrollBar(x + width + 11, y, height);
        return new ScrollList(view, content, layout);
    }

    /// <summary>A paragraph in a room of so many lines. When it is longer it scrolls, with a bar at its right.</summary>
    public LongText LongText(TextStyle style, float x, float y, float width, int lines)
    {
        var label = LabelOf(style, Alignment.UpperLeft);
        (label.Wraps, label.MinFontSize) = (true, 0);
        var height = lines * label.LineHeight * style.Size;
        var area = Part(x, y, width, height);
        area.Rect.Pivot = new(0.5f, 1);
        area.Rect.Place(x, y, width, height);
        var view = new ScrollView();
        var content = area.ScrollArea(0, 0, width, height, view);
        content.Add(new ContentFitter { FitsHeight = true });
        content.Add(label);
        view.Rect.Fill();
        view.VerticalBar = area.ScrollBar(width + 11, 0, height);
        view.VerticalBar.Rect.SpanHeight();
        return new LongText(area, label);
    }

    /// <summary>Says in the middle why there is nothing else here.</summary>
    public Label Emptiness() => Text(Theme.Text.Of(28).In(Theme.Muted), Width / 2, Height / 2, Width - 80, TextAlign.Center);

    /// <summary>Whatever is put on it stands one below the other, as wide as it; it is as high as they are.</summary>
    public Area Column(float x, float y, float width, float gap = 8)
    {
        var column = Part(x, y, width, 0);
        column.Rect.Pivot = new(0.5f, 1);
        column.Rect.Place(x, y, width, 0);
        column.Add(new ContentFitter { FitsHeight = true });
        column.Add(new VerticalLayout { Spacing = gap, Stretches = true });
        return column;
    }

    /// <summary>Cards that scroll sideways.</summary>
    public (ScrollView View, SceneObject Content) Strip(float x, float y, float width, float height, float gap = 20)
    {
        var view = new ScrollView();
        var content = ScrollArea(x, y, width, height, view);
        content.Rect.Pin(Alignment.UpperLeft);
        (view.IsHorizontal, view.IsVertical) = (true, false);
        content.Add(new ContentFitter { FitsWidth = true });
        content.Add(new HorizontalLayout { Spacing = gap });
        return (view, content);
    }

    /// <summary>A heading with a picture, and below it a well with cells side by side. It follows when this area grows wider.</summary>
    public (Label Heading, GridLayout Cells) Cells(float x, float y, float width, string picture)
    {
        Picture(x + 26, y + 16, 52, picture);
        var heading = Text(Theme.Name, x + 64, y + 16, width - 64);
        var well = Frame("well", x, y + 56, width, 188);
        well.Rect.SpanWidth();
        return (heading, well.Add(new GridLayout { CellSize = new(207, 188), ChildAlignment = Alignment.UpperCenter }));
    }

    /// <summary>Tabs in a line, 4 apart. The page below them begins 69 below their top.</summary>
    public IReadOnlyList<Tab> Tabs(float x, float y, int count, float width = 250)
    {
        var style = Theme.Text.In(Theme.Peach) with { Weight = Engine.Text.FontWeight.Bold, IsCapitals = true };
        var tabs = new List<Tab>();
        for (var i = 0; i < count; i++)
        {
            var tab = Frame("tab_off", x + i * (width + 4), y, width, 72);
            var button = tab.Add(new Button());
            var caption = tab.Text(style, width / 2, 41, width - 30, TextAlign.Center);
            tabs.Add(new Tab(button, tab.Host.Get<Picture>()!, caption, tab.Badge(width - 26, 8)));
            tabs[^1].Badge.IsVisible = false;
        }
        return tabs;
    }

    private Area ScrollArea(float x, float y, float width, float height, ScrollView view)
    {
        var window = Part(x, y, width, height);
        window.Add(new Mask { Reach = 4 });
        var content = window.Part(0, 0, width, height);
        content.Rect.Pivot = new(0.5f, 1);
        content.Rect.Place(0, 0, width, height);
        view.Content = content.Rect;
        window.Add(view);
        return content;
    }

    /// <summary>The bar of what scrolls sideways.</summary>
    public Scrollbar BarBelow(float x, float y, float width)
    {
        var bar = Part(x, y, width, BarWidth);
        bar.Add(new ColorRect { Color = Engine.Drawing.Color.Clear, CatchesPointers = true });
        bar.Fill(Theme.Deep, 0, 5, width, 6);
        return bar.Add(new Scrollbar { IsHorizontal = true, Handle = bar.Fill(Theme.Edge, 0, 0, width, BarWidth).Rect });
    }

    private Scrollbar ScrollBar(float x, float y, float height)
    {
        var bar = Part(x, y, BarWidth, height);
        bar.Add(new ColorRect { Color = Engine.Drawing.Color.Clear, CatchesPointers = true });
        bar.Fill(Theme.Deep, 5, 0, 6, height).Rect.SpanHeight();
        return bar.Add(new Scrollbar { Handle = bar.Frame("scroll", 0, 0, BarWidth, height).Rect });
    }
}
