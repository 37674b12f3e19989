using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>What shows a running task, and ends it.</summary>
public sealed record WorkParts(Picture Picture, Label Level, Label Name, Label Time, Slider Bar, Button Cancel, Button Boost)
{
    public static WorkParts Build(Area panel)
    {
        var middle = panel.Height / 2 + 2;
        // The bar lies below the buttons that open this page and begin the work: a second click there gives nothing up.
        return new WorkParts(
            panel.Bust(56, middle - 84, 168),
            panel.Level(562, middle - 38, 76),
            panel.Text(Theme.Large, 614, middle - 38, 640),
            panel.Text(Theme.Number.Ticking, 1530, middle - 38, 260, TextAlign.Right),
            panel.Bar(524, middle + 12, 1006, 40),
            panel.Button(244, middle - 56, 240, 112, size: 30),
            panel.Boost(1570, middle - 56, 310, 112));
    }
}

/// <summary>The upgrade that a building works on. It is only there while one runs.</summary>
public abstract class UpgradeProgressBehaviour<T> : TavroScenelet
    where T : TileBuildingTask
{
    private T? _currentTask;
    private UpgradeCosts? _costs;

    public required WorkParts Parts { get; init; }

    public void Refresh(T? task, GameInfo gameInfo)
    {
        if (task != _currentTask)
        {
            _currentTask = task;
            if (task != null) Begin(task, gameInfo.Rules);
        }
        Host.Active = task is { IsFinished: false };
        if (!Host.Active) return;
        Parts.Bar.Value = task!.Progress;
        // What the server hasn't confirmed yet has all its time before it.
        var seconds = task.IsInitialized ? task.TimeToNextEvent : _costs!.UpgradeTime;
        Parts.Time.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)));
        Parts.Cancel.IsInteractable = Parts.Boost.IsInteractable = !task.Building.IsSuspended && !task.Building.Tile.IsSuspended;
    }

    protected abstract (string Name, Sprite? Picture, int Level, UpgradeCosts Costs) Describe(T task, GameRules rules);

    protected override void OnCreated() => Parts.Cancel.Text = "buttons.cancel".Localized();

    private void Begin(T task, GameRules rules)
    {
        (Parts.Name.Text, Parts.Picture.Sprite, var level, _costs) = Describe(task, rules);
        Parts.Level.Write(level);
        Parts.Boost.Caption!.Write(_costs.Price.BoostPrice.Boosters);
    }
}
