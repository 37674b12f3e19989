/*
 * Announces a new level in a popup and lets the player share the news. OnPush takes the level,
 * OnLevelLoaded passes it to the view and starts the animations, and a click on the share button
 * runs the Share routine, which closes the popup if it succeeds.
 */
using System.Collections;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The player has reached a new level.</summary>
public class UserLevelUpDialog : QuiltarState
{
    private const string Message = "New level in the Brindlemor! Hurry up and join the new game!";

    private PushParams _pushParams = null!;

    public override StatePresentationModeId PresentationMode => StatePresentationModeId.ModalPopup;

    protected UserLevelUpBehaviour View { get; private set; } = null!;

    /// <summary>
    /// Named by hand, so a derived class keeps this level name unless it overrides the method
    /// again.
    /// </summary>
    public override string GetLevelName() => nameof(UserLevelUpDialog);

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        _pushParams = args.NeedOnly<PushParams>("UserLevelUpDialog.PushParams is expected as state argument");
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View = ContentManager.GetComponent<UserLevelUpBehaviour>()!;
        View.Initialize(_pushParams.ReachedLevel);
        View.PlayAnimation();
        // Adding and removing the handler are registered as a pair; keep both halves in step.
        Heard.Add(() => View.ShareClicked += OnShareClicked, () => View.ShareClicked -= OnShareClicked);
    }

    private void OnShareClicked() => StartRoutine(Share());

    private IEnumerator Share()
    {
        var sharing = RequireDependency<FacebookController>().ShareText(Message);
        using (AppTools!.WaitBox(null)) yield return sharing;
        // A cancelled or failed share leaves the popup open, so the player can try again or close
        // it.
        if (sharing.IsCompletedSuccessfully) Exit();
    }

    public sealed class PushParams
    {
        public int ReachedLevel { get; set; }
    }
}
