/*
 * Shows the frame of the altar screen: title, back button, resources and the count of provisions
 * used. Initialize hands over the stats, and each Step copies their current values to the
 * counters.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

public sealed class AltarDialogBehaviour : QuiltarBehaviour<AltarDialog>, ISteps
{
    private RealmStatistics? _stats;

    public required Page Page { get; init; }
    public required UiHudAnimation Hud { get; init; }
    public required Label LimitHud { get; init; }

    public void Initialize(RealmStatistics stats)
    {
        _stats = stats;
        Page.Title.Text = MessageHelpers.GetLocalizedBuildingName(TileBuildingId.Altar, 0);
        Page.Back.Text = "buttons.back".Localized();
        Step(0);
        Hud.Settle();
    }

    /// <summary>What is on the stage may lead to something else than the map.</summary>
    public override void OnClose()
    {
        if (ParentState?.ActiveSubstate == null) base.OnClose();
    }

    public void Step(float seconds)
    {
        // A Step that comes before Initialize has no stats to show.
        if (_stats == null) return;
        Hud.SetResource(_stats.Resources);
        LimitHud.Write($"{_stats.Count}/{_stats.Limit}");
        // A full limit such as 5/5 takes the bad colour, but 0/0 stays white because nothing is
        // used yet.
        LimitHud.Color = _stats.Count == 0 || _stats.Count < _stats.Limit ? Theme.White : Theme.Bad;
    }
}
