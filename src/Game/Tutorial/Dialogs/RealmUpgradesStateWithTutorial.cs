using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Points at the walls. It closes as soon as the palace has work.</summary>
public sealed class RealmUpgradesStateWithTutorial : RealmUpgradesState, ISteps
{
    private bool _wasOpened;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public override void OpenUpgradeDialog(RealmUpgradeId upgradeId)
    {
        _wasOpened = true;
        StateManager.PushState<RealmInfoDialogStateWithTutorial>(Commands, Tile, upgradeId);
    }

    public void Step(float seconds)
    {
        if (!IsActive) return;
        if (!View.IsAppearAnimationFinished) GameHints.Guide.Rest();
        else if (View.Building is { IsTaskAssigned: true }) Exit();
        else if (View.GetClickAreaForUpgrade(RealmUpgradeId.Walls) is not { } button) return;
        // Whoever comes back without having begun it perhaps could not: he must find the way out.
        else if (_wasOpened) GameHints.Guide.PointBeside(button.Rect, HintArrowAnchorId.Left);
        else GameHints.Guide.PointAt(button, 55, HintArrowAnchorId.Left);
    }
}

/// <summary>Points at the button that begins the upgrade.</summary>
public sealed class RealmInfoDialogStateWithTutorial : RealmInfoDialogState, ISteps
{
    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void Step(float seconds)
    {
        if (IsActive) GameHints.Guide.PointAt(View.ConfirmButton, 95);
    }
}
