/*
 * Fills a row about a halted march with the reason for the stop, and passes its two buttons on as
 * events that carry the stopped route.
 */
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>An army could not go on.</summary>
public sealed class StoppedRouteNotificationBehaviour : NotificationBehaviour
{
    public event Action<IStoppedRouteInfo>? DeleteClicked;
    public event Action<IStoppedRouteInfo>? ViewClicked;

    public required Button DeleteButton { get; init; }
    public required Button ViewButton { get; init; }

    public void Initialize(IStoppedRouteInfo stoppedRoute, IGameResources gameResources)
    {
        Initialize(stoppedRoute, gameResources, user: null, isBandits: false);
        // A row built with a picture has no Sender to fill in a name, so the label serves as the
        // heading.
        Parts.Name.Text = "notifications_state.route_header".Localized();
        SetMessageText(MessageHelpers.GetLocalizedUnitRouteStopReason(stoppedRoute.StopReason));
        ViewButton.Text = "buttons.view".Localized();
        ViewButton.Clicked += () => Stage.Log.Raise(ViewClicked, stoppedRoute, nameof(ViewClicked));
        DeleteButton.Clicked += () => Stage.Log.Raise(DeleteClicked, stoppedRoute, nameof(DeleteClicked));
    }
}
