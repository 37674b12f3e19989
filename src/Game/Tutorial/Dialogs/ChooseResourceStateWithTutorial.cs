using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Points at the second product, and closes when it is chosen.</summary>
public sealed class ChooseResourceStateWithTutorial : ChooseResourceState, ISteps
{
    private ChooseResourceDialogBehaviour? _view;

    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void Step(float seconds)
    {
        if (!IsActive || _view is not { } view) return;
        if (Tile.Building is { IncomeSchemaIndex: not 0 }) Exit();
        else GameHints.Guide.PointAt(view.GetClickArea(), 20);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        _view = ContentManager.GetComponent<ChooseResourceDialogBehaviour>();
    }
}
