/*
 * Shows the facts and the goal of a world in a window whose root the scene leaves inactive.
 * Initialize fills the texts and then shows the root, while UpdateInfo only writes them anew.
 */
using Brindlemor.Engine.Scenes;
using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Menu;

/// <summary>The world that is being played.</summary>
public sealed class WorldInfoDialogBehaviour : QuiltarBehaviour<WorldInfoDialogState>
{
    public required SceneObject RootGo { get; init; }
    public required WorldFacts Facts { get; init; }
    public required Label GoalCaption { get; init; }
    public required Label GoalText { get; init; }

    public void Initialize(WorldInfo world, Sprite? icon)
    {
        // Filled first, so that the window does not appear without its texts.
        UpdateInfo(world, icon);
        RootGo.Active = true;
    }

    public void UpdateInfo(WorldInfo world, Sprite? icon)
    {
        Facts.Show(world, icon);
        GoalText.Text = world.WinConditionsDescription;
    }

    protected internal override void OnStart() => GoalCaption.Text = "main_menu.world_info.goal".Localized();
}
