using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

public partial class ChatManager
{
    /// <summary>Rows have the height of their texts; until they are seen, this is the guess.</summary>
    private const float TypicalHeight = 116;

    private readonly List<Row> _rows = [];

    private void UpdateView()
    {
        _isOutdated = false;
        if (Stat != ContainerStateId.Closed) UpdateMessages();
        UpdateUi();
        UpdateCounts();
    }

    /// <summary>Rows that show the same as before stay; as a rule a new line only adds one at the end.</summary>
    private void UpdateMessages()
    {
        var data = _viewState switch
        {
            ChatTab.Contacts => GetElementDataForContactsTab(),
            ChatTab.Private => GetElementDataForPrivateTab(),
            _ => [],
        };
        var kept = 0;
        for (; kept < _rows.Count && kept < data.Count && _rows[kept].Data.IsAboutSame(data[kept]); kept++)
        {
            data[kept].IsFull = _rows[kept].Data.IsFull;
            _rows[kept].Data = data[kept];
            _rows[kept].Place?.Row<ChatElement>()?.Initialize(data[kept]);
        }
        // Whoever the menu was opened for is somewhere else in the list now.
        if (kept < _rows.Count) SubMenu.Close();
        // The list keeps its place only when new rows are as high as the old ones of the same people.
        var heights = new Dictionary<int, float>();
        foreach (var row in _rows.Skip(kept)) heights[row.Data.Partner?.Id ?? UserIds.Nobody] = row.Place!.Height;
        Rows.RemoveFrom(kept, _rows.Count - kept);
        _rows.RemoveRange(kept, _rows.Count - kept);
        for (var i = kept; i < data.Count; i++)
        {
            var row = new Row(data[i]);
            row.Place = Rows.Add(heights.GetValueOrDefault(data[i].Partner?.Id ?? UserIds.Nobody, TypicalHeight), place => CreateRow(place, row));
            _rows.Add(row);
        }

        NoMessagesText.IsVisible = data.Count == 0;
        NoMessagesText.Text = (_viewState switch
        {
            ChatTab.Contacts => "chat.no_contacts",
            ChatTab.Private => "chat.no_messages",
            _ => "chat.no_guild",
        }).Localized();
        // The last word of somebody who has left is read here: there is no conversation to open any more.
        foreach (var row in _rows)
        {
            if (row.Data.Message is { IsNew: true } message && (_viewState == ChatTab.Private || row.Data.Partner == null)) MarkRead(message);
        }
    }

    private void MarkRead(ITextMessage message)
    {
        message.IsNew = false;
        _read!.Remember(message);
    }

    private void CreateRow(Engine.Scenes.SceneObject place, Row row)
    {
        var element = Blueprint(place, row.Data);
        element.Initialize(row.Data);
        element.ButtonClicked += OnChatElementClick;
    }

    private void OnChatElementClick(ChatElement element)
    {
        Click(ButtonClickId.Default);
        if (_viewState == ChatTab.Private) element.ShowFullMessage();
        else SubMenu.ChangeVisibility(element);
        // The second half of a double click would close the menu again.
        element.Button.Subject = new object();
    }

    /// <summary>Everybody who is known, and those with whom the player has talked. Here nobody is written to.</summary>
    private List<ChatElementData> GetElementDataForContactsTab()
    {
        _targetUser = null;
        var lines = GetLastMessages();
        List<ChatElementData> data = [.. lines.Values.Select(line => DataOf(line, ChatTab.Contacts, null))];
        data.AddRange(_gameInfo!.Users
            .Where(user => !user.IsPlayer && !lines.ContainsKey(user.Id))
            .Select(user => new ChatElementData(null, user, _gameInfo.Player, ChatTab.Contacts, null)));
        data.Sort(ChatElementData.Comparer);
        return data;
    }

    private List<ChatElementData> GetElementDataForPrivateTab()
    {
        List<ChatElementData> data = [];
        if (_targetUser == null) return data;
        foreach (var line in _gameInfo!.Chat.GetPrivateChatHistory(_targetUser.Id)) data.Add(DataOf(line, ChatTab.Private, GetWarningMessage(line)));
        return data;
    }

    private ChatElementData DataOf(IChatMessage line, ChatTab tab, string? warning) =>
        new(line, _gameInfo!.Users.Find(line.SenderUserId), _gameInfo.Users.Find(line.RecipientUserId), tab, warning);

    /// <summary>Whoever writes to somebody who isn't there is told so; the warning stays with the line.</summary>
    private string? GetWarningMessage(IChatMessage line)
    {
        if (_gameInfo!.Users.Find(line.RecipientUserId) is not { IsPlayer: false } recipient) return null;
        line.HackOfflineMessage |= line.IsNew && recipient.ChatStatus.OnlineStatus == UserOnlineStatusId.Offline;
        return line.HackOfflineMessage ? "chat.offline_message".Localized().Fill(MessageHelpers.GetLocalizedUserName(recipient)) : null;
    }

    /// <summary>By partner, what was said last in each conversation of the player.</summary>
    private Dictionary<int, IChatMessage> GetLastMessages()
    {
        var (player, last) = (_gameInfo!.Player.Id, new Dictionary<int, IChatMessage>());
        foreach (var line in _gameInfo.Chat)
        {
            var partner = line.RecipientUserId == player ? line.SenderUserId : line.SenderUserId == player ? line.RecipientUserId : UserIds.Nobody;
            if (partner == UserIds.Nobody) continue;
            if (!last.TryGetValue(partner, out var earlier) || line.CreateTimestamp > earlier.CreateTimestamp) last[partner] = line;
        }
        return last;
    }

    private IUserInfo? GetLastPrivateChattedUserInfo() =>
        GetLastMessages() is { Count: > 0 } lines ? _gameInfo!.Users.GetValue(lines.MaxBy(static line => line.Value.CreateTimestamp).Key) : null;

    private void UpdateUi()
    {
        for (var i = 0; i < Tabs.Count; i++)
        {
            var isOpen = i == (int)_viewState;
            Tabs[i].Frame.Sprite = Sprites.BuiltIn[isOpen ? "frames/tab" : "frames/tab_off"];
            Tabs[i].Caption.Color = isOpen ? Theme.White : Theme.Peach;
        }
        Tabs[(int)ChatTab.Private].Button.IsInteractable = GetLastMessages().Count > 0 || _viewState == ChatTab.Private;
        if (!Tabs[(int)ChatTab.Private].Button.IsInteractable) Tabs[(int)ChatTab.Private].Caption.Color = Theme.Off;

        SendButton.IsInteractable = MessageField.IsInteractable = _targetUser != null && _viewState != ChatTab.Guild;
        RecipientNameText.IsVisible = _viewState != ChatTab.Guild;
        RecipientNameText.Text = _targetUser == null ? "chat.to_whom".Localized() : MessageHelpers.GetLocalizedUserName(_targetUser) + ":";
        RecipientNameText.Color = _targetUser == null ? Theme.Off : Theme.ColorOf(_gameInfo!.Users.GetRelation(_targetUser.Id));
    }

    private void UpdateCounts()
    {
        var news = News.UnviewedUsersCount + GetLastMessages().Values.Count(line => line.IsNew && line.SenderUserId != _gameInfo!.Player.Id);
        var badge = Tabs[(int)ChatTab.Private].Badge;
        badge.IsVisible = news > 0;
        badge.Write(news);
        TotalCounter.IsVisible = news > 0 && Stat == ContainerStateId.Closed;
        TotalCounter.Write(Math.Min(news, 99));
    }

    private sealed class Row(ChatElementData data)
    {
        public ChatElementData Data { get; set; } = data;
        public RowPlace? Place { get; set; }
    }
}
