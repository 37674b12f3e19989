using Brindlemor.Engine.Scenes;

namespace Brindlemor.Game.Screens.Map;

/// <summary>A map whose cells can be found by their coordinates.</summary>
public interface ITileSearchMap
{
    /// <summary>The whole world.</summary>
    TileIdRect MaxRect { get; }

    Routine MoveCameraOnTile(TileId tileId, float animationTime);

    /// <summary>Fetches the cell first if nobody has seen it yet.</summary>
    void SelectTile(TileId tileId);
}

/// <summary>Asks for two numbers and leads to that cell. Its screen has the scene "SearchTileWindow" among its own.</summary>
public sealed class SearchTileWindowSubstate : QuiltarSubstate<SearchTileWindowBehaviour>
{
    private const float FlightTime = 0.5f;

    private ITileSearchMap? _parentState;

    protected override void OnPush(object?[] args)
    {
        base.OnPush(args);
        OnButtonClick(ButtonClickId.WindowOpen);
        _parentState = args.OfType<ITileSearchMap>().FirstOrDefault();
        SubstateBehaviour.Initialize(_parentState?.MaxRect ?? TileIdRect.Empty, args.OfType<TileId>().FirstOrDefault(TileId.Invalid));
        SubstateBehaviour.SearchEvent += OnSearch;
    }

    protected override void OnPop()
    {
        SubstateBehaviour.SearchEvent -= OnSearch;
        base.OnPop();
        OnButtonClick(ButtonClickId.WindowClose);
        _parentState = null;
    }

    protected override void OnClose()
    {
        base.OnClose();
        Exit();
    }

    private void OnSearch()
    {
        var tileId = SubstateBehaviour.SearchTileId;
        _parentState?.MoveCameraOnTile(tileId, FlightTime);
        _parentState?.SelectTile(tileId);
        OnClose();
    }
}
