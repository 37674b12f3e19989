/*
 * Routes each notice to one of three places and passes screen changes on to them. Initialize gives
 * two of the places the tools of the current map screen, or null when there is none. From the
 * first frame until its destruction it listens to the state manager, so that the places can hold
 * back, close or resume their notices as screens come and go.
 */
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Hands each notice to the place where it is to appear.</summary>
public sealed class GameNotificationManagersHolder : TavroScenelet
{
    public required GameNotificationManager MiddleRight { get; init; }
    public required GameNotificationManager MiddleBottom { get; init; }
    public required GameNotificationTicker MiddleTop { get; init; }

    public void Initialize(IGameAppTools? gameAppTools, SlidingPanel? armies)
    {
        // MiddleBottom is given no armies, so it leaves no room for their list beside its notices.
        MiddleBottom.GameAppTools = gameAppTools;
        (MiddleRight.GameAppTools, MiddleRight.Armies) = (gameAppTools, armies);
    }

    public void ShowNotification(NotificationArgs args, NotificationScreenPositionId position)
    {
        switch (position)
        {
            case NotificationScreenPositionId.MiddleRight:
                MiddleRight.ShowNotification(args);
                break;
            case NotificationScreenPositionId.MiddleBottom:
                MiddleBottom.ShowNotification(args);
                break;
            case NotificationScreenPositionId.MiddleTop:
                MiddleTop.ShowNotification(args);
                break;
        }
    }

    public void Clear()
    {
        MiddleBottom.Clear();
        MiddleRight.Clear();
        MiddleTop.Clear();
    }

    protected override void OnFirstFrame()
    {
        // Without a state manager there are no screen changes to follow, but notices can still be
        // shown.
        if (AppTools?.StateManager is not { } states) return;
        states.StatePushed += OnStatePushed;
        states.StatePopped += OnStatePopped;
    }

    protected override void OnDestroyed()
    {
        if (AppTools?.StateManager is not { } states) return;
        // If these stayed subscribed, the state manager would go on calling places that have been
        // destroyed.
        states.StatePushed -= OnStatePushed;
        states.StatePopped -= OnStatePopped;
    }

    private void OnStatePushed(object? sender, StateManagerEventArgs args)
    {
        MiddleBottom.OnStatePushed(args.State);
        MiddleRight.OnStatePushed(args.State);
        MiddleTop.OnScreenChanged(args.State);
    }

    private void OnStatePopped(object? sender, StateManagerEventArgs args)
    {
        // After a pop the places need the screen that is on top now, so they get this one and not
        // args.State.
        var active = AppTools?.StateManager.ActiveState;
        MiddleBottom.OnStatePopped(active);
        MiddleRight.OnStatePopped(active);
        MiddleTop.OnScreenChanged(active);
    }
}
