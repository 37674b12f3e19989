/*
 * Shows a player's profile, one's own with fields to edit or another's with diplomacy buttons.
 * Initialize sets what depends on whose profile it is, and UpdateView then redraws the values from
 * the user and from the pending changes. Edits go into the shared changes object and reach the
 * server through the state's SaveUserInfo. Whatever alters the buttons ends in FitWindow, which
 * recomputes the height.
 */
using System.Numerics;
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Screens.Social;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A number about a player, with what it means above it.</summary>
public sealed record ProfileFigure(SceneObject Panel, Label Name, Picture Icon, Label Value);

public sealed class UserProfileBehaviour : QuiltarBehaviour<UserProfileState>
{
    /// <summary>The same everywhere, until a server says otherwise.</summary>
    private const string LoginFbRewardValue = "+50";

    // How high the window is: its upper part alone, with figures and one row of buttons, and for a second one.
    private const float CompactHeight = 464;
    private const float PlainHeight = 740;
    private const float RowHeight = 124;
    private const float SaveHeight = 140;

    private IGameResources _gameResources = null!;
    /// <summary>
    /// Not copied: typing writes into the caller's object, and UpdateView draws name, avatar and
    /// emblem from it. Null until Initialize.
    /// </summary>
    private UserProfileState.UserProfileChangableParams _changes = null!;
    private bool _isCompact;

    public required Window Window { get; init; }
    public required DiplomacyContentBehaviour DiplomacyRow { get; init; }
    public required SceneObject DiplomacyButtons { get; init; }
    public required UserExperienceBehaviour Experience { get; init; }
    public required Picture Avatar { get; init; }
    public required Picture Emblem { get; init; }
    public required Label EmblemCaption { get; init; }
    public required TextField UserNameField { get; init; }
    public required Label AccountId { get; init; }
    public required ProfileFigure RealmRating { get; init; }

    /// <summary>Whoever clicks the player's rating in the world wants to see that of the others.</summary>
    public required Button OpenRating { get; init; }
    public required ProfileFigure GlobalRating { get; init; }
    public required ProfileFigure Relation { get; init; }
    public required Button ChangeAvatar { get; init; }
    public required Button ChangeEmblem { get; init; }

    /// <summary>Show what can be changed.</summary>
    public required IReadOnlyList<SceneObject> EditIcons { get; init; }
    public required SceneObject SocialButtons { get; init; }
    public required Button RegisterEmail { get; init; }
    public required Button RegisterFacebook { get; init; }
    public required Label RegisterFacebookReward { get; init; }
    public required Button Save { get; init; }
    public required Button CloseButton { get; init; }

    /// <summary>Leaves only what a beginner has to see.</summary>
    public required IReadOnlyList<SceneObject> HiddenInCompactMode { get; init; }

    /// <summary>What a lesson points at.</summary>
    public UiRect UserNameInputArrowPivot => EditIcons[0].Get<UiRect>()!;

    /// <summary>
    /// The relation as last drawn by UpdateView; the model may have moved on since.
    /// </summary>
    public UserRelationTypeId ShownRelation { get; private set; }

    public IUserInfo? Model => DiplomacyRow.Model;

    /// <summary>
    /// From 2 to 25 characters with no blank at either end: "Al" passes, "A" and "Al " don't.
    /// Blanks inside are allowed.
    /// </summary>
    public static bool IsValidUserName(string text) => text.Length is >= 2 and <= 25 && text.Trim().Length == text.Length;

    /// <summary>
    /// Comes before UpdateView and before SetCompactMode: it switches the social or the diplomacy
    /// buttons on, which would undo the hiding.
    /// </summary>
    public void Initialize(
        IGameResources gameResources, IUserInfo user, string? worldName, UserProfileState.UserProfileChangableParams changes)
    {
        (_gameResources, _changes) = (gameResources, changes);
        DiplomacyRow.Initialize(gameResources, user);
        var (canSave, isOwn) = (ParentState!.CanSave, user.IsPlayer);
        UserNameField.Text = changes.Name;
        ChangeAvatar.IsInteractable = ChangeEmblem.IsInteractable = canSave;
        UserNameField.IsVisible = canSave;
        // The field for editing and the plain name share one place, so exactly one of them is
        // visible.
        DiplomacyRow.Name!.IsVisible = !canSave;
        foreach (var icon in EditIcons) icon.Active = canSave;
        RealmRating.Name.Text = worldName ?? "";
        RealmRating.Panel.Active = !string.IsNullOrEmpty(worldName);
        // Own profile: global rating and account buttons. Another's: relation and diplomacy.
        GlobalRating.Panel.Active = SocialButtons.Active = isOwn;
        Relation.Panel.Active = DiplomacyButtons.Active = !isOwn;
        // Room for the button that saves.
        if (canSave) Window.Rect.AnchoredPosition += new Vector2(0, SaveHeight / 2);
    }

    public void UpdateView()
    {
        if (Model is not { } user) return;
        // Goes first, because FitWindow, at the end of this method, reads which of the row's
        // buttons are visible.
        DiplomacyRow.UpdateView();
        Avatar.Sprite = _gameResources.UserAvatars.PictureOf(_changes.AvatarId);
        Emblem.Sprite = _gameResources.UserEmblems.PictureOf(_changes.EmblemId);
        AccountId.Text = "user_profile.account_id".Localized().Fill(user.Id);
        // Taken from the changes and not from the user, so a redraw doesn't throw away a name that
        // is still being typed.
        UserNameField.Text = _changes.Name;
        RealmRating.Value.Write(user.Realm.Rating);
        GlobalRating.Value.Write(user.GlobalRating);
        // An account that already has an address can't be given another here; the same holds for
        // Facebook below.
        RegisterEmail.IsInteractable = user.Email.Length == 0;
        RegisterFacebook.IsInteractable = user.FacebookId.Length == 0;
        RegisterFacebook.IsVisible = ResolveDependency<FacebookController>() is { Network.IsSupported: true };
        ShownRelation = user.Relation;
        Relation.Value.Text = MessageHelpers.GetLocalizedUserRelationTypeId(user.Relation);
        Relation.Value.Color = Theme.ColorOf(user.Relation);
        // Relations other than enemy and ally share the picture of peace.
        Relation.Icon.Sprite = Sprites.BuiltIn[user.Relation switch
        {
            UserRelationTypeId.Enemy => "attack",
            UserRelationTypeId.Ally => "alliance",
            _ => "peace",
        }];
        ShowSaveButton();
    }

    public void SetDiplomacyOffer(IDiplomacyOffer? offer)
    {
        DiplomacyRow.SetDiplomacyOffer(offer);
        // A full redraw, since an offer can change the buttons and with them the height.
        UpdateView();
    }

    /// <summary>
    /// UpdateView leaves the experience bar alone, so call this too when the level or its points
    /// change.
    /// </summary>
    public void UpdateExperience(IUserInfo user) => Experience.SetPlayerLevelProgress(user.Level.LevelXp, user.Level.Xp, user.Level.Level);

    /// <summary>
    /// Nothing in this class leaves compact mode again.
    /// </summary>
    public void SetCompactMode()
    {
        _isCompact = true;
        foreach (var part in HiddenInCompactMode) part.Active = false;
        FitWindow();
    }

    public void SetTutorial2Mode()
    {
        // Goes first: called after the next line, it would switch off all parts in its list again.
        SetCompactMode();
        AccountId.IsVisible = CloseButton.IsVisible = true;
    }

    protected internal override void OnStart()
    {
        Window.Header().Text = "buttons.profile".Localized();
        EmblemCaption.Text = "user_profile.emblem".Localized();
        UserNameField.Placeholder!.Text = "user_profile.your_name".Localized();
        GlobalRating.Name.Text = "user_profile.global_rating".Localized();
        Relation.Name.Text = "stronghold_diplomacy.relation".Localized();
        DiplomacyRow.OpenChatButton!.Text = "buttons.message".Localized();
        RegisterEmail.Text = "user_profile.login_email".Localized();
        RegisterFacebook.Text = "user_profile.login_fb".Localized();
        RegisterFacebookReward.Text = LoginFbRewardValue;
        Save.Text = "buttons.save".Localized();

        var state = ParentState!;
        Connect(ChangeAvatar, state.ShowSelectAvatarDialog);
        Connect(ChangeEmblem, state.ShowSelectCoatDialog);
        Connect(OpenRating, state.OpenRatingDialog);
        Connect(RegisterEmail, state.ShowRegisterEmailDialog);
        Connect(RegisterFacebook, state.ShowRegisterFbPopup);
        Connect(Save, state.SaveUserInfo);
        UserNameField.Changed += name =>
        {
            // Invalid names are stored too; the rule merely disables the save button.
            _changes.Name = name;
            ShowSaveButton();
        };
        // A blank at the end is seen by nobody, and the name couldn't be saved.
        UserNameField.EditEnded += name => UserNameField.Text = name.Trim();
    }

    private void Connect(Button button, Action clicked)
    {
        // Handlers run in the order they were added, so the common click handling comes before the
        // action.
        button.Clicked += OnButtonClick;
        button.Clicked += clicked;
    }

    private void ShowSaveButton()
    {
        // A changed name "A" leaves the button visible but disabled, so that its tooltip can
        // explain the rule. An empty name hides it, and the window shrinks by 140.
        Save.IsInteractable = IsValidUserName(_changes.Name);
        Save.IsVisible = ParentState!.CanSave && _changes.IsChanged && _changes.Name.Length > 0;
        FitWindow();
    }

    /// <summary>Its upper edge stays where it is.</summary>
    public void FitWindow()
    {
        // The three patterns belong to one "is", so inactive DiplomacyButtons rule out all of
        // them. A button that is null doesn't match either.
        var hasSecondRow = DiplomacyButtons.Active
            && DiplomacyRow is { DeclareWarButton.IsVisible: true } or { DissolveAllianceButton.IsVisible: true } or { CancelOfferButton.IsVisible: true };
        // Plain 740, with a second row 864; the save button adds 140, so compact with it is 604.
        // Save.IsVisible has to be up to date before this runs.
        var height = _isCompact ? CompactHeight : PlainHeight + (hasSecondRow ? RowHeight : 0);
        Window.Rect.Height = height + (Save.IsVisible ? SaveHeight : 0);
    }
}
