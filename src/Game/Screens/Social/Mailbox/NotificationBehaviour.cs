using System.Collections;
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A row of the mailbox: who it is from, how old it is, and what it says.</summary>
public abstract class NotificationBehaviour : Component, ISteps
{
    private const float ReceivedTimeAgoUpdateInterval = 20;

    /// <summary>Of a row that goes, in heights per second.</summary>
    private const float DeleteAnimationSpeed = 7;

    private ITextNotification? _notification;
    private float _timeAccumulator = ReceivedTimeAgoUpdateInterval;

    public event Action<IUserInfo>? UserInfoClicked
    {
        add => Parts.Sender?.InfoClicked += value;
        remove => Parts.Sender?.InfoClicked -= value;
    }

    public required NotificationParts Parts { get; init; }

    /// <param name="user">None when nobody knows him any more.</param>
    /// <param name="name">His name, where the notification holds it.</param>
    public void Initialize(ITextNotification notification, IGameResources gameResources, IUserInfo? user, bool isBandits, string name = "")
    {
        _notification = notification;
        Parts.Sender?.Initialize(gameResources, user, isBandits, name);
        Parts.Sender?.UpdateView();
    }

    public void Step(float seconds)
    {
        if (_notification == null) return;
        _timeAccumulator += seconds;
        if (_timeAccumulator < ReceivedTimeAgoUpdateInterval) return;
        _timeAccumulator = 0;
        var age = Math.Max(0, DateTimeHelpers.UnixNow - _notification.CreateTimestamp);
        Parts.ReceivedAgoText.Write(MessageHelpers.GetLocalizedTimeSpanAgo(TimeSpan.FromSeconds(age)));
    }

    /// <summary>Lets the row shrink to nothing.</summary>
    public IEnumerator PlayRemoveAnimation()
    {
        var (height, rect) = (Parts.Card.Height, Parts.Card.Rect);
        for (var time = 0f; time < 1;)
        {
            time = MathF.Min(1, time + Stage.Time.Delta * DeleteAnimationSpeed);
            Parts.LayoutElement.PreferredHeight = height * (1 - time);
            rect.Scale = new(1, 1 - time);
            yield return null;
        }
    }

    protected void SetMessageText(string text) => Parts.MessageText.Text = text;
}
