/*
 * Lets the player pick an avatar or an emblem and writes the choice into the changes object that
 * the caller passed in. The mode given to OnPush decides both which pictures OnLevelLoaded shows
 * and which id OnImageSelected sets. Nothing is sent to a server here.
 */
namespace Brindlemor.Game.Screens.Menu;

public enum SelectUserImageStateId
{
    /// <summary>
    /// Being the default of the enum, this is what OnPush finds when no mode was passed.
    /// </summary>
    Undefined = 0,
    Avatars = 1,
    Coats = 2,
}

/// <summary>All faces, or all coats of arms. A click chooses one for the profile below.</summary>
public sealed class SelectCoat : QuiltarState
{
    private SelectUserImageStateId _mode;
    /// <summary>
    /// Held by reference, so whoever pushed this state sees the new id in the same object.
    /// </summary>
    private UserProfileState.UserProfileChangableParams _changes = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    public void OnImageSelected(int imageId)
    {
        if (_mode == SelectUserImageStateId.Coats) _changes.EmblemId = imageId;
        else _changes.AvatarId = imageId;
    }

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        const string complaint = "UserProfileState.StateParams and SelectUserImageStateId are expected as state arguments";
        // Arguments are found by type, so their order is free, and of several of one type the last
        // counts. A missing one leaves Undefined or null, which the check below turns into an
        // exception.
        _mode = args.OfType<SelectUserImageStateId>().LastOrDefault();
        _changes = args.OfType<UserProfileState.UserProfileChangableParams>().LastOrDefault()!;
        if (_mode == SelectUserImageStateId.Undefined || _changes == null) throw new ArgumentException(complaint, nameof(args));
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        var view = ContentManager.GetComponent<SelectCoatBehaviour>()!;
        if (_mode == SelectUserImageStateId.Coats) view.Initialize("selectcoat.select_emblem", GameResources.UserEmblems, _changes.EmblemId, isFace: false);
        else view.Initialize("selectcoat.select_avatar", GameResources.UserAvatars, _changes.AvatarId, isFace: true);
    }
}
