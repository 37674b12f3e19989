using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

/// <summary>The private chat, in a panel that slides in at the side of the map screens: who can be talked to, and what was said.</summary>
public sealed partial class ChatManager : TavroScenelet, IChatService, IHideablePanel, IButtonClickEvent, ISteps
{
    private readonly Subscriptions _heard = new();
    private GameInfo? _gameInfo;
    private IGameCommands_Messages _messageCommands = null!;
    private IGameAppTools _gameAppTools = null!;
    private ChatTab _viewState;
    private IUserInfo? _targetUser;
    private ReadTalk? _read;

    /// <summary>The field takes what is typed as soon as it can.</summary>
    private bool _wantsFocus;

    /// <summary>Something has changed since the last look. On a large server that happens hundreds of times at once.</summary>
    private bool _isOutdated;

    public event Action<ButtonClickId>? ButtonClickEvent;

    public required Button OpenCloseButton { get; init; }
    public required Picture OpenCloseIcon { get; init; }
    public required Label TotalCounter { get; init; }
    public required SceneObject Panel { get; init; }

    /// <summary>What lies behind the open panel: a click there closes it.</summary>
    public required ClickedRaycasterComponent BackgroundButton { get; init; }

    /// <summary>By <see cref="ChatTab"/>.</summary>
    public required IReadOnlyList<Tab> Tabs { get; init; }
    public required LongList Rows { get; init; }
    public required Func<SceneObject, ChatElementData, ChatElement> Blueprint { get; init; }
    public required Label NoMessagesText { get; init; }
    public required TextField MessageField { get; init; }
    public required Label RecipientNameText { get; init; }
    public required Button SendButton { get; init; }
    public required ChatSubMenu SubMenu { get; init; }
    public required SlidingPanel Sliding { get; init; }
    public required ChatNotificationController NotificationController { get; init; }

    /// <summary>There is room for one panel at a time.</summary>
    public IHideablePanel? ArmyPanel { get; set; }

    public ContainerStateId Stat => Sliding.Stat;

    private ChatNews News => ChatNews.Of(_gameInfo!);
    private bool IsOpen => Sliding.IsOpen;

    public void Initialize(GameInfo gameInfo, IGameCommands_Messages messageCommands, IGameAppTools gameAppTools)
    {
        (_gameInfo, _messageCommands, _gameAppTools) = (gameInfo, messageCommands, gameAppTools);
        // Before anybody is told of a line, it must be known whether the player has read it in an earlier game.
        _read = new ReadTalk(gameInfo, AppTools!.UserSettings);
        foreach (var line in gameInfo.Chat) _read.Recall(line);
        _heard.Add(() => gameInfo.Chat.MessageAdded += RecallLine, () => gameInfo.Chat.MessageAdded -= RecallLine);
        NotificationController.Initialize(this, gameInfo, _read);
        _heard.Add(() => gameInfo.Chat.MessageAdded += OnMessageAdded, () => gameInfo.Chat.MessageAdded -= OnMessageAdded);
        _heard.Added(gameInfo.Users, OnUserAdded);
        _heard.Add(() => gameInfo.Users.UserChatOnlineStatusChanged += OnUserOnlineStatusChanged,
            () => gameInfo.Users.UserChatOnlineStatusChanged -= OnUserOnlineStatusChanged);
        UpdateView();
    }

    /// <summary>Another map screen shows the panel now.</summary>
    public void Initialize(IGameAppTools gameAppTools) => _gameAppTools = gameAppTools;

    public void Show()
    {
        if (Stat == ContainerStateId.Closed) OnClick();
    }

    public void Hide()
    {
        if (Stat == ContainerStateId.Opened) OnClick();
    }

    public void ClearNotifications()
    {
        if (_gameInfo != null) (News.UnviewedUsersCount, News.IsOfflineMessagesShown) = (0, false);
    }

    /// <summary>Opens the conversation with a user; without one, only the panel.</summary>
    public void OpenPrivateChat(int userId)
    {
        if (_gameInfo == null) return;
        if (!IsOpen) OnClick();
        if (userId == UserIds.Nobody || userId == _gameInfo.Player.Id) return;
        if (_gameInfo.Users.GetValue(userId) is { } user)
        {
            (_viewState, _targetUser, _wantsFocus) = (ChatTab.Private, user, true);
            GoToEnd();
        }
        MessageField.Text = "";
        UpdateView();
    }

    /// <summary>Opens the panel, or closes it.</summary>
    public void OnClick()
    {
        SubMenu.Close();
        if (IsOpen)
        {
            Sliding.Close();
            _viewState = ChatTab.Contacts;
        }
        else
        {
            Panel.Active = true;
            Sliding.Open();
            GoToEnd();
            MessageField.Text = "";
            ArmyPanel?.Hide();
            News.UnviewedUsersCount = 0;
            UpdateView();
        }
        BackgroundButton.IsVisible = false;
        OpenCloseIcon.Sprite = Sprites.BuiltIn[IsOpen ? "close" : "chat"];
        Click(IsOpen ? ButtonClickId.WindowOpen : ButtonClickId.WindowClose);
        // The second half of a double click would undo that.
        OpenCloseButton.Subject = new object();
    }

    public void OnSendClicked()
    {
        if (_targetUser == null) return;
        var text = MessageField.Text.Trim();
        if (text.Length > 0)
        {
            Click(ButtonClickId.Default);
            var recipient = _targetUser;
            _messageCommands.SendChatMessage(recipient.Id, text, () => GiveBack(recipient, text));
        }
        if (_viewState != ChatTab.Private)
        {
            _viewState = ChatTab.Private;
            UpdateView();
        }
        GoToEnd();
        MessageField.Text = "";
        _wantsFocus = true;
    }

    /// <summary>A line that didn't arrive can be sent once more, unless the player is busy with something else.</summary>
    private void GiveBack(IUserInfo recipient, string text)
    {
        if (!IsDestroyed && _targetUser?.Id == recipient.Id && MessageField.Text.Length == 0) MessageField.Text = text;
    }

    public void Step(float seconds)
    {
        if (_isOutdated) UpdateView();
        if (Stat == ContainerStateId.Closed) return;
        PlaceField();
        if (!_wantsFocus || !MessageField.IsActive || !MessageField.IsInteractable) return;
        _wantsFocus = false;
        MessageField.Focus();
    }

    protected override void OnCreated()
    {
        Panel.Active = BackgroundButton.IsVisible = false;
        OpenCloseButton.Clicked += OnClick;
        BackgroundButton.ComponentClicked += OnClick;
        Sliding.Arrived += OnArrived;
        string[] captions = ["chat.contacts", "chat.guild", "chat.private"];
        for (var i = 0; i < Tabs.Count; i++)
        {
            var tab = (ChatTab)i;
            Tabs[i].Caption.Text = captions[i].Localized();
            Tabs[i].Button.Clicked += () => OnTabClicked(tab);
        }
        // Only who wants to send a line sends it, and not whoever looks elsewhere in the middle of it.
        MessageField.Entered += OnSendClicked;
        SendButton.Clicked += OnSendClicked;
        Rows.List.View.Scrolled += SubMenu.Close;
        SubMenu.KingdomButton.Clicked += () =>
            OnSubMenuClicked(user => _gameAppTools.MapNavigationTools.MoveCameraOnTile(user.Realm.CapitalPosition, 0.5f), closes: true);
        SubMenu.ProfileButton.Clicked += () => OnSubMenuClicked(user => _gameAppTools.OpenUserInfoDialog(user), closes: true);
        SubMenu.MuteButton.Clicked += () => OnSubMenuClicked(user => _messageCommands.SetMuteFlag(user.Id, !user.ChatStatus.MuteState));
        SubMenu.MessageButton.Clicked += () => OnSubMenuClicked(user => OpenPrivateChat(user.Id));
    }

    // Lines that came while another screen was open weren't shown.
    protected override void OnEnabled()
    {
        if (_gameInfo != null) UpdateView();
    }

    protected override void OnDestroyed() => _heard.End();

    private void OnArrived()
    {
        Panel.Active = BackgroundButton.IsVisible = IsOpen;
        UpdateCounts();
    }

    private void OnTabClicked(ChatTab tab)
    {
        Click(ButtonClickId.Default);
        if (tab == _viewState) return;
        SubMenu.Close();
        if (tab == ChatTab.Guild) _targetUser = null;
        if (tab == ChatTab.Private) _targetUser ??= GetLastPrivateChattedUserInfo();
        (_viewState, _wantsFocus) = (tab, tab == ChatTab.Private && _targetUser != null);
        MessageField.Text = "";
        GoToEnd();
        UpdateView();
    }

    /// <summary>Does something about the user whose row the menu belongs to. One who has left the world can't be found any more.</summary>
    private void OnSubMenuClicked(Action<IUserInfo> act, bool closes = false)
    {
        Click(ButtonClickId.Default);
        var user = SubMenu.ChatElement?.Data?.Partner;
        SubMenu.Close();
        if (user == null) return;
        act(user);
        if (closes) Hide();
    }

    private void RecallLine(object? sender, MessageEventArgs args) => _read!.Recall(args.Message);

    private void OnMessageAdded(object? sender, MessageEventArgs args) => _isOutdated = true;

    private void OnUserAdded(IUserInfo user)
    {
        if (IsActive && Stat == ContainerStateId.Closed) News.UnviewedUsersCount++;
        _isOutdated = true;
    }

    private void OnUserOnlineStatusChanged(object? sender, EventArgs args) => _isOutdated = true;

    private void GoToEnd()
    {
        Rows.List.View.StopMovement();
        Rows.List.View.VerticalPosition = 0;
    }

    /// <summary>What is typed begins behind the name of who will read it.</summary>
    private void PlaceField()
    {
        var field = MessageField.Rect;
        var left = 24 + (RecipientNameText.IsVisible ? MathF.Min(RecipientNameText.PreferredWidth, RecipientNameText.Rect.Width) + 12 : 0);
        MessageField.Label.Rect.Parent!.Place(left, 0, field.Width - left - 24, field.Height);
    }

    private void Click(ButtonClickId click) => Stage.Log.Raise(ButtonClickEvent, click, nameof(ChatManager));
}
