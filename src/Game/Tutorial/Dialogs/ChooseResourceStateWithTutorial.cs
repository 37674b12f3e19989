using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Points at the second product, and closes when it is chosen.</summary>
public sealed class ChooseResourceStateWithTutorial : ChooseResourceState, ISteps
{
    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void Step(float seconds)
    {
        if (!IsActive) return;
        if (Tile.Building is { IncomeSchemaIndex: not 0 }) Exit();
        else GameHints.Guide.PointAt(View!.GetClickArea(), 20);
    }
}
