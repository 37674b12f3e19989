using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Points at the button that confirms.</summary>
public sealed class BuildingInfoDialogWithTutorial : BuildingInfoDialog, ISteps
{
    private BuildingInfoDialogBehaviour? _view;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public override string GetLevelName() => nameof(BuildingInfoDialog);

    public void Step(float seconds)
    {
        if (IsActive && _view is { } view) GameHints.Guide.PointAt(view.ConfirmButton, 95);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<BuildingInfoDialogBehaviour>();
    }
}
