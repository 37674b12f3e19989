using System.Collections;

namespace Brindlemor.Game.Screens.Social;

/// <summary>Deals with other rulers for a screen. Before an order goes out, it asks the player what has to be asked.</summary>
/// <param name="screen">For as long as it is there, somebody wants to know the answers.</param>
/// <param name="map">Leads to the mailbox, where there is one.</param>
internal sealed class Envoy(TavroScenelet screen, GameInfo gameInfo, IGameCommands gameCommands, IGameAppTools? map)
{
    private static ITavroAppServices Tools => TavroAppRoot.AppTools!;

    private IGameCommands_Diplomacy Diplomacy => gameCommands.Diplomacy!;

    /// <summary>An order went out, and may have changed how a ruler stands to the player.</summary>
    public required Action<IUserInfo> Sent { get; init; }

    /// <summary>The server has answered, or no order was possible: what the ruler's buttons show may be wrong.</summary>
    public required Action<IUserInfo> Answered { get; init; }

    /// <summary>What stands open between a ruler and the player.</summary>
    public static IDiplomacyOffer? FindOffer(IUserInfo user) =>
        GameHelpers.FindOfferToUser(user.Id)
        ?? GameHelpers.FindOfferFromUserToPlayer(user.Id, UserRelationTypeId.Ally, OfferStatusId.Pending)
        ?? GameHelpers.FindOfferFromUserToPlayer(user.Id, UserRelationTypeId.Neutral, OfferStatusId.Pending);

    /// <summary>Does what the buttons of this row ask for.</summary>
    public void Serve(DiplomacyContentBehaviour row)
    {
        row.DeclareWarClicked += DeclareWar;
        row.OfferPeaceClicked += user => Offer(user, UserRelationTypeId.Neutral, Diplomacy.OfferPeace);
        row.OfferAllianceClicked += user => Offer(user, UserRelationTypeId.Ally, Diplomacy.OfferAlliance);
        row.CancelOfferClicked += offer => Follow(Diplomacy.CancelDiplomacyOffer(offer), GameHelpers.GetDisplayedUserForOffer(offer));
        row.DissolveAllianceClicked += user => Follow(Diplomacy.DissolveAlliance(user), user);
        row.HelpRequestClicked += AskForHelp;
    }

    /// <summary>Who is under a shield loses it with the war, and is asked first.</summary>
    private void DeclareWar(IUserInfo user)
    {
        if (!gameInfo.Player.Realm.IsUnderShieldProtection)
        {
            Follow(Diplomacy.DeclareWar(user), user);
            return;
        }
        Tools.AskBeforeLoss("diplomacy_state.declare_war_under_shield_warning", "diplomacy_state.declare_war_caption", () =>
        {
            if (user.Relation != UserRelationTypeId.Enemy) Follow(Diplomacy.DeclareWar(user), user);
        });
    }

    /// <summary>Sends a letter whose text each reader finds in his own language.</summary>
    private void AskForHelp(IUserInfo user)
    {
        const string text = "help_request";
        if (!user.IsAlly) return;
        gameCommands.Messages!.SendMessage(user.Id, text, text);
        // An answer takes a while, and who doesn't know that asks again.
        screen.ResolveDependency<INotificationService>()?.Tell("diplomacy_state.help_asked");
    }

    private void Offer(IUserInfo user, UserRelationTypeId relation, Func<IUserInfo, IAsyncWaitHandle> offer)
    {
        // The other one wants the same: the player only has to agree.
        if (GameHelpers.FindOfferFromUserToPlayer(user.Id, relation, OfferStatusId.Pending) != null)
        {
            map?.OpenMailbox(1);
            return;
        }
        if (gameInfo.TaskManager.Battles.ContainsBattleBetweenUsers(gameInfo.Player.Id, user.Id))
        {
            var name = MessageHelpers.GetLocalizedOfferName(relation);
            Tools.MessageBox(
                "diplomacy_state.cannot_offer_status_in_battle_warning".Localized().Fill(name, MessageHelpers.GetLocalizedUserName(user)),
                "diplomacy_state.offer_status_caption".Localized().Fill(name),
                PopupMessageTypeId.Info);
            Answered(user);
            return;
        }
        Follow(offer(user), user);
    }

    private void Follow(IAsyncWaitHandle order, IUserInfo? user)
    {
        if (user != null) screen.StartRoutine(Wait(order, user));
    }

    private IEnumerator Wait(IAsyncWaitHandle order, IUserInfo user)
    {
        Sent(user);
        yield return order;
        Answered(user);
    }
}
