using Brindlemor.Engine.Ui;

namespace Brindlemor.Game.Screens.Map;

/// <summary>Leads from the buttons round the map of the world to what its screen does.</summary>
public sealed class WorldUiBehaviour : QuiltarBehaviour<WorldMapState>
{
    public required Button GameView { get; init; }
    public required Button HomeCapital { get; init; }
    public required Button Search { get; init; }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var button in (Button[])[GameView, HomeCapital, Search]) button.Clicked += OnButtonClick;
        GameView.Clicked += () => ParentState?.DismissWorldMap();
        HomeCapital.Clicked += () => ParentState?.MoveCameraToCapitalTile();
        Search.Clicked += () => ParentState?.OpenSearchTileWindow();
    }
}
