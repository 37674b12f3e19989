/*
 * Builds the two sliding toasts and the news strip, and wires them to the components that move
 * them. Build passes one Kit to BuildRight, BuildBottom and BuildTicker; both toasts get their
 * label from Message and their view and manager from the private Build. Sizes and positions here
 * steer the motion: GameNotificationView takes its closed position from where its place is laid
 * and its slide from the sizes.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Text;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The three places for notices: at the right, over the dock, and the line of news below the counters.</summary>
internal static class GameNotificationsScene
{
    private static readonly ControlLook Quiet = ButtonStyle.Card.Look with { Outline = null };

    public static SceneObject Build()
    {
        var ui = new Kit();
        // Without a camera the canvas lies over those of all screens.
        ui.Screen.Host.Get<Canvas>()!.Camera = null;
        return ui.Scene(new GameNotificationManagersHolder
        {
            MiddleRight = BuildRight(ui),
            MiddleBottom = BuildBottom(ui),
            MiddleTop = BuildTicker(ui),
        });
    }

    private static GameNotificationManager BuildRight(Kit ui)
    {
        // The place starts at the right edge of a layout 1920 wide, and the view moves it left by
        // its 618 plus RoomBeside. The toast is 614 wide, so 4 units stay free at the edge.
        var place = ui.Pinned(Alignment.UpperRight).Part(1920, 520, 618, 236);
        var toast = place.Frame("window", 0, 0, 614, 236);
        toast.Add(new ContentFitter { FitsHeight = true, MinSize = new Vector2(0, 236) });
        toast.Add(new VerticalLayout { Padding = new Padding(30, 34, 14, 30), Spacing = 14 });
        var message = toast.Part(0, 0, 560, 110);
        message.Host.Add(new LayoutElement { TakesRest = true });
        message.Add(new HorizontalLayout { Spacing = 20, ChildAlignment = Alignment.MiddleLeft });
        var icon = message.Picture(0, 0, 96);
        var text = Message(message, 424);
        var answers = toast.Part(0, 0, 570, 68);
        return Build(place, NotificationScreenPositionId.MiddleRight, toast, text, icon, answers,
            [answers.Button(116, 0, 204, 68, size: 26), answers.Button(336, 0, 204, 68, size: 26)]);
    }

    private static GameNotificationManager BuildBottom(Kit ui)
    {
        // It slides by its own height, from below the edge to above the dock.
        var place = ui.Pinned(Alignment.LowerCenter).Part(960, 1080, 0, 404);
        // In a place 404 high, a frame of 116 leaves 404 - 116 = 288 units beneath the risen
        // notice. With KeepsOffAnswers it rises by only 116 + 24 = 140, which leaves 24.
        var toast = place.Frame("window", 0, 0, 0, 116);
        toast.Add(new ContentFitter { FitsWidth = true });
        toast.Add(new HorizontalLayout { Padding = new Padding(32, 0, 28, 4), Spacing = 14, ChildAlignment = Alignment.MiddleLeft });
        var icon = toast.Picture(0, 0, 72);
        var text = Message(toast, 380);
        var answers = toast.Part(0, 0, 0, 68);
        answers.Add(new ContentFitter { FitsWidth = true });
        answers.Add(new HorizontalLayout { Spacing = 12 });
        return Build(place, NotificationScreenPositionId.MiddleBottom, toast, text, icon, answers,
            [answers.Button(0, 0, 140, 68, size: 26), answers.Button(0, 0, 180, 68, size: 26)]);
    }

    private static GameNotificationManager Build(
        Area place, NotificationScreenPositionId position, Area toast, Label text, Picture icon, Area answers, Button[] buttons)
    {
        // The view sits on the place, so the whole place slides. The order of Buttons counts: 0 is
        // the toast itself, which KeepOff measures, and 1 and 2 are the answers that OfferButton
        // styles by index.
        var view = place.Add(new GameNotificationView
        {
            Position = position,
            Text = text,
            IconPicture = icon,
            Buttons = [toast.Add(new Button { Look = Quiet }), .. buttons],
            Answers = answers,
        });
        return place.Add(new GameNotificationManager { View = view });
    }

    private static Label Message(Area on, float width)
    {
        var text = on.Part(0, 0, width, 90).Add(Area.LabelOf(Theme.Text, Alignment.MiddleLeft));
        // SetTextWidth of the view looks this element up on the label's host and relies on finding
        // it.
        text.Host.Add(new LayoutElement { PreferredWidth = width });
        (text.Wraps, text.HasTags, text.MinFontSize, text.LineHeight) = (true, true, 0, 1.32f);
        return text;
    }

    private static GameNotificationTicker BuildTicker(Kit ui)
    {
        var place = ui.Pinned(Alignment.UpperCenter).Part(452, 96, 1240, 48);
        var strip = place.Frame("counter", 0, 0, 1240, 48);
        strip.Host.Get<Picture>()!.CatchesPointers = false;
        var window = strip.Part(16, 0, 1208, 48);
        window.Add(new Mask());
        var text = window.Part(0, 0, 0, 48);
        text.Rect.Pin(Alignment.MiddleRight);
        var label = text.Add(Area.LabelOf(new TextStyle(24, FontWeight.SemiBold, Theme.Cream) { IsCapitals = true }, Alignment.MiddleLeft));
        (label.HasTags, label.MinFontSize) = (true, 0);
        // Each text runs from its own width down to -1240, the width of the strip: one 400 wide
        // takes (400 + 1240) / 160 = 10.25 seconds.
        return place.Add(new GameNotificationTicker { Panel = strip.Rect, Text = label, ScrollSpeed = 160 });
    }
}
