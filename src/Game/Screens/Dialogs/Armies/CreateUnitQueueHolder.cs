using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Dialogs;

/// <summary>Who is being trained, and who waits: soldiers of one kind that follow each other stand together, the next ones at the right.</summary>
public sealed class CreateUnitQueueHolder : Component
{
    private const int ElementsOnScreen = 4;

    /// <summary>From right to left. Those that aren't needed are hidden.</summary>
    private readonly List<CreateUnitQueueElement> _elements = [];

    public required ScrollView ScrollRect { get; init; }
    public required CreateUnitQueueElement ActiveElement { get; init; }

    /// <summary>Makes another one at the left end.</summary>
    public required Func<CreateUnitQueueElement> CreateElement { get; init; }
    public required Slider TaskProgress { get; init; }
    public required Label ProgressText { get; init; }
    public required Label QueueLength { get; init; }
    public required Label TotalTimeText { get; init; }
    public required Label TotalTimeValueText { get; init; }

    /// <param name="isInteractable">The barracks take orders.</param>
    public void UpdateQueue(GameInfo gameInfo, UnitSpawn? active, TileBuildingTask[] queued, bool isInteractable)
    {
        Host.Active = active != null;
        if (active == null) return;
        ActiveElement.Reset(active.UnitType, gameInfo);
        ActiveElement.AddUnitSpawn(active, isInteractable, isActive: true);
        ActiveElement.ShowCount(isActive: true);
        TaskProgress.Value = active.Progress;
        var seconds = GetTimeLeft(active, gameInfo);
        ProgressText.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)));

        var (units, groups) = (active.Count, 0);
        UnitSpawn? previous = null;
        foreach (var task in queued)
        {
            if (task is not UnitSpawn spawn) continue;
            if (spawn.UnitType != previous?.UnitType) GetElement(groups++).Reset(spawn.UnitType, gameInfo);
            _elements[groups - 1].AddUnitSpawn(spawn, isInteractable, isActive: false);
            units += spawn.Count;
            seconds += GetTimeLeft(spawn, gameInfo);
            previous = spawn;
        }
        for (var i = 0; i < _elements.Count; i++)
        {
            if (i < groups) _elements[i].ShowCount(isActive: false);
            else _elements[i].Host.Active = false;
        }
        ScrollRect.IsEnabled = groups > ElementsOnScreen;
        if (!ScrollRect.IsEnabled) ScrollRect.HorizontalPosition = 1;
        QueueLength.Write(units);
        TotalTimeValueText.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(seconds)));
    }

    protected override void OnCreated()
    {
        TotalTimeText.Text = "date_time.total_time".Localized();
        // A longer queue grows to the left: whoever is next stays in sight until the player scrolls.
        var content = ScrollRect.Content!;
        (content.AnchorMin, content.AnchorMax, content.Pivot) =
            (content.AnchorMin with { X = 1 }, content.AnchorMax with { X = 1 }, content.Pivot with { X = 1 });
        content.AnchoredPosition = content.AnchoredPosition with { X = 0 };
    }

    /// <summary>What the server hasn't confirmed yet has all its time before it.</summary>
    private static int GetTimeLeft(UnitSpawn spawn, GameInfo gameInfo) => spawn.IsInitialized
        ? spawn.EstimatedTime - spawn.ElapsedTime
        : gameInfo.Rules.GetUnitSpawnCosts(spawn.UnitType, gameInfo.Player.Realm.GetUnitTypeLevel(spawn.UnitType)).UpgradeTime * spawn.Count;

    private CreateUnitQueueElement GetElement(int place)
    {
        if (place == _elements.Count) _elements.Add(CreateElement());
        return _elements[place];
    }
}
