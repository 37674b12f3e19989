/*
 * Sorts the other rulers onto three pages by how they stand to the player, with one Contact for
 * each user id in _views. AddOrUpdateView is the way in: it stores the offer, lets MoveView put
 * the contact on its page and refreshes the row if there is one. Rows come from CreateView, which
 * connects their clicks to the state and its Envoy. A contact that leaves a page just empties its
 * place, and the lists are closed when the search text or the page changes or all contacts are
 * cleared. Step recounts the pages for their badges and empty texts.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Controls;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Social;

/// <summary>A page each for neutral rulers, allies and enemies. The field finds those of the open page whose names begin alike.</summary>
public sealed class DiplomacyBehaviour : TabControlBehaviour<DiplomacyState>, ISteps
{
    private readonly Dictionary<int, Contact> _views = [];

    public required Label Title { get; init; }

    /// <summary>One for each page, like what an empty page says.</summary>
    public required IReadOnlyList<LongList> ContentRoots { get; init; }
    public required IReadOnlyList<Label> NoContentHolder { get; init; }
    public required Func<SceneObject, DiplomacyContentBehaviour> ContentBlueprint { get; init; }
    public required TextField SearchInput { get; init; }
    public required Button InviteButton { get; init; }

    /// <summary>Shows the user on the page where he belongs, with an offer that waits for an answer.</summary>
    public void AddOrUpdateView(IUserInfo user, IDiplomacyOffer? offer)
    {
        if (!_views.TryGetValue(user.Id, out var contact)) _views.Add(user.Id, contact = new Contact(user));
        contact.Offer = offer;
        MoveView(user);
        UpdateView(contact);
    }

    /// <summary>How the player stands to the user has changed.</summary>
    public void MoveView(IUserInfo user)
    {
        // A new contact has Tab -1, which TabOf never returns, so it gets past this check and is
        // placed. A contact whose page stays the same keeps its row, and with it whatever the
        // buttons show at the moment.
        if (!_views.TryGetValue(user.Id, out var contact) || contact.Tab == TabOf(user)) return;
        // The old place has to be emptied before Place is overwritten, as nothing else here leads
        // to it. Tab in turn is set before IsFound reads it.
        Drop(contact);
        contact.Tab = TabOf(user);
        contact.Place = ContentRoots[contact.Tab].Add(NotificationParts.Height, place => CreateView(place, contact));
        contact.Place.IsVisible = IsFound(contact);
    }

    public void RemoveView(IUserInfo user)
    {
        if (_views.Remove(user.Id, out var contact)) Drop(contact);
    }

    public void ClearAllContacts()
    {
        // Goes through a copy, because RemoveView takes entries out of _views.
        foreach (var contact in _views.Values.ToArray()) RemoveView(contact.User);
        foreach (var list in ContentRoots) list.Close();
    }

    public void Step(float seconds)
    {
        for (var tab = 0; tab < Menus.Count; tab++)
        {
            // Counts contacts whether or not the search hides them, so a search without a match
            // doesn't bring up the text of an empty page. With 120 contacts the badge says 99.
            var count = 0;
            foreach (var contact in _views.Values) count += contact.Tab == tab ? 1 : 0;
            Menus[tab].Tab.Badge.IsVisible = count > 0;
            Menus[tab].Tab.Badge.Write(Math.Min(count, 99));
            NoContentHolder[tab].IsVisible = count == 0;
        }
    }

    protected internal override void OnStart()
    {
        Title.Text = "map_menu.diplomacy".Localized();
        // The order of these captions, and of the texts below, must match the numbers that TabOf
        // returns.
        Menus[0].Caption.Text = "user_relation_type.neutral".Localized();
        Menus[1].Caption.Text = "user_relation_type.ally".Localized();
        Menus[2].Caption.Text = "user_relation_type.enemy".Localized();
        NoContentHolder[0].Text = "diplomacy_state.no_neutral_text".Localized();
        NoContentHolder[1].Text = "diplomacy_state.no_allay_text".Localized();
        NoContentHolder[2].Text = "diplomacy_state.no_enemy_text".Localized();
        SearchInput.Placeholder!.Text = "diplomacy_state.search_placeholder_text".Localized();
        SearchInput.Changed += _ => OnSearchTextChange();
        // Friends are invited through a social network, and the desktop has none.
        InviteButton.Text = "buttons.invite".Localized();
        InviteButton.IsVisible = false;
    }

    protected override void OnTabIndexChanged(int tabIndex)
    {
        base.OnTabIndexChanged(tabIndex);
        OnButtonClick();
        SearchInput.Text = "";
        // Called directly, because IsFound depends on the active page as well as on the text.
        OnSearchTextChange();
    }

    private static int TabOf(IUserInfo user) => user.Relation switch
    {
        UserRelationTypeId.Ally => 1,
        UserRelationTypeId.Enemy => 2,
        _ => 0,
    };

    private static void UpdateView(Contact contact)
    {
        // Without a row nothing is lost: CreateView takes the offer from the contact when it
        // builds one.
        if (contact.Place?.Row<DiplomacyContentBehaviour>() is not { } row) return;
        row.SetDiplomacyOffer(contact.Offer);
        row.UpdateView();
    }

    /// <summary>One click begins a war, and another one must not begin the next: until the player looks elsewhere nobody moves up.</summary>
    private static void Drop(Contact contact) => contact.Place?.Empty();

    private void OnSearchTextChange()
    {
        foreach (var list in ContentRoots) list.Close();
        foreach (var contact in _views.Values) contact.Place!.IsVisible = IsFound(contact);
    }

    /// <summary>
    /// Contacts of the other pages count as found. On the open page case and outer spaces don't
    /// matter: "nor" finds "Northwind" but not "Elinor".
    /// </summary>
    private bool IsFound(Contact contact) =>
        contact.Tab != ActiveTabIndex || contact.User.Name.Trim().StartsWith(SearchInput.Text.Trim(), StringComparison.CurrentCultureIgnoreCase);

    private void CreateView(SceneObject place, Contact contact)
    {
        var (state, row) = (ParentState!, ContentBlueprint(place));
        // Has to come before UpdateView, which does nothing without a user.
        row.Initialize(RequireDependency<IGameResources>(), contact.User);
        row.SetDiplomacyOffer(contact.Offer);
        row.UpdateView();
        state.Envoy.Serve(row);
        row.InfoClicked += state.OpenUserInfoDialog;
        row.VisitCapitalClicked += state.VisitCapital;
        row.OpenChatClicked += state.OpenChat;
    }

    private sealed class Contact(IUserInfo user)
    {
        public IUserInfo User { get; } = user;
        public IDiplomacyOffer? Offer { get; set; }
        public RowPlace? Place { get; set; }
        public int Tab { get; set; } = -1;
    }
}
