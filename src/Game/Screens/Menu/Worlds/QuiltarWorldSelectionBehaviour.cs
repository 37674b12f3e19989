/*
 * Frames the list of worlds with a caption and a back button, and shows or hides the window around
 * them. The rows live in the WorldListView: adding, clearing and selecting all pass straight
 * through to it.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

public sealed class QuiltarWorldSelectionBehaviour : QuiltarSubstateBehaviour
{
    public event Action<WorldInfo>? WorldSelected
    {
        // The handler goes to the list itself, so nothing is stored here.
        add => Worlds.WorldSelected += value;
        remove => Worlds.WorldSelected -= value;
    }

    public required SceneObject Window { get; init; }
    public required Label Caption { get; init; }
    public required Button Back { get; init; }
    public required WorldListView Worlds { get; init; }

    /// <summary>The page of one world takes the place of all.</summary>
    public bool IsListShown
    {
        set
        {
            // Setting the value that the window already has does nothing, so the animation plays
            // only on the way from hidden to shown.
            if (Window.Active == value) return;
            Window.Active = value;
            if (value) ShowAnimation?.Play();
        }
    }

    public void AddWorldInfo(WorldInfo world, Sprite? icon, int tutorialProgress) => Worlds.AddWorldInfo(world, icon, tutorialProgress);

    public void ClearAll() => Worlds.Clear();

    /// <summary>The row at this place, from the top.</summary>
    public WorldListContentElementBehaviour GetElementAt(int index) => Worlds.GetElementAt(index);

    protected override void OnCreated()
    {
        Caption.Text = "buttons.world".Localized();
        Back.Text = "buttons.back".Localized();
        Back.Clicked += OnCloseClicked;
    }
}
