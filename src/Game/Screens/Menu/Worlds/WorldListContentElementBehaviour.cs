/*
 * Fills one row of the world list, either as a world with levels, time and players or as a lesson
 * with a mission name and a play or completed text. InitializeTutorial runs Initialize first and
 * then overwrites what a lesson shows differently, so that order matters. Step rewrites the time
 * when it changes, and a click hands the row itself to its list.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>A world in the list.</summary>
public sealed class WorldListContentElementBehaviour : Component, ISteps
{
    private WorldListView? _worldList;
    private long _shownTime = -1;

    public required Picture Icon { get; init; }
    public required Label WorldName { get; init; }
    public required Label Levels { get; init; }
    public required Label Time { get; init; }
    public required Label Players { get; init; }
    public required Button ClickArea { get; init; }

    /// <summary>
    /// An empty world until Initialize, so that Step has something to read before then.
    /// </summary>
    public WorldInfo World { get; private set; } = new();

    public void Initialize(WorldListView list, WorldInfo world, Sprite? icon)
    {
        (_worldList, World) = (list, world);
        Icon.Sprite = icon;
        WorldName.Text = world.Name;
        Levels.Write($"{world.MinPlayerLevel} - {world.MaxPlayerLevel}");
        Levels.Color = world.LetsIn(GameInfo.GlobalPlayer) ? Theme.White : Theme.Bad;
        Players.Write($"{world.PlayersCount.Value}/{world.PlayersCount.MaxValue}");
        Players.Color = world.ColorOfPlayers(Theme.Good);
        // Writes the time at once instead of leaving it to the next step.
        Step(0);
    }

    /// <param name="progress">How many lessons the player has had.</param>
    public void InitializeTutorial(WorldListView list, WorldInfo world, Sprite? icon, int progress)
    {
        Initialize(list, world, icon);
        // Step changes only the text and colour of the time, so hiding it here is enough.
        Time.IsVisible = false;
        Levels.Text = GetMissionName(world.Type);
        Levels.Color = Theme.White;
        // A beginner would miss a lesson that is called done. One that was left out on the way to a later one still has its reward.
        var isDone = progress > world.Type - WorldTypeId.Tutorial1 && world.Rewards is null or [];
        // The first lesson has offset 0, so a progress of 1 completes it and 0 doesn't. Rewards
        // still waiting keep the play text whatever the progress.
        Players.Text = (isDone ? "tutorial.main_menu.completed" : "buttons.play").Localized();
        Players.Color = isDone ? Theme.Good : Theme.Bright;
    }

    public void Step(float seconds)
    {
        var left = GameHelpers.GetTimeToEndOfWorld(World);
        if (left == _shownTime) return;
        _shownTime = left;
        Time.Write(MessageHelpers.GetLocalizedTimeSpan(TimeSpan.FromSeconds(left)));
        // With 9 seconds left the time is Bad, from 10 to 59 it is Warn, and from 60 on White.
        Time.Color = left < 10 ? Theme.Bad : left < 60 ? Theme.Warn : Theme.White;
    }

    protected override void OnCreated() => ClickArea.Clicked += () => _worldList?.OnWorldSelected(this);

    private static string GetMissionName(WorldTypeId type) => type switch
    {
        WorldTypeId.Tutorial1 => "tutorial.main_menu.mission_name_1".Localized(),
        WorldTypeId.Tutorial2 => "tutorial.main_menu.mission_name_2".Localized(),
        WorldTypeId.Tutorial3 => "tutorial.main_menu.mission_name_3".Localized(),
        _ => throw new ArgumentException("Unknown world type", nameof(type)),
    };
}
