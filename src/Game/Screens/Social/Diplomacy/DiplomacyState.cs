/*
 * Connects the diplomacy page to the game's data. OnPush takes the arguments and makes the Envoy,
 * and OnLevelLoaded fills the page and then listens for changes to users, offers and buildings.
 * Most changes end in UpdateUserView, which looks up the open offer afresh and passes it on with
 * the user.
 */
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Screens.Social;

/// <summary>All other rulers, and how the player stands to them.</summary>
public class DiplomacyState : QuiltarState
{
    private const string Expected = "GameInfo, IGameCommands and PushParams are expected as state arguments";

    private GameInfo? _gameInfo;
    private IGameAppTools? _appTools;
    private DiplomacyBehaviour? _stateBehaviour;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    internal Envoy Envoy { get; private set; } = null!;

    public void OpenUserInfoDialog(IUserInfo user) =>
        StateManager.PushState<UserProfileState>(new UserProfileState.PushParams(user, _appTools, _gameInfo!.World.Name, this));

    public void OpenChat(IUserInfo user)
    {
        // Without the app tools no chat opens, but the screen closes all the same.
        _appTools?.OpenPrivateChat(user.Id);
        Exit();
    }

    public void VisitCapital(IUserInfo user)
    {
        _appTools?.MapNavigationTools.MoveCameraOnTile(user.Realm.CapitalPosition, 0.5f);
        Exit();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _gameInfo = args.Need<GameInfo>(Expected);
        _appTools = args.OfType<IGameAppTools>().LastOrDefault();
        // The page doesn't exist yet, so both callbacks read _stateBehaviour when they are called.
        // Sent just moves the ruler if his relation has changed, which leaves locked buttons
        // locked; Answered refreshes the whole row.
        Envoy = new Envoy(this, _gameInfo, args.Need<IGameCommands>(Expected), _appTools)
        {
            Sent = user => _stateBehaviour!.MoveView(user),
            Answered = UpdateUserView,
        };
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        // Must be set before the loop, since UpdateUserView uses it.
        _stateBehaviour = ContentManager.GetComponent<DiplomacyBehaviour>()!;
        foreach (var user in _gameInfo!.Users) UpdateUserView(user);
        Heard.Added(_gameInfo.Users, UpdateUserView);
        Heard.Changed(_gameInfo.Users, UpdateUserView);
        Heard.Removed(_gameInfo.Users, _stateBehaviour.RemoveView);
        Heard.Any(_gameInfo.NotificationManager.DiplomacyOffers, OnOfferChanged);
        Heard.Removed(_gameInfo.Map.Buildings, OnBuildingRemoved);
    }

    private void OnOfferChanged(IDiplomacyOffer offer)
    {
        if (GameHelpers.GetDisplayedUserForOffer(offer) is { } user) UpdateUserView(user);
    }

    private void UpdateUserView(IUserInfo user)
    {
        // The player is among the users too, but gets no row.
        if (user.IsPlayer) return;
        _stateBehaviour!.AddOrUpdateView(user, Envoy.FindOffer(user));
    }

    private void OnBuildingRemoved(ITileBuilding building)
    {
        // The loss of an Embassy matters only if the player has none left, so nothing happens when
        // another ruler's falls while his own stands.
        if (building.Type != TileBuildingId.Embassy || _gameInfo!.Map.Buildings.Contains(TileBuildingId.Embassy, _gameInfo.Player.Id)) return;
        _stateBehaviour!.ClearAllContacts();
        AppTools!.MessageBox("embassy.build_embassy_message", "embassy.build_embassy_header", PopupMessageTypeId.Default);
    }
}
