/*
 * Builds the whole chat panel out of code and hands its parts to a ChatManager, which does the
 * rest. Build lays out the background, the sliding panel with tabs, list and foot, and the menu
 * beside it. Rows aren't made here: the Blueprint makes one when it is called with a place and
 * data, through Line for the private tab and Contact for the others. Both rows share Stack, Text
 * and Ground, which let a row grow with its text.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

internal static class ChatScene
{
    private const float Width = 680;
    private const float Height = 768;
    private const float RowWidth = Width - 56;

    /// <summary>The lines of a conversation stand at two sides.</summary>
    private const float Indent = 70;

    /// <summary>The longest names are drawn so small before they are cut.</summary>
    private const float SmallestName = 20;

    /// <summary>How far to the left of its place the panel waits, out of sight.</summary>
    private const float Away = 780;

    /// <param name="openClose">The button that opens the panel, and closes it.</param>
    public static ChatManager Build(Kit ui, SceneObject layer, Button openClose)
    {
        var ground = ui.Pinned(Alignment.LowerLeft, layer);
        // In a higher window the panel is higher, too: it hides buttons that hang at the upper edge, and the world's time at the lower one.
        ground.Rect.SpanHeight();
        // The buttons of the map stay in front of it, the one that closes the panel among them.
        ground.Host.SiblingIndex = 0;
        // Wider than any screen, so that every click beside the panel is one on it.
        var background = ground.Part(-3000, -3000, 8000, 8000).Add(new ClickedRaycasterComponent());
        // The left edge starts at 24 - 780 = -756, so the right one is at -76, out of sight.
        // SlidingPanel gets the same 780 as its way, which brings the open panel to 24; change
        // both only through Away.
        var panel = ground.Part(24 - Away, 166, Width, Height);
        panel.Rect.SpanHeight();
        panel.Frame("window", -21, -19, Width + 42, Height + 42).Rect.SpanHeight();
        // The order matters: ChatManager takes the index of a tab as its ChatTab and has captions
        // for three.
        var tabs = panel.Tabs(8, 12, 3, 218);
        panel.Frame("row", 4, 81, Width - 8, Height - 181).Rect.SpanHeight();
        var rows = List(panel);
        // The row frame above ends at 81 + 587 = 668, which leaves just these 100 for the foot.
        // Pinned to the lower edge, the foot stays there when the panel is stretched.
        var foot = panel.Part(0, 0, Width, 100);
        foot.Rect.Pin(Alignment.LowerLeft);
        var field = foot.TextField(12, 14, Width - 112, limit: 2000);
        var menu = SubMenu(ui, layer);
        // The manager and the notification controller sit on the layer and not on the panel,
        // because ChatManager makes the panel inactive once it has slid away, and notices are told
        // only by an active controller while it is closed. The first child of the button passed in
        // must hold its picture.
        return ui.In(layer).Add(new ChatManager
        {
            OpenCloseButton = openClose,
            OpenCloseIcon = openClose.Host.Children[0].Get<Picture>()!,
            TotalCounter = ui.In(openClose).HexBadge(),
            Panel = panel,
            BackgroundButton = background,
            Tabs = tabs,
            Rows = rows,
            Blueprint = (place, data) => data.ChatTab == ChatTab.Private ? Line(ui, place, data.Sender is { IsPlayer: true }) : Contact(ui, place),
            NoMessagesText = panel.Paragraph(Theme.Text.In(Theme.Muted), 60, 300, Width - 120, 160, TextAlign.Center),
            MessageField = field,
            RecipientNameText = ui.In(field).Text(Theme.Text, 24, 36, 220),
            SendButton = foot.Hex(Width - 48, 52, "send", 84, ButtonStyle.HexPrimary),
            SubMenu = menu,
            Sliding = panel.Add(new SlidingPanel { Way = new Vector2(Away, 0) }),
            NotificationController = ui.In(layer).Add(new ChatNotificationController()),
        });
    }

    private static LongList List(Area panel)
    {
        var list = panel.List(20, 92, RowWidth, Height - 201, 8);
        // The bar has a rect of its own and must be stretched as well, or it would stay shorter
        // than the list in a high window.
        list.View.Rect.SpanHeight();
        list.View.VerticalBar!.Rect.SpanHeight();
        return list.Content.Add(new LongList { List = list, StandsOnEnd = true });
    }

    private static ChatElement Contact(Kit ui, SceneObject place)
    {
        var card = ui.Card(place, RowWidth, 76);
        // Made before the texts, so that it lies behind them.
        var ground = Ground(card);
        var head = Stack(card, 60);
        // The horizontal layout places children in the order they are added, so the spacer comes
        // before the name.
        var spacer = head.Line.Part(0, 0, 0, 60).Add(Area.LabelOf(Theme.Label.In(Theme.Muted), Alignment.MiddleLeft));
        var name = head.Line.Part(0, 0, 0, 60).Add(Area.LabelOf(Theme.Name.Of(28), Alignment.MiddleLeft));
        name.MinFontSize = SmallestName;
        return card.Add(new ChatElement
        {
            Button = card.Clickable(),
            NewMessageGround = ground,
            LevelText = head.Area.Level(48, 36, 62),
            StatusImage = head.Area.Hexagon(Theme.Work, 96, 29, 9),
            SpacerText = spacer,
            NameText = name,
            NameLine = head.Line.Rect,
            NameLineWidth = head.Line.Width,
            TimeText = head.Time,
            MessageText = Text(card, Theme.Text.Of(24), 96),
        });
    }

    /// <summary>
    /// An own line has no level or status image, and another's has no warning; whatever fills a
    /// ChatElement must expect null there.
    /// </summary>
    private static ChatElement Line(Kit ui, SceneObject place, bool isOwn)
    {
        var row = ui.Child(place, RowWidth, 100);
        row.Add(new ContentFitter { FitsHeight = true });
        // The bubble is 624 - 70 = 554 wide. The padding pushes an own one to 70..624 and leaves
        // another's at 0..554.
        row.Add(new VerticalLayout { Padding = isOwn ? new Padding(Indent, 0, 0, 0) : new Padding(0, 0, Indent, 0), Stretches = true });
        var bubble = ui.Row(row, isOwn ? "card" : "well", RowWidth - Indent, 100);
        if (isOwn) Ground(bubble);
        // Another's name starts at 106 to clear the level and the status image, which an own line
        // lacks.
        var head = Stack(bubble, 50, isOwn ? 24 : 106);
        var name = head.Line.Part(0, 0, 0, 50).Add(Area.LabelOf(Theme.Name.Of(26), Alignment.MiddleLeft));
        name.MinFontSize = SmallestName;
        return row.Add(new ChatElement
        {
            Button = bubble.Clickable(),
            LevelText = isOwn ? null : head.Area.Level(46, 30, 46),
            StatusImage = isOwn ? null : head.Area.Hexagon(Theme.Work, 86, 29, 9),
            NameText = name,
            NameLine = head.Line.Rect,
            NameLineWidth = head.Line.Width,
            TimeText = head.Time,
            MessageText = Text(bubble, Theme.Text.In(Theme.White), 24),
            WarningText = isOwn ? Text(bubble, Theme.Small.In(Theme.Peach), 24) : null,
        });
    }

    /// <summary>Puts the parts of a row one below the other, the line with the name first.</summary>
    private static (Area Area, Area Line, Label Time) Stack(Area card, float height, float left = 118)
    {
        card.Add(new ContentFitter { FitsHeight = true });
        card.Add(new VerticalLayout { Padding = new Padding(0, 0, 0, 16), Stretches = true });
        var head = card.Part(0, 0, card.Width, height);
        var time = head.Text(Theme.Small.In(Theme.Muted), card.Width - 22, 30, 190, TextAlign.Right);
        var line = head.Part(0, 0, 0, 0);
        line.Rect.Pivot = new Vector2(0, 0.5f);
        // Keeps the middle of the line at 30, level with the time, whatever the height: 60 gives a
        // top of 0, 50 a top of 5.
        line.Rect.Place(left, 30 - height / 2, card.Width - left - 22, height);
        line.Add(new HorizontalLayout { Spacing = 10, ChildAlignment = Alignment.MiddleLeft, KeepsInside = true });
        return (head, line, time);
    }

    /// <summary>
    /// The height starts at 0 and comes from the wrapped label: the fitter here passes it to the
    /// line, and the one in Stack to the whole row.
    /// </summary>
    private static Label Text(Area card, TextStyle style, float left)
    {
        var line = card.Part(0, 0, card.Width, 0);
        line.Add(new ContentFitter { FitsHeight = true });
        line.Add(new VerticalLayout { Padding = new Padding(left, 0, 22, 0), Stretches = true });
        var label = line.Part(0, 0, card.Width - left - 22, 0).Add(Area.LabelOf(style, Alignment.UpperLeft));
        (label.Wraps, label.MinFontSize) = (true, 0);
        return label;
    }

    private static ColorRect Ground(Area card)
    {
        var ground = card.Fill(Theme.High, 0, 0, 0, 0);
        ground.Rect.Fill(6);
        // Without this the vertical layout of the row would stack the ground among the texts
        // instead of leaving it stretched behind them.
        ground.Host.Add(new LayoutElement { IsIgnored = true });
        return ground;
    }

    private static ChatSubMenu SubMenu(Kit ui, SceneObject layer)
    {
        const float height = 358;
        var menu = ui.Child(layer, 340, height);
        (menu.Rect.AnchorMin, menu.Rect.AnchorMax, menu.Rect.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0, 0.5f));
        // Only X is settled here: 24 + 680 + 54 = 758, to the right of the open panel. ChatSubMenu
        // sets Y at each opening, as the height of the menu's middle above the lower edge, which
        // relies on the anchors and pivot above.
        menu.Rect.AnchoredPosition = new Vector2(24 + Width + 54, 0);
        menu.Frame("window", -21, -19, 382, height + 42);
        var tail = menu.Part(-40, 0, 44, 52);
        // Anchored to the middle of the left edge, so that Y is the distance from the menu's
        // middle. If a row's middle is at 100 and the menu is held at 199, ChatSubMenu moves the
        // tail to -99.
        tail.Rect.AnchorMin = tail.Rect.AnchorMax = new Vector2(0, 0.5f);
        tail.Rect.AnchoredPosition = new Vector2(-18, 0);
        tail.Add(new Picture { Sprite = ui.Sprites["frames/tail"] });
        Button mute = Action(2, "mute");
        return menu.Add(new ChatSubMenu
        {
            Pointer = tail.Rect,
            KingdomButton = Action(0, "capital"),
            MessageButton = Action(1, "chat"),
            MuteButton = mute,
            MuteImage = mute.Host.Children[0].Get<Picture>()!,
            ProfileButton = Action(3, "info"),
        });

        // Places 0 to 3 start at 20, 102, 184 and 266. The last ends at 338, which leaves 20 below
        // it in a height of 358; a fifth button needs a higher menu.
        Button Action(int place, string picture) => menu.ListButton(20, 20 + place * 82, 300, 72, picture, size: 26);
    }
}
