using System.Collections;
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Menu;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What kind of notice has appeared, for its sound.</summary>
public enum GameNotificationId
{
    Default = 0,
    BattleWin = 1,
    BattleLose = 2,
}

/// <summary>Shows the notices of one place, one after another: those of the system first, the others in the order in which they came.</summary>
public sealed class GameNotificationManager : TavroScenelet, ISteps
{
    private const int MaxQueueLength = 10;
    private const float FocusTime = 0.5f;

    /// <summary>Seconds without which nobody has read a notice.</summary>
    private const double ReadTime = 2;

    /// <summary>Which part of its time a notice has while others wait.</summary>
    private const float Hurry = 0.5f;

    /// <summary>Of the open list of armies, with the button at its edge.</summary>
    private const float ArmiesWidth = 516;

    private readonly Queue<NotificationArgs> _notificationQueue = [];
    private readonly Queue<NotificationArgs> _systemNotifications = [];
    private readonly List<Vector2> _subjects = [];
    private NotificationArgs? _shown;
    private NotificationArgs? _unread;
    private double _openTime;
    private bool _isClosing;
    private bool _isPaused;

    /// <summary>The notice leads to a place on the map, so it goes when another screen comes.</summary>
    private bool _dependsOnState;

    private bool _isSystemMessage;

    public static event Action<ButtonClickId>? ButtonClickEvent
    {
        add => ClassClicks.Subscribe<GameNotificationManager>(value);
        remove => ClassClicks.Unsubscribe<GameNotificationManager>(value);
    }

    public static event Action<GameNotificationId>? ShowNotificationEvent
    {
        add => ClassClicks.Subscribe<GameNotificationManager, GameNotificationId>(value);
        remove => ClassClicks.Unsubscribe<GameNotificationManager, GameNotificationId>(value);
    }

    public required GameNotificationView View { get; init; }

    /// <summary>Seconds that a notice stays, unless it is answered.</summary>
    public float CloseTimeout { get; init; } = 10;

    /// <summary>What the notices lead to, while there is a map screen.</summary>
    public IGameAppTools? GameAppTools { get; set; }

    /// <summary>The list of armies, where it comes in from the same side.</summary>
    public SlidingPanel? Armies { get; set; }

    /// <summary>Of the buttons of letters, of which a new one may just have come. In wider windows the mail lies further from the edge.</summary>
    private float LettersWidth => 610 + (Host.Get<UiRect>()!.Canvas!.Size.X - Canvas.ReferenceSize.X) / 2;

    private static bool IsMapActive => AppTools?.StateManager.ActiveState is IGameAppTools;

    public void ShowNotification(NotificationArgs args)
    {
        if (args is SystemMessageNotificationArgs) _systemNotifications.Enqueue(args);
        else if (_notificationQueue.Count < MaxQueueLength && !IsRepetition(args)) _notificationQueue.Enqueue(args);
        ShowNext();
    }

    /// <summary>Forgets all notices, also the one that is shown.</summary>
    public void Clear()
    {
        _notificationQueue.Clear();
        _systemNotifications.Clear();
        _unread = null;
        TakeAway();
    }

    public void Step(float seconds)
    {
        if (_shown == null) return;
        PlaceView();
        var timeout = _notificationQueue.Count > 0 && !_isPaused && !_isSystemMessage ? Hurry * CloseTimeout : CloseTimeout;
        if (!_isClosing && (IsOver(_shown) || Stage.Time.Now - _openTime >= timeout)) CloseNotification();
        if (!_isClosing || !View.IsClosed) return;
        TakeAway();
        ShowNext();
    }

    internal void OnStatePushed(IAppState state)
    {
        if (state is MainMenuState)
        {
            _isPaused = HoldsBackIn(state);
            if (_isSystemMessage) return;
            if (_isPaused) KeepUnread();
            TakeAway();
            ShowNext();
        }
        else if (state is not MailboxState && _dependsOnState && !_isSystemMessage)
        {
            KeepUnread();
            CloseNotification();
        }
    }

    internal void OnStatePopped(IAppState? active)
    {
        _isPaused = HoldsBackIn(active);
        if (_dependsOnState && !_isSystemMessage) CloseNotification();
        ShowNext();
    }

    protected override void OnCreated()
    {
        View.AddListenerToButton(0, CloseNotification);
        View.ButtonClickEvent += ClassClicks.Raise<GameNotificationManager>;
    }

    /// <summary>Before it comes in, too: the last one may have been seen on another screen.</summary>
    private void PlaceView()
    {
        View.KeepsOffAnswers = !IsMapActive;
        View.KeepsOffNews = AppTools?.StateManager.ActiveState is MailboxState;
        View.RoomBeside = View.KeepsOffNews ? LettersWidth : IsMapActive && Armies is { IsOpen: true } ? ArmiesWidth : 0;
        View.KeepOff(FindSubjects());
    }

    /// <summary>What the notice speaks of, and the next ones: where another battle has ended there are goods to be seen already.</summary>
    private List<Vector2> FindSubjects()
    {
        _subjects.Clear();
        if (!IsMapActive) return _subjects;
        Add(_shown!);
        foreach (var next in _notificationQueue) Add(next);
        return _subjects;

        void Add(NotificationArgs notice)
        {
            if (notice.Subject is { } cell && GameAppTools?.MapNavigationTools.FindInWindow(cell) is { } place) _subjects.Add(place);
        }
    }

    /// <summary>Nobody needs to hear twice of the same thing, and one message of a chat stands for all that follow at once.</summary>
    private bool IsRepetition(NotificationArgs args)
    {
        return Repeats(_shown) || Repeats(_unread) || _notificationQueue.Any(Repeats);

        bool Repeats(NotificationArgs? known)
        {
            if (known?.GetType() != args.GetType() || IsOver(known)) return false;
            if (args is EmptyFeedbackTextNotificationArgs or ChatMessageNotificationArgs) return true;
            return known.Text == args.Text && (known as PositionableNotificationArgs)?.Position == (args as PositionableNotificationArgs)?.Position;
        }
    }

    private static bool IsOver(NotificationArgs notice) => notice.IsOver?.Invoke() == true;

    /// <summary>In the main menu only the lower edge has something to say.</summary>
    private bool HoldsBackIn(IAppState? state) => state is MainMenuState && View.Position != NotificationScreenPositionId.MiddleBottom;

    private void ShowNext()
    {
        if (_shown != null) return;
        _isSystemMessage = _systemNotifications.TryDequeue(out _shown);
        if (_shown == null && _isPaused) return;
        if (_shown == null && IsMapActive) (_shown, _unread) = (_unread, null);
        while (_shown == null || IsOver(_shown))
        {
            if (!_notificationQueue.TryDequeue(out _shown)) return;
        }

        SetUpView(_shown);
        View.Open();
        PlaceView();
        _openTime = Stage.Time.Now;
        ClassClicks.Raise<GameNotificationManager, GameNotificationId>(_shown switch
        {
            BattleResultNotificationArgs { HasPlayerWon: true } => GameNotificationId.BattleWin,
            BattleResultNotificationArgs => GameNotificationId.BattleLose,
            _ => GameNotificationId.Default,
        });
    }

    /// <summary>A victory can bring a new level, whose window comes in the same moment.</summary>
    private void KeepUnread()
    {
        if (_shown != null && !_isClosing && Stage.Time.Now - _openTime < ReadTime) _unread = _shown;
    }

    private void CloseNotification()
    {
        if (_shown == null) return;
        _isClosing = true;
        View.Close();
    }

    private void TakeAway()
    {
        _shown = null;
        _isClosing = _dependsOnState = _isSystemMessage = false;
        View.CloseAtOnce();
    }

    private void SetUpView(NotificationArgs args)
    {
        View.ResetButtons(CloseNotification);
        View.SetText(args.Text);
        View.CanBeDismissed = args is not SystemMessageNotificationArgs;
        View.Icon = args switch
        {
            ChatNotificationArgs => NotificationIconId.Chat,
            BattleBeganNotificationArgs or BattleResultNotificationArgs => NotificationIconId.Battle,
            _ => NotificationIconId.Info,
        };
        _dependsOnState = args is ChatNotificationArgs or PositionableNotificationArgs && IsMapActive;
        switch (args)
        {
            case ChatNotificationArgs chat when _dependsOnState:
                Offer("buttons.open", tools => tools.OpenPrivateChat(chat.UserId));
                break;
            case PositionableNotificationArgs place when _dependsOnState:
                var report = (place as BattleResultNotificationArgs)?.Report;
                Offer(report != null ? "buttons.details" : View.Icon == NotificationIconId.Battle ? "buttons.battle" : "buttons.view", tools =>
                {
                    tools.MapNavigationTools.MoveCameraOnTile(place.Position, FocusTime);
                    if (report != null) tools.OpenMailbox(0, report);
                });
                break;
            case DiplomacyOfferNotificationArgs:
                Offer("buttons.view", tools => tools.OpenMailbox(1), needsMap: false);
                break;
            case SystemMessageNotificationArgs:
                break;
            default:
                View.OfferButton(1, "buttons.ok");
                break;
        }
    }

    private void Offer(string textId, Action<IGameAppTools> action, bool needsMap = true)
    {
        View.OfferButton(1, textId);
        View.AddListenerToButton(1, () =>
        {
            if (IsMapActive || !needsMap) Follow(action);
            else if (AppTools?.StateManager.ActiveState is MailboxState mailbox) LeaveFor(mailbox, action);
        });
        View.OfferButton(2, "buttons.ignore");
    }

    private void Follow(Action<IGameAppTools> action)
    {
        if (GameAppTools != null) action(GameAppTools);
    }

    /// <summary>A notice stays while letters are read, but what it leads to is on the map.</summary>
    private void LeaveFor(MailboxState mailbox, Action<IGameAppTools> action)
    {
        mailbox.Exit();
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            while (!mailbox.IsDestroyed || AppTools?.StateManager.ActiveState is IPdaState { IsActive: false }) yield return null;
            if (IsMapActive) Follow(action);
        }
    }
}
