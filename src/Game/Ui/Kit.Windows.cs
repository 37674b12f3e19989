using System.Numerics;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Tweens;

namespace Brindlemor.Game.Ui;

/// <summary>A question or a message.</summary>
/// <param name="Heading">Over the text, where there is one.</param>
public sealed record Notice(Window Window, Picture Icon, Label Heading, Label Message)
{
    public Footer Footer => Window.Footer;
}

/// <summary>A list with headings over its columns.</summary>
public sealed record Table(Window Window, ScrollList List, IReadOnlyList<Label> Headings);

/// <summary>Tabs, and the page of the one that is open.</summary>
public sealed record TabWindow(Window Window, IReadOnlyList<Tab> Tabs, Area Page);

/// <summary>What something is and what it will be: its portrait, its characteristics, and what it costs to improve it.</summary>
/// <param name="Rows">Takes rows of characteristics.</param>
/// <param name="Bottom">Prices and buttons.</param>
public sealed record InfoWindow(Window Window, Picture Portrait, Area Rows, Label Description, Area Bottom);

/// <summary>Asks how many.</summary>
/// <param name="Portrait">Of whom.</param>
public sealed record AmountWindow(Window Window, Picture Portrait, Label Amount, Slider Slider, Button Cancel, Button Confirm);

public sealed partial class Kit
{
    private const float MenuWidth = 480;

    /// <summary>Where the places of menu buttons are counted from: at rest their middles are 980 left of it.</summary>
    private const float MenuAnchor = 1340;

    /// <summary>A window of any size.</summary>
    /// <param name="footer">How high the buttons at its lower edge are.</param>
    /// <param name="hasVeil">Darkens what lies behind it, and keeps it from being clicked.</param>
    public Window Window(float width, float height, float footer = 112, bool hasVeil = true)
    {
        var veil = hasVeil ? Veil() : null;
        var window = Child(_root, width, height);
        window.Rect.Pin(Alignment.MiddleCenter);
        return new Window(this, window) { FooterHeight = footer, Veil = veil };
    }

    /// <summary>A picture, a text and buttons. Its window grows with the text.</summary>
    public Notice Notice(bool hasHeading = false)
    {
        var window = Window(940, 510, footer: 96);
        window.Header();
        var icon = window.Picture(122, 236, 124);
        var heading = window.Text(Theme.Name, 216, 184, window.Width - 276);
        heading.IsVisible = hasHeading;
        var message = window.LongText(Theme.Text.Of(28), 216, hasHeading ? 208 : 166, window.Width - 276, hasHeading ? 3 : 4);
        window.GrowWith(message);
        return new Notice(window, icon, heading, message.Label);
    }

    public AmountWindow AmountWindow()
    {
        var window = Window(900, 570, footer: 96);
        window.Header();
        return new AmountWindow(
            window,
            window.Portrait(Ui.Window.Side, Ui.Window.Top, 220, 220, 212),
            window.Text(Theme.Number.Of(54), 580, 206, 300, TextAlign.Center),
            window.Slider(312, 312, 536),
            window.Footer.Button(),
            window.Footer.Button(ButtonStyle.Primary));
    }

    /// <summary>Something takes a moment.</summary>
    public (Area Window, Label Message) WaitBox()
    {
        var window = Window(620, 180);
        window.Picture(110, 90, 84, "time").Host.Add(new TurningOver());
        return (window, window.Text(Theme.Name with { IsCapitals = true }, 180, 90, 390));
    }

    /// <summary>Fields one below the other, and a button over the whole width.</summary>
    public Window Form(float height)
    {
        var window = Window(900, height);
        window.Header();
        return window;
    }

    /// <summary>Rows 94 high and 10 apart.</summary>
    /// <param name="columns">Where the headings stand, from the left side of the rows.</param>
    public Table Table(float gap, params ReadOnlySpan<(float X, TextAlign Align)> columns)
    {
        var window = Window(1520, 900);
        window.Header();
        var headings = new List<Label>();
        foreach (var (x, align) in columns) headings.Add(window.Text(Theme.Label, Ui.Window.Side + x, 164, 260, align));
        return new Table(window, window.List(Ui.Window.Side, 192, window.Inside - 28, window.Height - 240, gap), headings);
    }

    public TabWindow TabWindow(int tabs)
    {
        var window = Window(1600, 900);
        window.Header();
        var line = window.Tabs(Ui.Window.Side, 142, tabs);
        return new TabWindow(window, line, window.Frame("row", 48, 211, window.Width - 96, window.Height - 211 - 44));
    }

    /// <summary>A building: its portrait and description at the left, characteristics at the right.</summary>
    public InfoWindow BuildingWindow()
    {
        var window = Window(1450, 1075);
        window.Header();
        var portrait = window.Portrait(Ui.Window.Side, Ui.Window.Top, 560, 430, 440, -8);
        var description = window.Paragraph(Theme.Text, 56, 604, 552, 250);
        return new InfoWindow(window, portrait, window.Column(640, Ui.Window.Top, window.Inside - 588), description, window.Bottom(112));
    }

    /// <summary>A soldier, a hero, a road, a cell: its portrait at the left, characteristics and description at the right.</summary>
    /// <param name="canImprove">Has room for prices and buttons at the bottom.</param>
    /// <param name="isShort">Has one characteristic at most.</param>
    public InfoWindow InfoWindow(bool canImprove, bool isShort = false)
    {
        var height = isShort ? canImprove ? 786 : 634 : canImprove ? 955 : 800;
        var window = Window(1140, height);
        window.Header();
        var portrait = window.Portrait(Ui.Window.Side, Ui.Window.Top, 540, isShort ? 430 : 596, isShort ? 470 : 540, isShort ? -22 : 0);
        var side = window.Column(620, Ui.Window.Top, 468, 16);
        var rows = side.Column(0, 0, 468);
        return new InfoWindow(window, portrait, rows, side.Paragraph(Theme.Text, 0, 0, 468), window.Bottom(112));
    }

    /// <summary>Two rows of pictures, five in sight, between two arrows.</summary>
    public (Window Window, ScrollView View, Area Cells, Button Left, Button Right) Picker()
    {
        const float cell = 214, gap = 18, width = 5 * cell + 4 * gap, left = 139;
        var window = Window(1420, 760);
        window.Header();
        var (view, content) = window.Strip(left - 4, 160, width + 8, 2 * cell + gap + 8);
        var cells = Child(content, width, 2 * cell + gap + 8);
        cells.Add(new GridLayout
        {
            CellSize = new Vector2(cell),
            Spacing = new Vector2(gap),
            Padding = new Padding(4),
            Limit = GridLimit.Rows,
            LimitCount = 2,
        });
        view.HorizontalBar = window.BarBelow(left, window.Height - 72, width);
        return (window, view, cells, window.Hex(86, 387, "arrow_left", 96), window.Hex(1334, 387, "arrow_right", 96));
    }

    /// <summary>Large buttons that come to rest at the left of the screen. Until they are moved there, they wait beside it.</summary>
    public Area MenuColumn()
    {
        var column = Pinned(Alignment.MiddleLeft).Part(MenuAnchor, 340, MenuWidth, 700);
        column.Add(new VerticalLayout { Spacing = 20, Padding = new Padding(-MenuAnchor - MenuWidth - 20, 0, 0, 0) });
        return column;
    }

    /// <summary>The next button of such a column.</summary>
    /// <param name="isMain">Golden, and larger than the others.</param>
    public Button MenuButton(Area column, string picture, bool isMain = false)
    {
        var button = column.ListButton(0, 0, MenuWidth, isMain ? 120 : 92, picture, isMain ? ButtonStyle.Primary : null, isMain ? 36 : 30, 54, 34);
        button.Host.Add(new MoveUIAnimation { Duration = 0.3f });
        return button;
    }

    /// <summary>Darkens what lies behind, and keeps it from being clicked.</summary>
    public Veil Veil()
    {
        var veil = Layer("veil");
        veil.Add(new ColorRect { Color = Theme.Night.WithAlpha(Theme.VeilAlpha), CatchesPointers = true });
        return veil.Add(new Veil { Alpha = veil.Add(new AlphaGroup { Alpha = 0 }) });
    }
}
