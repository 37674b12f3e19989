using System.Numerics;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

public partial class Area
{
    /// <summary>How much smaller than the button its text is on each side.</summary>
    private const float ButtonMargin = 18;

    /// <summary>The lower edge of a button is thicker, so its middle is higher.</summary>
    private const float ButtonLip = 6;

    private const float ButtonTextHeight = 1.18f;

    /// <summary>A text in capitals, with a picture before it where one is named.</summary>
    public Button Button(float x, float y, float width, float height, ButtonStyle? style = null, float size = 28, string? picture = null)
    {
        style ??= ButtonStyle.Ordinary;
        var button = Button(Part(x, y, width, height), style);
        // It follows a button that a layout makes wider.
        var inside = Ui.In(button).Part(0, 0, 0, 0);
        inside.Rect.Fill().SizeDelta = new Vector2(-2 * ButtonMargin, -ButtonLip);
        inside.Rect.AnchoredPosition = new Vector2(0, ButtonLip / 2);
        if (picture != null)
        {
            inside.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter, Spacing = 10, KeepsInside = true });
            inside.Picture(0, 0, 1.8f * size, picture);
        }
        var text = inside.Part(0, 0, 0, 0);
        text.Rect.Fill();
        ButtonText(text, style, size, Alignment.MiddleCenter);
        return button;
    }

    /// <summary>In columns and rows of buttons picture and text begin at the left.</summary>
    /// <param name="pictureSize">Follows the text's size where it is not given.</param>
    /// <param name="margin">How much room is left of the picture, and nearly as much right of it.</param>
    public Button ListButton(
        float x, float y, float width, float height, string picture, ButtonStyle? style = null, float size = 24, float pictureSize = 0, float margin = 16)
    {
        style ??= ButtonStyle.Ordinary;
        var button = Button(Part(x, y, width, height), style);
        var area = Ui.In(button);
        if (pictureSize == 0) pictureSize = 1.8f * size;
        var left = pictureSize + 1.8f * margin;
        area.Picture(margin + pictureSize / 2, (height - ButtonLip) / 2, pictureSize, picture);
        ButtonText(area.Part(left, 0, width - left - 12, height - ButtonLip), style, size, Alignment.MiddleLeft);
        return button;
    }

    /// <summary>An icon button.</summary>
    /// <param name="part">How much of the width the picture takes.</param>
    public Button Hex(float cx, float cy, string picture, float width = 104, ButtonStyle? style = null, float part = 0.54f)
    {
        var button = Button(Part(cx - width / 2, cy - 0.442f * width, width, 0.95f * width), style ?? ButtonStyle.Hex);
        Ui.In(button).Picture(width / 2, 0.442f * width, part * width, picture);
        return button;
    }

    /// <summary>Tells more about what it stands on.</summary>
    public Button Info(float cx, float cy, float size = 46)
    {
        var area = Part(cx - size / 2, cy - size / 2, size, size);
        area.Add(new Picture { Sprite = Ui.Sprites["info"], CatchesPointers = true });
        return area.Add(new Button { Look = ButtonStyle.Ordinary.Look with { Outline = null, DisabledFrame = null } });
    }

    /// <summary>Ends a running task at once, for crystals: its text is the price.</summary>
    public Button Boost(float x, float y, float width, float height)
    {
        var button = Button(Part(x, y, width, height), ButtonStyle.Primary);
        var inside = Ui.In(button).Part(ButtonMargin, 0, width - 2 * ButtonMargin, height - ButtonLip);
        inside.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter, Spacing = 8, KeepsInside = true });
        inside.Picture(0, 0, 64, "boost");
        inside.Picture(0, 0, 56, "crystal");
        inside.Part(0, 0, 100, height).Add(LabelOf(Theme.Large.In(Theme.Ink), Alignment.MiddleCenter));
        return button;
    }

    /// <summary>A text and its price in crystals.</summary>
    public (Button Button, Label Price) PriceButton(
        float x, float y, float width, float height, ButtonStyle? style = null, float size = 26, string? picture = null)
    {
        style ??= ButtonStyle.Ordinary;
        var button = Button(Part(x, y, width, height), style);
        var inside = Ui.In(button).Part(ButtonMargin, 0, width - 2 * ButtonMargin, height - ButtonLip);
        inside.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleCenter, Spacing = 8, KeepsInside = true });
        if (picture != null) inside.Picture(0, 0, 1.8f * size, picture);
        inside.Part(0, 0, 100, height).Add(LabelOf(ButtonTextStyle(style, size), Alignment.MiddleCenter));
        inside.Picture(0, 0, 1.8f * size, "crystal");
        var price = inside.Part(0, 0, 100, height).Add(LabelOf(new TextStyle(size, Engine.Text.FontWeight.Bold, style.Text), Alignment.MiddleCenter));
        return (button, price);
    }

    /// <summary>The way back, as wide as its text.</summary>
    public Button BackButton(float x, float y)
    {
        const float height = 72;
        var button = Button(Part(x, y, 180, height), ButtonStyle.Ordinary);
        var area = Ui.In(button);
        area.Add(new ContentFitter { FitsWidth = true });
        area.Add(new LayoutElement { PreferredHeight = height });
        area.Add(new HorizontalLayout { ChildAlignment = Alignment.MiddleLeft, Padding = new Padding(18, 0, 38, ButtonLip), Spacing = 8 });
        area.Picture(0, 0, 36, "arrow_left");
        area.Part(0, 0, 100, height).Add(LabelOf(ButtonTextStyle(ButtonStyle.Ordinary, 26), Alignment.MiddleLeft));
        return button;
    }

    /// <summary>Makes the whole area a card that can be clicked.</summary>
    public Button Clickable() => Add(new Button { Look = ButtonStyle.Card.Look });

    /// <summary>A count of news, at the upper right of a button or a tab. Hiding it hides all of it.</summary>
    public Label Badge(float cx, float cy)
    {
        var badge = Frame("badge", cx - 19, cy - 19, 38, 38);
        badge.Add(new ContentFitter { FitsWidth = true, Margin = new(22, 0), MinSize = new(38, 0) });
        return badge.Add(LabelOf(Theme.Small.In(Theme.White) with { Weight = Engine.Text.FontWeight.Bold }, Alignment.MiddleCenter));
    }

    /// <summary>The count of news on a hexagon.</summary>
    public Label HexBadge() => Badge(0.8f * Width + 6, 13);

    private static Button Button(Area area, ButtonStyle style)
    {
        area.Add(new Picture { Sprite = style.Frame, CatchesPointers = true });
        return area.Add(new Button { Look = style.Look });
    }

    private static TextStyle ButtonTextStyle(ButtonStyle style, float size) => new(size, Engine.Text.FontWeight.Bold, style.Text) { IsCapitals = true };

    /// <summary>Two lines come before smaller letters.</summary>
    private static void ButtonText(Area area, ButtonStyle style, float size, Alignment alignment)
    {
        var label = area.Add(LabelOf(ButtonTextStyle(style, size), alignment));
        label.LineHeight = ButtonTextHeight;
        label.Wraps = true;
    }
}
