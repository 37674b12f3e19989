using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;
using Brindlemor.Game.Ui.Controls;

namespace Brindlemor.Game.Screens.Social;

/// <summary>An offer to the player, or the answer to one of his own.</summary>
public sealed class DiplomacyOfferBehaviour : NotificationBehaviour
{
    public event Action<IDiplomacyOffer>? ConfirmClicked;
    public event Action<IDiplomacyOffer>? RejectClicked;

    public required Button ConfirmButton { get; init; }
    public required Button RejectButton { get; init; }
    public required Picture RejectPicture { get; init; }
    public required TooltipController Tooltip { get; init; }

    /// <summary>Only what stands on top is what the player came for.</summary>
    internal bool IsFirst
    {
        set => (value ? ButtonStyle.Primary : ButtonStyle.Ordinary).Dress(ConfirmButton);
    }

    /// <summary>Waits for the player's word. A war doesn't: it is declared even while its offer stands open.</summary>
    internal static bool IsOpen(IDiplomacyOffer offer) => offer is { OfferStatus: OfferStatusId.Pending, OfferRelation: not UserRelationTypeId.Enemy };

    /// <param name="user">The other party.</param>
    public void Initialize(IGameResources gameResources, IUserInfo? user, IDiplomacyOffer offer)
    {
        Initialize(offer, gameResources, user, isBandits: false);
        var isPending = IsOpen(offer);
        SetMessageText(TextIdOf(offer).Localized());
        ConfirmButton.Text = "buttons.accept".Localized();
        ConfirmButton.IsVisible = isPending;
        RejectPicture.Sprite = Sprites.BuiltIn[isPending ? "cancel" : "delete"];
        Tooltip.LocalizeTextId = isPending ? "tooltips.notifications_dialog.reject_offer" : "tooltips.notifications_dialog.delete_offer";
        // It may have moved up where a letter was thrown away.
        RejectButton.IsCostly = isPending;
        ConfirmButton.Clicked += () => Stage.Log.Raise(ConfirmClicked, offer, nameof(ConfirmClicked));
        RejectButton.Clicked += () => Stage.Log.Raise(RejectClicked, offer, nameof(RejectClicked));
    }

    private static string TextIdOf(IDiplomacyOffer offer) => (offer.OfferRelation, offer.OfferStatus) switch
    {
        (UserRelationTypeId.Neutral, OfferStatusId.Pending) => "stronghold_diplomacy.peace_offer",
        (UserRelationTypeId.Neutral, OfferStatusId.Accepted) when offer.PreviousRelation == UserRelationTypeId.Ally => "stronghold_diplomacy.dissolve_alliance",
        (UserRelationTypeId.Neutral, OfferStatusId.Accepted) => "stronghold_diplomacy.peace_offer_confirmed",
        (UserRelationTypeId.Neutral, _) => "stronghold_diplomacy.peace_offer_rejected",
        (UserRelationTypeId.Ally, OfferStatusId.Pending) => "stronghold_diplomacy.ally_offer",
        (UserRelationTypeId.Ally, OfferStatusId.Accepted) => "stronghold_diplomacy.ally_offer_confirmed",
        (UserRelationTypeId.Ally, _) => "stronghold_diplomacy.ally_offer_rejected",
        _ => "stronghold_diplomacy.war_offer",
    };
}
