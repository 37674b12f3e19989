using System.Collections;
using Brindlemor.Game.Screens.Dialogs;
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Screens.Social;

/// <summary>All other rulers, and how the player stands to them.</summary>
public class DiplomacyState : QuiltarState
{
    private const string Expected = "GameInfo, IGameCommands and PushParams are expected as state arguments";

    private GameInfo? _gameInfo;
    private IGameCommands? _gameCommands;
    private IGameAppTools? _appTools;
    private DiplomacyBehaviour? _stateBehaviour;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    private IGameCommands_Diplomacy Diplomacy => _gameCommands!.Diplomacy!;

    /// <summary>Who is under a shield loses it with the war, and is asked first.</summary>
    public void DeclareWar(IUserInfo user)
    {
        if (!_gameInfo!.Player.Realm.IsUnderShieldProtection)
        {
            DeclareWarToUser(user);
            return;
        }
        var question = AppTools!.ConfirmationBox("diplomacy_state.declare_war_under_shield_warning", "diplomacy_state.declare_war_caption", PopupMessageTypeId.Default);
        question.LosesSomething = true;
        question.PopupClosed += (_, args) =>
        {
            if (args.Command == PopupCommandId.Ok && user.Relation != UserRelationTypeId.Enemy) DeclareWarToUser(user);
        };
    }

    public void OfferPeace(IUserInfo user) => Offer(user, UserRelationTypeId.Neutral, Diplomacy.OfferPeace);

    public void OfferAlliance(IUserInfo user) => Offer(user, UserRelationTypeId.Ally, Diplomacy.OfferAlliance);

    public void CancelPeaceOffer(IDiplomacyOffer offer) =>
        StartRoutine(Follow(Diplomacy.CancelDiplomacyOffer(offer), GameHelpers.GetDisplayedUserForOffer(offer)));

    public void DissolveAlliance(IUserInfo user) => StartRoutine(Follow(Diplomacy.DissolveAlliance(user), user));

    public void OpenUserInfoDialog(IUserInfo user) =>
        StateManager.PushState<UserProfileState>(new UserProfileState.PushParams(user, _appTools, _gameInfo!.World.Name, this));

    public void OpenChat(IUserInfo user)
    {
        _appTools?.OpenPrivateChat(user.Id);
        Exit();
    }

    public void VisitCapital(IUserInfo user)
    {
        _appTools?.MapNavigationTools.MoveCameraOnTile(user.Realm.CapitalPosition, 0.5f);
        Exit();
    }

    /// <summary>Sends a letter whose text each reader finds in his own language.</summary>
    public void AskForHelp(IUserInfo user)
    {
        const string text = "help_request";
        if (user.IsAlly) _gameCommands!.Messages!.SendMessage(user.Id, text, text);
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameInfo = args.Need<GameInfo>(Expected);
        _gameCommands = args.Need<IGameCommands>(Expected);
        _appTools = args.OfType<IGameAppTools>().LastOrDefault();
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _stateBehaviour = ContentManager.GetComponent<DiplomacyBehaviour>()!;
        foreach (var user in _gameInfo!.Users) UpdateUserView(user);
        Heard.Added(_gameInfo.Users, UpdateUserView);
        Heard.Changed(_gameInfo.Users, UpdateUserView);
        Heard.Removed(_gameInfo.Users, _stateBehaviour.RemoveView);
        Heard.Any(_gameInfo.NotificationManager.DiplomacyOffers, OnOfferChanged);
        Heard.Removed(_gameInfo.Map.Buildings, OnBuildingRemoved);
    }

    private void DeclareWarToUser(IUserInfo user) => StartRoutine(Follow(Diplomacy.DeclareWar(user), user));

    private void Offer(IUserInfo user, UserRelationTypeId relation, Func<IUserInfo, IAsyncWaitHandle> offer)
    {
        // The other one wants the same: the player only has to agree.
        if (GameHelpers.FindOfferFromUserToPlayer(user.Id, relation, OfferStatusId.Pending) != null)
        {
            _appTools?.OpenMailbox(1);
            return;
        }
        if (_gameInfo!.TaskManager.Battles.ContainsBattleBetweenUsers(_gameInfo.Player.Id, user.Id))
        {
            var name = MessageHelpers.GetLocalizedOfferName(relation);
            AppTools!.MessageBox(
                "diplomacy_state.cannot_offer_status_in_battle_warning".Localized().Fill(name, user.Name),
                "diplomacy_state.offer_status_caption".Localized().Fill(name),
                PopupMessageTypeId.Info);
            UpdateUserView(user);
            return;
        }
        StartRoutine(Follow(offer(user), user));
    }

    /// <summary>Shows what an order has changed, at once and again when the server has answered: it may have refused.</summary>
    private IEnumerator Follow(IAsyncWaitHandle order, IUserInfo? user)
    {
        if (user == null) yield break;
        _stateBehaviour!.MoveView(user);
        yield return order;
        UpdateUserView(user);
    }

    private void OnOfferChanged(IDiplomacyOffer offer)
    {
        if (GameHelpers.GetDisplayedUserForOffer(offer) is { } user) UpdateUserView(user);
    }

    private void UpdateUserView(IUserInfo user)
    {
        if (user.IsPlayer) return;
        var offer = GameHelpers.FindOfferToUser(user.Id)
            ?? GameHelpers.FindOfferFromUserToPlayer(user.Id, UserRelationTypeId.Ally, OfferStatusId.Pending)
            ?? GameHelpers.FindOfferFromUserToPlayer(user.Id, UserRelationTypeId.Neutral, OfferStatusId.Pending);
        _stateBehaviour!.AddOrUpdateView(user, offer);
    }

    private void OnBuildingRemoved(ITileBuilding building)
    {
        if (building.Type != TileBuildingId.Embassy || _gameInfo!.Map.Buildings.Contains(TileBuildingId.Embassy, _gameInfo.Player.Id)) return;
        _stateBehaviour!.ClearAllContacts();
        AppTools!.MessageBox("embassy.build_embassy_message", "embassy.build_embassy_header", PopupMessageTypeId.Default);
    }
}
