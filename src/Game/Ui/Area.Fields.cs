/*
 * Builds the input controls of an area: slider, switch, check box, choice, text field and
 * dropdown. Each method lays out frames, pictures and labels as child areas, then adds the engine
 * component and hands it the parts it works with. A parameter called cy is the middle of the
 * control, so half the height is subtracted from it. Switch and CheckBox put their Toggle on this
 * area itself, which makes all of it clickable, so each of them needs an area of its own; the
 * others add their component to a part they create.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Ui;

public partial class Area
{
    private const float FieldMargin = 24;

    /// <summary>Lets the player choose a value.</summary>
    public Slider Slider(float x, float cy, float width)
    {
        var slider = Part(x, cy - 31, width, 62);
        // Has no sprite: it is there to catch pointers over the full height of 62, not just on the
        // bar, which is 28 high.
        slider.Add(new Picture { CatchesPointers = true });
        var bar = slider.Frame("bar", 0, 17, width, 28);
        var inside = bar.Part(0, 0, 0, 0);
        inside.Rect.Fill(3);
        // The knob's way is 16 shorter at each end: a slider 300 wide leaves it 268.
        var way = slider.Part(16, 0, width - 32, 62);
        var knob = way.Frame("knob", 0, 0, 56, 62);
        return slider.Add(new Slider { Fill = inside.Frame("bar_fill", 0, 0, 0, 0, Theme.Gold).Rect, Knob = knob.Rect, Look = ButtonStyle.Field });
    }

    /// <summary>On or off; the whole area can be clicked.</summary>
    public Toggle Switch(float x, float cy)
    {
        var area = Frame("bar", x, cy - 22, 100, 44);
        var on = area.Part(0, 0, 100, 44);
        on.Frame("bar_fill", 3, 3, 94, 38, Theme.On);
        // 56 + 44 = 100, so this knob ends at the right edge, while the one for off begins at 0.
        // Both are 48 high and reach 2 beyond the frame above and below.
        on.Frame("knob", 56, -2, 44, 48);
        var off = area.Part(0, 0, 100, 44);
        off.Frame("knob", 0, -2, 44, 48, Theme.Off);
        return Add(new Toggle { Look = ButtonStyle.Card.Look with { Outline = null }, OnMark = on, OffMark = off });
    }

    /// <summary>A box with a check mark, perhaps one of several; the whole area can be clicked.</summary>
    public Toggle CheckBox(float x, float cy, ToggleGroup? group = null)
    {
        Frame("check_box", x, cy - 30, 60, 60);
        var mark = Picture(x + 30, cy, 48, "check");
        return Add(new Toggle { Look = ButtonStyle.Ordinary.Look, OnMark = mark.Host, Group = group });
    }

    /// <summary>One of several that look like buttons; the chosen one has the gold outline.</summary>
    public Toggle Choice(float x, float y, float width, float height, ToggleGroup group, string? picture = null)
    {
        var area = Part(x, y, width, height);
        area.Add(new Picture { Sprite = ButtonStyle.Ordinary.Frame, CatchesPointers = true });
        // The middle is taken above the thicker lower edge: at a height of 72 the picture has size
        // 36 and its centre at 33. It replaces the text; a choice has one or the other.
        if (picture != null) area.Picture(width / 2, (height - ButtonLip) / 2, 0.5f * height, picture);
        else ButtonText(area.Part(7, 0, width - 14, height - ButtonLip), ButtonStyle.Ordinary, 22, Alignment.MiddleCenter);
        return area.Add(new Toggle { Look = ButtonStyle.Ordinary.Look, Group = group });
    }

    /// <summary>A field for one line, or for many from the top when it is higher than 100.</summary>
    public TextField TextField(float x, float y, float width, float height = 72, TextKind kind = TextKind.Plain, int limit = 0, string? picture = null)
    {
        var area = Frame("input", x, y, width, height);
        // A picture of 38 around 36 ends at 55, so the text begins 13 behind it.
        var left = picture == null ? FieldMargin : 68;
        if (picture != null) area.Picture(36, height / 2, 38, picture);
        var hasLines = height > 100;
        // Without a picture, a field of 400 by 72 leaves 352 by 72 for the text, and one of 400 by
        // 200 leaves 352 by 168. A height of exactly 100 still means one line.
        var window = area.Part(left, hasLines ? 16 : 0, width - left - FieldMargin, hasLines ? height - 32 : height);
        window.Add(new Mask());
        var style = new TextStyle(28, FontWeight.Medium, Theme.White);
        return area.Add(new TextField
        {
            Label = Line(style),
            Placeholder = Line(style.In(Theme.Off)),
            Kind = kind,
            HasLines = hasLines,
            CharacterLimit = limit,
            Look = ButtonStyle.Field,
        });

        Label Line(TextStyle style)
        {
            var label = Ui.Add(window, LabelOf(style, hasLines ? Alignment.UpperLeft : Alignment.MiddleLeft));
            label.MinFontSize = 0;
            label.Wraps = hasLines;
            return label;
        }
    }

    /// <summary>Shows one of several options, with its picture, and the others when it is clicked.</summary>
    public Dropdown Dropdown(float x, float y, float width)
    {
        const float height = 84;
        var area = Frame("input", x, y, width, height);
        var picture = area.Picture(56, height / 2, 62);
        var caption = area.Text(new TextStyle(28, FontWeight.SemiBold, Theme.White), 104, height / 2, width - 190);
        var arrow = area.Picture(width - 46, height / 2, 38, "arrow_down");
        var list = area.Frame("input", 0, height - 3, width, 100);
        // With the pivot on its upper edge the list grows downwards when the fitter sets its
        // height. Place comes again afterwards, because the position has to be worked out for the
        // new pivot.
        list.Rect.Pivot = new Vector2(0.5f, 1);
        list.Rect.Place(0, height - 3, width, 100);
        list.Add(new ContentFitter { FitsHeight = true });
        list.Add(new VerticalLayout { Padding = new Padding(6) });
        var dropdown = area.Add(new Dropdown { Caption = caption, Picture = picture, List = list, Row = Row, Look = ButtonStyle.Card.Look });
        dropdown.Opened += () => arrow.Rect.Turn = 180;
        dropdown.Closed += () => arrow.Rect.Turn = 0;
        return dropdown;

        DropdownItem Row(SceneObject parent)
        {
            // The list's padding of 6 on both sides takes 12 off the width. It also shifts the
            // row's text from 98 to 104 and its picture from 50 to 56, exactly below those of the
            // closed field; change these numbers together.
            var row = Ui.Child(parent, width - 12, height);
            row.Add(new Picture { CatchesPointers = true });
            return new DropdownItem(
                row.Clickable(),
                row.Text(new TextStyle(28, FontWeight.SemiBold, Theme.White), 98, height / 2, width - 140),
                row.Picture(50, height / 2, 62));
        }
    }
}
