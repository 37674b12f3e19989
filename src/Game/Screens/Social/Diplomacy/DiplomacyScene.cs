/*
 * Builds the diplomacy window: three tabs with a list each, the search field, and the card for a
 * single ruler. Build makes the fixed parts once and hands DiplomacyBehaviour a blueprint, which
 * it calls for each row it creates. Contact fills such a card, and Pending adds the hourglass to
 * the two buttons that can wait for an answer. The visibility of the buttons is left to
 * DiplomacyContentBehaviour.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

internal static class DiplomacyScene
{
    private const float Width = NotificationParts.Width;
    private const float ActionWidth = 304;
    private const float NameWidth = 348;

    public static SceneObject Build()
    {
        var ui = new Kit();
        var (window, tabs, page) = ui.TabWindow(3);
        // Every tab gets an area of its own, all of the same size and on the same spot. They are
        // kept in an array because three properties below use them: a query would create new areas
        // each time it was run.
        Area[] pages = [.. tabs.Select(_ => page.Part(0, 0, page.Width, page.Height))];
        // The search field and the invite button both end at 1548 (838 + 710 and 1332 + 216), so
        // they overlap. DiplomacyBehaviour.OnStart hides the button.
        var view = new DiplomacyBehaviour
        {
            Title = window.Header(),
            Menus = [.. tabs.Zip(pages, (tab, content) => new MenuUI(tab, content))],
            ContentRoots = [.. pages.Select(List)],
            NoContentHolder = [.. pages.Select(content => content.Emptiness())],
            ContentBlueprint = place => Contact(ui, ui.Card(place, Width, NotificationParts.Height)),
            SearchInput = window.TextField(838, 138, 710, 66, limit: 40, picture: "search"),
            InviteButton = window.Button(1332, 138, 216, 66, size: 24),
            ShowAnimation = window.PopIn(),
            HideAnimation = window.PopOut(),
        };
        window.Close().Clicked += view.OnClose;
        return ui.Scene(view);
    }

    private static LongList List(Area page)
    {
        var list = page.List(20, 20, Width, page.Height - 24);
        return list.Content.Add(new LongList { List = list });
    }

    /// <summary>The buttons keep their places from row to row, also where one is missing.</summary>
    private static DiplomacyContentBehaviour Contact(Kit ui, Area card)
    {
        // Counted from the right edge: 24 margin, 304 for the second button, 16 between, 304 for
        // the first. That puts them at Width - 648 and Width - 328.
        const float first = Width - 24 - 2 * ActionWidth - 16, second = Width - 24 - ActionWidth;
        var names = card.Part(132, 0, NameWidth, NotificationParts.Height);
        names.Add(new VerticalLayout { ChildAlignment = Alignment.MiddleLeft, Stretches = true });
        var name = names.Part(0, 0, NameWidth, 42).Add(Area.LabelOf(Theme.Name, Alignment.MiddleLeft));
        name.MinFontSize = 22;
        // Holds both the picture and the text, so switching this one object shows or hides the
        // whole note.
        var note = names.Part(0, 0, NameWidth, 38);
        note.Picture(18, 19, 38, "mail");
        // Made ahead of the rest, because each is needed twice: as a button and for its pending
        // mark.
        Button peace = Action(second, "peace"), alliance = Action(second, "alliance");
        return card.Add(new DiplomacyContentBehaviour
        {
            Avatar = card.Avatar(18, 16, 92),
            Name = name,
            OfferToPlayerPending = note,
            OfferToPlayerText = note.Text(Theme.Label.In(Theme.Warn), 44, 19, NameWidth - 44),
            InfoButton = card.Hex(Width - 906, 62, "info", 84),
            VisitCapitalButton = card.Hex(Width - 812, 62, "capital", 84),
            OpenChatButton = card.Hex(Width - 718, 62, "chat", 84),
            DeclareWarButton = Action(first, "attack"),
            CancelOfferButton = Action(first, "cancel"),
            DissolveAllianceButton = Action(first, "broken_shield"),
            OfferAllianceButton = alliance,
            OfferAlliancePending = Pending(ui, alliance),
            OfferPeaceButton = peace,
            OfferPeacePending = Pending(ui, peace),
            HelpRequestButton = Action(second, "help"),
        });

        // Buttons with the same x lie exactly on top of each other, so a change to their
        // visibility in UpdateView must not show two at one place.
        Button Action(float x, string picture) => card.ListButton(x, 24, ActionWidth, 76, picture);
    }

    private static PendingMark Pending(Kit ui, Button button)
    {
        // Relies on the usual picture being the button's first child.
        var usual = button.Host.Children[0].Get<Picture>()!;
        var hourglass = ui.In(button).Picture(38, 35, 43, "time");
        hourglass.Host.Add(new TurningOver());
        return new PendingMark(usual, hourglass);
    }
}
