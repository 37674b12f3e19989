/*
 * Shows a player in a modal popup and keeps a draft of name, avatar and emblem, which reaches the
 * user only on saving. OnPush takes the user and makes the draft; the view and the picture dialogs
 * then work on that same object. OnLevelLoaded hands user and draft to the view and, inside a
 * world, connects diplomacy, chat and the user events. Changes and offers end in DrawFor, which
 * passes over other players and refreshes a draft that nobody has touched. SaveUserInfo sends the
 * draft if it differs from the user, then closes.
 */
using System.Collections;
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Social;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A player: who he is, and what he is to the one who looks. Oneself can be changed there.</summary>
public class UserProfileState : QuiltarState, ISteps
{
    /// <summary>
    /// Null outside a world: no diplomacy is connected then, and a Facebook account is registered
    /// through RegisterFacebookMain.
    /// </summary>
    private readonly GameInfo? _gameInfo = GameInfo.Instance;
    private IGameCommands? _gameCommands;
    private PushParams _pushParams = null!;
    private UserProfileChangableParams _changes = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    /// <summary>Only a world takes changes of the player.</summary>
    public bool CanSave => _gameCommands?.Profile != null && User.IsPlayer;

    protected UserProfileBehaviour? View { get; private set; }

    /// <summary>
    /// Reads through _pushParams, so nothing may ask for the user, CanSave included, before OnPush
    /// has run.
    /// </summary>
    private IUserInfo User => _pushParams.UserInfo;

    public override string GetLevelName() => "UserProfile";

    /// <summary>The player's own may lie below the letters, which lead to others.</summary>
    public override TavroAppStateFlags GetFlags() =>
        StateManager.ActiveState is MailboxState ? TavroAppStateFlags.EnableMultipleInstances : TavroAppStateFlags.Default;

    public void SaveUserInfo()
    {
        // CanSave also vouches for the two null-forgiving marks below. DifferFrom looks at the
        // user as he is now, not as he was when the draft began: with a draft avatar of 5 and a
        // user who meanwhile has 5 too, nothing is sent.
        if (CanSave && _changes.DifferFrom(User))
        {
            (User.Name, User.AvatarId, User.EmblemId) = (_changes.Name, _changes.AvatarId, _changes.EmblemId);
            _gameCommands!.Profile!.SaveUserInfo(User);
        }
        // Closes whether or not there was something to send.
        Exit();
    }

    /// <summary>
    /// The dialog gets the draft itself, so its choice is found here in OnActivate when this popup
    /// is on top again.
    /// </summary>
    public void ShowSelectAvatarDialog() => StateManager.PushState<SelectCoat>(SelectUserImageStateId.Avatars, _changes);

    public void ShowSelectCoatDialog() => StateManager.PushState<SelectCoat>(SelectUserImageStateId.Coats, _changes);

    public void ShowRegisterEmailDialog() => StateManager.PushState<RegisterEmailState>(User.Id);

    public void OpenRatingDialog() =>
        StateManager.PushState<RatingDialogState>(new RatingDialogState.PushParams { ViewMode = RatingDialogViewModeId.RealmRating });

    public void ShowRegisterFbPopup() => StartRoutine(LoginFBProcess());

    public virtual void Step(float seconds) => View?.UpdateExperience(User);

    protected override void OnInitDependencies()
    {
        base.OnInitDependencies();
        _gameCommands = ResolveDependency<IGameCommands>();
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.NeedOnly<PushParams>("UserProfileState.PushParams is expected as state argument");
        _changes = new UserProfileChangableParams(User.Name, User.AvatarId, User.EmblemId);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<UserProfileBehaviour>()!;
        View.Initialize(GameResources, User, _pushParams.WorldName, _changes);
        if (_gameInfo != null && _gameCommands != null)
        {
            var envoy = new Envoy(this, _gameInfo, _gameCommands, _pushParams.GameAppTools) { Sent = OnOrderSent, Answered = DrawFor };
            envoy.Serve(View.DiplomacyRow);
            View.DiplomacyRow.OpenChatClicked += OpenChat;
            Heard.Changed(_gameInfo.Users, DrawFor);
            // Someone who has left the world can't be shown any longer; the ids are compared
            // because the event tells of other users too.
            Heard.Removed(_gameInfo.Users, user =>
            {
                if (user.Id == User.Id) Exit();
            });
            Heard.Any(_gameInfo.NotificationManager.DiplomacyOffers, offer =>
            {
                // An offer may have no user to display; DrawFor then sorts out offers that concern
                // somebody else.
                if (GameHelpers.GetDisplayedUserForOffer(offer) is { } user) DrawFor(user);
            });
        }
        // The first drawing. It stands outside the condition, so a profile without a world gets
        // one as well.
        DrawFor(User);
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        // Runs again on the way back from a dialog. A changed draft is kept, or the choice just
        // made would be lost; an untouched one takes over the user's present values.
        if (!_changes.IsChanged) _changes.Reload(User);
        View?.UpdateView();
    }

    protected override void OnPop()
    {
        base.OnPop();
        // Events and routines that come in after the popup has gone find null here and draw
        // nothing.
        View = null;
    }

    private void DrawFor(IUserInfo user)
    {
        if (user.Id != User.Id) return;
        if (!_changes.IsChanged) _changes.Reload(User);
        View?.SetDiplomacyOffer(Envoy.FindOffer(user));
    }

    /// <summary>A war has begun already. An offer is only on its way, and its button shows that by itself.</summary>
    private void OnOrderSent(IUserInfo user)
    {
        // Redraws only if the relation on screen is out of date. Otherwise the row stays as it is
        // and just the window is fitted to it.
        if (View?.ShownRelation != user.Relation) DrawFor(user);
        else View.FitWindow();
    }

    private void OpenChat(IUserInfo user)
    {
        _pushParams.GameAppTools?.OpenPrivateChat(user.Id);
        // The profile closes before its parent, from the top downwards.
        Exit();
        _pushParams.ParentWindow?.Exit();
    }

    private IEnumerator LoginFBProcess()
    {
        var network = RequireDependency<FacebookController>();
        // Stays null when the login fails or brings no token; binding and logout are then both
        // skipped.
        IServerRequest<UserInfoData>? request = null;
        // The wait box spans both waits, login and registration, and is gone before Finish reports
        // the result.
        using (AppTools!.WaitBox(null))
        {
            yield return network.Login();
            if (network is { IsLogined: true, CurrentAccessToken: { } token })
            {
                var server = RequireDependency<IServerApi>();
                yield return request = _gameInfo != null ? server.RegisterFacebook(token.UserId) : server.RegisterFacebookMain(token.UserId);
            }
        }
        if (request != null)
        {
            AccountBinding.Finish(this, request, User.Id, MessageHelpers.GetLoginFacebookErrors());
            // A login that could not be bound to the account is not kept.
            if (!request.IsCompletedSuccessfully) yield return network.Logout();
        }
        View?.UpdateView();
    }

    /// <param name="GameAppTools">Of the map screen; none outside a world.</param>
    /// <param name="WorldName">None hides the rating in the world.</param>
    /// <param name="ParentWindow">Closes with the profile when that leads to a chat.</param>
    public sealed record PushParams(IUserInfo UserInfo, IGameAppTools? GameAppTools, string? WorldName, IAppState? ParentWindow);

    /// <summary>What the player changes of himself before he saves it.</summary>
    public sealed class UserProfileChangableParams(string name, int avatarId, int emblemId)
    {
        /// <summary>
        /// The values at the last load. IsChanged measures against these, DifferFrom against the
        /// live user.
        /// </summary>
        private (string Name, int AvatarId, int EmblemId) _start = (name, avatarId, emblemId);

        public string Name { get; set; } = name;
        public int AvatarId { get; set; } = avatarId;
        public int EmblemId { get; set; } = emblemId;

        public bool IsChanged => (Name, AvatarId, EmblemId) != _start;

        internal bool DifferFrom(IUserInfo user) => (Name, AvatarId, EmblemId) != (user.Name, user.AvatarId, user.EmblemId);

        /// <summary>
        /// One tuple goes to the properties and to _start alike, so IsChanged is false right
        /// afterwards.
        /// </summary>
        internal void Reload(IUserInfo user) => _start = (Name, AvatarId, EmblemId) = (user.Name, user.AvatarId, user.EmblemId);
    }
}
