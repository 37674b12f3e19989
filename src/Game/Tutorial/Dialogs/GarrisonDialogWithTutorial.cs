/*
 * Points at the first unit of the army, and answers a click in the mask's hole by sending that
 * unit's whole count to the garrison and closing the dialog.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Game.Screens.Dialogs;

namespace Brindlemor.Game.Tutorial;

/// <summary>One click, and all of the first kind go behind the walls.</summary>
public sealed class GarrisonDialogWithTutorial : GarrisonDialogState, ISteps
{
    private IGameHintService GameHints => field ??= RequireDependency<IGameHintService>();

    public void Step(float seconds)
    {
        if (IsActive && View.GetFirstUnitInArmy() is { CombatUnitId.IsUndefined: false } target) GameHints.Guide.PointAt(target.ClickArea.Rect, 50);
    }

    protected override void OnLevelLoaded()
    {
        base.OnLevelLoaded();
        Heard.Add(() => GameHints.Mask.HoleAreaClicked += OnHoleClicked, () => GameHints.Mask.HoleAreaClicked -= OnHoleClicked);
    }

    private void OnHoleClicked(object? sender, EventArgs args)
    {
        // The unit is looked up anew, because the mask is shared: its event also comes for clicks
        // that belong to other dialogs' hints.
        if (!IsActive || View.GetFirstUnitInArmy() is not { CombatUnitId.IsUndefined: false } target) return;
        View.OnConfirmTransmission(target.CombatUnitId, target.Count, toGarrison: true);
        View.OnClose();
    }
}
