/*
 * Leads the player to the name field and then to the save button, on a profile screen set to
 * compact mode. A second, plainer variant only switches the same screen to another mode.
 */
using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Tutorial;

/// <summary>Where the player gives himself a name.</summary>
public sealed class UserProfileStateWithTutorial : UserProfileState
{
    private bool _isNaming;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public override void Step(float seconds)
    {
        base.Step(seconds);
        if (!IsActive || View == null) return;
        // Once the field has had focus this stays true, so the arrow doesn't come back to it when
        // the focus is lost. Only the next activation resets it.
        _isNaming |= View.UserNameField.HasFocus;
        // Tested first, so that a save button ready for use gets the arrow whether or not the
        // field was ever focused.
        if (View.Save is { IsVisible: true, IsInteractable: true } save) GameHints.Guide.PointBeside(save.Rect, HintArrowAnchorId.Bottom);
        else if (!_isNaming) GameHints.Guide.PointBeside(View.UserNameInputArrowPivot, HintArrowAnchorId.Left);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View!.SetCompactMode();
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        _isNaming = false;
    }
}

/// <summary>As much of it as the other lessons need.</summary>
public sealed class UserProfileStateWithTutorial2 : UserProfileState
{
    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View!.SetTutorial2Mode();
    }
}
