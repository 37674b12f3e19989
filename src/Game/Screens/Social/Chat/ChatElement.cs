using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A row of the chat. It is as high as its text.</summary>
public sealed class ChatElement : Component, ISteps
{
    private const int LongestPreview = 250;
    private const float TimeUpdateInterval = 30;

    private float _timeAccumulator;

    public event Action<ChatElement>? ButtonClicked;

    public required Button Button { get; init; }
    public Label? LevelText { get; init; }

    /// <summary>Stands before the name of somebody to whom the player has written.</summary>
    public Label? SpacerText { get; init; }
    public required Label NameText { get; init; }

    /// <summary>Of the name and all that stands before it.</summary>
    public required UiRect NameLine { get; init; }
    public required float NameLineWidth { get; init; }
    public required Label TimeText { get; init; }
    public required Label MessageText { get; init; }
    public Label? WarningText { get; init; }

    /// <summary>Whether he is there.</summary>
    public Polygon? StatusImage { get; init; }

    /// <summary>Makes unread rows lighter.</summary>
    public ColorRect? NewMessageGround { get; init; }

    public ChatElementData? Data { get; private set; }

    public void Initialize(ChatElementData data)
    {
        Data = data;
        _timeAccumulator = 0;
        // Of a line its writer is shown, of a contact the other one.
        var user = data.ChatTab == ChatTab.Private ? data.Sender : data.Partner;
        var wasWrittenByPlayer = data is { Message: not null, Sender.IsPlayer: true };
        NameText.Text = user == null ? "users.out_of_world".Localized() : MessageHelpers.GetLocalizedUserName(user);
        NameText.Color = Theme.ColorOf(user?.Relation ?? UserRelationTypeId.Neutral);
        if (user != null) LevelText?.Write(user.Level.Level);
        else LevelText?.Text = "users.no_level".Localized();
        SpacerText?.IsVisible = wasWrittenByPlayer;
        SpacerText?.Text = "chat.specer_text".Localized();
        StatusImage?.IsVisible = user is { IsPlayer: false };
        StatusImage?.Color = user?.ChatStatus.OnlineStatus == UserOnlineStatusId.Online ? Theme.Work : Theme.Shade;

        var isNew = data is { Message.IsNew: true, Sender.IsPlayer: false };
        NewMessageGround?.IsVisible = isNew;
        MessageText.IsVisible = data.Message != null;
        MessageText.Text = data.IsFull ? data.Message!.Text : Preview(data.Message?.Text ?? "");
        if (data.ChatTab == ChatTab.Contacts) MessageText.Color = isNew ? Theme.White : Theme.Muted;
        WarningText?.IsVisible = !string.IsNullOrEmpty(data.WarningMessage);
        WarningText?.Text = data.WarningMessage ?? "";
        UpdateTime();
    }

    /// <summary>Shows all of a long line.</summary>
    public void ShowFullMessage()
    {
        if (Data is not { Message: { } message }) return;
        Data.IsFull = true;
        MessageText.Text = message.Text;
    }

    public void Step(float seconds)
    {
        _timeAccumulator += seconds;
        if (_timeAccumulator < TimeUpdateInterval) return;
        _timeAccumulator -= TimeUpdateInterval;
        UpdateTime();
    }

    protected override void OnCreated() => Button.Clicked += () =>
    {
        if (Data?.Sender != null) Stage.Log.Raise(ButtonClicked, this, nameof(ButtonClicked));
    };

    /// <summary>The beginning of a long text.</summary>
    private static string Preview(string text) => text.Length <= LongestPreview ? text : text[..LongestPreview].TrimEnd() + " ...";

    private void UpdateTime()
    {
        TimeText.IsVisible = Data?.Message != null;
        if (Data?.Message is { } message) TimeText.Write(MessageHelpers.GetLocalizedTimeSpanAgo(DateTimeHelpers.GetAge(message.CreateTimestamp)));
        // The name has what the time leaves.
        var left = TimeText.IsVisible ? TimeText.PreferredWidth + 14 : 0;
        NameLine.SizeDelta = NameLine.SizeDelta with { X = NameLineWidth - left };
    }
}
