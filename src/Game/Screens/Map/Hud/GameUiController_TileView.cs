/*
 * Shows or hides the panel for the land of a cell and reports clicks on its two buttons as events.
 * The handlers are attached once in OnCreated and raise the events through Stage.Log.
 */
using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>What can be asked about the land of the selected cell.</summary>
public sealed class GameUiController_TileView : Component, IGameUi_TileView
{
    public event Action? TileInfoClicked;
    public event Action? MapSignsClicked;

    public required SceneObject LayerRoot { get; init; }
    public required DockButton InfoButton { get; init; }
    public required DockButton MapSignsButton { get; init; }

    public bool Enabled
    {
        get => LayerRoot.Active;
        set
        {
            if (LayerRoot.Active == value) return;
            LayerRoot.Active = value;
            // Closing takes the signs button away too, so after reopening it stays hidden until
            // MapSignsEnabled is set again.
            if (!value) MapSignsEnabled = false;
        }
    }

    public bool MapSignsEnabled
    {
        get => MapSignsButton.IsVisible;
        set => MapSignsButton.IsVisible = value;
    }

    protected override void OnCreated()
    {
        // The lambda reads the event at the time of the click, so those who subscribe later are
        // heard as well.
        InfoButton.Button.Clicked += () => Stage.Log.Raise(TileInfoClicked, nameof(TileInfoClicked));
        MapSignsButton.Button.Clicked += () => Stage.Log.Raise(MapSignsClicked, nameof(MapSignsClicked));
    }
}
