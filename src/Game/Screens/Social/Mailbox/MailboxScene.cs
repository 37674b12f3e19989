/*
 * Builds the mailbox window and hands its parts to a MailboxBehaviour. Tabs, pages, lists and
 * empty texts are made in the same order, so that index 0 means the battles in each of them. The
 * four blueprints are not run here: the behaviour calls one whenever a list needs a row, and
 * Offer, Letter and StoppedRoute then put the matching component on the card.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

internal static class MailboxScene
{
    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, tabs, page) = ui.TabWindow(2);
        // Both pages cover the same area; their order must match TabOf in MailboxBehaviour.
        Area[] pages = [page.Part(0, 0, page.Width, page.Height), page.Part(0, 0, page.Width, page.Height)];
        ui.Tooltip();
        var view = new MailboxBehaviour
        {
            Title = window.Header(),
            Menus = [.. tabs.Zip(pages, (tab, content) => new MenuUI(tab, content))],
            NotificationContents = [.. pages.Select(List)],
            NoContentHolder = [.. pages.Select(content => content.Emptiness())],
            DeleteAllButton = window.Button(window.Width - Window.Side - 280, 138, 280, 66, size: 24, picture: "delete"),
            DiplomacyOfferBlueprint = place => Offer(NotificationParts.Build(ui, place)),
            MessageNotificationBlueprint = place => Letter(NotificationParts.Build(ui, place)),
            StoppedRouteNotificationBlueprint = place => StoppedRoute(NotificationParts.Build(ui, place, "move")),
            BattleResultNotificationBlueprint = place => BattleReportScene.BuildRow(ui, place),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static LongList List(Area page)
    {
        // Starting 20 from the top and 24 less high than the page, the list ends 4 above the
        // page's bottom.
        var list = page.List(20, 20, NotificationParts.Width, page.Height - 24);
        return list.Content.Add(new LongList { List = list });
    }

    private static DiplomacyOfferBehaviour Offer(NotificationParts parts)
    {
        // Kept in a variable because each call of End builds another button, and the picture and
        // tooltip must belong to this one.
        var reject = parts.End();
        return parts.Card.Add(new DiplomacyOfferBehaviour
        {
            Parts = parts,
            ConfirmButton = parts.Action(),
            RejectButton = reject,
            RejectPicture = reject.Host.Children[0].Get<Picture>()!,
            Tooltip = reject.Host.Add(new TooltipController()),
        });
    }

    private static MessageNotificationBehaviour Letter(NotificationParts parts) =>
        parts.Card.Add(new MessageNotificationBehaviour { Parts = parts, VisitCapitalButton = parts.Action(), DeleteButton = parts.End() });

    private static StoppedRouteNotificationBehaviour StoppedRoute(NotificationParts parts) =>
        parts.Card.Add(new StoppedRouteNotificationBehaviour { Parts = parts, ViewButton = parts.Action(), DeleteButton = parts.End() });
}
