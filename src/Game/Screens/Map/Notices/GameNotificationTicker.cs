using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>The line of running news: one text after another, from right to left. It is there only while it has something to say.</summary>
public sealed class GameNotificationTicker : Component, ISteps
{
    private readonly Queue<NotificationArgs> _notificationQueue = [];
    private readonly Queue<NotificationArgs> _systemNotifications = [];
    private bool _isSystemMessageShowing;
    private bool _isPaused;
    private bool _isRunning;

    /// <summary>The strip that is seen.</summary>
    public required UiRect Panel { get; init; }
    public required Label Text { get; init; }

    /// <summary>In canvas units a second.</summary>
    public float ScrollSpeed { get; init; } = 5;

    public void ShowNotification(NotificationArgs args)
    {
        var isSystemMessage = args is SystemMessageNotificationArgs;
        (isSystemMessage ? _systemNotifications : _notificationQueue).Enqueue(args);
        // While other screens hide the line, a message of the system doesn't wait for what stands still there.
        if (!_isRunning || isSystemMessage && _isPaused && !_isSystemMessageShowing) ShowNext();
    }

    public void Clear()
    {
        _notificationQueue.Clear();
        _systemNotifications.Clear();
        ShowNext();
    }

    public void Step(float seconds)
    {
        if (!Panel.Host.Active) return;
        var place = Text.Rect.AnchoredPosition.X - ScrollSpeed * seconds;
        Text.Rect.AnchoredPosition = new Vector2(place, 0);
        if (place <= -Panel.Width) ShowNext();
    }

    /// <summary>Over other screens it would run through their titles: there it waits, and goes on when the map is back.</summary>
    internal void OnScreenChanged(IAppState? screen)
    {
        _isPaused = screen is not IGameAppTools;
        if (!_isPaused && !_isRunning) ShowNext();
        ShowOrHide();
    }

    protected override void OnCreated() => ShowOrHide();

    private void ShowNext()
    {
        _isSystemMessageShowing = _systemNotifications.TryDequeue(out var next);
        if (next == null && !_isPaused) _notificationQueue.TryDequeue(out next);
        _isRunning = next != null;
        Text.Text = next?.Text ?? "";
        // It begins beyond the right end, by which it hangs.
        Text.Rect.Width = Text.PreferredWidth;
        Text.Rect.AnchoredPosition = new Vector2(Text.Rect.Width, 0);
        ShowOrHide();
    }

    private void ShowOrHide() => Panel.Host.Active = _isRunning && (!_isPaused || _isSystemMessageShowing);
}
