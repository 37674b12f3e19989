/*
 * One dialog with two faces: it shows a sign that stands on a cell, or lets the player write one.
 * Initialize chooses by whether it was given a sign, sets the height of the window and goes on to
 * Read or Write. While writing, the send button follows the text and the number of signs left; a
 * click on it hands text and audience to MapSignsDialogState and closes the dialog.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>One answer to who may read a sign.</summary>
public sealed record ToggleUserGroupIdData(Toggle Toggle, UserGroupId TargetGroup, Label ToggleText);

public sealed class MapSignsDialogBehaviour : QuiltarBehaviour<MapSignsDialogState>
{
    /// <summary>
    /// The scene also measures the writing part by WriteHeight and places the send button from its
    /// lower edge, so a change here moves both.
    /// </summary>
    public const float WriteHeight = 800, ReadHeight = 380;

    public required Window Window { get; init; }
    public required Label HeaderText { get; init; }

    // What is seen of a sign that stands there, and what it takes to write one.
    public required SceneObject ReadRoot { get; init; }
    public required SceneObject WriteRoot { get; init; }
    public required GrowingWindow Growth { get; init; }

    public required Label MessageText { get; init; }
    public required Picture WriterAvatar { get; init; }
    public required Label WriterLevel { get; init; }

    public required TextField TextInput { get; init; }
    public required IReadOnlyList<ToggleUserGroupIdData> UserGroupToggles { get; init; }
    public required Label SignsCountText { get; init; }
    public required Label ToggleDescriptionText { get; init; }
    public required Button SendButton { get; init; }

    /// <param name="sign">None: the player writes one.</param>
    public void Initialize(IMapSign? sign, GameInfo gameInfo)
    {
        (ReadRoot.Active, WriteRoot.Active) = (sign != null, sign == null);
        Window.Rect.Height = sign == null ? WriteHeight : ReadHeight;
        // The window grows with the message, which is there when reading; for writing the height
        // stays as set above.
        Growth.IsEnabled = sign != null;
        if (sign == null) Write(gameInfo.RealmStats);
        else Read(sign, gameInfo.Users.Find(sign.OwnerUserId));
    }

    /// <summary>
    /// Takes the first toggle that is on. With none on the answer is Undefined, not an exception.
    /// </summary>
    public UserGroupId GetTargetUserGroupId() => UserGroupToggles.FirstOrDefault(toggle => toggle.Toggle.IsOn)?.TargetGroup ?? UserGroupId.Undefined;

    protected internal override void OnStart()
    {
        ToggleDescriptionText.Text = "map_signs.toggle_header".Localized();
        SendButton.Text = "buttons.post".Localized();
        SendButton.Clicked += OnButtonClick;
        SendButton.Clicked += Post;
        foreach (var (_, group, text) in UserGroupToggles) text.Text = MessageHelpers.GetLocalizedUserGroupId(group);
    }

    private void Write(RealmStatistics stats)
    {
        HeaderText.Text = "map_signs.header".Localized();
        // Falls below zero when more signs were sent than the limit allows: 5 allowed and 6 sent
        // give -1, which is shown as 0 and blocks the field and the button.
        var left = stats.MaxMapSigns - stats.MapSignsSent;
        SignsCountText.Write("map_signs.signs_count".Localized(), Math.Max(left, 0));
        SignsCountText.Color = left > 0 ? Theme.Peach : Theme.Bad;
        TextInput.Text = "";
        TextInput.Placeholder!.Text = left > 0 ? "map_signs.text_place_holder".Localized() : "";
        TextInput.IsInteractable = left > 0;
        if (left > 0) TextInput.Focus();
        // The handler below isn't attached yet when the text is emptied above, so the button is
        // switched off by hand.
        SendButton.IsInteractable = false;
        // Nobody can read an empty sign.
        TextInput.Changed += text => SendButton.IsInteractable = left > 0 && !string.IsNullOrWhiteSpace(text);
        // Begins with All, so that a sign has an audience even if the player touches no toggle.
        foreach (var toggle in UserGroupToggles)
        {
            if (toggle.TargetGroup == UserGroupId.All) toggle.Toggle.IsOn = true;
        }
    }

    /// <summary>
    /// The writer may not be found: then a placeholder name and level are shown, and the avatar
    /// with id 0.
    /// </summary>
    private void Read(IMapSign sign, IUserInfo? writer)
    {
        HeaderText.Text = writer?.Name ?? "users.none_name".Localized();
        MessageText.Text = sign.Text;
        WriterAvatar.Sprite = RequireDependency<IGameResources>().UserAvatars.PictureOf(writer?.AvatarId ?? 0);
        if (writer == null) WriterLevel.Text = "users.no_level".Localized();
        else WriterLevel.Write(writer.Level.Level);
    }

    private void Post()
    {
        // Text and audience are read from the widgets, so this is done before the dialog closes.
        ParentState?.SaveMapSign(TextInput.Text, GetTargetUserGroupId());
        OnClose();
    }
}
