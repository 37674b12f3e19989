/*
 * Shows one ruler and turns clicks on his buttons into events that carry him, or the offer when it
 * is withdrawn. The owner calls Initialize and SetDiplomacyOffer, which just store, and then
 * UpdateView, which works out from relation and offer what is visible and what can be clicked. A
 * click on peace or alliance can lock buttons at once, before there is an answer, and the next
 * UpdateView sets them anew from the stored data.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Social;

/// <summary>On a button whose offer waits for an answer an hourglass takes the place of the usual picture.</summary>
public sealed record PendingMark(Picture Usual, Picture Hourglass)
{
    /// <summary>
    /// Once this is set, exactly one of the two pictures is visible.
    /// </summary>
    public bool IsPending
    {
        set => (Usual.IsVisible, Hourglass.IsVisible) = (!value, value);
    }
}

/// <summary>Another ruler, and what the player can do with him. Buttons that a screen doesn't have are left out.</summary>
public sealed class DiplomacyContentBehaviour : Component, IMvcView<IUserInfo>
{
    private IGameResources? _gameResources;
    private IUserInfo? _userInfo;
    /// <summary>
    /// May be null or already answered. UpdateView decides whether it still counts.
    /// </summary>
    private IDiplomacyOffer? _offer;

    public event Action<IUserInfo>? DeclareWarClicked;
    public event Action<IUserInfo>? OfferPeaceClicked;
    public event Action<IUserInfo>? OfferAllianceClicked;
    public event Action<IUserInfo>? DissolveAllianceClicked;
    public event Action<IUserInfo>? VisitCapitalClicked;
    public event Action<IUserInfo>? OpenChatClicked;
    public event Action<IUserInfo>? InfoClicked;
    public event Action<IUserInfo>? HelpRequestClicked;
    public event Action<IDiplomacyOffer>? CancelOfferClicked;

    public Picture? Avatar { get; init; }
    public Label? Name { get; init; }
    public required Button DeclareWarButton { get; init; }
    public required Button OfferPeaceButton { get; init; }
    public required Button OfferAllianceButton { get; init; }
    public required Button DissolveAllianceButton { get; init; }
    public required Button CancelOfferButton { get; init; }
    public required Button HelpRequestButton { get; init; }
    public Button? OpenChatButton { get; init; }
    public Button? InfoButton { get; init; }
    public Button? VisitCapitalButton { get; init; }

    public PendingMark? OfferPeacePending { get; init; }
    public PendingMark? OfferAlliancePending { get; init; }

    /// <summary>Says what the other one has offered and the player has not answered yet.</summary>
    public Label? OfferToPlayerText { get; init; }
    public SceneObject? OfferToPlayerPending { get; init; }

    public IUserInfo? Model => _userInfo;

    public bool Enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    public void Initialize(IGameResources gameResources, IUserInfo userInfo) => (_gameResources, _userInfo) = (gameResources, userInfo);

    public void SetDiplomacyOffer(IDiplomacyOffer? offer) => _offer = offer;

    public void UpdateView()
    {
        if (_userInfo is not { } user) return;
        // When both have offered the same and one has agreed, the other offer still waits, but there is nothing left to decide.
        var pending = _offer is { OfferStatus: OfferStatusId.Pending } && _offer.OfferRelation != user.Relation ? _offer : null;
        // True when the ruler is the one who receives the offer, so that the player can withdraw
        // it. Without a pending offer null is compared with an id, which gives false.
        var isOffered = pending?.RecipientUserId == user.Id;
        // Without an Avatar the right side isn't evaluated, so the resources are needed only where
        // there is a picture.
        Avatar?.Sprite = _gameResources!.UserAvatars.PictureOf(user.AvatarId);
        Name?.Text = MessageHelpers.GetLocalizedUserName(user);

        // Whoever has no realm can neither make war nor peace.
        var relation = user.State is UserStateId.WorldInitRealmLocation or UserStateId.WorldRealmDestroyed ? UserRelationTypeId.Undefined : user.Relation;
        // A pending offer hides this button whichever side made it, and so does the ruler's
        // shield. Say a neutral ruler with id 7 is the recipient of a pending alliance offer: war
        // is hidden, the alliance button is visible but locked, and the offer can be withdrawn.
        DeclareWarButton.IsVisible = relation == UserRelationTypeId.Neutral && pending == null && !user.Realm.IsUnderShieldProtection;
        // Undefined equals none of the relations compared here, so a ruler without a realm gets no
        // button for war, peace, alliance or help.
        OfferPeaceButton.IsVisible = relation == UserRelationTypeId.Enemy;
        OfferAllianceButton.IsVisible = relation == UserRelationTypeId.Neutral;
        HelpRequestButton.IsVisible = DissolveAllianceButton.IsVisible = relation == UserRelationTypeId.Ally;
        CancelOfferButton.IsVisible = CancelOfferButton.IsInteractable = isOffered;
        // HelpRequestButton is left out because AskForHelp holds its lock: unlocking it here would
        // cut that wait short.
        foreach (var button in (Button[])[OfferPeaceButton, OfferAllianceButton, DeclareWarButton, DissolveAllianceButton]) button.IsInteractable = !isOffered;

        // Both marks can take the same value, since the relation lets at most one of their two
        // buttons be visible.
        OfferPeacePending?.IsPending = isOffered;
        OfferAlliancePending?.IsPending = isOffered;
        OfferToPlayerPending?.Active = pending?.SenderUserId == user.Id;
        // Without a pending offer this writes the peace text, which means something only while
        // OfferToPlayerPending is active.
        OfferToPlayerText?.Text =
            (pending?.OfferRelation == UserRelationTypeId.Ally ? "stronghold_diplomacy.ally_offer" : "stronghold_diplomacy.peace_offer").Localized();
    }

    protected override void OnCreated()
    {
        DeclareWarButton.IsCostly = DissolveAllianceButton.IsCostly = true;
        DeclareWarButton.Text = "diplomacy_state.declare_war".Localized();
        OfferPeaceButton.Text = "diplomacy_state.offer_peace".Localized();
        OfferAllianceButton.Text = "diplomacy_state.offer_alliance".Localized();
        DissolveAllianceButton.Text = "diplomacy_state.dissolve_alliance".Localized();
        CancelOfferButton.Text = "diplomacy_state.withdraw_offer".Localized();
        HelpRequestButton.Text = "diplomacy_state.ask_for_help".Localized();

        // The lambdas read the events at the time of the click, so listeners added after OnCreated
        // are reached too.
        DeclareWarButton.Clicked += () => Tell(DeclareWarClicked);
        OfferPeaceButton.Clicked += () => OnFriendOfferButtonClicked(OfferPeaceButton, OfferPeaceClicked);
        OfferAllianceButton.Clicked += () => OnFriendOfferButtonClicked(OfferAllianceButton, OfferAllianceClicked);
        DissolveAllianceButton.Clicked += () => Tell(DissolveAllianceClicked);
        HelpRequestButton.Clicked += () => StartRoutine(AskForHelp());
        CancelOfferButton.Clicked += () =>
        {
            // Holds back a second click. UpdateView unlocks the button again if the offer still
            // waits.
            CancelOfferButton.IsInteractable = false;
            if (_offer != null) Stage.Log.Raise(CancelOfferClicked, _offer, nameof(CancelOfferClicked));
        };
        OpenChatButton?.Clicked += () => Tell(OpenChatClicked);
        InfoButton?.Clicked += () => Tell(InfoClicked);
        VisitCapitalButton?.Clicked += () => Tell(VisitCapitalClicked);
    }

    /// <summary>The offer is on its way: until the answer has come, nothing else can be done.</summary>
    private void OnFriendOfferButtonClicked(Button button, Action<IUserInfo>? listeners)
    {
        // When the ruler's own offer waits, the buttons stay as they are: Envoy.Offer may then
        // just open the mailbox, and no answer would come to unlock them.
        if (_offer is not { OfferStatus: OfferStatusId.Pending } || _offer.SenderUserId != _userInfo!.Id)
        {
            // Withdrawing becomes visible but stays locked, as the stored offer is not yet the new
            // one. War disappears at once, so it can't be declared while the offer is on its way.
            button.IsInteractable = CancelOfferButton.IsInteractable = DeclareWarButton.IsVisible = false;
            CancelOfferButton.IsVisible = true;
        }
        Tell(listeners);
    }

    private IEnumerator AskForHelp()
    {
        // Locked for a second, so that quick clicks send one request and not several.
        HelpRequestButton.IsInteractable = false;
        try
        {
            Tell(HelpRequestClicked);
            yield return Wait.Seconds(1);
        }
        finally
        {
            // Also when the player looks at another page meanwhile, which ends this.
            HelpRequestButton.IsInteractable = true;
        }
    }

    private void Tell(Action<IUserInfo>? listeners)
    {
        // Before Initialize there is no user to report, and the click is dropped.
        if (_userInfo != null) Stage.Log.Raise(listeners, _userInfo, nameof(DiplomacyContentBehaviour));
    }
}
