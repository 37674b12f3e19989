/*
 * Turns new chat lines and newly arrived users into notices while the chat panel is closed.
 * ChatManager calls Initialize after it has recalled the existing lines through the same ReadTalk,
 * so IsNew is already settled when Tell looks at a line. Lines are told of at once, whereas users
 * gather in a list until Step empties it.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Tells of new lines and new neighbors while the chat panel is closed.</summary>
public sealed class ChatNotificationController : TavroScenelet, ISteps
{
    /// <summary>Users who come within so many seconds are told of together.</summary>
    private const float CollectTime = 1;

    private readonly Subscriptions _heard = new();
    private readonly List<IUserInfo> _addedUsers = new(32);
    private IHideablePanel? _owner;
    private GameInfo? _gameInfo;
    private INotificationService? _notifications;
    private ReadTalk? _talk;
    private float _accumulator;

    /// <summary>
    /// Before Initialize the owner is null, the pattern fails and nothing is told.
    /// </summary>
    private bool CanTell => IsActive && _owner is { Stat: ContainerStateId.Closed };

    internal void Initialize(IHideablePanel owner, GameInfo gameInfo, ReadTalk talk)
    {
        (_owner, _gameInfo, _talk) = (owner, gameInfo, talk);
        _notifications = RequireDependency<INotificationService>();
        _heard.Add(() => gameInfo.Chat.MessageAdded += OnMessageAdded, () => gameInfo.Chat.MessageAdded -= OnMessageAdded);
        _heard.Added(gameInfo.Users, OnUserAdded);
        ShowOfflineMessages(ChatNews.Of(gameInfo));
    }

    public void Step(float seconds)
    {
        if (_addedUsers.Count == 0) return;
        _accumulator += seconds;
        if (_accumulator < CollectTime) return;
        if (CanTell)
        {
            _notifications!.ShowNotification(
                _addedUsers is [var user]
                    ? new NewContactNotificationArgs(MessageHelpers.GetLocalizedUserName(user.Id), user.Id)
                    : new NewContactNotificationArgs([.. _addedUsers.Select(added => added.Id)]),
                NotificationScreenPositionId.MiddleRight);
        }
        // Emptied even if CanTell was false, so users who came while the panel was open aren't
        // announced after it closes.
        _addedUsers.Clear();
    }

    protected override void OnDestroyed() => _heard.End();

    private void ShowOfflineMessages(ChatNews news)
    {
        if (news.IsOfflineMessagesShown) return;
        foreach (var line in _gameInfo!.Chat) Tell(line);
        news.IsOfflineMessagesShown = true;
    }

    private void OnMessageAdded(object? sender, MessageEventArgs args) => Tell(args.Message);

    private void OnUserAdded(IUserInfo user)
    {
        // Only the first user of a group starts the clock. Users arriving at 0 and 0.6 seconds
        // share one notice about a second after the first, and later arrivals don't put it off.
        if (_addedUsers.Count == 0) _accumulator = 0;
        _addedUsers.Add(user);
    }

    /// <summary>
    /// IsNews has to be asked last, because it records the line as told: asked while the panel is
    /// open, it would use up a notice that never appeared.
    /// </summary>
    private void Tell(ITextMessage line)
    {
        // What is said to everybody stands in no conversation.
        if (!CanTell || line.RecipientUserId != _gameInfo!.Player.Id || line.SenderUserId == _gameInfo.Player.Id || !_talk!.IsNews(line)) return;
        var name = MessageHelpers.GetLocalizedUserName(line.SenderUserId);
        _notifications!.ShowNotification(new ChatMessageNotificationArgs(name, line.Text, line.SenderUserId), NotificationScreenPositionId.MiddleRight);
    }
}
