using Brindlemor.Game.Screens.Menu;

namespace Brindlemor.Game.Tutorial;

/// <summary>There is nobody yet to share it with, and one way on.</summary>
public sealed class UserLevelUpDialogWithTutorial : UserLevelUpDialog
{
    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        View.EnableShareButton(false);
    }

    protected override void OnActivate(bool firstActivate)
    {
        base.OnActivate(firstActivate);
        View.EnableContinueButton(true);
    }
}
