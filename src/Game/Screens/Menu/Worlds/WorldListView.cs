/*
 * Keeps the worlds in a table where each column gets a value of its own beside what the row shows.
 * AddWorldInfo adds the row, its values and then its look. A clicked row comes back through
 * OnWorldSelected, which marks it and passes its world on to listeners.
 */
using Brindlemor.Engine.Ui;
using Brindlemor.Game.Ui.Lists;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>All worlds, and the lessons among them.</summary>
public sealed class WorldListView : ListViewBehaviour<WorldListContentElementBehaviour>
{
    /// <summary>Lets lessons stand behind empty worlds and before those with players.</summary>
    private const int LessonPlaces = 99999;

    public event Action<WorldInfo>? WorldSelected;

    public void AddWorldInfo(WorldInfo world, Sprite? icon, int tutorialProgress)
    {
        var row = AddRow(out var id);
        var lesson = (int)world.Type;
        AddColumn(id, 0, world.Name);
        AddColumn(id, 1, world.IsLesson ? new RangeValueColumn(0, lesson) : new RangeValueColumn(world.MinPlayerLevel, world.MaxPlayerLevel));
        // A lesson hides its time, so its type number stands in the column instead of seconds.
        AddColumn(id, 2, new TimeValueColumn(world.IsLesson ? lesson : GameHelpers.GetTimeToEndOfWorld(world)));
        // A lesson counts as 0 players, and its limit shrinks as its type number grows: a number
        // of 3 gives 0 of 99996.
        AddColumn(id, 3, new LimitedValueColumn(world.IsLesson ? new LimitedValue(0, LessonPlaces - lesson) : world.PlayersCount));
        if (world.IsLesson) row.InitializeTutorial(this, world, icon, tutorialProgress);
        else row.Initialize(this, world, icon);
    }

    public void OnWorldSelected(WorldListContentElementBehaviour row)
    {
        QuiltarSubstate.OnButtonClick(ButtonClickId.Default);
        // Every row is visited, so that the earlier choice loses its mark.
        foreach (var other in ContentRoot.Children) other.Get<Button>()!.IsChosen = other == row.Host;
        Stage.Log.Raise(WorldSelected, row.World, nameof(WorldSelected));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        string[] captions = ["tab_name", "tab_level", "tab_time", "tab_players"];
        for (var i = 0; i < captions.Length; i++) Headers[i].Caption = $"main_menu.world_selection.{captions[i]}".Localized();
    }
}
