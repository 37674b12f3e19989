using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Points at the walls. It closes as soon as the palace has work.</summary>
public sealed class RealmUpgradesStateWithTutorial : RealmUpgradesState, ISteps
{
    private RealmUpgradesBehaviour? _view;
    private bool _wasOpened;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public override void OpenUpgradeDialog(RealmUpgradeId upgradeId)
    {
        _wasOpened = true;
        StateManager.PushState<RealmInfoDialogStateWithTutorial>(Commands, Tile, upgradeId);
    }

    public void Step(float seconds)
    {
        if (!IsActive || _view is not { } view) return;
        if (!view.IsAppearAnimationFinished) GameHints.Guide.Rest();
        else if (view.Building is { IsTaskAssigned: true }) Exit();
        else if (view.GetClickAreaForUpgrade(RealmUpgradeId.Walls) is not { } button) return;
        // Whoever comes back without having begun it perhaps could not: he must find the way out.
        else if (_wasOpened) GameHints.Guide.PointBeside(button.Rect, HintArrowAnchorId.Left);
        else GameHints.Guide.PointAt(button, 55, HintArrowAnchorId.Left);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<RealmUpgradesBehaviour>();
    }
}

/// <summary>Points at the button that begins the upgrade.</summary>
public sealed class RealmInfoDialogStateWithTutorial : RealmInfoDialogState, ISteps
{
    private RealmInfoDialogBehaviour? _view;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void Step(float seconds)
    {
        if (IsActive && _view is { } view) GameHints.Guide.PointAt(view.ConfirmButton, 95);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<RealmInfoDialogBehaviour>();
    }
}
