/*
 * Has the guide point at the confirm button again on every step while the dialog is active.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>Points at the button that confirms.</summary>
public sealed class BuildingInfoDialogWithTutorial : BuildingInfoDialog, ISteps
{
    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    /// <summary>
    /// Gives the base dialog's name, not this class's own.
    /// </summary>
    public override string GetLevelName() => nameof(BuildingInfoDialog);

    public void Step(float seconds)
    {
        if (IsActive) GameHints.Guide.PointAt(View.ConfirmButton, 95);
    }
}
