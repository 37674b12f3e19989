/*
 * Builds the sign dialog and returns it as a scene with its behaviour. The reading and the writing
 * part begin at the same place in one window, and the behaviour's Initialize later leaves one of
 * them active.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

internal static class MapSignsDialogScene
{
    private const int LongestSign = 200;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var window = ui.Form(MapSignsDialogBehaviour.WriteHeight);
        var read = window.Part(Window.Side, Window.Top, window.Inside, 200);
        var avatar = read.Avatar(0, 0, 156);
        var level = read.Level(140, 140, 64);
        var message = read.LongText(Theme.Text.Of(28), 208, 0, window.Inside - 208, lines: 5);

        // Takes the height that remains below Window.Top with a margin of Window.Side at the
        // bottom, so the send button, placed 112 above its lower edge, ends at that margin.
        var write = window.Part(Window.Side, Window.Top, window.Inside, MapSignsDialogBehaviour.WriteHeight - Window.Top - Window.Side);
        var text = write.TextField(0, 0, write.Width, 236, limit: LongestSign);
        var count = write.Text(Theme.Label, write.Width, 268, 400, TextAlign.Right);
        var heading = write.Text(Theme.Label, 0, 326, write.Width);
        // Handed to all three toggles, which makes them one choice.
        var group = write.Add(new ToggleGroup());
        // The index of a group becomes its column, so the order in the array is the order from
        // left to right.
        var view = new MapSignsDialogBehaviour
        {
            Window = window,
            HeaderText = window.Header(),
            ReadRoot = read,
            WriteRoot = write,
            Growth = window.GrowWith(message),
            MessageText = message.Label,
            WriterAvatar = avatar,
            WriterLevel = level,
            TextInput = text,
            UserGroupToggles =
                [.. new[] { UserGroupId.Allies, UserGroupId.Enemies, UserGroupId.All }.Index().Select(one => Audience(write, one.Index, one.Item, group))],
            SignsCountText = count,
            ToggleDescriptionText = heading,
            SendButton = write.Button(0, write.Height - 112, write.Width, 112, ButtonStyle.Primary, 36),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static ToggleUserGroupIdData Audience(Area write, int column, UserGroupId target, ToggleGroup group)
    {
        const float gap = 18;
        // Three columns with two gaps between them. If the part were 936 wide, each would be (936
        // - 36) / 3 = 300, and they would begin at 0, 318 and 636.
        var width = (write.Width - 2 * gap) / 3;
        var area = write.Frame("row", column * (width + gap), 356, width, 92);
        return new ToggleUserGroupIdData(area.CheckBox(16, 46, group), target, area.Text(Theme.Name.Of(28), 92, 46, width - 104));
    }
}
